/*
 * Builds the part of a save that LA and LKLX networks need: a guest or private section with one
 * entry under one band. LA puts the encryption and password into that entry. Otherwise the entry
 * only names a security profile, and the full list of profiles goes along beside the section.
 */
import { WirelessFamily } from "../../site/WirelessFamily";
import type { NetworkTemplateFormValues } from "../form/NetworkTemplateFormValues";
import { type BrevikBandEntry, type BrevikNetworkSettings, type SecurityProfile, securityProfileNameOf } from "../SsidDetails";

type Sources = { values: NetworkTemplateFormValues; stored: BrevikNetworkSettings; isGuestNetwork: boolean; needsRadius: boolean };

export const UNTAGGED_VLAN = "1";
export const DEFAULT_LKLX_VLAN = "10";

/**
 * `undefined` stays `undefined`, so a switch without a value is left out of the body and doesn't
 * become "off".
 */
const onOrOff = (isOn?: boolean) => (isOn === undefined ? undefined : isOn ? "on" : "off");

/** One more than there are, or than the highest where others have been deleted. */
export const nextProfileId = (profiles: Pick<SecurityProfile, "profile_id">[]) =>
  String(1 + Math.max(profiles.length, ...profiles.map(({ profile_id }) => Number(profile_id) || 0)));

/** The whole list, with this network's profile last. */
function buildSecurityProfiles({ values, stored }: Sources, bandKey: string) {
  const profiles = stored.security_profiles ?? [];
  const currentName = securityProfileNameOf(stored);
  // An existing network keeps its profile name even when its SSID or mode changes. A new one gets
  // a name such as `home_psk2_band5`, from the SSID "Home", the mode "psk2" and the band key.
  const name = currentName ?? `${values.ssid.toLowerCase()}_${values.securityMode}_${bandKey}`;
  const current = profiles.find(({ profile_name }) => profile_name === currentName);
  // If no listed profile bears the name, a new one is started with the next free number: a single
  // profile with the id "1" leads to "2".
  const own = current ?? { in_use: true, profile_id: nextProfileId(profiles), profile_name: name };
  const others = profiles.filter((profile) => profile !== current);
  return { name, list: [...others, { ...own, encryption: values.securityMode, password: values.password }] };
}

/** Brevik's models keep a list of networks for each band; the body holds this one network under one of them. */
export function buildBrevikPart(sources: Sources): BrevikNetworkSettings {
  const { values, stored, isGuestNetwork, needsRadius } = sources;
  const { radio, radiusPort, radiusSecret, radiusServer } = values;
  // Only a network on 2.4 GHz alone goes under `band24`; one on both bands goes under `band5`.
  const bandKey = radio.length === 1 && radio[0] === "2.4GHz" ? "band24" : "band5";
  const kind = isGuestNetwork ? "guest_network" : "private_network";
  // An empty field in the form falls back to the VLAN stored for the same kind and band.
  const vlan = values.vlanId || stored[kind]?.[bandKey]?.at(0)?.vlan;
  const radius = needsRadius && { radius_profiles: [{ radiusPort, radiusSecret, radiusServer }] };
  // For a private network this is `false`, and spreading `false` adds no fields. `dns` is carried
  // over from the stored guest network.
  const range = isGuestNetwork && {
    dhcp_end: values.endingIp,
    dhcp_start: values.startingIp,
    ip: values.gatewayIp,
    netmask: values.subnetMask,
    dns: stored.guest_network?.dns,
  };
  const common: BrevikBandEntry = {
    ssid: values.ssid,
    hide: onOrOff(values.isBroadcastEnabled === undefined ? undefined : !values.isBroadcastEnabled),
    status: onOrOff(values.isEnabled),
    isolate: onOrOff(values.isIsolated),
  };

  // With VLAN switched off, LA sends "1" even if another number is stored. The RADIUS profiles go
  // inside the network's section here, but beside it for LKLX.
  if (values.deviceFamily === WirelessFamily.LA) {
    const entry = {
      ...common,
      encryption: values.securityMode,
      password: values.password,
      vlan: (values.isVlanEnabled && vlan) || UNTAGGED_VLAN,
    };
    return { [kind]: { [bandKey]: [entry], ...range, ...radius } };
  }
  const profiles = buildSecurityProfiles(sources, bandKey);
  const entry = { ...common, security_profile: profiles.name, vlan: vlan || DEFAULT_LKLX_VLAN };
  return { [kind]: { [bandKey]: [entry], ...range }, security_profiles: profiles.list, ...radius };
}
