/*
 * Describes a sample remote control hub as plain data, with a single details tab of its own ahead
 * of the shared activities and notes.
 */
import { activitiesAndNotes, detailsCard, detailsTab } from "../widgetNodes";
import type { DeviceRecord } from "../world";

export default {
  name: "Remote control hub",
  brand: "Fennic",
  model: "FN-HUB-2",
  type: "FENNIC CONTROLS",
  class: "VELMORA",
  firmware: "2.6.0",
  signalStrength: "-52 dBm",
  ssid: "Harbour Staff",
  band: "5 GHz",
  channel: 44,
  widgets: [detailsTab(detailsCard(), { type: "FENNIC_QUENLO_LINK", title: "Quenlo" }), ...activitiesAndNotes],
} satisfies DeviceRecord;
