import dayjs from "dayjs";
import type { WallTime } from "~/services/time-zones/siteClock";

// Cameras know no time-zone names. They keep a POSIX rule: "EST5EDT,M3.2.0,M11.1.0" is five hours behind UTC, and one
// hour less from the second Sunday of March to the first one of November.

const MINUTE_MS = 60_000;
const DAY_MS = 86_400_000;

const RULE =
  /^(?:[a-z]+|<[^>]+>)(?<standard>[+-]?[\d:]+)(?:(?:[a-z]+|<[^>]+>)(?<summer>[+-]?[\d:]+)?,(?<start>[JM\d.]+)(?:\/(?<startTime>-?[\d:]+))?,(?<end>[JM\d.]+)(?:\/(?<endTime>-?[\d:]+))?)?$/i;

/** "-3:30" is -210. */
function minutesOf(text: string) {
  const [hours, minutes = 0] = text.replace(/^[+-]/, "").split(":").map(Number);
  return (text.startsWith("-") ? -1 : 1) * (hours * 60 + minutes);
}

/** The day on which clocks change, as midnight in UTC: "M3.2.0" the second Sunday of March, "J80" the 80th day without February 29th. */
function changeDay(year: number, day: string) {
  if (!day.startsWith("M")) {
    const isLeapYear = new Date(Date.UTC(year, 1, 29)).getUTCMonth() === 1;
    const number = day.startsWith("J") ? Number(day.slice(1)) - 1 : Number(day);
    return Date.UTC(year, 0, 1) + (number + Number(day.startsWith("J") && isLeapYear && number >= 59)) * DAY_MS;
  }
  const [month, week, weekday] = day.slice(1).split(".").map(Number);
  const first = new Date(Date.UTC(year, month - 1, 1));
  const date = 1 + ((weekday - first.getUTCDay() + 7) % 7) + (week - 1) * 7;
  // The fifth week means the last one, which may be the fourth.
  const exists = new Date(Date.UTC(year, month - 1, date)).getUTCMonth() === month - 1;
  return Date.UTC(year, month - 1, exists ? date : date - 7);
}

/** Daylight saving included. Nothing for a text that is no rule. */
export function minutesWestBy(rule: string, moment: number): number | undefined {
  const { standard, summer, start, startTime = "2", end, endTime = "2" } = RULE.exec(rule)?.groups ?? {};
  if (!standard) return undefined;
  const standardWest = minutesOf(standard);
  if (!start) return standardWest;
  const summerWest = summer ? minutesOf(summer) : standardWest - 60;
  const year = new Date(moment - standardWest * MINUTE_MS).getUTCFullYear();
  const startsAt = changeDay(year, start) + (minutesOf(startTime) + standardWest) * MINUTE_MS;
  const endsAt = changeDay(year, end) + (minutesOf(endTime) + summerWest) * MINUTE_MS;
  // South of the equator summer lasts over the new year.
  const isSummer = startsAt < endsAt ? moment >= startsAt && moment < endsAt : moment >= startsAt || moment < endsAt;
  return isSummer ? summerWest : standardWest;
}

/** What a camera with this rule shows at `moment`. */
export function wallTimeBy(rule: string, moment: number = Date.now()): WallTime | undefined {
  const minutesWest = minutesWestBy(rule, moment);
  return minutesWest === undefined ? undefined : dayjs.utc(moment - minutesWest * MINUTE_MS);
}

/** When a camera with this rule shows `time`; a text that is no rule counts as UTC. */
export function momentBy(rule: string, time: WallTime) {
  const momentIn = (minutesWest = 0) => time.valueOf() + minutesWest * MINUTE_MS;
  return momentIn(minutesWestBy(rule, momentIn(minutesWestBy(rule, time.valueOf()))));
}
