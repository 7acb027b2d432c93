import { backupContents, toBackupSchedule, toControllerForm, toLocationForm } from "~/automation/backups/backupSchedule";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { recordActivity } from "../devices/activities";
import { ownLocation } from "../records";
import type { World } from "../world";
import { automationSiteOf, controllerAt } from "./automationSites";
import { backupsOf, registered } from "./projectBackups";
import { restartDirector } from "./projectLifecycle";

const RESTORE_MS = 20_000;
const CLOUD_ONLY = { mayBeOffline: true };

export const keptBy = "cloud";

export default function projectBackupRoutes(routes: Routes, world: World) {
  const primaryAt = (call: Call, locationId: unknown) => automationSiteOf(world, ownLocation(call, world, locationId).locationId).primary;

  /** The controller that a request names, by its own id or by its location's. */
  function named(call: Call, { deviceId, locationId }: { deviceId?: string; locationId?: string }, options?: typeof CLOUD_ONLY) {
    return controllerAt(call, world, locationId ? registered(primaryAt(call, locationId)).deviceId : deviceId, options).controller;
  }

  routes.get("/v1/keystead/backupavailable", (call) => {
    const { backups, manual, isAtStorageLimit } = backupsOf(world, named(call, call.req.query(), CLOUD_ONLY).deviceId);
    return ok(call, {
      isAtStorageLimit,
      mostRecentBackupDate: backups.at(0)?.createdAt ?? "",
      oldestManualBackupId: manual.at(-1)?.backupId ?? "",
      oldestManualBackupDate: manual.at(-1)?.createdAt ?? "",
    });
  });

  routes.get("/v1/keystead/backup", (call) => {
    backupsOf(world, registered(named(call, call.req.query())).deviceId).takeManual();
    return ok(call);
  });

  routes.delete("/v1/keystead/backup", async (call) => {
    const body = await call.req.json();
    const store = backupsOf(world, named(call, body, CLOUD_ONLY).deviceId);
    store.backups.splice(store.backups.indexOf(store.find(body.backupId)), 1);
    return ok(call);
  });

  routes.get("/v1/keystead/projectbackups", (call) => {
    const primary = primaryAt(call, call.req.query("locationId"));
    return ok(call, { backups: primary ? backupsOf(world, primary.deviceId).backups : [] });
  });

  routes.post("/v1/keystead/projectbackups", async (call) => {
    const body = await call.req.json();
    const isWhole = body.hasDrivers === true && backupContents.every(({ option }) => typeof body[option] === "boolean");
    if (!isWhole) throw new Refusal(400, "The contents of the backup are missing.");
    backupsOf(world, named(call, body).deviceId).takeManual();
    return ok(call);
  });

  routes.post("/v1/keystead/projectbackups/restore", async (call) => {
    const body = await call.req.json();
    const controller = named(call, body);
    const { createdAt } = backupsOf(world, controller.deviceId).find(body.backupId);
    restartDirector(world, controller, RESTORE_MS);
    recordActivity(world, controller, `Project restored from the backup of ${createdAt}`, call.var.user);
    return ok(call);
  });

  routes.get("/v1/keystead/backupschedule", (call) => {
    const { schedule } = backupsOf(world, named(call, call.req.query(), CLOUD_ONLY).deviceId);
    return ok(call, call.req.query("locationId") ? toLocationForm(schedule) : toControllerForm(schedule));
  });

  routes.put("/v1/keystead/backupschedule", async (call) => {
    const body = await call.req.json();
    const store = backupsOf(world, registered(named(call, body)).deviceId);
    const isWhole = body.locationId
      ? /^\d\d:00:00$/.test(body.backupSettings?.backupTime)
      : Number.isInteger(body.schedule?.hour) && body.includeOptions;
    if (!isWhole) throw new Refusal(400, "The schedule is incomplete.");
    Object.assign(store.schedule, toBackupSchedule(body));
    return ok(call);
  });
}
