import { apiClient } from "~/services/apiClient";
import { DeviceSource } from "~/services/devices/deviceDetails";
import { store } from "~/services/store";
import type { DialogRecord } from "~/ui/dialogs/DialogRecord";
import { rebootApi } from "./reboot.slice";

export type RebootTarget = {
  deviceId: string;
  class?: string;
  rebootAction?: string;
  /** The site's Wi-Fi controller for a managed access point, else the device's `parentHubDeviceId`. */
  controllerOrHubId?: string;
  platform?: string;
  macAddress?: string;
};

export const MANAGED_ACCESS_POINT_PLATFORM = "SkylaneNetworksWAP";

export const rebootQuestion: DialogRecord = {
  variant: "confirm",
  color: "warning",
  titleContent: "Reboot Device?",
  content: "Rebooting this device will take up to 3 minutes",
  closeButtonContent: "Cancel",
  confirmButtonContent: "Confirm",
};

const { postDevicesResetV1, postLutronRebootdeviceV1, postCastlineUnitRebootV1, postOrbRebootV1 } = rebootApi.endpoints;

export const sendLightingReboot = (deviceId: string) => store.dispatch(postLutronRebootdeviceV1.initiate({ deviceId })).unwrap();

/** Sends the reboot by the way that reaches this device. */
export async function sendReboot({ deviceId, class: source, rebootAction = "", controllerOrHubId, platform, macAddress }: RebootTarget) {
  if (source === DeviceSource.Proxy) return store.dispatch(postCastlineUnitRebootV1.initiate({ deviceId })).unwrap();

  const isManaged = platform === MANAGED_ACCESS_POINT_PLATFORM && rebootAction.toUpperCase().includes("ORB");
  if (isManaged && controllerOrHubId && macAddress) {
    return store.dispatch(postOrbRebootV1.initiate({ deviceId: controllerOrHubId, mac: macAddress })).unwrap();
  }
  if (source !== DeviceSource.Discovered) return store.dispatch(postDevicesResetV1.initiate({ deviceId })).unwrap();

  if (!rebootAction) throw new Error("The device names no way to reboot it.");
  return apiClient.post(rebootAction, { hubDeviceId: controllerOrHubId, targetDeviceId: deviceId });
}
