import { NotBuiltYet } from "~/ui/feedback/NotBuiltYet";
import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";

export const agentDevicePages: RouteConfigEntry[] = [{ path: "webconnect", element: <NotBuiltYet title="Connect" /> }];

export const agentLocationPages: RouteConfigEntry[] = [
  { path: "settings/port-scan-settings", element: <NotBuiltYet title="Port Scan Settings" /> },
  { path: "settings/vlan-settings", element: <NotBuiltYet title="VLAN Settings" /> },
];
