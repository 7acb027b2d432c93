import { NotBuiltYet } from "~/ui/feedback/NotBuiltYet";
import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";

export const settingsDevicePages: RouteConfigEntry[] = [
  { path: "ip-settings", element: <NotBuiltYet title="IP Settings" /> },
  { path: "configure-auto-reboot-schedule", element: <NotBuiltYet title="Schedule Settings" /> },
];
