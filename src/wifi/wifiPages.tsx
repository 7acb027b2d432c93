import { NotBuiltYet } from "~/ui/feedback/NotBuiltYet";
import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";

export const wifiDevicePages: RouteConfigEntry[] = [];

export const wifiLocationPages: RouteConfigEntry[] = [
  { path: "settings/wifi-management/*", element: <NotBuiltYet title="Wi-Fi Management" /> },
];
