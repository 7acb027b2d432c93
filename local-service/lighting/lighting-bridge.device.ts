/*
 * Fixed record of a Lutron bridge whose details tab shows a level indicator and a
 * connected-devices widget, the latter naming the bridge route as the source of its data.
 */
import { activitiesAndNotes, detailsCard, detailsTab } from "../widgetNodes";
import type { DeviceRecord } from "../world";

export default {
  name: "Lighting bridge",
  brand: "Lutron",
  model: "LB-PRO-2",
  type: "LUTRON_BRIDGE",
  class: "LUTRON",
  firmware: "8.25.0",
  hasWebConnectEnabled: true,
  widgets: [
    detailsTab(
      detailsCard(),
      { type: "BRIGHTNESS_COLOR_INDICATOR", title: "Level", brightness: 75, color: "#ffcc66" },
      { type: "LUTRON_CONNECTED_DEVICES", title: "Connected Devices", sources: ["/v1/lutron/connecteddevices"] },
    ),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
