import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";

export const audioDevicePages: RouteConfigEntry[] = [];
