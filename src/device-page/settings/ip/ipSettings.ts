import type { NetworkInterface } from "~/device-page/record/networkReads";

/** By field name: "ipAddress_0". A disabled field gives no value. */
export type IpFormValues = Record<string, string | undefined>;

/** What stands for the second DNS server of a device that has none. */
export const isUnsupportedDns = (server = "") => server.toLowerCase() === "not_supported";

export const isDown = ({ state = "" }: NetworkInterface) => state.toLowerCase() === "down";

export function configurableFirst(interfaces: (NetworkInterface | null)[] = []): NetworkInterface[] {
  return interfaces
    .filter((entry) => entry !== null)
    .toSorted((a, b) => Number(Boolean(b.isConfigurable)) - Number(Boolean(a.isConfigurable)));
}

/** The stored interface with what the form holds for it. */
export function editedInterface(stored: NetworkInterface, index: number, values: IpFormValues): NetworkInterface {
  const typed = (field: string) => values[`${field}_${index}`];
  const [first, ...others] = stored.dnsServers ?? [];
  const second = typed("dnsServer2");
  // An emptied second server is sent empty; one that never was stays away.
  const laterServers = second === undefined || (!second && others.length === 0) ? others : [second, ...others.slice(1)];
  return {
    ...stored,
    dhcpEnabled: typed("dhcpEnabled") ? typed("dhcpEnabled") === "dhcp" : stored.dhcpEnabled,
    ipAddress: typed("ipAddress") || stored.ipAddress,
    subnetMask: typed("subnetMask") || stored.subnetMask,
    defaultGateway: typed("gateway") || stored.defaultGateway,
    dnsServers: stored.dnsServers && [typed("dnsServer1") || first || "", ...laterServers],
  };
}
