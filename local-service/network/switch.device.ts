import {
  activitiesAndNotes,
  configureTab,
  detailsCard,
  detailsTab,
  ipSettingsLink,
  maintenance,
  portConfigurationLink,
} from "../widgetNodes";
import type { DeviceRecord } from "../world";

/** A current-generation switch with PoE. */
export default {
  name: "Rack switch",
  brand: "Skylane",
  model: "SN-310-SW-8-POE",
  type: "SWITCH",
  class: "VELMORA",
  firmware: "1.3.10",
  platform: "R70",
  isR70Switch: true,
  portIdEnabled: true,
  isDeviceConfigSupported: true,
  hasWebConnectEnabled: true,
  webConnectDetails: [
    { protocol: "HTTP", port: 80 },
    { protocol: "TELNET", port: 23 },
  ],
  widgets: [
    detailsTab(detailsCard("/v1/switch/status"), {
      type: "SWITCH_PORT_CARDS",
      title: "Port Controls",
      sources: ["/v2/networking/portconfig"],
    }),
    configureTab({ type: "BACKUP_RESTORE_LINK" }, ipSettingsLink, portConfigurationLink, maintenance),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
