import type { DeviceFacts } from "~/services/devices/deviceDetails";

// What a device's record says about the reads that complete it.

/** Keeps the device hooks' read of a power unit's status apart from those of the power widgets. */
export const DEVICE_STATUS_CACHE_KEY = "from-device-details";

export const isManagedAccessPoint = ({ platform }: DeviceFacts) => platform === "SkylaneNetworksWAP";

export function keepsOwnNetworkSettings(device: DeviceFacts) {
  const isReachedIndirectly = device.class === "DISCOVERED" || device.class === "PROXY";
  return Boolean(device.class) && !isReachedIndirectly && !isManagedAccessPoint(device);
}
