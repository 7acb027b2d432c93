import type { LegacyFormRegistry } from "../older/form/LegacyFormContext";
import { emailRegex, hostRegex, ipv4Regex } from "./patterns";

// Most checks pass an empty value (0 included): whether a field may stay empty is a rule of its own.
type FieldValue = string | number | boolean | null | undefined;

const MAX_PORT = 65_535;
const leadingInteger = (text: string) => Number.parseInt(text, 10);

export const isEmail = (value: FieldValue) => !value || emailRegex.test(String(value));

export const isInteger = (value: FieldValue) => Number.isInteger(Number(value)) && /^\s*[+-]?\d/.test(String(value));

export const isIpv4 = (value: FieldValue) => !value || ipv4Regex.test(String(value));

export function isHostOrIpv4(value: FieldValue) {
  if (!value) return true;
  return /^[\d.]+$/.test(String(value)) ? isIpv4(value) : hostRegex.test(String(value));
}

export function isInRange(value: FieldValue, { min, max }: { min: number; max: number }) {
  return !value || (min <= Number(value) && Number(value) <= max);
}

export const isNotBlank = (value: FieldValue) => Boolean(value) && String(value).trim() !== "";

export function isPortOrRange(value: FieldValue) {
  if (!value) return true;
  const text = String(value);
  const ports = text.includes("-") ? text.split("-", 2).map(leadingInteger) : [Number(text)];
  return ports.every((port) => port > 0 && port <= MAX_PORT);
}

export const isSsid = (value: FieldValue) => /^[ -~]{1,32}$/.test(String(value ?? ""));

export function isSubnetMask(value: FieldValue) {
  if (!value) return true;
  const octets = String(value).split(".").map(leadingInteger);
  if (octets.length !== 4 || !octets.every((octet) => octet >= 0 && octet <= 255)) return false;
  return /^1*0*$/.test(octets.map((octet) => octet.toString(2).padStart(8, "0")).join(""));
}

/**
 * The field's own entry is the one that may hold the value.
 * @unlinked No field has this rule.
 */
export function isUniqueInForm(value: unknown, args: { nameRegex?: RegExp } | undefined, form: Partial<LegacyFormRegistry>) {
  const rivals = Object.entries(form.inputs ?? {}).filter(([name]) => !args?.nameRegex || name.search(args.nameRegex) >= 0);
  return rivals.filter(([, input]) => input.value === value).length === 1;
}

// The user part ends before the path, or "//10.0.0.1/@example.com" would pass for a public host.
const URL_PARTS = /^(?:(?:https?|ftp):)?\/\/(?:[^\s/?#\\]+@)?(?<host>[^\s/?#:@]+)(?::\d{2,5})?(?:[/?#]\S*)?$/i;
const DOMAIN_NAME = /^(?:[a-z0-9\u00a1-\uffff](?:[\w\u00a1-\uffff-]{0,62}[a-z0-9\u00a1-\uffff])?\.)+[a-z\u00a1-\uffff]{2,}\.?$/i;
const PRIVATE_BLOCKS = /^(?:10|127|169\.254|192\.168|172\.(?:1[6-9]|2\d|3[01]))\./;

export function isPublicUrl(value: FieldValue) {
  const host = URL_PARTS.exec(String(value))?.groups?.host ?? "";
  if (!ipv4Regex.test(host)) return DOMAIN_NAME.test(host);
  const [first = 0, , , last = 0] = host.split(".").map(Number);
  return first >= 1 && first <= 223 && last >= 1 && last <= 254 && !PRIVATE_BLOCKS.test(host);
}
