import { ipv4Regex } from "~/ui/validators/patterns";

/** One of a device's two ways into the network, of which one is in use at a time. */
export type DeviceInterface = {
  /** "ethernet" or "wireless"; others are not shown. */
  type: string;
  enabled?: boolean;
  dhcpEnabled?: boolean;
  dnsStatic?: boolean;
  ipAddress?: string;
  subnetMask?: string;
  defaultGateway?: string;
  dnsServers?: string[];
  apSsid?: string;
  /** "WPA2" or "NONE". */
  apType?: string;
  apKey?: string;
  macAddress?: string;
  canTest?: boolean;
};

export const isWireless = ({ type }: DeviceInterface) => type === "wireless";

export const usesDhcp = (entry: DeviceInterface) => Boolean(entry.dhcpEnabled || (isWireless(entry) && !entry.dnsStatic));

export const assignment = (dhcpEnabled: boolean) => ({ dhcpEnabled, dnsStatic: !dhcpEnabled });

/** Switches this one on and every other off. */
export function activate(interfaces: DeviceInterface[], index: number): DeviceInterface[] {
  return interfaces.map((entry, at) =>
    at === index
      ? { ...entry, enabled: true, ...(isWireless(entry) && usesDhcp(entry) && assignment(true)) }
      : { ...entry, enabled: false },
  );
}

export type InterfaceField = "ipAddress" | "subnetMask" | "defaultGateway" | "dns" | "apSsid" | "apType" | "apKey";

const missing = (text?: string) => (text ? undefined : "This field is required");
const wrongAddress = (text?: string) => missing(text) ?? (ipv4Regex.test(text ?? "") ? undefined : "Must be a valid IPv4 address");

/** Without these it joins no network, however it gets its address. */
const wirelessProblems = ({ apSsid, apType, apKey }: DeviceInterface) => ({
  apSsid: missing(apSsid),
  apType: missing(apType),
  apKey: apType === "WPA2" ? missing(apKey) : undefined,
});

/** What keeps an interface from being sent, by field. */
export function problemsOf(entry: DeviceInterface): Partial<Record<InterfaceField, string>> {
  if (!entry.enabled) return {};
  return {
    ...(isWireless(entry) && wirelessProblems(entry)),
    ...(!usesDhcp(entry) && {
      ipAddress: wrongAddress(entry.ipAddress),
      subnetMask: wrongAddress(entry.subnetMask),
      defaultGateway: wrongAddress(entry.defaultGateway),
      dns: wrongAddress(entry.dnsServers?.[0]),
    }),
  };
}

export const isComplete = (entry: DeviceInterface) => !Object.values(problemsOf(entry)).some(Boolean);
