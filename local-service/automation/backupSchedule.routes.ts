/*
 * Reads and sets the backup schedule of one controller, translating between the stored form and
 * the two that clients use: one for a location, one for a controller.
 */
import { toBackupSchedule, toControllerForm, toLocationForm } from "~/automation/backups/backupSchedule";
import { ok, Refusal, type Routes } from "../answers";
import type { World } from "../world";
import { backupsOf, CLOUD_ONLY, controllerNamed, registered } from "./projectBackups";

const PATH = "/v1/keystead/backupschedule";

// The backups are in the cloud, but the controller takes them by its own clock.
export const keptBy = "site";

export default function backupScheduleRoutes(routes: Routes, world: World) {
  routes.get(PATH, (call) => {
    const { schedule } = backupsOf(world, controllerNamed(call, world, call.req.query(), CLOUD_ONLY).deviceId);
    return ok(call, call.req.query("locationId") ? toLocationForm(schedule) : toControllerForm(schedule));
  });

  routes.put(PATH, async (call) => {
    const body = await call.req.json();
    const store = backupsOf(world, registered(controllerNamed(call, world, body)).deviceId);
    // A `locationId` in the body selects the form to check: "03:00:00" passes and "3:00" does not,
    // while the controller form needs a whole-number hour and `includeOptions`.
    const isWhole = body.locationId
      ? /^\d\d:\d\d:\d\d$/.test(body.backupSettings?.backupTime)
      : Number.isInteger(body.schedule?.hour) && body.includeOptions;
    if (!isWhole) throw new Refusal(400, "The schedule is incomplete.");
    Object.assign(store.schedule, toBackupSchedule(body));
    return ok(call);
  });
}
