/*
 * Shows the incidents of a company's devices as notification groups, one per incident, and keeps
 * track of who has acknowledged which event. Every request goes through incidentsOf, which first
 * notes state changes not yet recorded, so even a read can add events. Acknowledging is per user:
 * each stored event holds a set of user ids.
 */
import type { DeviceNotificationGroup } from "~/customers/notifications/notifications.slice";
import { ok, Refusal, type Routes } from "../answers";
import type { User, World } from "../world";
import { incidentsOf } from "./incidents";

/**
 * Takes the set of user ids out of each event and answers only whether this user is in it.
 */
function notificationsOf(world: World, { userId, companyId }: User): Required<DeviceNotificationGroup>[] {
  return incidentsOf(world, companyId).map(({ referenceId, events, device, location }) => ({
    referenceId,
    count: events.length,
    events: events.map(({ acknowledgedBy, ...event }) => ({
      ...event,
      ack: acknowledgedBy.has(userId),
      referenceId,
      customerId: location.customerId,
      customerName: world.customers.get(location.customerId)?.displayAs ?? "",
      locationId: location.locationId,
      locationName: location.name,
      deviceId: device.deviceId,
      deviceName: device.name,
      jobCode: location.jobCode,
    })),
  }));
}

export default function notificationRoutes(routes: Routes, world: World) {
  routes.get("/v2/users/notifications", (call) => {
    const { sort, notifications_per_reference: isGrouped, limit } = call.req.query();
    if (sort !== "time" || isGrouped !== "true") throw new Refusal(400, "Notifications are listed by time and by reference.");
    const groups = notificationsOf(world, call.var.user);
    // A missing, zero or non-numeric limit becomes 100, while totalCount counts the groups before
    // the cut.
    return ok(call, { items: groups.slice(0, Number(limit) || 100), totalCount: groups.length });
  });

  routes.get("/v2/users/notifications/count", (call) => {
    // A group counts once however many of its events are open: three events with one acknowledged
    // still add 1.
    const unread = notificationsOf(world, call.var.user).filter(({ events }) => events.some(({ ack }) => !ack));
    return ok(call, { unackedNotificationCount: unread.length });
  });

  routes.put("/v2/users/notifications/acknowledge", async (call) => {
    const { all, items } = await call.req.json<{ all?: string; items?: string[] }>();
    if (all !== "all" && !items?.length) throw new Refusal(400, "Name the events to acknowledge, or all.");
    const { userId, companyId } = call.var.user;
    // incidentsOf copies each incident but not its events array, so adding to the set here changes
    // the log itself and lasts.
    for (const event of incidentsOf(world, companyId).flatMap(({ events }) => events)) {
      if (all === "all" || items?.includes(event.eventId)) event.acknowledgedBy.add(userId);
    }
    return ok(call);
  });
}
