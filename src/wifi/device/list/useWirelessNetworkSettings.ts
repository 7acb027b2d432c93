/*
 * Gives the network list one interface for access points and router hubs. It picks the matching
 * hook's result by platform and adds the test that separates private from guest networks.
 */
import { isOnline } from "~/services/devices/ConnectionState";
import { isFirstLoad } from "~/services/isFirstLoad";
import { SKYLANE_PLATFORM } from "../access-point/wap.constants";
import { RADIO_KEYS } from "../radios";
import { isGuestNetwork, networksOn } from "../router-hub/RouterWirelessSettings";
import { useRouterNetworks } from "../router-hub/useRouterNetworks";
import { type ListedNetwork, useWapNetworks } from "./useWapNetworks";

export type ListOptions = { deviceId: string; connectionState?: string; showGuest: boolean; platform: string };

/** What one list shows and can do, whichever kind the device is. */
export function useWirelessNetworkSettings({ deviceId, connectionState, showGuest, platform }: ListOptions) {
  const isAccessPoint = platform === SKYLANE_PLATFORM;
  const reachableId = isOnline(connectionState) ? deviceId : "";
  // Both hooks run on every render, as React requires a stable order of hooks. The one that
  // doesn't fit the platform gets an empty id, as do both while the device is not online.
  const accessPoint = useWapNetworks(isAccessPoint ? reachableId : "");
  const router = useRouterNetworks(isAccessPoint ? "" : reachableId);
  const networks = isAccessPoint ? accessPoint : { ...router, isLoading: isFirstLoad(router.read) };

  const showSsid = (network?: ListedNetwork) => typeof network === "object" && network !== null && isGuestNetwork(network) === showGuest;
  // True as soon as one radio has a network for this list, so a device with guest networks alone
  // still shows an empty private list.
  const willShow = RADIO_KEYS.some((radio) => networksOn(networks.wirelessSettings, radio).some(showSsid));
  return { ...networks, radioKeys: RADIO_KEYS, showSsid, willShow };
}
