/*
 * Checks the field rules at their limits: the passphrase's length, the name's size in bytes, and a
 * guest range against its start and the gateway's subnet.
 */
import { expect, it } from "vitest";
import { checkEndingIp, checkPassphrase, checkSsid, GUEST_DHCP_DEFAULTS } from "./fieldRules";

// Of 64 characters only hexadecimal digits pass: sixteen times "aF09" does, 64 times "x" doesn't.
it.each([
  { passphrase: "x".repeat(7), isValid: false },
  { passphrase: "ä".repeat(8), isValid: true },
  { passphrase: "x".repeat(63), isValid: true },
  { passphrase: "x".repeat(64), isValid: false },
  { passphrase: "aF09".repeat(16), isValid: true },
])("passphrase $passphrase", ({ passphrase, isValid }) => expect(!checkPassphrase(passphrase, false)).toBe(isValid));

// "é" takes two bytes in UTF-8, so 16 of them fill the 32 bytes and 17 make 34.
it.each([
  { ssid: " ", isValid: false },
  { ssid: "x".repeat(32), isValid: true },
  { ssid: "é".repeat(16), isValid: true },
  { ssid: "é".repeat(17), isValid: false },
])("name $ssid", ({ ssid, isValid }) => expect(!checkSsid(ssid)).toBe(isValid));

// An end equal to the start is a valid range of one address.
it.each([
  { address: "192.168.200.100", message: undefined },
  { address: "192.168.200.99", message: "Must not come before the starting IP" },
  { address: "192.168.201.200", message: "Must be in the gateway's subnet" },
  { address: "192.168.200", message: "Enter a valid IP address" },
])("a guest range that ends at $address", ({ address, message }) => expect(checkEndingIp(address, GUEST_DHCP_DEFAULTS)).toBe(message));
