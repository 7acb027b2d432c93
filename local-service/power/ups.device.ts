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
import { temperatureActions, unitSettings, upsSettings } from "./powerWidgets";
import { internationalRanges } from "./voltageRanges";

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
  ranges: internationalRanges,
  batteryTimeHours: 9600,
  upsTimeHours: 27_000,
  powerFailCount: 3,
  totalDcTimeMinutes: 47,
  widgets: [
    detailsTab(detailsCard("/v1/voltaro/status"), outletControls, { type: "UPS_DETAILS", title: "UPS Details" }, temperatureActions),
    configureTab(outletOptionsLink, ipSettingsLink, ...unitSettings, upsSettings, schedules, autoRebootSection, maintenance),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
