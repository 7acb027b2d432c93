/*
 * Keeps a list of backups and a backup schedule for each controller, and finds the controller that
 * a request means. A store is made per device id and filled with samples if the device is
 * registered at that moment. The count of manual backups and the next planned time are worked out
 * from the list and the schedule at each read, so they follow changes without upkeep.
 */
import { type BackupSchedule, weekdays } from "~/automation/backups/backupSchedule";
import type { ProjectBackup } from "~/automation/backups/projectBackups.slice";
import { type Call, Refusal } from "../answers";
import { ownLocation } from "../records";
import { type Device, stateById, type World } from "../world";
import { automationSiteOf, controllerAt } from "./automationSites";

const MANUAL_BACKUP_LIMIT = 3;
const DAY_MS = 86_400_000;

/** What the cloud keeps for one controller. */
class BackupStore {
  /** The newest first. */
  backups: ProjectBackup[] = [];
  schedule: Required<BackupSchedule> = {
    enabled: true,
    days: ["mon", "thu"],
    hour: 3,
    includeOptions: { personalInfo: true, media: false, announcements: true, wallpaper: true },
    hasCoverArt: false,
    hasScreensaver: true,
  };
  /**
   * Counts the backups ever added, not those present, so an id is not used again after a deletion.
   */
  private taken = 0;

  constructor(readonly world: World) {}

  get manual() {
    return this.backups.filter(({ metadata }) => metadata?.Backuptype === "Manual");
  }

  get isAtStorageLimit() {
    return this.manual.length >= MANUAL_BACKUP_LIMIT;
  }

  /** In UTC; nothing while no backup is planned. */
  get nextTime() {
    const { enabled, days, hour } = this.schedule;
    const now = this.world.clock.now();
    const today = new Date(now).setUTCHours(hour, 0, 0, 0);
    // Eight days are needed, not seven: if today is the only chosen day and its hour has passed,
    // the next run is a week away, at n = 7. With Monday and Thursday at 3, a Monday at 04:00 UTC
    // skips n = 0 as past and finds Thursday at n = 3.
    const coming = Array.from({ length: 8 }, (_, n) => new Date(today + n * DAY_MS));
    // getUTCDay counts from Sunday as 0, so the weekdays list has to start with Sunday.
    return coming.find((time) => enabled && time.getTime() > now && days.includes(weekdays[time.getUTCDay()].value))?.toISOString();
  }

  add(Backuptype?: string, daysAgo = 0) {
    // Drops the milliseconds: "03:00:05.123Z" becomes "03:00:05Z".
    const createdAt = new Date(this.world.clock.now() - daysAgo * DAY_MS).toISOString().replace(/\.\d+Z$/, "Z");
    // Nothing sorts the list, so it stays newest first only if older backups are added before
    // newer ones.
    this.backups.unshift({ backupId: `backup-${++this.taken}`, createdAt, metadata: { Backuptype } });
  }

  takeManual() {
    if (this.isAtStorageLimit) throw new Refusal(409, "The maximum number of backups has been reached.");
    this.add("Manual");
  }

  find(backupId: unknown) {
    const backup = this.backups.find((one) => one.backupId === backupId);
    if (!backup) throw new Refusal(404, "That backup does not exist.");
    return backup;
  }
}

/** A registered sample controller has room for one more manual backup. */
export const backupsOf = stateById((deviceId, world) => {
  const store = new BackupStore(world);
  if (!world.devices.get(deviceId)?.registered) return store;
  // These run from oldest to newest because add puts each in front: the store ends with backup-4,
  // two days old, at its head.
  store.add(undefined, 90);
  store.add("Manual", 40);
  store.add("Manual", 12);
  store.add("Scheduled", 2);
  return store;
}, "cloud");

export function registered(controller?: Device): Device {
  if (!controller?.registered) throw new Refusal(409, "The controller is not registered.");
  return controller;
}

export const CLOUD_ONLY = { mayBeOffline: true };

export const primaryAt = (call: Call, world: World, locationId: unknown) =>
  automationSiteOf(world, ownLocation(call, world, locationId).locationId).primary;

/** The controller that a request names, by its own id or by its location's. */
export function controllerNamed(
  call: Call,
  world: World,
  { deviceId, locationId }: { deviceId?: string; locationId?: string },
  options?: typeof CLOUD_ONLY,
) {
  // A location id wins over a device id if both are given, and then the location's primary
  // controller has to be registered, else 409. A controller named by device id skips that check.
  return controllerAt(call, world, locationId ? registered(primaryAt(call, world, locationId)).deviceId : deviceId, options).controller;
}
