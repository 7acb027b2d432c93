/*
 * Data record for a video transmitter. Its type makes `groupPlans` give it a single input, and
 * `factoryEndpoint` selects "hdmi" as the first source of its audio.
 */
import { activitiesAndNotes, configureTab, detailsCard, detailsTab } from "../widgetNodes";
import type { DeviceRecord } from "../world";

export default {
  name: "Cable box transmitter",
  brand: "Castline",
  model: "JD-CASTLINE-4K-TX",
  type: "VIDEO TRANSMITTER",
  class: "PROXY",
  firmware: "2.2.1",
  parentHubDeviceId: "castline-1",
  resolutionStatus: "1920x1080",
  audioFormat: "PCM 2.0",
  bitrate: "750 Mbps",
  widgets: [
    detailsTab(detailsCard(), { type: "VIDEO_TX_INFO", title: "Transmitter" }),
    configureTab({ type: "FRONT_LED", title: "Front LED" }, { type: "CONFIGURE_VIDEO_TX", title: "Video" }),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
