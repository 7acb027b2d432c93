/*
 * Ties the automation screens to their paths, in one list for device pages and one for location
 * pages. Screens are wrapped in lazyScreen, and the location pages that act for a controller named
 * by :deviceId are also placed inside AtDevicePlace. A new controller page needs that wrapper as
 * well as its path.
 */
import type { ReactElement } from "react";
import { AtDevicePlace } from "~/device-page/AtDevicePlace";
import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";

/**
 * The import stands inside a function, so loading this module does not load the screens. The text
 * must equal the name under which the module exports the component, since it is a plain string
 * beside the import.
 */
const SetUpProjectPage = lazyScreen(() => import("./set-up/SetUpProjectPage"), "SetUpProjectPage");
const AutomationProjectSetupPage = lazyScreen(() => import("./set-up/older/AutomationProjectSetupPage"), "AutomationProjectSetupPage");
const ControllerProjectSettingsPage = lazyScreen(
  () => import("./project-settings/ControllerProjectSettingsPage"),
  "ControllerProjectSettingsPage",
);
const SystemManagementHeader = lazyScreen(() => import("./system-management/SystemManagementHeader"), "SystemManagementHeader");
const BackupSchedulePage = lazyScreen(() => import("./backups/BackupSchedulePage"), "BackupSchedulePage");
const ControllerCommandsPage = lazyScreen(() => import("./terminal/ControllerCommandsPage"), "ControllerCommandsPage");
const ControllerServicesAndLogsPage = lazyScreen(() => import("./logs/ControllerServicesAndLogsPage"), "ControllerServicesAndLogsPage");
const ControllerOsUpdatePage = lazyScreen(() => import("./os-update/ControllerOsUpdatePage"), "ControllerOsUpdatePage");
const RoutinePage = lazyScreen(() => import("./routines/page/RoutinePage"), "RoutinePage");
const RoutinesGalleryPage = lazyScreen(() => import("./routines/gallery/RoutinesGalleryPage"), "RoutinesGalleryPage");
const RoomManagementPage = lazyScreen(() => import("./rooms/page/RoomManagementPage"), "RoomManagementPage");

/**
 * This entry goes without ofController, unlike the location pages below that carry a :deviceId.
 */
export const automationDevicePages: RouteConfigEntry[] = [{ path: "update-keystead", element: <ControllerOsUpdatePage /> }];

/** A controller belongs to one location, and so do the pages that act for it. */
const ofController = (page: ReactElement) => <AtDevicePlace>{page}</AtDevicePlace>;

export const automationLocationPages: RouteConfigEntry[] = [
  { path: "categories/:categoryId/automation-project-settings", element: <AutomationProjectSetupPage /> },
  { path: "categories/:categoryId/automation-project-settings/:deviceId", element: ofController(<ControllerProjectSettingsPage />) },
  { path: "categories/:categoryId/configuration/set_up_project/:projectType/:preselectedControllerId?", element: <SetUpProjectPage /> },
  { path: "categories/:categoryId/automation-project-settings/:deviceId/backup_schedule", element: ofController(<BackupSchedulePage />) },
  { path: "categories/:categoryId/automation-project-settings/:deviceId/terminal", element: ofController(<ControllerCommandsPage />) },
  {
    path: "categories/:categoryId/automation-project-settings/:deviceId/service_logs",
    element: ofController(<ControllerServicesAndLogsPage />),
  },
  { path: "categories/:categoryId/automation_management/:deviceId/*", element: ofController(<SystemManagementHeader />) },
  { path: "routines/:deviceId/gallery", element: ofController(<RoutinesGalleryPage />) },
  { path: "routines/:deviceId/:routineId", element: ofController(<RoutinePage />) },
  { path: "room-management/:roomId?", element: <RoomManagementPage /> },
];
