import { activitiesAndNotes, tab } from "../widgetNodes";
import type { DeviceRecord } from "../world";

/** A display that answers JSON-RPC calls. */
export default {
  name: "Lounge television",
  brand: "Lumora",
  model: "LM-75X",
  type: "TELEVISION",
  class: "VELMORA",
  firmware: "6.4.1",
  widgets: [tab("Summary", "pro-speedometer", [{ type: "DISPLAY_DETAILS", options: [{ template: "display" }] }]), ...activitiesAndNotes],
} satisfies DeviceRecord;
