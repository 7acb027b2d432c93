/*
 * Sends orders and settings for a site's agent to the service. Scans, pings, actions and VLAN
 * settings go straight through `apiClient`, while port scan settings pass through
 * `storedAgentPorts`, which reads them and wraps the request that saves them.
 */
import { apiClient } from "../apiClient";
import type { ServiceAnswer } from "../serviceAnswer";
import { type PortScanSettings, portScanSettingsApi, storedAgentPorts } from "../slices/portScanSettings.slice";
import type { HubAction } from "../slices/protocolData.slice";
import { store } from "../store";

/** `ip` is the static address that the agent takes in that VLAN. */
export type ScannedVlan = { id: number; ip: string; subnetMask: string };
export type VlanSettings = { deviceId: string; vlans: ScannedVlan[] };

type OfHub = { deviceId: string };

export const VLAN_SETTINGS = "/v1/hub/vlansettings";

/** Orders for a site's agent. `path` is the one that the target's record names. */
export const HubActions = {
  performAction: (order: HubAction) => apiClient.post<ServiceAnswer>("/v1/hub/performaction", order),
  scanDevice: (order: { hubDeviceId?: string; targetDeviceId?: string }, path: string) => apiClient.post<ServiceAnswer>(path, order),
  pingHost: (order: { detailedResponse: boolean; hubDeviceId?: string; targetDeviceIds: string[] }, path: string) =>
    apiClient.post<ServiceAnswer>(path, order),

  // The stored value is wrapped in `{ data }`, so a caller unpacks it as it does an HTTP answer.
  getCurrentPortScanSettings: async ({ deviceId }: OfHub) => ({ data: await storedAgentPorts(deviceId).read() }),
  getDefaultPortScanSettings: async ({ deviceId }: OfHub) => ({ data: await storedAgentPorts(deviceId, "DEFAULT").read() }),
  // `unwrap()` makes a failed save reject inside `write`; without it the dispatch would resolve
  // with an `error` field and look like a success. `track: false` keeps the mutation's state out
  // of the store.
  setPortScanSettings: (settings: Required<PortScanSettings>) =>
    storedAgentPorts(settings.deviceId).write(() =>
      store.dispatch(portScanSettingsApi.endpoints.putHubPortscansettingsV1.initiate(settings, { track: false })).unwrap(),
    ),

  getVlanSettings: ({ deviceId }: OfHub) => apiClient.get<VlanSettings>(VLAN_SETTINGS, { params: { deviceId }, list: "vlans" }),
  setVlanSettings: (settings: VlanSettings) => apiClient.put<ServiceAnswer>(VLAN_SETTINGS, settings),
};
