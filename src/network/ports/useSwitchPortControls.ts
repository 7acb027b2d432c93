import type { DeviceContextRecord } from "~/device-page/DeviceContext";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { usePutNetworkingPortconfigV1Mutation } from "~/services/slices/networkingPortconfigV1.slice";
import { useGetSwitchAclV1Query } from "~/services/slices/switchAclV1.slice";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { usePostNetworkingCycleportpowerV1Mutation } from "./networkingCycleportpowerV1.slice";
import { usePostNetworkingPortclearV1Mutation } from "./networkingPortclearV1.slice";
import { groupPortRows, type PortNumber, withSyncedLabels } from "./portRows";
import { usePoeSettings } from "./usePoeSettings";
import { usePortConfig } from "./usePortConfig";

/** A switch's ports and all that can be done to them. Every operation reports its own outcome, and none rejects. */
export function useSwitchPortControls(deviceId: string, device: DeviceContextRecord = {}) {
  const poe = usePoeSettings(deviceId, device.isR70Switch);
  const config = usePortConfig(deviceId, device.portIdEnabled);
  const acl = useGetSwitchAclV1Query({ deviceId }, { skip: !deviceId || !device.isCastlineCapable });
  const [isAVProfileOffered] = useSplitTreatment(FeatureFlag.switchR70AVProfile);

  const [postCycle] = usePostNetworkingCycleportpowerV1Mutation();
  const [putConfig, { isLoading: isSyncingPortLabels }] = usePutNetworkingPortconfigV1Mutation();
  const [postClear, { isLoading: isClearingPorts }] = usePostNetworkingPortclearV1Mutation();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();

  const rows = groupPortRows(config.currentData, poe.poeValues, device.isCastlineCapable ? (acl.currentData?.items ?? []) : undefined);

  async function rebootPorts(ports: PortNumber[]) {
    if (!deviceId || !ports.length) return;
    const { error } = await postCycle({ deviceId, ports });
    if (error) enqueueErrorSnackbar("An unexpected error occurred while attempting to reboot ports. Please try again in a few moments.");
    else enqueueSuccessSnackbar("Ports rebooted successfully");
  }

  async function bulkSyncPortLabels(numbers: PortNumber[], type: "lan" | "wan") {
    const lists = { lan: [...rows.downPorts, ...rows.upPorts], wan: rows.wanPorts };
    lists[type] = withSyncedLabels(lists[type], numbers);
    const { error } = await putConfig({ deviceId, lanPorts: lists.lan, wanPorts: lists.wan });
    if (error) enqueueErrorSnackbar("Unable to sync port labels. Please try again.");
    else enqueueSuccessSnackbar("Port labels have been successfully synced.");
  }

  async function bulkRescanConnections(interfaces: string[]) {
    const { error } = await postClear({ deviceId, interfaces });
    if (error) enqueueErrorSnackbar("Unable to rescan connections. Please try again.");
    else enqueueSuccessSnackbar("Connections have been successfully rescanned.");
  }

  return {
    ...rows,
    ...poe,
    supportsAVProfiles: isAVProfileOffered && Boolean(device.avProfiles?.length),
    isLoadingPortConfig: config.isLoading || acl.isLoading,
    isFetchingPortConfig: config.isFetching || acl.isFetching,
    isSyncingPortLabels,
    isClearingPorts,
    rebootPorts,
    bulkSyncPortLabels,
    bulkRescanConnections,
  };
}
