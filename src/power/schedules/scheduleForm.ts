import { parseWallTime, type WallTime } from "~/services/time-zones/siteClock";
import { formatTimeOfDay, MINUTES_PER_DAY, parseTimeOfDay } from "~/ui/older/fields/timeOfDay";
import { type OutletConfig, outletName, withNamed } from "../outlets/outlet";
import { type OutletAction, type OutletSchedule, SCHEDULE_DATE_FORMAT, type ScheduleFields, scheduleMoment } from "./outletSchedule";

type OutletOption = { id: string; label: string; value: string };

export type ScheduleFormValues = {
  name: string;
  action: OutletAction;
  targets: OutletOption[];
  recurring: "true" | "false";
  days: string[];
  /** Absent until the picker has been shown, unless the schedule runs once. */
  date?: WallTime | null;
  time: string;
};

const NEW_SCHEDULE: ScheduleFields = { name: "", action: "TURN_OFF", targets: [], recurring: true, time: "12:00" };

export const outletOptions = (outlets: OutletConfig[]): OutletOption[] =>
  outlets.map((outlet) => ({ id: `Outlet-${outlet.number}`, label: outletName(outlet), value: String(outlet.number) }));

/** Every half hour, and the schedule's own time where that lies between. */
export function timeOptions(ownTime = "") {
  const halfHours = Array.from({ length: MINUTES_PER_DAY / 30 }, (_, step) => step * 30);
  const times = new Set([...halfHours, parseTimeOfDay(ownTime) ?? 0]);
  const twoDigits = (number: number) => String(number).padStart(2, "0");
  return [...times]
    .sort((one, other) => one - other)
    .map((minutes) => ({ value: `${twoDigits(Math.floor(minutes / 60))}:${twoDigits(minutes % 60)}`, label: formatTimeOfDay(minutes) }));
}

/** `now` is what the unit's clock shows. */
export function toFormValues(
  outlets: OutletConfig[],
  now: WallTime,
  schedule: OutletSchedule | ScheduleFields = NEW_SCHEDULE,
): ScheduleFormValues {
  const { name, action, targets, recurring, days, date } = schedule;
  const time = schedule.time?.slice(0, 5) ?? "";
  return {
    name,
    action,
    targets: outletOptions(withNamed(outlets, targets).filter(({ number }) => targets.includes(number))),
    recurring: recurring ? "true" : "false",
    // The row of days is never empty.
    days: (days?.length ? days : [now.day() + 1]).map(String),
    // Null, since the picker offers today in place of nothing: a schedule that runs once and has no date would then get one.
    date: date ? parseWallTime(date, SCHEDULE_DATE_FORMAT) : recurring ? undefined : null,
    time: timeOptions(time).some(({ value }) => value === time) ? time : "",
  };
}

export function toScheduleFields({ name, action, targets, recurring, days, date, time }: ScheduleFormValues): ScheduleFields {
  return {
    name,
    action,
    targets: targets.map(({ value }) => Number(value)),
    recurring: recurring === "true",
    days: recurring === "true" ? days.map(Number) : [],
    ...(date?.isValid() && { date: date.format(SCHEDULE_DATE_FORMAT) }),
    time,
  };
}

/** The unit would never carry it out. */
export const hasPassed = ({ recurring, date, time }: ScheduleFormValues, now: WallTime) =>
  recurring === "false" && Boolean(date) && scheduleMoment(date?.format(SCHEDULE_DATE_FORMAT) ?? "", time).isBefore(now);
