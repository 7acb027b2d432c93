import type { AurixZonePriority } from "./priorities.slice";

export const PlaybackType = { Message: 1, Source: 2 } as const;

/** An entry that was added on the page `isUnsaved` until the zone's next write takes it along. */
export type ShownPriority = AurixZonePriority & { isUnsaved?: boolean };

const nextFree = (field: "id" | "order", entries: AurixZonePriority[]) => Math.max(-1, ...entries.map((entry) => entry[field] ?? -1)) + 1;

/** Stands last, also after the next read. */
export const blankPriority = (others: AurixZonePriority[]): ShownPriority => ({
  id: nextFree("id", others),
  order: nextFree("order", others),
  playbackType: null,
  playbackId: null,
  holdTime: 2,
  threshold: -40,
  duckAmount: -20,
  isUnsaved: true,
});

export const sortByOrder = (entries: AurixZonePriority[]) => entries.toSorted((a, b) => (a.order ?? 0) - (b.order ?? 0));

export const asSaved = (entries: ShownPriority[]): AurixZonePriority[] => entries.map(({ isUnsaved, ...entry }) => entry);

/** The device's entries, then the unsaved ones of the page. One whose id a colleague has taken meanwhile gets another. */
export function withUnsaved(stored: AurixZonePriority[], shown: ShownPriority[]) {
  const list: ShownPriority[] = [...stored];
  for (const entry of shown.filter(({ isUnsaved }) => isUnsaved)) {
    const isTaken = list.some(({ id }) => id === entry.id);
    list.push({ ...entry, id: isTaken ? nextFree("id", list) : entry.id, order: nextFree("order", list) });
  }
  return list;
}

/** Numbered anew in the sequence of `model`. Entries that it lacks come last. */
export function inSequenceOf(model: AurixZonePriority[], entries: ShownPriority[]) {
  const places = new Map(model.map(({ id }, place) => [id, place]));
  const placeOf = ({ id }: AurixZonePriority) => places.get(id) ?? model.length;
  return entries.toSorted((a, b) => placeOf(a) - placeOf(b)).map((entry, order) => ({ ...entry, order }));
}

/** What the entry plays, such as "2-0"; empty while nothing is chosen. */
export const playbackKey = ({ playbackType, playbackId }: AurixZonePriority) =>
  playbackType && typeof playbackId === "number" ? `${playbackType}-${playbackId}` : "";
