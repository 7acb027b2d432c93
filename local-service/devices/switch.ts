/*
 * Fixed record of a rack switch, checked against DeviceRecord.
 */
import type { DeviceRecord } from "../world";

export default {
  name: "Rack switch",
  brand: "Skylane",
  model: "SN-310-SW-8-POE",
  type: "SWITCH",
  class: "VELMORA",
  firmware: "1.3.10",
} satisfies DeviceRecord;
