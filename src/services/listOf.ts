/** For what a device reports: one family's list is another's text or record under the same name. */
export function listOf<Item>(value: Item[] | undefined): Item[];
export function listOf(value: unknown): unknown[];
export function listOf(value: unknown) {
  return Array.isArray(value) ? value : [];
}
