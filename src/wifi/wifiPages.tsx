import { NotBuiltYet } from "~/ui/feedback/NotBuiltYet";
import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";

const ConfigureWirelessNetworkPage = lazyScreen(() => import("./device/ConfigureWirelessNetworkPage"), "ConfigureWirelessNetworkPage");
const WifiManagementRoutes = lazyScreen(() => import("./page/WifiManagementRoutes"), "WifiManagementRoutes");

export const wifiDevicePages: RouteConfigEntry[] = [
  { path: "configure-wireless-network", element: <ConfigureWirelessNetworkPage /> },
  { path: "configure-wireless-network/:radioType/:networkIndex", element: <ConfigureWirelessNetworkPage /> },
];

export const wifiLocationPages: RouteConfigEntry[] = [
  { path: "settings/wifi-management/*", element: <WifiManagementRoutes /> },
  { path: "settings/ap-proximity-check", element: <NotBuiltYet title="AP Proximity Check" /> },
  { path: "settings/wireless-bridge-mode", element: <NotBuiltYet title="Wireless Bridge Mode" /> },
];
