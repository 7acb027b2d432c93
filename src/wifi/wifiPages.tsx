import { NotBuiltYet } from "~/ui/feedback/NotBuiltYet";
import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";

const WifiManagementRoutes = lazyScreen(() => import("./page/WifiManagementRoutes"), "WifiManagementRoutes");

export const wifiDevicePages: RouteConfigEntry[] = [];

export const wifiLocationPages: RouteConfigEntry[] = [
  { path: "settings/wifi-management/*", element: <WifiManagementRoutes /> },
  { path: "settings/ap-proximity-check", element: <NotBuiltYet title="AP Proximity Check" /> },
  { path: "settings/wireless-bridge-mode", element: <NotBuiltYet title="Wireless Bridge Mode" /> },
];
