/*
 * Runs the subscription pages in the whole app against a test service, whose stored state and
 * received requests are checked along with the screen. The helpers build on each other: open a
 * location's dialog, then its plan choice, then pick a year. Most cases go through them and differ
 * in the plan chosen and in what must have been sent.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { automationSiteOf } from "~service/automation/automationSites";
import { columnTexts, gridRow, headerTexts } from "~test/grid";
import { openApp } from "~test/openApp";
import { currentPath } from "~test/render";
import { service } from "~test/service";

/**
 * A function, so that each call reads the service's present state, also after a mutation.
 */
const plans = () => automationSiteOf(service.world, "tower-1").account?.subscriptions ?? [];

async function openSuite() {
  const { user } = openApp("/ops/locations/northlight-east", { as: "ops" });
  // The name may be found more than once, so the first match is clicked. Waiting for a plan's name
  // afterwards makes sure that the rows have loaded.
  await user.click((await screen.findAllByText("Suite 1"))[0]);
  await screen.findByText("Halcyra Essential");
  return user;
}

async function openPlanChoice() {
  const user = await openSuite();
  await user.click(screen.getByText("Add Subscription"));
  await user.click(await screen.findByRole("combobox", { name: /Select a plan/ }));
  return user;
}

/**
 * Waits for the message first: it shows that the date field is there and has rejected its starting
 * date. Only then does its disappearance prove that the typed year was accepted. When editing,
 * this needs a plan whose date is unset or past.
 */
async function pickYear(user: Awaited<ReturnType<typeof openSuite>>, year: string) {
  await screen.findByText("Invalid expiration date");
  await user.click(screen.getByRole("spinbutton", { name: "Year" }));
  await user.keyboard(year);
  await waitFor(() => expect(screen.queryByText("Invalid expiration date")).toBeNull());
}

it.each([
  { name: "Halcyra Priority", sku: "HAL-PRIORITY" },
  { name: "Orrin Connect", sku: "ORR-CONNECT" },
])("adds $name without a date", async ({ name, sku }) => {
  const user = await openPlanChoice();
  await user.click(screen.getByRole("option", { name }));
  await user.click(screen.getByText("Add new"));
  await screen.findByText("Subscription successfully added to the Suite 1");
  // The body has no `expirationDate`, although the form holds a default one.
  expect(service.bodies("POST /v1/systemsubscriptions")).toEqual([{ locationId: "tower-1", sku }]);
  // The dialog's list gains the plan by itself, through the invalidated tag.
  await waitFor(() => expect(columnTexts("planName")).toContain(name));
});

it("adds a Keystead plan once a later date is picked", async () => {
  const user = await openPlanChoice();
  await user.click(screen.getByRole("option", { name: "Keystead Assist" }));
  // The check of the starting date runs asynchronously, so the button is disabled only a moment
  // after the choice.
  await waitFor(() => expect(screen.getByText("Add new")).toBeDisabled());
  await pickYear(user, "2090");
  await user.click(screen.getByText("Add new"));
  await screen.findByText("Subscription successfully added to the Suite 1");
  // The closing "Z" shows that the date was sent in UTC.
  expect(plans().at(-1)?.expirationDate).toMatch(/^2090-.*Z$/);
});

it("offers only the catalogue that the user may manage", async () => {
  // Has to happen before the app opens. The new list replaces the user's rights, leaving out the
  // one for the Keystead catalog.
  Object.assign(service.world.users.get("ops") ?? {}, { rights: ["canManageSubscriptions", "canManageHalcyraUsers"] });
  await openPlanChoice();
  expect(screen.getAllByRole("option").map((option) => option.textContent)).toEqual(["Halcyra Essential", "Halcyra Priority"]);
});

it("extends a plan", async () => {
  const user = await openSuite();
  // Rows are found by the plan's id, which is the grid's row id here.
  await user.click(within(gridRow("tower-1-keystead-connect")).getByLabelText("actions_more"));
  await user.click(screen.getByText("Edit Plan"));
  await pickYear(user, "2091");
  await user.click(screen.getByText("Update"));
  await screen.findByText("Keystead Connect subscription successfully updated");
  // Only the id and the date are sent; the plan's code can't be changed.
  expect(service.bodies("PUT /v1/systemsubscriptions")).toEqual([
    { systemSubscriptionId: "tower-1-keystead-connect", expirationDate: expect.stringMatching(/^2091-/) },
  ]);
});

it("cancels a Halcyra plan, which cannot be edited", async () => {
  const user = await openSuite();
  await user.click(within(gridRow("tower-1-halcyra-essential")).getByLabelText("actions_more"));
  expect(screen.queryByText("Edit Plan")).toBeNull();
  await user.click(screen.getByText("Cancel Plan"));
  // Confirming takes two steps: the button, then the typed word that the dialog got as its
  // `validationKey`.
  await user.click(await screen.findByText("Yes, Continue"));
  await user.type(screen.getByLabelText(/To delete type/), "CANCEL{Enter}");
  await screen.findByText("You have successfully canceled Halcyra Essential subscription");
  // Checks the service and not just the message: the other plan must be left untouched.
  expect(plans().map(({ name }) => name)).toEqual(["Keystead Connect"]);
});

it("opens a subscribed location's dashboard, and comes back sorted as it was left", async () => {
  const { user, goTo } = openApp("/ops/subscribed-locations", { as: "ops" });
  await screen.findByText("Pier 7");
  expect(localStorage.getItem("datagrid-view-state-subscribed-locations")).toBe('"LIST"');
  // Nothing is stored for the sorting until the user changes it, while the view is stored from the
  // start.
  expect(localStorage.getItem("datagrid-state-subscribed-locations")).toBeNull();
  // Only the number of clicks matters: two of them leave the column ascending, so "Aspen Tower"
  // comes first below.
  for (const _direction of ["descending", "ascending"]) await user.click(screen.getByText("Customer"));
  await user.click(within(gridRow("tower-2-keystead-connect")).getByText("Suite 2"));
  expect(currentPath()).toBe("/customers/tower/tower-2/dashboard");
  // Makes sure that the dashboard has really replaced the grid, so that the order seen later must
  // come from what was remembered.
  await screen.findByTestId("subscription-plan-chip");

  await goTo("/ops/subscribed-locations");
  await waitFor(() => expect(columnTexts("customerName")[0]).toBe("Aspen Tower"));
});

it("shows cards on a phone until the table is chosen", async () => {
  const { user, reload } = openApp("/ops/subscribed-locations", { as: "ops", phone: true });
  await screen.findByText("Pier 7");
  expect(screen.queryByRole("checkbox")).toBeNull();
  await user.click(screen.getByLabelText("Grid view"));
  // The choice of the table must outlast a fresh start of the app, not just a render.
  reload();
  await waitFor(() => expect(headerTexts()).toContain("Dealer"));
});

it("says when the locations cannot be read", async () => {
  // Set before opening, so that the very first read fails.
  service.refuse("GET /v1/systemsubscriptions/locationslist");
  openApp("/ops/subscribed-locations", { as: "ops" });
  expect(await screen.findByText("Sorry. Unable to find locations. Please try again later.")).toBeVisible();
});

it("does not call an open-ended plan expired", async () => {
  // The service's way to write "no end". Changed before the dialog reads it; the anchored pattern
  // then leaves no room for "(expired)" after the text.
  plans()[0].expirationDate = "0001-01-01T00:00:00Z";
  await openSuite();
  expect(gridRow("tower-1-keystead-connect")).toHaveTextContent(/^Keystead ConnectNo expiration$/);
});
