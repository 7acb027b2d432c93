/*
 * Describes a power unit without a UPS: its identity, voltage settings and the widgets of its
 * tabs. The 6 that ends the model is more than a label, since outletsOf reads the number of
 * outlets from it; a model ending in -4 would give four. The shared unitSettings are spread into
 * the Configure tab, so edits to that array show up here.
 */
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
import { temperatureActions, unitSettings } from "./powerWidgets";
import { domesticRanges } from "./voltageRanges";

export default {
  name: "Rack power",
  brand: "Voltaro",
  model: "VT-800-IPVM-6",
  type: "VOLTARO",
  class: "VELMORA",
  firmware: "2.8.0",
  hasUps: false,
  international: false,
  ranges: domesticRanges,
  safeVoltageControl: true,
  safeVoltageValue: 120,
  isDeviceConfigSupported: true,
  hasWebConnectEnabled: true,
  webConnectDetails: [{ protocol: "HTTP", port: 80 }],
  widgets: [
    detailsTab(detailsCard("/v1/voltaro/status"), outletControls, temperatureActions),
    configureTab(
      outletOptionsLink,
      { type: "CONFIGURE_TIME_SETTINGS", title: "Configure Time Settings" },
      { type: "NETWORK_INTERFACES_LINK", title: "Network Interfaces" },
      { type: "BACKUP_RESTORE_LINK" },
      ipSettingsLink,
      ...unitSettings,
      schedules,
      autoRebootSection,
      maintenance,
    ),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
