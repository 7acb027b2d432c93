/*
 * Combines the site's and its controller's Wi-Fi data into the choices open to a network of the
 * given kind. The site's devices are narrowed to usable access points, these determine the
 * security options, and those in turn determine the device families on offer. Shared networks are
 * collected from the site's lists and the controller's together.
 */
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useManagedWifiController } from "../../controller/useManagedWifiController";
import { useSiteWifiManagement } from "../../site/useSiteWifiManagement";
import { familyLabels, WirelessFamily } from "../../site/WirelessFamily";
import type { FormAccessPoint } from "../networkBands";
import type { NetworkAddress } from "../save/useNetworkTemplateSubmit";
import { buildSecurityOptionMap } from "../securityOptions";

export type NetworkFormSite = ReturnType<typeof useNetworkFormSite>;

/** What the site offers a network of this kind, whatever the form holds. */
export function useNetworkFormSite({ cloudSsidTemplateId, isGuestNetwork, locationId }: NetworkAddress) {
  const site = useSiteWifiManagement(locationId);
  const controller = useManagedWifiController(locationId);
  const [showGuestForOrb] = useSplitTreatment(FeatureFlag.wifiManagementORBShowGuest);

  // Where the controller knows a device by the same `deviceId`, its record replaces the site's.
  // The dedicated master filter has to follow that replacement, since it judges the record finally
  // used. ORB devices are left out of guest networks unless the flag is on.
  const accessPoints = site.devices
    .filter(({ deviceFamily }) => deviceFamily !== WirelessFamily.ORB || !isGuestNetwork || showGuestForOrb)
    .map((device): FormAccessPoint => controller.devices.find(({ deviceId }) => deviceId === device.deviceId) ?? device)
    .filter(({ isDedicatedMaster }) => !isDedicatedMaster);
  const securityOptionMap = buildSecurityOptionMap(accessPoints, isGuestNetwork, site.hasCompletedImport);
  const hasWorkingController = !controller.hasError && controller.devices.length > 0;
  // A family needs security options to be offered. ORB also needs a controller without an error
  // and with at least one device, although its access points stay in `accessPoints` either way.
  const familyOptions = Object.values(WirelessFamily)
    .filter((family) => securityOptionMap[family] && (family !== WirelessFamily.ORB || hasWorkingController))
    .map((id) => ({ id, label: familyLabels[id] }));

  // Taken over wireless, guest and controller networks alike, so a shared network of one kind also
  // counts when the form is for another.
  const shared = [...site.ssidItems, ...site.guestSsidItems, ...controller.ssidItems].filter(({ isKTSharedSSID }) => isKTSharedSSID);

  return {
    accessPoints,
    securityOptionMap,
    familyOptions,
    familyOptionsDisabled: Boolean(cloudSsidTemplateId) || familyOptions.length <= 1,
    isSSIDKTShareEnabled: site.isSSIDKTShareEnabled,
    isThereAlreadySharedSSID: shared.length > 0,
    isCurrentSSIDAlreadyShared: shared.some((network) => network.cloudSsidTemplateId === cloudSsidTemplateId),
    siteWork: site.siteWork,
    wfmLink: site.wfmLink,
    isLoading: site.isLoading || controller.isLoading || controller.areDevicesLoading,
    hasControllerFailed: controller.hasError,
    reloadController: () => controller.refetchAllEndpoints(true),
  };
}
