import { NotBuiltYet } from "~/ui/feedback/NotBuiltYet";
import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";

const SetUpProjectPage = lazyScreen(() => import("./set-up/SetUpProjectPage"), "SetUpProjectPage");
const AutomationProjectSetupPage = lazyScreen(() => import("./set-up/older/AutomationProjectSetupPage"), "AutomationProjectSetupPage");
const ControllerProjectSettingsPage = lazyScreen(
  () => import("./project-settings/ControllerProjectSettingsPage"),
  "ControllerProjectSettingsPage",
);
const RoomManagementPage = lazyScreen(() => import("./rooms/page/RoomManagementPage"), "RoomManagementPage");

export const automationDevicePages: RouteConfigEntry[] = [{ path: "update-keystead", element: <NotBuiltYet title="Update Controller" /> }];

export const automationLocationPages: RouteConfigEntry[] = [
  { path: "categories/:categoryId/automation-project-settings", element: <AutomationProjectSetupPage /> },
  { path: "categories/:categoryId/automation-project-settings/:deviceId", element: <ControllerProjectSettingsPage /> },
  { path: "categories/:categoryId/configuration/set_up_project/:projectType/:preselectedControllerId?", element: <SetUpProjectPage /> },
  { path: "categories/:categoryId/automation-project-settings/:deviceId/:page", element: <NotBuiltYet title="Controller Maintenance" /> },
  { path: "categories/:categoryId/automation_management/:deviceId/*", element: <NotBuiltYet title="System Management" /> },
  { path: "room-management/:roomId?", element: <RoomManagementPage /> },
];
