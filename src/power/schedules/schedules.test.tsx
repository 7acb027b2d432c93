/*
 * Drives the schedules grid through the whole app and checks what reaches the simulated unit. All
 * but the last test start with openGrid, which puts a list at the unit and waits until the page
 * shows it. They then act on rows by position and compare the unit's list, the bodies of the PUTs
 * or the text on screen. Where a test assigns unit().schedules after opening, it plays a colleague
 * whose change the page has not read.
 */
import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { deviceTime } from "~service/devices/timeSettings.routes";
import { outletsOf } from "~service/power/outlets";
import { schedulesOf } from "~service/power/schedules.routes";
import { configureTab, schedules } from "~service/widgetNodes";
import { browserClocks, setBrowserClock } from "~test/clock";
import { setFlags } from "~test/flags";
import { columnTexts, gridRow } from "~test/grid";
import { openApp } from "~test/openApp";
import { passTime } from "~test/render";
import { changeDevice, service } from "~test/service";
import type { OutletSchedule } from "./outletSchedule";

const WRITE = "PUT /v1/voltaro/schedules";

/**
 * Name and time are all that differ between schedules made here, so two with the same name and
 * time are equal in every field.
 */
const weekly = (name: string, time: string): OutletSchedule => ({
  name,
  time,
  action: "RESET",
  targets: [2],
  recurring: true,
  days: [1, 7],
  enabled: true,
});
const [first, second, third] = [weekly("First", "07:30"), weekly("Second", "08:30"), weekly("Third", "09:30")];

const unit = () => schedulesOf(service.world, "pdu-1");
const confirmButton = () => document.getElementById("DeleteSchedulePackDialog__submitBtn") as HTMLElement;
const dialog = () => within(screen.getByRole("dialog"));

// At the unit, in New York, it is 23:10 on Tuesday, January 13th.
const EVENING = { zone: "Asia/Kolkata", now: "2026-01-14T04:10:00Z" };

/**
 * Clock, list and widgets are set before the app opens, so that its first read finds them. The
 * wait is for the first schedule's name or, with an empty list, for the button that adds one. The
 * default browser clock is already at 09:40 on Wednesday the 14th while the unit is still on
 * Tuesday, so a mix-up of the two days shows.
 */
async function openGrid(list: OutletSchedule[], { phone = false, clock = EVENING } = {}) {
  setBrowserClock(clock);
  unit().schedules = list;
  changeDevice("pdu-1", { widgets: [configureTab(schedules)] });
  const { user } = openApp("/customers/harbour/pier-7/device/pdu-1/configure", { phone });
  await screen.findByText(list[0]?.name ?? "Add New Schedule");

  // The position counts from 0, whereas the number shown in the grid counts from 1.
  async function act(position: number, action: string) {
    await user.click(within(gridRow(position)).getByLabelText(/^more$/i));
    await user.click(await screen.findByText(action));
  }

  // A click on a disabled button would do nothing, so this waits until the dialog can be
  // confirmed.
  async function confirm() {
    await waitFor(() => expect(confirmButton()).toBeEnabled());
    await user.click(confirmButton());
  }

  return { user, act, confirm };
}

it("adds a schedule once it has an outlet, and the unit carries it out", async () => {
  const { user, confirm } = await openGrid([]);
  await user.click(screen.getByText("Add New Schedule"));
  fireEvent.change(await screen.findByLabelText(/Schedule Name/), { target: { value: "Noon" } });
  // A name alone must not be enough: with time for the form to settle, the button stays disabled
  // until an outlet is chosen.
  await passTime(100);
  expect(confirmButton()).toBeDisabled();
  await user.click(screen.getByLabelText(/Select Outlets/));
  await user.click(screen.getByText("Pump"));
  await confirm();
  await screen.findByText("Schedule has been created");
  // Action and time are the form's defaults. Days is [3] because the unit is on a Tuesday, day()
  // gives 2 and the list counts Sunday as 1; by the browser's Wednesday it would be [4].
  const added = {
    name: "Noon",
    action: "TURN_OFF",
    targets: [3],
    recurring: true,
    days: [3],
    time: "12:00",
    enabled: true,
  };
  expect(service.bodies(WRITE)).toEqual([{ deviceId: "pdu-1", schedules: [added] }]);
  await waitFor(() => expect(columnTexts("occurs")).toEqual(["Every Tuesday at 12:00 PM"]));

  // Seven days and an hour lead from Tuesday 23:10 to Wednesday 00:10 a week later, past one
  // Tuesday noon. Only outlet 3, the third in the list, may be off then.
  service.world.clock.advance(7 * 86_400_000 + 3_600_000);
  expect(outletsOf(service.world, "pdu-1").map(({ isOn }) => isOn)).toEqual([true, true, false, true, true, true]);
});

// Moving the last schedule from 08:30 to 07:30 makes it equal to the one at position 1. The page
// words the refusal for the user, and the unit must keep all three times.
it("refuses an edit that makes a schedule equal to another", async () => {
  const { user, act, confirm } = await openGrid([third, first, weekly("First", "08:30")]);
  await act(2, "Edit Schedule");
  await user.click(await screen.findByLabelText(/Select Time/));
  await user.click(await screen.findByRole("option", { name: "07:30 AM" }));
  await confirm();
  await screen.findByText("A schedule already exists for this time, please choose a different time");
  expect(unit().schedules.map(({ time }) => time)).toEqual(["09:30", "07:30", "08:30"]);
});

it("saves an untouched one-time schedule as it came, wherever a colleague has moved it", async () => {
  // Each odd value guards something: the seconds are cut off in the form, 07:05 lies between the
  // half hours offered, the form has no field for origin, and enabled is false where a new
  // schedule gets true. As only changed fields are written, all of them survive.
  const once = { ...weekly("Once only", "07:05:00"), recurring: false, days: [], date: "2099/05/01", enabled: false, origin: "panel" };
  const { act, confirm } = await openGrid([first, once]);
  await act(1, "Edit Schedule");
  await screen.findByText('Edit "Once only" schedule');
  // The schedule was opened at position 1, where the unit now holds Third. The save must find it
  // at position 0 by its content and leave Third alone.
  unit().schedules = [once, third];
  await confirm();
  await screen.findByText("Schedule has been created");
  expect(unit().schedules).toEqual([once, third]);
});

it("turns a weekly schedule into one for today, and stays open when its time is taken", async () => {
  const today = "2026/01/13";
  const late = weekly("First", "23:30");
  // The rival has the same time on the unit's today, so the first save is refused. At 23:30 the
  // time is still 20 minutes ahead of the unit's clock, so the form itself does not object.
  const { user, act, confirm } = await openGrid([late, { ...weekly("Rival", "23:30"), recurring: false, days: [], date: today }]);
  await act(0, "Edit Schedule");
  await user.click(await screen.findByLabelText("Once"));
  await confirm();
  await screen.findByText("A schedule already exists for this time, please choose a different time");

  // With the rival gone, the second confirm uses the same dialog, which shows that a failed save
  // neither closed it nor lost the entries.
  unit().schedules = [late];
  await confirm();
  // Going from weekly to once writes every form field, hence the emptied days and the new date;
  // enabled is not a form field and stays.
  await waitFor(() => expect(unit().schedules).toEqual([{ ...late, recurring: false, days: [], date: today }]));
});

it.each(browserClocks)("goes by the unit's day in $zone at $now, and saves an untouched schedule as it came", async (clock) => {
  // In New York the clocks jump from 02:00 to 03:00 on this date, so 02:15 does not exist there.
  // Any conversion through a time zone would shift it, and the schedule would not come back equal.
  const once = { ...weekly("Once only", "02:15"), recurring: false, days: [], date: "2027/03/14" };
  const { user, act, confirm } = await openGrid([once, weekly("Late", "23:30")], { clock });
  await act(0, "Edit Schedule");
  await confirm();
  await screen.findByText("Schedule has been created");
  expect(unit().schedules[0]).toEqual(once);

  // The expected date comes from the unit's own time, with its dashes turned into the slashes that
  // schedules use. It must hold whatever day the browser is on.
  const [date] = deviceTime(service.world, "pdu-1").split("T");
  await act(1, "Edit Schedule");
  await user.click(await screen.findByLabelText("Once"));
  await confirm();
  await waitFor(() => expect(unit().schedules[1]).toMatchObject({ date: date.replaceAll("-", "/"), time: "23:30" }));
});

// The schedule is for 07:30 and the unit shows 23:10, so running once today is too late. A
// repeated schedule is exempt from that check, and switching back makes the form valid again.
it("refuses a time that has passed at the unit today", async () => {
  const { user, act, confirm } = await openGrid([first]);
  await act(0, "Edit Schedule");
  await user.click(await screen.findByLabelText("Once"));
  await screen.findByText("This time has passed");
  expect(confirmButton()).toBeDisabled();
  await user.click(screen.getByLabelText("Repeat"));
  await confirm();
  await screen.findByText("Schedule has been created");
});

it("offers no form without the unit's clock", async () => {
  const { user, act } = await openGrid([first]);
  // The returned function ends the refusal, so that the Reload further down can succeed.
  const mend = service.refuse("GET /v1/devices/timesettings");
  await act(0, "Edit Schedule");
  await screen.findByText("The unit's clock could not be read.");
  expect(confirmButton()).toBeNull();
  mend();
  await user.click(dialog().getByText("Reload"));
  await dialog().findByLabelText("Once");
});

it("says why a schedule whose date has passed can't be saved", async () => {
  const { act } = await openGrid([{ ...first, recurring: false, days: [], date: "2020/05/01" }]);
  await act(0, "Edit Schedule");
  await screen.findByText("Invalid schedule date");
  expect(confirmButton()).toBeDisabled();
});

// The second toggle comes 700 ms after the first, within the quiet spell of 1500 ms, so both must
// go out in one PUT. The first is already drawn as off while it waits.
it("writes several toggles at once, over the newest list, and forgets refused ones", async () => {
  const { user } = await openGrid([first, second]);
  await user.click(screen.getByLabelText("First"));
  await passTime(700);
  await user.click(screen.getByLabelText("Second"));
  expect(screen.getByLabelText("First")).not.toBeChecked();
  // The toggles were made at positions 0 and 1, but a new entry in front moves their schedules to
  // 1 and 2. They are found by content, so Third stays enabled.
  unit().schedules = [third, first, second];
  await passTime(1500);
  await screen.findByText("Schedule changes have been applied");
  expect(service.bodies(WRITE)).toHaveLength(1);
  expect(unit().schedules.map(({ enabled }) => enabled)).toEqual([true, false, false]);

  service.refuse(WRITE);
  await user.click(screen.getByLabelText("Third"));
  await passTime(1500);
  await screen.findByText("Failed to update schedule changes");
  // Once the write has failed, its toggle is no longer laid over the list, and the box returns to
  // what the unit holds.
  await waitFor(() => expect(screen.getByLabelText("Third")).toBeChecked());
});

it("sends a waiting toggle when the page is closed", async () => {
  const { user } = await openGrid([first, second]);
  await user.click(screen.getByLabelText("Second"));
  service.hold("GET /v1/voltaro/schedules");
  // The quiet spell is not passed first: leaving the page must send the toggle by itself.
  fireEvent(window, new Event("pagehide"));
  await waitFor(() => expect(unit().schedules).toEqual([first, { ...second, enabled: false }]));
});

it("sends a waiting toggle with a deletion, and not again afterwards", async () => {
  const { user, act, confirm } = await openGrid([first, second, third]);
  await user.click(screen.getByLabelText("Third"));
  await act(0, "Delete Schedule");
  expect(dialog().getByText('Are you sure you want to delete "First" schedule?')).toBeInTheDocument();
  await confirm();
  await screen.findByText("Schedule has been deleted");
  // Longer than the quiet spell, so a toggle still waiting after the deletion would have gone out
  // by now.
  await passTime(2000);
  expect(unit().schedules).toEqual([second, { ...third, enabled: false }]);
  await waitFor(() => expect(columnTexts("number")).toEqual(["1", "2"]));
});

// Position 0 holds Second by the time of the confirm. Its content differs from what was asked for,
// so the change throws before any PUT.
it("deletes nothing in place of a schedule that has gone", async () => {
  const { act, confirm } = await openGrid([first, second]);
  await act(0, "Delete Schedule");
  unit().schedules = [second];
  await confirm();
  await screen.findByText("This schedule has been changed or deleted in the meantime.");
  expect(service.bodies(WRITE)).toEqual([]);
});

it("deletes the selected rows without asking", async () => {
  setFlags({ uiAutoTriggerBulkAction: true });
  const { user } = await openGrid([first, second, third]);
  // Both rows are looked up in the same list before anything is removed, so dropping position 0
  // does not shift position 2.
  for (const position of [0, 2]) await user.click(within(gridRow(position)).getByRole("checkbox"));
  await user.click(screen.getByLabelText("Bulk Actions"));
  await user.click(screen.getByText("Delete Schedules"));
  await screen.findByText("Schedules have been deleted");
  expect(unit().schedules).toEqual([second]);
});

it("toggles from a card's menu", async () => {
  const { act } = await openGrid([first], { phone: true });
  await act(0, "Disable Schedule");
  expect(within(gridRow(0)).getByText("Disabled")).toBeVisible();
});

// Nothing is put at the unit here, so the list that appears after the reload is the simulated
// service's own.
it("offers no adding to a list that could not be read", async () => {
  const mend = service.refuse("GET /v1/voltaro/schedules");
  const { user } = openApp("/customers/harbour/pier-7/device/pdu-1/configure");
  await screen.findByText("The schedules could not be read.");
  expect(screen.queryByText("Add New Schedule")).toBeNull();
  mend();
  await user.click(screen.getByText("Reload"));
  await screen.findByText("Every workday at 10:30 PM");
});
