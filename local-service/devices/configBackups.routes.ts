/*
 * Keeps configuration backups by company and puts their settings back on devices. Export stores
 * the function that keepSettings returns beside the details a client may see; a restore calls it
 * for each device that fits and then restarts that device. Besides its templates a device has at
 * most one backup, which both the export and the template route see to, relying on the newest
 * standing first.
 */
import type { BackupRecord } from "~/device-page/backups/backups.slice";
import { ok, Refusal, type Routes } from "../answers";
import { keepSettings } from "../pastWorld";
import { isConnected, ownDevice, ownLocation, reachableDevice } from "../records";
import { type Device, stateById, type World } from "../world";
import { restartDevice } from "./deviceLifecycle";

/** `putBack` is never answered: JSON has no functions. */
type Backup = BackupRecord & { locationId?: string; putBack?: (device: Device) => void };

/** By company, newest first. */
export const backupsOf = stateById((): Backup[] => []);

export const keptBy = "cloud";

export default function configBackupRoutes(routes: Routes, world: World) {
  routes.get("/v1/devices/config/backups", (call) => {
    const { locationId, limit } = call.req.query();
    if (locationId) ownLocation(call, world, locationId);
    // The location compared is the one the device had when it was exported, not where it is now.
    const backups = backupsOf(world, call.var.user.companyId).filter((backup) => !locationId || backup.locationId === locationId);
    // A missing or zero limit becomes undefined, which makes slice run to the end.
    return ok(call, { list: backups.slice(0, Number(limit) || undefined) });
  });

  routes.post("/v1/devices/config/export", async (call) => {
    const body = await call.req.json();
    const device = reachableDevice(call, world, body.deviceId);
    const { deviceId, companyId, locationId, model, firmware, macAddress, brand, platform } = device;
    const deviceConfig = {
      deviceId,
      isTemplate: false,
      model,
      firmware,
      macAddress,
      manufacturer: brand,
      platform: String(platform ?? ""),
    };
    const backup = { id: world.newId("backup"), notes: body.notes, createdDate: world.clock.isoNow(), metadata: { deviceConfig } };
    const backups = backupsOf(world, companyId);
    const kept = backups.filter(({ metadata }) => metadata.deviceConfig.isTemplate || metadata.deviceConfig.deviceId !== deviceId);
    // Edits the stored array in place, since a new array would not reach the state. The new backup
    // goes in front and replaces the device's earlier one, while templates and other devices'
    // backups stay.
    backups.splice(0, backups.length, { ...backup, locationId, putBack: keepSettings(world, device) }, ...kept);
    return ok(call);
  });

  routes.post("/v1/devices/config/bulkrestore", async (call) => {
    const { backupId, deviceIds } = await call.req.json<{ backupId: string; deviceIds: string[] }>();
    const backup = backupsOf(world, call.var.user.companyId).find(({ id }) => id === backupId);
    if (!backup) throw new Refusal(404, "The backup could not be found.");
    const { model, firmware } = backup.metadata.deviceConfig;
    // Looks up all devices before any is touched, so a refusal here restores none.
    const devices = deviceIds.map((deviceId) => ownDevice(call, world, deviceId));
    // Model and firmware must both equal those of the backup: one made on 5.1.2 does not go onto a
    // device with 5.1.1. Devices left out, also for being offline, are named in failList.
    const restored = devices.filter((device) => isConnected(device) && device.model === model && device.firmware === firmware);
    for (const device of restored) {
      backup.putBack?.(device);
      restartDevice(world, device, `Restored from ${backup.notes}`, call.var.user);
    }
    return ok(call, { data: { failList: devices.filter((device) => !restored.includes(device)).map(({ deviceId }) => deviceId) } });
  });

  routes.put("/v1/devices/config/templateflag", async (call) => {
    const { backupId, isTemplate, notes } = await call.req.json();
    // Insists on a real boolean, because the text "false" would count as true further down.
    if (typeof isTemplate !== "boolean") throw new Refusal(400, "The template flag is required.");
    const backups = backupsOf(world, call.var.user.companyId);
    const backup = backups.find(({ id }) => id === backupId);
    if (!backup) throw new Refusal(404, "The backup could not be found.");
    backup.metadata.deviceConfig.isTemplate = isTemplate;
    // Empty or missing notes leave the old ones in place.
    backup.notes = notes || backup.notes;
    // Beside its templates a device keeps only its newest backup.
    const newest = backups.find(({ metadata }) => metadata.deviceConfig.deviceId === backup.metadata.deviceConfig.deviceId);
    // Clearing the flag of an older template deletes it, since a newer backup stands before it;
    // the newest one stays as the device's ordinary backup.
    if (!isTemplate && backup !== newest) backups.splice(backups.indexOf(backup), 1);
    return ok(call);
  });
}
