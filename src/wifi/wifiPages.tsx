/*
 * Declares the routes of the Wi-Fi screens, one list for a device and one for a location. Each
 * import is wrapped in a function, so loading this module doesn't load the screens.
 */
import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";

const ConfigureWirelessNetworkPage = lazyScreen(() => import("./device/ConfigureWirelessNetworkPage"), "ConfigureWirelessNetworkPage");
const ApProximityCheckPage = lazyScreen(() => import("./proximity/ApProximityCheckPage"), "ApProximityCheckPage");
const WirelessBridgePage = lazyScreen(() => import("./bridges/WirelessBridgePage"), "WirelessBridgePage");
const WifiManagementRoutes = lazyScreen(() => import("./page/WifiManagementRoutes"), "WifiManagementRoutes");

/**
 * One page serves both paths; `radioType` and `networkIndex` exist only on the longer one.
 */
export const wifiDevicePages: RouteConfigEntry[] = [
  { path: "configure-wireless-network", element: <ConfigureWirelessNetworkPage /> },
  { path: "configure-wireless-network/:radioType/:networkIndex", element: <ConfigureWirelessNetworkPage /> },
];

export const wifiLocationPages: RouteConfigEntry[] = [
  { path: "settings/wifi-management/*", element: <WifiManagementRoutes /> },
  { path: "settings/ap-proximity-check", element: <ApProximityCheckPage /> },
  { path: "settings/wireless-bridge-mode", element: <WirelessBridgePage /> },
];
