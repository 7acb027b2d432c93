/*
 * Turns the address into a screen in two steps. The outer table picks the crash test and the style
 * guide, and hands the remaining paths to `GeneratedRoutes`, where `AreaOutlet` wraps whichever
 * entry of `areas` has matched. The screens are lazy, so an area's code is asked for when it is
 * first drawn, and `ShellRoutes` shows the loading screen in the meantime. Both tables are module
 * constants, so their elements are created once and shared by all renders.
 */
import { Suspense } from "react";
import { Outlet, type RouteObject, useLocation, useRoutes } from "react-router";
import { RoutePath } from "~/services/session/RoutePath";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { GeneratedRoutes, type RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { LoadingScreen } from "~/ui/routing/LoadingScreen";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { RouteUnauthorizedBoundary } from "~/ui/routing/RouteUnauthorizedBoundary";
import { RootRedirect } from "../navigation/RootRedirect";

/**
 * The text beside each import names the export to draw, so it has to change together with the
 * component's name in that module. The import path must stay a literal inside its arrow function:
 * the bundler splits the code at that point, and nothing is fetched until the function is called.
 */
const CustomersMapPage = lazyScreen(() => import("~/customers/map/CustomersMapPage"), "CustomersMapPage");
const AccountRoutes = lazyScreen(() => import("~/account/AccountRoutes"), "AccountRoutes");
const FeedbackPage = lazyScreen(() => import("~/account/support/FeedbackPage"), "FeedbackPage");
const CustomerSupportPage = lazyScreen(() => import("~/account/support/CustomerSupportPage"), "CustomerSupportPage");
const DeviceNotificationsPage = lazyScreen(() => import("~/customers/notifications/DeviceNotificationsPage"), "DeviceNotificationsPage");
const ReportsPage = lazyScreen(() => import("~/customers/reports/ReportsPage"), "ReportsPage");
const DeviceDemonstrationPage = lazyScreen(() => import("~/schema-ui/sample/DeviceDemonstrationPage"), "DeviceDemonstrationPage");
const ConfigurationTemplatesPage = lazyScreen(
  () => import("~/device-page/backups/ConfigurationTemplatesPage"),
  "ConfigurationTemplatesPage",
);
const CustomersRouter = lazyScreen(() => import("~/customers/CustomersRouter"), "CustomersRouter");
const InventoryRoutes = lazyScreen(() => import("~/devices/inventory/InventoryRoutes"), "InventoryRoutes");
const UserSettingsRouter = lazyScreen(() => import("~/user-settings/UserSettingsRouter"), "UserSettingsRouter");
const OpsConsoleRoutes = lazyScreen(() => import("~/ops/OpsConsoleRoutes"), "OpsConsoleRoutes");
const CrashTestPage = lazyScreen(() => import("./CrashTestPage"), "CrashTestPage");
const UIStyleGuidePage = lazyScreen(() => import("../style-guide/UIStyleGuidePage"), "UIStyleGuidePage");
// Its widgets ask the service about devices that don't exist, so it is no part of a build.
const WidgetGalleryPage = import.meta.env.DEV && lazyScreen(() => import("~/device-page/gallery/WidgetGalleryPage"), "WidgetGalleryPage");

/** The top-level areas. Each brings its own routes and its own guards. */
const areas: RouteConfigEntry[] = [
  { path: `${RoutePath.customers}/*`, element: <CustomersRouter /> },
  { path: `${RoutePath.map}/*`, element: <CustomersMapPage /> },
  { path: `${RoutePath.inventory}/*`, element: <InventoryRoutes /> },
  { path: `${RoutePath.account}/*`, element: <AccountRoutes /> },
  { path: `${RoutePath.userSettings.base}/*`, element: <UserSettingsRouter /> },
  { path: `${RoutePath.feedback}/*`, element: <FeedbackPage /> },
  { path: `${RoutePath.customerSupport}/*`, element: <CustomerSupportPage /> },
  { path: `${RoutePath.notifications}/*`, element: <DeviceNotificationsPage /> },
  { path: `${RoutePath.reports}/*`, element: <ReportsPage /> },
  { path: `${RoutePath.ops.base}/*`, element: <OpsConsoleRoutes /> },
  ...(WidgetGalleryPage ? [{ path: "/widget-gallery", element: <WidgetGalleryPage /> }] : []),
  { path: "/device/*", element: <DeviceDemonstrationPage /> },
  { path: `${RoutePath.templates}/*`, element: <ConfigurationTemplatesPage /> },
  { path: "", element: <RootRedirect /> },
  // Also the sign-in pages' addresses, on which a user arrives after signing in.
  { path: "*", element: <RootRedirect /> },
];

/**
 * Draws the matched area through `Outlet`, inside the boundary for failures and missing rights.
 * The hooks need a component below the router and the session's context, which is why this is no
 * plain element in the table. `useLocation` renders it again on each navigation, so the boundary
 * is handed the new location and an area that failed doesn't block the next one.
 */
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
  // The boundary covers the routes alone. While a screen's code is on its way, the loading screen
  // fills just this place, and what the caller has drawn around `ShellRoutes` stays on the page.
  return <Suspense fallback={<LoadingScreen />}>{useRoutes(routes)}</Suspense>;
}
