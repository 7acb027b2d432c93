// A descriptor's `content` is whatever the service sent; nothing here may fail on its shape.

export const contentText = (value: unknown, indent?: number) =>
  typeof value === "string" ? value : (JSON.stringify(value, null, indent) ?? "");

/** Unlike a tile, a table's cell stays empty for null. */
export const cellText = (value: unknown) => contentText(value ?? "");

export const contentEntries = (content: unknown): [label: string, value: unknown][] =>
  typeof content === "object" && content !== null && !Array.isArray(content) ? Object.entries(content) : [];

/** A row that is no list has no cells. */
export const contentRows = (content: unknown): unknown[][] =>
  Array.isArray(content) ? content.map((row) => (Array.isArray(row) ? row : [])) : [];

export function isWebAddress(text: string) {
  try {
    return ["http:", "https:"].includes(new URL(text).protocol);
  } catch {
    return false;
  }
}
