/*
 * Translates between an access point's network record and the values of the network form. In one
 * direction a stored record becomes starting toggles and security; in the other, the form's values
 * become the body for a new network or an edited one. Both bodies share the same common settings.
 * An edit also lays these over the stored record, so that fields the form doesn't set survive.
 */
import { radiusSettings, relabelSecurity, storedRadius, type WapNetworkConfig } from "../access-point/WapNetworkConfig";
import { chosenSecurity, type NetworkFields, type StoredNetwork, type StoredSecurity } from "../form-parts/networkFields";
import { INTERFACES, type NetworkPlace } from "../radios";
import { isSameMode, needsPassphrase, needsRadius, type SecurityModeOption, toSecurityCode } from "../securityModes";

type AccessPoint = { model?: string; hasWiFi6?: boolean };

/**
 * A device without a model counts as having more than one radio.
 */
export const hasOneRadio = ({ model = "" }: AccessPoint) => model.includes("QV-100-AP");

/** A new network starts with the first mode that has a password and works on both bands. */
export function startingSecurity(modes: SecurityModeOption[]): StoredSecurity {
  // A missing list of unsupported wireless modes counts the same as an empty one: the mode works
  // on that band.
  const suits = ({ isPasswordRequired, unsupportedWirelessModes: unsupported }: SecurityModeOption) =>
    isPasswordRequired && !unsupported?.band24?.length && !unsupported?.band5?.length;
  // Modes are held in lower case here, while requestValue may have capitals. If no offered mode
  // suits, the network starts open.
  return { mode: modes.find(suits)?.requestValue.toLowerCase() ?? "open" };
}

function wapSecurity(config: WapNetworkConfig, isGuest: boolean, { hasWiFi6 }: AccessPoint): StoredSecurity {
  // `||` makes an empty code count as "open" too, where `??` would let it through.
  const mode = relabelSecurity(config.security, isGuest)?.toLowerCase() || "open";
  // The password and the RADIUS data are passed on only if the mode uses them, so a leftover
  // password in an open network's record isn't shown.
  const { radiusServer: server, radiusPort: port, radiusSecret: secret } = storedRadius(config, hasWiFi6);
  return {
    mode,
    passphrase: needsPassphrase(mode) ? config.password : undefined,
    radius: needsRadius(mode) ? { server, port, secret } : undefined,
    dhcp: { gateway: config.gatewayIp, subnet: config.subnetMask, start: config.startingIp, end: config.endingIp },
  };
}

/** An empty record gives the defaults of a new network. */
export function shownNetwork(config: WapNetworkConfig, isGuest: boolean, accessPoint: AccessPoint): StoredNetwork {
  // These defaults replace undefined alone; a stored false stays false. clientIsolation and ofdm
  // have no default and may remain undefined.
  const { clientIsolation, wifi6 = true, ofdm, broadcastEnabled: broadcast = true, fastRoamingEnabled: fastRoaming = true } = config;
  // For a guest, guestEnabled decides before `enabled`: with guestEnabled false and enabled true
  // the toggle shows off. If neither has a value, it shows on.
  const status = (isGuest ? config.guestEnabled : undefined) ?? config.enabled ?? true;
  return {
    name: config.ssid,
    toggles: { status, broadcast, fastRoaming, clientIsolation, wifi6, ofdm },
    security: wapSecurity(config, isGuest, accessPoint),
  };
}

/** Of a toggle that has no value, `stored` keeps its own. */
const commonSettings = (values: NetworkFields, stored: WapNetworkConfig = {}): WapNetworkConfig => ({
  ssid: values.ssidName,
  security: toSecurityCode(values.securityMode),
  enabled: values.enabled ?? stored.enabled,
  broadcastEnabled: values.broadcastToggle ?? stored.broadcastEnabled,
  clientIsolation: values.clientIsolationToggle ?? stored.clientIsolation,
  fastRoamingEnabled: values.fastRoamingToggle ?? stored.fastRoamingEnabled,
  ofdm: values.ofdmToggle ?? stored.ofdm,
  wifi6: values.wifi6Toggle ?? stored.wifi6,
});

/**
 * Gives undefined when the chosen security has no RADIUS part, and spreading that into a body adds
 * nothing.
 */
function radiusOf(values: NetworkFields, stored: WapNetworkConfig, { hasWiFi6 }: AccessPoint) {
  const { radius } = chosenSecurity(values);
  return radius && radiusSettings({ radiusServer: radius.server, radiusPort: radius.port, radiusSecret: radius.secret }, stored, hasWiFi6);
}

export function newNetworkBody(values: NetworkFields, accessPoint: AccessPoint): WapNetworkConfig {
  const { mode, passphrase } = chosenSecurity(values);
  // A device with one radio gets 2.4GHz whatever the form says; others get the chosen radio, or
  // both if none was chosen.
  const choice = hasOneRadio(accessPoint) ? "radio_24" : (values.radioOptions ?? "both");
  // The order of the spreads matters: the mixed WPA3 code must come after the common settings to
  // replace the code they set. The choice "radio_5" is sent as "5GHz", and "both" as "BOTH".
  return {
    ...commonSettings(values),
    ...(mode === "wpa3-sae-mixed" && { security: "WPA3-SAE-MIXED" }),
    interface: choice === "both" ? "BOTH" : INTERFACES[choice],
    password: passphrase,
    ...radiusOf(values, {}, accessPoint),
  };
}

/**
 * Clears the credentials that the new mode doesn't use, so that they aren't carried over from the
 * old one. An open network loses both kinds, a passphrase mode loses the RADIUS data, and a RADIUS
 * mode loses the password. For a mode that is none of these, the record stays as it is.
 */
function withoutOtherModes(config: WapNetworkConfig, mode: string): WapNetworkConfig {
  const noRadius = { radiusServer: undefined, radiusPort: undefined, radiusSecret: undefined };
  if (mode === "open") return { ...config, ...noRadius, password: undefined };
  if (needsPassphrase(mode)) return { ...config, ...noRadius, radius: undefined };
  return needsRadius(mode) ? { ...config, password: undefined } : config;
}

export function editedNetworkBody(values: NetworkFields, config: WapNetworkConfig, place: NetworkPlace, accessPoint: AccessPoint) {
  // `message` and `metaData` come with the answer of a read and are left out of what is written.
  const { message, metaData, ...stored } = config;
  const { mode, passphrase, dhcp } = chosenSecurity(values);
  const storedCode = relabelSecurity(stored.security, place.isGuest);
  // A record without a security code counts as open, so saving an open network as open is no
  // change of mode.
  const isModeKept = isSameMode(mode, storedCode || "open");
  // Later entries win. A kept mode puts the stored code back over the one made from the form. An
  // undefined passphrase leaves the password as the first spread had it: the stored one if the
  // mode is kept. The address range works alike: with dhcp.start undefined, the stored startingIp
  // is sent again. The on/off value goes into both `enabled` and guestEnabled.
  return {
    ...(isModeKept ? stored : withoutOtherModes(stored, mode)),
    ...commonSettings(values, stored),
    ...(isModeKept && { security: storedCode }),
    ...(!place.isGuest && radiusOf(values, stored, accessPoint)),
    ...(passphrase !== undefined && { password: passphrase }),
    interface: INTERFACES[place.radio],
    guestEnabled: values.enabled ?? stored.guestEnabled,
    gatewayIp: dhcp.gateway ?? stored.gatewayIp,
    subnetMask: dhcp.subnet ?? stored.subnetMask,
    startingIp: dhcp.start ?? stored.startingIp,
    endingIp: dhcp.end ?? stored.endingIp,
  };
}
