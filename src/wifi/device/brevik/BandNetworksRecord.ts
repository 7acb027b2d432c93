import { WirelessFamily } from "../../site/WirelessFamily";
import type { RadioKey } from "../radios";
import type { WirelessMetaData } from "../securityModes";

export type Band = "band24" | "band5";
type OnOff = "on" | "off";

export type BandNetworkEntry = {
  /** Unique within its band's list. The device gives it, and the `bssid`, to a new entry. */
  network_index?: number;
  bssid?: string;
  ssid?: string;
  status?: OnOff;
  hide?: OnOff;
  isolate?: OnOff;
  vlan?: string;
  /** The LA series keeps mode and password here; LK and LX name a profile. */
  encryption?: string;
  password?: string;
  security_profile?: string;
};

export type SecurityProfile = { profile_name: string; encryption: string; profile_id?: string; password?: string };

export type RadiusProfile = {
  profile_name: string;
  auth_servers?: { ip_address?: string; port?: number | string; shared_secret?: string }[];
  account_servers?: {
    ip?: string;
    ip_address?: string;
    port?: number | string;
    secret?: string;
    shared_secret?: string;
    interval?: number;
  }[];
};

export type GuestDhcp = { ip?: string; netmask?: string; dhcp_start?: string; dhcp_end?: string; dns?: string };

type BandLists = Partial<Record<Band, BandNetworkEntry[]>>;

/** Which security modes a band allows. */
export type ModeRestrictions = Record<string, boolean | undefined>;

/** All networks of a Brevik access point, read whole and written back whole. */
export type BandNetworksRecord = {
  private_network?: BandLists;
  guest_network?: BandLists & GuestDhcp;
  security_profiles?: SecurityProfile[];
  radius_profiles?: RadiusProfile[];
  radio?: { wireless_mode?: Record<string, string>; bandsteering?: OnOff };
  /** By band, then by wireless mode. */
  restrictions?: { encryption_restrictions?: Record<string, Record<string, ModeRestrictions | undefined> | undefined> };
  metaData?: WirelessMetaData & { ssidCounts?: Record<string, { maxPrivate?: number } | undefined> };
  message?: unknown;
};

export const isLaSeries = (model = "") => model.includes(WirelessFamily.LA);

export const isBrevikModel = (model = "") => isLaSeries(model) || model.includes("LK") || model.includes("LX");

export const onOff = (isOn: unknown): OnOff => (isOn ? "on" : "off");

export const bandOfRadio = (radio: RadioKey): Band => (radio === "radio_24" ? "band24" : "band5");

export const sectionOf = (isGuest: boolean) => (isGuest ? "guest_network" : "private_network");

export const bandsOf = (record?: BandNetworksRecord) => Object.keys(record?.private_network ?? {}) as Band[];

export const entriesOf = (record: BandNetworksRecord | undefined, isGuest: boolean, band: Band) =>
  record?.[sectionOf(isGuest)]?.[band] ?? [];

export const networkNumbers = (record?: BandNetworksRecord) =>
  bandsOf(record).flatMap((band) => entriesOf(record, false, band).map(({ network_index }) => network_index));

export function withEntries(record: BandNetworksRecord, isGuest: boolean, band: Band, entries: BandNetworkEntry[]): BandNetworksRecord {
  const section = sectionOf(isGuest);
  return { ...record, [section]: { ...record[section], [band]: entries } };
}

/** A network as a screen saw it. */
export type SeenEntry = { isGuest: boolean; band: Band; entry: BandNetworkEntry };

/** Answers what takes the entry's place; nothing deletes it. */
export type EntryEdit = (entry: BandNetworkEntry) => BandNetworkEntry | undefined;

/** Throws when the network is gone. Its number alone would not tell: the next new network may have been given it. */
export function editEntry(record: BandNetworksRecord, { isGuest, band, entry }: SeenEntry, edit: EntryEdit) {
  const isIt = (other: BandNetworkEntry) => other.network_index === entry.network_index && other.ssid === entry.ssid;
  const entries = entriesOf(record, isGuest, band);
  if (!entries.some(isIt)) throw new Error("The access point has no such network");
  const edited = entries.flatMap((other) => (isIt(other) ? (edit(other) ?? []) : [other]));
  return withEntries(record, isGuest, band, edited);
}

/** The first private and the first guest network of a band are built in. */
export const canDeleteEntry = ({ network_index }: BandNetworkEntry) => network_index !== 0 && network_index !== 50;

/** A band above its maximum is not full: then the device's figure is wrong. */
export function isBandFull(record: BandNetworksRecord, band: Band) {
  return entriesOf(record, false, band).length === (record.metaData?.ssidCounts?.[band.replace("band", "radio")]?.maxPrivate ?? 0);
}

/** What each band allows in the wireless mode that it is in. */
export function currentRestrictions({ radio, restrictions }: BandNetworksRecord): ModeRestrictions[] {
  return Object.entries(radio?.wireless_mode ?? {})
    .map(([band, mode]) => restrictions?.encryption_restrictions?.[band]?.[mode])
    .filter((allowed) => allowed !== undefined);
}
