import type { AurixZonePriority } from "./priorities.slice";

export const PlaybackType = { Message: 1, Source: 2 } as const;

/** Stands last, also after the next read. */
export function blankPriority(others: AurixZonePriority[]): AurixZonePriority {
  const next = (field: "id" | "order") => Math.max(-1, ...others.map((entry) => entry[field])) + 1;
  return { id: next("id"), order: next("order"), playbackType: null, playbackId: null, holdTime: 2, threshold: -40, duckAmount: -20 };
}

/** What the entry plays, such as "2-0"; empty while nothing is chosen. */
export const playbackKey = ({ playbackType, playbackId }: AurixZonePriority) =>
  playbackType && typeof playbackId === "number" ? `${playbackType}-${playbackId}` : "";
