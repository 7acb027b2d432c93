import { activitiesAndNotes, agentOperations, detailsCard, detailsTab } from "../widgetNodes";
import type { DeviceRecord } from "../world";

/** It speaks a protocol, whose tab takes the place of Details. */
export default {
  name: "Office printer",
  brand: "Printwell",
  model: "PW-4100",
  type: "PRINTER",
  class: "DISCOVERED",
  firmware: "",
  ...agentOperations,
  rebootAction: "/v1/hub/rebootdevice",
  protocols: { SNMP: [{ component: "Button", props: { title: "Print test page", action: "testpage" }, children: "" }] },
  persistData: [
    { protocol: "SNMP", property: "Community", value: "public" },
    { protocol: "HTTP", property: "Username", value: "admin" },
    { protocol: "HTTP", property: "Password", value: "" },
  ],
  widgets: [detailsTab(detailsCard(), { type: "ThirdParty" }), ...activitiesAndNotes],
} satisfies DeviceRecord;
