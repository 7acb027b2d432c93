import { activitiesAndNotes, configureTab, detailsCard, detailsTab, ipSettingsLink, maintenance } from "../widgetNodes";
import type { DeviceRecord } from "../world";

/** The AV-over-IP controller. Below firmware 4.2.0, its amplifier can't be configured. */
export default {
  name: "AV controller",
  brand: "Castline",
  model: "JD-CASTLINE-CTRL",
  type: "CASTLINE",
  class: "VELMORA",
  firmware: "4.1.9",

  widgets: [
    detailsTab(detailsCard(), { type: "CASTLINE_INFO", title: "System" }),
    configureTab(ipSettingsLink, maintenance),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
