/*
 * Runs the whole signed-in application against a simulated service and checks how it starts,
 * fails, impersonates, shows banners and changes its frame. Most tests open a page, wait for
 * requests or text, and then act as a user would. Holding back a request shows what the
 * application does without its answer, and counting requests shows that nothing is read twice.
 * Tests about waiting take control of the clock before the application opens, so that its timers
 * are covered too.
 */
import { act, screen, waitFor } from "@testing-library/react";
import { describe, expect, it, vi } from "vitest";
import { CompanyActions } from "~/services/facades/CompanyActions";
import { bannersOf } from "~service/users/banners.routes";
import { setFlags } from "~test/flags";
import { openApp } from "~test/openApp";
import { controlTime, currentPath, passTime } from "~test/render";
import { service } from "~test/service";

/**
 * Most tests use this page because its heading is a plain sign that the shell has let a page
 * through.
 */
const PAGE = "/crash-test";
const findPage = () => screen.findByText("Global Error Boundary Test");
const FLAGS = "POST /outside/flags/ofrep/v1/evaluate/flags";

describe("starting", () => {
  it("reads preferences and company beside the details, and the flags without waiting for either", async () => {
    // Both answers are held so that the order can be proved. The company is requested while the
    // details are still open, and the flags while the preferences are. The counts at the end show
    // that neither was read a second time.
    const releaseDetails = service.hold("GET /v1/users/mydetails");
    const releasePreferences = service.hold("GET /v1/users/preferences");
    openApp(PAGE);
    await waitFor(() => expect(service.requests("GET /v1/companies")).toHaveLength(1));

    releaseDetails();
    await waitFor(() => expect(service.requests(FLAGS)).not.toHaveLength(0));
    releasePreferences();

    expect(await findPage()).toBeVisible();
    expect(service.requests("GET /v1/users/mydetails")).toHaveLength(1);
    expect(service.requests("GET /v1/users/preferences")).toHaveLength(1);
  });

  // While the flags are held the rows are already requested, though no frame stands yet. After the
  // release the list appears with the count still at 1, so it used the early answer. Leaving and
  // coming back makes it 2, because the head start serves the first visit only.
  it("reads the customer list beside the flags, for its first visit only", async () => {
    const release = service.hold(FLAGS);
    const { goTo } = openApp("/login");
    await waitFor(() => expect(service.requests("GET /v2/customers")).toHaveLength(1));
    expect(screen.queryByTestId("dashboard-new")).toBeNull();

    release();
    await screen.findByText(/Harbour/);
    expect(service.requests("GET /v2/customers")).toHaveLength(1);

    await goTo("/feedback");
    await waitFor(() => expect(screen.queryByText(/Harbour/)).toBeNull());
    await goTo("/customers");
    await waitFor(() => expect(service.requests("GET /v2/customers")).toHaveLength(2));
  });

  it("draws the newer frame after three seconds without the flag service, and no outside script before that", async () => {
    controlTime();
    setFlags({ leftNavigationChanges: false });
    const release = service.hold(FLAGS);
    // Removed first, so that finding the element later proves that this start has added it.
    document.getElementById("status-widget")?.remove();
    openApp(PAGE);
    await waitFor(() => expect(service.requests(FLAGS)).not.toHaveLength(0));
    expect(document.getElementById("status-widget")).toBeNull();

    await passTime(3000);
    expect(await findPage()).toBeVisible();
    // The late answer says that the newer frame is off, yet the frame already drawn has to stay.
    release();
    await passTime(100);
    expect(screen.getByTestId("dashboard-new")).toBeVisible();
    expect(document.getElementById("status-widget")).not.toBeNull();
  });

  it("offers a reload when the preferences cannot be read", async () => {
    const recover = service.refuse("GET /v1/users/preferences");
    const { user } = openApp(PAGE);
    // The flags are requested even though the preferences were refused, so that failure does not
    // hold them back.
    await waitFor(() => expect(service.requests(FLAGS)).not.toHaveLength(0));
    const retry = await screen.findByRole("button", { name: "Try Again" });

    recover();
    await user.click(retry);
    expect(await findPage()).toBeVisible();
  });

  // Unlike the preferences, the company is not needed for the page to open; the service's own
  // message is shown beside it.
  it("works on without the company, and says why", async () => {
    service.refuse("GET /v1/companies", 500, "The company is locked.");
    openApp(PAGE);
    expect(await findPage()).toBeVisible();
    expect(await screen.findByText("The company is locked.")).toBeVisible();
  });

  it("clears cooldowns that have run out", async () => {
    // Both cooldowns last 300 seconds. The one started 300,000 ms ago has used up all of its time
    // when the shell starts, and the one started now has nearly all of it left.
    const cooldown = (ageMs: number) => JSON.stringify({ cooldownTimeSeconds: 300, cooldownStartTimeStamp: Date.now() - ageMs });
    localStorage.setItem("cooldown-over", cooldown(300_000));
    localStorage.setItem("cooldown-running", cooldown(0));
    openApp(PAGE);
    await findPage();
    expect(Object.keys(localStorage).filter((key) => key.startsWith("cooldown-"))).toEqual(["cooldown-running"]);
  });

  it.each([
    { as: "dealer", path: "/login", start: "/customers" },
    { as: "ops", path: "/no/such/page", start: "/ops/search" },
  ])("leads the $as from $path to $start", async ({ as, path, start }) => {
    openApp(path, { as });
    await waitFor(() => expect(currentPath()).toBe(start));
  });
});

it.each(["Render Crash Component", "Crash On Next Render"])("%s ends in the recovery panel", async (name) => {
  // React logs errors that a boundary catches, which would fill the test output here.
  vi.spyOn(console, "error").mockImplementation(() => {});
  const { user } = openApp(PAGE);
  await user.click(await screen.findByText(name));
  expect(await screen.findByText("Something went wrong")).toBeVisible();
});

it("shows a company renamed through the older facade", async () => {
  const { user } = openApp(PAGE);
  await findPage();
  // The update comes from outside React's own event handling, so act is needed to let the state
  // changes settle before the menu is opened.
  await act(() => CompanyActions.update({ companyId: "brightwire", name: "Brightwire & Sons" }));
  await user.click(screen.getByLabelText("toggle account menu"));
  expect(await screen.findByText("Brightwire & Sons")).toBeVisible();
});

describe("impersonation", () => {
  // Follows the path of an ops user: search for a part of the name, then pick the dealer from the
  // results.
  async function chooseDealer() {
    const { user } = openApp("/ops/search", { as: "ops" });
    await user.type(await screen.findByLabelText(/Search Value/), "bright{Enter}");
    await user.click(await screen.findByText("Brightwire Integration"));
    return user;
  }

  it("shows who is acting until it is stopped", async () => {
    const user = await chooseDealer();
    // The second read of the details shows that the session was loaded again after the choice.
    await waitFor(() => expect(service.requests("GET /v1/users/mydetails")).toHaveLength(2));
    expect(await screen.findByText(/Dana Whitlock/)).toBeVisible();
    expect(currentPath()).toBe("/customers");

    await user.click(screen.getByText("Stop Impersonating"));
    // Stopping leads back to the ops search, which starts without its earlier results.
    expect(await screen.findByText("No Results")).toBeVisible();
    expect(currentPath()).toBe("/ops/search");
    expect(screen.queryByText("Stop Impersonating")).toBeNull();
  });

  it("changes nothing when the service refuses", async () => {
    service.refuse("GET /v1/users/dealerdetails", 403);
    await chooseDealer();
    expect(await screen.findByText("Unable to impersonate dealer")).toBeVisible();
    // A refused impersonation must leave the running page as it is, so no reload may happen.
    expect(location.reload).not.toHaveBeenCalled();
  });
});

describe("service banners", () => {
  // Writes straight into the simulated service's data, so the application learns of a banner only
  // when it reads the banners. The given fields come last and win over the defaults, as hasDismiss
  // does in the first test.
  const post = (banner: object) =>
    bannersOf(service.world).push({ bannerId: "news", type: "INFO", titleText: "News", hasDismiss: false, ...banner });

  it("arrive with the next poll and leave at once when dismissed", async () => {
    controlTime();
    const { user } = openApp(PAGE);
    await findPage();
    // Posted after the page is up, so only the poll within the next 30 seconds can bring it.
    post({ hasDismiss: true });
    await passTime(30_000);

    await user.click(await screen.findByText("dismiss"));
    await waitFor(() => expect(screen.queryByText("News")).toBeNull());
  });

  it.each([
    { address: "/#/feedback", path: "/feedback", tab: undefined },
    { address: "https://example.com/a", path: PAGE, tab: "https://example.com/a" },
    { address: "example.com/a", path: PAGE, tab: "http://example.com/a" },
    { address: "javascript:alert(1)", path: PAGE, tab: undefined },
  ])("follow $address", async ({ address, path, tab }) => {
    const openTab = vi.spyOn(window, "open").mockReturnValue(null);
    post({ callToActionUrl: address, callToActionText: "Read on" });
    const { user } = openApp(PAGE);
    await user.click(await screen.findByText("Read on"));
    // Without a call to window.open the second value is undefined, which matches the rows that
    // expect no tab.
    expect([currentPath(), openTab.mock.calls[0]?.[0]]).toEqual([path, tab]);
  });
});

// The flag stays off throughout, so only the stored choice can bring the newer frame, and it does
// so with exactly one reload.
it('"What\'s New" brings the newer frame ahead of its roll-out', async () => {
  setFlags({ leftNavigationChanges: false });
  const { user } = openApp(PAGE);
  await screen.findByTestId("dashboard-old");
  await user.click(screen.getByRole("switch", { name: "What's New" }));
  await waitFor(() => expect(screen.getByTestId("dashboard-new")).toBeVisible());
  expect(location.reload).toHaveBeenCalledOnce();
});
