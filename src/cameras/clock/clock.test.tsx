/*
 * Tests the clock and reboot settings through the opened camera pages, against a test service that
 * records the bodies it receives. A test first prepares the stored camera and the browser's clock,
 * then opens a page, works its fields and checks what was sent. Several tests change the stored
 * camera after the page has read it, to show that a save starts from the fresh record. Others let
 * time pass, to show that a clock keeps running after it was set.
 */
import { screen, waitFor } from "@testing-library/react";
import { describe, expect, it, vi } from "vitest";
import { wallTimeIn } from "~/services/time-zones/siteClock";
import { formatUtcOffset } from "~/services/time-zones/timeZones";
import { cameraTime } from "~service/cameras/cameraClock.routes";
import { flagsOf } from "~service/outside/flags";
import { expectBodies, openCamera, setField, storedCamera } from "~test/cameras";
import { browserClocks, setBrowserClock } from "~test/clock";
import { controlTime, passTime } from "~test/render";
import { service } from "~test/service";
import { CameraTimeZones } from "./CameraTimeZones";

const TIME = "PUT /v1/oculin/timesettings";
const REBOOT = "POST /v1/oculin/autoreboot";
const deviceId = "camera-1";

it("lists 63 different zones from west to east, each labelled with its offset", () => {
  expect(new Set(CameraTimeZones.map(({ name }) => name)).size).toBe(63);
  // Offsets count westward, so west to east means falling numbers. The sort is stable and works on
  // a copy, so zones with equal offsets may stand in any order.
  expect(CameraTimeZones.toSorted((a, b) => b.offset - a.offset)).toEqual(CameraTimeZones);
  // An offset of 0 is falsy and so is left out of the label check.
  const mislabelled = CameraTimeZones.filter(({ offset, notes }) => offset && !notes.startsWith(`(GMT${formatUtcOffset(offset, "-")})`));
  expect(mislabelled).toEqual([]);
});

it("saves the zone of the older card at once", async () => {
  // With this flag off, the configure page shows the time zone select of the older card.
  flagsOf(service.world).oculinDateTime = false;
  openCamera("camera-1/configure");
  setField(await screen.findByLabelText("Time Zone"), "JST-9");
  await screen.findByText("Time settings updated");
  // `toEqual` allows no further fields: the older card must send neither a mode nor a time, or it
  // would set the clock along with the zone.
  expect(service.bodies(TIME)).toEqual([{ deviceId, name: "JST-9" }]);
  expect(screen.getByLabelText("Time Zone")).toHaveValue("JST-9");
});

it("sends no time for NTP, the typed one when set manually, and the computer's at the moment of saving", async () => {
  controlTime();
  const { user } = openCamera("camera-1/date-time-settings");
  // Waiting for the number of bodies makes sure that the last one belongs to this click and not to
  // an earlier save.
  const save = async (count: number) => {
    await waitFor(() => expect(screen.getByRole("button", { name: "Save" })).toBeEnabled());
    await user.click(screen.getByRole("button", { name: "Save" }));
    await waitFor(() => expect(service.bodies(TIME)).toHaveLength(count));
    return service.bodies(TIME).at(-1);
  };

  setField(await screen.findByLabelText("Time Format"), "24h");
  setField(screen.getByLabelText("Update Period"), 60);
  expect(await save(1)).not.toHaveProperty("currentTime");
  await screen.findByText("Settings updated");
  expect(storedCamera(deviceId).time).toMatchObject({ timeFormat: "24h", ntpSyncInterval: 60, name: "EST5EDT,M3.2.0,M11.1.0" });

  await user.click(screen.getByLabelText("Set manually"));
  await user.click(screen.getByRole("spinbutton", { name: "Year" }));
  await user.keyboard("2032");
  // Only the year was typed. The rest comes from the running clock, so the pattern checks no more
  // than its form.
  expect(await save(2)).toMatchObject({ currentTime: expect.stringMatching(/^2032-\d\d-\d\d \d\d:\d\d$/), manual: {}, pc: {} });

  await user.click(screen.getByLabelText("Synchronize with computer time"));
  // The clock moves after the mode was chosen, so a time taken at the choice would show up as
  // wrong. 16:30 UTC is 12:30 in the camera's zone, which is 4 hours behind in July.
  vi.setSystemTime(new Date("2030-07-15T16:30:00Z"));
  // A refused request is still recorded, so `save(3)` gets its body before the failure message is
  // awaited.
  service.refuse(TIME);
  expect(await save(3)).toMatchObject({ synchronizeType: "PC", currentTime: "2030-07-15 12:30" });
  await screen.findByText("Update failed");
});

describe.each(browserClocks)("from $zone at $now", (clock) => {
  // Opens the page and hands back the function that saves, so that a test can look at the fields
  // in between.
  const openSettings = async () => {
    const { user } = openCamera("camera-1/date-time-settings");
    await screen.findByLabelText("Time Zones");
    return async () => {
      await user.click(screen.getByRole("button", { name: "Save" }));
      await screen.findByText("Settings updated");
      return service.bodies(TIME)[0];
    };
  };

  it("gives an Eastern camera the present Eastern time", async () => {
    setBrowserClock(clock);
    storedCamera(deviceId).time.synchronizeType = "PC";
    const save = await openSettings();
    expect(await save()).toMatchObject({ currentTime: wallTimeIn("America/New_York")?.format("YYYY-MM-DD HH:mm") });
    // The body alone doesn't show that the time was understood, so the camera's own clock in the
    // service is compared as well.
    expect(cameraTime(service.world, deviceId)).toBe(wallTimeIn("America/New_York")?.format("YYYY-MM-DD HH:mm"));
  });

  it("leaves a time alone that the browser's clock skips, and the camera's outdated zone", async () => {
    setBrowserClock(clock);
    const stored = { ...storedCamera(deviceId).time, synchronizeType: "manually", name: "BRT3BRST,M10.3.0/0,M2.3.0/0" };
    // The skipped time falls into the hour that the browser's zone leaves out in spring. Passing
    // it through a local `Date` would shift it, so the hours must still read 02 and the body must
    // repeat the time unchanged.
    service.answer("GET /v1/oculin/timesettings", { ...stored, currentTime: clock.skipped });
    const save = await openSettings();
    expect(screen.getByRole("spinbutton", { name: "Hours" })).toHaveTextContent("02");
    expect(await save()).toMatchObject({ ...stored, currentTime: clock.skipped });
  });
});

// The text box is awaited first, since a missing field proves nothing before the form is there.
it("offers a recorder no update period", async () => {
  openCamera("recorder-1/date-time-settings");
  await screen.findByRole("textbox", { name: "NTP Server" });
  expect(screen.queryByLabelText("Update Period")).toBeNull();
});

it("saves a typed reboot time once, and lets an immediate save carry a waiting one along", async () => {
  controlTime();
  openCamera("camera-1/configure");
  const time = await screen.findByLabelText("Time");
  // The day changes in the store after the card has read it. "friday" in the body shows that the
  // save merges into a fresh read and not into the values on screen.
  storedCamera(deviceId).reboot.day = "friday";
  // Both times are typed within the quiet second, so the second replaces the first and one post
  // goes out with 04:01.
  for (const typed of ["04:00", "04:01"]) setField(time, typed);
  await passTime(1000);
  const first = { deviceId, day: "friday", time: "04:01", enabled: true };
  await expectBodies(REBOOT, first);

  setField(time, "05:00");
  // The day saves at once and takes the waiting 05:00 along. The 2 seconds that follow would
  // reveal a second post if the timer were still running.
  setField(screen.getByLabelText("Day"), "everyday");
  await passTime(2000);
  await expectBodies(REBOOT, first, { deviceId, day: "everyday", time: "05:00", enabled: true });
});

it("turns no reboot on that the camera doesn't tell of", async () => {
  // An empty answer goes through the defaults of the query, where `enabled` becomes false.
  service.answer("GET /v1/oculin/autoreboot", {});
  openCamera("camera-1/configure");
  expect(await screen.findByRole("switch", { name: "Scheduled Reboot" })).not.toBeChecked();
});

it("offers no reboot controls before the schedule is read, and keeps the user's value after a failed save", async () => {
  // `refuse` returns the function that lifts the refusal again, which lets Reload succeed later
  // on.
  const mend = service.refuse("GET /v1/oculin/autoreboot");
  const { user } = openCamera("recorder-1/configure");
  await screen.findByText("Unable to obtain reboot time");
  expect(screen.queryByRole("switch", { name: "Scheduled Reboot" })).toBeNull();

  mend();
  service.refuse(REBOOT);
  await user.click(screen.getByRole("button", { name: "Reload" }));
  await user.click(await screen.findByRole("switch", { name: "Scheduled Reboot" }));
  await screen.findByText("Unable to update reboot time");
  // The click turned the schedule off. The day is still disabled after the refused post, so the
  // user's value was not rolled back.
  expect(screen.getByLabelText("Day")).toBeDisabled();
});

it("does not set a hand-set clock back when only the format is saved", async () => {
  storedCamera(deviceId).time.synchronizeType = "manually";
  const { user } = openCamera("camera-1/date-time-settings");
  setField(await screen.findByLabelText("Time Format"), "24h");
  // The answer changes after the page was read. Sending the time from the opening of the page
  // would set the clock back, so the body must hold the 13:00 of the later read.
  service.answer("GET /v1/oculin/timesettings", { ...storedCamera(deviceId).time, currentTime: "2040-01-01 13:00" });
  await user.click(screen.getByRole("button", { name: "Save" }));
  await screen.findByText("Settings updated");
  expect(service.bodies(TIME)).toMatchObject([{ timeFormat: "24h", currentTime: "2040-01-01 13:00" }]);
});

it("sends no time to a clock that is set in a way of its own", async () => {
  // "GPS" is none of `TIME_MODES`. Such a mode must survive a save of another field, and no time
  // may go with it.
  const stored = { ...storedCamera(deviceId).time, synchronizeType: "GPS" };
  service.answer("GET /v1/oculin/timesettings", { ...stored, currentTime: "2040-01-01 13:00" });
  const { user } = openCamera("camera-1/date-time-settings");
  setField(await screen.findByLabelText("Time Format"), "24h");
  await user.click(screen.getByRole("button", { name: "Save" }));
  await waitFor(() => expect(service.bodies(TIME)).toMatchObject([{ synchronizeType: "GPS", timeFormat: "24h" }]));
  expect(service.bodies(TIME)[0]).not.toHaveProperty("currentTime");
});

it("keeps what a colleague has saved since, and takes back an own change", async () => {
  const { user } = openCamera("camera-1/date-time-settings");
  setField(await screen.findByLabelText("Time Format"), "24h");
  // The colleague's save lands while the user's format is already changed but not yet sent.
  Object.assign(storedCamera(deviceId).time, { ntpServer: "time.quay.example", name: "JST-9" });
  // The first round saves the change and the second takes it back. Both must carry the colleague's
  // server and zone, though the page was opened before those were stored.
  for (const [index, timeFormat] of ["24h", "12h"].entries()) {
    setField(screen.getByLabelText("Time Format"), timeFormat);
    await user.click(screen.getByRole("button", { name: "Save" }));
    await waitFor(() => expect(service.bodies(TIME)).toHaveLength(index + 1));
    expect(service.bodies(TIME).at(-1)).toMatchObject({ timeFormat, ntpServer: "time.quay.example", name: "JST-9" });
    // The next round must not set the field before it is enabled again.
    await waitFor(() => expect(screen.getByLabelText("Time Format")).toBeEnabled());
  }
});

// In the second row "0215" fills the month and then the day. On the way the date is 31 February,
// which must not spoil the final 15 February.
it.each([
  { first: "its year was set by hand", mode: "Set manually", part: "Year", typed: "2032", expected: "2032-01-31 09:10" },
  { first: "a date in a shorter month was typed", mode: "Set manually", part: "Month", typed: "0215", expected: "2026-02-15 09:10" },
  { first: "it was told to follow NTP", mode: "Synchronize with NTP Server", expected: "2026-01-31 12:11" },
])("keeps the clock going after $first, while the camera still reports the old time", async ({ mode, part, typed = "", expected }) => {
  setBrowserClock({ zone: "America/New_York", now: "2026-01-31T17:10:40Z" });
  service.pace.reportSeconds = 60;
  // It is 12:10 in New York, but this clock is 3 hours slow and shows 09:10. So a clock set by
  // hand goes on from 09:10, while one that follows NTP jumps to the right time, 12:11 after 40
  // seconds.
  storedCamera(deviceId).clockErrorMs = -3 * 3_600_000;
  const { user } = openCamera("camera-1/date-time-settings");
  await screen.findByLabelText("Time Zones");
  await user.click(screen.getByLabelText(mode));
  if (part) {
    await user.click(screen.getByRole("spinbutton", { name: part }));
    await user.keyboard(typed);
  }
  await user.click(screen.getByRole("button", { name: "Save" }));
  await screen.findByText("Settings updated");

  // 40 seconds are less than the 60 of `reportSeconds`, so the second save can't rely on the time
  // that the camera reports.
  await passTime(40_000);
  await user.click(screen.getByLabelText("Set manually"));
  await user.click(screen.getByRole("button", { name: "Save" }));
  await waitFor(() => expect(service.bodies(TIME)).toHaveLength(2));
  expect(service.bodies(TIME)[1]).toMatchObject({ synchronizeType: "manually", currentTime: expected });
});

it("keeps the second of two times that were set by hand, also when the first one is a minute old", async () => {
  setBrowserClock({ zone: "America/New_York", now: "2026-01-14T17:10:40Z" });
  service.pace.reportSeconds = 45;
  const { user } = openCamera("camera-1/date-time-settings");
  await user.click(await screen.findByLabelText("Set manually"));
  const save = async (count: number) => {
    await user.click(screen.getByRole("button", { name: "Save" }));
    await waitFor(() => expect(service.bodies(TIME)).toHaveLength(count));
    // By the third save the first setting is about 64 seconds old and the second about 32, on
    // either side of the 45 above. When the first one ends, the second must stay in force.
    await passTime(32_000);
  };
  for (const [index, year] of ["2031", "2032"].entries()) {
    await user.click(screen.getByRole("spinbutton", { name: "Year" }));
    await user.keyboard(year);
    await save(index + 1);
  }
  setField(screen.getByLabelText("Time Format"), "24h");
  await save(3);
  // The third save changes the format alone, yet carries a time because the mode is still manual.
  // A year other than 2032 would mean that the second setting was lost.
  expect(service.bodies(TIME)[2]).toMatchObject({ timeFormat: "24h", currentTime: expect.stringMatching(/^2032-/) });
});

it("sends no time that the calendar lacks, and none that was given up with its mode", async () => {
  setBrowserClock({ zone: "America/New_York", now: "2026-11-14T17:10:40Z" });
  const { user } = openCamera("camera-1/date-time-settings");
  await user.click(await screen.findByLabelText("Set manually"));
  await user.click(screen.getByRole("spinbutton", { name: "Day" }));
  // November has 30 days, so the date is invalid. The field keeps the typed 31 for the user to
  // correct, and no request goes out.
  await user.keyboard("31");
  await user.click(screen.getByRole("button", { name: "Save" }));
  await screen.findByText("Please enter a valid date");
  expect(screen.getByRole("spinbutton", { name: "Day" })).toHaveTextContent("31");
  expect(service.bodies(TIME)).toEqual([]);

  // Once the mode is NTP the invalid date no longer matters and must not block the save.
  await user.click(screen.getByLabelText("Synchronize with NTP Server"));
  await user.click(screen.getByRole("button", { name: "Save" }));
  await screen.findByText("Settings updated");
  expect(storedCamera(deviceId).time.synchronizeType).toBe("NTP");
});

it("gives the camera the wall time that was typed before it was told to follow NTP", async () => {
  // Browser and camera are 8 hours apart: 18:10 in Berlin is 10:10 on the camera. A typed 04:30
  // means the camera's wall time and must arrive without conversion.
  setBrowserClock({ zone: "Europe/Berlin", now: "2026-01-14T17:10:40Z" });
  storedCamera(deviceId).time.name = "MST7MDT,M3.2.0,M11.1.0";
  const { user } = openCamera("camera-1/date-time-settings");
  await user.click(await screen.findByLabelText("Set manually"));
  await user.click(screen.getByRole("spinbutton", { name: "Hours" }));
  // The four digits fill the hours and run on into the minutes.
  await user.keyboard("0430");
  // The first round saves with NTP, the second goes back to manual without typing again, so 04:30
  // must have outlasted the first save.
  for (const [index, mode] of ["Synchronize with NTP Server", "Set manually"].entries()) {
    await user.click(screen.getByLabelText(mode));
    await user.click(screen.getByRole("button", { name: "Save" }));
    await waitFor(() => expect(service.bodies(TIME)).toHaveLength(index + 1));
    await screen.findByText("Settings updated");
    await waitFor(() => expect(screen.getByRole("button", { name: "Save" })).toBeEnabled());
  }
  expect(service.bodies(TIME)[1]).toMatchObject({ synchronizeType: "manually", currentTime: "2026-01-14 04:30" });
});

it("starts a time that is set by hand from the clock of the zone that was just saved", async () => {
  setBrowserClock({ zone: "America/New_York", now: "2026-01-14T17:10:40Z" });
  const { user } = openCamera("camera-1/date-time-settings");
  setField(await screen.findByLabelText("Time Zones"), "JST-9");
  await user.click(screen.getByRole("button", { name: "Save" }));
  await screen.findByText("Settings updated");
  await user.click(screen.getByLabelText("Set manually"));
  // 17:10 UTC is 02:10 on the 15th in a zone 9 hours ahead. New York would show 12 on the 14th.
  expect(screen.getByRole("spinbutton", { name: "Day" })).toHaveTextContent("15");
  expect(screen.getByRole("spinbutton", { name: "Hours" })).toHaveTextContent("02");
});
