/*
 * Checks the rules of the device list that need no rendering: status messages and their order,
 * addresses, bulk updates, warnings before a deletion, and the grouping offered on a page. Most
 * cases are tables in which a row changes a few fields of a device that is otherwise ready for an
 * update.
 */
import { describe, expect, it } from "vitest";
import type { AutomationController } from "~/automation/project/controllerRows";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { compareNaturally } from "~/services/format/compareNaturally";
import { controllerConcern } from "./bulk-actions/DeleteControllersWarnings";
import { compareStatusMessages, getDeviceStatusMessage, parseRelativeMinutes } from "./columns/statusMessage";
import { getUpdatableDevices, isDeviceReadyForUpdate } from "./firmware/firmwareRules";
import { viewByOptions } from "./viewByOptions";

/**
 * The defaults describe a connected device with an update waiting, so each case states only what
 * differs from that.
 */
const device = (fields: object) =>
  ({ connectionState: "STATE1", isFirmwareUpdateAvailable: true, firmwareUpdateStatus: "NONE", ...fields }) as DeviceListItem;

describe("the status message", () => {
  // Half an hour past the third hour, so the time the test itself takes cannot tip the text to
  // another hour.
  const away = { connectionState: "STATE4", lastSeenTime: new Date(Date.now() - 3.5 * 3_600_000).toISOString() };

  // Several rows match two rules at once and so fix their order: configuration before absence,
  // absence before battery, battery before temperature.
  it.each([
    [{ ...away, isApplyingNewConfig: true }, "Applying new configuration"],
    [{ ...away, batteryHealth: "BAD" }, "Last seen 3 hours ago"],
    [{ ...away, hasNotificationsEnabled: true }, "Offline for 3 hours"],
    [{ ...away, lastSeenTime: "" }, "Offline"],
    [{ batteryHealth: "bad", triggeredAlarmCount: 1 }, "Battery needs attention"],
    [{ triggeredAlarmCount: 1 }, "1 temperature action has been activated"],
    [{ triggeredAlarmCount: 3 }, "3 temperature actions have been activated"],
    [{ connectionState: "STATE3" }, ""],
  ])("of %j is %j", (fields, message) => expect(getDeviceStatusMessage(device(fields), true)).toBe(message));

  // "a few seconds" starts like "an hour" but names no listed unit. "yesterday" contains "day",
  // yet has neither a leading "a" nor a number, so it gives 0 as well.
  it.each([
    ["a few seconds", 0],
    ["an hour", 60],
    ["3 days", 4320],
    ["2 months", 86_400],
    ["12 years", 6_307_200],
    ["yesterday", 0],
  ])("counts %s as %i minutes", (text, minutes) => expect(parseRelativeMinutes(text)).toBe(minutes));

  it("sorts by the time away, whatever the words", () => {
    const ordered = ["", "Battery needs attention", "Offline for 50 minutes", "Last seen 3 hours ago", "Offline for 1 day"];
    // Starting from the reversed list makes the sort do real work. The minutes are 0, 0, 50, 180
    // and 1440, so the first two are settled by the comparison of values.
    expect(ordered.toReversed().sort(compareStatusMessages)).toEqual(ordered);
  });
});

// The same comparator serves the IP address column; an empty address comes first.
it("sorts addresses by their numbers", () => {
  const ordered = ["", "10.0.0.9", "10.0.0.10", "10.0.2.1", "10.0.10.1", "192.168.1.1"];
  expect(ordered.toReversed().sort(compareNaturally)).toEqual(ordered);
});

describe("a bulk update", () => {
  // Being away from the connected state, an update waiting or in progress, a tripped state, an
  // Orrin type or the lack of an update each rules a device out on its own; a completed update
  // does not.
  it.each([
    [{ poe: { notifyPoe: true } }, true],
    [{ firmwareUpdateStatus: "COMPLETE" }, true],
    [{ firmwareUpdateStatus: "WAITING" }, false],
    [{ firmwareUpdateStatus: "IN-PROGRESS" }, false],
    [{ ocpState: "TRIPPED" }, false],
    [{ connectionState: "STATE3" }, false],
    [{ type: "ORRIN" }, false],
    [{ isFirmwareUpdateAvailable: false }, false],
  ])("takes %j: %s", (fields, isReady) => expect(isDeviceReadyForUpdate(device(fields))).toBe(isReady));

  // Of 250 ready devices, a missing limit and a limit of 0 both take 200, so 0 does not mean that
  // nothing may be updated.
  it.each([
    [undefined, 200],
    [0, 200],
    [100, 100],
  ])("with the limit %s takes %i", (limit, count) => expect(getUpdatableDevices(Array(250).fill(device({})), limit)).toHaveLength(count));
});

// `registered` always describes the primary controller's row, whichever device is deleted. The
// switch is not among the controllers, so it raises no concern even while disconnected.
it.each([
  { deleted: "primary", state: "STATE4", registered: true, concern: "primaryDisconnected" },
  { deleted: "primary", state: "STATE1", registered: false, concern: undefined },
  { deleted: "second", state: "STATE1", registered: true, concern: "secondaries" },
  { deleted: "second", state: "STATE1", registered: false, concern: "primaryUnregistered" },
  { deleted: "spare", state: "STATE1", registered: false, concern: "secondaries" },
  { deleted: "switch", state: "STATE4", registered: false, concern: undefined },
])("deleting $deleted ($state, project registered: $registered) warns of $concern", ({ deleted, state, registered, concern }) => {
  const controllers = [
    { deviceId: "primary", hasProject: true, registered, roomId: "rack", roomName: "Rack" },
    { deviceId: "second", roomId: "lounge", roomName: "Lounge" },
    { deviceId: "spare", roomId: "unassigned", roomName: "Unassigned" },
  ] as AutomationController[];
  expect(controllerConcern([device({ deviceId: deleted, connectionState: state })], controllers)).toBe(concern);
});

// The last path has both words outside the category's place, as a customer and a location might,
// and must not match.
it.each([
  ["/customers/a/b/categories/power/devices", true],
  ["/customers/a/b/categories/networking", true],
  ["/customers/a/b/categories/lighting", false],
  ["/customers/power/networking/devices", false],
])("%s groups by model and firmware: %s", (path, isOffered) => {
  expect(viewByOptions(path).some(({ id }) => id === "model-fw")).toBe(isOffered);
});
