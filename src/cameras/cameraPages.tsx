import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";

export const cameraDevicePages: RouteConfigEntry[] = [];
