import { type ExistingNetworkNames, INTERFACES } from "../radios";
import { isSameMode, toSecurityCode, toSecurityMode, type WirelessMetaData } from "../securityModes";

export type WapListedNetwork = {
  ssid?: string;
  interface?: string;
  /** Unique within the access point, whatever the radio. A network that is being added has none yet. */
  networkIndex?: number;
  enabled?: boolean;
  canDelete?: boolean;
  vlanId?: number;
};

/** Each radio has one, which is addressed by its `interface` and can't be deleted. */
export type WapListedGuestNetwork = { ssid?: string; interface?: string; enabled?: boolean; guestEnabled?: boolean };

export type WapNetworkStatus = { networks?: WapListedNetwork[]; guestNetworks?: WapListedGuestNetwork[] };

export type WapSystemConfig = { opMode?: string; steeringEnabled?: boolean; fastRoamingEnabled?: boolean };

export type WapRadius = { radiusServer?: string; radiusPort?: number; radiusSecret?: string };

export type WapDhcpRange = { gatewayIp?: string; subnetMask?: string; startingIp?: string; endingIp?: string };

export type WapNetworkConfig = WapRadius &
  WapDhcpRange & {
    ssid?: string;
    interface?: string;
    security?: string;
    password?: string;
    /** Models with Wi-Fi 6 keep the RADIUS settings here, the others at the top. */
    radius?: WapRadius & { accountingEnabled?: boolean };
    enabled?: boolean;
    guestEnabled?: boolean;
    broadcastEnabled?: boolean;
    clientIsolation?: boolean;
    fastRoamingEnabled?: boolean;
    wifi6?: boolean;
    ofdm?: boolean;
    separationEnabled?: boolean;
    vlanIsolation?: boolean;
    vlanTagged?: boolean;
    vlanID?: number | string;
    mac?: string;
    metaData?: WirelessMetaData;
    message?: unknown;
  };

/** It is on or off by `guestEnabled`, and has the DHCP range. */
export type WapGuestNetworkConfig = WapNetworkConfig;

export const storedRadius = (config: WapNetworkConfig, hasWiFi6?: boolean): WapRadius => (hasWiFi6 && config.radius) || config;

/** No form shows the accounting settings, so those of `stored` go back as they came. */
export const radiusSettings = (radius: WapRadius, stored: WapNetworkConfig, hasWiFi6?: boolean): WapNetworkConfig =>
  hasWiFi6 ? { radius: { accountingEnabled: false, ...stored.radius, ...radius } } : radius;

const COMPACT_CODES = ["WPA2PSK", "WPAPSKMIXED", "WPAMIXED"];

/** What a `security` that was read stands for, and is written back as. A guest network has no enterprise modes. */
export function relabelSecurity(code: string | undefined, isGuest: boolean) {
  if (isGuest && (code === "WPA2" || code === "WPA MIXED")) return "WPA2-PSK";
  if (isGuest && code === "WPAMIXED") return code;
  return code && COMPACT_CODES.includes(code) ? toSecurityCode(toSecurityMode(code)) : code;
}

export const NO_CREDENTIALS = {
  password: undefined,
  radius: undefined,
  radiusServer: undefined,
  radiusPort: undefined,
  radiusSecret: undefined,
};

/** What an access point makes of a write. Credentials that it leaves out are gone; a mode may be answered in another spelling. */
export function writtenConfig(config: WapNetworkConfig, settings: WapNetworkConfig): WapNetworkConfig {
  const isModeKept = isSameMode(config.security ?? "", settings.security ?? "");
  return { ...config, ...NO_CREDENTIALS, ...settings, security: isModeKept ? config.security : settings.security };
}

/** The list once a network's settings have been written. */
export function withWrittenNetwork(
  status: WapNetworkStatus,
  networkIndex: number | undefined,
  { ssid, enabled }: WapNetworkConfig,
): WapNetworkStatus {
  const written = (network: WapListedNetwork) => ({ ...network, ssid: ssid ?? network.ssid, enabled: enabled ?? network.enabled });
  return {
    ...status,
    networks: status.networks?.map((network) => (network.networkIndex === networkIndex ? written(network) : network)),
  };
}

/** A guest network is listed as `enabled` by its `guestEnabled`. */
export function withWrittenGuestNetwork(
  status: WapNetworkStatus,
  radio: string | undefined,
  { ssid, guestEnabled }: WapGuestNetworkConfig,
): WapNetworkStatus {
  const written = (network: WapListedGuestNetwork) => ({
    ...network,
    ssid: ssid ?? network.ssid,
    ...(guestEnabled !== undefined && { enabled: guestEnabled, guestEnabled }),
  });
  return { ...status, guestNetworks: status.guestNetworks?.map((network) => (network.interface === radio ? written(network) : network)) };
}

/** Its `interface` may be "BOTH". */
type AddedNetwork = Pick<WapNetworkConfig, "ssid" | "interface" | "enabled">;

function radiosWithout({ networks }: WapNetworkStatus, { ssid, interface: choice }: AddedNetwork) {
  const isListed = (radio: string) => networks?.some((network) => network.ssid === ssid && network.interface === radio);
  return Object.values(INTERFACES).filter((radio) => (choice === radio || choice === "BOTH") && !isListed(radio));
}

export function withAddedNetwork(status: WapNetworkStatus, network: AddedNetwork): WapNetworkStatus {
  const { ssid, enabled } = network;
  const added = radiosWithout(status, network).map((radio) => ({ ssid, interface: radio, enabled, canDelete: true }));
  return { ...status, networks: [...(status.networks ?? []), ...added] };
}

export const withoutNetwork = (status: WapNetworkStatus, networkIndex?: number): WapNetworkStatus => ({
  ...status,
  networks: status.networks?.filter((network) => network.networkIndex !== networkIndex),
});

export function wapNetworkNames({ networks, guestNetworks }: WapNetworkStatus): Required<ExistingNetworkNames> {
  const namesOf = (entries?: { ssid?: string }[]) => [...new Set(entries?.flatMap(({ ssid }) => ssid || []))];
  const namesOn = (text: string) => namesOf(networks?.filter((network) => network.interface === text));
  return { radio_24: namesOn(INTERFACES.radio_24), radio_5: namesOn(INTERFACES.radio_5), nonGuest: namesOf(guestNetworks) };
}
