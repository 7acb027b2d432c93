/*
 * Translates network settings between the shape they are stored in and the records that clients
 * read and send. One writer and one reader serve the Tarnel families, another such pair the Brevik
 * families, and within a pair `family` decides where the RADIUS, VLAN and security fields sit. The
 * readers also take the stored settings, because a few omitted fields fall back on them. These
 * functions keep no state and change none of their arguments, so storing a result is up to the
 * caller.
 */
import type { Band } from "~/wifi/networks/networkBands";
import {
  type BrevikBandEntry,
  bandEntryOf,
  type NetworkSettingsRecord,
  type RadiusSettings,
  type SecurityProfile,
} from "~/wifi/networks/SsidDetails";
import type { BandKey } from "~/wifi/site/AccessPointMetadata";
import { Refusal } from "../answers";
import type { NetworkSettings } from "./networkSettings";

// How each family writes a network down, in both directions. What a write leaves out is gone, but for the mode and what `switchesIn` names.

export type NetworkWrite = NetworkSettingsRecord & {
  locationId?: string;
  cloudSsidTemplateId?: string;
  devices?: string[];
  isGuestNetwork?: boolean;
  isKTSharedSSID?: boolean;
  enabled?: boolean;
  security?: string;
  mlo?: boolean;
  vlanIsolation?: boolean;
};

/**
 * Tarnel records name bands by these texts, while Brevik records use the keys themselves as field
 * names.
 */
const BAND_NAMES: Record<BandKey, Band> = { band24: "2.4GHz", band5: "5GHz", band6: "6GHz" };
/**
 * Filtering this list, instead of mapping what was sent, puts the bands of a Tarnel write in one
 * fixed order. A body with 5GHz before 2.4GHz still gives band24, band5, and unknown names drop
 * out.
 */
const BAND_KEYS = Object.keys(BAND_NAMES) as BandKey[];
/**
 * Brevik entries carry a VLAN even for a network without one. An undefined `vlanId` is written as
 * "1", and "1" is read back as undefined, so both directions must share this value.
 */
const UNTAGGED = "1";

/**
 * A missing or empty server means no RADIUS at all, and a port or secret sent without a server is
 * dropped. The port may come as text and is kept as a number.
 */
const radiusIn = ({ radiusServer, radiusPort, radiusSecret }: RadiusSettings = {}) =>
  radiusServer ? { radiusServer, radiusPort: Number(radiusPort), radiusSecret } : undefined;

/** Of these a write that says nothing leaves the stored position. */
const switchesIn = (said: Partial<Record<"enabled" | "broadcast" | "isolated", boolean>>, stored?: NetworkSettings) => ({
  enabled: said.enabled ?? stored?.enabled ?? false,
  broadcast: said.broadcast ?? stored?.broadcast ?? false,
  isolated: said.isolated ?? stored?.isolated ?? false,
});

/**
 * The band field depends on the family: for band24 and band5, AX7 gets the list 2.4GHz, 5GHz in
 * `interfaces`, while the others get the single word BOTH in `interface`. One band alone is
 * written by its own name.
 */
export function tarnelBlock(family: string, settings: NetworkSettings): NetworkSettingsRecord {
  const { vlanId, isolated, radius } = settings;
  const bands = settings.bands.map((band) => BAND_NAMES[band]);
  const common = {
    ssid: settings.name,
    password: settings.password,
    ...(family === "AX7" ? { interfaces: bands } : { interface: bands.length > 1 ? "BOTH" : bands[0] }),
    broadcastEnabled: settings.broadcast,
    bandSteeringEnabled: settings.bandSteering,
    fastRoamingEnabled: settings.fastRoaming,
    ofdm: settings.ofdm,
    separationEnabled: isolated,
    ...settings.dhcp,
  };
  // QVA holds the RADIUS fields and the VLAN id flat beside the common ones. The other families
  // nest them under `radius` and `vlan`, so the reader has to branch at the same point.
  if (family === "QVA") return { ...common, ...radius, vlanID: vlanId, vlanTagged: settings.vlanTagged };
  const vlan = { vlanEnable: vlanId !== undefined, vlanID: vlanId };
  return { ...common, vlan, radius, clientIsolation: isolated, wifi6: settings.wifi6, trafficShaping: settings.trafficShaping };
}

export function readTarnelWrite(family: string, body: NetworkWrite, isGuest: boolean, stored?: NetworkSettings): NetworkSettings {
  const { gatewayIp, subnetMask, startingIp, endingIp } = body;
  // Undoes the BOTH of `tarnelBlock`. With no `interface` this is a list holding undefined, which
  // matches no band name, so `bands` ends up empty and the caller can refuse the write.
  const single = body.interface === "BOTH" ? ["2.4GHz", "5GHz"] : [body.interface];
  const bands: unknown[] = family === "AX7" || family === "AXMIXED" ? (body.interfaces ?? []) : single;
  const common = {
    name: body.ssid ?? "",
    ...switchesIn({ enabled: body.enabled, broadcast: body.broadcastEnabled, isolated: body.separationEnabled }, stored),
    encryption: body.security ?? stored?.encryption ?? "",
    password: body.password,
    bands: BAND_KEYS.filter((band) => bands.includes(BAND_NAMES[band])),
    deviceIds: body.devices ?? [],
    dhcp: isGuest ? { gatewayIp, subnetMask, startingIp, endingIp } : undefined,
    // Clients that don't know of it leave it alone.
    mlo: body.mlo ?? stored?.mlo ?? false,
    bandSteering: Boolean(body.bandSteeringEnabled),
    fastRoaming: Boolean(body.fastRoamingEnabled),
    ofdm: Boolean(body.ofdm),
  };
  if (family === "QVA") {
    // For QVA the switch is `vlanIsolation`, and an id sent without it is ignored. With the switch
    // on and no id, Number gives NaN, which stays distinct from undefined so that the caller can
    // refuse it.
    return { ...common, radius: radiusIn(body), vlanId: body.vlanIsolation ? Number(body.vlanID) : undefined, vlanTagged: body.vlanTagged };
  }
  const vlan = typeof body.vlan === "object" ? body.vlan : {};
  // Here the switch sits inside the `vlan` object. A write with `vlanEnable` false and `vlanID` 20
  // gives undefined, not 20.
  const vlanId = vlan.vlanEnable ? Number(vlan.vlanID) : undefined;
  return { ...common, radius: radiusIn(body.radius), vlanId, wifi6: Boolean(body.wifi6), trafficShaping: body.trafficShaping ?? undefined };
}

/**
 * The password falls back to an empty text, so a network without one still gives a complete
 * profile. `readBrevikWrite` turns that empty text back into undefined.
 */
export function securityProfileOf({ securityProfile, encryption, password = "" }: NetworkSettings): SecurityProfile {
  return { profile_name: securityProfile?.name, profile_id: securityProfile?.id, in_use: true, encryption, password };
}

/** `profiles`: those of all the site's `LKLX` networks. */
export function brevikBlock(
  family: string,
  settings: NetworkSettings,
  isGuest: boolean,
  profiles: SecurityProfile[],
): NetworkSettingsRecord {
  const { encryption, password, dhcp, dns } = settings;
  // One entry is built and repeated under each band of the network, so the bands can't differ.
  // `hide` is the reverse of `broadcast`, and `readBrevikWrite` has to turn it round again.
  const entry: BrevikBandEntry = {
    ssid: settings.name,
    hide: settings.broadcast ? "off" : "on",
    status: settings.enabled ? "on" : "off",
    isolate: settings.isolated ? "on" : "off",
    vlan: String(settings.vlanId ?? UNTAGGED),
    ...(family === "LA" ? { encryption, password } : { security_profile: settings.securityProfile?.name }),
  };
  // Stays undefined without RADIUS, and spreading undefined adds no field. LA takes the result
  // inside the network, LKLX beside it at the top level, and `readBrevikWrite` looks in the same
  // two places.
  const radius = settings.radius && { radius_profiles: [settings.radius] };
  const network = {
    ...Object.fromEntries(settings.bands.map((band) => [band, [entry]])),
    ...(dhcp && { ip: dhcp.gatewayIp, netmask: dhcp.subnetMask, dhcp_start: dhcp.startingIp, dhcp_end: dhcp.endingIp, dns }),
    ...(family === "LA" && radius),
  };
  return { [isGuest ? "guest_network" : "private_network"]: network, ...(family === "LKLX" && { security_profiles: profiles, ...radius }) };
}

/**
 * Keeps "not said" apart from "off": undefined stays undefined, so `switchesIn` can fall back on
 * the stored position.
 */
const isOn = (text?: string) => (text === undefined ? undefined : text === "on");

export function readBrevikWrite(family: string, body: NetworkWrite, isGuest: boolean, stored?: NetworkSettings): NetworkSettings {
  const network = body.private_network ?? body.guest_network ?? {};
  const entry = bandEntryOf(body);
  const profile = body.security_profiles?.find(({ profile_name }) => profile_name === entry.security_profile);
  // LA carries encryption and password in the band entry itself. For LKLX they come from the
  // profile that the entry names, so a name that is not in the list sent leaves nothing to read.
  const security = family === "LA" ? entry : profile;
  if (!security) throw new Refusal(400, "The network names no security profile of the list.");
  return {
    name: entry.ssid ?? "",
    ...switchesIn(
      {
        enabled: isOn(entry.status),
        broadcast: isOn(entry.hide) === undefined ? undefined : !isOn(entry.hide),
        isolated: isOn(entry.isolate),
      },
      stored,
    ),
    encryption: security.encryption ?? "",
    password: security.password || undefined,
    // A write names one band only, and never moves a network.
    bands: stored?.bands ?? (["band24", "band5"] as const).filter((band) => network[band]),
    deviceIds: body.devices ?? [],
    radius: radiusIn((family === "LA" ? network : body).radius_profiles?.at(0)),
    dhcp: isGuest
      ? { gatewayIp: network.ip, subnetMask: network.netmask, startingIp: network.dhcp_start, endingIp: network.dhcp_end }
      : undefined,
    dns: network.dns,
    vlanId: entry.vlan === UNTAGGED ? undefined : Number(entry.vlan),
    securityProfile: profile && { name: profile.profile_name ?? "", id: profile.profile_id ?? "" },
  };
}
