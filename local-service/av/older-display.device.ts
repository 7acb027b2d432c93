/*
 * Varies the record of `display.device` in name, model and widgets. The `widgets` list replaces
 * the base's list whole, so every tab wanted must stand here.
 */
import { activitiesAndNotes, configureTab, detailsCard, detailsTab, ipSettingsLink } from "../widgetNodes";
import type { DeviceRecord } from "../world";
import display from "./display.device";

export default {
  ...display,
  name: "Dock display",
  model: "SV-V3-55",
  widgets: [
    detailsTab(detailsCard(), { type: "SOLVANE_V3_SYSTEM_INFO", title: "System Info" }),
    configureTab({ type: "SOLVANE_V3_PICTURE_CONTROL", title: "Picture" }, ipSettingsLink),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
