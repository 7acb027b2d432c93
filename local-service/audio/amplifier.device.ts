/*
 * Describes, as plain data, an eight-channel amplifier whose parent hub is "castline-1". The
 * widget helpers build its details and configure tabs, and the shared activities and notes nodes
 * follow them. `satisfies` checks the record against `DeviceRecord` without widening its type.
 */
import { activitiesAndNotes, configureTab, detailsCard, detailsTab } from "../widgetNodes";
import type { DeviceRecord } from "../world";

export default {
  name: "Patio amplifier",
  brand: "Castline",
  model: "JD-CASTLINE-AMP-8D",
  type: "AMPLIFIER",
  class: "PROXY",
  firmware: "1.4.0",
  parentHubDeviceId: "castline-1",
  dorvikChannels: 8,
  dorvikSubChannels: 4,
  dorvikLocalInputs: 4,
  dorvikRxCount: 4,
  dorvikTxCount: 2,
  widgets: [
    detailsTab(detailsCard(), { type: "DORVIK_ZONES_INPUTS", title: "Zones & Inputs", options: [{ minver: "4.2.0" }] }),
    configureTab(
      { type: "DORVIK_ZONE_CONFIGURATION_LINK", title: "Zone Configuration" },
      { type: "ROOM_EQ_LINK", title: "Room EQ" },
      { type: "CONFIGURE_AUDIO_TX", title: "Audio" },
    ),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
