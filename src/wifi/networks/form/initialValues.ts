/*
 * Builds the values that the form opens with, for a new network or a stored one, and before a save
 * blanks the switches that the stored network never mentioned. Stored settings come in different
 * shapes by family; small readers bring bands, guest range, security, VLAN, RADIUS and switches
 * into the form's one shape. Both builders spread the base defaults first and let what is known of
 * the network replace them, so the order of the spreads matters.
 */
import { isAx7Family, isAxFamily, isBrevikFamily, WirelessFamily } from "../../site/WirelessFamily";
import { type Band, listedBandsOf, NETWORK_BANDS, orbBandsOf } from "../networkBands";
import {
  bandEntryOf,
  type GuestDhcpRange,
  latestSettingsOf,
  type NetworkSettingsRecord,
  type SsidDetails,
  securityProfileNameOf,
} from "../SsidDetails";
import type { SsidTemplate } from "../SsidTemplate";
import { findSecurityOption, type SecurityOptionMap } from "../securityOptions";
import { GUEST_DHCP_DEFAULTS } from "./fieldRules";
import { isStoredVlanId, type NetworkTemplateFormValues } from "./NetworkTemplateFormValues";
import type { NetworkDevice } from "./networkDevices";

const BASE_DEFAULTS: NetworkTemplateFormValues = {
  ...{ deviceFamily: "", ssid: "", securityMode: "", password: "", radio: [], devices: [] },
  ...{ radiusServer: "", radiusPort: "", radiusSecret: "" },
  ...{ gatewayIp: "", subnetMask: "", startingIp: "", endingIp: "" },
  isEnabled: true,
  isBroadcastEnabled: true,
  isFastRoamingEnabled: false,
  isMloEnabled: false,
  isNeighborReportEnabled: false,
  isVlanEnabled: false,
  vlanId: "",
  isBandSteeringEnabled: false,
  isIsolated: false,
  isWifi6Enabled: true,
  isOfdmEnabled: false,
  isKTSharedSSID: false,
};

/**
 * Each access point gets an entry, whatever its family, because the cards find theirs by
 * `deviceId` in this list and leave out a device without one.
 */
const formDevices = (devices: NetworkDevice[], isChecked: (device: NetworkDevice) => boolean) =>
  devices.map((device) => {
    const { deviceId, deviceFamily, macAddress } = device;
    return { deviceId, deviceFamily, macAddress, checked: isChecked(device) };
  });

/**
 * An empty family, as when none is on offer, ends at the last answer, WPA2-PSK.
 */
function firstSecurityMode(family: string) {
  if (family === WirelessFamily.ORB) return "wpa23-mixed";
  if (isAx7Family(family)) return "WPA3-SAE";
  return isBrevikFamily(family) ? "psk2" : "WPA2-PSK";
}

type NewNetwork = {
  devices: NetworkDevice[];
  /** The preferred family first. */
  familyOptions: { id: WirelessFamily }[];
  isGuestNetwork: boolean;
};

export function buildAddNetworkDefaults({ devices, familyOptions, isGuestNetwork }: NewNetwork): NetworkTemplateFormValues {
  const deviceFamily = familyOptions.at(0)?.id ?? "";
  // One Wi-Fi 7 model among the devices is enough to preselect 6 GHz.
  const hasWifi7 = devices.some(({ metadata }) => metadata.wireless?.wifi7);
  return {
    ...BASE_DEFAULTS,
    ...(isGuestNetwork && GUEST_DHCP_DEFAULTS),
    deviceFamily,
    securityMode: firstSecurityMode(deviceFamily),
    radio: NETWORK_BANDS.filter((band) => band !== "6GHz" || hasWifi7),
    devices: formDevices(devices, ({ errorMessage }) => !errorMessage),
  };
}

function storedBands(template: SsidTemplate, { interfaces }: NetworkSettingsRecord): Band[] {
  if (template.deviceFamily === WirelessFamily.ORB) return orbBandsOf(template);
  // Filtering the known bands rather than taking the stored list gives a fixed order and drops
  // names that the form doesn't know.
  if (Array.isArray(interfaces)) return NETWORK_BANDS.filter((band) => interfaces.includes(band));
  return listedBandsOf(template);
}

function storedGuestRange(family: string, settings: NetworkSettingsRecord) {
  // Brevik's families keep the range under these names in `guest_network`; for the others the
  // settings have the form's own names. A missing part becomes an empty text.
  const { ip, netmask, dhcp_start, dhcp_end } = settings.guest_network ?? {};
  const brevikRange: GuestDhcpRange = { gatewayIp: ip, subnetMask: netmask, startingIp: dhcp_start, endingIp: dhcp_end };
  const range = isBrevikFamily(family) ? brevikRange : settings;
  return {
    gatewayIp: range.gatewayIp ?? "",
    subnetMask: range.subnetMask ?? "",
    startingIp: range.startingIp ?? "",
    endingIp: range.endingIp ?? "",
  };
}

/** Of Brevik's, whichever way the series keeps them. */
function storedSecurity(settings: NetworkSettingsRecord): { encryption?: string; password?: string } {
  // Without a name the first profile is taken. If no profile matches, or there is no list, the
  // band entry supplies the encryption and password.
  const name = securityProfileNameOf(settings);
  // The list has the other networks' profiles too.
  return settings.security_profiles?.find(({ profile_name }) => !name || profile_name === name) ?? bandEntryOf(settings);
}

function storedVlan(settings: NetworkSettingsRecord) {
  const { vlan } = settings;
  const record = typeof vlan === "object" ? vlan : undefined;
  // `vlan` is either a record with its own switch or the plain id, and the id's key is spelled in
  // two ways. A record without an id doesn't fall back on the keys outside it.
  const ownId = record ? (record.vlanId ?? record.vlanID) : (vlan ?? settings.vlanId ?? settings.vlanID);
  // The band entry's VLAN goes first, if it has one. A missing id turns into the text "undefined"
  // here, so it is up to `isStoredVlanId` to turn that away.
  const text = String(bandEntryOf(settings).vlan || ownId);
  const vlanId = isStoredVlanId(text) ? text : "";
  // A record's explicit false wins over a valid id: the switch opens off while the id is kept.
  // Without such a switch, having an id means on.
  return { vlanId, isVlanEnabled: record?.vlanEnable ?? Boolean(vlanId) };
}

function storedRadius(settings: NetworkSettingsRecord) {
  const brevikProfiles = settings.radius_profiles ?? (settings.private_network ?? settings.guest_network)?.radius_profiles;
  // A nested record goes first, then flat fields if they name a server, then the first Brevik
  // profile. The settings themselves come last, so that there is an object to read even when
  // nothing is stored.
  const radius = settings.radius ?? (settings.radiusServer ? settings : brevikProfiles?.at(0)) ?? settings;
  return { radiusServer: radius.radiusServer ?? "", radiusSecret: radius.radiusSecret ?? "", radiusPort: String(radius.radiusPort ?? "") };
}

type StoredNetwork = {
  devices: NetworkDevice[];
  isGuestNetwork: boolean;
  isInTarnelWifi6And7Split: boolean;
  securityOptionMap: SecurityOptionMap;
  ssidDetails: SsidDetails;
  template: SsidTemplate;
};

/** The switches as the stored network has them, if it says anything of them. */
function storedSwitches({ template, ssidDetails }: Pick<StoredNetwork, "ssidDetails" | "template">) {
  const settings = latestSettingsOf(ssidDetails);
  const { hide, isolate, status } = bandEntryOf(settings);
  // Either of the two settings isolates the clients if it is true. The band entry's `isolate` is
  // asked only when neither is a boolean.
  const isolations = [settings.clientIsolation, settings.separationEnabled].filter((value) => typeof value === "boolean");
  // An undefined value means that the network says nothing of that switch. It must not become
  // false on the way, because the defaults and `withoutUnsaidSwitches` both depend on the
  // difference.
  return {
    isEnabled: template.enabled ?? (status && status === "on"),
    isBroadcastEnabled: settings.broadcastEnabled ?? (hide && hide !== "on"),
    isIsolated: isolations.length > 0 ? isolations.includes(true) : isolate && isolate === "on",
    isBandSteeringEnabled: settings.bandSteeringEnabled,
    isFastRoamingEnabled: settings.fastRoamingEnabled,
    isNeighborReportEnabled: settings.neighborReportEnabled,
    isOfdmEnabled: settings.ofdm,
    isWifi6Enabled: settings.wifi6,
  };
}

/** A switch of which the stored network says nothing is written only when it no longer stands as the form `opened`. */
export function withoutUnsaidSwitches(
  values: NetworkTemplateFormValues,
  opened: NetworkTemplateFormValues,
  network: Parameters<typeof storedSwitches>[0],
) {
  const stored = storedSwitches(network);
  const names = Object.keys(stored) as (keyof typeof stored)[];
  // An unsaid `isEnabled` opens as true. If it is still true at the save it is blanked; if it was
  // turned off, the false stays. Comparing with `Boolean` makes undefined and false count as the
  // same position.
  const unsaid = names.filter((name) => stored[name] === undefined && Boolean(values[name]) === Boolean(opened[name]));
  return { ...values, ...Object.fromEntries(unsaid.map((name) => [name, undefined])) };
}

export function buildEditNetworkDefaults(network: StoredNetwork): NetworkTemplateFormValues {
  const { ssidDetails, template } = network;
  const { deviceFamily: ownFamily = "" } = template;
  // In the split, an AX network is handled as the mixed family from here on, so the security modes
  // below are looked up under that name.
  const deviceFamily = network.isInTarnelWifi6And7Split && isAxFamily(ownFamily) ? WirelessFamily.AXMIXED : ownFamily;
  const settings = latestSettingsOf(ssidDetails);
  const { encryption = "", password = settings.password ?? "" } = storedSecurity(settings);
  const mode = template.encryption ?? encryption;
  // A mode that the table lacks is kept as stored instead of being replaced, so that saving an
  // unchanged network doesn't alter its security.
  const offeredMode = findSecurityOption(network.securityOptionMap[deviceFamily] ?? [], mode);
  // These two need a default of true, since a network that says nothing of them has to open as on
  // and broadcast. The rest may stay undefined.
  const { isEnabled = true, isBroadcastEnabled = true, ...switches } = storedSwitches(network);

  return {
    ...BASE_DEFAULTS,
    ...{ isEnabled, isBroadcastEnabled, ...switches },
    ...(network.isGuestNetwork && storedGuestRange(deviceFamily, settings)),
    ...storedVlan(settings),
    ...storedRadius(settings),
    deviceFamily,
    ssid: template.name || settings.ssid || "",
    radio: storedBands(template, settings),
    securityMode: offeredMode?.requestValue ?? mode,
    password,
    isMloEnabled: isAx7Family(deviceFamily) && template.mlo,
    isKTSharedSSID: ssidDetails.isKTSharedSSID,
    devices: formDevices(network.devices, ({ selected }) => selected),
  };
}
