/*
 * Draws the picture of a camera and answers it as JPEG data. The route finds the asked camera,
 * refuses callers who may not see its location, and hands the device and stream to the drawing.
 * That takes position, zoom, masks, clock and texts from the world, so a change to them shows in
 * the next picture. The layers go on in a fixed order: scene, masks, texts.
 */
import { rectanglesOf } from "~/cameras/masks/videoMasks";
import { ok, Refusal, type Routes } from "../answers";
import { locationActivityOf } from "../locations/locationHeader.routes";
import type { World } from "../world";
import { COLUMNS, type Colour, createBlockPicture, ROWS } from "./blockPicture";
import { cameraTime } from "./cameraClock.routes";
import { askedCamera, cameraOf } from "./cameraState";
import { HEAD, magnificationOf, windowPosition } from "./ptz.routes";

/** The squares of the picture for each pixel of a mask's 640 by 480. */
const MASK_SCALE = COLUMNS / 640;

/** Sheds along a quay, without end to either side. */
function harbourAt(x: number, y: number): Colour {
  // The second modulo keeps the result from 0 to 69 for places left of the origin too: x = -5
  // gives -5, then 65.
  const along = ((x % 70) + 70) % 70;
  if (y >= 84) return (x + 3 * y) % 23 === 0 ? [120, 170, 200] : [40, 96, 140];
  if (y >= 74) return [130, 126, 120];
  if (along < 40 && y >= 52) return along > 15 && along < 24 && y >= 60 ? [60, 50, 44] : [176, 84, 62];
  // The roof falls from about 42 at the middle of a shed to 51.75 at its edge, where it meets the
  // wall at 52.
  if (along < 40 && y >= 42 + Math.abs(along - 19.5) / 2) return [70, 74, 82];
  return [150, 196, 232];
}

function drawSnapshot(world: World, deviceId: string, streamId: number) {
  const { osd, videoMask } = cameraOf(world, deviceId);
  const { posX, posY } = windowPosition(world, deviceId, HEAD);
  const left = Math.round((posX / 10_000 - 0.5) * COLUMNS) + streamId * 17;
  const top = Math.round((posY / 10_000 - 0.5) * (ROWS / 2));
  const magnification = magnificationOf(world, deviceId);
  // Magnifying reads the scene closer to the middle: with a size of 160 and a magnification of 2,
  // place 0 reads 80 - 40 = 40.
  const zoomed = (place: number, size: number) => Math.round(size / 2 + (place - size / 2) / magnification);
  const picture = createBlockPicture((column, row) => harbourAt(zoomed(column, COLUMNS) + left, zoomed(row, ROWS) + top));

  const scaled = (pixels: number) => Math.round(pixels * MASK_SCALE);
  const masks = videoMask.videoMask1?.switch ? rectanglesOf(videoMask) : [];
  // Masks keep their place in the picture when the camera turns, and come before the texts, which
  // stay readable on top.
  for (const { X, Y, width, height } of masks) picture.fill(scaled(X), scaled(Y), scaled(width), scaled(height), [0, 0, 0]);

  const [year, month, day, time] = cameraTime(world, deviceId).split(/[- ]/);
  const date = osd.timeFormat.value?.replace("year", year).replace("month", month).replace("day", day);
  for (const { enabled, value = "", x = 0, y = 0 } of [osd.deviceName, { ...osd.timeFormat, value: `${date} ${time}` }]) {
    if (enabled) picture.write(value, x, y);
  }
  return picture.toJpeg();
}

export default function snapshotRoutes(routes: Routes, world: World) {
  routes.get("/v1/oculin/snapshot", (call) => {
    const { deviceId, locationId = "" } = askedCamera(call, world).device;
    // Only an explicit false withholds the pictures; a location without the setting does not.
    const isWithheld = world.locations.get(locationId)?.canGrabSnapshots === false;
    const isOps = call.var.user.isOps || call.var.session.impersonatorId;
    if (isWithheld || isOps || locationActivityOf(world, locationId).surveillance.isHandoffComplete) {
      throw new Refusal(405, "You may not view snapshots at this location.");
    }
    const streamId = call.req.query("streamId") ?? "0";
    if (!/^\d+$/.test(streamId)) throw new Refusal(400, `The camera has no stream ${streamId}.`);
    return ok(call, { result: { mime: "image/jpeg", data: drawSnapshot(world, deviceId, Number(streamId)).toString("base64") } });
  });
}
