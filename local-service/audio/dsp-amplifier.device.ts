/*
 * Describes, as plain data, a DSP amplifier that is powered on, with a temperature of 44 and a
 * threshold exceeded twice. The details tab shows the running state of zones, transmitters,
 * scenes, inputs and outputs, while the configure tab leads to their setup.
 */
import { activitiesAndNotes, configureTab, detailsCard, detailsTab, ipSettingsLink } from "../widgetNodes";
import type { DeviceRecord } from "../world";

/**
 * `ipSettingsLink` is a shared node, so an edit to it reaches beyond this device; the other
 * configure entries are written out here.
 */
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
    detailsTab(
      detailsCard(),
      { type: "AURIX_ZONES", title: "Zones" },
      { type: "AURIX_CASTLINE_TX", title: "Castline Transmitters" },
      { type: "AURIX_SCENES", title: "Scenes" },
      { type: "AURIX_INPUTS", title: "Inputs" },
      { type: "AURIX_OUTPUTS", title: "Outputs" },
    ),
    configureTab(
      { type: "AURIX_ZONE_CONFIGURATION", title: "Zones" },
      { type: "AURIX_SOURCE_CONFIGURATION", title: "Sources" },
      { type: "AURIX_MESSAGES_LINK", title: "Audio Files and Messages" },
      { type: "AURIX_MIXES_LINK", title: "Mixes" },
      { type: "AURIX_PRIORITY_LINK", title: "Priority" },
      { type: "AURIX_REMOTE_LINK", title: "Remote Settings" },
      { type: "AURIX_CREDENTIALS_LINK", title: "Device Credentials" },
      ipSettingsLink,
    ),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
