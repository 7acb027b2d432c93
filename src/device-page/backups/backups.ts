import { formatServiceTime } from "~/services/format/formatServiceTime";
import { serviceNow } from "~/services/serviceClock";
import type { BackupRecord } from "./backups.slice";

/** For each pair of model and firmware. */
export const MAX_TEMPLATES = 5;

/** `isMostRecent`: the newest backup of its device. */
export type ListedBackup = BackupRecord & { isMostRecent?: boolean };

type Kind = { model?: string; firmware?: string };

export const configOf = (backup: BackupRecord) => backup.metadata.deviceConfig;
const isOfKind = (backup: BackupRecord, { model, firmware }: Kind) =>
  configOf(backup).model === model && configOf(backup).firmware === firmware;
export const isTemplate = (backup?: BackupRecord) => Boolean(backup && configOf(backup).isTemplate);

/** As clocks at the site show it. The company's list has no one site, so there it is the user's time. */
export const formatBackupDate = (date?: string, siteZone?: string) => formatServiceTime(date, "YYYY-MM-DD HH:mm:ss", siteZone);

const createdAt = ({ createdDate = "" }: BackupRecord) => Date.parse(createdDate) || 0;
const compareByCreatedDateDesc = (a: BackupRecord, b: BackupRecord) => createdAt(b) - createdAt(a);

/** Group after group, each with its newest. */
export function newestTemplates(backups: BackupRecord[]): BackupRecord[] {
  const groups = new Map<string, BackupRecord[]>();
  for (const template of backups.filter(isTemplate)) {
    const key = `${configOf(template).model}-${configOf(template).firmware}`;
    groups.set(key, [...(groups.get(key) ?? []), template]);
  }
  return [...groups.values()].flatMap((group) => group.sort(compareByCreatedDateDesc).slice(0, MAX_TEMPLATES));
}

export type BackupTarget = Kind & { deviceId?: string };

/** Whatever its firmware: the device's next backup takes its place. */
export function lastBackupOf(deviceId: string | undefined, backups: BackupRecord[]) {
  return backups
    .filter((backup) => configOf(backup).deviceId === deviceId)
    .sort(compareByCreatedDateDesc)
    .at(0);
}

/** What can be applied to a device: each neighbour's newest backup, then the company's templates. */
export function offeredBackups(atLocation: BackupRecord[], ofCompany: BackupRecord[], { deviceId, model, firmware }: BackupTarget) {
  const templates = newestTemplates(ofCompany);
  const fittingTemplates = (kind: Kind) => templates.filter((template) => isOfKind(template, kind));
  const fitting = atLocation.filter((backup) => isOfKind(backup, { model, firmware })).sort(compareByCreatedDateDesc);
  const newest = fitting
    .filter((backup) => backup === fitting.find((other) => configOf(other).deviceId === configOf(backup).deviceId))
    .map((backup): ListedBackup => ({ ...backup, isMostRecent: backup === lastBackupOf(configOf(backup).deviceId, atLocation) }));
  const availableTemplates = fittingTemplates({ model, firmware });
  const hasReachedTemplateLimit = availableTemplates.length >= MAX_TEMPLATES;
  // Filed under the site where it was made, which the device may have left since.
  const lastBackupForDevice = lastBackupOf(deviceId, [...atLocation, ...ofCompany]);
  return {
    items: [...newest, ...availableTemplates.filter(({ id }) => !newest.some((listed) => listed.id === id))] as ListedBackup[],
    availableTemplates,
    hasReachedTemplateLimit,
    lastBackupForDevice,
    /** Its own firmware may be older than the device's, and has a limit of its own: a sixth template drops the oldest from every list. */
    canKeepLastBackup: Boolean(
      !hasReachedTemplateLimit &&
        lastBackupForDevice &&
        !isTemplate(lastBackupForDevice) &&
        fittingTemplates(configOf(lastBackupForDevice)).length < MAX_TEMPLATES,
    ),
  };
}

/** Of each name only the first space becomes a hyphen. In the inventory there is neither customer nor location. */
export function newBackupName(customerName = "", locationName = "", siteZone?: string) {
  return [customerName.replace(" ", "-"), locationName.replace(" ", "-"), formatBackupDate(new Date(serviceNow()).toISOString(), siteZone)]
    .filter(Boolean)
    .join(" - ");
}
