/*
 * Checks the rules behind the cards as plain functions, without rendering a component: status
 * text, link to the local page, order of the cards and transmit power labels. Most cases are table
 * rows that name only the fields that matter, which `item` lays over a connected access point with
 * a template.
 */
import dayjs from "dayjs";
import { expect, it } from "vitest";
import type { AccessPointItem } from "../AccessPointItem";
import { controllersFirst } from "../accessPointRules";
import { formatTransmitPowerLabel, getTransmitOptions, transmitPowerDisplay } from "../radios/transmitPower";
import { localPageUrl } from "./AccessPointDeviceInfo";
import { accessPointStatus } from "./AccessPointStatusLine";

/**
 * The spread is shallow: `currentSettings: {}` replaces the whole default block and so removes
 * `hasTemplate`, and `metadata: {}` removes the capability flag. The cast lets incomplete items
 * through.
 */
const item = (fields: object) =>
  ({
    deviceFamily: "AX",
    connected: true,
    metadata: { isSsidManagementCapable: true },
    currentSettings: { hasTemplate: true },
    ...fields,
  }) as AccessPointItem;

// Rows with two conditions fix which one wins: the error beats the firmware update, an unsupported
// model beats it too, and the update beats the import. 80 hours are 3.3 days and count as 3.
it.each([
  [{}, undefined],
  [{ connected: false, connectionState: "STATE2" }, undefined],
  [{ connected: false, lastSeenTime: "2018-05-01" }, "Disconnected"],
  [{ connected: false, lastSeenTime: dayjs().subtract(80, "hour").format() }, "3 days disconnected"],
  [{ hasAllWapsError: true, isFirmwareUpdateAvailable: true }, "Error - please power cycle device"],
  [{ isFirmwareUpdateAvailable: true, currentSettings: {} }, "Firmware update required"],
  [{ currentSettings: {} }, "Import Required"],
  [{ metadata: {}, isFirmwareUpdateAvailable: true }, "Model not supported"],
  [{ deviceFamily: "ORB", metadata: { outdoors: true }, currentSettingsOrb: { afcPassed: false } }, "6GHz Disabled, AFC Required"],
  [{ deviceFamily: "ORB", metadata: {}, currentSettingsOrb: { afcPassed: false }, currentSettings: {} }, undefined],
])("the status of %j is %s", (fields, text) => expect(accessPointStatus(item(fields))?.text).toBe(text));

// The address must be an IP address with at most a port after it; a path, a host name or other
// trailing text gives no link. The family decides between http and https.
it.each([
  ["AX", "10.0.0.5", "http://10.0.0.5"],
  ["ORB", "10.0.0.5:8443", "https://10.0.0.5:8443"],
  ["AX", "10.0.0.5:80@evil.example", undefined],
  ["AX", "10.0.0.5/reset", undefined],
  ["AX", "evil.example", undefined],
  ["AX", undefined, undefined],
])("%s at %s links to %s", (deviceFamily, lanAddress, url) => expect(localPageUrl(item({ deviceFamily, lanAddress }))).toBe(url));

// Both controllers move ahead of "a", and the dedicated master goes before the access point whose
// role is master.
it("puts a later controller in front of an earlier one", () => {
  const items = [
    item({ name: "a" }),
    item({ name: "b", currentSettings: { role: "master" } }),
    item({ name: "c", isDedicatedMaster: true }),
  ];
  expect(controllersFirst(items).map(({ name }) => name)).toEqual(["c", "b", "a"]);
});

/**
 * The values are numbers, while the current powers below are texts, so a lookup has to match "23"
 * with 23.
 */
const presets = [
  { displayName: "High power", requestValue: 23 },
  { displayName: "Low", requestValue: 8 },
];

it.each([
  ["23", false, "High - 23 dBm"],
  ["23", true, "High power"],
  ["17", true, "Custom - 17 dBm"],
])("a power of %s (controlled: %s) reads %s", (currentTransmitPower, isORB, text) => {
  expect(formatTransmitPowerLabel({ currentTransmitPower, availableTransmitPowers: presets, includeValueForCustom: true, isORB })).toBe(
    text,
  );
});

// With no presets, the current power becomes the only option, so that the select still has a match
// for its value.
it("names no power of a model whose presets could not be read", () => {
  const currentSettings = { band5: { transmitPower: "25" } };
  const unread = item({ deviceFamily: "ORB", metadata: {}, currentSettings });
  expect(transmitPowerDisplay(unread, "band5")).toBe("25 dBm");
  expect(getTransmitOptions(unread, "band5", "25").transmitPowers).toEqual([{ displayName: "25 dBm", requestValue: "25" }]);
});

// At a preset power, AX offers the middle of 10, 9 and 8 as Custom. At 17, which is no preset,
// Custom carries the current value itself. QVA has no Custom entry while a preset is in use.
it.each([
  ["AX", "23", "9"],
  ["AX", "17", "17"],
  ["QVA", "17", "17"],
  ["QVA", "23", undefined],
])("%s at %s dBm offers %s as Custom", (deviceFamily, power, custom) => {
  const metadata = { band5: { available_transmit_power: { US: { STANDARD: presets } } } };
  const currentSettings = { band5: { customTransmitPower: ["10", "9", "8"].map((requestValue) => ({ requestValue })) } };
  const { transmitPowers } = getTransmitOptions(item({ deviceFamily, metadata, currentSettings }), "band5", power);
  expect(transmitPowers.find(({ displayName }) => displayName === "Custom")?.requestValue).toBe(custom);
});
