/*
 * Holds the fixed details of one camera model, checked against DeviceRecord.
 */
import type { DeviceRecord } from "../world";

export default {
  name: "Front door camera",
  brand: "Oculin",
  model: "OC-520-DOME",
  type: "CAMERA",
  class: "VELMORA",
  firmware: "5.1.2",
} satisfies DeviceRecord;
