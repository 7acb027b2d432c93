/*
 * Data record for a camera. Its details card is given the same status path as the camera bridge's,
 * and the configure tab mixes shared widgets, `cameraSettings` and `maintenance`, with ones
 * written in place. The web connect entries use the standard HTTP and RTSP ports.
 */
import { activitiesAndNotes, configureTab, detailsCard, detailsTab, maintenance } from "../widgetNodes";
import type { DeviceRecord } from "../world";
import { cameraSettings } from "./cameraModels";

export default {
  name: "Front door camera",
  brand: "Oculin",
  model: "OC-520-DOME",
  type: "CAMERA",
  class: "VELMORA",
  firmware: "5.1.2",
  platform: "R70",
  hasActivationUsers: false,
  hasWebConnectEnabled: true,
  webConnectDetails: [
    { protocol: "HTTP", port: 80 },
    { protocol: "RTSP", port: 554 },
  ],
  widgets: [
    detailsTab(detailsCard("/v1/oculin/status"), { type: "OCULIN_ZONES", title: "Zones" }),
    configureTab(
      cameraSettings,
      { type: "AUDIO_SETTINGS", title: "Audio" },
      { type: "MOTION_DETECTION", title: "Motion Detection" },
      { type: "VIDEO_MASK", title: "Video Mask" },
      maintenance,
    ),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
