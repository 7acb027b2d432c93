import dayjs, { type Dayjs } from "dayjs";
import { type OutletSchedule, SCHEDULE_DATE_FORMAT, weekdays } from "../outletSchedule";

// Every moment here is what the unit's own clock shows, held as if it were the browser's local time.

/** "2024-05-01T19:05:00-04:00" without its offset. */
export function unitMoment(currentTime: string) {
  const moment = dayjs(currentTime.match(/^\d{4}-\d\d-\d\dT\d\d:\d\d(:\d\d)?/)?.[0] ?? null);
  if (!moment.isValid()) throw new Error("The unit has no valid time");
  return moment;
}

/** A schedule without a date is taken to be on `today`. */
export const scheduleMoment = ({ date, time }: OutletSchedule, today: Dayjs) =>
  dayjs(`${date || today.format(SCHEDULE_DATE_FORMAT)} ${time}`);

export const nextHalfHour = (now: Dayjs) => now.startOf("hour").add(now.minute() < 30 ? 30 : 60, "minute");

/** "Monday, Friday, 7:30 PM" or "May 01, 2024 at 7:30 PM". */
export function describeOccurrence(schedule: OutletSchedule) {
  const moment = scheduleMoment(schedule, dayjs());
  if (!moment.isValid()) return "";
  if (!schedule.recurring) return moment.format("MMMM DD, YYYY [at] h:mm A");
  return [...(schedule.days ?? []).map((day) => weekdays[day - 1]?.name), moment.format("h:mm A")].join(", ");
}
