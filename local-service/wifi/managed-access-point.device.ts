import { activitiesAndNotes, configureTab, detailsCard, detailsTab, ipSettingsLink, portConfigurationLink } from "../widgetNodes";
import type { DeviceRecord } from "../world";

/** The first of these at a site is the controller of them all. */
export default {
  name: "Terrace access point",
  brand: "Skylane",
  model: "SN-830-AP",
  type: "WAP",
  class: "VELMORA",
  firmware: "10.4.1",
  platform: "SkylaneNetworksWAP",
  rebootAction: "/v1/orb/reboot",
  hasWiFi6: true,
  isSsidManagementCapable: true,
  widgets: [
    detailsTab(detailsCard("/v1/wap/status"), { type: "ACCESS_POINT_PORT_CONTROLS" }),
    configureTab(ipSettingsLink, portConfigurationLink),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
