/*
 * Checks when a wireless interface counts as complete, by laying address and network fields
 * together in different mixes.
 */
import { expect, it } from "vitest";
import { type DeviceInterface, isComplete } from "./deviceInterface";

const address = { ipAddress: "10.0.0.9", subnetMask: "255.255.255.0", defaultGateway: "10.0.0.1", dnsServers: ["10.0.0.1"] };
const fixed = { enabled: true, dhcpEnabled: false, dnsStatic: true, ...address };
/**
 * A complete WPA2 network; the cases below blank or replace single fields by spreading over it.
 */
const joins = { apSsid: "Staff", apType: "WPA2", apKey: "pier-seven" };

// The last case lacks a network and still passes, because an interface that is off has no
// problems.
it.each<[string, Partial<DeviceInterface>, boolean]>([
  ["with a fixed address and no network", fixed, false],
  ["with a fixed address and no passphrase", { ...fixed, ...joins, apKey: "" }, false],
  ["with a fixed address in an open network", { ...fixed, ...joins, apType: "NONE", apKey: "" }, true],
  ["in a network of unknown security", { enabled: true, dhcpEnabled: true, apSsid: "Staff" }, false],
  ["that is off", { ...fixed, enabled: false }, true],
])("a wireless interface %s can be sent: %s", (_case, fields, canBeSent) => {
  expect(isComplete({ type: "wireless", ...fields })).toBe(canBeSent);
});
