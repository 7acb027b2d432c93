/*
 * Decides from a device's brand, platform and firmware whether an R70 needs updating or lacks
 * activation users, and asks the service to create the latter. The two checks exclude each other,
 * since they split at the same minimum firmware.
 */
import { apiClient } from "~/services/apiClient";
import type { DeviceFacts } from "~/services/devices/deviceDetails";
import { isBelowMinimumFirmware } from "~/services/devices/firmwareVersion";

/** The first firmware of this generation with zones, linked cameras and activation users. */
const FULL_FEATURE_FIRMWARE = "5.0.0";

const isR70Oculin = ({ brand, platform }: DeviceFacts) => brand === "Oculin" && platform === "R70";

export const needsR70FirmwareUpdate = (device: DeviceFacts) =>
  isR70Oculin(device) && isBelowMinimumFirmware(FULL_FEATURE_FIRMWARE, device.firmware);

const isActivationExemptFirmware = (firmware?: string) => isBelowMinimumFirmware(FULL_FEATURE_FIRMWARE, firmware);

/**
 * An unknown hasActivationUsers counts as lacking; only an explicit true ends it.
 */
export const lacksActivationUsers = (device: DeviceFacts) =>
  isR70Oculin(device) && !isActivationExemptFirmware(device.firmware) && device.hasActivationUsers !== true;

export async function postCameraActivationUsers(deviceId: string, locationId?: string) {
  await apiClient.post("/v1/oculin/activationusers", { deviceId, locationId });
}
