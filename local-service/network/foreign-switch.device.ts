/*
 * Describes a foreign switch with three SNMP ports, built on the record that foreign devices
 * share.
 */
import { cardGroup, foreignDevice, switchable } from "../agent/protocolData";
import { tab } from "../widgetNodes";
import type { DeviceRecord } from "../world";

/**
 * Fields after the spread replace the shared ones whole and do not merge. The widgets therefore
 * repeat the shared list before adding a tab, or the shared widgets would be lost.
 */
export default {
  ...foreignDevice,
  name: "Gatehouse switch",
  brand: "Linkfield",
  model: "LF-3P",
  type: "SWITCH",
  protocols: {
    SNMP: [
      cardGroup("Port", "Ports", [
        { ...switchable(1), name: "Gate phone", isUp: true, speed: "1 Gbps", rx: "41 MB", tx: "7 MB", isPOEOn: true, isPOEToggle: true },
        { ...switchable(2), isPOEToggle: true, poePower: "0.0" },
        { number: 3, type: "module", speed: "Disable" },
      ]),
    ],
  },
  widgets: [
    ...foreignDevice.widgets,
    tab("History", "pro-speedometer", [{ type: "EMBEDDED_DEVICE_CHART", options: [{ chartType: "traffic" }] }]),
  ],
} satisfies DeviceRecord;
