import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";

const NetworkPortsScannedPage = lazyScreen(() => import("./scans/NetworkPortsScannedPage"), "NetworkPortsScannedPage");
const NetworkVlansScannedPage = lazyScreen(() => import("./scans/NetworkVlansScannedPage"), "NetworkVlansScannedPage");
const PortScanSettingsPage = lazyScreen(() => import("./scans/PortScanSettingsPage"), "PortScanSettingsPage");
const VlanSettingsPage = lazyScreen(() => import("./scans/VlanSettingsPage"), "VlanSettingsPage");
const WebConnect = lazyScreen(() => import("./connect/WebConnect"), "WebConnect");

export const agentDevicePages: RouteConfigEntry[] = [
  { path: "network-ports-scanned", element: <NetworkPortsScannedPage /> },
  { path: "network-vlans-scanned", element: <NetworkVlansScannedPage /> },
  { path: "webconnect", element: <WebConnect /> },
];

export const agentLocationPages: RouteConfigEntry[] = [
  { path: "settings/port-scan-settings", element: <PortScanSettingsPage /> },
  { path: "settings/vlan-settings", element: <VlanSettingsPage /> },
];
