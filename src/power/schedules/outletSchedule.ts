import { parseWallTime } from "~/services/time-zones/siteClock";
import { getChangedValues } from "~/ui/form/changedValues";

export const outletActions = [
  { value: "TURN_OFF", label: "Turn Off" },
  { value: "TURN_ON", label: "Turn On" },
  { value: "RESET", label: "Reset" },
] as const;

export type OutletAction = (typeof outletActions)[number]["value"];

/** Date and time are the unit's own; no zone is stored. */
export type OutletSchedule = {
  name: string;
  action: OutletAction;
  /** Outlet numbers. */
  targets: number[];
  /** Every week on `days`, else once on `date`. */
  recurring: boolean;
  /** 1 is Sunday. */
  days?: number[];
  date?: string;
  /** Some units tell the seconds too. */
  time?: string;
  enabled: boolean;
};

/** That a unit holds. */
export const MOST_SCHEDULES = 16;

export const SCHEDULE_DATE_FORMAT = "YYYY/MM/DD";
export const SCHEDULE_TIME_FORMAT = "HH:mm";

/** When a schedule is due by the unit's clock, and invalid where date or time are. */
export const scheduleMoment = (date = "", time = "") =>
  parseWallTime(`${date} ${time.slice(0, 5)}`, `${SCHEDULE_DATE_FORMAT} ${SCHEDULE_TIME_FORMAT}`);

export const weekdays = ["Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"].map((name, index) => ({
  day: index + 1,
  name,
}));

/** A schedule as the user saw it. It has no id, and by the time of a write its position may be another's. */
export type SeenSchedule = { schedule: OutletSchedule; position: number };

export type ScheduleToggle = SeenSchedule & { enabled: boolean };

export class ScheduleChangedError extends Error {
  constructor() {
    super("This schedule has been changed or deleted in the meantime.");
  }
}

/** What makes a schedule itself, enabled or not. */
export const scheduleKey = ({ name, action, targets, recurring, days, date, time }: OutletSchedule) =>
  JSON.stringify([name, action, targets, recurring, days, date, time]);

/** Where the schedule stands now, enabled or not; -1 when it has been changed or deleted. */
export function findSchedule(list: OutletSchedule[], { schedule, position }: SeenSchedule) {
  const isIt = (entry?: OutletSchedule) => entry !== undefined && scheduleKey(entry) === scheduleKey(schedule);
  return isIt(list[position]) ? position : list.findIndex(isIt);
}

function demandSchedule(list: OutletSchedule[], seen: SeenSchedule) {
  const position = findSchedule(list, seen);
  if (position < 0) throw new ScheduleChangedError();
  return position;
}

function withChange(list: OutletSchedule[], seen: SeenSchedule, fields: Partial<OutletSchedule>) {
  const position = demandSchedule(list, seen);
  return list.with(position, { ...list[position], ...fields });
}

export type ScheduleFields = Omit<OutletSchedule, "enabled">;

/** `shown` is what its form started from. */
export type EditedSchedule = SeenSchedule & { shown: ScheduleFields };

/** The list with a new schedule, or an edited one, of which only what was edited changes. Once or every week, it needs other fields. */
export function withSaved(list: OutletSchedule[], entered: ScheduleFields, edited?: EditedSchedule) {
  if (!edited) return [...list, { ...entered, enabled: true }];
  const isOtherKind = entered.recurring !== edited.shown.recurring;
  return withChange(list, edited, isOtherKind ? entered : (getChangedValues(entered, edited.shown) as Partial<ScheduleFields>));
}

export function without(list: OutletSchedule[], seen: SeenSchedule[]) {
  const positions = seen.map((one) => demandSchedule(list, one));
  return list.filter((_, position) => !positions.includes(position));
}

export function withToggles(list: OutletSchedule[], toggles: ScheduleToggle[]) {
  return toggles.reduce((toggled, toggle) => withChange(toggled, toggle, { enabled: toggle.enabled }), list);
}

/** For drawing: a toggle whose schedule has gone is passed over. */
export function showToggles(list: OutletSchedule[], toggles: ScheduleToggle[]) {
  const applicable = toggles.filter((toggle) => findSchedule(list, toggle) >= 0);
  return withToggles(list, applicable);
}
