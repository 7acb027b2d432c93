import { activitiesAndNotes, configureTab, detailsCard, detailsTab, ipSettingsLink, maintenance } from "../widgetNodes";
import type { DeviceRecord } from "../world";

export default {
  name: "Lobby access point",
  brand: "Skylane",
  model: "SN-520-AP",
  type: "WAP",
  class: "VELMORA",
  firmware: "1.6.2",
  isSsidManagementCapable: true,
  poe: {
    notifyPoe: false,
    currentName: "PoE+",
    currentType: "802.3at",
    currentPower: "30W",
    requiredName: "PoE+",
    requiredType: "802.3at",
    requiredPower: "30W",
  },
  widgets: [
    detailsTab(
      detailsCard("/v1/wap/status"),
      { type: "NETWORK_TRAFFIC_CHART", title: "Traffic" },
      { type: "DEVICE_WIRELESS_CLIENTS", title: "Wireless Clients" },
    ),
    configureTab({ type: "CONFIGURE_WIRELESS_NETWORK_BREVIK_WAP_V2", title: "Wireless Networks" }, ipSettingsLink, maintenance),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
