import {
  activitiesAndNotes,
  configureTab,
  detailsCard,
  detailsTab,
  ipSettingsLink,
  maintenance,
  outletControls,
  outletOptionsLink,
} from "../widgetNodes";
import type { DeviceRecord } from "../world";

export default {
  name: "Rack power",
  brand: "Voltaro",
  model: "VT-800-IPVM-6",
  type: "VOLTARO",
  class: "VELMORA",
  firmware: "2.8.0",
  hasUps: false,
  international: false,
  isDeviceConfigSupported: true,
  hasWebConnectEnabled: true,
  widgets: [
    detailsTab(detailsCard("/v1/voltaro/status"), outletControls),
    configureTab(outletOptionsLink, { type: "CONFIGURE_DEVICE_SCHEDULES", title: "Schedules" }, ipSettingsLink, maintenance),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
