/*
 * Answers how many of the company's devices that have a location and notifications turned on are
 * not connected right now, judged from the devices themselves without reading or recording
 * incidents.
 */
import { ok, type Routes } from "../answers";
import { isConnected } from "../records";
import type { World } from "../world";

export default function notificationCountRoutes(routes: Routes, world: World) {
  // One open incident for each watched device that is away.
  routes.get("/v2/users/notifications/count", (call) => {
    const watched = [...world.devices.values()].filter(
      (device) => device.companyId === call.var.user.companyId && device.locationId && device.hasNotificationsEnabled,
    );
    return ok(call, { unackedNotificationCount: watched.filter((device) => !isConnected(device)).length });
  });
}
