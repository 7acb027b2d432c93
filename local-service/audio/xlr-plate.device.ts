/*
 * Describes the stage's XLR microphone plate as a device record. Unlike the RCA plate, its
 * configure tab offers gain and preamp gain besides LED brightness.
 */
import { activitiesAndNotes, configureTab, detailsCard, detailsTab } from "../widgetNodes";
import type { DeviceRecord } from "../world";

export default {
  name: "Stage microphone plate",
  brand: "Aurix",
  model: "AX-WP-XLR",
  type: "AMPLIFIER",
  class: "VELMORA",
  firmware: "1.2.0",
  widgets: [
    detailsTab(detailsCard()),
    configureTab(
      { type: "AURIX_LED_BRIGHTNESS_XLR", title: "LED Brightness" },
      { type: "AURIX_GAIN", title: "Gain" },
      { type: "AURIX_PREAMP_GAIN", title: "Preamp Gain" },
    ),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
