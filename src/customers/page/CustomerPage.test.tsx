/*
 * Checks the customer page as a user meets it, from its header and menus to its table of
 * locations. A test first shapes the service's data, its answers or the flags, then opens the
 * page, acts on it, and looks at the screen, the path or the requests that arrived. Data and flags
 * have to be set before the page opens, because it reads them while rendering. Failures are
 * arranged per route and can be lifted midway to try the same action again.
 */
import { screen, waitFor, within } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { Route, Routes, useLocation } from "react-router";
import { describe, expect, it } from "vitest";
import { DialogProvider } from "~/ui/dialogs/DialogProvider";
import { locationActivityOf } from "~service/locations/locationHeader.routes";
import { setFlags, withFlags } from "~test/flags";
import { columnTexts, gridRow, headerTexts } from "~test/grid";
import { currentPath, renderInApp } from "~test/render";
import { service } from "~test/service";
import { CustomerPage } from "./CustomerPage";

/**
 * Method and path together name a route, in the form that the service's refuse, intercept,
 * requests and bodies take.
 */
const LIST = "GET /v1/locations/morelocations";
const CUSTOMER_SWITCH = "PUT /v1/customers/notifications";
const LOCATION_SWITCH = "PUT /v1/locations/notifications";

/**
 * Stands in for each route but the tested one and prints the navigation state. An output element
 * has the role "status", by which a test can find it.
 */
const Elsewhere = () => <output>{JSON.stringify(useLocation().state)}</output>;

async function openCustomer(customerId: string, { phone = false } = {}) {
  const routes = (
    <DialogProvider>
      <Routes>
        <Route path="/customers/:customerId/more-locations" element={<CustomerPage />} />
        <Route path="*" element={<Elsewhere />} />
      </Routes>
    </DialogProvider>
  );
  const { user } = renderInApp(withFlags(routes), { path: `/customers/${customerId}/more-locations`, phone });
  // Waiting for the search field lets the tests query the page at once, without waits of their
  // own.
  await screen.findByRole("searchbox");
  return user;
}

/**
 * Changes the record in place. For an unknown id the change lands on a throwaway object and has no
 * effect, so a misspelt id goes unnoticed here.
 */
const changeCustomer = (id: string, change: object) => Object.assign(service.world.customers.get(id) ?? {}, change);
/**
 * Looks the row up at each call, so that a check after an update does not hold on to an element
 * that was replaced.
 */
const rowOf = (locationId: string) => within(gridRow(locationId));
const isMonitored = (locationId: string) => rowOf(locationId).queryByText("Monitored") !== null;
/**
 * The selector keeps a dialog's title or text with the same words from matching.
 */
const press = async (user: UserEvent, text: string) => user.click(await screen.findByText(text, { selector: "button" }));
const openMenu = (user: UserEvent, locationId: string) => user.click(rowOf(locationId).getByLabelText("More"));
const menuEntries = () => screen.getAllByRole("menuitem").map((entry) => entry.textContent);

async function choose(user: UserEvent, locationId: string, entry: string) {
  await openMenu(user, locationId);
  await user.click(screen.getByText(entry));
}

async function confirmDeletion(user: UserEvent, words: string) {
  // The number of steps before the typed confirmation differs between dialogs, so this continues
  // until the prompt appears. If neither prompt nor button turns up, press fails the test.
  while (!screen.queryByText(/^To delete/)) await press(user, "Yes, Continue");
  // Types into whatever has the focus, so the dialog must have focused its field by itself.
  await user.keyboard(`${words}{Enter}`);
}

function forbidDeletion(route: string) {
  // Lets the request through and rewrites the answer, so the items keep their other fields. The
  // answer must have an items array.
  service.intercept(route, async (_request, pass) => {
    const answer = await (await pass()).json();
    return Response.json({ ...answer, items: answer.items.map((item: object) => ({ ...item, canDelete: false })) });
  });
}

describe("the header", () => {
  it.each([false, true])("offers the contacts that there are; a mail address adds nothing to its link (phone: %s)", async (phone) => {
    // An unescaped question mark would start the header fields of a mailto link and add a
    // recipient. The bare "+1" is there to show that it yields no call link.
    changeCustomer("solo", { phone: "+1", email: "sam@example.com?bcc=spy@example.com" });
    await openCustomer("solo", { phone });
    expect(screen.getByLabelText("send email")).toHaveAttribute("href", "mailto:sam@example.com%3Fbcc%3Dspy@example.com");
    expect(screen.queryByLabelText("call phone number")).toBeNull();
  });

  it("holds every action in its menu on a phone", async () => {
    // Stored without a plus sign, which the link is expected to add.
    changeCustomer("solo", { phone: "442079460958" });
    const user = await openCustomer("solo", { phone: true });
    await user.click(screen.getByLabelText("More Actions"));
    expect(menuEntries()).toEqual(["Call Customer", "Email Customer", "Edit Customer", "Monitor", "Delete Customer"]);
    expect(screen.getByText("Call Customer")).toHaveAttribute("href", "tel:+442079460958");
    await user.click(screen.getByText("Edit Customer"));
    expect(currentPath()).toBe("/customers/solo/solo-home/project-settings/location-details#edit-customer-info");
  });

  it("switches off after asking, and the rows beyond the record's five locations follow", async () => {
    const user = await openCustomer("seven");
    const bell = screen.getByLabelText("toggle notifications");
    await user.click(bell);
    await press(user, "Cancel");
    // The dialog has to be gone first; only then does the absence of a request say something about
    // Cancel.
    await waitFor(() => expect(screen.queryByText("Disable Notifications?")).toBeNull());
    expect(service.requests(CUSTOMER_SWITCH)).toEqual([]);
    // The sixth location lies beyond the five in the customer's record, so its state cannot come
    // from there.
    expect(isMonitored("seven-6")).toBe(true);

    await user.click(bell);
    await press(user, "Confirm");
    expect(await screen.findByText("Notifications are now disabled for Seven Oaks Dental.")).toBeInTheDocument();
    await waitFor(() => expect(screen.queryAllByText("Monitored")).toEqual([]));
    expect(bell).toHaveAttribute("aria-pressed", "false");
  });

  it("names the location that did not follow, and asks no location when the customer fails", async () => {
    const user = await openCustomer("harbour");
    const switchOff = () => user.click(screen.getByLabelText("toggle notifications")).then(() => press(user, "Confirm"));
    // Refuses the route until the returned function is called.
    const mend = service.refuse(CUSTOMER_SWITCH);
    await switchOff();
    await screen.findByText("Unable to disable customer notifications, please try again.");
    await waitFor(() => expect(screen.queryByText("Disable Notifications?")).toBeNull());
    // The location requests follow the customer's, so its failure must leave none behind.
    expect(service.requests(LOCATION_SWITCH)).toEqual([]);

    mend();
    // Fails only the request that mentions the boathouse; the one for pier-7 passes, which makes
    // the failure partial.
    service.intercept(LOCATION_SWITCH, ({ body }, pass) =>
      JSON.stringify(body).includes("boathouse") ? Response.json({}, { status: 500 }) : pass(),
    );
    await switchOff();
    expect(await screen.findByText(/location notifications for/)).toHaveTextContent(
      "Unable to disable location notifications for Boathouse, please try again.",
    );
    // Exactly two bodies: the first attempt, which failed at the customer, has added none.
    expect(service.bodies(LOCATION_SWITCH)).toEqual([
      { locationId: "pier-7", enable: false },
      { locationId: "boathouse", enable: false },
    ]);
  });

  it("deletes a customer of one location", async () => {
    const user = await openCustomer("solo");
    await user.click(screen.getByLabelText("More Actions"));
    await user.click(screen.getByText("Delete Customer"));
    await confirmDeletion(user, "DELETE CUSTOMER");
    await waitFor(() => expect(currentPath()).toBe("/customers"));
    // The path alone would not prove the deletion, so the service's own data is checked too.
    expect(service.world.customers.has("solo")).toBe(false);
  });
});

describe("what is offered", () => {
  it("leaves tabs, projects and handoffs to multi-site management", async () => {
    setFlags({ multiSiteManagement: false });
    const user = await openCustomer("harbour");
    expect(screen.queryByText("Locations")).toBeNull();
    expect(headerTexts()).not.toContain("Projects");
    // Links carry the hash router's "#", while currentPath gives the path without it.
    expect(screen.getByLabelText("Add new location")).toHaveAttribute("href", "#/customers/harbour/location-info");
    expect(screen.queryByText("Delete Customer")).toBeNull();
    await openMenu(user, "pier-7");
    expect(menuEntries()).toEqual(["Edit Location", "Monitor", "Delete Location"]);
  });

  it("offers one handoff, and access to cameras that were handed over", async () => {
    // With the handoff complete, the menu below is expected to hold Request Access next to a
    // single handoff entry.
    locationActivityOf(service.world, "pier-7").surveillance.isHandoffComplete = true;
    const user = await openCustomer("harbour");
    expect(screen.getByText("Users").closest("a")).toHaveAttribute("href", "#/customers/harbour/users");
    // Sorted because the order of the rows is not what is tested here.
    expect(columnTexts("projects").toSorted()).toEqual(["Velmora Connect", "Velmora Connect, Oculin View"]);
    await openMenu(user, "pier-7");
    expect(menuEntries()).toEqual(["Keystead Handoff", "Edit Location", "Monitor", "Request Access", "Delete Location"]);
  });

  it("adds and deletes nothing at another company's customer", async () => {
    changeCustomer("solo", { isSharedIn: true });
    const user = await openCustomer("solo");
    await openMenu(user, "solo-home");
    // Runs with the row's menu open, so one anchored pattern covers both the header and the menu
    // entries.
    expect(screen.queryByText(/^(Users|Delete Customer|Delete Location)$/)).toBeNull();
    // The button is rendered as a link, which has no disabled attribute, so its state shows in
    // aria-disabled.
    expect(screen.getByLabelText("Cannot add location - insufficient permissions")).toHaveAttribute("aria-disabled", "true");
  });

  it("disables the deletions that the user may not make", async () => {
    // The right to delete comes with each item, so the locations and the customers are both
    // rewritten.
    forbidDeletion(LIST);
    forbidDeletion("GET /v2/customers");
    const user = await openCustomer("solo");
    await openMenu(user, "solo-home");
    for (const entry of ["Delete Customer", "Delete Location"]) {
      expect(screen.getByText(entry).closest("[role=menuitem]")).toHaveAttribute("aria-disabled", "true");
    }
  });
});

describe("the locations", () => {
  it.each([false, true])("open their dashboard (phone: %s)", async (phone) => {
    const user = await openCustomer("harbour", { phone });
    await user.click(rowOf("boathouse").getByText(/United States/));
    expect(currentPath()).toBe("/customers/harbour/boathouse/dashboard");
  });

  it("lead to their devices, those with updates first", async () => {
    const user = await openCustomer("harbour");
    await user.click(rowOf("boathouse").getByLabelText("View firmware updates"));
    expect(currentPath()).toBe("/customers/harbour/boathouse/devices");
    // The sort order travels in the navigation state and not in the path, hence the look at what
    // Elsewhere prints.
    expect(screen.getByRole("status")).toHaveTextContent('"rdgSortOverride":"update:desc"');
  });

  it("ascend from the most offline devices, and group by health", async () => {
    // Counts of 0, 2 and 120 are given in the reverse of the expected order, so an unsorted table
    // would fail.
    const items = [0, 2, 120].map((count) => ({ locationId: `l${count}`, name: `Site ${count}`, offlineDeviceCount: count }));
    service.answer(LIST, { totalCount: 3, items: items.map((item) => ({ ...item, hasOfflineDevices: item.offlineDeviceCount > 0 })) });
    const user = await openCustomer("harbour");
    await user.dblClick(screen.getByText("Status"));
    expect(screen.getByText("Status").closest("[aria-sort]")).toHaveAttribute("aria-sort", "ascending");
    // Ascending starts with the worst here: 120, then 2, then the site with none, whose cell is
    // empty.
    expect(columnTexts("status")).toEqual(["120", "2", ""]);

    await user.click(screen.getByText("View By"));
    await user.click(screen.getByRole("radio", { name: "Status" }));
    // Three sites end up under two headings, so the groups follow health and not the single
    // counts.
    expect([...document.querySelectorAll(".groupRow_header")].map((row) => row.textContent).toSorted()).toEqual(["Critical", "Healthy"]);
  });

  it("are listed even when the app's users can't be read, which is said", async () => {
    const mend = service.refuse("GET /v1/connect/velmoraconnectusers");
    const user = await openCustomer("harbour");
    await screen.findByText("The apps in use could not be loaded.");
    // Two empty cells mean that both rows are there and only their apps are missing.
    expect(columnTexts("projects")).toEqual(["", ""]);
    mend();
    await press(user, "Reload");
    await waitFor(() => expect(columnTexts("projects").toSorted()).toEqual(["Velmora Connect", "Velmora Connect, Oculin View"]));
  });

  it("switch notifications on without asking, and fall back when that fails", async () => {
    const user = await openCustomer("seven");
    const mend = service.refuse(LOCATION_SWITCH);
    await choose(user, "seven-7", "Monitor");
    await screen.findByText("Unable to enable location notifications, please try again.");
    // The row must be back to its old state once the message shows.
    expect(isMonitored("seven-7")).toBe(false);

    mend();
    await choose(user, "seven-7", "Monitor");
    await screen.findByText("Notifications are now enabled for Practice 7.");
    expect(isMonitored("seven-7")).toBe(true);
    // A click on a row opens its dashboard, so this makes sure that choosing from the row's menu
    // does not.
    expect(currentPath()).toBe("/customers/seven/more-locations");
  });

  // Seven locations less one leave 6 on the same page. Deleting the boathouse leads away to the
  // customer's own path, where no table is rendered, hence 0 names although another location
  // remains.
  it.each([
    { newDeleteModal: true, customerId: "seven", locationId: "seven-3", path: "/customers/seven/more-locations", left: 6 },
    { newDeleteModal: false, customerId: "seven", locationId: "seven-3", path: "/customers/seven/more-locations", left: 6 },
    { newDeleteModal: false, customerId: "harbour", locationId: "boathouse", path: "/customers/harbour", left: 0 },
  ])(
    "lose $locationId and lead to $path (newer dialog: $newDeleteModal)",
    async ({ newDeleteModal, customerId, locationId, path, left }) => {
      setFlags({ newDeleteModal, dorcLocationDelete: false });
      const user = await openCustomer(customerId);
      await choose(user, locationId, "Delete Location");
      await confirmDeletion(user, "DELETE LOCATION");
      await waitFor(() => expect(columnTexts("name")).toHaveLength(left));
      expect(currentPath()).toBe(path);
      expect(service.world.locations.has(locationId)).toBe(false);
    },
  );
});
