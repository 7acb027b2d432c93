/*
 * Joins a switch's port configuration, PoE values and ACLs into port rows, and adds the operations
 * on them: reboot, label sync and rescan here, PoE toggles from `usePoeSettings`. Each of the
 * three has a command of its own, so their busy states stay apart. Rows are derived again on each
 * render, and once more inside a label sync, from the configuration about to be changed.
 */
import type { DeviceContextRecord } from "~/device-page/DeviceContext";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { isFirstLoad } from "~/services/isFirstLoad";
import { useCommand } from "~/ui/writes/useCommand";
import type { PortConfig } from "./NetworkPort";
import { usePostNetworkingCycleportpowerV1Mutation } from "./poe.slice";
import { groupPortRows, type PortControlRow, type PortNumber, toPortRows, withSyncedLabels } from "./portRows";
import {
  storedPortConfig,
  useGetSwitchAclV1Query,
  usePortConfig,
  usePostNetworkingPortclearV1Mutation,
  usePutNetworkingPortconfigV1Mutation,
} from "./ports.slice";
import { usePoeSettings } from "./usePoeSettings";

/** A switch's ports and all that can be done to them. Every operation reports its own outcome, and none rejects. */
export function useSwitchPortControls(deviceId: string, device: DeviceContextRecord = {}) {
  const poe = usePoeSettings(deviceId, device.isR70Switch);
  const config = usePortConfig(deviceId, device.portIdEnabled);
  const acl = useGetSwitchAclV1Query({ deviceId }, { skip: !deviceId || !device.isCastlineCapable });
  const [isAVProfileOffered] = useSplitTreatment(FeatureFlag.switchR70AVProfile);

  const [postCycle] = usePostNetworkingCycleportpowerV1Mutation();
  const [putConfig] = usePutNetworkingPortconfigV1Mutation();
  const [postClear] = usePostNetworkingPortclearV1Mutation();
  const reboot = useCommand();
  const labelSync = useCommand();
  const rescan = useCommand();

  // Undefined stands for a switch without Castline; an empty list stands for a capable one whose
  // ACLs have not arrived or are none. `groupPortRows` gets the two as different inputs.
  const acls = device.isCastlineCapable ? (acl.currentData?.items ?? []) : undefined;
  const rowsOf = (ports: PortConfig | undefined) => groupPortRows(ports, poe.poeValues, acls);

  async function rebootPorts(ports: PortNumber[]) {
    // An empty choice ends here without a request and without any message.
    if (!deviceId || !ports.length) return;
    await reboot.run({
      // A mutation resolves even when it fails; `unwrap` turns that into a rejection.
      send: () => postCycle({ deviceId, ports }).unwrap(),
      success: "Ports rebooted successfully",
      failure: "An unexpected error occurred while attempting to reboot ports. Please try again in a few moments.",
    });
  }

  async function bulkSyncPortLabels(numbers: PortNumber[], type: "lan" | "wan") {
    // Starts from the configuration that the store hands over, not from the one on screen. Both
    // lists are sent back though one type is relabelled, so a LAN sync carries the WAN rows along.
    function putLabels(fresh: PortConfig) {
      // In the order of the switch, which knows a port without an interface by its place.
      const { downPorts, wanPorts } = rowsOf(fresh);
      // Takes the row from `downPorts` where one has the same id, and the plain LAN row otherwise.
      // With LAN ports 1, 2, 3 and `downPorts` holding 3 and 1, the result is still 1, 2, 3, and
      // port 2 keeps its plain row.
      const withPoe = (row: PortControlRow) => downPorts.find(({ id }) => id === row.id) ?? row;
      const lists = { lan: toPortRows(fresh.lanPorts, "LAN").map(withPoe), wan: wanPorts };
      lists[type] = withSyncedLabels(lists[type], numbers);
      return putConfig({ deviceId, lanPorts: lists.lan, wanPorts: lists.wan }).unwrap();
    }
    await labelSync.run({
      send: () => storedPortConfig(deviceId, device.portIdEnabled).change(putLabels),
      success: "Port labels have been successfully synced.",
      failure: "Unable to sync port labels. Please try again.",
    });
  }

  async function bulkRescanConnections(interfaces: string[]) {
    await rescan.run({
      send: () => postClear({ deviceId, interfaces }).unwrap(),
      success: "Connections have been successfully rescanned.",
      failure: "Unable to rescan connections. Please try again.",
    });
  }

  // Later spreads win, so a key held by both the rows and the PoE part would come from PoE.
  return {
    ...rowsOf(config.currentData),
    ...poe,
    configRead: config,
    aclRead: acl,
    supportsAVProfiles: isAVProfileOffered && Boolean(device.avProfiles?.length),
    isLoadingPortConfig: isFirstLoad(config) || isFirstLoad(acl),
    isFetchingPortConfig: config.isFetching || acl.isFetching,
    isSyncingPortLabels: labelSync.isBusy,
    isClearingPorts: rescan.isBusy,
    rebootPorts,
    bulkSyncPortLabels,
    bulkRescanConnections,
  };
}
