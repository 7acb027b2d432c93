import { nextProfileId } from "../../networks/save/buildBrevikPart";
import { WirelessFamily } from "../../site/WirelessFamily";
import { chosenSecurity, type NetworkFields, type StoredSecurity } from "../form-parts/networkFields";
import { isSameMode, type SecurityModeOption } from "../securityModes";
import {
  type Band,
  type BandNetworkEntry,
  type BandNetworksRecord,
  bandOfRadio,
  editEntry,
  entriesOf,
  type GuestDhcp,
  onOff,
  type SeenEntry,
  withEntries,
} from "./BandNetworksRecord";

/** The LA series keeps security on each network, the others in profiles, which are made for the modes on offer and a network's own. */
export type Series = { isLa: boolean; offeredModes: SecurityModeOption[] };

const profileOf = (record: BandNetworksRecord, name?: string) =>
  record.security_profiles?.find(({ profile_name }) => profile_name === name);

export function bandSecurity(record: BandNetworksRecord, entry: BandNetworkEntry | undefined, isLa: boolean): StoredSecurity {
  const { encryption = "", password } = entry
    ? ((isLa ? entry : profileOf(record, entry.security_profile)) ?? {})
    : { encryption: "psk2+ccmp" };
  const mode = encryption.toLowerCase();
  const servers = record.radius_profiles?.find(({ profile_name }) => profile_name === `${mode}_profile`);
  const auth = servers?.auth_servers?.at(0);
  const account = servers?.account_servers?.at(0);
  const { ip, netmask, dhcp_start, dhcp_end } = record.guest_network ?? {};
  return {
    mode,
    passphrase: password,
    radius: { server: auth?.ip_address, port: auth?.port, secret: auth?.shared_secret },
    accounting: {
      isOn: Boolean(servers?.account_servers),
      server: account?.ip ?? account?.ip_address,
      port: account?.port,
      secret: account?.shared_secret ?? account?.secret,
    },
    dhcp: { gateway: ip, subnet: netmask, start: dhcp_start, end: dhcp_end },
  };
}

/** Writes the chosen mode into `entry`, and for a series with profiles into `record`: both are changed in place. */
function applyBandNetworkSecurity(record: BandNetworksRecord, entry: BandNetworkEntry, values: NetworkFields, band: Band, series: Series) {
  const { mode, passphrase } = chosenSecurity(values);
  const typed = passphrase !== undefined && { password: passphrase };
  if (series.isLa) return void Object.assign(entry, !isSameMode(mode, entry.encryption ?? "") && { encryption: mode }, typed);

  const profile_name = `${values.ssidName.toLowerCase()}_${mode}_${band}`;
  const existing = profileOf(record, profile_name);
  const former = profileOf(record, entry.security_profile);
  const hasFormerMode = former?.encryption?.toLowerCase() === mode;
  if (existing) Object.assign(existing, typed);
  else if (hasFormerMode || series.offeredModes.some(({ requestValue }) => requestValue.toLowerCase() === mode)) {
    // A new name means a new profile, which must not lose what the form does not show of the former one.
    const profiles = record.security_profiles ?? [];
    const added = {
      encryption: mode,
      ...(hasFormerMode && former),
      profile_name,
      profile_id: nextProfileId(profiles),
      ...typed,
    };
    record.security_profiles = [...profiles, added];
  } else return;
  entry.security_profile = profile_name;
}

export function withEditedEntry(stored: BandNetworksRecord, seen: SeenEntry | undefined, values: NetworkFields, series: Series) {
  if (!seen) throw new Error("The access point has no such network");
  const record = structuredClone(stored);
  const { gateway, subnet, start, end } = chosenSecurity(values).dhcp;
  const typedRange = Object.entries({ ip: gateway, netmask: subnet, dhcp_start: start, dhcp_end: end }).filter(([, address]) => address);
  if (seen.isGuest) record.guest_network = { ...record.guest_network, ...Object.fromEntries(typedRange) };

  const { private_network, guest_network } = editEntry(record, seen, (entry) => {
    const edited = { ...entry, ssid: values.ssidName };
    if (values.enabled !== undefined) edited.status = onOff(values.enabled);
    if (values.broadcastToggle !== undefined) edited.hide = onOff(!values.broadcastToggle);
    if (values.clientIsolationToggle !== undefined) edited.isolate = onOff(values.clientIsolationToggle);
    if (series.isLa && !isSameMode(values.securityMode, entry.encryption ?? "")) edited.security_profile = values.securityMode;
    applyBandNetworkSecurity(record, edited, values, seen.band, series);
    return edited;
  });
  return { ...record, private_network, guest_network };
}

export function withAddedEntries(stored: BandNetworksRecord, values: NetworkFields, series: Series) {
  const { radioOptions = "both" } = values;
  const bands: Band[] = radioOptions === "both" ? ["band24", "band5"] : [bandOfRadio(radioOptions)];
  return bands.reduce((record, band) => {
    const entry: BandNetworkEntry = {
      ssid: values.ssidName,
      status: "on",
      hide: onOff(!values.broadcastToggle),
      isolate: "off",
      vlan: "1",
    };
    applyBandNetworkSecurity(record, entry, values, band, series);
    return withEntries(record, false, band, [...entriesOf(record, false, band), entry]);
  }, structuredClone(stored));
}

type PayloadInput = GuestDhcp & {
  band: Band;
  values: NetworkFields;
  vlan?: number | string;
  family: WirelessFamily;
  modesByFamily: Partial<Record<WirelessFamily, SecurityModeOption[]>>;
};

/**
 * Cuts `record` down, in place, to one band of one section, whose first network becomes the given one.
 * @unlinked No form sends a record of one network.
 */
export function buildBandNetworkPayload(input: PayloadInput, record: BandNetworksRecord, isGuest: boolean): BandNetworksRecord {
  const { band, values, vlan, family, modesByFamily, dhcp_end, dhcp_start, dns, ip, netmask } = input;
  delete record[isGuest ? "private_network" : "guest_network"];
  const section = { ...(isGuest ? record.guest_network : record.private_network) };
  delete section[band === "band24" ? "band5" : "band24"];
  if (isGuest && !section[band]) Object.assign(section, { dhcp_end, dhcp_start, dns, ip, netmask });

  const entry: BandNetworkEntry = {
    ssid: values.ssidName,
    status: onOff(values.enabled),
    hide: onOff(!values.broadcastToggle),
    isolate: onOff(values.clientIsolationToggle),
    ...(!isGuest && { vlan: String(vlan || 1) }),
  };
  section[band] = [entry, ...(section[band] ?? []).slice(1)];
  record[isGuest ? "guest_network" : "private_network"] = section;
  applyBandNetworkSecurity(record, entry, values, band, { isLa: family === WirelessFamily.LA, offeredModes: modesByFamily[family] ?? [] });
  return record;
}
