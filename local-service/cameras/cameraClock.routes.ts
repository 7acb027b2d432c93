/*
 * Serves a camera's clock settings and its automatic reboot. The clock is kept as an error in
 * milliseconds against the right time, not as a time, so it runs on with the world's clock.
 * `cameraTime` adds that error to the wall time of the camera's zone rule; setting the clock by
 * hand stores a new error, and following NTP resets it to 0.
 */
import dayjs from "dayjs";
import { DEVICE_TIME_FORMAT, REBOOT_DAYS, TIME_FORMATS, TIME_MODES } from "~/cameras/clock/cameraClock";
import { wallTimeBy } from "~/cameras/clock/zoneRule";
import { parseWallTime } from "~/services/time-zones/siteClock";
import { ok, Refusal, type Routes } from "../answers";
import type { World } from "../world";
import { askedCamera, cameraOf, toldCamera } from "./cameraState";
import { between, checkAll, checkSome, isSwitch, isText, isTimeOfDay, oneOf } from "./fieldRules";

const TIME_RULES = {
  // The name is itself the zone rule, so it is valid only if `wallTimeBy` can work out a time from
  // it.
  name: (rule: unknown) => typeof rule === "string" && wallTimeBy(rule) !== undefined,
  ntpServer: isText,
  ntpSyncInterval: between(1, 10_080),
  synchronizeType: oneOf(TIME_MODES),
  timeFormat: oneOf(TIME_FORMATS),
};

/** What the camera's clock would show if it went right. */
const rightTime = (world: World, rule: string) => wallTimeBy(rule, world.clock.now()) ?? dayjs.utc(world.clock.now());

/** What it does show, as "YYYY-MM-DD HH:mm". */
export function cameraTime(world: World, deviceId: string) {
  const { time, clockErrorMs } = cameraOf(world, deviceId);
  // An error of 300,000 ms shows 14:05 when the right time is 14:00.
  return rightTime(world, time.name).add(clockErrorMs, "ms").format(DEVICE_TIME_FORMAT);
}

export default function cameraClockRoutes(routes: Routes, world: World) {
  routes.get("/v1/oculin/timesettings", (call) => {
    const { device, camera } = askedCamera(call, world);
    return ok(call, { ...camera.time, currentTime: cameraTime(world, device.deviceId) });
  });

  routes.put("/v1/oculin/timesettings", async (call) => {
    const { camera, body } = await toldCamera(call, world);
    // These three are taken out so that they are neither checked as settings nor stored with them;
    // the time shown is worked out on each request.
    const { currentTime, manual: _manual, pc: _pc, ...settings } = body;
    checkSome(settings, TIME_RULES);

    if (settings.synchronizeType === "NTP") {
      if (currentTime) throw new Refusal(400, "A clock that follows an NTP server cannot be set.");
      camera.clockErrorMs = 0;
    } else if (settings.synchronizeType) {
      // A missing time becomes the text "undefined", which does not parse and is refused below.
      const setTo = parseWallTime(String(currentTime), DEVICE_TIME_FORMAT);
      if (!setTo.isValid()) throw new Refusal(400, "The time to set is missing.");
      // The time is read in the zone sent along with it, or else in the stored one. This must come
      // before `settings` is stored, so that a refused time leaves them unchanged.
      camera.clockErrorMs = setTo.diff(rightTime(world, String(settings.name ?? camera.time.name)));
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
    // All three fields are needed, because the stored schedule is replaced whole.
    camera.reboot = checkAll(body, { day: oneOf(REBOOT_DAYS), time: isTimeOfDay, enabled: isSwitch });
    return ok(call);
  });
}
