/*
 * Decides from the loaded rows what the update page may offer: whether an update can start, which
 * version it brings, whether a backup is possible and what to warn about. matchDevice is used
 * earlier, while the rows are being built, and planUpdate later combines the small checks on
 * single rows into one plan. Nothing here reads or stores data, so the same rows give the same
 * plan.
 */
import type { FirmwareDetails } from "~/device-page/firmware/firmwareDetails";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { coerceVersion, isBelowMinimumFirmware } from "~/services/devices/firmwareVersion";
import { sentenceCase } from "~/services/format/capitalize";
import { formatServiceTime } from "~/services/format/formatServiceTime";
import type { BackupAvailability } from "../backups/controllerBackups.slice";
import type { DirectorInfo, RegistrationInfo } from "../controller/controllerFacts.slice";
import type { UpdateDevice, UpdateRestrictions } from "./osUpdate.slice";

/** Of the Orrin controllers only the primary is asked for the last four. */
export type ControllerUpdateDevice = UpdateDevice & {
  deviceDetails: DeviceListItem;
  firmware: FirmwareDetails;
  directorInfo?: DirectorInfo;
  registrationInfo?: RegistrationInfo;
  backupAvailable?: BackupAvailability;
  restrictions?: UpdateRestrictions;
};

const FIRST_ORRIN_OS_WITH_BACKUPS = "3.4.0";

/** The location's device that an item of the project stands for. */
export function matchDevice<Device extends { lanAddress?: string; macAddress?: string }>(
  { bindings }: Pick<UpdateDevice, "bindings">,
  devices: Device[],
) {
  return devices.find(({ lanAddress, macAddress }) => {
    const mac = macAddress?.replaceAll(":", "");
    // Both sides must be present before they are compared, since two empty addresses are equal and
    // each uuid contains the empty text.
    return bindings?.some(({ address, uuid }) => (address && address === lanAddress) || (mac && uuid?.includes(mac)));
  });
}

/**
 * Firmware data comes first and the director's OS version fills in when it is missing or empty. A
 * row with neither has no known version.
 */
export const currentVersionOf = (row: ControllerUpdateDevice) => row.firmware.current?.version || row.directorInfo?.directorInfo?.osVersion;

function needsOsUpdate(row: ControllerUpdateDevice) {
  const { url, version } = row.firmware.upgrade ?? {};
  // This tests for a difference, not for a higher version: 3.5.0 offered over 3.4.0 counts, and so
  // does a lower one. An offer without a url does not.
  return Boolean(url && version && version !== currentVersionOf(row));
}

/**
 * Registration info that was not read counts as unregistered, so a failed or skipped read blocks
 * an update and does not permit it.
 */
const isRegistered = (row?: ControllerUpdateDevice) => row?.registrationInfo?.registrationInfo?.ClientSideCertExists === true;

const isRegisteredWithoutRestrictions = (row: ControllerUpdateDevice) => isRegistered(row) && !row.restrictions?.restrictions?.length;

function supportsBackup(row: ControllerUpdateDevice) {
  // KEYSTEAD devices support backups at any version, other types except ORRIN at none.
  if (row.deviceDetails.type !== "ORRIN") return row.deviceDetails.type === "KEYSTEAD";
  const version = coerceVersion(currentVersionOf(row));
  // An ORRIN controller on 3.3.0 is below the minimum of 3.4.0 and gets no backup, and neither
  // does one whose version is unknown.
  return Boolean(version) && !isBelowMinimumFirmware(FIRST_ORRIN_OS_WITH_BACKUPS, version);
}

/**
 * Taken from the function's result, so a field added to the plan reaches its users without a
 * second declaration.
 */
export type UpdatePlan = ReturnType<typeof planUpdate>;

/** What the rows say of an update started from the page of `deviceId`. */
export function planUpdate(rows: ControllerUpdateDevice[], deviceId: string, primaryId?: string, siteZone?: string) {
  const rowOf = (id?: string) => rows.find(({ deviceDetails }) => deviceDetails.deviceId === id);
  // Without a primary the rows hold at most the page's own device, so the first one is it.
  const currentRow = primaryId ? rowOf(deviceId) : rows.at(0);
  const primaryRow = rowOf(primaryId);
  // False when no primary is known, and canUpdate is then false too, whatever the rows say.
  const isPrimary = primaryId === deviceId;
  const primaryNeedUpdate = Boolean(primaryRow && needsOsUpdate(primaryRow));
  // The primary is excluded by object identity, so primaryRow has to come from this same array.
  const secondariesNeedUpdate = rows.some((row) => row !== primaryRow && needsOsUpdate(row));
  const isPrimaryReady = Boolean(primaryRow?.deviceDetails.connected && isRegisteredWithoutRestrictions(primaryRow));
  // Formatted in the site's zone, so that users elsewhere see the same date. The message is built
  // only if this gives a text.
  const lastBackup = formatServiceTime(primaryRow?.backupAvailable?.mostRecentBackupDate, "MMM D, YYYY hh:mm A", siteZone);

  return {
    currentRow,
    isPrimary,
    upgrade: primaryRow?.firmware.upgrade,
    /** A primary that is up to date names none. */
    newVersion: primaryRow?.firmware.upgrade?.version || rows.find(needsOsUpdate)?.firmware.upgrade?.version,
    backupStorage: primaryRow?.backupAvailable,
    canUpdate: isPrimary && isPrimaryReady && (primaryNeedUpdate || secondariesNeedUpdate),
    isForSecondariesOnly: !primaryNeedUpdate && secondariesNeedUpdate,
    capitalizedProjectName: sentenceCase(currentRow?.deviceDetails.type || "Keystead"),
    showRegisterControllerBanner: currentRow?.deviceDetails.type === "ORRIN" && isPrimary && !isRegistered(currentRow),
    primaryBackupMessage: lastBackup && `Last Backup: ${lastBackup}`,
    numOfflineDevices: rows.filter(({ aggregateOnline }) => aggregateOnline === false).length,
    backupSupported: Boolean(primaryRow && supportsBackup(primaryRow)),
  };
}
