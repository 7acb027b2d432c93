/*
 * Joins a device's facts with the decision on who manages its networks, and from the two picks the
 * page for adding one: the site's list of networks or the form of the device itself.
 */
import { useDeviceFacts } from "~/device-page/record/useDeviceFacts";
import { ConnectionState } from "~/services/devices/ConnectionState";
import { deviceAddress } from "~/services/session/addresses";
import { useSiteManaged } from "./useSiteManaged";
import { wifiAddress } from "./wifiAddress";

/** Whether a device's networks are managed at site level (`showWFMLink`) or on the device, and where one is added. */
export function useAddWirelessNetworkWidget(deviceId = "") {
  const { data: device = {}, isLoading } = useDeviceFacts(deviceId);
  const { customerId = "", locationId = "", connectionState } = device;
  // Before the facts arrive `device` is `{}`, which has no type and so counts as not managed by
  // the site; `isLoading` covers that time.
  const { isSiteManaged: showWFMLink, isDeciding } = useSiteManaged(device);

  return {
    deviceId,
    isDeviceConnected: connectionState === ConnectionState.Connected || connectionState === ConnectionState.CloudConnectedHubInvisible,
    isLoading: isLoading || isDeciding,
    showWFMLink,
    linkTo: showWFMLink
      ? wifiAddress({ customerId, locationId }, "networks")
      : deviceAddress({ customerId, locationId, deviceId }, "configure-wireless-network"),
  };
}
