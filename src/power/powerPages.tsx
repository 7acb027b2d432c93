/*
 * Lists the routes of the power unit's settings pages, each pairing a path with a screen wrapped
 * by `lazyScreen`. The screens come from dynamic imports, so their modules can be loaded apart
 * from this table. The paths have no leading slash and are therefore relative to the route under
 * which the table is mounted.
 */
import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";

/**
 * The wrapped screens are created once at module level. Creating them while rendering would give
 * React a new component type each time, and the page would remount and lose its state.
 */
const OutletOptionsPage = lazyScreen(() => import("./outlet-options/OutletOptionsPage"), "OutletOptionsPage");
/**
 * One screen serves two routes: `add-schedule` has no parameter, while `edit-schedule/:index`
 * carries one, as in `edit-schedule/2`, where `index` is the string "2".
 */
const ScheduleSettingsPage = lazyScreen(() => import("./schedules/older/ScheduleSettingsPage"), "ScheduleSettingsPage");
const HostSettingsPage = lazyScreen(() => import("./auto-reboot/HostSettingsPage"), "HostSettingsPage");
const OutletRebootSettingsPage = lazyScreen(() => import("./auto-reboot/OutletRebootSettingsPage"), "OutletRebootSettingsPage");
const TimeoutSettingsPage = lazyScreen(() => import("./auto-reboot/TimeoutSettingsPage"), "TimeoutSettingsPage");
/**
 * Reached under `configure-input-voltage`, a path that does not resemble the name of the screen.
 */
const PowerPerformanceNotificationsPage = lazyScreen(
  () => import("./voltage/PowerPerformanceNotificationsPage"),
  "PowerPerformanceNotificationsPage",
);
/**
 * Three UPS settings screens exist side by side under paths of their own: this one at
 * `configure-ups`, and two from the `older` folder at `ups-settings` and `legacy-ups-settings`.
 */
const ConfigureUpsSettings = lazyScreen(() => import("./ups/settings/ConfigureUpsSettings"), "ConfigureUpsSettings");
const OutletUpsPrioritySettingsPage = lazyScreen(
  () => import("./ups/settings/OutletUpsPrioritySettingsPage"),
  "OutletUpsPrioritySettingsPage",
);
const UpsVoltageRangePage = lazyScreen(() => import("./ups/settings/UpsVoltageRangePage"), "UpsVoltageRangePage");
const UpsSettingsPageWithVoltageRange = lazyScreen(
  () => import("./ups/settings/older/UpsSettingsPageWithVoltageRange"),
  "UpsSettingsPageWithVoltageRange",
);
const LegacyUpsSettingsPage = lazyScreen(() => import("./ups/settings/older/LegacyUpsSettingsPage"), "LegacyUpsSettingsPage");
const ConfigureTemperatureSensor = lazyScreen(() => import("./temperature/ConfigureTemperatureSensor"), "ConfigureTemperatureSensor");
const FaceplateButtonsPage = lazyScreen(() => import("./faceplate/buttons/FaceplateButtonsPage"), "FaceplateButtonsPage");

export const powerDevicePages: RouteConfigEntry[] = [
  { path: "configure-outlets", element: <OutletOptionsPage /> },
  { path: "add-schedule", element: <ScheduleSettingsPage /> },
  { path: "edit-schedule/:index", element: <ScheduleSettingsPage /> },
  { path: "configure-host", element: <HostSettingsPage /> },
  { path: "configure-outlet-reboot", element: <OutletRebootSettingsPage /> },
  { path: "configure-timeouts", element: <TimeoutSettingsPage /> },
  { path: "configure-input-voltage", element: <PowerPerformanceNotificationsPage /> },
  { path: "configure-ups", element: <ConfigureUpsSettings /> },
  { path: "ups-priority", element: <OutletUpsPrioritySettingsPage /> },
  { path: "ups-voltage-range", element: <UpsVoltageRangePage /> },
  { path: "ups-settings", element: <UpsSettingsPageWithVoltageRange /> },
  { path: "legacy-ups-settings", element: <LegacyUpsSettingsPage /> },
  { path: "configure-temperature-sensor", element: <ConfigureTemperatureSensor /> },
  { path: "configure-buttons", element: <FaceplateButtonsPage /> },
];
