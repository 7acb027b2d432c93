/*
 * Runs the whole app against the simulated service and checks the customer coverage in both its
 * forms. The first two tests use the newer grid; the others turn uiNewAccountSection off to reach
 * the older list and the page that assigns groups. Answers are altered, failed or held back
 * through `service`, and the results are read from the screen, the current path or the service's
 * own data.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { beforeEach, expect, it } from "vitest";
import { groupsOf } from "~service/account/groups";
import { setFlags } from "~test/flags";
import { gridRow } from "~test/grid";
import { openApp } from "~test/openApp";
import { currentPath } from "~test/render";
import { service } from "~test/service";

// Leaves out the customers whose ids begin with household or chain, which keeps the lists short. A
// Map allows deleting during the walk over its keys; the entries not yet reached are still
// visited.
beforeEach(() => {
  for (const customerId of service.world.customers.keys())
    if (/^(household|chain)/.test(customerId)) service.world.customers.delete(customerId);
});

/**
 * Puts a row with nothing but its two ids in front of the real answer, to show that missing names,
 * counts and licence types do no harm. It must be called before the app opens.
 */
const leaveGap = () =>
  service.intercept("GET /v1/locations/coverage", async (_request, pass) => {
    const answer = await (await pass()).json();
    return Response.json({ ...answer, items: [{ locationId: "gap", customerId: "seven" }, ...answer.items] });
  });

it("shows who monitors each location, and opens it", async () => {
  leaveGap();
  const { user } = openApp("/account/customer-coverage");
  await screen.findByText("Pier 7");
  expect(gridRow("pier-7")).toHaveTextContent("Pier 7Pro3 Groups");
  expect(gridRow("seven-2")).toHaveTextContent("2 Groups");
  // The gap row has no names to print, so its text begins with the count, and a missing count
  // reads as 0.
  expect(gridRow("gap")).toHaveTextContent(/^0 Groups/);
  // The click lands on plain text and not on the customer link, so it is the row's own handler
  // that navigates.
  await user.click(within(gridRow("seven-3")).getByText("Owner Only"));
  expect(currentPath()).toBe("/customers/seven/seven-3/dashboard");
});

it("fails as a whole when a later page does", async () => {
  // Only the request with a limit of 1 is answered; every other one gets status 500. Part of the
  // rows must not pass for the full list, so the failure text has to appear.
  service.intercept("GET /v1/locations/coverage", ({ query }, pass) =>
    query.limit === "1" ? pass() : new Response("{}", { status: 500 }),
  );
  openApp("/account/customer-coverage");
  expect(await screen.findByText("The coverage could not be loaded.")).toBeVisible();
});

it("filters the older list by the control used last, from its first page on", async () => {
  leaveGap();
  setFlags({ uiNewAccountSection: false });
  const { user } = openApp("/account/customer-coverage");
  await user.click(await screen.findByRole("button", { name: "Owner Only" }));
  expect(screen.queryByText("Pier 7")).toBeNull();
  // Pier 7 is not Owner Only, so its return shows that the search replaces the type filter and
  // does not narrow it further. The capitals check that case is ignored.
  await user.type(screen.getByPlaceholderText("Search Customers"), "HARB");
  expect(await screen.findByText("Pier 7")).toBeVisible();
  expect(screen.queryByText("Practice 3")).toBeNull();

  await user.clear(screen.getByPlaceholderText("Search Customers"));
  // Moving to the second page first gives the next search something to undo: its matches must
  // start at 1 again.
  await user.click(screen.getByRole("button", { name: "Next page" }));
  await user.type(screen.getByPlaceholderText("Search Customers"), "a");
  await screen.findByText(/^Showing 1 - 10 of/);
});

it("takes one location from a group, which keeps the customer's others", async () => {
  setFlags({ uiNewAccountSection: false });
  const { user } = openApp("/account/customer-coverage");
  await user.click(await screen.findByText("Pier 7"));
  await screen.findByText("Customer Information");
  await user.click(await screen.findByText("3 Groups"));
  expect(screen.getByRole("option", { name: "Owner" })).toHaveAttribute("aria-disabled", "true");
  // Technicians is already among the three chosen groups, so this click takes it off.
  await user.click(screen.getByRole("option", { name: "Technicians" }));
  await user.keyboard("{Escape}");
  await user.click(screen.getByText("Save"));

  await waitFor(() => expect(currentPath()).toBe("/account/customer-coverage"));
  expect((await screen.findByText("Pier 7")).closest("tr")).toHaveTextContent("2 Groups");
  const technicians = groupsOf(service.world, "brightwire").get("technicians");
  // The group no longer holds the customer harbour as a whole, but it now holds the other
  // location, boathouse, by itself.
  expect([technicians?.customerIds.has("harbour"), technicians?.locationIds.has("boathouse")]).toEqual([false, true]);
});

it("shows in the older list what a save that was left running has changed", async () => {
  setFlags({ uiNewAccountSection: false });
  const { user, goTo } = openApp("/account/customer-coverage/harbour/pier-7");
  await user.click(await screen.findByText("3 Groups"));
  await user.click(screen.getByRole("option", { name: "Technicians" }));
  await user.keyboard("{Escape}");
  // The hold must be in place before the click on Save. The request then hangs while the user
  // moves on, and it is released only once the list page is showing.
  const release = service.hold("PUT /v1/locations/groups");
  await user.click(screen.getByText("Save"));
  await goTo("/account/customer-coverage");
  await screen.findByText(/^A high level view/);
  release();
  expect((await screen.findByText("Pier 7")).closest("tr")).toHaveTextContent("2 Groups");
});
