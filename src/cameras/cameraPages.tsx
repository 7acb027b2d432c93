import { NotBuiltYet } from "~/ui/feedback/NotBuiltYet";
import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";

const CameraCredentialsPage = lazyScreen(() => import("./credentials/CameraCredentialsPage"), "CameraCredentialsPage");
const DateTimeSettingsPage = lazyScreen(() => import("./clock/DateTimeSettingsPage"), "DateTimeSettingsPage");
const DiskManagementPage = lazyScreen(() => import("./disks/DiskManagementPage"), "DiskManagementPage");
const EptzPage = lazyScreen(() => import("~/live-video/eptz/EptzPage"), "EptzPage");
const FloodlightNetworkPage = lazyScreen(() => import("./floodlight/FloodlightNetworkPage"), "FloodlightNetworkPage");
const FloodlightSettingsPage = lazyScreen(() => import("./floodlight/FloodlightSettingsPage"), "FloodlightSettingsPage");
const ImageSettingsPage = lazyScreen(() => import("./image/ImageSettingsPage"), "ImageSettingsPage");
const OsdSettingsPage = lazyScreen(() => import("./osd/OsdSettingsPage"), "OsdSettingsPage");
const VideoSettingsPage = lazyScreen(() => import("./video/VideoSettingsPage"), "VideoSettingsPage");

export const cameraDevicePages: RouteConfigEntry[] = [
  { path: "audio-alarm", element: <NotBuiltYet title="Audio Alarm" /> },
  { path: "audio-settings", element: <NotBuiltYet title="Audio Settings" /> },
  { path: "configure-disk-management", element: <DiskManagementPage /> },
  { path: "configure-disk-raid-management", element: <DiskManagementPage /> },
  { path: "configure-wireless-ip-settings", element: <FloodlightNetworkPage /> },
  { path: "credentials/:deviceType", element: <CameraCredentialsPage /> },
  { path: "date-time-settings", element: <DateTimeSettingsPage /> },
  { path: "deterrence-controls", element: <NotBuiltYet title="Deterrence Controls" /> },
  { path: "eptz-settings", element: <EptzPage /> },
  { path: "floodlight-settings", element: <FloodlightSettingsPage /> },
  { path: "image-settings", element: <ImageSettingsPage /> },
  { path: "light-alarm", element: <NotBuiltYet title="Light Alarm" /> },
  { path: "osd-settings", element: <OsdSettingsPage /> },
  { path: "ptz-settings/*", element: <NotBuiltYet title="PTZ Settings" /> },
  { path: "sd-settings", element: <NotBuiltYet title="SD Card Settings" /> },
  { path: "video-mask", element: <NotBuiltYet title="Video Mask" /> },
  { path: "video-quality", element: <NotBuiltYet title="Video Quality" /> },
  { path: "video-settings", element: <VideoSettingsPage /> },
];
