/*
 * Describes, as plain data, a Bluetooth wall plate of type AMPLIFIER. Its configure tab covers LED
 * brightness, the pair button, NFC pairing and paired devices; the details tab has only the
 * standard card.
 */
import { activitiesAndNotes, configureTab, detailsCard, detailsTab } from "../widgetNodes";
import type { DeviceRecord } from "../world";

export default {
  name: "Terrace Bluetooth plate",
  brand: "Aurix",
  model: "AX-WP-BT",
  type: "AMPLIFIER",
  class: "VELMORA",
  firmware: "1.2.0",
  widgets: [
    detailsTab(detailsCard()),
    configureTab(
      { type: "AURIX_LED_BRIGHTNESS_BLUETOOTH", title: "LED Brightness" },
      { type: "AURIX_PAIR_BUTTON_HOLD", title: "Pair Button Hold" },
      { type: "AURIX_NFC_PAIRING", title: "NFC Pairing" },
      { type: "AURIX_PAIRED_DEVICES", title: "Paired Devices" },
    ),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
