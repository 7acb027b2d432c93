import { activitiesAndNotes, detailsCard, detailsTab } from "../widgetNodes";
import type { DeviceRecord } from "../world";

export default {
  name: "Rack faceplate",
  brand: "Voltaro",
  model: "VT-FP-1",
  type: "FACEPLATE",
  class: "VELMORA",
  firmware: "1.0.3",
  isFaceplate: true,
  attachedPdus: 1,
  canReboot: false,
  widgets: [detailsTab(detailsCard()), ...activitiesAndNotes],
} satisfies DeviceRecord;
