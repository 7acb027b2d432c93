/*
 * Holds the form's checks of names, passphrases and guest addresses as plain functions without
 * state. The address checks build on one another: the ending IP goes through the starting IP's
 * check, which begins with the format, so the first problem found is the one reported.
 */
import { isIpv4, isNotBlank, isSubnetMask } from "~/ui/validators/validators";
import type { GuestDhcpRange } from "../SsidDetails";

// Each check answers what is wrong, or nothing. Whether a field may stay empty is the field's own rule.

export const GUEST_DHCP_DEFAULTS = {
  gatewayIp: "192.168.200.1",
  subnetMask: "255.255.255.0",
  startingIp: "192.168.200.100",
  endingIp: "192.168.200.200",
};

/**
 * Counted in UTF-8 bytes, not in characters.
 */
const MAX_SSID_BYTES = 32;

export function checkSsid(ssid: string) {
  if (!isNotBlank(ssid)) return "This field is required";
  if (new TextEncoder().encode(ssid).length > MAX_SSID_BYTES) return "Too long: accented letters and emoji count as several characters";
}

/** Of 64 characters it is not a passphrase but the key itself, in hexadecimal digits. */
export const isPassphraseTooLong = (passphrase: string) => passphrase.length > 63 && !/^[\da-f]{64}$/i.test(passphrase);

export const PASSPHRASE_TOO_LONG = "Use at most 63 characters, or 64 hexadecimal digits";

export function checkPassphrase(passphrase: string, shouldRestrictToAsciiCharacters: boolean) {
  // The class runs from space to tilde, the printable ASCII characters, so control characters are
  // refused too.
  if (shouldRestrictToAsciiCharacters && /[^ -~]/.test(passphrase)) return "Use ASCII characters only";
  if (passphrase.length < 8) return "Use at least 8 characters";
  if (isPassphraseTooLong(passphrase)) return PASSPHRASE_TOO_LONG;
}

export const checkAddress = (address: string) => (isIpv4(address) ? undefined : "Enter a valid IP address");

export const checkSubnetMask = (mask: string) => (isIpv4(mask) && isSubnetMask(mask) ? undefined : "Enter a valid subnet mask");

const toNumber = (address: string) => address.split(".").reduce((sum, octet) => sum * 256 + Number(octet), 0);
const isComplete = (address?: string): address is string => Boolean(address) && isIpv4(address);

const OUTSIDE_SUBNET = "Must be in the gateway's subnet";
export const BEFORE_START = "Must not come before the starting IP";

function isOutsideSubnet(address: string, { gatewayIp, subnetMask }: GuestDhcpRange) {
  // While one of the three is unfinished there is nothing to compare, so no subnet message
  // appears.
  if (!isComplete(address) || !isComplete(gatewayIp) || !isComplete(subnetMask)) return false;
  return ((toNumber(address) ^ toNumber(gatewayIp)) & toNumber(subnetMask)) !== 0;
}

export const isBeforeStart = (address: string, { startingIp }: GuestDhcpRange) =>
  isComplete(address) && isComplete(startingIp) && toNumber(address) < toNumber(startingIp);

export const checkStartingIp = (address: string, range: GuestDhcpRange) =>
  checkAddress(address) ?? (isOutsideSubnet(address, range) ? OUTSIDE_SUBNET : undefined);

export const checkEndingIp = (address: string, range: GuestDhcpRange) =>
  checkStartingIp(address, range) ?? (isBeforeStart(address, range) ? BEFORE_START : undefined);
