/*
 * Turns schedule entries into a week of quarter-hour cells and back, and tells which fixed
 * schedule a list of entries equals. Entries become cells in `weekOfSlots`; runs of active cells
 * become entries again in `slotsToScheduleItems`. The round trip loses detail, since times off the
 * quarter hour shrink to whole cells and days outside `WEEKDAYS` have no cells. `changedDays`
 * names the days that differ, so that `withDaysOf` can replace those and leave the other stored
 * entries untouched.
 */
import { WEEKDAYS } from "~/services/format/weekdays";

export type Weekday = (typeof WEEKDAYS)[number];

/** Times are "HH:mm"; `end` goes up to "24:00". A camera may know more days than the week has. */
export type EventScheduleItem = { day: string; start?: string; end?: string };

/** The quarter hour that begins at `time`. */
export type ScheduleSlot = { time: string; active: boolean };

export type WeekOfSlots = Record<Weekday, ScheduleSlot[]>;

export const SLOTS_IN_DAY = 96;

const twoDigits = (value: number) => String(value).padStart(2, "0");
const timeAt = (index: number) => `${twoDigits(Math.floor(index / 4))}:${twoDigits((index % 4) * 15)}`;

/**
 * Gives a fraction for a time off the quarter hour: "08:10" is 32.67, "24:00" is 96. A missing
 * time gives NaN, which fails every comparison, so its entry fills no cell.
 */
function slotIndexOf(time = "") {
  const [hours, minutes] = time.split(":").map(Number);
  return hours * 4 + minutes / 15;
}

/**
 * A cell is active only if a single entry covers it whole: 08:10 to 09:05 spans 32.67 to 36.33, so
 * cells 33 to 35 are active, 08:15 to 09:00.
 */
export function scheduleItemsToSlots(itemsOfDay: EventScheduleItem[]): ScheduleSlot[] {
  return Array.from({ length: SLOTS_IN_DAY }, (_, index) => ({
    time: timeAt(index),
    active: itemsOfDay.some(({ start, end }) => slotIndexOf(start) <= index && index + 1 <= slotIndexOf(end)),
  }));
}

export function weekOfSlots(items: EventScheduleItem[]) {
  return Object.fromEntries(WEEKDAYS.map((day) => [day, scheduleItemsToSlots(items.filter((item) => item.day === day))])) as WeekOfSlots;
}

export function activeSlotRuns(slots: ScheduleSlot[]): [first: ScheduleSlot, last: ScheduleSlot][] {
  const runs: [ScheduleSlot, ScheduleSlot][] = [];
  slots.slice(0, SLOTS_IN_DAY).forEach((slot, index) => {
    if (!slot.active) return;
    // An active left neighbour has already opened a run, so there is one to extend. The first cell
    // has no neighbour and opens its own.
    if (slots[index - 1]?.active) runs[runs.length - 1][1] = slot;
    else runs.push([slot, slot]);
  });
  return runs;
}

/** A period ends with the end of its last quarter hour. */
export function activePeriods(slots: ScheduleSlot[]) {
  // A last cell of "23:45" has index 95, and 96 is written "24:00", not "00:00".
  return activeSlotRuns(slots).map(([first, last]) => ({ start: first.time, end: timeAt(slotIndexOf(last.time) + 1) }));
}

/** The days whose cells are no longer as the `original` entries gave them. */
export function changedDays(week: WeekOfSlots, original: EventScheduleItem[]): string[] {
  const before = weekOfSlots(original);
  return WEEKDAYS.filter((day) => before[day].some(({ active }, index) => active !== week[day][index].active));
}

const placeInWeek = ({ day }: EventScheduleItem) => WEEKDAYS.indexOf(day as Weekday);

/** The `stored` entries, but those of the `days` as `items` has them. */
export function withDaysOf(items: EventScheduleItem[], days: string[], stored: EventScheduleItem[]) {
  const isChanged = ({ day }: EventScheduleItem) => days.includes(day);
  // Days outside the week have place -1 and come first. The sort is stable, so entries of one day
  // keep their order.
  return [...stored.filter((item) => !isChanged(item)), ...items.filter(isChanged)].sort((a, b) => placeInWeek(a) - placeInWeek(b));
}

export function slotsToScheduleItems(week: WeekOfSlots): EventScheduleItem[] {
  return WEEKDAYS.flatMap((day) => activePeriods(week[day]).map((period) => ({ day, ...period })));
}

const onDays = (days: readonly Weekday[], start = "00:00", end = "24:00") => days.map((day) => ({ day, start, end }));
const WORKING_DAYS = WEEKDAYS.slice(1, 6);

export const FIXED_SCHEDULES = {
  always: onDays(WEEKDAYS),
  weekdays: onDays(WORKING_DAYS),
  weekends: onDays(["sunday", "saturday"]),
  work: onDays(WORKING_DAYS, "08:00", "17:00"),
};

export type SchedulePreset = keyof typeof FIXED_SCHEDULES | "custom";

export const SCHEDULE_CHOICES: { value: SchedulePreset; label: string }[] = [
  { value: "always", label: "Always On (24x7)" },
  { value: "weekdays", label: "Weekdays" },
  { value: "weekends", label: "Weekends" },
  { value: "work", label: "Business Hours (8AM - 5PM)" },
  { value: "custom", label: "Custom" },
];

/**
 * Sorting makes the order of entries irrelevant, but a day split in two doesn't match its
 * undivided form.
 */
const fingerprint = (items: EventScheduleItem[]) => String(items.map(({ day, start, end }) => `${day} ${start} ${end}`).sort());

export function schedulePresetOf(items: EventScheduleItem[]): SchedulePreset {
  const match = Object.entries(FIXED_SCHEDULES).find(([, fixed]) => fingerprint(fixed) === fingerprint(items));
  return (match?.[0] as SchedulePreset | undefined) ?? "custom";
}
