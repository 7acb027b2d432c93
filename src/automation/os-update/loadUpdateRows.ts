/*
 * Gathers the rows for the OS update page by joining the project's list of controllers with the
 * location's devices and then reading the facts of each one. The list comes from the primary or,
 * without one, from the page's own device. Reads for different rows run side by side, and a
 * failure in one does not stop the others. A failure to get the list itself is not caught here and
 * reaches the caller.
 */
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { roomsApi } from "~/services/slices/rooms.slice";
import { storedRecord } from "~/services/storedRecord";
import { readBackupAvailability } from "../backups/controllerBackups.slice";
import { getKeysteadDirectorinfoV1, getKeysteadRegistrationinfoV1 } from "../controller/controllerFacts.slice";
import { getFirmwareV1, getKeysteadUpdatedevicesV1, getKeysteadUpdaterestrictionsV1, type UpdateDevice } from "./osUpdate.slice";
import { type ControllerUpdateDevice, matchDevice } from "./updateRules";

export type UpdateSite = { locationId: string; deviceId: string; primaryId?: string; devices: DeviceListItem[] };

async function readRow(item: UpdateDevice, deviceDetails: DeviceListItem, primaryId?: string): Promise<ControllerUpdateDevice> {
  const { deviceId, type } = deviceDetails;
  const firmware = await storedRecord(getFirmwareV1, { deviceId }).read();
  const row = { ...item, deviceDetails, firmware };
  // An ORRIN device that is not the primary needs no more than its firmware. If no primary is
  // known, this also holds for the page's own ORRIN device.
  if (deviceId !== primaryId && type === "ORRIN") return row;

  const [directorInfo, registrationInfo, backupAvailable] = await Promise.all([
    storedRecord(getKeysteadDirectorinfoV1, { deviceId }).read(),
    storedRecord(getKeysteadRegistrationinfoV1, { deviceId }).read(),
    readBackupAvailability(deviceId),
  ]);
  const version = firmware.upgrade?.version;
  // Restrictions belong to one target version, so this read has to wait for the firmware answer.
  // With no version offered there is nothing to ask.
  const restrictions = version ? await storedRecord(getKeysteadUpdaterestrictionsV1, { deviceId, version }).read() : undefined;
  return { ...row, directorInfo, registrationInfo, backupAvailable, restrictions };
}

/** Without a primary there is no project to ask, and the page's own device is the only candidate. */
async function ownCandidates({ locationId, deviceId, devices }: UpdateSite): Promise<UpdateDevice[]> {
  const device = devices.find((one) => one.deviceId === deviceId);
  if (!device) return [];
  const rooms = await storedRecord(roomsApi.endpoints.getLocationsRoomsV1, { locationId }).read();
  const roomName = rooms.items.find(({ id }) => id === device.roomId)?.name ?? "";
  // The LAN address is passed on as a binding because matchDevice will look the device up again by
  // it.
  const bindings = [{ address: device.lanAddress, ssdpType: "" }];
  return [{ id: 0, name: device.name, aggregateOnline: Boolean(device.connected), roomName, bindings }];
}

/**
 * Answers nothing when the primary names no device. An item that is unknown at the location is left out, and so is one whose
 * reads fail although it is online. Without the primary's own row the others are of no use.
 */
export async function loadUpdateRows(site: UpdateSite): Promise<ControllerUpdateDevice[] | undefined> {
  const { primaryId, devices } = site;
  const items = primaryId
    ? ((await storedRecord(getKeysteadUpdatedevicesV1, { deviceId: primaryId }).read()).updateDevices ?? [])
    : await ownCandidates(site);
  // Undefined stands for a primary that listed nothing, while an empty array stands for rows that
  // could not be used. The page has a different error text for each.
  if (primaryId && !items.length) return undefined;

  const results = await Promise.all(
    items.map((item) => {
      const device = matchDevice(item, devices);
      if (!device) return undefined;
      // An offline device is expected to fail its reads, so it stays visible with empty firmware,
      // and the rules then see no update for it. An online device that fails is dropped.
      const unread = item.aggregateOnline ? undefined : { ...item, deviceDetails: device, firmware: {} };
      return readRow(item, device, primaryId).catch(() => unread);
    }),
  );
  const rows = results.filter((row) => row !== undefined);
  // If the primary's read failed while a secondary's succeeded, the answer is empty and not a list
  // with the secondary alone.
  return !primaryId || rows.some(({ deviceDetails }) => deviceDetails.deviceId === primaryId) ? rows : [];
}
