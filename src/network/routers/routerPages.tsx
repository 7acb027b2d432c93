/*
 * Maps the path of each router settings screen to its page. The pages are wrapped in `lazyScreen`
 * around a dynamic import, so their code can be loaded apart from this table; the second argument
 * has to match the name that the module exports.
 */
import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";

const RouterWanPage = lazyScreen(() => import("./wan/RouterWanPage"), "RouterWanPage");
const LegacyAdvancedWanSettingsPage = lazyScreen(
  () => import("./wan/advanced/LegacyAdvancedWanSettingsPage"),
  "LegacyAdvancedWanSettingsPage",
);
const LanConfigurationPage = lazyScreen(() => import("./lan/LanConfigurationPage"), "LanConfigurationPage");
const FirewallSettingsPage = lazyScreen(() => import("./firewall/FirewallSettingsPage"), "FirewallSettingsPage");
const RouterContentFilteringPage = lazyScreen(() => import("./content-filtering/RouterContentFilteringPage"), "RouterContentFilteringPage");
const PortForwardingPage = lazyScreen(() => import("./forwarding/PortForwardingPage"), "PortForwardingPage");

/**
 * Links elsewhere spell these paths out, as the WAN widget does with "wan-settings", so a renamed
 * path has to be changed there too.
 */
export const routerDevicePages: RouteConfigEntry[] = [
  { path: "wan-settings", element: <RouterWanPage /> },
  { path: "advanced-wan-settings", element: <LegacyAdvancedWanSettingsPage /> },
  { path: "configure-lan", element: <LanConfigurationPage /> },
  { path: "configure-firewall", element: <FirewallSettingsPage /> },
  { path: "configure-content-filtering", element: <RouterContentFilteringPage /> },
  { path: "configure-port-forwarding", element: <PortForwardingPage /> },
];
