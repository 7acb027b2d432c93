/*
 * Drives the schedule editor and the profile pages through the rendered app, against the test
 * service. Each test opens an address, works the form by its labels, and then checks the screen,
 * the schedules kept in `service.world`, or the bodies that were sent. Tests that need a special
 * schedule store it before they open the page, because the editor reads the list on opening. Where
 * the order of answers matters, `service.hold` keeps a request unanswered until the test calls
 * `release`.
 */
import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { profilesOf, schedulesOf, storeSchedule } from "~service/client-services/wirelessProfiles";
import { zoneWithId } from "~service/locations/timeZones.routes";
import { browserClocks, setBrowserClock } from "~test/clock";
import { answerDialog, HOME, openHousehold } from "~test/household";
import { openApp } from "~test/openApp";
import { controlTime } from "~test/render";
import { buttonReading, pressButton } from "~test/routers";
import { service } from "~test/service";
import type { WirelessSchedule } from "./WirelessSchedule";

const PATH = "/v1/wirelessprofiles/schedules";
const openBedtime = () => openHousehold("/network-controls/mia/edit-schedule/mia-bedtime/");
/**
 * Looks the schedule up afresh on each call, so calls before and after a save can be compared. The
 * cast hides that the result is undefined once the schedule is deleted.
 */
const bedtime = () => schedulesOf(service.world).get("mia-bedtime") as WirelessSchedule;
/**
 * Both groups have fields with the same labels, such as "Pause Time", so queries are limited to
 * one group. It waits because the editor has no draft until the time zones are read.
 */
const group = async (title: string) => within(await screen.findByLabelText(title));
/**
 * Sets the whole value in one change event, which replaces what the field held. Typing by key
 * would pass through unfinished times.
 */
const type = (field: HTMLElement, value: string) => fireEvent.change(field, { target: { value } });

it("keeps what was typed before the list answered, and creates the schedule", async () => {
  // A new schedule does not need the list for its draft, so the form can be filled in while this
  // answer is held. The answer must not reset the fields when it arrives.
  const release = service.hold(`GET ${PATH}`);
  const { user } = openHousehold("/network-controls/mia/add-schedule");
  await user.type(await screen.findByLabelText("Schedule Name"), "Homework");
  type((await group("Weekdays")).getByLabelText("Pause Time"), "12:05 AM");
  type((await group("Weekdays")).getByLabelText("Resume Time"), "11:30 PM");
  release();
  await pressButton(user, "Save");

  await screen.findByText("Profile Settings");
  await screen.findByText("12:05 AM");
  // A Map keeps the order of insertion, so the last value is the new schedule. 12:05 AM becomes 0
  // * 100 + 5 = 5, and 11:30 PM becomes 23 * 100 + 30 = 2330.
  expect([...schedulesOf(service.world).values()].at(-1)).toMatchObject({
    scheduleName: "Homework",
    timezone: zoneWithId(service.world.locations.get("underhill-home")?.timeZoneId)?.name,
    weekdays: { pauseTime: 5, resumeTime: 2330 },
  });
});

it.each(browserClocks)("in $zone at $now sends an untouched schedule back as it came", async (clock) => {
  setBrowserClock(clock);
  // 215 is padded to "0215" and shown as 02:15 AM. Many zones skip the hour from 2:00 to 3:00 when
  // summer time starts, so a conversion that leaned on the browser's own date could move these
  // times.
  const stored = { ...bedtime(), weekdays: { ...bedtime().weekdays, pauseTime: 215, resumeTime: 230 } };
  storeSchedule(service.world, stored);
  const { user } = openBedtime();
  expect((await group("Weekdays")).getByLabelText("Pause Time")).toHaveValue("02:15 AM");
  await pressButton(user, "Save");
  await screen.findByText("Profile Settings");
  const { scheduleName, timezone, weekdays, weekends } = stored;
  expect(bedtime()).toMatchObject({ scheduleName, timezone, weekdays, weekends });
});

it("is reached from the profile and sends the groups back whole", async () => {
  // The schedule starts switched off, so the body below also shows that saving other changes does
  // not switch it on.
  storeSchedule(service.world, { ...bedtime(), isEnabled: false });
  const { user } = openHousehold("/network-controls/mia/edit-profile");
  await user.click(await screen.findByLabelText("edit wireless schedule"));
  await screen.findByDisplayValue("Bedtime");
  const weekends = await group("Weekends");
  // One click flips a day, so Sunday goes off and Saturday comes on.
  await user.click(weekends.getByLabelText("Sunday"));
  await user.click(weekends.getByLabelText("Saturday"));
  await pressButton(user, "Save");
  await screen.findByText("Schedule updated successfully");
  // Neither the pause time nor its display text was touched. Both must still be sent, as a
  // schedule is written whole.
  const weekendsSent = { days: { saturday: true, sunday: false }, pauseTime: 2200, pauseTimeDisplay: "10:00 PM" };
  expect(service.bodies(`PUT ${PATH}`)).toMatchObject([{ items: [{ isEnabled: false, weekends: weekendsSent }] }]);
});

it("renames a schedule without weekends in a zone that is no longer listed, and keeps both so", async () => {
  // Destructuring leaves `weekends` out of the copy, so the stored schedule has no such key at
  // all.
  const { weekends, ...stored } = { ...bedtime(), timezone: "Antarctica/Troll" };
  schedulesOf(service.world).set("mia-bedtime", stored);
  const { user } = openHousehold("/network-controls/mia/edit-profile");
  await user.click(await screen.findByLabelText("edit wireless schedule"));
  await user.type(await screen.findByDisplayValue("Bedtime"), "s");
  // The editor shows the usual weekend group for the absent one, but switched off.
  expect(screen.getByLabelText("Enable Weekends")).not.toBeChecked();
  await pressButton(user, "Save");
  await screen.findByText("Schedule updated successfully");
  expect(bedtime()).toMatchObject({ scheduleName: "Bedtimes", timezone: "Antarctica/Troll", weekdays: stored.weekdays });
  // The group filled in for display must stay out of the draft, or a mere change of name would add
  // weekends to the schedule.
  expect(bedtime().weekends).toBeUndefined();
});

it("bars shared days, equal times and two groups that are off", async () => {
  const { user } = openBedtime();
  const [weekdays, weekends] = [await group("Weekdays"), await group("Weekends")];
  // Friday is now chosen in both groups. Each group shows the message, hence two of them.
  await user.click(weekends.getByLabelText("Friday"));
  expect(screen.getAllByText("Days cannot be shared by weekdays and weekends")).toHaveLength(2);
  expect(buttonReading("Save")).toBeDisabled();
  // Days count as shared only while both groups are on, so switching one off lifts the bar
  // although Friday stays chosen.
  await user.click(screen.getByLabelText("Enable Weekends"));
  expect(buttonReading("Save")).toBeEnabled();

  // 09:00 PM equals the pause time of this group. Moving the pause to 08:00 PM makes them 2000 and
  // 2100, which is valid again.
  type(weekdays.getByLabelText("Resume Time"), "09:00 PM");
  await weekdays.findByText("Pause time and resume time cannot match.");
  expect(buttonReading("Save")).toBeDisabled();
  type(weekdays.getByLabelText("Pause Time"), "08:00 PM");
  await waitFor(() => expect(buttonReading("Save")).toBeEnabled());

  // Weekends were switched off above, so now neither group is on.
  await user.click(screen.getByLabelText("Enable Weekdays"));
  expect(buttonReading("Save")).toBeDisabled();
});

it("bars a fourth schedule", async () => {
  // With the bedtime schedule these make three, which reaches the limit for a new one.
  for (const id of ["second", "third"]) storeSchedule(service.world, { ...bedtime(), wirelessScheduleId: id });
  openHousehold("/network-controls/mia/add-schedule");
  type(await screen.findByLabelText("Schedule Name"), "Fourth");
  await screen.findByText("Limited number of schedules has been reached");
  expect(buttonReading("Save")).toBeDisabled();
});

it("tells of a schedule that the profile does not have", async () => {
  // The schedule exists, but under another profile. The editor searches the list of the profile in
  // the address, so it finds nothing and has no draft to save.
  openHousehold("/network-controls/theo/edit-schedule/mia-bedtime/");
  await screen.findByText("The schedule could not be found. Please try again later.");
  expect(buttonReading("Save")).toBeDisabled();
});

it("deletes the schedule", async () => {
  const { user } = openBedtime();
  await user.click(await screen.findByText("Delete Schedule"));
  await answerDialog(user);
  await screen.findByText("Schedule successfully deleted");
  expect(bedtime()).toBeUndefined();
});

it("shows a new schedule in the profile that was opened while it was saved", async () => {
  // The user leaves while the creation is still unanswered. The profile page must show the
  // schedule once the answer comes, without being opened again.
  const release = service.hold(`POST ${PATH}`);
  const { user } = openHousehold("/network-controls/mia/add-schedule");
  type(await screen.findByLabelText("Schedule Name"), "Homework");
  await pressButton(user, "Save");
  await user.click(screen.getByLabelText("navigate back"));
  await screen.findByText("Profile Settings");
  release();
  expect(await screen.findByLabelText("Enable Homework")).toBeChecked();
});

it("returns to the profile so that one step back from there leads to the list", async () => {
  const { user } = openApp(`${HOME}/client-services/network-controls`);
  await user.click(await screen.findByLabelText("Edit Mia"));
  await user.click(await screen.findByLabelText("edit wireless schedule"));
  await screen.findByDisplayValue("Bedtime");
  await pressButton(user, "Save");
  await screen.findByDisplayValue("Mia");
  // If saving had added a new history entry for the profile, this step would lead back to the
  // editor instead of the list.
  history.back();
  expect(await screen.findByText("Wireless Device Profiles")).toBeVisible();
});

it("has the service pause the profile at night and resume it the next morning", () => {
  controlTime();
  // This is 20:00 on the clock in New York, the zone given to the schedule below.
  vi.setSystemTime(new Date("2027-01-08T20:00:00-05:00"));
  const { world } = service;
  storeSchedule(world, { ...bedtime(), timezone: "America/New_York" });
  const statusAfter = (minutes: number) => {
    world.clock.advance(minutes * 60_000);
    return profilesOf(world).get("mia")?.status;
  };
  // The steps add up: 20:59 is before the pause, 21:01 after it, 06:59 the next morning still
  // before the resume, and 07:01 after it.
  expect([59, 2, 598, 2].map(statusAfter)).toEqual(["RESUMED", "PAUSED", "PAUSED", "RESUMED"]);
});
