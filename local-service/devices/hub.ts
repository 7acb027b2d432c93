/*
 * Fixed record of a site hub, checked against DeviceRecord.
 */
import type { DeviceRecord } from "../world";

export default {
  name: "Site hub",
  brand: "Velmora",
  model: "VP-100",
  type: "HUB",
  class: "VELMORA",
  firmware: "3.4.1",
} satisfies DeviceRecord;
