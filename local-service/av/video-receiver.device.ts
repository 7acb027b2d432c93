/*
 * Data record for a video receiver. Its model contains neither `7KX` nor `512`, so `groupPlans`
 * gives it one output and no audio return.
 */
import { activitiesAndNotes, configureTab, detailsCard, detailsTab } from "../widgetNodes";
import type { DeviceRecord } from "../world";

export default {
  name: "Bar TV receiver",
  brand: "Castline",
  model: "JD-CASTLINE-4K-RX",
  type: "VIDEO RECEIVER",
  class: "PROXY",
  firmware: "2.2.1",
  parentHubDeviceId: "castline-1",
  resolutionStatus: "3840x2160",
  audioFormat: "PCM 2.0",
  widgets: [
    detailsTab(detailsCard(), { type: "VIDEO_RX_INFO", title: "Receiver" }),
    configureTab({ type: "CONFIGURE_VIDEO_RX", title: "Video" }),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
