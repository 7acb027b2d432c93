import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";

const SolvaneInputsConfigurationPage = lazyScreen(
  () => import("./displays/SolvaneInputsConfigurationPage"),
  "SolvaneInputsConfigurationPage",
);
const CastlineSystemPage = lazyScreen(() => import("./system/CastlineSystemPage"), "CastlineSystemPage");
const VideoWallPage = lazyScreen(() => import("./video-walls/VideoWallPage"), "VideoWallPage");

export const avDevicePages: RouteConfigEntry[] = [{ path: "inputs-configuration", element: <SolvaneInputsConfigurationPage /> }];

export const avLocationPages: RouteConfigEntry[] = [
  { path: "settings/castline", element: <CastlineSystemPage /> },
  { path: "settings/castline/video-walls", element: <VideoWallPage /> },
  { path: "settings/castline/video-walls/:vidwall", element: <VideoWallPage /> },
];
