/*
 * Drives the older schedule pages through the whole app and checks both the screen and what the
 * test service has stored. `open` has to prepare the clocks, flag, widgets and schedules before
 * the app starts. The unit's clock runs at +09:00 while the browser stands in Los Angeles, so a
 * date taken from the browser would come out a day early. `service.refuse` returns a function that
 * ends the refusal, which lets a test go from failure to success on the same page.
 */
import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { schedulesOf } from "~service/power/schedules.routes";
import { configureTab, schedules } from "~service/widgetNodes";
import { browserClocks, setBrowserClock } from "~test/clock";
import { setFlags } from "~test/flags";
import { openApp } from "~test/openApp";
import { currentPath, passTime } from "~test/render";
import { changeDevice, service } from "~test/service";
import type { OutletSchedule } from "../outletSchedule";

const UNIT = "/customers/harbour/pier-7/device/pdu-1";
const WRITE = "PUT /v1/voltaro/schedules";
const CLOCK = "GET /v1/devices/timesettings";

/**
 * Days count from 1 for Sunday, so [6, 2] is Friday and Monday. They are out of order on purpose
 * of comparison: the list shows them as "Friday, Monday", just as stored.
 */
const weekly: OutletSchedule = {
  name: "Weekly",
  action: "RESET",
  targets: [2, 4],
  recurring: true,
  days: [6, 2],
  date: "2030/01/01",
  time: "19:05",
  enabled: false,
};
const once: OutletSchedule = { ...weekly, name: "Party", recurring: false, days: [], date: "2030/05/01", time: "00:30" };

/**
 * A function rather than a value, so that an assertion sees the service's state at that moment.
 */
const unit = () => schedulesOf(service.world, "pdu-1");
/**
 * Sets the whole text in one change event, without the half-typed values that typing would
 * produce.
 */
const enter = (label: string, value: string) => fireEvent.change(screen.getByLabelText(label), { target: { value } });

// Where the unit stands it is the next day already.
const LOS_ANGELES = { zone: "America/Los_Angeles", now: "2030-03-31T01:10:00Z" };

/**
 * With the defaults the unit shows 10:10 on March 31, while the browser's clock shows 18:10 on
 * March 30. Dates expected below follow the unit.
 */
function open(page: string, { list = [weekly, once], unitTime = "10:10", clock = LOS_ANGELES } = {}) {
  setBrowserClock(clock);
  // With the flag off, the widget shows the older list instead of the grid.
  setFlags({ voltaroSchedulesV2: false });
  changeDevice("pdu-1", { widgets: [configureTab(schedules)] });
  unit().schedules = list;
  service.answer(CLOCK, { currentTime: `2030-03-31T${unitTime}:00+09:00` });
  return openApp(`${UNIT}/${page}`);
}

it("lists the schedules, and a refused switch goes back and is not written later", async () => {
  const accept = service.refuse(WRITE);
  const { user } = open("configure");
  expect((await screen.findByText("Friday, Monday, 7:05 PM")).closest("a")).toHaveAttribute("href", `#${UNIT}/edit-schedule/0`);
  expect(screen.getByText("May 01, 2030 at 12:30 AM")).toBeVisible();
  await user.click(screen.getByLabelText("Weekly"));
  await screen.findByText("There was an issue updating schedule. Please try again.");
  expect(screen.getByLabelText("Weekly")).not.toBeChecked();

  // The refused switch of "Weekly" must leave nothing behind: the next write carries the change to
  // "Party" and no other.
  accept();
  await user.click(screen.getByLabelText("Party"));
  await screen.findByText("Schedule Updated");
  expect(unit().schedules).toEqual([weekly, { ...once, enabled: true }]);
});

// Sixteen schedules are the limit, so the cases lie on either side of it.
it.each([
  [15, 1],
  [16, 0],
])("with %i schedules has %i add button", async (length, buttons) => {
  open("configure", { list: Array.from({ length }, () => weekly) });
  await screen.findAllByText("Weekly");
  expect(screen.queryAllByText("Add New Schedule")).toHaveLength(buttons);
});

it("leads nowhere and switches nothing while the unit is offline", async () => {
  // Set before `open`, so the page is offline from its first render.
  changeDevice("pdu-1", { connectionState: "STATE3" });
  open("configure");
  expect((await screen.findByText("Weekly")).closest("a")).toBeNull();
  expect(screen.getByLabelText("Weekly")).toBeDisabled();
  expect(screen.getByText("Add New Schedule").closest("a")).not.toHaveAttribute("href");
});

// The proposal is the next half hour strictly after the unit's time: 10:30 gives 11:00, and 23:40
// runs over into midnight of the next day.
it.each([
  ["10:10", "03/31/30", "10:30 AM"],
  ["10:30", "03/31/30", "11:00 AM"],
  ["23:40", "04/01/30", "12:00 AM"],
])("at %s on the unit's clock proposes %s %s", async (unitTime, date, time) => {
  open("add-schedule", { unitTime });
  expect(await screen.findByLabelText("Schedule Date")).toHaveValue(date);
  expect(screen.getByLabelText("Schedule Time")).toHaveValue(time);
});

it("needs an outlet and a day, and stores tomorrow for a repeated time that has passed", async () => {
  const { user } = open("add-schedule");
  // Comes before the time is entered, because the day chips exist while repeating and a passed
  // time moves to tomorrow in that mode alone.
  await user.click(await screen.findByLabelText("Repeat"));
  enter("Schedule Name", "Dawn");
  enter("Schedule Time", "06:00 AM");
  await user.click(screen.getByLabelText("Tuesday"));
  // A day is chosen but no outlet, which is enough to keep Save disabled.
  expect(screen.getByText("Save")).toBeDisabled();
  await user.click(screen.getByLabelText("3 Pump"));
  // The second click on "Tuesday" unticks it, so now the outlets are there and the day is lacking.
  for (const label of ["1 Router", "Turn On", "Tuesday"]) await user.click(screen.getByLabelText(label));
  expect(screen.getByText("Save")).toBeDisabled();
  await user.click(screen.getByLabelText("Sunday"));
  await user.click(screen.getByText("Save"));
  await screen.findByText("Schedule Saved");
  // Targets keep the order of ticking, 3 before 1. At 10:10 the time 06:00 has passed, so the date
  // is April 1 instead of March 31.
  expect(unit().schedules[2]).toEqual({
    name: "Dawn",
    action: "TURN_ON",
    targets: [3, 1],
    recurring: true,
    days: [1],
    date: "2030/04/01",
    time: "06:00",
    enabled: true,
  });
  await waitFor(() => expect(currentPath()).toBe(`${UNIT}/configure`));
});

it("bounds a one-time schedule by the unit's clock, and writes it still switched off", async () => {
  const { user } = open("edit-schedule/0");
  await user.click(await screen.findByLabelText("Once"));
  // The stored date, January 1, lies before the unit's March 31, so it is judged as soon as the
  // frequency changes.
  expect(screen.getByText("Please enter a valid date.")).toBeVisible();
  expect(screen.getByText("Save")).toBeDisabled();

  const offered = () => within(screen.getByRole("listbox")).getAllByText(/^\d\d:\d\d/);
  enter("Schedule Date", "03/31/30");
  await user.click(screen.getByLabelText("Schedule Time"));
  // At 10:10 on the unit's current day, the first half hour still ahead is 10:30.
  expect(offered()[0]).toHaveTextContent("10:30 AM");
  enter("Schedule Date", "04/02/30");
  // A later day has no lower bound, so all 24 × 2 half hours are offered.
  expect(offered()).toHaveLength(48);

  // The message sent with the refusal is expected on screen in place of the form's general one.
  const accept = service.refuse(WRITE, 409, "The unit is busy.");
  await user.click(screen.getByText("Save"));
  await screen.findByText("The unit is busy.");
  accept();
  await user.click(screen.getByText("Save"));
  await screen.findByText("Schedule Saved");
  // The days stay stored although the schedule no longer repeats, and `enabled` is still false as
  // before.
  expect(unit().schedules).toEqual([{ ...weekly, recurring: false, date: "2030/04/02" }, once]);
});

it.each(browserClocks)("in $zone at $now saves $skipped as it came, and turns a weekly schedule into one for today", async (clock) => {
  // Brings the text into the stored form, with slashes in the date and the time split off at the
  // space.
  const [date, time] = clock.skipped.replaceAll("-", "/").split(" ");
  const stored = { ...once, date, time, enabled: true };
  // Leaves a weekly schedule without a date, so the form has to supply one for its pickers.
  const { date: _, ...undated } = weekly;
  const { user, goTo } = open("edit-schedule/0", { list: [stored, undated], clock });
  await user.click(await screen.findByText("Save"));
  await screen.findByText("Schedule Saved");
  // Saving an untouched form must change nothing: the time is stored as it came, and the supplied
  // date does not slip into the undated schedule.
  expect(unit().schedules).toEqual([stored, undated]);

  await goTo(`${UNIT}/edit-schedule/1`);
  await user.click(await screen.findByLabelText("Once"));
  await user.click(screen.getByText("Save"));
  // 19:05 is still ahead of the unit's 10:10, so the change to Once is valid for the same day,
  // March 31.
  await waitFor(() => expect(unit().schedules[1]).toEqual({ ...undated, recurring: false, date: "2030/03/31" }));
});

it("marks the unit's day in the calendar", async () => {
  const { user } = open("add-schedule");
  await user.click(await screen.findByLabelText("Schedule Date"));
  // The browser's own date is the 30th, so this fails if the calendar marks today by the browser.
  expect(screen.getByRole("gridcell", { current: "date" })).toHaveTextContent("31");
});

it("still saves over the right schedule after a refused deletion", async () => {
  const accept = service.refuse(WRITE);
  const { user } = open("edit-schedule/0");
  await user.click(await screen.findByText("Delete Schedule"));
  await user.click(await screen.findByText("Confirm"));
  await screen.findByText("Unable to delete schedule. Please try again.");
  accept();
  await user.click(screen.getByText("Save"));
  await screen.findByText("Schedule Saved");
  // An untouched schedule saved over itself leaves the list as it was; a wrong position would show
  // up as a changed or doubled entry.
  expect(unit().schedules).toEqual([weekly, once]);
});

it("has no Save after a deletion, and leaves five seconds later", async () => {
  const { user } = open("edit-schedule/0");
  await user.click(await screen.findByText("Delete Schedule"));
  await user.click(await screen.findByText("Confirm"));
  await screen.findByText("Schedule Deleted");
  expect(unit().schedules).toEqual([once]);
  expect(screen.getByText("Save")).toBeDisabled();
  // Slightly more than the five seconds that the form waits before it leaves.
  await passTime(5100);
  await waitFor(() => expect(currentPath()).toBe(`${UNIT}/configure`));
});

it.each(["add-schedule", "edit-schedule/0"])("%s: without the unit's clock it offers another try and the time settings", async (page) => {
  const { user } = open(page);
  // Follows `open`, which sets a working answer for the same clock request. Ending the refusal
  // lets the reload succeed.
  const mend = service.refuse(CLOCK);
  await screen.findByText("The time zone you have selected is not valid. Please select a new one.");
  expect(screen.getByRole("link", { name: "Reset Time Zone" })).toHaveAttribute("href", `#${UNIT}/configure-time-settings`);
  expect(screen.queryByText("Save")).toBeNull();
  mend();
  await user.click(screen.getByText("Reload"));
  await screen.findByText("Save");
});
