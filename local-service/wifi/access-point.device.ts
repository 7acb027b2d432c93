/*
 * Describes one sample access point: its identity, its power supply and the widget tree of its
 * page. The tree joins shared nodes with widgets that read the access point's status and
 * throughput.
 */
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
import { accessPointNetworkNodes } from "./device/wirelessNodes";

/**
 * The current power matches what is required, 30W for 30W, in line with `notifyPoe` being false.
 * The tabs come in the order Details, Configure, Activities, Notes.
 */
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
      { type: "NETWORK_TRAFFIC_CHART", title: "Traffic", sources: ["/v1/wap/throughput"] },
      { type: "DEVICE_WIRELESS_CLIENTS", title: "Wireless Clients" },
    ),
    configureTab(...accessPointNetworkNodes, ipSettingsLink, portConfigurationLink, maintenance),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
