/*
 * Runs the location workspace against a fake service and checks what the user sees: addresses,
 * tabs, menu entries, failure texts and the notification bell. Most tests open an address, wait
 * for a text that proves the page has arrived, and only then check that something else is absent.
 * Answers are held, refused or rewritten through `service` to bring about states that would
 * otherwise pass too quickly to be seen.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { setFlags, withFlags } from "~test/flags";
import { openApp } from "~test/openApp";
import { currentPath, renderInApp } from "~test/render";
import { service } from "~test/service";
import { openWorkspace } from "~test/workspace";
import { CustomerMenu } from "./header/CustomerMenu";

/**
 * Reads the raw attribute, so the expected values carry the hash, as in
 * `#/customers/harbour/users`. Without a link around the text the result is undefined.
 */
const menuLink = async (label: string) => (await screen.findByText(label)).closest("a")?.getAttribute("href");

it("opens on the dashboard, and its tabs lead to their pages", async () => {
  const { user } = openApp("/customers/harbour/pier-7");
  expect(await screen.findByTestId("Title")).toHaveTextContent("Pier 7");
  expect(await screen.findByTestId("subscription-plan-chip")).toHaveTextContent("Keystead Connect");
  expect(screen.getByTestId("ProChip")).toBeVisible();
  await waitFor(() => expect(currentPath()).toBe("/customers/harbour/pier-7/dashboard"));
  // The parts of the page that need the customer must share one read; a second request with other
  // arguments would raise this count.
  expect(service.requests("GET /v2/customers")).toHaveLength(1);

  await user.click(screen.getByLabelText("Settings"));
  await waitFor(() => expect(currentPath()).toBe("/customers/harbour/pier-7/project-settings/location-details"));
  expect(screen.getByLabelText("Settings")).toHaveAttribute("aria-current", "page");
});

it("leads from another customer's address to the location's own, to the same page", async () => {
  openWorkspace("/customers/solo/boathouse/categories/networking?view=list");
  // The customer in the address changes from solo to harbour, while the category path and the
  // query string must survive the move.
  await waitFor(() => expect(currentPath()).toBe("/customers/harbour/boathouse/categories/networking?view=list"));
  expect(await screen.findByTestId("Title")).toHaveTextContent("Boathouse");
});

it("has its tabs at once, so that a late name pushes nothing down", async () => {
  const release = service.hold("GET /v3/locations");
  const { user } = openWorkspace("/customers/harbour/pier-7/dashboard");
  await user.click(await screen.findByLabelText("Notes"));
  await waitFor(() => expect(currentPath()).toBe("/customers/harbour/pier-7/notes"));
  // The location's name is still held back here, which proves that the tab worked without it.
  expect(screen.queryByText("Pier 7")).toBeNull();

  release();
  expect(await screen.findByTestId("Title")).toHaveTextContent("Pier 7");
});

it("leaves nothing of the last location on the screen, not even a late answer", async () => {
  const { goTo } = openWorkspace("/customers/harbour/pier-7/dashboard");
  await screen.findByText("203.0.113.10");

  // Held from here on, so that the dashboard answer for the boathouse is still outstanding when
  // the user moves on to the next location.
  const release = service.hold("GET /v1/locations/dashboard");
  await goTo("/customers/harbour/boathouse/dashboard");
  expect(screen.queryByText("Pier 7")).toBeNull();
  await screen.findByText("Boathouse");
  expect(screen.queryByText(/^203\.0\.113/)).toBeNull();

  await goTo("/customers/solo/solo-home/dashboard");
  release();
  // `findByText` fails on more than one match, so this line also rules out a late boathouse value
  // standing beside the one of solo-home.
  expect(await screen.findByText(/^203\.0\.113/)).toHaveTextContent("203.0.113.12");
});

// The same menu entry leads to a page of the location in one case and to the customer's users in
// the other.
it.each([
  { place: "solo/solo-home", permissions: "solo/solo-home/project-settings/manage-access" },
  { place: "harbour/boathouse", permissions: "harbour/users" },
])("manages the permissions of $place at $permissions", async ({ place, permissions }) => {
  openWorkspace(`/customers/${place}/linked-resources`);
  expect(await menuLink("Manage Permissions")).toBe(`#/customers/${permissions}`);
  expect(await menuLink("Edit Customer")).toBe(`#/customers/${place}/project-settings/location-details#edit-customer-info`);
});

it.each([
  { page: "harbour/deleted/project-settings/location-details", says: "The location could not be loaded. It may have been deleted." },
  { page: "harbour/deleted/devices", says: "The location could not be loaded. It may have been deleted." },
  {
    page: "harbour/boathouse/project-settings/location-details",
    customers: [],
    says: "The customer could not be loaded. It may have been deleted.",
  },
])("ends $page in words, with nothing to wait for or to add to", async ({ page, customers, says }) => {
  // Only the row with `customers` replaces the answer; its empty list makes the customer unknown
  // while the location itself exists.
  if (customers) service.answer("GET /v2/customers", { totalCount: 0, items: customers });
  openWorkspace(`/customers/${page}`);
  await screen.findByText(says);
  await waitFor(() => expect(screen.queryByRole("progressbar")).toBeNull());
  // An empty device list would invite the user to add devices to a location that is not there.
  expect(screen.queryByText("No Devices Yet")).toBeNull();
});

it("has no menu before the customer is known, and no deletion for a customer that is shared in", async () => {
  setFlags({ multiSiteManagement: false });
  // Only the customers are held. The location's name can therefore appear first, and the missing
  // menu is down to the customer alone.
  const release = service.hold("GET /v2/customers");
  openWorkspace("/customers/household-31/household-31-home/linked-resources");
  await screen.findByText("Main Residence");
  expect(screen.queryByLabelText("More Actions")).toBeNull();

  release();
  // Waiting for an entry that must be there keeps the two checks below from passing merely because
  // the menu has not been drawn yet.
  await screen.findByText("Edit Location");
  expect(screen.queryByText("Delete Location")).toBeNull();
  expect(screen.queryByText("Manage Permissions")).toBeNull();
});

it("keeps the deletion from a user who may not delete the location", async () => {
  service.intercept("GET /v3/locations", async (_request, pass) => {
    // The fake service's own answer is kept, and only `canDelete` of its first record is
    // overwritten.
    const page = await (await pass()).json();
    return Response.json({ ...page, items: [{ ...page.items[0], canDelete: false }] });
  });
  const { user } = openWorkspace("/customers/solo/solo-home/linked-resources");
  await user.click(await screen.findByLabelText("More Actions"));
  expect(screen.getByText("Delete Location")).toHaveAttribute("aria-disabled", "true");
});

it("says why a location cannot be deleted", async () => {
  const remove = vi.fn();
  // The menu is drawn alone with a spy as its handler, so a click that got through the disabled
  // entry would be counted.
  const { user } = renderInApp(
    withFlags(<CustomerMenu locationCount={2} editCustomerPath="/" editLocationPath="/" handleDeleteLocation={remove} />),
  );
  await user.click(await screen.findByLabelText("More Actions"));
  expect(screen.getByText("Delete Location")).toHaveAttribute("aria-disabled", "true");
  await user.click(screen.getByTitle("You do not have delete permissions on this location."));
  expect(remove).not.toHaveBeenCalled();
});

it("asks before it switches notifications off, keeps asking after a failure, and switches on at once", async () => {
  const { user } = openWorkspace("/customers/harbour/pier-7/linked-resources");
  // A function, because the stored value is read twice, after switching off and after switching
  // on.
  const isStoredOn = () => service.world.locations.get("pier-7")?.hasNotificationsEnabled;
  const bell = await screen.findByLabelText("Notification Button");
  await user.click(bell);
  const question = within(await screen.findByRole("dialog"));
  expect(question.getByText("Are you sure you want to disable notifications for this location?")).toBeVisible();

  const recover = service.refuse("PUT /v1/locations/notifications");
  await user.click(question.getByText("Confirm"));
  await screen.findByText("Sorry, something went wrong.");
  // The bell follows the confirmed state, so a refused request must leave it pressed.
  expect(bell).toHaveAttribute("aria-pressed", "true");

  recover();
  // The same dialog is used a second time without another click on the bell, which shows that it
  // stayed open after the failure.
  await user.click(question.getByText("Confirm"));
  await waitFor(() => expect(screen.queryByText("Disable Notifications?")).toBeNull());
  expect(bell).toHaveAttribute("aria-pressed", "false");
  expect(isStoredOn()).toBe(false);

  // Switching on needs no confirmation, so this single click has to reach the store.
  await user.click(bell);
  await waitFor(() => expect(bell).toHaveAttribute("aria-pressed", "true"));
  expect(isStoredOn()).toBe(true);
});
