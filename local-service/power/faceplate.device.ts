/*
 * Describes a faceplate as a device record: its identity, its flags and the widgets of its tabs.
 * The `satisfies` check at the end verifies the shape without widening the literal types.
 */
import { activitiesAndNotes, configureTab, detailsCard, detailsTab } from "../widgetNodes";
import type { DeviceRecord } from "../world";

export default {
  name: "Rack faceplate",
  brand: "Voltaro",
  model: "VT-FP-1",
  type: "FACEPLATE",
  class: "VELMORA",
  firmware: "1.0.3",
  isFaceplate: true,
  isIntegrated: true,
  attachedPdus: 2,
  canReboot: false,
  widgets: [
    detailsTab(detailsCard(), { type: "FACEPLATE_ATTACHED_UNITS", title: "Attached Power Units" }),
    configureTab({ type: "LED_BRIGHTNESS", title: "LED Brightness" }, { type: "BUTTONS_CONFIGURATION", title: "Buttons Configuration" }),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
