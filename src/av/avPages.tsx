import { NotBuiltYet } from "~/ui/feedback/NotBuiltYet";
import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";

export const avDevicePages: RouteConfigEntry[] = [];

export const avLocationPages: RouteConfigEntry[] = [
  { path: "settings/castline", element: <NotBuiltYet title="Castline" /> },
  { path: "settings/castline/video-walls", element: <NotBuiltYet title="Video Walls" /> },
  { path: "settings/castline/video-walls/:vidwall", element: <NotBuiltYet title="Video Wall" /> },
];
