import { activitiesAndNotes, configureTab, detailsCard, detailsTab, ipSettingsLink } from "../widgetNodes";
import type { DeviceRecord } from "../world";

export default {
  name: "Dining amplifier",
  brand: "Aurix",
  model: "AX-DSP-12",
  type: "AMPLIFIER",
  class: "VELMORA",
  firmware: "1.9.2",
  temperature: 44,
  thresholdExceededCount: 2,
  power: { powerState: "On" },
  widgets: [
    detailsTab(detailsCard()),
    configureTab(
      { type: "AURIX_ZONE_CONFIGURATION", title: "Zones" },
      { type: "AURIX_SOURCE_CONFIGURATION", title: "Sources" },
      { type: "AURIX_CREDENTIALS_LINK", title: "Device Credentials" },
      ipSettingsLink,
    ),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
