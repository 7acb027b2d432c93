/*
 * Maps the paths below a device's address to the camera and recorder screens that they show. Each
 * screen is wrapped by `lazyScreen` around a dynamic import, so its module is not loaded along
 * with this table. The wrapped components are then used as elements in `cameraDevicePages`, which
 * is the only export. A new screen needs both parts: a wrapped component and an entry with its
 * path.
 */
import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";

/**
 * The import sits inside a function, so it runs when that function is called and not when this
 * module loads. A static import of the same page elsewhere in the same bundle would undo the
 * split. The text after it names the page's export and is not checked against the import here, so
 * renaming a page means changing both.
 */
const ActivityZonePage = lazyScreen(() => import("./zones/activity/ActivityZonePage"), "ActivityZonePage");
/**
 * This one edits under a path that starts with a camera, as in `camera-3/areas-of-interest`, and
 * may end in a region's id. `AreaOutlinesPage` takes the other form, `areas-of-interest/3`, with
 * the channel last.
 */
const AreasOfInterestPage = lazyScreen(() => import("./areas/AreasOfInterestPage"), "AreasOfInterestPage");
const AudioAlarmPage = lazyScreen(() => import("./alarms/AudioAlarmPage"), "AudioAlarmPage");
const AudioSettingsPage = lazyScreen(() => import("./audio/AudioSettingsPage"), "AudioSettingsPage");
const CameraCredentialsPage = lazyScreen(() => import("./credentials/CameraCredentialsPage"), "CameraCredentialsPage");
const ChannelInformationPage = lazyScreen(() => import("./recorders/channels/ChannelInformationPage"), "ChannelInformationPage");
const ChannelSettingsPage = lazyScreen(() => import("./recorders/channels/ChannelSettingsPage"), "ChannelSettingsPage");
const DateTimeSettingsPage = lazyScreen(() => import("./clock/DateTimeSettingsPage"), "DateTimeSettingsPage");
const DeterrenceControlsPage = lazyScreen(() => import("./alarms/DeterrenceControlsPage"), "DeterrenceControlsPage");
/**
 * Two paths lead to this one page, with and without `raid` in them, so a change to it shows under
 * both.
 */
const DiskManagementPage = lazyScreen(() => import("./disks/DiskManagementPage"), "DiskManagementPage");
/**
 * The only page here that comes from outside the cameras folder, hence the import by alias.
 */
const EptzPage = lazyScreen(() => import("~/live-video/eptz/EptzPage"), "EptzPage");
const FloodlightNetworkPage = lazyScreen(() => import("./floodlight/FloodlightNetworkPage"), "FloodlightNetworkPage");
const FloodlightSettingsPage = lazyScreen(() => import("./floodlight/FloodlightSettingsPage"), "FloodlightSettingsPage");
const ImageSettingsPage = lazyScreen(() => import("./image/ImageSettingsPage"), "ImageSettingsPage");
const IntrusionZoneEditorPage = lazyScreen(() => import("./zones/editors/IntrusionZoneEditorPage"), "IntrusionZoneEditorPage");
const LightAlarmPage = lazyScreen(() => import("./alarms/LightAlarmPage"), "LightAlarmPage");
const LineCrossingEditorPage = lazyScreen(() => import("./zones/editors/LineCrossingEditorPage"), "LineCrossingEditorPage");
const AreaOutlinesPage = lazyScreen(() => import("./areas/AreaOutlinesPage"), "AreaOutlinesPage");
const OsdSettingsPage = lazyScreen(() => import("./osd/OsdSettingsPage"), "OsdSettingsPage");
const PtzSettingsPage = lazyScreen(() => import("./ptz/settings/PtzSettingsPage"), "PtzSettingsPage");
const PushNotificationsPage = lazyScreen(() => import("./push/PushNotificationsPage"), "PushNotificationsPage");
const SdCardSettingsPage = lazyScreen(() => import("./sd-card/SdCardSettingsPage"), "SdCardSettingsPage");
/**
 * Shows one channel, whose number comes from the path as `cameraNumber`. `ChannelInformationPage`
 * has a path without a number.
 */
const SingleChannelInformationPage = lazyScreen(
  () => import("./recorders/channels/SingleChannelInformationPage"),
  "SingleChannelInformationPage",
);
const VideoMaskPage = lazyScreen(() => import("./masks/VideoMaskPage"), "VideoMaskPage");
const VideoQualityPage = lazyScreen(() => import("./video-quality/VideoQualityPage"), "VideoQualityPage");
const VideoSettingsPage = lazyScreen(() => import("./video/VideoSettingsPage"), "VideoSettingsPage");

/**
 * The paths are relative to the device's address. A parameter with a question mark may be left
 * out, so `line-crossing` and `line-crossing/7` open the same editor. The star after
 * `ptz-settings` lets that page have paths of its own below it. Other code links to these paths as
 * plain text, such as `date-time-settings` from the time settings card, so renaming one breaks
 * such links without a type error.
 */
export const cameraDevicePages: RouteConfigEntry[] = [
  { path: ":camera/areas-of-interest/:regionId?", element: <AreasOfInterestPage /> },
  { path: "activity-zones/:id?", element: <ActivityZonePage /> },
  { path: "areas-of-interest/:channel", element: <AreaOutlinesPage /> },
  { path: "audio-alarm", element: <AudioAlarmPage /> },
  { path: "audio-settings", element: <AudioSettingsPage /> },
  { path: "channel-settings", element: <ChannelSettingsPage /> },
  { path: "configure-channel-information", element: <ChannelInformationPage /> },
  { path: "configure-disk-management", element: <DiskManagementPage /> },
  { path: "configure-disk-raid-management", element: <DiskManagementPage /> },
  { path: "configure-push-notifications", element: <PushNotificationsPage /> },
  { path: "configure-single-channel-information/:cameraNumber", element: <SingleChannelInformationPage /> },
  { path: "configure-wireless-ip-settings", element: <FloodlightNetworkPage /> },
  { path: "credentials/:deviceType", element: <CameraCredentialsPage /> },
  { path: "date-time-settings", element: <DateTimeSettingsPage /> },
  { path: "deterrence-controls", element: <DeterrenceControlsPage /> },
  { path: "eptz-settings", element: <EptzPage /> },
  { path: "floodlight-settings", element: <FloodlightSettingsPage /> },
  { path: "image-settings", element: <ImageSettingsPage /> },
  { path: "intrusion-zones/:id?", element: <IntrusionZoneEditorPage /> },
  { path: "light-alarm", element: <LightAlarmPage /> },
  { path: "line-crossing/:id?", element: <LineCrossingEditorPage /> },
  { path: "osd-settings", element: <OsdSettingsPage /> },
  { path: "ptz-settings/*", element: <PtzSettingsPage /> },
  { path: "sd-settings", element: <SdCardSettingsPage /> },
  { path: "video-mask", element: <VideoMaskPage /> },
  { path: "video-quality", element: <VideoQualityPage /> },
  { path: "video-settings", element: <VideoSettingsPage /> },
];
