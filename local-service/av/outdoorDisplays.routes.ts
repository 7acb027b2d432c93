/*
 * Lets callers read and change the state of a display, which `displayOf` supplies for each device.
 * Every route first resolves a reachable device through `display`; most go through `unlocked` as
 * well, which refuses with 403 while `isAuthenticated` is false. The two status routes skip that
 * check, so a locked display can still be asked about itself.
 */
import { type Call, ok, Refusal, type Routes } from "../answers";
import { reachableDevice } from "../records";
import { stateById, type World } from "../world";

/**
 * Devices of the kind "display" start locked, all others unlocked.
 */
export const displayOf = stateById((deviceId, world) => ({
  isAuthenticated: world.devices.get(deviceId)?.kind !== "display",
  pictureMode: "normal",
  /** Of the older generation, which numbers its modes. */
  pictureSettings: { pictureMode: 1, backlightPercentage: 70 },
  inputs: { hdmi1: "Cable box", hdmi2: "", hdmi3: "", dtv: "", atv: "", cadtv: "" },
  output: { currentSource: "hdmi1", audioFormat: "PCM", resolution: "3840x2160", volume: 24, mute: false },
}));

/**
 * A mode's number is its place in the list: Vivid 0, Standard 1, Cinema 2. Reordering the names
 * would change what a stored number means.
 */
const PICTURE_MODES = ["Vivid", "Standard", "Cinema"].map((displayName, requestValue) => ({ displayName, requestValue }));

export default function outdoorDisplayRoutes(routes: Routes, world: World) {
  // GET routes leave the id to the query; routes with a body pass the id found there.
  const display = (call: Call, deviceId = call.req.query("deviceId")) => displayOf(world, reachableDevice(call, world, deviceId).deviceId);

  function unlocked(call: Call, deviceId?: string) {
    const asked = display(call, deviceId);
    if (!asked.isAuthenticated) throw new Refusal(403, "The display needs its authorization key.");
    return asked;
  }

  routes.get("/v2/solvane/status", (call) => {
    const { isAuthenticated, inputs } = display(call);
    const { firmware } = reachableDevice(call, world, call.req.query("deviceId"));
    const status = { currentlyPlaying: inputs.hdmi1, isPoweredOn: true, arcState: "not_ready", lampHours: 1204, firmwareVersion: firmware };
    // Spreading false adds nothing, so a locked display answers with `isAuthenticated` alone.
    return ok(call, { isAuthenticated, ...(isAuthenticated && status) });
  });
  routes.get("/v1/solvane/inputs", (call) => ok(call, unlocked(call).inputs));
  routes.get("/v1/solvane/output", (call) => ok(call, { response: unlocked(call).output }));

  routes.post("/v1/solvane/inputs", async (call) => {
    const body = await call.req.json();
    const { inputs } = unlocked(call, body.deviceId);
    // The filter drops `deviceId` and any other name not found in `inputs`, and inputs left out of
    // the body keep their labels.
    Object.assign(inputs, Object.fromEntries(Object.entries(body).filter(([input]) => input in inputs)));
    return ok(call);
  });

  routes.post("/v1/solvane/mute", async (call) => {
    const { deviceId, mute } = await call.req.json();
    if (typeof mute !== "boolean") throw new Refusal(400, "The sound is either on or off.");
    unlocked(call, deviceId).output.mute = mute;
    return ok(call);
  });

  routes.post("/v1/solvane/picturemode", async (call) => {
    const { deviceId, pictureMode } = await call.req.json();
    // The value is checked before the lock, so a wrong mode gets 400 even from a locked display.
    if (!["vivid", "normal"].includes(pictureMode)) throw new Refusal(400, "The display has no such picture mode.");
    unlocked(call, deviceId).pictureMode = pictureMode;
    return ok(call);
  });

  routes.get("/v1/solvane/status", (call) => {
    const { resolution, audioFormat, volume, mute } = display(call).output;
    const health = { cpu: 12, memory: 41, uptime: "6d 4h" };
    return ok(call, { ...health, resolution, audioFormat, volumeLevel: volume, muteStatus: mute, pictureModes: PICTURE_MODES });
  });

  routes.get("/v1/solvane/picturesettings", (call) => ok(call, unlocked(call).pictureSettings));

  routes.put("/v1/solvane/picturesettings", async (call) => {
    const { deviceId, ...setting } = await call.req.json();
    // The lookup yields an object, so mode 0 passes although the number is falsy, while mode 3
    // finds nothing. A missing backlight fails both comparisons. `{ pictureMode: 2 }` is accepted;
    // adding a backlight of 50 to it is refused, since that makes two keys.
    const isKnown = PICTURE_MODES[setting.pictureMode] || (setting.backlightPercentage >= 0 && setting.backlightPercentage <= 100);
    if (Object.keys(setting).length !== 1 || !isKnown) throw new Refusal(400, "One valid setting is changed at a time.");
    Object.assign(unlocked(call, deviceId).pictureSettings, setting);
    return ok(call);
  });
}
