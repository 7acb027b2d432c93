import { browserZoneName, formatSiteTime } from "~/services/time-zones/siteClock";

/** Milliseconds up to which a latency is good, and up to which it is tolerable. */
const LATENCY_LIMITS = { lan: [10, 50], wan: [60, 150] };

/** A path into the palette; none without a measurement. */
export function latencyColor(kind: "lan" | "wan", ms: number | undefined): string | undefined {
  if (!ms) return undefined;
  const [good, tolerable] = LATENCY_LIMITS[kind];
  if (ms <= good) return "ink.success";
  return ms <= tolerable ? "ink.warning" : "ink.error";
}

export const formatLatency = (ms: number | undefined) => (typeof ms === "number" ? String(Number(ms.toFixed(2))) : undefined);

/** Both speeds in the unit that suits the larger one. */
export function formatSpeeds(downloadMbps: string | undefined, uploadMbps: string | undefined) {
  const isGigabit = Math.max(Number(downloadMbps) || 0, Number(uploadMbps) || 0) >= 1000;
  function format(text: string | undefined) {
    const mbps = Number.parseFloat(text ?? "");
    if (Number.isNaN(mbps)) return undefined;
    return isGigabit ? (mbps / 1000).toFixed(2) : String(Math.round(mbps));
  }
  return { unit: isGigabit ? "Gbps" : "Mbps", download: format(downloadMbps), upload: format(uploadMbps) };
}

/** A location without a time zone still has its last test and its history; the time then names the viewer's zone. */
export function formatTestTime(time: string | undefined, siteZone: string | undefined) {
  const moment = Date.parse(time ?? "");
  // "Never" arrives as the year 1 or as 1970.
  if (!(moment > 0)) return undefined;
  return siteZone === undefined ? "…" : formatSiteTime(siteZone || browserZoneName(), moment);
}
