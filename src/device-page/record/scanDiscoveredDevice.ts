import { apiClient } from "~/services/apiClient";
import { type DeviceFacts, DeviceSource } from "~/services/devices/deviceDetails";

export const canBeScanned = (device: DeviceFacts) =>
  device.class === DeviceSource.Discovered && Boolean(device.parentHubDeviceId && device.scanDeviceAction);

/** Has the site's agent look at the device again, and then ping it. */
export async function scanDiscoveredDevice({
  deviceId,
  parentHubDeviceId: hubDeviceId,
  scanDeviceAction = "",
  pingHostAction,
}: DeviceFacts) {
  await apiClient.post(scanDeviceAction, { hubDeviceId, targetDeviceId: deviceId });
  if (pingHostAction) await apiClient.post(pingHostAction, { detailedResponse: false, hubDeviceId, targetDeviceIds: [deviceId] });
}
