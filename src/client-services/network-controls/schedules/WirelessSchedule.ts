import { WEEKDAYS } from "~/services/format/weekdays";
import { parseWallTime, type WallTime } from "~/services/time-zones/siteClock";

export type DayChoice = Partial<Record<(typeof WEEKDAYS)[number], boolean>>;

export type WirelessScheduleGroup = {
  isEnabled: boolean;
  days: DayChoice;
  /** Hours times 100 plus minutes: 30 is 00:30, 2330 is 23:30. */
  pauseTime: number;
  resumeTime: number;
  /** As the service words the times. A new group has neither. */
  pauseTimeDisplay?: string;
  resumeTimeDisplay?: string;
};

/** What is written of a schedule, always whole. */
export type ScheduleSettings = {
  scheduleName: string;
  isEnabled: boolean;
  timezone: string;
  weekdays?: Partial<WirelessScheduleGroup>;
  weekends?: Partial<WirelessScheduleGroup>;
};

export type WirelessSchedule = ScheduleSettings & { wirelessScheduleId: string; wirelessProfileId: string };

export type ScheduleList = { items: WirelessSchedule[]; limit: number; totalCount: number };

export const isLimitReached = ({ limit, totalCount }: ScheduleList) => totalCount >= limit;

export function withoutSchedule(list: ScheduleList, wirelessScheduleId: string): ScheduleList {
  const items = list.items.filter((schedule) => schedule.wirelessScheduleId !== wirelessScheduleId);
  return { ...list, items, totalCount: list.totalCount - (list.items.length - items.length) };
}

export function settingsOf({ scheduleName, isEnabled, timezone, weekdays, weekends }: ScheduleSettings): ScheduleSettings {
  return { scheduleName: scheduleName ?? "", isEnabled, timezone, weekdays, weekends };
}

export const dayChoice = (...chosen: (keyof DayChoice)[]) =>
  Object.fromEntries(WEEKDAYS.map((day) => [day, chosen.includes(day)])) as DayChoice;

/** Overnight. */
const usualGroups: Record<"weekdays" | "weekends", WirelessScheduleGroup> = {
  weekdays: { isEnabled: true, days: dayChoice("monday", "tuesday", "wednesday", "thursday", "friday"), pauseTime: 2100, resumeTime: 700 },
  weekends: { isEnabled: true, days: dayChoice("saturday", "sunday"), pauseTime: 2200, resumeTime: 800 },
};

/** The editor fills in the time zone. */
export const defaultSchedule: ScheduleSettings = { scheduleName: "", isEnabled: true, timezone: "", ...usualGroups };

/** Midnight is 0, which the service may leave out. */
const withMidnight = (group: Partial<WirelessScheduleGroup> = {}) =>
  "pauseTime" in group || "resumeTime" in group ? { pauseTime: 0, resumeTime: 0, ...group } : group;

/** Both groups as the editor shows them. One that the service leaves out is off, and has the usual days and times to start from. */
export const shownGroups = ({ weekdays, weekends }: ScheduleSettings): typeof usualGroups => ({
  weekdays: { ...usualGroups.weekdays, isEnabled: false, ...withMidnight(weekdays) },
  weekends: { ...usualGroups.weekends, isEnabled: false, ...withMidnight(weekends) },
});

export function sharesDays(schedule: ScheduleSettings) {
  const { weekdays, weekends } = shownGroups(schedule);
  return weekdays.isEnabled && weekends.isEnabled && WEEKDAYS.some((day) => weekdays.days[day] && weekends.days[day]);
}

export const hasEqualTimes = ({ pauseTime, resumeTime }: WirelessScheduleGroup) => pauseTime === resumeTime;

export function isValidSchedule(schedule: ScheduleSettings) {
  const groups = Object.values(shownGroups(schedule));
  return groups.some((group) => group.isEnabled) && !groups.some(hasEqualTimes) && !sharesDays(schedule);
}

export const toWallTime = (time: number) => parseWallTime(String(time).padStart(4, "0"), "HHmm");

export const fromWallTime = (time: WallTime) => time.hour() * 100 + time.minute();

/** The name of a schedule's switch in the profile editor's form. */
export const enabledField = ({ wirelessScheduleId }: WirelessSchedule) => `${wirelessScheduleId}-enabledStatus`;
