/*
 * Tests the notifications page in its grid and in its older table, mostly by pressing what a user
 * presses and then comparing the request bodies that the test service received. Flags choose the
 * variant: `dataGridUpdate` set to false gives the older table, and `leftNavigationChanges`
 * switches between the two ways of sending an acknowledgement. Flags and service answers are set
 * before the page opens, because the page reads its list as soon as it is drawn. The last test
 * skips the page and asks the test service directly.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { apiClient } from "~/services/apiClient";
import { setFlags } from "~test/flags";
import { columnTexts, gridRow } from "~test/grid";
import { openApp } from "~test/openApp";
import { openScreens } from "~test/screens";
import { service } from "~test/service";
import { DeviceNotificationsPage } from "./DeviceNotificationsPage";
import type { DeviceNotificationGroup } from "./notifications.slice";

const LIST = "GET /v2/users/notifications";
const ACKNOWLEDGE = "PUT /v2/users/notifications/acknowledge";
const DONE = "Notifications are now acknowledged successfully.";

/**
 * `fields` is spread last, so it overrides the defaults. The spaces around the device name are
 * deliberate input for the trimming that the grid test checks.
 */
const event = (eventId: string, fields: object = {}) => ({
  eventId,
  ack: false,
  customerId: "c",
  customerName: `Customer ${eventId}`,
  locationId: "l",
  deviceId: "d",
  deviceName: " Rack switch ",
  type: "STATE4",
  timestamp: "2025-03-04T15:06:07",
  ...fields,
});

/**
 * Four kinds of row: a read event followed by an unread one, a single unread event with an
 * unreadable timestamp, a single read event without a timestamp, and a group without events.
 * Counts and orders expected below depend on this sequence.
 */
const groups = [
  { referenceId: "0123456789abcdef", events: [event("a1", { ack: true, deviceProtocol: "snmp", type: "STATE2" }), event("a2")] },
  { referenceId: "b", events: [event("b1", { deviceProtocol: "snmp", timestamp: "soon" })] },
  { referenceId: "read", events: [event("r1", { ack: true, timestamp: undefined })] },
  { referenceId: "empty" },
];

/**
 * The answer is registered before the screen opens, so that the first read already receives these
 * groups.
 */
function openSamples() {
  service.answer(LIST, { items: groups });
  return openScreens([{ path: "/", element: <DeviceNotificationsPage /> }], {});
}

/**
 * A row is found by its row id, which for groups with events is the id of the first event, as in
 * "a1" for the group of a1 and a2.
 */
const checkboxOf = (id: string) => within(gridRow(id)).getByRole("checkbox");

it("lets the first event speak for a row, and all its events decide whether it is read", async () => {
  openSamples();
  expect(await screen.findByText("Customer a1")).not.toHaveAttribute("href");
  expect(screen.getByText("Customer b1")).toHaveAttribute("href", "#/customers/c/l/device/d/details");
  // Three links for four rows, since the group without events has none. The last part of the
  // address is the event's `deviceProtocol`, or "details" where that is missing, as for r1.
  expect(screen.getAllByRole("link", { name: "Go To Device" }).map((link) => link.getAttribute("href")?.split("/").at(-1))).toEqual([
    "snmp",
    "snmp",
    "details",
  ]);
  expect(columnTexts("deviceName")).toEqual(["Rack switch", "Rack switch", "Rack switch", ""]);
  // The timestamp "soon" cannot be parsed and shows as "Invalid Date", whereas a missing timestamp
  // and a missing event both leave the cell empty.
  expect(columnTexts("time")).toEqual(["2025-03-04 15:06:07", "Invalid Date", "", ""]);
  // The whole table is one stop of the Tab key.
  expect(within(gridRow("a1")).getByLabelText("This device was not detected by the Velmora Pro Agent")).toHaveAttribute("tabindex", "-1");
  // Row a1 can be ticked although its first event is read, because a2 is still unread. Row r1 has
  // nothing left to acknowledge, and the group at index 3 has no events, so it goes by the id
  // "no-events-3".
  expect(["a1", "r1", "no-events-3"].map((id) => checkboxOf(id).matches(":disabled"))).toEqual([false, true, true]);
});

// Ticking row a1 sends a2, the one event in it that is still unread. Ticking both a1 and b1 covers
// all the unread rows, so the body becomes "all", in whichever order they were ticked. Both bodies
// are tried with the newer and the older calls.
it.each([
  { ticked: ["a1"], isNewer: true, body: { items: ["a2"] } },
  { ticked: ["b1", "a1"], isNewer: true, body: { all: "all" } },
  { ticked: ["a1"], isNewer: false, body: { items: ["a2"] } },
  { ticked: ["a1", "b1"], isNewer: false, body: { all: "all" } },
])("acknowledges $ticked as $body, but not when refused (newer calls: $isNewer)", async ({ ticked, isNewer, body }) => {
  setFlags({ leftNavigationChanges: isNewer, uiAutoTriggerBulkAction: false });
  // The returned function ends the refusal, which lets one test see the failure and then the
  // successful repeat.
  const stopRefusing = service.refuse(ACKNOWLEDGE);
  const { user } = openSamples();
  await screen.findByText("Customer a1");
  for (const id of ticked) await user.click(checkboxOf(id));

  await user.click(screen.getByRole("button", { name: "Apply" }));
  await screen.findByText("Unable to acknowledge notifications, please try again.");
  expect(screen.queryByText(DONE)).toBeNull();
  // After a refusal the row must be unread again and still ticked, so that the user can press
  // Apply once more without choosing anew.
  expect(gridRow("a1")).not.toHaveClass("read");
  expect(checkboxOf("a1")).toBeChecked();

  stopRefusing();
  await user.click(screen.getByRole("button", { name: "Apply" }));
  await screen.findByText(DONE);
  // The body appears twice: once for the refused call and once for the repeat, which shows that
  // the failure did not alter the selection.
  expect(service.bodies(ACKNOWLEDGE)).toEqual([body, body]);
  expect(gridRow("a1")).toHaveClass("read");
  expect(checkboxOf("a1")).not.toBeChecked();
  // Row b1 was not ticked in the cases that send `items`, so it may turn read just where the body
  // is "all".
  expect(gridRow("b1").classList.contains("read")).toBe("all" in body);
});

it.each([true, false])("lowers the navigation's count at once (newer navigation: %s)", async (isNewer) => {
  setFlags({ leftNavigationChanges: isNewer, uiAutoTriggerBulkAction: false });
  // Leaves the devices of one location, so that the navigation's count starts at a known 2.
  for (const { deviceId, locationId } of service.world.devices.values()) {
    if (locationId !== "boathouse") service.world.devices.delete(deviceId);
  }
  const { user } = openApp("/notifications");
  const row = (await screen.findByText("Dock switch")).closest<HTMLElement>("[role=row]") ?? document.body;
  // A function rather than a stored element, so that `waitFor` looks the link up again on each
  // attempt, even if the navigation has been redrawn in between.
  const entry = () => document.querySelector('a[href="#/notifications"]');
  await waitFor(() => expect(entry()).toHaveTextContent("2"));

  await user.click(within(row).getByRole("checkbox"));
  await user.click(screen.getByRole("button", { name: "Apply" }));
  await waitFor(() => expect(entry()).toHaveTextContent("1"));
});

// An answer without `items` must be reported like a refusal and not be drawn as an empty list. In
// both cases Reload has to recover once the service answers normally.
it.each([
  { how: "is refused", fail: () => service.refuse(LIST) },
  { how: "comes without its items", fail: () => service.answer(LIST, {}) },
])("says when the list $how", async ({ fail }) => {
  const stopRefusing = fail();
  const { user } = openScreens([{ path: "/", element: <DeviceNotificationsPage /> }], {});
  await screen.findByText("The notifications could not be loaded.");
  stopRefusing();
  await user.click(screen.getByRole("button", { name: "Reload" }));
  await screen.findAllByRole("link", { name: "Go To Device" });
});

it("in the older table expands an incident into its events and acknowledges them", async () => {
  setFlags({ dataGridUpdate: false });
  const { user } = openSamples();
  // `findByRole` demands exactly one match, and there is one: the group of a1 and a2 is the sample
  // that has more than one event and so can expand.
  await user.click(await screen.findByRole("button", { name: "Events" }));
  expect(screen.getByText("Limited").closest("tr")).toHaveTextContent("03/04/2025 3:06:07 PM");
  expect(screen.getByText("Disconnected")).toBeVisible();
  // Dates in this table contain slashes, so the absence of "/" shows that a missing timestamp is
  // left blank.
  expect(screen.getAllByText("Customer r1")[0].closest("tr")).not.toHaveTextContent("/");

  await user.click(screen.getAllByRole("checkbox", { name: "acknowledge" })[0]);
  await user.click(screen.getByRole("button", { name: "Acknowledge" }));
  await screen.findByText(DONE);
  expect(service.bodies(ACKNOWLEDGE)).toEqual([{ items: ["a2"] }]);
  // Two unread rows had a checkbox, a1 and b1. Once a2 is acknowledged the first loses its
  // checkbox, which leaves one.
  expect(screen.getAllByRole("checkbox", { name: "acknowledge" })).toHaveLength(1);
});

it("in the older table selects all, also those that it doesn't show yet", async () => {
  setFlags({ dataGridUpdate: false });
  // Sixty rows are more than the fifty that are drawn at first. The body "all" proves that "Select
  // all" also took in the ten rows below "Show more".
  const ids = Array.from({ length: 60 }, (_, place) => `e${place}`);
  service.answer(LIST, { items: ids.map((id) => ({ referenceId: id, events: [event(id)] })) });
  const { user } = openScreens([{ path: "/", element: <DeviceNotificationsPage /> }], {});
  await screen.findByText("Customer e0");
  await user.click(screen.getByText("Select all"));
  await user.click(screen.getByText("Acknowledge"));
  await screen.findByText(DONE);
  expect(service.bodies(ACKNOWLEDGE)).toEqual([{ all: "all" }]);
});

it("finds a reboot that nobody watched as one incident of two events", async () => {
  service.signIn();
  await apiClient.post("/v1/devices/reset", { deviceId: "switch-1" });
  // The service's own clock is moved on by a minute after the reset, with no read in between. The
  // read that follows must still find both events, grouped under one incident.
  service.world.clock.advance(60_000);
  const params = { sort: "time", notifications_per_reference: "true", limit: 2000 };
  const { data } = await apiClient.get<{ items: DeviceNotificationGroup[] }>("/v2/users/notifications", { params });
  const incidents = data.items.filter(({ events }) => events?.[0].deviceId === "switch-1");
  expect(incidents.map(({ events }) => events?.map(({ type }) => type))).toEqual([["STATE1", "STATE4"]]);
});
