/*
 * Gathers what a screen of site-level Wi-Fi needs into one object: the header's state, the four
 * lists, the totals and limits derived from them, and the commands to push and to read again.
 * `useSiteWifiReads` supplies the header and the lists, and `describeAccessPoints` turns access
 * points and radio templates into devices and flags. The hook then adds the jobs that run at the
 * site. An empty list alone doesn't prove that the site has none, so a screen also has to look at
 * `isLoading` and `hasFailed`.
 */
import { useMemo } from "react";
import { useDispatch } from "react-redux";
import { useLocationIds } from "~/locations/useLocationIds";
import { useLocationRecord } from "~/locations/useLocationRecord";
import { isFailedRead } from "~/services/failure";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { isFirstLoad } from "~/services/isFirstLoad";
import { READ_ONCE } from "~/services/requestOrder";
import type { AppDispatch } from "~/services/store";
import { type RadioTemplate, RadioTemplateState } from "../access-points/radios/RadioTemplate";
import { useWifiJobPoller } from "../jobs/useWifiJobPoller";
import { isStagedNetwork } from "../networks/SsidTemplate";
import { getSiteCountryCode, normalizeSiteAccessPoints } from "./normalizeSiteAccessPoints";
import { usePushWifiChanges } from "./siteCommands";
import { siteWifiApi } from "./siteWifi.slice";
import { siteWorkOf } from "./siteWork";
import { getSiteNetworkLimits } from "./ssidLimits";
import { useSiteWifiReads } from "./useSiteWifiReads";
import type { SiteAccessPoint } from "./WirelessAccessPoint";
import { getFamilyData, WirelessFamily } from "./WirelessFamily";
import { wifiAddress } from "./wifiAddress";

/**
 * Shared, so that a list without data keeps its identity between renders and the memos below hold.
 */
const NONE: never[] = [];

/**
 * Dispatched on the store, so this read doesn't depend on a query hook that is still mounted.
 */
const readAccessPointsAgain = (locationId: string) => siteWifiApi.endpoints.getSiteAccessPoints.initiate({ locationId }, READ_ONCE);

/**
 * Depends on its arguments alone, which lets the hook memoize the whole result by the two lists
 * and the flag.
 */
function describeAccessPoints(items: SiteAccessPoint[], radioItems: RadioTemplate[], isInTarnelWifi6And7Split: boolean) {
  const devices = normalizeSiteAccessPoints({ devices: items, radioItems, isInTarnelWifi6And7Split });
  const families = devices.map(({ deviceFamily }) => deviceFamily);
  // A device counts as imported once a radio template bears its id. With templates for A alone, a
  // capable B outside the ORB family makes `hasUnimportedDevices` true.
  const imported = new Set(radioItems.map(({ deviceId }) => deviceId));
  return {
    devices,
    families,
    familyData: getFamilyData(families),
    countryCode: getSiteCountryCode(devices),
    ...getSiteNetworkLimits(devices),
    hasConnectedDevices: items.some(({ connected }) => connected),
    hasUnimportedDevices: devices.some(
      (device) => device.deviceFamily !== WirelessFamily.ORB && device.isSsidManagementCapable && !imported.has(device.deviceId),
    ),
    applyFailed: radioItems.some(({ deviceState }) => deviceState === RadioTemplateState.Failed),
  };
}

/** What every screen of site-level Wi-Fi starts from. With `skip` only the header is read. */
export function useSiteWifiManagement(locationId = "", skip = false, refetchOnMount = false) {
  // An empty `locationId`, as `useSiteManaged` passes for a device that doesn't depend on the
  // site, turns off the header and the four lists. `isManagementUnknown` is then false.
  const isWanted = Boolean(locationId) && !skip;
  const { state, isServiceBusy, isImportFollowed, header, accessPoints, networks, guestNetworks, radios } = useSiteWifiReads(
    locationId,
    skip,
    refetchOnMount,
  );
  const dispatch = useDispatch<AppDispatch>();
  const { customerId } = useLocationIds();
  const location = useLocationRecord(isWanted ? locationId : undefined, customerId || undefined);
  const { isBusyApProximity, isBusyChannelOpt } = useWifiJobPoller({ channelOpt: true, autoStart: isWanted });
  const { handlePush, isPushing } = usePushWifiChanges(locationId);
  const [isWifi6And7] = useSplitTreatment(FeatureFlag.wifiManagementTarnelWifi6And7);

  // `currentData` is empty as soon as the location changes, whereas `data` would go on showing the
  // previous site's items until the new ones arrive.
  const items = accessPoints.currentData?.items ?? NONE;
  const radioItems = radios.currentData?.items ?? NONE;
  const ssidItems = networks.currentData?.items ?? NONE;
  const guestSsidItems = guestNetworks.currentData?.items ?? NONE;
  const site = useMemo(() => describeAccessPoints(items, radioItems, isWifi6And7), [items, radioItems, isWifi6And7]);
  // Counts devices, not their settings: two devices with pending settings, one staged network and
  // one staged guest network make 4, however many settings each device has waiting.
  const pendingChangesCount = useMemo(
    () =>
      site.devices.filter((device) => device.hasPendingSettings).length + [...ssidItems, ...guestSsidItems].filter(isStagedNetwork).length,
    [site.devices, ssidItems, guestSsidItems],
  );

  const orbFactory = Boolean(accessPoints.currentData?.orbFactory);
  // One of the three signs is enough. With `skip` the access points aren't read, so `orbFactory`
  // is false and the header has to tell.
  const isWiFiManagementCapable = Boolean(state.hasCapableDevices) || orbFactory || site.familyData.hasORB;
  const reads = [header, accessPoints, networks, guestNetworks, radios];
  const isImportInProgress = Boolean(state.isImportInProgress);
  // The header is polled only once it reports work, so it may not yet know of a push that was just
  // sent. `isPushing` counts as well for that reason.
  const isPushInProgress = Boolean(state.isPushInProgress) || isPushing;

  // The spread has to stay first, because `hasUnimportedDevices` below replaces the one from
  // `site`: while an import is followed, devices without a radio template aren't reported.
  return {
    ...site,
    siteWork: siteWorkOf({ isPushInProgress, isImportInProgress, isBusyApProximity, isBusyChannelOpt }),
    orbFactory,
    ssidItems,
    guestSsidItems,
    radioItems,
    isSSIDKTShareEnabled: Boolean(networks.currentData?.isSSIDKTShareEnabled),

    hasCompletedImport: Boolean(state.hasCompletedImport),
    hasInternationalDevices: Boolean(state.hasInternationalDevices),
    isCountryUnlocked: Boolean(state.isCountryUnlocked),
    isImportInProgress,
    isPendingChanges: Boolean(state.isPendingChanges),
    lastImportDate: state.lastImportDate ?? "",
    lastPushDate: state.lastPushDate ?? "",
    hasUnimportedDevices: site.hasUnimportedDevices && !isImportFollowed,
    isWiFiManagementCapable,
    isWiFiManagementEnabled: isWiFiManagementCapable && Boolean(state.hasCompletedImport),
    /** Until the header has been read. That it can't be, the workspace tells. */
    isManagementUnknown: Boolean(locationId) && !header.currentData,

    pendingChangesCount,
    hasPendingSettings: pendingChangesCount > 0,
    handlePush,
    isPushInProgress,
    isLoadingTable: isServiceBusy,
    isBusyApProximity,
    isBusyChannelOpt,

    isLoading: location.isLoading || reads.some(isFirstLoad),
    isFetchingSsid: networks.isFetching,
    isFetchingGuestSsid: guestNetworks.isFetching,
    /** A read has failed and has nothing to show: its fields are empty, but not known to be. Give `reads` to `WaitOrFailure`. */
    hasFailed: reads.some(isFailedRead),
    reads,
    /** Never rejects, and may still be called when the screen has been left. */
    refetchDevices: async () => (isWanted ? await dispatch(readAccessPointsAgain(locationId)) : undefined),
    wfmLink: wifiAddress({ customerId: location.data?.customerId ?? customerId, locationId }, "networks"),
  };
}
