import { act, screen, waitFor, within } from "@testing-library/react";
import { describe, expect, it, vi } from "vitest";
import type { FlagTable } from "~service/outside/flags";
import { setFlags } from "~test/flags";
import { openApp } from "~test/openApp";
import { controlTime, currentPath, passTime } from "~test/render";
import { service } from "~test/service";

/**
 * Answering, refusing and counting requests go by this one string, so they concern the same route.
 */
const COUNT = "GET /v2/users/notifications/count";
// Pages of their own would only slow these tests down.
const PAGE = "/feedback";
const OPS_PAGE = "/ops/user-settings";

/**
 * Labels come in document order, so comparing them with toEqual checks the order too. Buttons are
 * left out because only anchors are read.
 */
const labelsIn = (element: HTMLElement) => [...element.querySelectorAll("a")].map((link) => link.textContent);
/**
 * This waits for the drawer but reads its links once. A caller whose entries may arrive later has
 * to retry around it.
 */
const drawerLabels = async () => labelsIn(await screen.findByTestId("drawer-scrollable-content"));

/**
 * The usual answer is fetched first and the changes are spread over it last, so they win and the
 * other fields stay as they were.
 */
function changeDetails(changes: object) {
  service.intercept("GET /v1/users/mydetails", async (_request, pass) => Response.json({ ...(await (await pass()).json()), ...changes }));
}

/**
 * The list of rights is replaced, not extended. For an unknown id the assignment goes to a
 * throwaway object and no user changes.
 */
function grantOnly(userId: string, rights: string[]) {
  Object.assign(service.world.users.get(userId) ?? {}, { rights });
}

describe("the drawer", () => {
  it("makes room for a location, and keeps the user's choice until the location changes", async () => {
    const { user, goTo } = openApp(PAGE);
    const chevron = await screen.findByTestId("drawer-chevron");
    // The accessible name tells what a click would do, so "Collapse Button" means that the drawer
    // is open.
    expect(chevron).toHaveAccessibleName("Collapse Button");

    await goTo("/customers/harbour/pier-7/dashboard");
    expect(chevron).toHaveAccessibleName("Expand Button");
    expect(screen.queryByText("Legal & Compliance")).toBeNull();
    // A collapsed drawer has no visible labels, so the tooltip has to supply the name.
    await user.hover(within(screen.getByTestId("inventory-item")).getByRole("link"));
    expect(await screen.findByTestId("tooltip")).toHaveTextContent("Inventory");

    // This opens the drawer by hand. The choice holds from the dashboard to the notes of pier-7,
    // and ends at boathouse, which is another location.
    await user.click(chevron);
    await goTo("/customers/harbour/pier-7/notes");
    expect(chevron).toHaveAccessibleName("Collapse Button");
    await goTo("/customers/harbour/boathouse/notes");
    expect(chevron).toHaveAccessibleName("Expand Button");
    // Here "more-locations" stands where a location's id would, yet it must not count as one, so
    // the drawer opens again.
    await goTo("/customers/harbour/more-locations");
    expect(chevron).toHaveAccessibleName("Collapse Button");
  });

  it("gives way to the bottom bar on a narrow window, and closes after a choice", async () => {
    grantOnly("dealer", []);
    const { user } = openApp(PAGE);
    await screen.findByTestId("desktop-drawer");
    // The resize reaches React from outside user-event, so act lets the resulting render finish
    // before the next query.
    act(() => window.happyDOM.setViewport({ width: 800, height: 800 }));
    expect(labelsIn(await screen.findByTestId("mobile-navigation"))).toEqual(["List", "Notifications"]);
    expect(screen.queryByTestId("drawer-container")).toBeNull();

    // Templates is not in the bottom bar, so the way to it leads through the menu.
    await user.click(screen.getByTestId("menu-button"));
    await user.click(within(screen.getByTestId("mobile-drawer")).getByText("Templates"));
    expect(currentPath()).toBe("/configuration-templates");
    await waitFor(() => expect(screen.queryByTestId("drawer-container")).toBeNull());
  });

  // The rows amount to mapped && (accounts || !phone). In the second, true && (false || false)
  // hides the entry; in the third the accounts flag brings it back on a phone.
  it.each([
    { mapped: true, accounts: false, phone: false, shown: true },
    { mapped: true, accounts: false, phone: true, shown: false },
    { mapped: true, accounts: true, phone: true, shown: true },
    { mapped: false, accounts: true, phone: false, shown: false },
  ])("Reports: mapped $mapped, accounts $accounts, phone $phone → $shown", async ({ mapped, accounts, phone, shown }) => {
    changeDetails({ hasKTPartnerMapping: mapped });
    setFlags({ showKeysteadAccounts: accounts });
    const { user } = openApp(PAGE, { phone });
    await user.click(await screen.findByTestId(phone ? "menu-button" : "drawer-container"));
    expect((await drawerLabels()).includes("Reports")).toBe(shown);
  });

  it("polls the unread count, caps it and keeps it through a failure", async () => {
    // The clock is taken over before the application starts, so that its polling timer runs on the
    // controlled time.
    controlTime();
    service.answer(COUNT, { unackedNotificationCount: 1200 });
    openApp(PAGE);
    expect(await screen.findByTestId("badge")).toHaveTextContent("999+");

    // The first request came at the start and the second, a minute later, is refused. The badge
    // must keep 999+, since a failure is not a count of zero.
    service.refuse(COUNT);
    await passTime(60_000);
    expect(service.requests(COUNT)).toHaveLength(2);
    expect(screen.getByTestId("badge")).toHaveTextContent("999+");

    // The new answer replaces the refusal. At zero the badge has to disappear, not show a 0.
    service.answer(COUNT, { unackedNotificationCount: 0 });
    await passTime(60_000);
    await waitFor(() => expect(screen.queryByTestId("badge")).toBeNull());
  });

  it("brings the legal documents into view, and shows the privacy policy", async () => {
    // The spy sits on the prototype and records the element of each call in mock.contexts, which
    // tells what was scrolled and not just that something was.
    const scroll = vi.spyOn(Element.prototype, "scrollIntoView");
    const { user } = openApp(PAGE);
    await user.click(await screen.findByText("Legal & Compliance"));
    expect(scroll.mock.contexts).toContain(screen.getByText("Privacy Policy").parentElement);

    await user.click(screen.getByText("Privacy Policy"));
    expect(await screen.findByRole("dialog", { name: "Velmora Privacy Policy" })).toBeVisible();
  });

  // Both rows hold canPrepopulateCvm, but "Manual entry" is missing from the first, where the
  // flags are off. "User" and "Subscribed locations" appear in both.
  it.each<{ rights: string[]; flags: Partial<FlagTable>; labels: string[] }>([
    {
      rights: ["canPrepopulateCvm"],
      flags: { opsToolPhaseTwo: false, opsToolOsPromotion: false },
      labels: ["User", "Subscribed locations"],
    },
    {
      rights: ["canSubmitKTDriver", "canManageHalcyraUsers", "canUpdateDeviceEnvironment", "canPrepopulateCvm"],
      flags: {},
      labels: [
        "Submit",
        "Account",
        "User",
        "Subscribed locations",
        "Firmware Updates",
        "Device settings cache buster",
        "Change cloud server URL",
        "Download logs",
        "Manual entry",
      ],
    },
  ])("offers an operations user what $rights and the flags allow", async ({ rights, flags, labels }) => {
    grantOnly("ops", rights);
    setFlags(flags);
    openApp(OPS_PAGE, { as: "ops" });
    // The drawer can be there before its entries are complete, so the whole reading is repeated
    // until the list matches.
    await waitFor(async () => expect(await drawerLabels()).toEqual(labels));
    expect(screen.queryByLabelText("Breadcrumbs")).toBeNull();
  });
});

describe("the account menu", () => {
  // The sso row expects a single target, so that account gets no link for changing a password.
  it.each([
    { as: "dealer", path: PAGE, targets: ["#/user-settings/change-password", "#/"] },
    { as: "ops", path: OPS_PAGE, targets: ["#/ops/user-settings/change-password", "#/"] },
    { as: "sso", path: PAGE, targets: ["#/"] },
  ])("leads $as to $targets", async ({ as, path, targets }) => {
    const { user } = openApp(path, { as });
    await user.click(await screen.findByLabelText("toggle account menu"));
    expect(screen.getAllByRole("menuitem").map((item) => item.getAttribute("href"))).toEqual(targets);
  });

  it("signs out, keeping only the device token and nothing that would end the next session", async () => {
    const { user } = openApp(PAGE);
    await user.click(await screen.findByLabelText("toggle account menu"));
    // These values are planted while the application is already running, so that its start can't
    // have used them up.
    localStorage.setItem("deviceToken", "known");
    localStorage.setItem("loginRedirectPath", "/map");
    sessionStorage.setItem("cannyToken", "secret");
    await user.click(screen.getByText("Logout"));

    expect(await screen.findByRole("button", { name: "Log In" })).toBeVisible();
    expect([localStorage.getItem("accessToken"), sessionStorage.getItem("cannyToken"), sessionStorage.getItem("account")]).toEqual([
      null,
      null,
      null,
    ]);
    expect(localStorage.getItem("deviceToken")).toBe("known");
    // The router keeps a navigation's state under usr in the history entry, which outlasts a
    // reload. A doLogout left there could end the next session.
    expect(history.state?.usr?.doLogout).toBeUndefined();
    expect(service.world.sessions.size).toBe(0);
  });

  // Signing out may not depend on the reply, so the log-in button must appear in each of the three
  // cases.
  it.each(["refuse", "disconnect", "hold"] as const)("signs out whatever becomes of the request: %s", async (trouble) => {
    service[trouble]("POST /v1/users/logout");
    const { user } = openApp(PAGE);
    await user.click(await screen.findByLabelText("toggle account menu"));
    await user.click(screen.getByText("Logout"));
    expect(await screen.findByRole("button", { name: "Log In" })).toBeVisible();
  });
});

// A known path keeps its query, and an unknown one falls back to the user's start page.
// "//elsewhere.example" begins with a slash too, but a browser would read it as another host.
it.each([
  { as: "dealer", stored: "", lands: "/customers" },
  { as: "ops", stored: "", lands: "/ops/search" },
  { as: "dealer", stored: "/map?zoom=3", lands: "/map?zoom=3" },
  { as: "dealer", stored: "/nowhere", lands: "/customers" },
  { as: "dealer", stored: "//elsewhere.example", lands: "/customers" },
])("after signing in, $as with the stored path '$stored' lands on $lands", async ({ as, stored, lands }) => {
  localStorage.setItem("loginRedirectPath", stored);
  openApp("/login", { as });
  await waitFor(() => expect(currentPath()).toBe(lands));
  // The stored path serves one sign-in only and must not steer a later one.
  expect(localStorage.getItem("loginRedirectPath")).toBeNull();
});

it("leads operations staff from the logo to the console", async () => {
  const { user } = openApp(OPS_PAGE, { as: "ops", phone: true });
  await user.click(await screen.findByRole("link", { name: "Velmora" }));
  await waitFor(() => expect(currentPath()).toBe("/ops/search"));
});

// The flag picks the frame, and the same steps must work in both; LegacyDashboardFrame is the one
// that renders "dashboard-old".
it.each([
  { frame: "dashboard-new", leftNavigationChanges: true },
  { frame: "dashboard-old", leftNavigationChanges: false },
])("$frame shows who is impersonating whom, and can try again to stop", async ({ frame, leftNavigationChanges }) => {
  setFlags({ leftNavigationChanges });
  // The session is planted under the key that is then stored as the access token, and "as" is null
  // so that this token decides who is signed in.
  service.world.sessions.set("acting", { userId: "dealer", impersonatorId: "ops" });
  localStorage.setItem("accessToken", "acting");
  const { user } = openApp(PAGE, { as: null });
  const banner = await within(await screen.findByTestId(frame)).findByText(/at Brightwire Integration/);
  // The text of neighbouring elements is joined without a space, hence "IntegrationAccount".
  expect(banner).toHaveTextContent("Currently impersonating Dana Whitlock at Brightwire IntegrationAccount Number D10442");

  await user.click(screen.getByLabelText("toggle account menu"));
  // The banner names the dealer, while the account menu names the operations user behind the
  // session.
  expect(document.getElementById("account-menu")).toHaveTextContent("Olive BrandtVelmora Operations");
  expect(screen.getByRole("menuitem", { name: "Change password" })).toBeVisible();
  await user.keyboard("{Escape}");

  // The returned function lifts the refusal, so the second click can succeed where the first
  // showed the error.
  const recover = service.refuse("GET /v1/users/stopimpersonation", 500, "Not now.");
  await user.click(screen.getByText("Stop Impersonating"));
  expect(await screen.findByText("Not now.")).toBeVisible();
  recover();
  await user.click(screen.getByText("Stop Impersonating"));
  await waitFor(() => expect(currentPath()).toBe("/ops/search"));
  // Waiting for an entry of the console first keeps the check for absence from passing on a page
  // that is still loading.
  await screen.findByText("Merge dealers");
  expect(screen.queryByText("Stop Impersonating")).toBeNull();
});
