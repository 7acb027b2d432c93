/*
 * Describes the sound level plate of the dining room as a device record, linked from the start to
 * zone 0 of the amplifier dsp-amplifier-1. The splmaptozone route overwrites the linked zone's id
 * and name when the plate is mapped elsewhere.
 */
import { activitiesAndNotes, configureTab, detailsCard, detailsTab } from "../widgetNodes";
import type { DeviceRecord } from "../world";

export default {
  name: "Dining sound meter",
  brand: "Aurix",
  model: "AX-WP-SPL",
  type: "AMPLIFIER",
  class: "VELMORA",
  firmware: "1.2.0",
  linkedDspDeviceId: "dsp-amplifier-1",
  linkedDspZoneId: 0,
  linkedDspZoneName: "Dining room",
  widgets: [
    detailsTab(detailsCard(), { type: "AMBIENT_NOISE", title: "Ambient Noise" }),
    configureTab(
      { type: "SPL_MAP_TO_ZONE", title: "Map to Zone" },
      { type: "SPL_LED_BRIGHTNESS", title: "LED Brightness" },
      { type: "SPL_DATA_READ_RATE_LINK", title: "Data Read Rate" },
    ),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
