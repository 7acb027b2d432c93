/*
 * Translates between the channel optimization schedule of the service and the flat values of the
 * admin form. `toScheduleValues` fills the form and `toSchedule` goes back, but the form holds a
 * single hour and a single day of the month, so the round trip loses detail. `editedSchedule`
 * makes up for that by laying only the edited parts over the stored schedule.
 */
import { WEEKDAYS } from "~/services/format/weekdays";
import { getChangedValues } from "~/ui/form/changedValues";

/** `times` are hours of the day. */
type ChannelOptimizationRunInfo = { enabled: boolean; times: number[]; days: Record<string, boolean> };

export type OptimizationSchedule = { enabled: boolean; monthDays?: number[]; runInfo: ChannelOptimizationRunInfo };

/** As the service answers it. A site without a schedule has no `runInfo`. */
export type StoredSchedule = Partial<Omit<OptimizationSchedule, "runInfo">> & { runInfo?: Partial<ChannelOptimizationRunInfo> };

export type ScheduleValues = {
  autoOptimizeChannels: boolean;
  channelOptFrequency: "daily" | "weekly" | "monthly";
  channelOptDays: string[];
  channelOptMonthlyDay: string;
  channelOptTime: string;
};

const DEFAULT_HOUR = 3;

export function toScheduleValues({ enabled = false, monthDays, runInfo }: StoredSchedule = {}): ScheduleValues {
  const days = WEEKDAYS.filter((day) => runInfo?.days?.[day]);
  // A stored set of days that lacks at least one weekday counts as weekly: only Monday gives
  // "weekly" with ["monday"], all weekdays give "daily". Any `monthDays` entry outranks both, so
  // [15, 20] shows as "monthly" on day "15".
  const isWeekly = runInfo?.days && days.length < WEEKDAYS.length;
  const byDays = isWeekly ? "weekly" : "daily";
  return {
    autoOptimizeChannels: enabled,
    channelOptFrequency: monthDays?.length ? "monthly" : byDays,
    channelOptDays: isWeekly ? days : ["sunday"],
    channelOptMonthlyDay: String(monthDays?.at(0) ?? 1),
    channelOptTime: String(runInfo?.times?.at(0) ?? DEFAULT_HOUR),
  };
}

export function toSchedule(values: ScheduleValues): OptimizationSchedule {
  const { autoOptimizeChannels: enabled, channelOptFrequency: frequency, channelOptMonthlyDay: monthDay } = values;
  // Daily and monthly schedules mark every weekday as true, which is also what lets a daily one be
  // read back as daily.
  const days = Object.fromEntries(WEEKDAYS.map((day) => [day, frequency !== "weekly" || values.channelOptDays.includes(day)]));
  return {
    enabled,
    monthDays: frequency === "monthly" && monthDay ? [Number.parseInt(monthDay, 10)] : undefined,
    runInfo: { enabled, times: [Number(values.channelOptTime)], days },
  };
}

/** What was edited, over what the service has: the form shows only one of several times or days of the month. Nothing without an edit. */
export function editedSchedule(fresh: StoredSchedule, shown: ScheduleValues, values: ScheduleValues): OptimizationSchedule | undefined {
  const chosen = toSchedule(values);
  const edited = getChangedValues(chosen, toSchedule(shown));
  if (Object.keys(edited).length === 0) return undefined;
  // Later spreads win: form values fill the gaps, stored days replace them, and edited days come
  // last. The nested objects are merged by hand because `Object.assign` would replace `runInfo`
  // whole. Stored times [3, 15] thus survive an edit that touches only the days.
  const days = { ...chosen.runInfo.days, ...fresh.runInfo?.days, ...edited.runInfo?.days };
  return Object.assign(chosen, fresh, edited, { runInfo: { ...chosen.runInfo, ...fresh.runInfo, ...edited.runInfo, days } });
}
