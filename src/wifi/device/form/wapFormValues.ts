/*
 * Translates between an access point's network record and the form's values, and checks those
 * values before a save. The form works with mode names, so the device's security codes are
 * converted in both directions. For a stored network the outgoing body starts from the record with
 * the form's values laid over it; for a new one it is built from the values, with the record
 * passed on only for the RADIUS settings.
 */
import { getChangedValues } from "~/ui/form/changedValues";
import { NO_CREDENTIALS, radiusSettings, relabelSecurity, storedRadius, type WapNetworkConfig } from "../access-point/WapNetworkConfig";
import { GUEST_OP_MODE } from "../access-point/wap.slice";
import { INTERFACES } from "../radios";
import { DEFAULT_RADIUS_PORT, MAX_PASSPHRASE_LENGTH, needsPassphrase, needsRadius, toSecurityCode, toSecurityMode } from "../securityModes";
import { type NetworkErrors, type NetworkTarget, verdictOn, type WirelessNetworkFormValues } from "./WirelessNetworkAdapter";

/** An empty record gives the defaults of a new network. */
export function transformToForm(config: WapNetworkConfig, { place, hasWiFi6 }: NetworkTarget): WirelessNetworkFormValues {
  // Relabelling comes first because a device may spell a code in its own way; the mode is derived
  // from the relabelled code.
  const securityMode = toSecurityMode(relabelSecurity(config.security, Boolean(place?.isGuest)));
  const radius = needsRadius(securityMode) ? storedRadius(config, hasWiFi6) : {};
  const { gatewayIp, subnetMask, startingIp, endingIp } = config;
  return {
    ssidName: config.ssid ?? "",
    enabled: (place?.isGuest ? config.guestEnabled : undefined) ?? config.enabled ?? true,
    broadcast: config.broadcastEnabled ?? true,
    clientIsolation: config.clientIsolation ?? false,
    securityMode,
    passphrase: (needsPassphrase(securityMode) && config.password) || "",
    radiusServer: radius.radiusServer ?? "",
    radiusPort: radius.radiusPort ?? DEFAULT_RADIUS_PORT,
    radiusSecret: radius.radiusSecret ?? "",
    fastRoaming: config.fastRoamingEnabled ?? true,
    wifi6: config.wifi6 ?? true,
    ofdm: config.ofdm ?? false,
    ...(place?.isGuest && { gatewayIp, subnetMask, startingIp, endingIp }),
    ...(!place && { radioOptions: "both" }),
  };
}

/** `shown` is what the form of a stored network started from: whatever still stands so goes back as it came. */
export function transformToApi(
  values: WirelessNetworkFormValues,
  config: WapNetworkConfig,
  { deviceId, place, hasWiFi6 }: NetworkTarget,
  shown: Partial<WirelessNetworkFormValues> = {},
) {
  const { ssidName: ssid, securityMode, radiusServer, radiusSecret, radioOptions = "both" } = values;
  const radius = { radiusServer, radiusPort: values.radiusPort || DEFAULT_RADIUS_PORT, radiusSecret };
  // Holds only what the chosen mode needs, so a passphrase typed before switching to a mode
  // without one is not sent along.
  const credentials = {
    ...(needsPassphrase(securityMode) && { password: values.passphrase }),
    ...(needsRadius(securityMode) && radiusSettings(radius, config, hasWiFi6)),
  };
  // A new network is described with other names than a stored one: `SSID` instead of `ssid`, and
  // "BOTH" as the interface for two radios.
  if (!place) {
    const { broadcast: broadcastEnabled, enabled, clientIsolation, fastRoaming: fastRoamingEnabled, ofdm, wifi6 } = values;
    return {
      ...{ deviceId, broadcastEnabled, enabled, clientIsolation, fastRoamingEnabled, ofdm, wifi6 },
      ...credentials,
      security: toSecurityCode(securityMode),
      SSID: ssid,
      interface: radioOptions === "both" ? "BOTH" : INTERFACES[radioOptions],
    };
  }

  const { message, metaData, ...stored } = config;
  const { isGuest, networkIndex } = place;
  const storedCode = relabelSecurity(stored.security, isGuest);
  // Compares modes, not codes, so two spellings of one mode count as no change and the relabelled
  // stored code goes back.
  const isModeKept = toSecurityMode(storedCode) === securityMode;
  // `enabled` has no fallback: left alone, it comes through `stored`, and a record that lacks it
  // does not gain it.
  const { broadcast = stored.broadcastEnabled, clientIsolation = stored.clientIsolation, enabled } = getChangedValues(values, shown);
  // Later entries win, so the order matters: after a change of mode `NO_CREDENTIALS` is laid over
  // the stored credentials, and the new ones over that. Fast roaming, `wifi6`, `ofdm` and the DHCP
  // range are not read from the values here; they pass through `stored`.
  const existing = {
    ...stored,
    ...(!isModeKept && NO_CREDENTIALS),
    ...credentials,
    ...{ deviceId, ssid, clientIsolation, broadcastEnabled: broadcast },
    ...(enabled !== undefined && { enabled, ...(isGuest && { guestEnabled: enabled }) }),
    security: isModeKept ? storedCode : toSecurityCode(securityMode),
    interface: stored.interface || INTERFACES[place.radio],
  };
  return isGuest ? { ...existing, opMode: GUEST_OP_MODE } : { ...existing, networkIndex };
}

const DOTTED_QUAD = /^(\d{1,3}\.){3}\d{1,3}$/;

export function validateNetwork(values: WirelessNetworkFormValues) {
  const { securityMode, passphrase } = values;
  const errors: NetworkErrors = {};
  if (needsPassphrase(securityMode)) {
    if (!passphrase) errors.passphrase = "Passphrase is required";
    else if (passphrase.length < 8 || passphrase.length > MAX_PASSPHRASE_LENGTH)
      errors.passphrase = "Passphrase must be between 8 and 63 characters";
  }
  if (needsRadius(securityMode)) {
    if (!values.radiusServer) errors.radiusServer = "RADIUS server is required";
    if (!values.radiusSecret) errors.radiusSecret = "RADIUS secret is required";
  }
  // Missing addresses pass, as only a guest network's form carries them. "10.0.0" fails for having
  // three groups instead of four.
  for (const field of ["gatewayIp", "startingIp", "endingIp"] as const) {
    const address = values[field];
    if (address && !DOTTED_QUAD.test(address)) errors[field] = "Invalid IP address format";
  }
  return verdictOn(values, errors);
}
