/*
 * Fixed record of a rack power unit, checked against DeviceRecord.
 */
import type { DeviceRecord } from "../world";

export default {
  name: "Rack power",
  brand: "Voltaro",
  model: "VT-800-IPVM-6",
  type: "VOLTARO",
  class: "VELMORA",
  firmware: "2.8.0",
} satisfies DeviceRecord;
