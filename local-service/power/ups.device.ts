import {
  activitiesAndNotes,
  autoRebootSection,
  configureTab,
  detailsCard,
  detailsTab,
  ipSettingsLink,
  maintenance,
  outletControls,
  outletOptionsLink,
  schedules,
} from "../widgetNodes";
import type { DeviceRecord } from "../world";

/** An international power unit with a battery. */
export default {
  name: "Battery power",
  brand: "Voltaro",
  model: "VT-1100-UPS-8",
  type: "VOLTARO",
  class: "VELMORA",
  firmware: "2.8.0",
  hasUps: true,
  international: true,
  safeVoltageControl: true,
  safeVoltageValue: 230,
  widgets: [
    detailsTab(detailsCard("/v1/voltaro/status"), outletControls),
    configureTab(outletOptionsLink, ipSettingsLink, schedules, autoRebootSection, maintenance),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
