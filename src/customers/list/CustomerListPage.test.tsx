/*
 * Runs the customer list inside the app against a simulated service and checks what the user sees,
 * where clicks lead and which requests were sent. Most tests open the list with the same three
 * customers, act through the row helpers, then compare the path, the texts or the request log.
 * Flags, refusals, held requests and changed devices have to be set before the list opens, because
 * the first read already depends on them.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { beforeEach, expect, it } from "vitest";
import { pendingCustomersOf } from "~service/customers/pendingCustomers.routes";
import { DEALER_COMPANY } from "~service/seed/people";
import { openCustomerList } from "~test/customerList";
import { setFlags } from "~test/flags";
import { openApp } from "~test/openApp";
import { controlTime, currentPath, passTime } from "~test/render";
import { changeDevice, service } from "~test/service";

/**
 * The cases below rely on what these three have: two locations for the first, one for the second
 * and none for the third.
 */
const BOOK = ["harbour", "solo", "empty"];
const SWITCH = "PUT /v1/customers/notifications";

// Leftover pending requests would draw their own section above the list, so they are emptied
// before each test.
beforeEach(() => pendingCustomersOf(service.world, DEALER_COMPANY).clear());

/**
 * Climbs from the found text to the nearest grid row or card, so the same helper works on wide
 * screens and on phones.
 */
const rowOf = async (name: string) => within((await screen.findByText(name)).closest("[role=row], .MuiCard-root") as HTMLElement);
/**
 * Reads the drawn rows in document order. A customer's row yields the text of its link; a row
 * without a link, such as a group heading, yields its whole text, which is why headings are
 * matched by a part of it.
 */
const names = () =>
  [...document.querySelectorAll("#customerList .rdg-row")].map((row) => row.querySelector("a")?.textContent ?? row.textContent);

/**
 * The menu has to be opened first; its entries are then looked up on the whole screen and not
 * within the row.
 */
async function choose(user: ReturnType<typeof openCustomerList>["user"], name: string, action: string) {
  await user.click((await rowOf(name)).getByLabelText("More"));
  await user.click(screen.getByText(action));
}

it("is where a dealer lands, drawn from one answer", async () => {
  openApp("/");
  expect(await screen.findByText("Harbour Marina")).toBeVisible();
  expect(currentPath()).toBe("/customers");
  // Exactly one request with this limit shows that the rows come in a single read, without further
  // pages.
  expect(service.requests("GET /v2/customers").map(({ query }) => query)).toEqual([{ limit: "2000" }]);
  expect(service.requests("GET /v1/pending-customers")).toHaveLength(1);
}, 20_000);

it.each(["newer", "older"])("does not wait for ever for the requests that stand above it (%s)", async (generation) => {
  if (generation === "older") setFlags({ dataGridUpdate: false, customerDatagrid: false });
  await import("../older/LegacyCustomerList"); // its code comes in real time
  // Time is taken over after the import above, and from here it advances through passTime.
  controlTime();
  // Held before the list opens, so the pending requests stay unanswered and the passing of time
  // alone can release the rows.
  service.hold("GET /v1/pending-customers");
  openCustomerList(BOOK);
  // After 1000 the rows are still held back; after another 5000, so 6000 in total, they must be
  // visible. The limit of the wait lies between the two.
  await passTime(1000);
  expect(screen.queryByText("Harbour Marina")).toBeNull();
  await passTime(5000);
  expect(screen.getByText("Harbour Marina")).toBeVisible();
});

// The two wide cases of Erin Tate tell the row from its link: a click on the location cell stays
// on the list, as she has no locations, while her name leads to her own page.
it.each([
  { name: "Harbour Marina", cell: "2 Locations", path: "/customers/harbour/more-locations", phone: false },
  { name: "Sam Solano", cell: "Home", path: "/customers/solo/solo-home", phone: false },
  { name: "Sam Solano", cell: "Home", path: "/customers/solo/solo-home", phone: true },
  { name: "Erin Tate", cell: "No Locations", path: "/customers", phone: false },
  { name: "Erin Tate", cell: "Erin Tate", path: "/customers/empty", phone: false },
])("leads from $cell to $path (phone: $phone)", async ({ name, cell, path, phone }) => {
  const { user } = openCustomerList(BOOK, { phone });
  await user.click((await rowOf(name)).getByText(cell));
  expect(currentPath()).toBe(path);
});

// Editing a customer goes through the settings of a location if there is one, and to the
// customer's own edit page if there is none.
it.each([
  ["Harbour Marina", "Edit Customer", "/customers/harbour/pier-7/project-settings/location-details#edit-customer-info"],
  ["Erin Tate", "Edit Customer", "/customers/empty/edit"],
  ["Sam Solano", "Edit Location", "/customers/solo/solo-home/project-settings/location-details#edit-location-info"],
  ["Sam Solano", "Add Location", "/customers/solo/location-info"],
])("leads from the menu of %s by %s", async (name, action, path) => {
  const { user } = openCustomerList(BOOK);
  await choose(user, name, action);
  expect(currentPath()).toBe(path);
});

it("opens the devices of the only location with the waiting updates first", async () => {
  changeDevice("solo-switch", { hasFirmwareUpdate: true });
  const { user } = openCustomerList(BOOK);
  await user.click((await rowOf("Sam Solano")).getByLabelText("Update Firmware"));
  expect(currentPath()).toBe("/customers/solo/solo-home/devices");
  // React Router keeps the state passed to a navigation under "usr" in the browser's history
  // state.
  expect(history.state.usr).toMatchObject({ sortValue: "update:asc" });
});

it("says why no location can be added to another company's customer", async () => {
  Object.assign(service.world.customers.get("harbour") ?? {}, { isSharedIn: true });
  const { user } = openCustomerList(BOOK);
  await choose(user, "Harbour Marina", "Add Location");
  expect(await screen.findByText("You don't have permission to add a location to a shared user.")).toBeInTheDocument();
  expect(screen.queryByText("Edit Location")).toBeNull();
  expect(currentPath()).toBe("/customers");
});

it("asks before it silences a customer, and keeps the choice", async () => {
  const { user, reload } = openCustomerList(BOOK);
  await choose(user, "Sam Solano", "Monitor");
  await user.click(await screen.findByText("Cancel"));
  // The dialog must be gone before the menu is used again, and cancelling must have sent no
  // request.
  await waitFor(() => expect(screen.queryByText("Disable Notifications?")).toBeNull());
  expect(service.requests(SWITCH)).toEqual([]);

  await choose(user, "Sam Solano", "Monitor");
  await user.click(await screen.findByText("Confirm"));
  await screen.findByText("Notifications are now disabled for Sam Solano.");
  expect((await rowOf("Sam Solano")).queryByTitle("Monitored")).toBeNull();
  // Still one read of the list: the row changed without fetching the customers again.
  expect(service.requests("GET /v2/customers")).toHaveLength(1);

  // A fresh start reads from the service again. That the same menu entry now enables the
  // notifications proves that the earlier choice was stored, and this direction needs no
  // confirmation.
  reload();
  await choose(user, "Sam Solano", "Monitor");
  await screen.findByText("Notifications are now enabled for Sam Solano.");
  expect((await rowOf("Sam Solano")).getByTitle("Monitored")).toBeInTheDocument();
});

it("takes a refused switch back", async () => {
  service.refuse(SWITCH);
  const { user } = openCustomerList(BOOK);
  await choose(user, "Erin Tate", "Monitor");
  await screen.findByText("Unable to enable customer notifications, please try again.");
  // Her notifications were off to begin with, so after the refusal the row must be back without
  // the mark.
  expect((await rowOf("Erin Tate")).queryByTitle("Monitored")).toBeNull();
});

it.each([true, false])("says when the requests of new customers could not be read (newer: %s)", async (isNewer) => {
  // Both flags move together, since either one alone would already choose the newer page.
  setFlags({ dataGridUpdate: isNewer, customerDatagrid: isNewer });
  service.refuse("GET /v1/pending-customers");
  openCustomerList(BOOK);
  await screen.findByText("The requests of new customers could not be loaded.");
  expect(await screen.findByText("Harbour Marina")).toBeVisible();
});

it("searches what the cells show, and groups by the worst health", async () => {
  setFlags({ customerListViewByVerified: false });
  const { user } = openCustomerList(BOOK);
  await user.click(await screen.findByText("View By"));
  expect(screen.queryByText("Verified Locations")).toBeNull();
  await user.click(screen.getByText("Device Health"));
  const group = (label: string) => expect.stringContaining(label);
  // Erin Tate, who has no locations, counts as healthy, and the healthy group stands before the
  // critical one.
  expect(names()).toEqual([group("Healthy"), "Sam Solano", "Erin Tate", group("Critical"), "Harbour Marina"]);

  // The word matches the location cell of Sam Solano and no customer's name; the critical heading
  // goes once its rows are filtered out.
  await user.type(screen.getByPlaceholderText("Search"), "home");
  await waitFor(() => expect(names()).toEqual([group("Healthy"), "Sam Solano"]));
});
