import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";

const OutletOptionsPage = lazyScreen(() => import("./outlet-options/OutletOptionsPage"), "OutletOptionsPage");
const ScheduleSettingsPage = lazyScreen(() => import("./schedules/older/ScheduleSettingsPage"), "ScheduleSettingsPage");
const HostSettingsPage = lazyScreen(() => import("./auto-reboot/HostSettingsPage"), "HostSettingsPage");
const OutletRebootSettingsPage = lazyScreen(() => import("./auto-reboot/OutletRebootSettingsPage"), "OutletRebootSettingsPage");
const TimeoutSettingsPage = lazyScreen(() => import("./auto-reboot/TimeoutSettingsPage"), "TimeoutSettingsPage");

export const powerDevicePages: RouteConfigEntry[] = [
  { path: "configure-outlets", element: <OutletOptionsPage /> },
  { path: "add-schedule", element: <ScheduleSettingsPage /> },
  { path: "edit-schedule/:index", element: <ScheduleSettingsPage /> },
  { path: "configure-host", element: <HostSettingsPage /> },
  { path: "configure-outlet-reboot", element: <OutletRebootSettingsPage /> },
  { path: "configure-timeouts", element: <TimeoutSettingsPage /> },
];
