import { apiClient } from "../apiClient";
import type { ServiceAnswer } from "../serviceAnswer";
import type { HubAction } from "../slices/hubPerformactionV1.slice";
import type { PortScanSettings } from "../slices/hubPortscansettingsV1.slice";

/** `ip` is the static address that the agent takes in that VLAN. */
export type ScannedVlan = { id: number; ip: string; subnetMask: string };
export type VlanSettings = { deviceId: string; vlans: ScannedVlan[] };

type OfHub = { deviceId: string };

export const PORT_SCAN_SETTINGS = "/v1/hub/portscansettings";
const VLAN_SETTINGS = "/v1/hub/vlansettings";

/** Orders for a site's agent, past every cache. `path` is the one that the target's record names. */
export const HubActions = {
  performAction: (order: HubAction) => apiClient.post<ServiceAnswer>("/v1/hub/performaction", order),
  scanDevice: (order: { hubDeviceId?: string; targetDeviceId?: string }, path: string) => apiClient.post<ServiceAnswer>(path, order),
  pingHost: (order: { detailedResponse: boolean; hubDeviceId?: string; targetDeviceIds: string[] }, path: string) =>
    apiClient.post<ServiceAnswer>(path, order),

  getCurrentPortScanSettings: ({ deviceId }: OfHub) =>
    apiClient.get<PortScanSettings>(PORT_SCAN_SETTINGS, { params: { deviceId, selection: "CURRENT" } }),
  getDefaultPortScanSettings: ({ deviceId }: OfHub) =>
    apiClient.get<PortScanSettings>(PORT_SCAN_SETTINGS, { params: { deviceId, selection: "DEFAULT" } }),
  setPortScanSettings: (settings: Required<PortScanSettings>) => apiClient.put<ServiceAnswer>(PORT_SCAN_SETTINGS, settings),

  getVlanSettings: ({ deviceId }: OfHub) => apiClient.get<VlanSettings>(VLAN_SETTINGS, { params: { deviceId } }),
  setVlanSettings: (settings: VlanSettings) => apiClient.put<ServiceAnswer>(VLAN_SETTINGS, settings),
};
