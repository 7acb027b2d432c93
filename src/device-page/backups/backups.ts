import { formatServiceTime } from "~/services/format/formatServiceTime";
import { serviceNow } from "~/services/serviceClock";
import type { BackupRecord } from "./backups.slice";

/** For each pair of model and firmware. */
export const MAX_TEMPLATES = 5;

/** `isMostRecent`: the newest backup of its device. */
export type ListedBackup = BackupRecord & { isMostRecent?: boolean };

export const configOf = (backup: BackupRecord) => backup.metadata.deviceConfig;
export const isTemplate = (backup?: BackupRecord) => Boolean(backup && configOf(backup).isTemplate);

/** As clocks at the site show it. The company's list has no one site, so there it is the user's time. */
export const formatBackupDate = (date?: string, siteZone?: string) => formatServiceTime(date, "YYYY-MM-DD HH:mm:ss", siteZone);

const compareByCreatedDateDesc = (a: BackupRecord, b: BackupRecord) => Date.parse(b.createdDate) - Date.parse(a.createdDate);

/** Group after group, each with its newest. */
export function newestTemplates(backups: BackupRecord[]): BackupRecord[] {
  const groups = new Map<string, BackupRecord[]>();
  for (const template of backups.filter(isTemplate)) {
    const key = `${configOf(template).model}-${configOf(template).firmware}`;
    groups.set(key, [...(groups.get(key) ?? []), template]);
  }
  return [...groups.values()].flatMap((group) => group.sort(compareByCreatedDateDesc).slice(0, MAX_TEMPLATES));
}

export type BackupTarget = { deviceId?: string; model?: string; firmware?: string };

/** What can be applied to a device: each neighbour's newest backup, then the company's templates. */
export function offeredBackups(atLocation: BackupRecord[], templates: BackupRecord[], { deviceId, model, firmware }: BackupTarget) {
  const fits = (backup: BackupRecord) => configOf(backup).model === model && configOf(backup).firmware === firmware;
  const fitting = atLocation.filter(fits).sort(compareByCreatedDateDesc);
  const newest = fitting
    .filter((backup) => backup === fitting.find((other) => configOf(other).deviceId === configOf(backup).deviceId))
    .map((backup): ListedBackup => ({ ...backup, isMostRecent: true }));
  const availableTemplates = templates.filter(fits);
  return {
    items: [...newest, ...availableTemplates.filter(({ id }) => !newest.some((listed) => listed.id === id))] as ListedBackup[],
    availableTemplates,
    hasReachedTemplateLimit: availableTemplates.length >= MAX_TEMPLATES,
    lastBackupForDevice: newest.find((backup) => configOf(backup).deviceId === deviceId),
  };
}

/** Of each name only the first space becomes a hyphen. */
export function newBackupName(customerName = "", locationName = "", siteZone?: string) {
  return [
    customerName.replace(" ", "-"),
    locationName.replace(" ", "-"),
    formatBackupDate(new Date(serviceNow()).toISOString(), siteZone),
  ].join(" - ");
}
