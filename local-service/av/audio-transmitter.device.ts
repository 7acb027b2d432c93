/*
 * Sample transmitter for a turntable, a unit of `castline-1` by the same two fields, `class` and
 * `parentHubDeviceId`; its configuration tab holds the audio settings.
 */
import { activitiesAndNotes, configureTab, detailsCard, detailsTab } from "../widgetNodes";
import type { DeviceRecord } from "../world";

export default {
  name: "Turntable",
  brand: "Castline",
  model: "JD-CASTLINE-AUDIO-TX",
  type: "AUDIO TRANSMITTER",
  class: "PROXY",
  firmware: "2.2.1",
  parentHubDeviceId: "castline-1",
  widgets: [
    detailsTab(detailsCard(), { type: "AUDIO_TRANSMITTER_INFO", title: "Transmitter" }),
    configureTab({ type: "CONFIGURE_AUDIO_TX", title: "Audio" }),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
