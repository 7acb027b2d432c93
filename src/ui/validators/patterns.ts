// The quotation mark in this set is U+2019, not the apostrophe.
const MAILBOX_AT_HOST = "[a-zA-Z0-9.!#$%&’*+/=?^_`{|}~-]+@[a-zA-Z0-9-]+(?:\\.[a-zA-Z0-9-]+)*";
const OCTET = "(?:25[0-5]|2[0-4]\\d|1\\d\\d|[1-9]?\\d)";

export const emailRegex = new RegExp(`^${MAILBOX_AT_HOST}$`);
export const emailWithTldRegex = new RegExp(`^${MAILBOX_AT_HOST}\\.[a-zA-Z]{1,63}$`);
export const ipv4Regex = new RegExp(`^${OCTET}(?:\\.${OCTET}){3}$`);
/** Looks at the end of the text only. */
export const hostRegex = /[a-zA-Z0-9.]\.[a-zA-Z0-9]+$/;
export const portRegex = /^(?:[1-9]\d{0,3}|[1-5]\d{4}|6[0-4]\d{3}|65[0-4]\d\d|655[0-2]\d|6553[0-5])$/;
export const macAddressRegex = /^[0-9a-fA-F]{2}(?::[0-9a-fA-F]{2}){5}$/;
export const numberRegex = /^-?\d+(?:\.\d+)?$/;
export const postalCodeRegex = /^[a-zA-Z0-9\s-]{5,7}$/;
export const verificationCodeRegex = /^\d{3}-?\d{3}$/;
export const dNumberRegex = /^D\d+$/;
/** @unlinked No field has this rule. */
export const objectNameRegex = /^[\w .-]{1,31}$/;
export const deviceNameRegex = /^(?![\s-])[^'";/\\]{1,31}$/;
