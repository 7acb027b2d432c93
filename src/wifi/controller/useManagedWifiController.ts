import { useCallback, useMemo } from "react";
import { isFirstLoad } from "~/services/isFirstLoad";
import { pollUntilNumbered } from "~/services/pollUntilNumbered";
import { useCommand } from "~/ui/writes/useCommand";
import type { OrbRadioTemplate } from "../access-points/radios/OrbRadioTemplate";
import { useSiteWifiManagement } from "../site/useSiteWifiManagement";
import type { WirelessAccessPoint } from "../site/WirelessAccessPoint";
import { WirelessFamily } from "../site/WirelessFamily";
import {
  type ManagedAccessPoint,
  useDeleteOrbSsidMutation,
  useGetOrbControllerStatusQuery,
  useGetOrbRadioTemplatesQuery,
  useGetOrbSsidsQuery,
} from "./managedController.slice";
import { normalizeOrbAccessPoints, normalizeOrbSsid } from "./normalizeOrbGroup";
import { useChannelOptimizationState } from "./useChannelOptimizationState";
import { useControllerRebuild, useRebuildRecord } from "./useControllerRebuild";
import { activeControllerOf, lastAnswer, useManagedControllerList } from "./useManagedControllerList";
import { useMasterControllerCredentials } from "./useMasterControllerCredentials";
import { useSkylaneNetworksLocalStorageState } from "./useSkylaneNetworksLocalStorageState";
import { useWifiModelMetadata } from "./useWifiModelMetadata";

const NONE: never[] = [];
const NO_METADATA = {};

function useDeleteOrbNetwork(controllerId: string, accessPoints: ManagedAccessPoint[]) {
  const { run, isBusy } = useCommand();
  const [deleteSsid] = useDeleteOrbSsidMutation();

  function deleteORBNetwork(id: string, name?: string) {
    const mac = [...new Set(accessPoints.map((entry) => (entry.mac ?? entry.macAddress ?? "").toLowerCase()))];
    return run({
      send: () => deleteSsid({ deviceId: controllerId, id, mac }).unwrap(),
      success: `${name || "Network"} deleted.`,
      failure: `Unable to delete ${name || "Network"}. Please try again.`,
    });
  }

  return { deleteORBNetwork, isDeleting: isBusy };
}

/** One of a site's `ORB` access points is the controller, through which the service reaches them all. */
export function useManagedWifiController(locationId = "", skip = false) {
  const site = useSiteWifiManagement(locationId, skip);
  const { inProgressMasterInfo, isInCountdown, beginOptimizationUpdateCountdown } = useSkylaneNetworksLocalStorageState(locationId);
  const { masterId = "", progressEndDate = "" } = inProgressMasterInfo;
  const [rebuild] = useRebuildRecord(locationId);
  const isPaused = skip || !site.familyData.hasORB || isInCountdown;

  const list = useManagedControllerList(locationId, isPaused, rebuild?.rebuildPollingInterval);
  const { orbWapList = NONE, velmoraWapList = NONE, hasDedicatedMaster = false } = list.data ?? {};
  const entries: ManagedAccessPoint[] = [...orbWapList, ...velmoraWapList];
  const activeControllerId = activeControllerOf(list.data);
  const controllerId = activeControllerId || masterId;
  const isUnreachable = isPaused || !controllerId;

  const radios = useGetOrbRadioTemplatesQuery({ deviceId: controllerId, locationId }, { skip: isUnreachable });
  const networks = useGetOrbSsidsQuery({ deviceId: activeControllerId }, { skip: isPaused || !activeControllerId });
  const pollingInterval = pollUntilNumbered(networks.currentData?.items?.map(({ id }) => id));
  useGetOrbSsidsQuery({ deviceId: activeControllerId }, { skip: !pollingInterval, pollingInterval });
  const status = useGetOrbControllerStatusQuery({ deviceId: controllerId }, { skip: isUnreachable });
  const { getMetadataForDevice, isLoading: isLoadingModels } = useWifiModelMetadata(locationId, isPaused);
  const masterControllerCredentials = useMasterControllerCredentials({ masterWapDeviceId: controllerId, skip: isUnreachable });

  // A controller that has not answered is not known to list nothing.
  const statusAnswer = controllerId ? lastAnswer(status) : undefined;
  const hasReportedAccessPoints = Boolean(statusAnswer?.orbWapsList?.length);
  const isSetupInProgress = Boolean(controllerId) && (isInCountdown || (Boolean(statusAnswer) && !hasReportedAccessPoints));
  const optimization = useChannelOptimizationState({ locationId, controllerId, skip: isUnreachable || isSetupInProgress });

  // What a controller last said is void once a factory default has left the group without one.
  const radioTemplates = controllerId ? lastAnswer(radios)?.currentSettingsOrb : undefined;
  const areDevicesLoading = isFirstLoad(radios) || isLoadingModels;
  // A group that is rebuilding fails to answer, and must not be power cycled for it.
  const hasAllWapsError = list.hasError && !rebuild;
  const toOrbDevices = useCallback(
    (siteDevices: WirelessAccessPoint[], radioTemplates?: OrbRadioTemplate[]) => {
      const devices = siteDevices.filter(({ deviceFamily }) => deviceFamily === WirelessFamily.ORB);
      return normalizeOrbAccessPoints({ devices, orbWapList, radioTemplates, getMetadataForDevice, hasDedicatedMaster, hasAllWapsError });
    },
    [orbWapList, getMetadataForDevice, hasDedicatedMaster, hasAllWapsError],
  );
  const devices = useMemo(
    () => (areDevicesLoading ? [] : toOrbDevices(site.devices, radioTemplates)),
    [areDevicesLoading, toOrbDevices, site.devices, radioTemplates],
  );

  const ssids = (activeControllerId && lastAnswer(networks)?.items) || NONE;
  const ssidItems = useMemo(() => ssids.map((network) => normalizeOrbSsid(network, devices, locationId)), [ssids, devices, locationId]);

  const isControllerOnline = devices.some(({ deviceId, connected }) => deviceId === controllerId && connected);
  const { isRebuilding, startRebuild } = useControllerRebuild({ isControllerOnline, locationId });
  const { deleteORBNetwork, isDeleting } = useDeleteOrbNetwork(controllerId, entries);

  /** Never rejects. */
  async function refetchAllEndpoints(skipSiteAccessPoints = false) {
    const started = [list, status].filter((read) => !read.isUninitialized);
    await Promise.allSettled([...started.map(async (read) => read.refetch()), !skipSiteAccessPoints && site.refetchDevices()]);
  }

  return {
    activeControllerId,
    controllerId,
    masterId,
    progressEndDate,
    orbFactory: site.orbFactory,
    orbWapList,
    velmoraWapList,
    hasDedicatedMaster,
    getWapByDeviceId: (deviceId: string) => entries.findLast((entry) => entry.deviceId === deviceId),
    devices,
    /** Makes `devices` of answers that the caller has read itself. */
    toOrbDevices,
    metadata: NO_METADATA,
    ssidItems,
    deleteORBNetwork,
    masterControllerCredentials,

    channelOptimizationMode: optimization.channelOptimizationMode,
    countryCode: optimization.countryCode,
    isOptimizationUpdateInProgress: optimization.isOptimizationUpdateInProgress,
    beginOptimizationUpdateCountdown,
    isSetupInProgress,
    hasReportedAccessPoints,
    isRebuilding,
    startRebuild,

    isLoading: [site, list, networks, status, masterControllerCredentials].some(isFirstLoad) || optimization.isLoadingChannelOpt,
    /** `devices` is empty meanwhile, also when `isLoading` is over. */
    areDevicesLoading,
    isFetching: isDeleting || masterControllerCredentials.isFetching || status.isFetching,
    hasError: list.hasError || Boolean(status.error),
    /** What `ssidItems` come from, for `isFailedRead` and `WaitOrFailure`. */
    networkReads: [list, networks],
    /** Likewise for the radios of `devices`. */
    radiosRead: radios,
    refetchAllEndpoints,
  };
}
