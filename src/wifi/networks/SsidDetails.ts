import type { SiteAccessPoint } from "../site/WirelessAccessPoint";
import type { WirelessFamily } from "../site/WirelessFamily";
import type { Band } from "./networkBands";

type OnOrOff = "on" | "off";

export type RadiusSettings = { radiusServer?: string; radiusPort?: number | string; radiusSecret?: string };

export type GuestDhcpRange = { gatewayIp?: string; subnetMask?: string; startingIp?: string; endingIp?: string };

/** `LA` keeps mode and passphrase in the entry, `LKLX` in the security profile that the entry names. */
export type BrevikBandEntry = {
  ssid?: string;
  hide?: OnOrOff;
  status?: OnOrOff;
  isolate?: OnOrOff;
  encryption?: string;
  password?: string;
  security_profile?: string;
  vlan?: string;
};

export type BrevikNetwork = {
  band24?: BrevikBandEntry[];
  band5?: BrevikBandEntry[];
  radius_profiles?: RadiusSettings[];
  /** These five are of guest networks only. */
  ip?: string;
  netmask?: string;
  dhcp_start?: string;
  dhcp_end?: string;
  dns?: unknown;
};

export type SecurityProfile = { profile_name?: string; profile_id?: string; in_use?: boolean; encryption?: string; password?: string };

export type BrevikNetworkSettings = {
  private_network?: BrevikNetwork;
  guest_network?: BrevikNetwork;
  /** Those of the other networks too. */
  security_profiles?: SecurityProfile[];
  radius_profiles?: RadiusSettings[];
};

type VlanId = { vlanId?: number | string; vlanID?: number | string };

/** Each family fills its own share of these. */
export type NetworkSettingsRecord = BrevikNetworkSettings &
  RadiusSettings &
  GuestDhcpRange &
  VlanId & {
    ssid?: string;
    password?: string;
    interface?: string;
    interfaces?: Band[];
    vlan?: number | string | (VlanId & { vlanEnable?: boolean });
    vlanTagged?: boolean;
    radius?: RadiusSettings & { accountingEnabled?: boolean };
    broadcastEnabled?: boolean;
    clientIsolation?: boolean;
    separationEnabled?: boolean;
    bandSteeringEnabled?: boolean;
    fastRoamingEnabled?: boolean;
    neighborReportEnabled?: boolean;
    ofdm?: boolean;
    wifi6?: boolean;
    trafficShaping?: unknown;
    networkIndex?: number;
  };

const CURRENT = ["Qva", "Orb", "Ax", "Ax7", "BrvLa", "La", "LkLx"] as const;
const PENDING = ["Qva", "Ax", "Ax7", "BrvLa", "La", "LkLx"] as const;

type BlockName = `currentSettings${(typeof CURRENT)[number]}` | `pendingSettings${(typeof PENDING)[number]}`;

/** One network with its settings. It is empty for a network that is being added. */
export type SsidDetails = Partial<Record<BlockName, NetworkSettingsRecord>> & {
  deviceFamily?: WirelessFamily;
  isPrimary?: boolean;
  isKTSharedSSID?: boolean;
  /** The network's entry for each access point that carries it. An `ORB` network has `mac` instead. */
  devices?: SiteAccessPoint[];
  mac?: string[];
  wlanBind24G?: boolean;
  wlanBind5G?: boolean;
  wlanBind6G?: boolean;
};

/** What the access points run with. */
export const currentSettingsOf = (details: SsidDetails): NetworkSettingsRecord =>
  Object.assign({}, ...CURRENT.map((ending) => details[`currentSettings${ending}`]));

/** A save stages a Tarnel network whole, so that what its block lacks has been removed. */
const isWhole = ({ ssid, broadcastEnabled, interface: radios, interfaces }: NetworkSettingsRecord) =>
  ssid !== undefined && broadcastEnabled !== undefined && (radios ?? interfaces) !== undefined;

/** The same with what is staged on top. */
export function latestSettingsOf(details: SsidDetails): NetworkSettingsRecord {
  const staged: NetworkSettingsRecord = Object.assign({}, ...PENDING.map((ending) => details[`pendingSettings${ending}`]));
  return isWhole(staged) ? staged : Object.assign(currentSettingsOf(details), staged);
}

/** The name of a Brevik network's present profile. Where each band has its own, that of 2.4 GHz is it. */
export function securityProfileNameOf({ private_network, guest_network }: BrevikNetworkSettings) {
  const network = private_network ?? guest_network;
  return (network?.band24?.at(0) ?? network?.band5?.at(0))?.security_profile;
}

/** The entry that stands for a Brevik network. One on both bands is written under `band5`. */
export function bandEntryOf(settings: BrevikNetworkSettings): BrevikBandEntry {
  const network = settings.private_network ?? settings.guest_network;
  return network?.band5?.at(0) ?? network?.band24?.at(0) ?? {};
}
