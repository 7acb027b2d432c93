/*
 * Data record for a camera bridge, with tabs for its linked cameras and detection. Its platform,
 * "R70", is what makes the route for linked cameras report package detection as enabled.
 */
import { activitiesAndNotes, configureTab, detailsCard, detailsTab } from "../widgetNodes";
import type { DeviceRecord } from "../world";

export default {
  name: "Camera bridge",
  brand: "Oculin",
  model: "OC-BRIDGE-4",
  type: "CAMERA_BRIDGE",
  class: "VELMORA",
  firmware: "5.2.0",
  platform: "R70",
  hasActivationUsers: true,
  widgets: [
    detailsTab(detailsCard("/v1/oculin/status"), { type: "CAMERA_BRIDGE_LINKED_CAMERAS", title: "Linked Cameras" }),
    configureTab({ type: "CAMERA_BRIDGE_DETECTION", title: "Detection" }),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
