/*
 * Checks the icon choice in a table, mostly where two rules compete for the same device.
 */
import { expect, it } from "vitest";
import { getDeviceIconName } from "./getDeviceIconName";

// The expected name comes first, then the arguments in order. The last row shows that types match
// by exact case.
it.each<[name: string, ...Parameters<typeof getDeviceIconName>]>([
  ["network-hubfound", "SWITCH", "Sorvent", false, "DISCOVERED"],
  ["network-hubfound-plus", "SWITCH", "", true, "DISCOVERED"],
  ["media-sorvent", "VOLTARO", "Sorvent", true, "VELMORA", true],
  ["power-device-ups", "VOLTARO", "", false, "VELMORA", true],
  ["power-device", "VOLTARO"],
  ["network-switch", "SWITCH", "", true, "VELMORA", true],
  ["network-hubfound", "switch"],
])("gives %s for a %s", (name, ...device) => expect(getDeviceIconName(...device)).toBe(name));
