import type { SecurityOption } from "../site/AccessPointMetadata";
import { isAx7Family, WirelessFamily } from "../site/WirelessFamily";
import { type Band, type FormAccessPoint, isOnly6GHz } from "./networkBands";

export type SecurityOptionMap = Record<string, SecurityOption[] | undefined>;

export type SecurityRequirements = { hasRadiusServer: boolean; isPasswordRequired: boolean; shouldRestrictToAsciiCharacters: boolean };

/** A controller takes no RADIUS server, so it has no enterprise modes. */
export const ORB_SECURITY_MODES: SecurityOption[] = [
  { requestValue: "wpa23-mixed", displayName: "WPA2/WPA3-Mixed", isPasswordRequired: true, hasRadiusServer: false },
  { requestValue: "wpa3", displayName: "WPA3-SAE", isPasswordRequired: true, hasRadiusServer: false },
  { requestValue: "wpa2", displayName: "WPA2-PSK", isPasswordRequired: true, hasRadiusServer: false },
  { requestValue: "owe", displayName: "OWE", isPasswordRequired: false, hasRadiusServer: false },
  { requestValue: "none", displayName: "Open", isPasswordRequired: false, hasRadiusServer: false },
];

// 6 GHz admits nothing older than WPA3 and OWE. Only a controller can pair it with a mixed mode on the lower bands.
const AX7_MODES_WITH_6_GHZ = ["WPA3-SAE", "WPA3-ENTERPRISE", "OWE"];
const MODES_OF_6_GHZ_ALONE = [...AX7_MODES_WITH_6_GHZ, "wpa3", "owe"];
const MODES_WITH_6_GHZ = [...MODES_OF_6_GHZ_ALONE, "wpa23-mixed"];
/** Wi-Fi 6 models may still offer these, which a Wi-Fi 7 model in the same network could not take. */
const WITHHELD_FROM_AX7 = ["WEP", "WPA-PSK", "WPA-ENTERPRISE"];
const PREFERRED_MODES = ["WPA3-SAE", "wpa23-mixed", "WPA2-PSK", "psk2"];

export const findSecurityOption = (options: SecurityOption[], mode: string) =>
  options.find(({ requestValue }) => requestValue.toLowerCase() === mode.toLowerCase());

/**
 * By family, every mode that one of its access points offers: a stored mode stays on offer when a lesser model joins the site.
 * A controller needs no import; the other families offer nothing before one.
 */
export function buildSecurityOptionMap(
  devices: FormAccessPoint[],
  isGuestNetwork: boolean,
  hasCompletedImport: boolean,
): SecurityOptionMap {
  const map: SecurityOptionMap = {};
  for (const { deviceFamily, metadata } of devices) {
    if (deviceFamily === WirelessFamily.ORB) {
      map[deviceFamily] = ORB_SECURITY_MODES;
    } else if (deviceFamily && hasCompletedImport) {
      const known = map[deviceFamily] ?? [];
      const offers = metadata.wireless?.securityModes?.[isGuestNetwork ? "guestSecurityModes" : "privateSecurityModes"] ?? [];
      const further = offers.filter(({ requestValue }) => requestValue && !findSecurityOption(known, requestValue));
      if (further.length > 0) map[deviceFamily] = [...known, ...further];
    }
  }
  return map;
}

export function allowedSecurityOptions(map: SecurityOptionMap, family: string, bands: Band[], isInTarnelWifi6And7Split: boolean) {
  const options = map[family] ?? [];
  const among = (modes: string[]) => options.filter(({ requestValue }) => modes.includes(requestValue));
  if (isOnly6GHz(bands)) return among(MODES_OF_6_GHZ_ALONE);
  if (bands.includes("6GHz")) return among(isAx7Family(family) ? AX7_MODES_WITH_6_GHZ : MODES_WITH_6_GHZ);
  if (isAx7Family(family) && isInTarnelWifi6And7Split)
    return options.filter(({ requestValue }) => !WITHHELD_FROM_AX7.includes(requestValue));
  return options;
}

/** The mode of a stored network, where the options for it lack that: it can be kept, with the credentials that it has. */
export function unlistedMode(
  options: SecurityOption[],
  stored: Record<"securityMode" | "password" | "radiusServer", string>,
): SecurityOption[] {
  const { securityMode, password, radiusServer } = stored;
  if (findSecurityOption(options, securityMode)) return [];
  const needs = { isPasswordRequired: password !== "", hasRadiusServer: radiusServer !== "" };
  return [{ requestValue: securityMode, displayName: securityMode || "N/A", ...needs }];
}

/** A preferred mode if there is one; among equals one without a RADIUS server, then one with a passphrase. */
export function pickDefaultSecurityMode(options: SecurityOption[], preferredValues: string[]): SecurityOption | undefined {
  const isPreferred = ({ requestValue }: SecurityOption) => preferredValues.includes(requestValue);
  const position = (option: SecurityOption) => (isPreferred(option) ? preferredValues.indexOf(option.requestValue) : 999);
  const sorted = options.toSorted(
    (a, b) =>
      Number(Boolean(a.hasRadiusServer)) - Number(Boolean(b.hasRadiusServer)) ||
      Number(!a.isPasswordRequired) - Number(!b.isPasswordRequired) ||
      position(a) - position(b) ||
      a.requestValue.localeCompare(b.requestValue),
  );
  return sorted.find(isPreferred) ?? sorted.at(0);
}

/** The given mode as the options spell it, or else the preferred one. Nothing when there is no option. */
export const supportedSecurityMode = (options: SecurityOption[], mode: string) =>
  (findSecurityOption(options, mode) ?? pickDefaultSecurityMode(options, PREFERRED_MODES))?.requestValue;

export function getSecurityRequirements(options: SecurityOption[], mode: string, carriers: FormAccessPoint[]): SecurityRequirements {
  const chosen = options.find(({ requestValue }) => requestValue === mode);
  return {
    hasRadiusServer: Boolean(chosen?.hasRadiusServer),
    isPasswordRequired: Boolean(chosen?.isPasswordRequired),
    shouldRestrictToAsciiCharacters: carriers.some(({ deviceFamily, model }) => isAx7Family(deviceFamily) && model?.includes("R80")),
  };
}
