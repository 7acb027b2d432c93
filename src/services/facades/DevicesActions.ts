/*
 * Turns each device operation into one request through `apiClient`. Small helpers fix the address
 * and the place of the device id, and the table below builds on them; operations with more fields
 * pick these out by name, so that extra properties of the caller's object are not sent. Answers
 * and failures go back to the caller as `apiClient` gives them.
 */
import { apiClient } from "../apiClient";
import { DeviceApiPath } from "../devices/DeviceApiPath";
import type { DeviceListItem } from "../devices/DeviceListItem";
import type { ListQuery, PagedResult, ServiceAnswer } from "../serviceAnswer";
import type { DeviceListQuery } from "./getDevices";

/**
 * Adds the addresses used only here to the shared ones. The spread stands first, so an entry below
 * would win over a shared one of the same name.
 */
const deviceUrls = {
  ...DeviceApiPath,
  ConfirmDeviceStatus: "/v1/devices/confirm/status",
  KeysteadUpdate: "/v1/keystead/update",
  KeysteadDevicesInfo: "/v1/keystead/updatedevices",
  KeysteadBackupInfo: "/v1/keystead/backupinfo",
  KeysteadBackupAvailable: "/v1/keystead/backupavailable",
  KeysteadDirectorInfo: "/v1/keystead/directorinfo",
  KeysteadRegistrationInfo: "/v1/keystead/registrationinfo",
  KeysteadStatus: "/v1/keystead/status",
};

/**
 * Only the MAC address is required, so a device can be confirmed before its id is known.
 */
type Confirmation = {
  deviceId?: string;
  macAddress: string;
  serviceTag?: string;
  serialNumber?: string;
  lanAddress?: string;
  attemptId?: string;
};
/**
 * The port may be a number or text and is passed on as given.
 */
type WebConnection = { targetDeviceId: string; proxyDeviceId?: string; protocol: string; port: number | string; user?: string };
type TimeSettings = { deviceId: string; name?: string; notes?: string; offset?: number; currentTime?: string };

const read = <Answer>(url: string, params: object) => apiClient.get<Answer>(url, { params });
/**
 * For answers that are pages of a list: the caller names the type of one item, not of the whole
 * answer.
 */
const readPage = <Item>(url: string, params: object) => apiClient.get<PagedResult<Item>>(url, { params, list: "items" });
/**
 * Takes the address now and the device id later. The type parameter sits on the inner function, so
 * the answer's type can still be chosen at each call.
 */
const readOfDevice =
  (url: string) =>
  <Answer = ServiceAnswer>(deviceId: string) =>
    read<Answer>(url, { deviceId });
const postOfDevice = (url: string) => (deviceId: string) => apiClient.post<ServiceAnswer>(url, { deviceId });
/**
 * The id goes into the body under `data`, not into the query string.
 */
const deleteOfDevice = (url: string) => (deviceId: string) => apiClient.delete<ServiceAnswer>(url, { data: { deviceId } });

/** The device calls of the older screens. Nothing is cached and nothing caught; a generic operation lets its caller name the answer. */
export const DevicesActions = {
  // The default stands in only for a missing argument. `getDevices()` asks for 256 devices sorted
  // by name, while `getDevices({})` asks for 100 from offset 0 without a sort. A limit of 0
  // becomes 100 as well. `degraded` is passed on only when `monitored` is not set, so the two are
  // never sent together.
  getDevices: ({ offset, limit, filter, sort, monitored, degraded }: DeviceListQuery = { limit: 256, offset: 0, sort: "name:asc" }) =>
    readPage<DeviceListItem>(deviceUrls.GetDevices, {
      offset: offset || 0,
      limit: limit || 100,
      filter,
      sort,
      ...(monitored ? { monitored } : { degraded }),
    }),
  getDeviceDetails: readOfDevice(deviceUrls.GetDeviceDetails),
  // Falls back as `getDevices` does: without an argument it sorts by name, but with an object that
  // has no sort none is sent.
  getDeviceActivities: <Activity>({ offset, limit, filter, sort }: ListQuery = { limit: 100, offset: 0, sort: "name:asc" }) =>
    readPage<Activity>(deviceUrls.GetDeviceActivities, { offset: offset || 0, limit: limit || 100, filter, sort }),

  getFirmwareDetails: readOfDevice(deviceUrls.GetFirmwareDetails),

  getKeysteadRegistrationInfo: readOfDevice(deviceUrls.KeysteadRegistrationInfo),

  // An empty or missing `attemptId` is left out of the body altogether. To ask about the attempt
  // later with `confirmDeviceStatus`, the caller must supply one and keep it.
  confirmDevices: <Answer = ServiceAnswer>({ deviceId, macAddress, serviceTag, serialNumber, lanAddress, attemptId }: Confirmation) =>
    apiClient.post<Answer>(deviceUrls.ConfirmDevice, {
      deviceId,
      macAddress,
      serviceTag,
      serialNumber,
      lanAddress,
      ...(attemptId && { attemptId }),
    }),
  // Both values are required here, although the confirmation itself can do without an attempt id.
  confirmDeviceStatus: <Answer = ServiceAnswer>({ macAddress, attemptId }: { macAddress: string; attemptId: string }) =>
    read<Answer>(deviceUrls.ConfirmDeviceStatus, { macAddress, attemptId }),

  webconnect: <Answer = ServiceAnswer>({ targetDeviceId, proxyDeviceId, protocol, port, user }: WebConnection) =>
    apiClient.post<Answer>(deviceUrls.Webconnect, { targetDeviceId, proxyDeviceId, protocol, port, user }),
  // Reads from the address to which `setDeviceSettings` writes.
  readDeviceTime: <Answer = { dateTime: string; currentTime: string }>(deviceId: string) =>
    read<Answer>(deviceUrls.DeviceTime, { deviceId }),
  // The query goes out unfiltered, so each property of the object becomes a parameter.
  getSnapshot: (query: object) => read<{ url: string }>(deviceUrls.GetSnapshot, query),

  // @unlinked No screen calls the operations from here on.
  updateNotifications: (body: object) => apiClient.put<ServiceAnswer>(deviceUrls.UpdateNotifications, body),
  /** `notes` is already JSON text. */
  updateDeviceNotes: (deviceId: string, notes: string) => apiClient.put<ServiceAnswer>(deviceUrls.UpdateDeviceNotes, { deviceId, notes }),
  updateDeviceName: (deviceId: string, name: string) => apiClient.put<ServiceAnswer>(deviceUrls.UpdateDeviceName, { deviceId, name }),
  resetDevice: postOfDevice(deviceUrls.ResetDevice),
  // The caller supplies both the firmware's address and its version; nothing here checks that they
  // belong together.
  queueFirmwareUpdate: (deviceId: string, url: string, firmwareVersion: string) =>
    apiClient.post<ServiceAnswer>(deviceUrls.QueueFirmwareUpdate, { deviceId, url, firmwareVersion }),
  cancelFirmwareUpdate: deleteOfDevice(deviceUrls.CancelFirmwareUpdate),
  /** `t` keeps any cache on the way from answering a poll. */
  getKeysteadUpdate: <Answer = ServiceAnswer>(deviceId: string) => read<Answer>(deviceUrls.GetDeviceDetails, { deviceId, t: Date.now() }),
  getKeysteadDevicesInfo: readOfDevice(deviceUrls.KeysteadDevicesInfo),
  getKeysteadBackupInfo: readOfDevice(deviceUrls.KeysteadBackupInfo),
  getKeysteadBackupAvailable: readOfDevice(deviceUrls.KeysteadBackupAvailable),
  getKeysteadDirectorInfo: readOfDevice(deviceUrls.KeysteadDirectorInfo),
  getKeysteadStatusInfo: readOfDevice(deviceUrls.KeysteadStatus),
  // Queueing and cancelling share one address and differ in the method: a POST queues, a DELETE
  // with the device id in its body cancels.
  queueKeysteadUpdate: (deviceId: string, backupProject: boolean, url: string, osVersion: string) =>
    apiClient.post<ServiceAnswer>(deviceUrls.KeysteadUpdate, { deviceId, backupProject, url, osVersion }),
  cancelKeysteadUpdate: deleteOfDevice(deviceUrls.KeysteadUpdate),
  findDevices: <Answer = ServiceAnswer>(macAddress: string) => read<Answer>(deviceUrls.FindDevices, { macAddress }),
  // The location may be absent and the items are passed on as they are, so their shape is up to
  // the caller.
  claimDevices: <Answer = ServiceAnswer>({ locationId, items }: { locationId?: string; items: object[] }) =>
    apiClient.post<Answer>(deviceUrls.ClaimDevice, { locationId, items }),
  transferDevice: (deviceId: string, locationId: string) =>
    apiClient.post<ServiceAnswer>(deviceUrls.TransferDevice, { deviceId, locationId }),
  unclaimDevices: postOfDevice(deviceUrls.UnclaimDevice),
  forgetDevice: postOfDevice(deviceUrls.Forgetdevice),
  // Besides the time it can carry the name and notes, all in one request. Unlike
  // `updateDeviceNotes` and `updateDeviceName`, it writes to the device time address.
  setDeviceSettings: ({ deviceId, name, notes, offset, currentTime }: TimeSettings) =>
    apiClient.put<ServiceAnswer>(deviceUrls.DeviceTime, { deviceId, name, notes, offset, currentTime }),
  // Reading and writing use the same address; the query becomes parameters here and the body of a
  // PUT in `setContentFiltering`.
  getContentFiltering: <Answer = ServiceAnswer>(query: object) => read<Answer>(deviceUrls.ContentFiltering, query),
  setContentFiltering: (body: object) => apiClient.put<ServiceAnswer>(deviceUrls.ContentFiltering, body),
  // A POST that reads: the criteria go in the body, and the caller names the answer's type.
  getNetworkClientLists: <Answer = ServiceAnswer>(body: object) => apiClient.post<Answer>(deviceUrls.NetworkClientLists, body),
};
