/*
 * Tests the older customer and location lists through their real pages, against a simulated
 * service whose data each test can trim or change. A test prepares that data, opens a path, acts
 * as the user and then checks rows, requests or the service's own data. The flags are switched off
 * before each test, so the pages show these lists. Data, stored filters and refusals that concern
 * the first read have to be set before the page is opened.
 */
import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import { beforeEach, describe, expect, it } from "vitest";
import { queryClient } from "~/services/queryClient";
import { setFlags } from "~test/flags";
import { fill } from "~test/locationForm";
import { openApp } from "~test/openApp";
import { controlTime, currentPath, passTime } from "~test/render";
import { openScreens } from "~test/screens";
import { service } from "~test/service";
import { CustomerListPage } from "../list/CustomerListPage";
import { CustomerPage } from "../page/CustomerPage";

const CUSTOMERS = "GET /v2/customers";
const LOCATIONS = "GET /v1/locations/morelocations";

beforeEach(() => setFlags({ customerDatagrid: false, dataGridUpdate: false, multiSiteManagement: false }));

function open(path: string, phone = false) {
  const routes = [
    { path: "/customers", element: <CustomerListPage /> },
    { path: "/customers/:customerId/more-locations", element: <CustomerPage /> },
  ];
  return openScreens(routes, { path, phone }).user;
}

/**
 * Deleting from a map while walking its keys is allowed in JavaScript: the walk goes on with the
 * keys that are left.
 */
function keepCustomers(...ids: string[]) {
  for (const id of service.world.customers.keys()) if (!ids.includes(id)) service.world.customers.delete(id);
}

/**
 * Looks inside pressable table rows only, so the same text in a title or dialog is not taken for
 * the row. It waits for the text to appear, and fails if several elements match.
 */
const rowOf = async (text: string) =>
  within((await screen.findByText(text, { selector: "tr[data-pressable] *" })).closest("tr") as HTMLElement);
const bellOf = async (text: string) => (await rowOf(text)).getByLabelText("toggle notifications");
/**
 * Reads the page as it is at the moment of the call, so a count that is still to change has to be
 * checked within `waitFor`.
 */
const rowTexts = () => [...document.querySelectorAll("tr[data-pressable]")].map((row) => row.textContent);
/**
 * Gives the query of the latest request to a route, with its values as strings, which is why
 * offsets and limits are compared as "100" and not 100.
 */
const lastQuery = (route: string) => service.requests(route).at(-1)?.query;

describe("the older customer list", () => {
  it("reads the next page when the end of the list comes into view, and sorts it in", async () => {
    // The expected count is taken from the service's data. It has to exceed 100, the size of a
    // page, or there would be no second page to read.
    const own = [...service.world.customers.values()].filter(({ companyId }) => companyId === service.world.users.get("dealer")?.companyId);
    expect(own.length).toBeGreaterThan(100);
    // The service lists it last.
    service.world.customers.set("aaron", { ...own[0], customerId: "aaron", displayAs: "Aaron Abel" });
    open("/customers");
    await waitFor(() => expect(rowTexts()).toHaveLength(100));
    fireEvent.scroll(document);
    await waitFor(() => expect(rowTexts()).toHaveLength(own.length + 1));
    // The added customer arrives with the second page and still stands first, which shows that the
    // order is made over all the rows read and not page by page.
    expect(rowTexts()[0]).toContain("Aaron Abel");
    expect(lastQuery(CUSTOMERS)).toMatchObject({ offset: "100", limit: "100" });
  });

  // Both cases store the same filter. With `harbour` one customer needs attention, so the filter
  // returns and leaves one row. With `solo` and `empty` nobody does, so the list opens on all and
  // shows both.
  it.each([
    { customers: ["harbour", "solo"], label: "Needs Attention (1)", rows: 1 },
    { customers: ["solo", "empty"], label: "All (2)", rows: 2 },
  ])("brings the last filter back only while somebody needs attention: $label", async ({ customers, label, rows }) => {
    keepCustomers(...customers);
    sessionStorage.setItem("customerList-table-filterBy", "hasOfflineDevices");
    open("/customers");
    await screen.findByText(label);
    await waitFor(() => expect(rowTexts()).toHaveLength(rows));
  });

  it("counts anew when a customer has been accepted, and stays with the list that is open", async () => {
    keepCustomers("harbour", "solo");
    const user = open("/customers");
    await screen.findByText("All (2)");
    // Stored after the list has opened on all customers. If the new counts made the list look up
    // its filter again, it would change to this one and "All (3)" would not be what is selected.
    sessionStorage.setItem("customerList-table-filterBy", "hasOfflineDevices");
    await user.click(await screen.findByLabelText("Accept Nora Whitlock"));
    await user.click(await screen.findByText("Create New Customer"));
    // The button starts out disabled, and a click before it is enabled would do nothing.
    await waitFor(() => expect(screen.getByText("Accept Customer", { selector: "button" })).toBeEnabled());
    await user.click(screen.getByText("Accept Customer", { selector: "button" }));
    await screen.findByText("All (3)");
  });

  it("shows a new name at once, though the list has just been read", async () => {
    keepCustomers("empty");
    // Uses the whole app instead of `open`, because the test moves to the edit page and back while
    // the list read before may still be cached.
    const { user, goTo } = openApp("/customers");
    await rowOf("Erin Tate");
    await goTo("/customers/empty/edit");
    await fill(user, "Display As", "Erin Tate-Roe");
    await user.keyboard("{Enter}");
    await screen.findByText("Customer information has been successfully updated.");
    await goTo("/customers");
    await rowOf("Erin Tate-Roe");
  });

  it("sorts from the phone's menu and remembers it", async () => {
    keepCustomers("harbour", "solo", "empty");
    const user = open("/customers", true);
    await screen.findByText("2 locations");
    // The list starts in ascending order, with Erin Tate first. Choosing the column that already
    // sorts turns the order round, which brings Sam Solano to the top and stores `desc`.
    expect(rowTexts()[0]).toContain("Erin Tate");
    await user.click(screen.getByLabelText("More Actions"));
    await user.click(document.getElementById("mobileSort__customer") as HTMLElement);
    expect(rowTexts()[0]).toContain("Sam Solano");
    expect(sessionStorage.getItem("customerList-table-sortOrder")).toBe("desc");
  });

  it("turns a refused bell back and says so, without opening the row", async () => {
    keepCustomers("solo");
    service.refuse("PUT /v1/customers/notifications");
    const user = open("/customers");
    await user.click(await bellOf("Sam Solano"));
    await user.click(await screen.findByText("Confirm"));
    await screen.findByText("Unable to disable customer notifications, please try again.");
    // The bell must be on again after the refusal. The unchanged path below shows that neither the
    // press nor the confirmation reached the row, which would have opened the customer.
    expect(await bellOf("Sam Solano")).toBePressed();
    expect(currentPath()).toBe("/customers");
  });

  // `seven-1` is listed and gets switched off in both cases. `seven-7` lies beyond the five listed
  // rows: while it is on, the customer's bell has to stay on. The word `none` matches no location,
  // so there the last switch goes off and the customer's bell with it.
  it.each([
    { stillOn: "seven-7", isCustomerOn: true },
    { stillOn: "none", isCustomerOn: false },
  ])("leaves the customer's bell to the locations that are not listed: $stillOn", async ({ stillOn, isCustomerOn }) => {
    keepCustomers("seven");
    for (const location of service.world.locations.values())
      location.hasNotificationsEnabled = ["seven-1", stillOn].includes(location.locationId);
    const user = open("/customers");
    await user.click(await screen.findByLabelText("expand"));
    expect(screen.getByText("More")).toHaveAttribute("href", "#/customers/seven/more-locations");
    await user.click(await bellOf("Practice 1"));
    await user.click(await screen.findByText("Confirm"));
    // The service's data is awaited first, so the bells are checked after the switch has really
    // arrived.
    await waitFor(() => expect(service.world.locations.get("seven-1")?.hasNotificationsEnabled).toBe(false));
    expect(await bellOf("Practice 1")).not.toBePressed();
    expect(await bellOf("Seven Oaks Dental")).toHaveAttribute("aria-pressed", String(isCustomerOn));
  });

  it("keeps two bells off that were switched one close behind the other, also over a read in between", async () => {
    keepCustomers("harbour", "seven");
    const user = open("/customers");
    await user.click((await rowOf("Harbour Marina")).getByLabelText("expand"));
    // Holds back the answers to the switches, so that the second bell is pressed while the first
    // request is still under way.
    const release = service.hold("PUT /v1/locations/notifications");
    for (const name of ["Pier 7", "Boathouse"]) {
      await user.click(await bellOf(name));
      await user.click(await screen.findByText("Confirm"));
      // The first question has to be gone, or the next search for "Confirm" could find it instead
      // of the one for the second bell.
      await waitFor(() => expect(screen.queryByText("Confirm")).toBeNull());
    }
    // Harbour Marina is open by now, so the one label "expand" left belongs to the other customer.
    // Opening it reads the list again while the service still has the former switches. That read
    // must end before the release, as it is the one that could turn the bells back on.
    await user.click(screen.getByLabelText("expand"));
    await waitFor(() => expect(queryClient.isFetching()).toBe(0));
    release();
    await waitFor(() => expect(service.world.locations.get("boathouse")?.hasNotificationsEnabled).toBe(false));
    // Both locations and their customer have to end up off, so neither the read in between nor the
    // first answer may bring a former state back.
    for (const name of ["Pier 7", "Boathouse", "Harbour Marina"]) await waitFor(async () => expect(await bellOf(name)).not.toBePressed());
  });

  it("says that it could not be read", async () => {
    service.refuse(CUSTOMERS);
    open("/customers");
    await screen.findByText("The customers could not be loaded.");
    // A failed read must not look like an empty list.
    expect(screen.queryByText("No Results")).toBeNull();
  });
});

describe("the older location list", () => {
  it("pages through sixty locations, and starts over with a new sort", async () => {
    const user = open("/customers/chain/more-locations");
    await waitFor(() => expect(rowTexts()).toHaveLength(50));
    fireEvent.scroll(document);
    await waitFor(() => expect(rowTexts()).toHaveLength(60));

    await user.click(screen.getByText("ISP"));
    // The fall from 60 rows to 50 shows that the new sort begins at its first page and doesn't
    // take over the pages read before.
    await waitFor(() => expect(rowTexts()).toHaveLength(50));
    // Compares the whole query, so it also shows that neither `search` nor `filter` is sent when
    // they are not set.
    expect(lastQuery(LOCATIONS)).toEqual({ customerId: "chain", offset: "0", limit: "50", sort: "isp:asc" });
    expect(sessionStorage.getItem("chain_moreLocations-table-sortingBy")).toBe("isp");
  });

  it("deletes only the location when a search has left its row alone", async () => {
    setFlags({ newDeleteModal: false });
    const user = open("/customers/seven/more-locations");
    // The search leaves one row, so there is a single "more" button to find. The other locations
    // still exist at the service, which the last lines check.
    await user.type(await screen.findByPlaceholderText("Search Locations"), "Practice 2");
    await waitFor(() => expect(rowTexts()).toHaveLength(1));
    await user.click(screen.getByLabelText("more"));
    await user.click(screen.getByText("Delete Location"));
    // Presses on through the questions until the text that asks for typing appears, so the test
    // doesn't depend on how many there are.
    while (!screen.queryByText(/^To delete/)) await user.click(await screen.findByText("Yes, Continue", { selector: "button" }));
    await user.keyboard("DELETE LOCATION{Enter}");
    // The search still stands after the deletion, and its one match is gone.
    await screen.findByText("No Results");
    expect(service.world.locations.has("seven-2")).toBe(false);
    expect(service.world.locations.has("seven-1")).toBe(true);
  });

  it("shows the customer's switch on every location after the service has had its time", async () => {
    // Has to come before the page is opened, so that the header's wait runs on the controlled
    // clock.
    controlTime();
    const user = open("/customers/harbour/more-locations");
    expect((await rowOf("Pier 7")).getByLabelText("Notification Button")).toBePressed();
    await user.click(screen.getByLabelText("toggle notifications"));
    await user.click(await screen.findByText("Confirm"));
    await waitFor(() => expect(service.world.locations.get("pier-7")?.hasNotificationsEnabled).toBe(false));
    // Goes just past the five seconds the header waits after a successful switch. The lists are
    // reset after that, so the location's own button would still show the former state before.
    await passTime(5100);
    // Waits for the bell, since a spinner stands in its place until the switch has finished.
    expect(await screen.findByLabelText("toggle notifications")).not.toBePressed();
    expect((await rowOf("Pier 7")).getByLabelText("Notification Button")).not.toBePressed();
  });
});
