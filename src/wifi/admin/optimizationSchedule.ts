import { WEEKDAYS } from "~/services/format/weekdays";

/** `times` are hours of the day. */
type ChannelOptimizationRunInfo = { enabled: boolean; times: number[]; days: Record<string, boolean> };

export type OptimizationSchedule = { enabled: boolean; monthDays?: number[]; runInfo: ChannelOptimizationRunInfo };

export type ScheduleValues = {
  autoOptimizeChannels: boolean;
  channelOptFrequency: "daily" | "weekly" | "monthly";
  channelOptDays: string[];
  channelOptMonthlyDay: string;
  channelOptTime: string;
};

const DEFAULT_HOUR = 3;

export function toScheduleValues({ enabled = false, monthDays, runInfo }: Partial<OptimizationSchedule> = {}): ScheduleValues {
  const days = WEEKDAYS.filter((day) => runInfo?.days[day]);
  const isWeekly = runInfo && days.length < WEEKDAYS.length;
  const byDays = isWeekly ? "weekly" : "daily";
  return {
    autoOptimizeChannels: enabled,
    channelOptFrequency: monthDays?.length ? "monthly" : byDays,
    channelOptDays: isWeekly ? days : ["sunday"],
    channelOptMonthlyDay: String(monthDays?.at(0) ?? 1),
    channelOptTime: String(runInfo?.times.at(0) ?? DEFAULT_HOUR),
  };
}

export function toSchedule(values: ScheduleValues): OptimizationSchedule {
  const { autoOptimizeChannels: enabled, channelOptFrequency: frequency, channelOptMonthlyDay: monthDay } = values;
  const days = Object.fromEntries(WEEKDAYS.map((day) => [day, frequency !== "weekly" || values.channelOptDays.includes(day)]));
  return {
    enabled,
    monthDays: frequency === "monthly" && monthDay ? [Number.parseInt(monthDay, 10)] : undefined,
    runInfo: { enabled, times: [Number(values.channelOptTime)], days },
  };
}
