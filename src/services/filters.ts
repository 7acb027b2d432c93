/** `field:value`. Commas separate pairs, so an id has its own escaped and cannot add pairs. */
export function filterPair(field: string, value: string | number | boolean): string {
  return `${field}:${String(value).replaceAll(",", "%2C")}`;
}

/** `field:*text`, "contains". What a person typed only loses its commas. */
export function searchPair(field: string, typed: string): string {
  return `${field}:*${typed.replaceAll(",", "")}`;
}

export function joinFilters(...pairs: (string | false | null | undefined)[]): string {
  return pairs.filter(Boolean).join(",");
}
