/*
 * Reads a device's network settings and a router's WAN ports. The network settings go through a
 * stored record, whose `show` puts them in the query cache under `networkSettingsKey`. The WAN
 * answer is condensed to the fields of one port, with the full list of ports beside them.
 */
import { olderWanKey } from "~/network/routers/wan/wanSettings.slice";
import { apiClient } from "~/services/apiClient";
import { DeviceApiPath } from "~/services/devices/DeviceApiPath";
import type { DeviceFacts } from "~/services/devices/deviceDetails";
import { readKey, upToDate } from "~/services/lateReports";
import { queryClient } from "~/services/queryClient";
import { uncachedRecord } from "~/services/storedRecord";
import { withoutStamps } from "./stamps";

export type NetworkInterface = {
  name?: string;
  isConfigurable?: boolean;
  /** "up" or "down", in any case. */
  state?: string;
  macAddress?: string;
  ipAddress?: string;
  subnetMask?: string;
  defaultGateway?: string;
  dhcpEnabled?: boolean;
  dnsServers?: string[];
};

export type NetworkSettings = { deviceName?: string; webPagePort?: number; interfaces?: (NetworkInterface | null)[] };

type WanPort = {
  status?: string;
  dnsMode?: string;
  defaultGateway?: string;
  subnetMask?: string;
  dns1?: string;
  dns2?: string;
  [field: string]: unknown;
};

export type RouterWanSummary = {
  defaultGateway?: string;
  subnetMask?: string;
  dhcpEnabled: boolean;
  dnsServers: string[];
  wanPorts: WanPort[];
};

export const networkSettingsKey = (deviceId: string) => ["networkSettings", deviceId];

export const storedNetworkSettings = (deviceId: string) =>
  uncachedRecord<NetworkSettings>(
    readKey(DeviceApiPath.NetworkSettings, { deviceId }),
    async () => withoutStamps((await apiClient.get<NetworkSettings>(DeviceApiPath.NetworkSettings, { params: { deviceId } })).data),
    { show: (settings) => queryClient.setQueryData(networkSettingsKey(deviceId), settings) },
  );

export const readNetworkSettings = (deviceId: string) => storedNetworkSettings(deviceId).readNow();

export function liftConfigurableInterface(settings: NetworkSettings): NetworkSettings & NetworkInterface {
  // The first configurable interface wins over settings of the same name, and null entries are
  // passed over. If none is configurable, spreading undefined adds nothing. Settings with
  // `webPagePort` 80 and a configurable interface with `dhcpEnabled` false give both fields at the
  // top.
  return { ...settings, ...settings.interfaces?.find((entry) => entry?.isConfigurable) };
}

/**
 * One digit must stand before the 10, so "QV-310" matches and "QV-320" does not. A missing model
 * counts as no match.
 */
export const hasWanSummary = ({ type, model = "" }: DeviceFacts) => type === "ROUTER_HUB" && /QV-\d10/.test(model);

export async function readWanSummary(deviceId: string): Promise<RouterWanSummary | null> {
  const { data } = await apiClient.get<{ wanPorts?: WanPort[] }>("/v1/router/wansettings", { params: { deviceId } });
  const { wanPorts } = upToDate(olderWanKey(deviceId), data);
  // Past this line there is at least one port, which the fallback to `wanPorts[0]` relies on when
  // none is marked PRIMARY.
  if (!wanPorts?.length) return null;
  const { defaultGateway, subnetMask, dnsMode, dns1 = "", dns2 = "" } = wanPorts.find((port) => port.status === "PRIMARY") ?? wanPorts[0];
  // A second DNS server of all zeros becomes an empty string, as a missing one does, so the list
  // has two entries in each case.
  return { defaultGateway, subnetMask, dhcpEnabled: dnsMode === "DHCP", dnsServers: [dns1, dns2 === "0.0.0.0" ? "" : dns2], wanPorts };
}
