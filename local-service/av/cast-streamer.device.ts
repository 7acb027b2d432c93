/*
 * Sample streamer that names no parent controller and is set up through a configuration widget of
 * its own.
 */
import { activitiesAndNotes, configureTab, detailsCard, detailsTab } from "../widgetNodes";
import type { DeviceRecord } from "../world";

export default {
  name: "Bar streamer",
  brand: "Lyrath",
  model: "LY-CAST-1",
  type: "STREAMER",
  platform: "LyrathQuorin",
  class: "VELMORA",
  firmware: "1.4.2",
  widgets: [detailsTab(detailsCard()), configureTab({ type: "QUORIN_CONFIGURE" }), ...activitiesAndNotes],
} satisfies DeviceRecord;
