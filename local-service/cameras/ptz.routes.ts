/*
 * Simulates how a camera points and zooms without any timer. A move stores a starting point, a
 * start time and a pace, and the present position is worked out from the world's clock when
 * somebody asks. The routes store what has been reached before they set a new pace, so movement
 * carries on from there. The settings routes use the same state through `windowPosition` and
 * `pointCamera`.
 */
import type { WindowPosition } from "~/live-video/player/RelayEnvelope";
import { ok, Refusal, type Routes } from "../answers";
import { stateById, type World } from "../world";
import { toldCamera } from "./cameraState";

const DIRECTIONS: Record<string, [x: number, y: number] | undefined> = {
  LeftUp: [-1, -1],
  Up: [0, -1],
  RightUp: [1, -1],
  Left: [-1, 0],
  Right: [1, 0],
  LeftDown: [-1, 1],
  Down: [0, 1],
  RightDown: [1, 1],
};
const LENS_ACTIONS = ["ZoomOut", "ZoomIn", "Far", "Near", "OneKeyFocus", "Stop"];
// Ten-thousandths of the picture in a millisecond, for each step of speed.
const PACE = 0.25;

/** The camera itself, among the windows. */
export const HEAD = 0;
const DEFAULT_SPEED = 4;

/** Where the camera and each window of a fisheye camera stood at `since`, and how it has moved from there. */
const windowsOf = stateById(() =>
  [
    { ptzId: HEAD, posX: 5000, posY: 5000 },
    { ptzId: 1, posX: 3000, posY: 3500 },
    { ptzId: 2, posX: 7000, posY: 3500 },
    { ptzId: 3, posX: 5000, posY: 7500 },
  ].map((position) => ({ ...position, since: 0, paceX: 0, paceY: 0 })),
);

/**
 * The match is strict, so an id sent as text finds no window. Callers change the returned record
 * in place.
 */
function ptzWindow(world: World, deviceId: string, ptzId: unknown) {
  const found = windowsOf(world, deviceId).find((one) => one.ptzId === ptzId);
  if (!found) throw new Refusal(400, `The camera has no window ${ptzId}.`);
  return found;
}

export function windowPosition(world: World, deviceId: string, ptzId: number): WindowPosition {
  const { posX, posY, since, paceX, paceY } = ptzWindow(world, deviceId, ptzId);
  // The clamp holds a long move at the edge: from 5000 at pace 1, 2000 ms gives 7000, and 6000 ms
  // gives 10000 instead of 11000.
  const moved = (start: number, pace: number) => Math.round(Math.min(10_000, Math.max(0, start + pace * (world.clock.now() - since))));
  return { ptzId, posX: moved(posX, paceX), posY: moved(posY, paceY) };
}

export function pointCamera(world: World, deviceId: string, { posX, posY }: Omit<WindowPosition, "ptzId">) {
  // With both paces at zero the old `since` no longer matters, so it can stay.
  Object.assign(ptzWindow(world, deviceId, HEAD), { posX, posY, paceX: 0, paceY: 0 });
}

const MOST_MAGNIFICATION = 4;
/**
 * In milliseconds, so going from 1 to the limit of 4 takes three seconds.
 */
const ZOOM_PER_MS: Record<string, number | undefined> = { ZoomIn: 0.001, ZoomOut: -0.001 };

const lensOf = stateById(() => ({ magnification: 1, since: 0, pace: 0 }));

export function magnificationOf(world: World, deviceId: string) {
  const { magnification, since, pace } = lensOf(world, deviceId);
  return Math.min(MOST_MAGNIFICATION, Math.max(1, magnification + pace * (world.clock.now() - since)));
}

/** Any action but a zoom stops the lens. */
function driveLens(world: World, deviceId: string, action: string) {
  // The magnification reached so far becomes the new start. Moving `since` without it would make
  // the lens jump back.
  const magnification = magnificationOf(world, deviceId);
  Object.assign(lensOf(world, deviceId), { magnification, since: world.clock.now(), pace: ZOOM_PER_MS[action] ?? 0 });
}

export default function ptzRoutes(routes: Routes, world: World) {
  routes.post("/v1/oculin/ptz", async (call) => {
    const { device, camera, body } = await toldCamera(call, world);
    const { deviceId } = device;
    const { action, speed = DEFAULT_SPEED, ptzId = HEAD } = body;
    // Stop passes even when locked, so a movement under way can still be ended.
    if (camera.ptzLock && action !== "Stop") throw new Refusal(409, "The camera's PTZ is locked.");
    const direction = DIRECTIONS[action];
    if (!direction && !LENS_ACTIONS.includes(action)) throw new Refusal(400, `The camera does not know the action ${action}.`);
    // Written as a negated range so that NaN is refused too. Lens actions skip this check.
    if (direction && !(speed >= 1 && speed <= 10)) throw new Refusal(400, "A move needs a speed from 1 to 10.");

    // LeftUp at speed 4 gives -1 and -1, one unit a millisecond. A lens action has no direction,
    // so its zero signs halt the window.
    const [paceX, paceY] = (direction ?? [0, 0]).map((sign) => sign * speed * PACE);
    // The position is worked out before the assignment overwrites the old start and pace.
    Object.assign(ptzWindow(world, deviceId, ptzId), windowPosition(world, deviceId, ptzId), { since: world.clock.now(), paceX, paceY });
    // Only the head has a lens here. A direction is no zoom, so moving the head also ends a zoom.
    if (ptzId === HEAD) driveLens(world, deviceId, action);
    return ok(call);
  });

  routes.post("/v1/oculin/zoomfocus", async (call) => {
    const { device, body } = await toldCamera(call, world);
    if (!LENS_ACTIONS.includes(body.action)) throw new Refusal(400, `The camera does not know the action ${body.action}.`);
    // Unlike the ptz route, this leaves the camera's direction and pace as they are.
    driveLens(world, device.deviceId, body.action);
    return ok(call);
  });
}
