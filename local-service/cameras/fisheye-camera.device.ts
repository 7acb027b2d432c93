import { activitiesAndNotes, configureTab, detailsCard, detailsTab, maintenance } from "../widgetNodes";
import type { DeviceRecord } from "../world";

/** Its ePTZ page shows both codecs at once. */
export default {
  name: "Chandlery fisheye",
  brand: "Oculin",
  model: "OC-820-FISHEYE",
  type: "CAMERA",
  class: "VELMORA",
  firmware: "5.1.2",
  platform: "R70",
  h265Streams: [11],
  widgets: [
    detailsTab(detailsCard("/v1/oculin/status")),
    configureTab({ type: "CAMERA_SETTINGS", title: "Camera Settings", fisheyeDevices: ["OC-820-FISHEYE"] }, maintenance),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
