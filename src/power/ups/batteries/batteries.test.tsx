/*
 * Checks the date rules of the batteries on their own, and then the whole widget against a test
 * service. The unit tests fix the limits of age and install date and the day a replacement is
 * given. The page tests go through rename, replace, remove and edit, including refused requests,
 * and compare both the screen and the bodies sent.
 */
import { screen, waitFor, within } from "@testing-library/react";
import dayjs from "dayjs";
import { expect, it } from "vitest";
import { batteryPacksOf } from "~service/power/batteryPacks.routes";
import { setBrowserClock } from "~test/clock";
import { enter, openUnit } from "~test/powerUnits";
import { service } from "~test/service";
import { ageWarning, batteryList, isValidInstallDate, replacedNow } from "./batteries";

const WRITE = "PUT /v1/voltaro/batterypacks";

/**
 * The extra hour puts the date just past the full month, so that counting whole months does not
 * fall one short. A negative number gives a date in the future.
 */
const monthsAgo = (months: number) => dayjs().subtract(months, "month").subtract(1, "hour").toISOString();
const menuButtons = () => within(screen.getByTestId("extended-battery-table")).getAllByLabelText(/more/i);

// Both limits belong to the higher level: 23 months already warns, and 35 is already an error.
it.each([
  [22, undefined],
  [23, "warning"],
  [34, "warning"],
  [35, "error"],
])("batteries of %i months: %s", (months, color) => expect(ageWarning(monthsAgo(months))?.color).toBe(color));

// The year has to be later than 2003. Text that is no date has the year NaN, which fails the same
// comparison.
it.each([
  ["2003-06-30T12:00:00Z", false],
  ["2004-01-02T12:00:00Z", true],
  [monthsAgo(-1), false],
  ["soon", false],
  [undefined, false],
])("%s is an install date: %s", (date, isValid) => expect(isValidInstallDate(date)).toBe(isValid));

// In July Denver is 6 hours behind UTC, so 02:30 on the 15th is still the 14th there and the pack
// gets the end of that day. Tokyo is 9 hours ahead, already on the 15th, and gets its start.
// Battery 0 keeps the exact moment, because its age is what counts.
it.each([
  { id: 1, zone: "America/Denver", now: "2026-07-15T18:00:00.000Z", date: "2026-07-15T18:00:00.000Z" },
  { id: 1, zone: "America/Denver", now: "2026-07-15T02:30:00.000Z", date: "2026-07-14T23:59:59.999Z" },
  { id: 1, zone: "Asia/Tokyo", now: "2026-07-14T22:30:00.000Z", date: "2026-07-15T00:00:00.000Z" },
  { id: 0, zone: "America/Denver", now: "2026-07-15T02:30:00.000Z", date: "2026-07-15T02:30:00.000Z" },
])("battery $id, replaced in $zone at $now, is of $date", ({ id, date, ...clock }) => {
  setBrowserClock(clock);
  expect(replacedNow(id)).toBe(date);
});

it("ages the internal batteries by the unit's hours, where it has any", () => {
  const packs = [{ id: 1 }, { id: 0, dateAdded: "2020-01-01" }];
  // One decimal allows a difference of 0.05 hours, or 3 minutes, between the two readings of the
  // clock.
  expect(dayjs().diff(batteryList(packs, { batteryTimeHours: 720 })[0].dateAdded, "hour", true)).toBeCloseTo(720, 1);
  // Zero hours is treated as no report, so the stored date stands.
  expect(batteryList(packs, { batteryTimeHours: 0 })[0].dateAdded).toBe("2020-01-01");
  // An internal battery is made up when the service lists none, and it comes first.
  expect(batteryList([{ id: 1 }], {}).map(({ id }) => id)).toEqual([0, 1]);
});

it("renames the internal batteries without restarting their counters, which only a replacement does, at once", async () => {
  service.pace.reportSeconds = 600;
  // Read before the rename, to prove below that the stored date is sent back unchanged.
  const { model, dateAdded } = batteryPacksOf(service.world, "ups-1")[0];
  const { user, press } = await openUnit("ups-1/details", "Internal batteries");
  await user.click(screen.getByLabelText("Edit Battery Name"));
  enter(screen.getByLabelText("Device Name"), "-Rack");
  await screen.findByText("Some characters are not allowed");
  enter(screen.getByLabelText("Device Name"), "Rack");
  await waitFor(() => expect(screen.getByTestId("confirm-button")).toBeEnabled());
  await user.click(screen.getByTestId("confirm-button"));
  expect(await screen.findByTestId("nametitle")).toHaveTextContent(/^Rack$/);
  expect(service.bodies(WRITE)).toEqual([{ deviceId: "ups-1", id: 0, name: "Rack", model, dateAdded }]);
  expect(screen.getByTestId("ac-connection-lost")).toHaveTextContent("3 times");

  await press("Replace Battery");
  await press("Yes, reset metrics");
  await waitFor(() => expect(screen.getByTestId("ac-connection-lost")).toHaveTextContent("0 times"));
  // The counters are now 0, and 0 hours does not override the stored date, so the age comes from
  // the date just written.
  expect(screen.getByTestId("battery-age")).toHaveTextContent(/second/);
});

it("keeps the typed name after a refusal", async () => {
  service.refuse(WRITE);
  const { user } = await openUnit("ups-1/details", "Internal batteries");
  await user.click(screen.getByLabelText("Edit Battery Name"));
  await user.type(screen.getByLabelText("Device Name"), " 2{Enter}");
  await screen.findByText("Unable to rename Internal batteries");
  await waitFor(() => expect(screen.getByTestId("confirm-button")).toBeEnabled());
  expect(screen.getByLabelText("Device Name")).toHaveValue("Internal batteries 2");
});

it("removes a pack only while the unit misses one, and keeps the question open after a refusal", async () => {
  const mend = service.refuse("DELETE /v1/voltaro/batterypacks");
  const { user, press } = await openUnit("kiln-ups/details", "Upper pack");
  // The second row is the upper pack, as the question that opens then confirms.
  await user.click(menuButtons()[1]);
  await user.click(screen.getByText("Remove"));
  expect(await screen.findByRole("dialog", { name: /remove the extended battery pack/ })).toHaveTextContent("Upper pack");
  await press("Yes, remove");
  await screen.findByText("Unable to remove Upper pack");
  mend();
  await press("Yes, remove");
  await screen.findByText("Upper pack has been removed");
  // Remove is offered while the mismatch lasts, so its warning has to go before the menu is opened
  // again.
  await waitFor(() => expect(screen.queryByText(/A reduction in UPS/)).toBeNull());
  await user.click(menuButtons()[0]);
  expect(screen.queryByText("Remove")).toBeNull();

  // The menu opened for the previous check is still open and is used here.
  await user.click(screen.getByText("Edit"));
  enter(await screen.findByLabelText("Device Name"), "Only pack");
  await press("Save");
  await screen.findByText("Only pack");
});

it("says that the batteries could not be read", async () => {
  service.refuse("GET /v1/voltaro/batterypacks");
  await openUnit("ups-1/details", "The batteries could not be read.");
  expect(screen.queryByText("Replace Battery")).toBeNull();
});
