/*
 * Describes a discovered phone as a device record. `canReboot` stands after the shared agent
 * operations, so that its false wins over theirs.
 */
import { activitiesAndNotes, agentOperations, detailsCard, detailsTab } from "../widgetNodes";
import type { DeviceRecord } from "../world";

export default {
  name: "Guest phone",
  brand: "Halcyon",
  model: "H-12",
  type: "MOBILE",
  class: "DISCOVERED",
  firmware: "",
  ...agentOperations,
  canReboot: false,
  pingResponsePercentage: 100,
  pingResponseTime: 12,
  widgets: [detailsTab(detailsCard()), ...activitiesAndNotes],
} satisfies DeviceRecord;
