/*
 * Reads and sets a device's automatic reboot schedule, which starts out disabled, at 03:00 on
 * Sundays. Reading looks the device up with ownDevice, changing it with reachableDevice.
 */
import { ok, type Routes } from "../answers";
import { ownDevice, reachableDevice } from "../records";
import { stateById, type World } from "../world";

const scheduleOf = stateById((deviceId) => ({
  deviceId,
  enabled: false,
  time: "03:00",
  weekdays: ["SUNDAY"],
  hasUnsupportedSchedule: false,
}));

export default function autoRebootScheduleRoutes(routes: Routes, world: World) {
  routes.get("/v1/devices/autorebootschedule", (call) =>
    ok(call, scheduleOf(world, ownDevice(call, world, call.req.query("deviceId")).deviceId)),
  );

  routes.put("/v1/devices/autorebootschedule", async (call) => {
    const { deviceId, enabled, time, weekdays } = await call.req.json();
    // Only these three fields are taken over, so a request cannot replace deviceId or
    // hasUnsupportedSchedule.
    Object.assign(scheduleOf(world, reachableDevice(call, world, deviceId).deviceId), { enabled, time, weekdays });
    return ok(call);
  });
}
