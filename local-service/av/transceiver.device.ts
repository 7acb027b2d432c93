/*
 * Data record for a unit that both receives and transmits, hence the two info widgets. For its
 * type and model `groupPlans` gives an output, an audio return and an input.
 */
import { activitiesAndNotes, configureTab, detailsCard, detailsTab } from "../widgetNodes";
import type { DeviceRecord } from "../world";

export default {
  name: "Chart room",
  brand: "Castline",
  model: "JD-CASTLINE-512-TRX",
  type: "VIDEO TRANSCEIVER",
  class: "PROXY",
  firmware: "2.2.1",
  parentHubDeviceId: "castline-1",
  widgets: [
    detailsTab(detailsCard(), { type: "VIDEO_RX_INFO", title: "Receiver" }, { type: "VIDEO_TX_INFO", title: "Transmitter" }),
    configureTab({ type: "CONFIGURE_UNIT", title: "Unit" }),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
