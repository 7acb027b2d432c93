import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";

const CastlineSystemPage = lazyScreen(() => import("./system/CastlineSystemPage"), "CastlineSystemPage");
const VideoWallPage = lazyScreen(() => import("./video-walls/VideoWallPage"), "VideoWallPage");

export const avDevicePages: RouteConfigEntry[] = [];

export const avLocationPages: RouteConfigEntry[] = [
  { path: "settings/castline", element: <CastlineSystemPage /> },
  { path: "settings/castline/video-walls", element: <VideoWallPage /> },
  { path: "settings/castline/video-walls/:vidwall", element: <VideoWallPage /> },
];
