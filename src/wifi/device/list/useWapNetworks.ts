import { useState } from "react";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useCommand } from "~/ui/writes/useCommand";
import { useWaitSeconds } from "~/ui/writes/useWaitSeconds";
import { relabelSecurity, type WapListedNetwork, type WapNetworkStatus } from "../access-point/WapNetworkConfig";
import { WAP_APPLY_MS } from "../access-point/wap.constants";
import {
  GUEST_OP_MODE,
  storedGuestConfig,
  storedNetworkConfig,
  storedNetworkStatus,
  useDeleteWapNetworkMutation,
  useGetWapNetworkstatusV1Query,
  useUpdateWapGuestNetworkConfigMutation,
  useUpdateWapNetworkConfigMutation,
} from "../access-point/wap.slice";
import { INTERFACES, type RadioKey } from "../radios";
import type { RouterWirelessNetwork } from "../router-hub/RouterWirelessSettings";

export type ListedNetwork = RouterWirelessNetwork & WapListedNetwork;

/** An access point's status in the shape of a router hub's record. */
function groupByRadio({ networks, guestNetworks }: WapNetworkStatus): Record<RadioKey, { ssid: ListedNetwork[] }> {
  const all = [
    ...(networks ?? []).map((network) => ({ ...network, name: network.ssid, guestNetwork: false })),
    ...(guestNetworks ?? []).map((network) => ({ ...network, name: network.ssid, guestNetwork: true, canDelete: false })),
  ];
  const on = (radio: RadioKey) => ({ ssid: all.filter((network) => network.interface === INTERFACES[radio]) });
  return { radio_24: on("radio_24"), radio_5: on("radio_5") };
}

/** An access point's networks for the newer list. An empty id reads nothing. */
export function useWapNetworks(deviceId: string) {
  const read = useGetWapNetworkstatusV1Query({ deviceId }, { skip: !deviceId });
  const [updateNetwork] = useUpdateWapNetworkConfigMutation();
  const [updateGuestNetwork] = useUpdateWapGuestNetworkConfigMutation();
  const [deleteNetwork] = useDeleteWapNetworkMutation();
  const { enqueueErrorSnackbar: refuse } = useSnackbar();
  const { run } = useCommand();
  const wait = useWaitSeconds();
  const [refreshes, setRefreshes] = useState(0);
  const wirelessSettings = read.currentData ? groupByRadio(read.currentData) : null;

  async function refreshOnceApplied() {
    setRefreshes((count) => count + 1);
    if (await wait(WAP_APPLY_MS / 1000)) await Promise.allSettled([storedNetworkStatus(deviceId).read()]);
    setRefreshes((count) => count - 1);
  }

  async function switchGuestNetwork({ interface: radio, enabled }: ListedNetwork) {
    if (!radio) return refuse("Network interface not found.");
    const stored = storedGuestConfig(deviceId, radio);
    const config = await stored.read().catch(() => undefined);
    if (!config) return refuse("Failed to fetch guest network configuration.");
    if (config.guestEnabled === !enabled) return;
    const security = relabelSecurity(config.security, true);
    const body = { ...config, security, deviceId, interface: radio, opMode: GUEST_OP_MODE, guestEnabled: !enabled };
    const isSaved = await run({
      send: () => stored.write(() => updateGuestNetwork(body).unwrap()),
      success: "Guest Network Setting updated.",
      failure: "Guest Network Setting could not be updated. Please try again later.",
    });
    if (isSaved) refreshOnceApplied();
  }

  async function switchNetwork({ networkIndex, enabled }: ListedNetwork) {
    if (networkIndex === undefined) return refuse("Network index not found.");
    const stored = storedNetworkConfig(deviceId, networkIndex);
    const config = await stored.read().catch(() => undefined);
    if (!config) return refuse("Failed to fetch network configuration.");
    if (config.enabled === !enabled) return;
    const body = { ...config, security: relabelSecurity(config.security, false), deviceId, networkIndex, enabled: !enabled };
    const isSaved = await run({
      send: () => stored.write(() => updateNetwork(body).unwrap()),
      success: "Wireless Network Setting updated.",
      failure: "Wireless Network Setting could not be updated. Please try again later.",
    });
    if (isSaved) refreshOnceApplied();
  }

  async function handleUpdate(radio: RadioKey, position: number) {
    if (!wirelessSettings) return;
    const network = wirelessSettings[radio].ssid.at(position);
    if (!network) return refuse("Network not found.");
    return network.guestNetwork ? switchGuestNetwork(network) : switchNetwork(network);
  }

  async function handleDelete(radio: RadioKey, position: number) {
    if (!wirelessSettings) return;
    const network = wirelessSettings[radio].ssid.at(position);
    if (!network) return refuse("Network not found.");
    const { canDelete, networkIndex, ssid } = network;
    if (canDelete !== true) return refuse("This network cannot be deleted.");
    if (networkIndex === undefined) return refuse("Network index not found.");
    return run({
      send: () => deleteNetwork({ deviceId, networkIndex, ssid }).unwrap(),
      success: "Wireless Network deleted.",
      failure: "Wireless Network could not be deleted. Please try again later.",
    });
  }

  return { read, wirelessSettings, isLoading: read.isFetching || refreshes > 0, handleUpdate, handleDelete };
}
