/*
 * Chooses the request that reboots a device and sends it outside React, through the store or
 * `apiClient`. The first case that fits wins: proxy devices go to the Castline unit endpoint,
 * managed access points to their Wi-Fi controller, other devices that weren't discovered to the
 * general reset, and discovered ones to the path in their own `rebootAction`. The question that
 * comes before a reboot is kept here too, for both hooks.
 */
import { apiClient } from "~/services/apiClient";
import { DeviceSource } from "~/services/devices/deviceDetails";
import { store } from "~/services/store";
import type { DialogRecord } from "~/ui/dialogs/DialogRecord";
import { readWifiControllerId } from "~/wifi/controller/useManagedControllerList";
import { rebootApi } from "./reboot.slice";

export type RebootTarget = {
  deviceId: string;
  name?: string;
  class?: string;
  rebootAction?: string;
  /** Reaches a discovered device. */
  parentHubDeviceId?: string;
  /** The site whose Wi-Fi controller reaches a managed access point. */
  locationId?: string;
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

/**
 * `sendReboot` doesn't look for the lighting class, so a caller that wants this way has to choose
 * it itself.
 */
export const sendLightingReboot = (deviceId: string) => store.dispatch(postLutronRebootdeviceV1.initiate({ deviceId })).unwrap();

/** Sends the reboot by the way that reaches this device. */
export async function sendReboot({ deviceId, class: source, rebootAction = "", ...target }: RebootTarget) {
  const { platform, macAddress, locationId, parentHubDeviceId } = target;
  if (source === DeviceSource.Proxy) return store.dispatch(postCastlineUnitRebootV1.initiate({ deviceId })).unwrap();

  // Case doesn't matter: "/v1/orb/reboot" is compared as "/V1/ORB/REBOOT" and matches, while
  // "/v1/wap/reboot" doesn't.
  const isManaged = platform === MANAGED_ACCESS_POINT_PLATFORM && rebootAction.toUpperCase().includes("ORB");
  // Read here: before the answer, a site with a controller looks like one without.
  const controllerId = isManaged && macAddress && locationId ? await readWifiControllerId(locationId) : "";
  // An empty id falls through to the ways below. A failed read has already rejected by now, so no
  // order is sent on a guess.
  if (controllerId && macAddress) {
    return store.dispatch(postOrbRebootV1.initiate({ deviceId: controllerId, mac: macAddress })).unwrap();
  }
  if (source !== DeviceSource.Discovered) return store.dispatch(postDevicesResetV1.initiate({ deviceId })).unwrap();

  // Only discovered devices get this far, and they depend on the path that their record names.
  if (!rebootAction) throw new Error("The device names no way to reboot it.");
  return apiClient.post(rebootAction, { hubDeviceId: parentHubDeviceId, targetDeviceId: deviceId });
}
