import { Suspense } from "react";
import { Outlet, type RouteObject, useLocation, useRoutes } from "react-router";
import { RoutePath } from "~/services/session/RoutePath";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { NotBuiltYet } from "~/ui/feedback/NotBuiltYet";
import { GeneratedRoutes, type RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { LoadingScreen } from "~/ui/routing/LoadingScreen";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { RouteUnauthorizedBoundary } from "~/ui/routing/RouteUnauthorizedBoundary";
import { RootRedirect } from "../navigation/RootRedirect";

const CustomersRouter = lazyScreen(() => import("~/customers/CustomersRouter"), "CustomersRouter");
const InventoryRoutes = lazyScreen(() => import("~/devices/inventory/InventoryRoutes"), "InventoryRoutes");
const UserSettingsRouter = lazyScreen(() => import("~/user-settings/UserSettingsRouter"), "UserSettingsRouter");
const OpsConsoleRoutes = lazyScreen(() => import("~/ops/OpsConsoleRoutes"), "OpsConsoleRoutes");
const CrashTestPage = lazyScreen(() => import("./CrashTestPage"), "CrashTestPage");
const UIStyleGuidePage = lazyScreen(() => import("../style-guide/UIStyleGuidePage"), "UIStyleGuidePage");

/** The top-level areas. Each brings its own routes and its own guards. */
const areas: RouteConfigEntry[] = [
  { path: `${RoutePath.customers}/*`, element: <CustomersRouter /> },
  { path: `${RoutePath.map}/*`, element: <NotBuiltYet title="Map" /> },
  { path: `${RoutePath.inventory}/*`, element: <InventoryRoutes /> },
  { path: `${RoutePath.account}/*`, element: <NotBuiltYet title="Account" /> },
  { path: `${RoutePath.userSettings.base}/*`, element: <UserSettingsRouter /> },
  { path: `${RoutePath.feedback}/*`, element: <NotBuiltYet title="Feature Requests" /> },
  { path: `${RoutePath.customerSupport}/*`, element: <NotBuiltYet title="Customer Support" /> },
  { path: `${RoutePath.notifications}/*`, element: <NotBuiltYet title="Notifications" /> },
  { path: `${RoutePath.reports}/*`, element: <NotBuiltYet title="Reports" /> },
  { path: `${RoutePath.ops.base}/*`, element: <OpsConsoleRoutes /> },
  { path: "/device/*", element: <NotBuiltYet title="Device Demonstration" /> },
  { path: `${RoutePath.templates}/*`, element: <NotBuiltYet title="Configuration Templates" /> },
  { path: "", element: <RootRedirect /> },
  // Also the sign-in pages' addresses, on which a user arrives after signing in.
  { path: "*", element: <RootRedirect /> },
];

function AreaOutlet() {
  const { isOps } = useUserDetails();
  return (
    <RouteUnauthorizedBoundary location={useLocation()} isOps={isOps} isLoggedIn>
      <Outlet />
    </RouteUnauthorizedBoundary>
  );
}

const routes: RouteObject[] = [
  // Outside the areas' error fallback: its failures are meant for the recovery panel.
  { path: "/crash-test", element: <CrashTestPage /> },
  { path: "/style-guide/*", element: <UIStyleGuidePage /> },
  { path: "*", element: <GeneratedRoutes config={[{ path: "/", element: <AreaOutlet />, subPaths: areas }]} /> },
];

/** An area that fails, or whose code can't be fetched, leaves the navigation around it working. */
export function ShellRoutes() {
  return <Suspense fallback={<LoadingScreen />}>{useRoutes(routes)}</Suspense>;
}
