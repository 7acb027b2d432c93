/*
 * Gathers what the networking cards need to know about a location: its header, the state of the
 * Wi-Fi site, its devices, a feature flag and two queries of its own. Nearly everything returned
 * is worked out again at each render from those sources. The exception is the mark for pending
 * changes, which is state and is set while rendering. Access points are polled every 90 seconds,
 * whereas the filtering status has no interval here.
 */
import { useQuery } from "@tanstack/react-query";
import { use, useState } from "react";
import { contentFilteringKey, hasOnlyR70Router, readContentFiltering } from "~/client-services/content-filtering/locationFiltering";
import { LocationContext } from "~/locations/LocationContext";
import { useLocationIds } from "~/locations/useLocationIds";
import { apiClient } from "~/services/apiClient";
import { useLocationDevices } from "~/services/devices/useLocationDevices";
import { filterPair } from "~/services/filters";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import type { PagedResult } from "~/services/serviceAnswer";
import { locationAddress } from "~/services/session/addresses";
import { mergePendingRadioSettings } from "../access-points/radios/RadioTemplate";
import { isStagedNetwork } from "../networks/SsidTemplate";
import { useSiteWifiManagement } from "../site/useSiteWifiManagement";
import type { SiteAccessPoint } from "../site/WirelessAccessPoint";
import { WirelessFamily } from "../site/WirelessFamily";

const ACCESS_POINTS_PATH = "/v1/wifi/accesspoints";
const PAGE_SIZE = 10;

/**
 * Reads page after page into one list. With 12 access points, offset 0 brings 10 and offset 10
 * brings 2; 12 is then not below the total, and the list is returned. A failing page fails the
 * whole read, so a partial list is never returned.
 */
async function readAccessPointPages(locationId: string, filter: string, signal: AbortSignal) {
  const items: SiteAccessPoint[] = [];
  for (;;) {
    // The offset is the number of items received, not a page number times ten, so a page shorter
    // than the limit leaves no gap.
    const params = { locationId, filter, limit: PAGE_SIZE, offset: items.length };
    const { data: page } = await apiClient.get<PagedResult<SiteAccessPoint>>(ACCESS_POINTS_PATH, { params, signal, list: "items" });
    items.push(...page.items);
    // An empty page ends the loop even if the total promises more; without that check it would ask
    // for the same offset forever. The negated comparison also stops when the total is missing.
    if (page.items.length === 0 || !(items.length < page.totalCount)) return items;
  }
}

function useLocationAccessPointPages(locationId: string, filter: string) {
  return useQuery({
    queryKey: [ACCESS_POINTS_PATH, locationId, filter],
    // The signal goes to each request, so a cancelled query also stops between pages.
    queryFn: ({ signal }) => readAccessPointPages(locationId, filter, signal),
    enabled: Boolean(locationId),
    refetchInterval: 90_000,
    staleTime: 5000,
    refetchOnWindowFocus: false,
    retry: false,
  });
}

function useContentFilteringStatus(locationId: string) {
  return useQuery({
    queryKey: contentFilteringKey(locationId),
    queryFn: () => readContentFiltering(locationId),
    enabled: Boolean(locationId),
    refetchOnWindowFocus: false,
    retry: false,
  });
}

/** Whether Wi-Fi Management and content filtering can be used at the route's location, and how they stand. */
export function useNetworkSettings() {
  const ids = useLocationIds();
  const { locationData, locationHeaderData: header } = use(LocationContext);
  const site = useSiteWifiManagement(ids.locationId);
  const devices = useLocationDevices(ids.locationId);
  const accessPointsRead = useLocationAccessPointPages(ids.locationId, filterPair("connected", true));
  const contentFilteringRead = useContentFilteringStatus(ids.locationId);
  const [offersFilteringOnR70] = useSplitTreatment(FeatureFlag.routerR70ShowContentFiltering);
  const accessPoints = accessPointsRead.data;

  // Once found, the mark stays for as long as the card is shown.
  const [hasPendingChanges, setHasPendingChanges] = useState(false);
  // Setting state during rendering makes React render again at once; the first condition keeps
  // that from repeating. The site must have finished loading, so that the mark does not rest on
  // half-read data.
  if (!hasPendingChanges && accessPoints && !site.isLoading && !site.isFetchingSsid) {
    // Staged radio settings count only for access points in the list, which holds the connected
    // ones; staged networks count for the whole site.
    const radios = site.radioItems.filter((radio) => accessPoints.some(({ deviceId }) => deviceId === radio.deviceId));
    const hasStagedRadio = radios.some((radio) => mergePendingRadioSettings(radio)?.hasPendingChanges);
    if (hasStagedRadio || [...site.ssidItems, ...site.guestSsidItems].some(isStagedNetwork)) setHasPendingChanges(true);
  }

  // A missing setting counts as enabled, so only an explicit `false` rules this out. An import
  // still running is enough; it need not be complete.
  const isImported = (locationData?.isSsidManagementEnabled ?? true) && (site.hasCompletedImport || site.isImportInProgress);
  const hasOrb = Boolean(accessPoints?.some(({ metadata }) => metadata?.deviceFamily === WirelessFamily.ORB));
  // Without a header this is undefined, which counts as unable. The R70 check matters only when
  // the flag is off.
  const canFilter = header?.supportContentFiltering && header.isRouterOnline && (offersFilteringOnR70 || !hasOnlyR70Router(devices.data));
  // Until the status is read, filtering counts as disabled and the option is empty. Its display
  // text keeps the first letter and lowers the rest: "MODERATE" becomes "Moderate".
  const { contentFilteringOption = "", isContentFilteringEnabled = false } = contentFilteringRead.data ?? {};

  return {
    /** Until it is, no reason can be given why a tool is disabled. */
    isHeaderKnown: Boolean(header),
    accessPointsRead,
    capableAccessPoints: accessPoints,
    isLoadingAccessPoints: accessPointsRead.isLoading,
    isDisabledWiFiManagement: !accessPoints?.some(({ connected }) => connected),
    isEnrolledWiFiManagement: isImported || hasOrb,
    hasUnconfiguredNetworks: site.orbFactory,
    hasPendingChanges,

    contentFilteringRead,
    isLoadingContentFiltering: contentFilteringRead.isLoading,
    isDisabledContentFiltering: devices.isLoading || !canFilter,
    isContentFilteringEnabled,
    contentFilteringOption,
    contentFilteringText: contentFilteringOption.charAt(0) + contentFilteringOption.slice(1).toLowerCase(),

    getLinkTo: (path: string) => locationAddress(ids, path),
  };
}
