/*
 * Lets a caller list, take, delete and restore the project backups of a controller. Each route
 * first resolves the controller from a device id or a location id, then works on that controller's
 * store, which enforces the limit on manual backups and refuses unknown ids. Restoring copies no
 * contents: it restarts the director for a while and records an activity.
 */
import { backupContents } from "~/automation/backups/backupSchedule";
import { ok, Refusal, type Routes } from "../answers";
import { recordActivity } from "../devices/activities";
import type { World } from "../world";
import { backupsOf, CLOUD_ONLY, controllerNamed, primaryAt, registered } from "./projectBackups";
import { restartDirector } from "./projectLifecycle";

const RESTORE_MS = 20_000;

export const keptBy = "cloud";

export default function projectBackupRoutes(routes: Routes, world: World) {
  routes.get("/v1/keystead/backupavailable", (call) => {
    const { backups, manual, isAtStorageLimit } = backupsOf(world, controllerNamed(call, world, call.req.query(), CLOUD_ONLY).deviceId);
    // The list runs from newest to oldest, so the first entry is the latest and the last manual
    // one is the oldest. Empty strings stand for "none".
    return ok(call, {
      isAtStorageLimit,
      mostRecentBackupDate: backups.at(0)?.createdAt ?? "",
      oldestManualBackupId: manual.at(-1)?.backupId ?? "",
      oldestManualBackupDate: manual.at(-1)?.createdAt ?? "",
    });
  });

  routes.get("/v1/keystead/backup", (call) => {
    // Each call adds a manual backup, until the store refuses with 409 at its limit.
    backupsOf(world, registered(controllerNamed(call, world, call.req.query())).deviceId).takeManual();
    return ok(call);
  });

  routes.delete("/v1/keystead/backup", async (call) => {
    const body = await call.req.json();
    const store = backupsOf(world, controllerNamed(call, world, body, CLOUD_ONLY).deviceId);
    // The lookup throws a 404 for an unknown id, so indexOf can't give -1 here, with which splice
    // would remove the last backup.
    store.backups.splice(store.backups.indexOf(store.find(body.backupId)), 1);
    return ok(call);
  });

  routes.get("/v1/keystead/projectbackups", (call) => {
    const primary = primaryAt(call, world, call.req.query("locationId"));
    // A location without a primary controller gives an empty list, not an error.
    return ok(call, { backups: primary ? backupsOf(world, primary.deviceId).backups : [] });
  });

  routes.post("/v1/keystead/projectbackups", async (call) => {
    const body = await call.req.json();
    // Each option has to be present as a boolean; false is a valid choice, while a missing key
    // refuses the request.
    const isWhole = body.hasDrivers === true && backupContents.every(({ option }) => typeof body[option] === "boolean");
    if (!isWhole) throw new Refusal(400, "The contents of the backup are missing.");
    backupsOf(world, controllerNamed(call, world, body).deviceId).takeManual();
    return ok(call);
  });

  routes.post("/v1/keystead/projectbackups/restore", async (call) => {
    const body = await call.req.json();
    const controller = controllerNamed(call, world, body);
    // Looking the backup up before the restart means that an unknown id is refused while the
    // director is still untouched.
    const { createdAt } = backupsOf(world, controller.deviceId).find(body.backupId);
    restartDirector(world, controller, RESTORE_MS);
    recordActivity(world, controller, `Project restored from the backup of ${createdAt}`, call.var.user);
    return ok(call);
  });
}
