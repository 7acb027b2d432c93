import { activitiesAndNotes, configureTab, detailsCard, detailsTab, ipSettingsLink } from "../widgetNodes";
import type { DeviceRecord } from "../world";

/** An outdoor display that still waits for its authorization key. */
export default {
  name: "Terrace display",
  brand: "Solvane",
  model: "SV-V3-65",
  type: "TELEVISION",
  class: "VELMORA",
  firmware: "3.0.7",

  widgets: [
    detailsTab(detailsCard(), { type: "SOLVANE_V3_SYSTEM_INFO", title: "System Info" }),
    configureTab({ type: "SOLVANE_V3_PICTURE_CONTROL", title: "Picture" }, ipSettingsLink),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
