import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { routerDevicePages } from "./routers/routerPages";

export const networkDevicePages: RouteConfigEntry[] = [...routerDevicePages];

export const networkLocationPages: RouteConfigEntry[] = [];
