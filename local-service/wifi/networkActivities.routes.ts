/*
 * Lists the recent activities of a location's network devices, newest first, by merging the
 * histories of the single devices.
 */
import { ok, type Routes } from "../answers";
import { activityHistoryOf } from "../devices/deviceActivities.routes";
import { devicesAt, ownLocation } from "../records";
import type { World } from "../world";
import { isNetworkDevice } from "./networkClients.routes";

const HOUR_MS = 3_600_000;

export default function networkActivityRoutes(routes: Routes, world: World) {
  routes.get("/v1/locations/networkactivities", (call) => {
    const { locationId, maxActivities, activitiesTimeFrameInHours } = call.req.query();
    // Start of the time frame: 24 hours give 86,400,000 ms before now. An activity exactly that
    // old still counts.
    const since = world.clock.now() - Number(activitiesTimeFrameInHours) * HOUR_MS;
    const activities = devicesAt(world, ownLocation(call, world, locationId).locationId)
      .filter(isNetworkDevice)
      .flatMap(({ deviceId, name: deviceName }) =>
        activityHistoryOf(world, deviceId).map(({ activityId, display, dateTime }) => ({
          activityId,
          display,
          createdAt: dateTime,
          deviceId,
          deviceName,
        })),
      )
      .filter(({ createdAt }) => Date.parse(createdAt) >= since)
      .sort((a, b) => b.createdAt.localeCompare(a.createdAt));
    // Cut after the merge and sort, so the limit holds for the location as a whole and the newest
    // remain, whichever device they come from.
    return ok(call, { activities: activities.slice(0, Number(maxActivities)) });
  });
}
