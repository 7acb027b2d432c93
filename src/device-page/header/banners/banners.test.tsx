/*
 * Checks which banners the device header shows for a given device and site, in which order, and
 * what their actions do. Each test opens the header of a device from the simulated service, with
 * some fields overridden, and then looks at the rendered alerts. Tests that depend on durations
 * take control of the time first and move it on by hand. Changes to the service's world are made
 * before the header opens, so that its first reads already see them.
 */
import { screen, waitFor } from "@testing-library/react";
import { describe, expect, it } from "vitest";
import { locationActivityOf } from "~service/locations/locationHeader.routes";
import type { Device } from "~service/world";
import { openDeviceHeader } from "~test/deviceHeader";
import { controlTime, currentPath, passTime } from "~test/render";
import { service } from "~test/service";

/**
 * Takes the first piece of typography in each active alert. For a banner without a title that is
 * its content, which is why the battery pack row below expects a whole sentence.
 */
const titles = () =>
  [...document.querySelectorAll(".activeAlert")].map((banner) => banner.querySelector(".MuiTypography-root")?.textContent);
/**
 * Compares the complete list, so a missing, an additional or a misplaced banner fails the test. It
 * waits because some banners appear only after a request.
 */
const showsOnly = (...expected: string[]) => waitFor(() => expect(titles()).toEqual(expected));

const firmware = { hasFirmwareUpdate: true, updateType: "FIRMWARE" };
const SCAN = "Network Scan in Progress";
const TAKEOVER = "System Takeover in Progress";

// The rows share one busy site, and differ in what the device makes of it: a switch shows neither
// scan nor takeover, the controller shows the scan, and the hub shows both after its firmware
// offer.
it.each<[string, Partial<Device>, string[]]>([
  [
    "switch-1",
    { ...firmware, connectionState: "STATE4", firmwareUpdateStatus: "WAITING" },
    ["Device is disconnected from Velmora", "Device Firmware Update Queued"],
  ],
  ["switch-1", { ...firmware, firmwareUpdateStatus: "IN-PROGRESS" }, ["Device Firmware Update In Progress"]],
  ["hub-1", firmware, ["Device Firmware Update", SCAN, TAKEOVER]],
  ["controller-1", {}, [SCAN]],
  [
    "ups-1",
    { powerLost: true, safeVoltageValue: -2, hasBatteryCountMismatch: true },
    ["Voltaro UPS Alarm", "Voltaro Needs Attention", "A reduction in UPS Extended Battery Pack count has been detected."],
  ],
])("while the site is scanned and taken over, %s with %j shows %j", async (deviceId, fields, expected) => {
  Object.assign(locationActivityOf(service.world, "pier-7"), { isScanning: true, isTakeoverRunning: true });
  await openDeviceHeader(deviceId, fields);
  await showsOnly(...expected);
});

it.each([
  ["limited-camera", /Some features may not work/],
  ["spare-switch", /Please move to a location/],
])("offers %s a firmware update that can't be started", async (deviceId, text) => {
  await openDeviceHeader(deviceId, firmware);
  expect(screen.getByText(text)).toBeVisible();
  expect(screen.getByRole("button", { name: "Update" })).toBeDisabled();
});

it("leads to no input voltage from the inventory, where a unit has no such tab", async () => {
  // Without a location the device is opened in the inventory. The banner itself must still appear;
  // just its action is left out.
  await openDeviceHeader("ups-1", { safeVoltageValue: -2, locationId: undefined });
  expect(await screen.findByText(/^Please set the input voltage/)).toBeVisible();
  expect(screen.queryByText("Set Input Voltage")).toBeNull();
});

it("mutes a UPS, offering it again after a failure", async () => {
  controlTime();
  const { press } = await openDeviceHeader("ups-1", { powerLost: true });
  // Makes the service refuse the request until the returned function is called, so that the same
  // button can be tried under both conditions.
  const accept = service.refuse("PUT /v1/voltaro/upsalarmsettings");
  await press("Mute Alarm");
  await screen.findByText("Unable to update UPS alarm, please try again.");
  // The button is still busy when the error message appears, so time has to pass before it can be
  // pressed a second time.
  expect(screen.getByText("Muting...")).toBeDisabled();
  await passTime(1000);

  accept();
  await press("Mute Alarm");
  await showsOnly("Voltaro UPS Muted");
  // The confirmation closes by itself, and the alarm must not come back in its place.
  await passTime(3000);
  expect(titles()).toEqual([]);
});

it("leads to the input voltage from every tab but its own", async () => {
  controlTime();
  const { press, user } = await openDeviceHeader("ups-1", { safeVoltageValue: -2 });
  await press("Set Input Voltage");
  await waitFor(() => expect(currentPath()).toMatch(/ups-1\/configure$/));
  await passTime(1500);
  expect(screen.queryByText("Set Input Voltage")).toBeNull();
  // Returns to another tab with the same banner still mounted. The action has to be there again
  // and enabled, not stuck in the busy state of the first press.
  await user.click(screen.getByText("Details"));
  expect(await screen.findByText("Set Input Voltage")).toBeEnabled();
});

describe("a controller's system update", () => {
  it.each<[Partial<Device>, string]>([
    [{}, "Keystead Update"],
    [{ keysteadDetails: null }, "Keystead Update"],
    [{ firmwareUpdateStatus: "WAITING" }, "Controller Update Queued"],
    [{ firmwareUpdateStatus: "IN-PROGRESS", director: "locked" }, "Controller Update In Progress"],
    [{ director: "parsing" }, "The project is locked."],
  ])("with %j shows %s", async (fields, title) => {
    await openDeviceHeader("controller-1", { hasFirmwareUpdate: true, ...fields });
    await showsOnly(title);
  });

  it.each([
    ["COMPLETE", 30, 10_000, /^System update to version 4.0 completed successfully on \w+ \d+, \d{4} \d\d:\d\d [AP]M and was/],
    ["FAILED", 30, 30_000, /^System update to version 4.0 failed. Disk full.$/],
  ])("that ended %s %i s ago shows for %i ms, also where the browser's clock is ahead", async (status, seconds, shownForMs, text) => {
    controlTime();
    // Sets the service's clock back by ten minutes, which leaves the browser's ahead. The result
    // is 30 s old for the service but 630 s for the browser, so measuring with the wrong clock
    // would hide it.
    service.world.clock.advance(-600_000);
    const dateTime = new Date(service.world.clock.now() - seconds * 1000).toISOString();
    await openDeviceHeader("controller-1", { keysteadDetails: { update: { status, dateTime, version: "4.0", failReason: "DISK_FULL" } } });
    await screen.findByText(text);
    // Looks at both sides of the limit: a success is still visible after 8,000 ms and gone after
    // 10,000 ms, a failure after 28,000 ms and 30,000 ms.
    await passTime(shownForMs - 2000);
    expect(screen.getByText(text)).toBeVisible();
    await passTime(2000);
    expect(screen.queryByText(text)).toBeNull();
  });

  it("is no news after a minute", async () => {
    // One second past the limit. The device also has an update on offer, so the test can wait for
    // a banner that does appear instead of for nothing to happen.
    const update = { status: "COMPLETE", dateTime: new Date(Date.now() - 61_000).toISOString() };
    await openDeviceHeader("controller-1", { hasFirmwareUpdate: true, keysteadDetails: { update } });
    await showsOnly("Keystead Update");
  });
});
