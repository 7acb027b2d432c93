import { activitiesAndNotes, configureTab, detailsCard, detailsTab } from "../../widgetNodes";
import type { DeviceRecord } from "../../world";
import { brevikNetworksNode } from "./wirelessNodes";

/** Of the LK series, whose networks name security profiles. */
export default {
  name: "Workshop access point",
  brand: "Brevik",
  model: "BRV-LK-3100",
  type: "WAP",
  class: "VELMORA",
  firmware: "3.2.0",
  wifiFamily: "LKLX",
  widgets: [detailsTab(detailsCard("/v1/wap/status")), configureTab(brevikNetworksNode("/v1/brevik/networks")), ...activitiesAndNotes],
} satisfies DeviceRecord;
