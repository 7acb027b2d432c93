/*
 * Runs the dashboard page inside the whole workspace against a simulated service. Most tests first
 * change the service's world or refuse or hold an endpoint, then open a location and check what
 * the page shows and which requests it made. The order matters: flags and records have to be set
 * before the workspace opens, and an absence is checked only after some awaited text shows that
 * the page has settled.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { partnerAccountsOf } from "~service/automation/partnerAccounts";
import { DEALER_COMPANY } from "~service/seed/people";
import { setFlags } from "~test/flags";
import { currentPath } from "~test/render";
import { service } from "~test/service";
import { openWorkspace } from "~test/workspace";

const PIER = "/customers/harbour/pier-7/dashboard";
const TICKETS = "GET /v1/locations/opentickets";

/**
 * Falls back to an empty element, so a missing field fails as "text not found" and not as an error
 * on null. The element is looked up once, so it has to be on the page before `field` is called,
 * even for a `findBy` query.
 */
const field = (id: string) => within(document.getElementById(id) ?? document.createElement("div"));
/**
 * Gives the ids in document order without their prefix, so `dashboard_date_time` becomes
 * `date_time` and one string comparison covers both presence and order.
 */
const fieldIds = () =>
  [...document.querySelectorAll('[aria-label="Location Information"] dl > [id^=dashboard_]')]
    .map(({ id }) => id.replace("dashboard_", ""))
    .join(" ");
/**
 * Tests change the returned record in place, before they open the workspace, so it must be the
 * very object the service answers from.
 */
const pierAccount = () => partnerAccountsOf(service.world, DEALER_COMPANY).filter(({ locationId }) => locationId === "pier-7")[0];

it("counts the devices by health and leads to the list of the limited ones", async () => {
  const { user } = openWorkspace("/customers/harbour/boathouse/dashboard");
  await screen.findByLabelText("Total: 5");
  const tiles = [...screen.getByLabelText("Device health").children];
  // Critical, limited and healthy add up to the total, 1 + 1 + 3 = 5. The device with an update is
  // also one of those five, so that tile overlaps the others.
  expect(tiles.map((tile) => tile.getAttribute("aria-label"))).toEqual([
    "Critical: 1",
    "Limited: 1",
    "Healthy: 3",
    "Update: 1",
    "Total: 5",
  ]);
  // There is no tickets tile among the five, so its count must not be requested either.
  expect(service.requests(TICKETS)).toEqual([]);

  await user.click(screen.getByLabelText("Limited: 1"));
  await waitFor(() => expect(currentPath()).toBe("/customers/harbour/boathouse/devices"));
  // React Router keeps the state of a link under `usr`. This must equal the `state` of the
  // "limited" entry in `deviceTiles`, because the device list is sorted and filtered by it.
  expect(history.state.usr).toEqual({ rdgSortOverride: "status:desc", sortValue: "notify:asc", degraded: true });
});

it("counts the open tickets of a location with a plan, and reports a failure", async () => {
  const { user, reload } = openWorkspace(PIER);
  await screen.findByLabelText("Open Tickets: 2");

  // `refuse` returns the function that lifts the refusal again. It is called before the click
  // below, so the retry started by the tile succeeds.
  const mend = service.refuse(TICKETS);
  reload();
  await screen.findByText("Unable to fetch open tickets count");
  // After a failed read the tile itself is the retry button, which is why the test clicks it and
  // not a separate reload link.
  const tile = await screen.findByLabelText("Open Tickets: could not be loaded");
  mend();
  await user.click(tile);
  await screen.findByLabelText("Open Tickets: 2");
});

it("asks for no tickets where the account excludes Assist, nor before that is known", async () => {
  pierAccount().excludeAssist = true;
  // While the account is held back, the tile has a label without a number. The label match is
  // exact, so "Open Tickets" would not be found if a count were already shown.
  const release = service.hold("GET /v2/accounts/automation");
  openWorkspace(PIER);
  await screen.findByLabelText("Open Tickets");
  release();
  await screen.findByLabelText("Open Tickets: 0");
  await screen.findByText(/Renewal\/Exp: /);
  // Checked last, once the account and the plan have both arrived, since those two decide whether
  // tickets are requested.
  expect(service.requests(TICKETS)).toEqual([]);
});

it.each([
  { isNewer: true, order: "customer address subscription email date_time job phone isp ip" },
  { isNewer: false, order: "customer address job email date_time ip phone isp" },
])("orders the fields: $order", async ({ isNewer, order }) => {
  // The flag decides the order of the fields and also whether subscription is among them: nine
  // fields with it, seven without.
  setFlags({ locationDashboardUpdates: isNewer });
  openWorkspace(PIER);
  await screen.findByText("Harbour Marina");
  expect(fieldIds()).toBe(order);
});

it("links the address and the contacts without letting them add to the link", async () => {
  // Unescaped, the "?" would start the header part of the mailto link and add a bcc recipient. The
  // phone number is stored without its plus sign, which both the text and the link have to gain.
  Object.assign(service.world.customers.get("harbour") ?? {}, { email: "a?bcc=b@c.example", phone: "17045550123" });
  // "&" and "#" would end the query parameter or start a fragment if they went into the map link
  // as they are.
  Object.assign(service.world.locations.get("pier-7")?.addressV2 ?? {}, { address1: "5 Quay & Dock", address2: "#2" });
  openWorkspace(PIER);
  expect(await screen.findByText("a?bcc=b@c.example")).toHaveAttribute("href", "mailto:a%3Fbcc%3Db@c.example");
  expect(screen.getByText("+1 704 555 0123")).toHaveAttribute("href", "tel:+17045550123");

  const address = await screen.findByText<HTMLAnchorElement>(/5 Quay/);
  expect(address.innerHTML).toBe("5 Quay &amp; Dock, #2, Charlotte<br> NC 28202, United States");
  // Reading the parameter back through `URL` proves the escaping: the whole address returns as one
  // value, with a comma where the visible text has a line break.
  expect(new URL(address.href).searchParams.get("destination")).toBe("5 Quay & Dock, #2, Charlotte, NC 28202, United States");
  expect(screen.queryByText("Loading map...")).toBeNull();
  // Accepts EST and EDT, so the test passes in summer and in winter.
  expect(await field("dashboard_date_time").findByText(/ E[SD]T$/)).toBeVisible();
});

it("on a phone starts folded, offers to fill what is missing, and does not link an unverified address", async () => {
  // A phone number of just "+1" counts as missing, like the empty email and job code: its field
  // offers "click to edit".
  Object.assign(service.world.customers.get("seven") ?? {}, { phone: "+1", email: "" });
  Object.assign(service.world.locations.get("seven-1") ?? {}, { jobCode: "" });
  const { user } = openWorkspace("/customers/seven/seven-1/dashboard", { phone: true });
  await screen.findByText("Address (not verified)");
  await screen.findByText("Seven Oaks Dental");
  // On a phone the section starts folded, so the test has to open it before it looks at the
  // fields. Asking for `expanded: false` checks that starting state as well.
  await user.click(screen.getByRole("button", { name: "Location Information section", expanded: false }));

  // The app's route is itself in the hash, so a link to a section carries a second "#" whose
  // fragment the details page uses for scrolling.
  const details = "#/customers/seven/seven-1/project-settings/location-details";
  expect(field("dashboard_phone").getByText("click to edit")).toHaveAttribute("href", `${details}#edit-customer-info`);
  expect(field("dashboard_job").getByText("click to edit")).toHaveAttribute("href", `${details}#edit-location-info`);
  expect(field("dashboard_address").queryByRole("link")).toBeNull();
  expect(screen.getByLabelText("call phone number")).toHaveAttribute("href", "tel:+1");
  expect(screen.queryByLabelText("send email")).toBeNull();
  expect(screen.getByLabelText("Add linked resource")).toHaveAttribute("href", "#/customers/seven/seven-1/linked-resources");
});

it("says that the customer could not be read, and does not offer to fill in what may be there", async () => {
  const mend = service.refuse("GET /v2/customers");
  const { user } = openWorkspace(PIER);
  await screen.findByText("The customer could not be loaded.");
  // All three fields are filled from the customer record. With that unread, "click to edit" would
  // wrongly suggest that the values are empty.
  for (const id of ["customer", "email", "phone"]) expect(field(`dashboard_${id}`).getByText("Could not be loaded")).toBeVisible();

  mend();
  await user.click(screen.getByText("Reload"));
  await screen.findByText("Harbour Marina");
  expect(screen.queryByText("Could not be loaded")).toBeNull();
});

it("asks for nothing twice", async () => {
  // Holding the plans back makes them arrive after the rest of the page, so a late answer that
  // made other reads start again would show up in the counts.
  const release = service.hold("GET /v1/systemsubscriptions");
  openWorkspace("/customers/solo/solo-home/dashboard");
  await screen.findByLabelText("Total: 1");
  release();
  await screen.findByText("No active subscriptions");
  const reads = ["v2/accounts/automation", "v2/customers", "v3/locations", "v1/locations/header", "v1/locations/dashboard"];
  // Keeps the paths that were not read exactly once, so a failure names them. A path that was
  // never read fails too.
  expect(reads.filter((path) => service.requests(`GET /${path}`).length !== 1)).toEqual([]);
});

it("does not take plans that could not be read for none", async () => {
  service.refuse("GET /v1/systemsubscriptions");
  openWorkspace("/customers/solo/solo-home/dashboard");
  // A failed read has to differ from the "No active subscriptions" shown when the list is really
  // empty.
  await waitFor(() => expect(document.getElementById("dashboard_subscription")).toHaveTextContent("Could not be loaded"));
});

it("lists several plans in a popover", async () => {
  // An expiration far in the future keeps both plans current whenever the test runs.
  const term = { activationDate: "2025-01-01T12:00:00", expirationDate: "2090-03-04T12:00:00" };
  pierAccount().subscriptions = ["Keystead Connect", "Keystead Assist"].map((name) => ({ name, ...term }));
  const { user } = openWorkspace(PIER);
  await user.click(await screen.findByLabelText("Show subscription plans"));
  // The plans are shown without the leading "Keystead", and the dates as month, day and year. The
  // two entries adjoin because text content has no separator between elements.
  expect(screen.getByLabelText("Subscription plans")).toHaveTextContent("Connect (Exp. 03/04/2090)Assist (Exp. 03/04/2090)");
});

it.each([
  { account: { subscriptions: [], upgradeInvite: { status: "PENDING" } }, text: "No active subscriptions" },
  {
    account: { subscriptions: [], legacyLicenses: [{ name: "Farview Services", expiresDate: "2090-03-04T12:00:00" }] },
    text: "FarviewRenewal/Exp: 03/04/2090",
  },
])("an older project shows $text", async ({ account, text }) => {
  // Replaces the plans of the seeded account with an empty list, which is the case in which the
  // older subscriptions are asked for.
  Object.assign(pierAccount(), account);
  openWorkspace(PIER);
  // Waits for the older subscriptions to be requested first, so that the text below is checked
  // with that read under way or done.
  await waitFor(() => expect(service.requests("GET /v1/locations/pier-7/legacy-subscriptions")).not.toEqual([]));
  await waitFor(() => expect(document.getElementById("dashboard_subscription")).toHaveTextContent(text));
  expect(screen.queryByText("Unable to retrieve subscription information.")).toBeNull();
});
