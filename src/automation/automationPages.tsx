import { NotBuiltYet } from "~/ui/feedback/NotBuiltYet";
import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";

export const automationDevicePages: RouteConfigEntry[] = [{ path: "update-keystead", element: <NotBuiltYet title="Update Controller" /> }];

export const automationLocationPages: RouteConfigEntry[] = [{ path: "room-management/*", element: <NotBuiltYet title="Rooms" /> }];
