/*
 * Describes a sample recorder and the widgets on its three groups of tabs: details, configuration,
 * and activities and notes.
 */
import { activitiesAndNotes, configureTab, detailsCard, detailsTab, ipSettingsLink } from "../widgetNodes";
import type { DeviceRecord } from "../world";

/**
 * `recorderOf` insists on the type "NVR" and reads the number of channels from the end of the
 * model, so this one has 16, nine of them with a camera at first.
 */
export default {
  name: "Video recorder",
  brand: "Oculin",
  model: "OC-820-NVR-16",
  type: "NVR",
  class: "VELMORA",
  firmware: "5.3.0",
  platform: "R70",
  hasActivationUsers: true,
  widgets: [
    detailsTab(
      detailsCard("/v1/oculin/status"),
      { type: "NVR_DVR_CHANNELS", title: "Channels", sources: ["/v1/oculin/channels"] },
      { type: "LINKED_CAMERAS", title: "Linked Cameras" },
    ),
    configureTab(
      { type: "OCULIN_CONFIGURE_SCHEDULED_REBOOT", title: "Scheduled Reboot" },
      { type: "RECORDER_SETTINGS", title: "Recorder Settings" },
      { type: "CHANNEL_INFORMATION", title: "Channel Information" },
      { type: "CONFIGURE_PUSH_NOTIFICATIONS", title: "Push Notifications" },
      { type: "DISK_MANAGEMENT", title: "Disk Management" },
      ipSettingsLink,
    ),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
