/*
 * Holds the durations that an access can be requested for and words the time left on a running
 * one.
 */
import type { LocationHeader } from "~/services/slices/LocationHeader";

export const accessDurations = [
  { id: "12h", label: "12 Hours" },
  { id: "24h", label: "24 Hours" },
  { id: "48h", label: "48 Hours" },
  { id: "permanent", label: "Permanent" },
];

/**
 * Picked by position, "24h" at present: reordering the list changes the default.
 */
export const DEFAULT_ACCESS_DURATION = accessDurations[1].id;

/** How long the dealer's access to the cameras lasts, as seen at `nowMs`. */
export function accessText({ handoffStartDate, duration = "" }: Partial<LocationHeader["surveillance"]> = {}, nowMs: number) {
  // Without a start date for the handoff, the access has no end to count down to.
  if (!handoffStartDate) return "PERMANENT ACCESS";
  // Part minutes are dropped: 11 h 59 min 30 s gives 719 minutes, shown as 11:59. A date already
  // past is held at 0:00.
  const minutes = Math.max(0, Math.trunc((Date.parse(handoffStartDate) - nowMs) / 60_000));
  return `${duration} (${Math.floor(minutes / 60)}:${String(minutes % 60).padStart(2, "0")} remaining)`;
}
