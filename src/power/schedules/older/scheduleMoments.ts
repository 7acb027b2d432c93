import type { WallTime } from "~/services/time-zones/siteClock";
import { type OutletSchedule, SCHEDULE_DATE_FORMAT, scheduleMoment, weekdays } from "../outletSchedule";

const nextHalfHour = (now: WallTime) => now.startOf("hour").add(now.minute() < 30 ? 30 : 60, "minute");

/** What the pickers start from. */
export function firstMoment(now: WallTime, schedule?: OutletSchedule) {
  const stored = schedule && scheduleMoment(schedule.date || now.format(SCHEDULE_DATE_FORMAT), schedule.time);
  return stored?.isValid() ? stored : nextHalfHour(now);
}

/** "Monday, Friday, 7:30 PM" or "May 01, 2024 at 7:30 PM". */
export function describeOccurrence(schedule: OutletSchedule) {
  // A repeated schedule needs no date; any will do to word its time.
  const moment = scheduleMoment(schedule.recurring ? "2000/01/01" : schedule.date, schedule.time);
  if (!moment.isValid()) return "";
  if (!schedule.recurring) return moment.format("MMMM DD, YYYY [at] h:mm A");
  return [...(schedule.days ?? []).map((day) => weekdays[day - 1]?.name), moment.format("h:mm A")].join(", ");
}
