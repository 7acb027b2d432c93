import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";

export const lightingDevicePages: RouteConfigEntry[] = [];

export const lightingLocationPages: RouteConfigEntry[] = [];
