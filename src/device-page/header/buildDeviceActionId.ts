/** The element id of a firmware-update button: "Skylane", "SWITCH" and "Apply Updates" give "Skylane_SWITCH_ApplyUpdates". */
export function buildDeviceActionId(brand: string | undefined, type: string | undefined, action: string): string {
  return [brand, type, action].map((word = "") => word.replace(/\W/g, "")).join("_");
}
