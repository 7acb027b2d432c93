import { expect, it } from "vitest";
import { getValidationMessage } from "./getValidationMessage";
import { anyHostField, dottedHostField, hostOf } from "./hostRules";
import {
  deviceNameRegex,
  dNumberRegex,
  emailWithTldRegex,
  macAddressRegex,
  numberRegex,
  objectNameRegex,
  portRegex,
  postalCodeRegex,
  verificationCodeRegex,
} from "./patterns";
import {
  isEmail,
  isHostOrIpv4,
  isInRange,
  isInteger,
  isIpv4,
  isNotBlank,
  isPortOrRange,
  isPublicUrl,
  isSsid,
  isSubnetMask,
  isUniqueInForm,
} from "./validators";

// biome-ignore format: a table
it.each([
  { check: isEmail, good: ["", "a.b+c@host", "o’neil@a-b.co"], bad: ["o'neil@a.co", "a@", "a@b..c", "a b@c.d"] },
  { check: isInteger, good: [42, 0, " 7 ", "-3", "4.0"], bad: ["", " ", "4.5", "4a", null, true] },
  { check: isIpv4, good: ["", "0.0.0.0", "255.199.10.1"], bad: ["1.2.3", "1.2.3.256", "01.2.3.4"] },
  { check: isHostOrIpv4, good: ["", "10.0.0.3", "my-nas.local"], bad: ["10.0.0.300", "localhost", "nas."] },
  { check: isNotBlank, good: ["a", "0", 1], bad: ["", "  ", 0, undefined] },
  { check: isPortOrRange, good: ["", 8080, "1-65535", "100-20", "1-2-x", "80.5"], bad: ["0", "65536", "-5", "10-", "1-65536", "80x"] },
  { check: isSsid, good: [" ", "~".repeat(32)], bad: ["", undefined, "a".repeat(33), "Café"] },
  { check: isSubnetMask, good: ["", "255.255.255.0", "255.255.128.0", "0.0.0.0"], bad: ["255.0.255.0", "255.255.255", "255.255.255.256", "255.255.1.0", "1.0.0.0", "255.255.255."] },
  {
    check: isPublicUrl,
    good: ["https://cam.example.com:8443/live?x#y", "//bücher.de.", "FTP://me:secret@8.8.8.8", "http://172.32.0.1", "http://a_b.example.com"],
    bad: ["", "example.com", "http://nas", "ws://example.com", "http://example.com:8", "http://example.com/a b", "http://-a.com", "http://192.168.1.5", "http://172.31.0.1", "http://127.0.0.1", "http://224.0.0.1", "http://8.8.8.255", "http://10.0.0.1/@example.com"],
  },
])("$check.name", ({ check, good, bad }) => {
  expect([...good, ...bad].filter((value) => check(value))).toEqual(good);
});

it("isInRange includes both ends and passes an empty value", () => {
  expect([0, "", 4, 5, "10", 11, "0", "x"].filter((value) => isInRange(value, { min: 5, max: 10 }))).toEqual([0, "", 5, "10"]);
});

it("isUniqueInForm compares the fields whose names match", () => {
  const form = { inputs: { port1: { value: "80" }, port2: { value: "443" }, note: { value: "80" } } };
  expect(isUniqueInForm("80", { nameRegex: /^port/g }, form)).toBe(true);
  expect(isUniqueInForm("80", undefined, form)).toBe(false);
});

it.each([
  { pattern: emailWithTldRegex, good: ["a@b.co", "a@b.c.museum"], bad: ["a@b", "a@b.c0"] },
  { pattern: portRegex, good: ["1", "9999", "64999", "65499", "65529", "65535"], bad: ["0", "080", "65536", "66000"] },
  { pattern: macAddressRegex, good: ["0a:1B:22:33:44:ff"], bad: ["0a-1B-22-33-44-ff", "0a:1B:22:33:44", "0g:1B:22:33:44:ff"] },
  { pattern: numberRegex, good: ["-1.5", "7"], bad: ["1.", ".5", "+1"] },
  { pattern: postalCodeRegex, good: ["28202", "M5H 2N2"], bad: ["2820", "SW1A 1AA"] },
  { pattern: verificationCodeRegex, good: ["123456", "123-456"], bad: ["12-3456", "1234567"] },
  { pattern: dNumberRegex, good: ["D12"], bad: ["D", "d12"] },
  { pattern: objectNameRegex, good: ["Rack_1 - a.b", "a".repeat(31)], bad: ["", "a".repeat(32), "a/b"] },
  { pattern: deviceNameRegex, good: ["Küche - 1", "a".repeat(31)], bad: ["", "-a", " a", "a/b", "a\\b", "a;", "'a", "a".repeat(32)] },
])("the pattern for $good.0", ({ pattern, good, bad }) => {
  expect([...good, ...bad].filter((text) => pattern.test(text))).toEqual(good);
});

it.each([
  ["pattern", "This is invalid"],
  ["required", "This is a required field"],
  ["maxLength", undefined],
])("words an error of type %s", (type, message) => expect(getValidationMessage({ type })).toBe(message));

// biome-ignore format: a table
it.each([
  { field: dottedHostField, good: ["10.0.0.1", "my printer.local", "https://example.com"], bad: ["router", "printer.local/", "a,b.local", "x;y 10.0.0.1"] },
  { field: anyHostField, good: ["router", "printer.local/"], bad: ["router,22", "$(x)"] },
])("a host's field takes $good", ({ field, good, bad }) => {
  expect([...good, ...bad].filter((text) => field.validation.validate(text) === true)).toEqual(good);
});

it.each([
  ["https://example.com:8443/start?at=1", "example.com"],
  ["http://[fe80::1]/", "fe80::1"],
  ["router", "router"],
])("%s is at %s", (address, host) => expect(hostOf(address)).toBe(host));

it("leaves the host of an address that is typed sign by sign", () => {
  expect([..."http://192.168.1.10"].reduce((typed, sign) => hostOf(typed + sign), "")).toBe("192.168.1.10");
});
