import { NotBuiltYet } from "~/ui/feedback/NotBuiltYet";
import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";

const RoomManagementPage = lazyScreen(() => import("./rooms/page/RoomManagementPage"), "RoomManagementPage");

export const automationDevicePages: RouteConfigEntry[] = [{ path: "update-keystead", element: <NotBuiltYet title="Update Controller" /> }];

export const automationLocationPages: RouteConfigEntry[] = [
  { path: "categories/:categoryId/automation-project-settings", element: <NotBuiltYet title="Project Settings" /> },
  { path: "categories/:categoryId/configuration/set_up_project/*", element: <NotBuiltYet title="Set Up Project" /> },
  { path: "room-management/:roomId?", element: <RoomManagementPage /> },
];
