import type { SecurityModes, SecurityOption } from "../site/AccessPointMetadata";

/** Its `requestValue` is the mode's code, in any case. */
export type SecurityModeOption = SecurityOption;

/** What a device says that its networks can do. */
export type WirelessMetaData = {
  clientIsolation?: { isPrivateDynamic?: boolean; isGuestDynamic?: boolean };
  securityModes?: SecurityModes;
};

/** Absent where the device does not say. */
export const canSetIsolation = (metaData: WirelessMetaData | undefined, isGuest: boolean) =>
  metaData?.clientIsolation?.[isGuest ? "isGuestDynamic" : "isPrivateDynamic"];

export const offeredModes = (metaData: WirelessMetaData | undefined, isGuest: boolean) =>
  (metaData?.securityModes?.[isGuest ? "guestSecurityModes" : "privateSecurityModes"] ?? []).filter(({ requestValue }) => requestValue);

export const DEFAULT_RADIUS_PORT = 1812;

export const MAX_PASSPHRASE_LENGTH = 63;

const PASSPHRASE_MODES = ["wpa2-psk", "wpa-psk-mixed", "wpa3-sae", "wpa3-sae-mixed"];
const RADIUS_MODES = ["wpa2", "wpa3", "wpa-mixed"];

const compact = (mode: string) => mode.toLowerCase().replace(/[- ]/g, "");

/** Devices spell one mode "WPA-PSK MIXED", "WPAPSKMIXED" or "wpa-psk-mixed". */
export const isSameMode = (one: string, other: string) => compact(one) === compact(other);

/** A device's code, however it is spelt, as the forms name the mode: "wpa-psk-mixed". */
export function toSecurityMode(code?: string) {
  if (!code) return "open";
  return [...PASSPHRASE_MODES, ...RADIUS_MODES].find((mode) => isSameMode(mode, code)) ?? code.toLowerCase();
}

const SPACED_CODES: Record<string, string> = {
  "wpa-psk-mixed": "WPA-PSK MIXED",
  "wpa-mixed": "WPA MIXED",
  "wpa3-sae-mixed": "WPA3-SAE MIXED",
};

/** A mode as an access point is told it: "WPA-PSK MIXED". */
export const toSecurityCode = (mode: string) => SPACED_CODES[mode] ?? mode.toUpperCase();

export const needsPassphrase = (mode: string) => PASSPHRASE_MODES.includes(toSecurityMode(mode));

export const needsRadius = (mode: string) => RADIUS_MODES.includes(toSecurityMode(mode));
