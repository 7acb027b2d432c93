/*
 * Reads an access point's networks, reshapes them to a router hub's form and offers the handlers
 * that switch or delete one. A switch is laid over the read status while its write is under way,
 * so the list shows the new state at once and falls back if the write fails. After a saved switch
 * the list counts as loading until the device has had time to apply it and the status has been
 * read again.
 */
import { useState } from "react";
import { useDispatch } from "react-redux";
import { pollUntilNumbered } from "~/services/pollUntilNumbered";
import type { AppDispatch } from "~/services/store";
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
  wapApi,
} from "../access-point/wap.slice";
import { INTERFACES, type RadioKey } from "../radios";
import type { RouterWirelessNetwork } from "../router-hub/RouterWirelessSettings";

export type ListedNetwork = RouterWirelessNetwork & WapListedNetwork;

/** An access point's status in the shape of a router hub's record. */
function groupByRadio({ networks, guestNetworks }: WapNetworkStatus): Record<RadioKey, { ssid: ListedNetwork[] }> {
  // Private networks come first, then guest ones, and this order decides the positions that the
  // handlers receive. With two private networks and one guest network on a radio, the guest
  // network is at position 2. Guest networks are marked as not deletable.
  const all = [
    ...(networks ?? []).map((network) => ({ ...network, name: network.ssid, guestNetwork: false })),
    ...(guestNetworks ?? []).map((network) => ({ ...network, name: network.ssid, guestNetwork: true, canDelete: false })),
  ];
  // A network whose interface matches neither radio appears in neither group.
  const on = (radio: RadioKey) => ({ ssid: all.filter((network) => network.interface === INTERFACES[radio]) });
  return { radio_24: on("radio_24"), radio_5: on("radio_5") };
}

/**
 * Holds the state asked for rather than a wish to toggle, so applying it twice gives the same
 * result as once.
 */
type Switch = { network: ListedNetwork; enabled: boolean };
type Outcome = "saved" | "unchanged" | "refused";

/**
 * A mutation's promise resolves with an `error` instead of rejecting, so a refused write has to be
 * recognised by that field.
 */
const outcomeOf = async (write: Promise<{ error?: unknown }>): Promise<Outcome> => ((await write).error ? "refused" : "saved");

/**
 * A guest network is found by its interface and a private one by its index. The given status is
 * copied, not changed, so an overlaid switch can be taken back by dropping it.
 */
function withSwitch(status: WapNetworkStatus, { network, enabled }: Switch): WapNetworkStatus {
  const { networks, guestNetworks } = status;
  return network.guestNetwork
    ? { ...status, guestNetworks: guestNetworks?.map((one) => (one.interface === network.interface ? { ...one, enabled } : one)) }
    : { ...status, networks: networks?.map((one) => (one.networkIndex === network.networkIndex ? { ...one, enabled } : one)) };
}

/** For a network that a colleague has switched already, which the list may not show yet. */
const listSwitch = (deviceId: string, asked: Switch) =>
  wapApi.util.updateQueryData("getWapNetworkstatusV1", { deviceId }, (status) => withSwitch(status, asked));

/** An access point's networks for the newer list. An empty id reads nothing. */
export function useWapNetworks(deviceId: string) {
  // `currentData` is read below instead of `data`, because it is undefined after a change of
  // device until the new device's status arrives.
  const read = useGetWapNetworkstatusV1Query({ deviceId }, { skip: !deviceId });
  const pollingInterval = pollUntilNumbered(read.currentData?.networks?.map(({ networkIndex }) => networkIndex));
  // This second subscription has the same argument and so the same cache entry, which lets polled
  // results arrive through `read`. Without an interval it is skipped.
  useGetWapNetworkstatusV1Query({ deviceId }, { skip: !pollingInterval, pollingInterval });
  const [updateNetwork] = useUpdateWapNetworkConfigMutation();
  const [updateGuestNetwork] = useUpdateWapGuestNetworkConfigMutation();
  const [deleteNetwork] = useDeleteWapNetworkMutation();
  const dispatch = useDispatch<AppDispatch>();
  const { enqueueErrorSnackbar: refuse, enqueueSuccessSnackbar } = useSnackbar();
  const { run } = useCommand();
  const wait = useWaitSeconds();
  const [refreshes, setRefreshes] = useState(0);
  const [underWay, setUnderWay] = useState<Switch[]>([]);
  // Pending switches are applied in the order they were made, so the latest one for a network
  // decides what is shown.
  const wirelessSettings = read.currentData ? groupByRadio(underWay.reduce(withSwitch, read.currentData)) : null;

  // A counter copes with overlapping refreshes: two saves take it to 2, and the list stops loading
  // when the second one ends. `allSettled` lets the count go down even when the read fails.
  async function refreshOnceApplied() {
    setRefreshes((count) => count + 1);
    if (await wait(WAP_APPLY_MS / 1000)) await Promise.allSettled([storedNetworkStatus(deviceId).read()]);
    setRefreshes((count) => count - 1);
  }

  /** `subject` is what the messages call the setting. */
  async function switchNetwork(network: ListedNetwork, subject: string, send: (isOn: boolean) => Promise<Outcome>) {
    // The wanted state is fixed before anything is awaited, and this very object later identifies
    // the switch to remove.
    const asked = { network, enabled: !network.enabled };
    setUnderWay((switches) => [...switches, asked]);
    // Refused writes arrive as an outcome, so a rejection here is put down to reading the stored
    // configuration.
    const outcome = await send(asked.enabled).catch(() => "unread" as const);
    // The cached status is corrected before the overlay goes; in the reverse order the switch
    // could jump back for a moment.
    if (outcome === "unchanged") dispatch(listSwitch(deviceId, asked));
    setUnderWay((switches) => switches.filter((other) => other !== asked));

    if (outcome === "unread")
      refuse(network.guestNetwork ? "Failed to fetch guest network configuration." : "Failed to fetch network configuration.");
    if (outcome === "refused") refuse(`${subject} could not be updated. Please try again later.`);
    if (outcome !== "saved") return;
    enqueueSuccessSnackbar(`${subject} updated.`);
    // Not awaited, so the caller is done once the write is, while the list goes on waiting for the
    // device.
    refreshOnceApplied();
  }

  function switchGuestNetwork(network: ListedNetwork) {
    const { interface: radio } = network;
    if (!radio) return refuse("Network interface not found.");
    return switchNetwork(network, "Guest Network Setting", (guestEnabled) =>
      storedGuestConfig(deviceId, radio).change(async (config) => {
        // The comparison is with the configuration handed to this callback, not with the list, so
        // a state that is already stored is not written again.
        if (config.guestEnabled === guestEnabled) return "unchanged";
        const security = relabelSecurity(config.security, true);
        // The stored configuration is spread first, so that the fields named after it win while
        // its other settings go back as they were.
        return outcomeOf(updateGuestNetwork({ ...config, security, deviceId, interface: radio, opMode: GUEST_OP_MODE, guestEnabled }));
      }),
    );
  }

  function switchPrivateNetwork(network: ListedNetwork) {
    const { networkIndex } = network;
    // Compared with undefined because index 0 belongs to a real network.
    if (networkIndex === undefined) return refuse("Network index not found.");
    return switchNetwork(network, "Wireless Network Setting", (enabled) =>
      storedNetworkConfig(deviceId, networkIndex).change(async (config) => {
        if (config.enabled === enabled) return "unchanged";
        return outcomeOf(updateNetwork({ ...config, security: relabelSecurity(config.security, false), deviceId, networkIndex, enabled }));
      }),
    );
  }

  // `position` counts private and guest networks together on one radio. A position past the end
  // gives undefined from `at` and ends in a message.
  async function handleUpdate(radio: RadioKey, position: number) {
    if (!wirelessSettings) return;
    const network = wirelessSettings[radio].ssid.at(position);
    if (!network) return refuse("Network not found.");
    return network.guestNetwork ? switchGuestNetwork(network) : switchPrivateNetwork(network);
  }

  async function handleDelete(radio: RadioKey, position: number) {
    if (!wirelessSettings) return;
    const network = wirelessSettings[radio].ssid.at(position);
    if (!network) return refuse("Network not found.");
    const { canDelete, networkIndex, ssid } = network;
    // Deleting needs an explicit true: a missing flag refuses, and so does the false that
    // `groupByRadio` gives guest networks.
    if (canDelete !== true) return refuse("This network cannot be deleted.");
    if (networkIndex === undefined) return refuse("Network index not found.");
    return run({
      // `unwrap` turns a failed mutation into a rejection, without which the command would take
      // the failure for a success.
      send: () => deleteNetwork({ deviceId, networkIndex, ssid }).unwrap(),
      success: "Wireless Network deleted.",
      failure: "Wireless Network could not be deleted. Please try again later.",
    });
  }

  // Fetches made while polling don't count as loading, or the list would flicker with each round.
  return { read, wirelessSettings, isLoading: (read.isFetching && !pollingInterval) || refreshes > 0, handleUpdate, handleDelete };
}
