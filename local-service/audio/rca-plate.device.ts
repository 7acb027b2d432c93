/*
 * Describes the RCA line plate in the bar as a device record; LED brightness is the one setting in
 * its configure tab.
 */
import { activitiesAndNotes, configureTab, detailsCard, detailsTab } from "../widgetNodes";
import type { DeviceRecord } from "../world";

export default {
  name: "Bar line plate",
  brand: "Aurix",
  model: "AX-WP-RCA",
  type: "AMPLIFIER",
  class: "VELMORA",
  firmware: "1.2.0",
  widgets: [detailsTab(detailsCard()), configureTab({ type: "AURIX_LED_BRIGHTNESS_RCA", title: "LED Brightness" }), ...activitiesAndNotes],
} satisfies DeviceRecord;
