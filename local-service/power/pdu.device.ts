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
    configureTab(
      outletOptionsLink,
      { type: "CONFIGURE_TIME_SETTINGS", title: "Configure Time Settings" },
      { type: "NETWORK_INTERFACES_LINK", title: "Network Interfaces" },
      { type: "BACKUP_RESTORE_LINK" },
      ipSettingsLink,
      schedules,
      autoRebootSection,
      maintenance,
    ),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
