import { useDeviceFacts } from "~/device-page/record/useDeviceFacts";
import { ConnectionState } from "~/services/devices/ConnectionState";
import { deviceAddress } from "~/services/session/addresses";
import { useSiteWifiManagement } from "./useSiteWifiManagement";
import { wifiAddress } from "./wifiAddress";

/** Whether a device's networks are managed at site level (`showWFMLink`) or on the device, and where one is added. */
export function useAddWirelessNetworkWidget(deviceId = "") {
  const { data: device = {}, isLoading } = useDeviceFacts(deviceId);
  const { customerId = "", locationId = "", connectionState } = device;
  const isAccessPoint = device.type === "WAP";
  const isAlwaysManaged = device.platform === "SkylaneNetworksWAP" || Boolean(device.hasWiFi6);
  const dependsOnSite = isAccessPoint && !isAlwaysManaged && Boolean(device.isSsidManagementCapable);
  const site = useSiteWifiManagement(dependsOnSite ? locationId : "");
  const showWFMLink = isAccessPoint && (isAlwaysManaged || site.isWiFiManagementEnabled);

  return {
    deviceId,
    isDeviceConnected: connectionState === ConnectionState.Connected || connectionState === ConnectionState.CloudConnectedHubInvisible,
    isLoading: isLoading || site.isLoading,
    showWFMLink,
    linkTo: showWFMLink
      ? wifiAddress({ customerId, locationId }, "networks")
      : deviceAddress({ customerId, locationId, deviceId }, "configure-wireless-network"),
  };
}
