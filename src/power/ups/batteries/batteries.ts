import dayjs from "dayjs";
import type { DeviceFacts } from "~/services/devices/deviceDetails";
import { browserWallTime } from "~/services/time-zones/siteClock";
import type { BatteryPack } from "./batteryPacks.slice";

export const INTERNAL_BATTERY_ID = 0;
const OLD_MONTHS = 23;
const REALLY_OLD_MONTHS = 35;

type Counters = Pick<DeviceFacts, "batteryTimeHours" | "powerFailCount" | "totalDcTimeMinutes" | "upsTimeHours">;

export type Battery = BatteryPack & Omit<Counters, "batteryTimeHours">;

export const hoursAgo = (hours: number) => dayjs().subtract(hours, "hour").toISOString();

/** The internal batteries, whose age and counters are in the unit's record, and then the extended packs. */
export function batteryList(packs: BatteryPack[], unit: Counters): Battery[] {
  const { batteryTimeHours, powerFailCount, totalDcTimeMinutes, upsTimeHours } = unit;
  const internal = { id: INTERNAL_BATTERY_ID, ...packs.find(({ id }) => id === INTERNAL_BATTERY_ID) };
  if (batteryTimeHours) internal.dateAdded = Number.isFinite(batteryTimeHours) ? hoursAgo(batteryTimeHours) : "";
  return [{ ...internal, powerFailCount, totalDcTimeMinutes, upsTimeHours }, ...packs.filter(({ id }) => id > INTERNAL_BATTERY_ID)];
}

/** Furthest east a new day begins this long before it does in UTC. */
const EARLIEST_DAY_HOURS = 14;

/** A unit whose clock was never set reports a date of 2003 or before. Users enter their own day, which may not have begun in UTC. */
export function isValidInstallDate(date: string | undefined): date is string {
  return Boolean(date) && dayjs(date).year() > 2003 && !dayjs(date).isAfter(dayjs().add(EARLIEST_DAY_HOURS, "hour"));
}

/** The moment, from which the age counts. A pack's install date is shown by its day in UTC, which has to be the user's own. */
export function replacedNow(id: number) {
  const [now, userDay] = [dayjs.utc(), browserWallTime()];
  if (id === INTERNAL_BATTERY_ID || now.isSame(userDay, "day")) return now.toISOString();
  return (now.isAfter(userDay) ? userDay.endOf("day") : userDay.startOf("day")).toISOString();
}

export function ageWarning(dateAdded: string) {
  const months = dayjs().diff(dateAdded, "month");
  if (months < OLD_MONTHS) return undefined;
  return months >= REALLY_OLD_MONTHS
    ? ({ color: "error", text: `Batteries have been in service for ${months} months, we strongly recommend they be replaced.` } as const)
    : ({ color: "warning", text: `Batteries have been in service for ${months} months and may need to be replaced soon.` } as const);
}
