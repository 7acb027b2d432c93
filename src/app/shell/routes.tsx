import type { RouteObject } from "react-router";
import { RoutePath } from "~/services/session/RoutePath";
import { NotBuiltYet } from "~/ui/feedback/NotBuiltYet";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { RootRedirect } from "../navigation/RootRedirect";

const CustomersRouter = lazyScreen(() => import("~/customers/CustomersRouter"), "CustomersRouter");
const InventoryDeviceRoutes = lazyScreen(() => import("~/device-page/DeviceRoutes"), "InventoryDeviceRoutes");
const UserSettingsRouter = lazyScreen(() => import("~/user-settings/UserSettingsRouter"), "UserSettingsRouter");
const OpsConsole = lazyScreen(() => import("~/ops/OpsConsole"), "OpsConsole");
const CrashTestPage = lazyScreen(() => import("./CrashTestPage"), "CrashTestPage");

/** The top-level areas. Each brings its own routes and its own guards. */
export const routes: RouteObject[] = [
  { path: `${RoutePath.customers}/*`, element: <CustomersRouter /> },
  { path: `${RoutePath.map}/*`, element: <NotBuiltYet title="Map" /> },
  { path: `${RoutePath.inventory}/device/:deviceId/*`, element: <InventoryDeviceRoutes /> },
  { path: `${RoutePath.inventory}/*`, element: <NotBuiltYet title="Inventory" /> },
  { path: `${RoutePath.account}/*`, element: <NotBuiltYet title="Account" /> },
  { path: `${RoutePath.userSettings.base}/*`, element: <UserSettingsRouter /> },
  { path: `${RoutePath.feedback}/*`, element: <NotBuiltYet title="Feature Requests" /> },
  { path: `${RoutePath.customerSupport}/*`, element: <NotBuiltYet title="Customer Support" /> },
  { path: `${RoutePath.notifications}/*`, element: <NotBuiltYet title="Notifications" /> },
  { path: `${RoutePath.reports}/*`, element: <NotBuiltYet title="Reports" /> },
  { path: `${RoutePath.ops.base}/*`, element: <OpsConsole /> },
  { path: "/device/*", element: <NotBuiltYet title="Device Demonstration" /> },
  { path: `${RoutePath.templates}/*`, element: <NotBuiltYet title="Configuration Templates" /> },
  { path: "/crash-test", element: <CrashTestPage /> },
  // Also the sign-in pages' addresses, on which a user arrives after signing in.
  { path: "*", element: <RootRedirect /> },
];
