import { activitiesAndNotes, configureTab, detailsCard, detailsTab, ipSettingsLink, maintenance } from "../widgetNodes";
import type { DeviceRecord } from "../world";

/** Its firmware is too old for zones and for the Configure tab. */
export default {
  name: "Yard camera",
  brand: "Oculin",
  model: "OC-220-BULLET",
  type: "CAMERA",
  class: "VELMORA",
  firmware: "4.8.0",
  platform: "R70",
  widgets: [
    detailsTab(detailsCard("/v1/oculin/status"), { type: "OCULIN_ZONES", title: "Zones" }, { type: "CAMERA_SNAPSHOT", title: "Snapshot" }),
    configureTab(ipSettingsLink, maintenance),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
