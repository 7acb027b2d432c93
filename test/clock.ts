import { onTestFinished, vi } from "vitest";
import { controlTime } from "./render";

/** Moves the browser to another time zone for the rest of the test. Call it before drawing. */
export function setBrowserZone(zoneName: string) {
  const ownZone = process.env.TZ;
  process.env.TZ = zoneName;
  onTestFinished(() => {
    if (ownZone === undefined) delete process.env.TZ;
    else process.env.TZ = ownZone;
  });
}

const winter = "2026-01-14T17:10:00Z";
const summer = "2026-07-15T17:10:00Z";
// The nights when clocks change in New York, and on Lord Howe.
const NIGHTS = ["2026-03-08T06:40:00Z", "2026-11-01T05:40:00Z"];
const SOUTHERN_NIGHTS = ["2026-10-03T15:10:00Z", "2026-04-04T14:40:00Z"];

/** Where users sit, in winter, summer and both nights when clocks change. Theirs never show `skipped`; Kolkata's skip nothing. */
export const browserClocks = [
  ...[winter, summer, ...NIGHTS].map((now) => ({ zone: "America/New_York", now, skipped: "2027-03-14 02:15" })),
  ...[winter, summer, ...NIGHTS].map((now) => ({ zone: "Asia/Kolkata", now, skipped: "2027-03-14 02:15" })),
  ...[winter, summer, ...SOUTHERN_NIGHTS].map((now) => ({ zone: "Australia/Lord_Howe", now, skipped: "2027-10-03 02:15" })),
];

/** The browser's zone and the time, which the local service shares. It runs on, and `passTime` moves it. */
export function setBrowserClock({ zone, now }: { zone: string; now: string }) {
  setBrowserZone(zone);
  controlTime();
  vi.setSystemTime(new Date(now));
}
