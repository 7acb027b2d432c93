import { CameraTimeZones } from "~/cameras/clock/CameraTimeZones";
import { REBOOT_DAYS, TIME_FORMATS, TIME_MODES } from "~/cameras/clock/cameraClock";
import { ok, Refusal, type Routes } from "../answers";
import type { World } from "../world";
import { askedCamera, cameraOf, toldCamera } from "./cameraState";
import { between, checkAll, checkSome, isSwitch, isText, isTimeOfDay, oneOf } from "./fieldRules";

const MINUTE_MS = 60_000;

const TIME_RULES = {
  name: oneOf(CameraTimeZones.map(({ name }) => name)),
  ntpServer: isText,
  ntpSyncInterval: between(1, 10_080),
  synchronizeType: oneOf(TIME_MODES),
  timeFormat: oneOf(TIME_FORMATS),
};

/** What the camera's clock shows, as "YYYY-MM-DD HH:mm". It knows no daylight saving. */
export function cameraTime(world: World, deviceId: string) {
  const { time, clockAheadMs } = cameraOf(world, deviceId);
  const minutesWest = CameraTimeZones.find(({ name }) => name === time.name)?.offset ?? 0;
  return new Date(world.clock.now() + (clockAheadMs ?? -minutesWest * MINUTE_MS)).toISOString().slice(0, 16).replace("T", " ");
}

export default function cameraClockRoutes(routes: Routes, world: World) {
  routes.get("/v1/oculin/timesettings", (call) => {
    const { device, camera } = askedCamera(call, world);
    return ok(call, { ...camera.time, currentTime: cameraTime(world, device.deviceId) });
  });

  routes.put("/v1/oculin/timesettings", async (call) => {
    const { camera, body } = await toldCamera(call, world);
    const { currentTime, manual: _manual, pc: _pc, ...settings } = body;
    checkSome(settings, TIME_RULES);

    if (settings.synchronizeType === "NTP") {
      if (currentTime) throw new Refusal(400, "A clock that follows an NTP server cannot be set.");
      camera.clockAheadMs = undefined;
    } else if (settings.synchronizeType) {
      const setTo = Date.parse(`${String(currentTime).replace(" ", "T")}:00Z`);
      if (Number.isNaN(setTo)) throw new Refusal(400, "The time to set is missing.");
      camera.clockAheadMs = setTo - world.clock.now();
    }
    Object.assign(camera.time, settings);
    return ok(call);
  });

  routes.get("/v1/oculin/autoreboot", (call) => {
    const { device, camera } = askedCamera(call, world);
    return ok(call, { deviceId: device.deviceId, ...camera.reboot });
  });

  routes.post("/v1/oculin/autoreboot", async (call) => {
    const { camera, body } = await toldCamera(call, world);
    camera.reboot = checkAll(body, { day: oneOf(REBOOT_DAYS), time: isTimeOfDay, enabled: isSwitch });
    return ok(call);
  });
}
