/*
 * Opens small route tables at a given address and follows what the user would see: where an
 * unknown path leads, how far a failure spreads, how a screen recovers from missing code, and
 * where a thrown 401 ends. Tiny components that throw, or print the navigation state, take the
 * place of real screens.
 */
import { screen, waitFor } from "@testing-library/react";
import { useLocation } from "react-router";
import { beforeEach, expect, it, vi } from "vitest";
import { controlTime, currentPath, passTime, renderInApp } from "~test/render";
import { GeneratedRoutes, useCreateRoutes } from "./GeneratedRoutes";
import { lazyScreen } from "./lazyScreen";
import { RouteUnauthorizedBoundary } from "./RouteUnauthorizedBoundary";

const ROUTE_FAILED = "An unknown application error has occurred, please try again.";

/**
 * Reads the state that the redirect leaves behind. It would throw on a page that was opened
 * without it.
 */
const From = () => `from ${useLocation().state.from.pathname}`;

function Throw({ failure }: { failure: unknown }): never {
  throw failure;
}

// React reports caught errors to the console too, and these tests provoke them on purpose.
beforeEach(() => void vi.spyOn(console, "error").mockImplementation(() => {}));

// With `isRoot` the fallback is joined to the area's own base, "/sites/a%2Fb"; without it, it is
// used as it stands. The encoded slash must survive, or the id would become two segments. The
// query is carried along in both cases.
it.each([
  { isRoot: true, fallbackRoute: "list", target: "/sites/a%2Fb/list?x=1" },
  { isRoot: false, fallbackRoute: "/start", target: "/start?x=1" },
])("leads an unknown path to $target and says where from", async ({ isRoot, fallbackRoute, target }) => {
  const area = <GeneratedRoutes config={[{ path: "list", element: <From /> }]} isRoot={isRoot} fallbackRoute={fallbackRoute} />;
  const routes = [
    { path: "sites/:id/*", element: area },
    { path: "start", element: <From /> },
  ];
  renderInApp(<GeneratedRoutes config={routes} />, { path: "/sites/a%2Fb/no/such?x=1" });

  expect(await screen.findByText("from /sites/a%2Fb/no/such")).toBeVisible();
  expect(currentPath()).toBe(target);
});

/**
 * `isRoot` is left out and so takes its default, true: "list" is joined to "/sites".
 */
const Area = () => useCreateRoutes([{ path: "list", element: <From /> }], "list");

it("builds the same routes as a hook, with its fallback", async () => {
  renderInApp(<GeneratedRoutes config={[{ path: "sites/*", element: <Area /> }]} />, { path: "/sites/other" });
  expect(await screen.findByText("from /sites/other")).toBeVisible();
  expect(currentPath()).toBe("/sites/list");
});

it("keeps a failure inside its area until another path is opened", async () => {
  const routes = [
    { path: "broken", element: <Throw failure={new Error("secret detail")} /> },
    { path: "", element: "Sound page" },
  ];
  const { goTo } = renderInApp(<GeneratedRoutes config={routes} />, { path: "/broken" });
  expect(await screen.findByText(ROUTE_FAILED)).toBeVisible();
  // The message does reach the fallback as `error`, but must not be shown.
  expect(screen.queryByText(/secret detail/)).toBeNull();

  // The stored failure belongs to "/broken", so a new pathname drops it and the boundary draws its
  // children again.
  await goTo("/");
  expect(await screen.findByText("Sound page")).toBeVisible();
});

it("says that a screen's code is missing, and asks again when told to or when the screen is next opened", async () => {
  controlTime();
  const load = vi.fn(async () => ({ Page: () => "Loaded" }));
  // One rejection is for opening the screen, one for the press of Reload. The third load succeeds.
  load.mockRejectedValueOnce(new Error("offline")).mockRejectedValueOnce(new Error("offline"));
  const Page = lazyScreen(load, "Page");
  const routes = [
    { path: "page", element: <Page /> },
    { path: "", element: "Start" },
  ];
  const { user, goTo } = renderInApp(<GeneratedRoutes config={routes} />, { path: "/page" });
  await user.click(await screen.findByRole("button", { name: "Reload" }));
  await waitFor(() => expect(screen.getByText("This part of the page could not be loaded.")).toBeVisible());
  expect(load).toHaveBeenCalledTimes(2);

  await goTo("/");
  // A failed attempt is replaced after 1000 ms. Opened sooner, the screen would meet the old
  // failure again without a new load.
  await passTime(1000);
  await goTo("/page");
  expect(await screen.findByText("Loaded")).toBeVisible();
});

/**
 * Throws at "/refused" only, so the page that a redirect leads to can be drawn.
 */
function Guarded({ status, ...user }: { status: number; isOps?: boolean; isLoggedIn?: boolean }) {
  const location = useLocation();
  return (
    <RouteUnauthorizedBoundary location={location} {...user}>
      {location.pathname === "/refused" ? <Throw failure={{ response: { status } }} /> : "Allowed"}
    </RouteUnauthorizedBoundary>
  );
}

// The first user has both flags: `isOps` is asked first and wins over the customers' page.
it.each([
  { user: { isOps: true, isLoggedIn: true }, target: "/ops" },
  { user: { isLoggedIn: true }, target: "/customers" },
  { user: {}, target: "/login" },
])("a thrown 401 leads to $target", async ({ user, target }) => {
  renderInApp(<Guarded status={401} {...user} />, { path: "/refused" });
  await waitFor(() => expect(currentPath()).toBe(target));
  // Appears only if the boundary has let go of the failure after its redirect.
  expect(await screen.findByText("Allowed")).toBeVisible();
});

it("passes any other failure on", async () => {
  renderInApp(<Guarded status={500} />, { path: "/refused" });
  expect(await screen.findByText("Something went wrong")).toBeVisible();
});
