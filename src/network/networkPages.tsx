import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";

export const networkDevicePages: RouteConfigEntry[] = [];

export const networkLocationPages: RouteConfigEntry[] = [];
