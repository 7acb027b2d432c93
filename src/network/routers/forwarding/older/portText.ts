/** The end of a range that is still being typed: "80-". */
const OPEN_END = -1;

/** A start of 0 means that no port is set. */
export function formatPortRange(start = 0, end = start) {
  if (start === 0) return "";
  if (start === end) return String(start);
  return end === OPEN_END ? `${start}-` : `${start}-${end}`;
}

export function parsePortRange(text: string): [start: number, end: number] {
  const [start, end = start] = text.split("-", 2).map((part) => Number.parseInt(part, 10));
  if (Number.isNaN(start)) return [0, 0];
  return [start, Number.isNaN(end) ? OPEN_END : end];
}

export const isValidPortRange = (start: number, end: number) => start >= 1 && start <= end && end <= 65_535;
