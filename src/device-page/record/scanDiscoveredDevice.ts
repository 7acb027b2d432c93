/*
 * Decides from a device's record whether its parent hub can scan it again, and sends that scan,
 * then a ping if the record names a ping action.
 */
import { type DeviceFacts, DeviceSource } from "~/services/devices/deviceDetails";
import { HubActions } from "~/services/facades/HubActions";

export const canBeScanned = (device: DeviceFacts) =>
  device.class === DeviceSource.Discovered && Boolean(device.parentHubDeviceId && device.scanDeviceAction);

/** Has the site's agent look at the device again, and then ping it. */
export async function scanDiscoveredDevice({
  deviceId = "",
  parentHubDeviceId: hubDeviceId,
  scanDeviceAction = "",
  pingHostAction,
}: DeviceFacts) {
  // The ping waits for this call, so a scan that rejects means no ping is sent.
  await HubActions.scanDevice({ hubDeviceId, targetDeviceId: deviceId }, scanDeviceAction);
  if (pingHostAction) await HubActions.pingHost({ detailedResponse: false, hubDeviceId, targetDeviceIds: [deviceId] }, pingHostAction);
}
