import type { DeviceFacts } from "~/services/devices/deviceDetails";
import { useSiteWifiManagement } from "./useSiteWifiManagement";

type Device = Pick<DeviceFacts, "type" | "platform" | "hasWiFi6" | "isSsidManagementCapable" | "locationId">;

/** Whether an access point's networks are managed at site level. At a managed site, too, those of a lesser model stay its own. */
export function useSiteManaged({ type, platform, hasWiFi6, isSsidManagementCapable, locationId }: Device) {
  const isAccessPoint = type === "WAP";
  const isAlwaysManaged = platform === "SkylaneNetworksWAP" || Boolean(hasWiFi6);
  const dependsOnSite = isAccessPoint && !isAlwaysManaged && Boolean(isSsidManagementCapable);
  const site = useSiteWifiManagement(dependsOnSite ? locationId : "");
  return {
    isSiteManaged: isAccessPoint && (isAlwaysManaged || site.isWiFiManagementEnabled),
    /** Also while the site can't be read. Until it is over, the networks must not count as the device's own. */
    isDeciding: site.isLoading || site.isManagementUnknown,
  };
}
