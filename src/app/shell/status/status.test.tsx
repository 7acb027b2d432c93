/*
 * Checks the way from the status page's entries to what the user sees: the choice of one status,
 * the cache with its age limit, and the links drawn from it. The cache and the widget are set up
 * directly in the browser's globals, so most cases need no script.
 */
import { screen } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { NavigationDrawerContext } from "~/app/navigation/NavigationDrawerContext";
import { openApp } from "~test/openApp";
import { renderInApp } from "~test/render";
import { checkServiceStatus } from "./checkServiceStatus";
import { NavStatusIndicator } from "./NavStatusIndicator";
import { overallStatus } from "./ServiceStatus";
import { useServiceStatus } from "./useServiceStatus";

/**
 * Repeats the key and the shape that `checkServiceStatus` uses; the two have to change together.
 */
const cache = (status: string, timestamp: number) => localStorage.setItem("velmoraStatusCache", JSON.stringify({ status, timestamp }));

/**
 * Defines the global that the script would bring, with a single component. `whileAsked` runs after
 * the question and before the answer, so a test can move the clock in between.
 */
function widgetAnswers(status: string, whileAsked = () => {}) {
  const components = async () => {
    whileAsked();
    return [{ name: "Velmora Web", status }];
  };
  vi.stubGlobal("StatusWidget", { page: () => ({ components }) });
}

// The rows cover upper case, the ranking when two entries differ, and names that don't count. In
// the last row all three outages are ignored: two belong to the end users' apps, and the shop
// lacks the name.
it.each([
  { states: {}, status: "operational" },
  { states: { "Velmora Web": "DEGRADED_performance", "Velmora API": "operational" }, status: "degraded" },
  { states: { "Velmora Web": "degraded_performance", "Velmora API": "partial_outage" }, status: "partial" },
  { states: { "Velmora Web": "major_outage", "Velmora API": "partial_outage" }, status: "major" },
  { states: { "Velmora Web": "major_outage", "Velmora API": "under_maintenance" }, status: "maintenance" },
  { states: { "Velmora Home App": "major_outage", "Velmora Connect": "major_outage", Shop: "major_outage" }, status: "operational" },
])("$states is $status", ({ states, status }) => {
  expect(overallStatus(Object.entries(states).map(([name, state]) => ({ name, status: state })))).toBe(status);
});

// The limit is 300,000 ms. One millisecond less keeps the stored entry with its timestamp of
// 1,000,000 - 299,999 = 700,001; at the limit itself the widget is asked. An unknown status is
// dropped even at age 0.
it.each([
  { cached: "partial", ageMs: 299_999, stored: { status: "partial", timestamp: 700_001 } },
  { cached: "partial", ageMs: 300_000, stored: { status: "major", timestamp: 1_000_000 } },
  { cached: "unheard-of", ageMs: 0, stored: { status: "major", timestamp: 1_000_000 } },
])("a cached $cached of $ageMs ms gives $stored", async ({ cached, ageMs, stored }) => {
  const now = vi.spyOn(Date, "now").mockReturnValue(1_000_000);
  cache(cached, 1_000_000 - ageMs);
  // The clock moves on by five seconds during the request, yet 1,000,000 must be stored, which
  // shows that the time of asking counts.
  widgetAnswers("major_outage", () => now.mockReturnValue(1_005_000));

  expect(await checkServiceStatus()).toBe(stored.status);
  expect(localStorage.getItem("velmoraStatusCache")).toBe(JSON.stringify(stored));
});

it("shows the last known status, however old, when the widget fails", async () => {
  // A timestamp of 0 lies far outside the five minutes, so this status can only be shown as the
  // fallback.
  cache("maintenance", 0);
  openApp("/login", { as: null });
  expect(await screen.findByRole("link", { name: "Velmora Status: Maintenance" })).toHaveAttribute("href", "/outside/status");
});

/**
 * Prints only the second value of the hook, which depends on the address and not on the status.
 */
const Probe = () => (useServiceStatus()[1] ? "link" : "no link");

it("withholds the link on the password pages", async () => {
  // The part after the page's name must not matter, since only single segments are compared.
  const { goTo } = renderInApp(<Probe />, { path: "/change-password/abc" });
  expect(screen.getByText("no link")).toBeVisible();
  await goTo("/login");
  expect(screen.getByText("link")).toBeVisible();
});

it("keeps only the icon in a collapsed drawer", async () => {
  widgetAnswers("major_outage");
  renderInApp(
    <NavigationDrawerContext value={{ open: false, setOpen: () => {} }}>
      <NavStatusIndicator />
    </NavigationDrawerContext>,
  );
  // Collapsed, the label is no longer drawn as text, so the link is found by its title, while its
  // accessible name comes from `aria-label`.
  expect(await screen.findByTitle("Major Outage")).toHaveAccessibleName("VELMORA Status");
  expect(screen.queryByText(/Status|Outage/)).toBeNull();
});

it("claims no status where no status page is set", () => {
  // An empty address counts as none, so the component draws nothing.
  sessionStorage.setItem("STATUS_PAGE_URL", "");
  renderInApp(<NavStatusIndicator />);
  expect(screen.queryByText("Operational")).toBeNull();
});
