import { isAutomationControllerType } from "~/automation/controller/controllerRegistration";
import { isOnline } from "~/services/devices/ConnectionState";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import type { FirmwareUpdateStatus } from "~/services/devices/deviceDetails";

const DEFAULT_FIRMWARE_UPDATES_MAX = 200;

export const firmwareStatusLabels: Record<FirmwareUpdateStatus, string> = {
  NONE: "",
  WAITING: "Update queued",
  "IN-PROGRESS": "Updating",
  COMPLETE: "Updated",
};

export const hasFirmwareJob = ({ firmwareUpdateStatus }: DeviceListItem) =>
  firmwareUpdateStatus === "WAITING" || firmwareUpdateStatus === "IN-PROGRESS";

/** What the Update column sorts and exports; empty for a device that is up to date. */
export function firmwareUpdateText(device: DeviceListItem): string {
  if (hasFirmwareJob(device)) return firmwareStatusLabels[device.firmwareUpdateStatus];
  return device.isFirmwareUpdateAvailable ? "Update available" : "";
}

export const CONTROLLER_HINDRANCE = "This controller needs a registered project and a room before it can be updated.";

/** Why a device can't be updated now; nothing if it can. */
export function updateHindrance({ connectionState, poe, ocpState }: Pick<DeviceListItem, "connectionState" | "poe" | "ocpState">) {
  if (!isOnline(connectionState)) return "This device can't be updated while it is offline.";
  if (ocpState) return "This device can't be updated during over-current protection.";
  return poe?.notifyPoe ? "This device can't be updated until its PoE power is in order." : undefined;
}

/** A controller's update depends on its registration and its room, which a bulk update does not check. */
const canJoinBulkUpdate = ({ type }: DeviceListItem) => !isAutomationControllerType(type);

/** A PoE fault holds back the row's own button only. */
export function isDeviceReadyForUpdate(device: DeviceListItem): boolean {
  const isBlocked = updateHindrance({ connectionState: device.connectionState, ocpState: device.ocpState });
  return device.isFirmwareUpdateAvailable && !isBlocked && !hasFirmwareJob(device) && canJoinBulkUpdate(device);
}

export function getUpdatableDevices(devices: DeviceListItem[], firmwareUpdatesMax?: number): DeviceListItem[] {
  return devices.filter(isDeviceReadyForUpdate).slice(0, firmwareUpdatesMax || DEFAULT_FIRMWARE_UPDATES_MAX);
}
