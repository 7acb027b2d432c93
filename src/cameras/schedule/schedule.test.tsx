/*
 * Checks schedule editing on opened camera pages against a test service, after a first test that
 * calls the conversions directly. Painting is given in cell numbers, and results are looked up in
 * the stored camera, the bodies sent or the page. The refused requests show what stays on screen
 * after a failure.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { expectBodies, openCamera, setField, storedCamera } from "~test/cameras";
import { dragOver } from "~test/drawing";
import { service } from "~test/service";
import { type EventScheduleItem, FIXED_SCHEDULES, schedulePresetOf, slotsToScheduleItems, weekOfSlots } from "./weeklySchedule";

const deviceId = "deterrence-camera-1";
const WRITE = "PUT /v1/oculin/eventschedule";

const findDay = (name: string) => screen.findByRole("group", { name });

async function paint(day: string, firstCell: number, lastCell: number) {
  const cells = (await findDay(day)).querySelector("[data-index]")?.parentElement as HTMLElement;
  // Half a cell is added to aim at its middle, so cell 80 is hit at 80.5 / 96. This needs the day
  // drawn as a single line, and would miss on the two half-day lines of a phone.
  dragOver(cells, [(firstCell + 0.5) / 96, 0.5], [(lastCell + 0.5) / 96, 0.5]);
}

it.each(Object.entries(FIXED_SCHEDULES))("recognises %s after it has been through the cells, in any order", (key, items) => {
  // Reversed, because the order of the entries must not matter to the comparison.
  expect(schedulePresetOf(slotsToScheduleItems(weekOfSlots(items)).reverse())).toBe(key);
});

it("stores a painted week, leaves other days as the camera has them by then, and opens again with it", async () => {
  // These times lie off the quarter hours, so they would not survive a trip through the cells.
  const monday: EventScheduleItem = { day: "monday", start: "08:10", end: "09:05" };
  storedCamera(deviceId).schedules.activity = [monday];
  const { user } = openCamera(`${deviceId}/activity-zones`);
  await user.click(await screen.findByLabelText("Edit custom schedule"));
  // Painted from right to left. Cells 80 to 95 are 20:00 to 24:00, and removing cell 84 then takes
  // out 21:00 to 21:15, which leaves two periods.
  await paint("Friday", 95, 80);
  await user.click(screen.getByLabelText("Remove"));
  await paint("Friday", 84, 84);

  const colleagues: EventScheduleItem = { day: "tuesday", start: "06:00", end: "07:00" };
  // Stored after the dialog has read its week, so the editor knows nothing of Tuesday and the save
  // has to pick it up.
  storedCamera(deviceId).schedules.activity = [monday, colleagues];
  // The first save fails. The second then succeeds without painting again, which shows that the
  // dialog kept its cells.
  const mend = service.refuse(WRITE);
  await user.click(screen.getByText("save"));
  await screen.findByText("Unable to update data. Please try again");
  mend();
  await user.click(screen.getByText("save"));
  await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());
  expect(storedCamera(deviceId).schedules.activity).toEqual([
    monday,
    colleagues,
    { day: "friday", start: "20:00", end: "21:00" },
    { day: "friday", start: "21:15", end: "24:00" },
  ]);

  await user.click(screen.getByLabelText("Edit custom schedule"));
  expect(within(await findDay("Friday")).getByText("21:15-24:00")).toBeVisible();
  await user.click(screen.getByText("clear all"));
  // An event's schedule needs at least one active quarter hour, unlike an alarm's.
  expect(screen.getByText("save")).toBeDisabled();
});

it("stores a fixed event schedule at once, and goes back when that fails", async () => {
  // On a phone the choices have short labels, hence "Always On" without the hours.
  openCamera(`${deviceId}/intrusion-zones`, { phone: true });
  const select = await screen.findByDisplayValue("Always On");
  setField(select, "work");
  await expectBodies(WRITE, { deviceId, type: "intrusion", items: FIXED_SCHEDULES.work });
  await screen.findByText("Successfully updated");
  service.refuse(WRITE);
  setField(select, "weekends");
  await screen.findByText("Unable to update data. Please try again");
  // The refused choice leaves the last stored one showing.
  await waitFor(() => expect(select).toHaveValue("work"));
});

it("shows the stored schedule again once its custom one has been cancelled", async () => {
  const { user } = openCamera(`${deviceId}/intrusion-zones`);
  const select = await screen.findByDisplayValue("Always On (24x7)");
  setField(select, "custom");
  await findDay("Monday");
  expect(select).toHaveValue("custom");
  await user.click(screen.getByText("cancel"));
  await waitFor(() => expect(select).toHaveValue("always"));
});

it("offers no empty week in place of one that could not be read", async () => {
  service.refuse("GET /v1/oculin/eventschedule");
  const { user } = openCamera(`${deviceId}/activity-zones`);
  await screen.findByText("The schedule could not be read.");
  await user.click(screen.getByLabelText("Edit custom schedule"));
  // Searched within the dialog, because the field on the page shows the same text.
  await within(await screen.findByRole("dialog")).findByText("The schedule could not be read.");
  expect(screen.queryByText("save")).toBeNull();
});

it("stores an alarm's schedule on Set or submit only, even an empty one", async () => {
  const { user } = openCamera(`${deviceId}/light-alarm`);
  const select = await screen.findByLabelText("Schedule");
  setField(select, "weekends");
  // Choosing alone sends nothing; "Set" does.
  expect(service.bodies(WRITE)).toEqual([]);
  await user.click(screen.getByText("Set"));
  await screen.findByText("Successfully updated");

  setField(select, "custom");
  // Cells 0 to 3 are 00:00 to 01:00, the period that must be gone after cancelling and opening
  // again.
  await paint("Monday", 0, 3);
  await user.click(screen.getByText("cancel"));
  await user.click(screen.getByLabelText("Edit custom schedule"));
  expect(within(await findDay("Monday")).queryByText("00:00-01:00")).toBeNull();
  await user.click(screen.getByText("clear all"));
  await user.click(screen.getByText("submit"));
  // Two writes are expected, the fixed week and the empty one. The cancelled painting adds none.
  await expectBodies(WRITE, { deviceId, type: "light", items: FIXED_SCHEDULES.weekends }, { deviceId, type: "light", items: [] });
});
