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

/** A current-generation switch without PoE, able to carry AV traffic. */
export default {
  name: "Core switch",
  brand: "Skylane",
  model: "SN-920-SW-24",
  type: "SWITCH",
  class: "VELMORA",
  firmware: "2.0.4",
  platform: "R70",
  isR70Switch: true,
  portIdEnabled: true,
  isCastlineCapable: true,
  isDeviceConfigSupported: true,
  avProfiles: [{ requestValue: "dante", displayName: "Dante" }],
  psuStatus: { installed: 2, slots: 2 },
  widgets: [
    detailsTab(detailsCard("/v1/switch/status"), {
      type: "SWITCH_PORT_CONTROLS",
      title: "Port Controls",
      sources: ["/v2/networking/portconfig"],
    }),
    configureTab({ type: "BACKUP_RESTORE_LINK" }, ipSettingsLink, portConfigurationLink, maintenance),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
