/*
 * Describes a discovered printer by its basic fields alone, without widgets.
 */
import type { DeviceRecord } from "../world";

export default {
  name: "Office printer",
  brand: "Printwell",
  model: "PW-4100",
  type: "PRINTER",
  class: "DISCOVERED",
  firmware: "",
} satisfies DeviceRecord;
