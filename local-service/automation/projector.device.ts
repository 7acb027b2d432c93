/*
 * Describes a projector as plain data, with an automation drivers tab between its details and the
 * shared activities and notes.
 */
import { activitiesAndNotes, detailsCard, detailsTab, tab } from "../widgetNodes";
import type { DeviceRecord } from "../world";

export default {
  name: "Lounge projector",
  brand: "Lumark",
  model: "LP-400",
  type: "PROJECTOR",
  class: "VELMORA",
  firmware: "1.2.0",
  widgets: [detailsTab(detailsCard()), tab("Automation", "cog", [{ type: "DEVICE_AUTOMATION_DRIVERS" }]), ...activitiesAndNotes],
} satisfies DeviceRecord;
