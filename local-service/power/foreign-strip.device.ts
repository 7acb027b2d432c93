/*
 * Describes a power strip of another brand with three switchable outlets in one SNMP group. The
 * shared foreign fields are spread first, so the record's own values win.
 */
import { cardGroup, foreignDevice, switchable } from "../agent/protocolData";
import type { DeviceRecord } from "../world";

export default {
  ...foreignDevice,
  name: "Rack power strip",
  brand: "Ampwell",
  model: "AW-3",
  type: "PDU",
  protocols: {
    SNMP: [
      cardGroup("PDU", "Outlets", [
        { ...switchable(1), name: "Modem", isOn: true },
        { ...switchable(2), name: "Heater", isOn: false, isRotated: true },
        { ...switchable(3), name: "Harbour office lighting", isOn: true, dualBay: true },
      ]),
    ],
  },
} satisfies DeviceRecord;
