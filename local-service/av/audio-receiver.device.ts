/*
 * Sample receiver for sound. Being a PROXY with `castline-1` as its parent, it is taken up by that
 * controller's `discover` as a unit.
 */
import { activitiesAndNotes, configureTab, detailsCard, detailsTab } from "../widgetNodes";
import type { DeviceRecord } from "../world";

export default {
  name: "Deck speakers",
  brand: "Castline",
  model: "JD-CASTLINE-AUDIO-RX",
  type: "AUDIO RECEIVER",
  class: "PROXY",
  firmware: "2.2.1",
  parentHubDeviceId: "castline-1",
  widgets: [
    detailsTab(detailsCard(), { type: "AUDIO_RECEIVER_INFO", title: "Receiver" }),
    configureTab({ type: "AUDIO_RX", title: "Audio" }),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
