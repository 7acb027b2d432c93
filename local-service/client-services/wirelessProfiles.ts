/*
 * Holds the profiles and schedules of a world, and pauses or resumes a profile on request or when
 * a schedule comes due. storeSchedule plans one job on the world's clock; that job switches the
 * profile and plans the following one, so the chain keeps itself going. Both the current time and
 * the switching times are counted in minutes of the week, and their difference is the wait. Jobs
 * are not cancelled when a schedule is replaced or deleted: they check on running whether their
 * record is still the stored one.
 */
import { type ScheduleSettings, shownGroups, type WirelessSchedule } from "~/client-services/network-controls/schedules/WirelessSchedule";
import type { WirelessProfile } from "~/client-services/network-controls/wirelessProfiles";
import { WEEKDAYS } from "~/services/format/weekdays";
import { locationsOf } from "../records";
import { type World, worldState } from "../world";
import { recordHouseholdActivity } from "./householdActivity";

const MINUTE_MS = 60_000;
const DAY_MINUTES = 24 * 60;
const WEEK_MINUTES = 7 * DAY_MINUTES;

export type StoredProfile = WirelessProfile & { customerId: string };

/** Both by their id. */
export const profilesOf = worldState(() => new Map<string, StoredProfile>());
/**
 * A change has to put a new object here, because a planned job recognises its schedule by
 * identity.
 */
export const schedulesOf = worldState(() => new Map<string, WirelessSchedule>());

export const customerProfiles = (world: World, customerId: string | undefined) =>
  [...profilesOf(world).values()].filter((profile) => profile.customerId === customerId);

/**
 * Addresses are compared exactly, letter case included. The first match is enough, as the routes
 * keep a device to one profile of a customer.
 */
export const profileOfClient = (world: World, customerId: string | undefined, mac: string | undefined) =>
  customerProfiles(world, customerId).find(({ devices }) => devices.some(({ macAddress }) => macAddress === mac));

/**
 * Changes the given record in place and writes an entry at each location, even if the status was
 * the same before.
 */
export function setPaused(world: World, profile: StoredProfile, isPaused: boolean, by: string) {
  profile.status = isPaused ? "PAUSED" : "RESUMED";
  const display = `${by} ${isPaused ? "paused" : "resumed"} the profile "${profile.name}"`;
  for (const { locationId } of locationsOf(world, profile.customerId)) recordHouseholdActivity(world, locationId, display);
}

/**
 * Times are numbers read as hours and minutes: 2130 gives 21 * 60 + 30 = 1290.
 */
export const minutesOf = (time: number) => Math.floor(time / 100) * 60 + (time % 100);

/** Counted from Sunday midnight, by the clocks of that zone. */
function minuteOfWeek(now: number, timeZone: string) {
  // With "h23" midnight is written 00 and not 24. Dropping all but the digits turns "Monday 07:05"
  // into 0705, which minutesOf reads as 425.
  const text = new Date(now).toLocaleString("en-GB", { timeZone, weekday: "long", hour: "2-digit", minute: "2-digit", hourCycle: "h23" });
  const day = WEEKDAYS.findIndex((name) => text.toLowerCase().includes(name));
  return day * DAY_MINUTES + minutesOf(Number(text.replace(/\D/g, "")));
}

/** When in the week the schedule pauses and resumes. A resume time before the pause time belongs to the next day. */
function switchingTimes(schedule: ScheduleSettings) {
  return Object.values(shownGroups(schedule)).flatMap(({ isEnabled, days, pauseTime, resumeTime }) =>
    WEEKDAYS.flatMap((name, day) => {
      if (!isEnabled || !days[name]) return [];
      // A pause at 2100 on day 5 falls on minute 8460 and its resume at 0600 on 9000. For day 6
      // the resume is at 10,440, past the end of the week, and the remainder taken in
      // planNextSwitch brings it back to 360.
      const resumeDay = resumeTime < pauseTime ? day + 1 : day;
      return [
        { minute: day * DAY_MINUTES + minutesOf(pauseTime), pauses: true },
        { minute: resumeDay * DAY_MINUTES + minutesOf(resumeTime), pauses: false },
      ];
    }),
  );
}

function planNextSwitch(world: World, schedule: WirelessSchedule) {
  const now = world.clock.now();
  const current = minuteOfWeek(now, schedule.timezone);
  // A time already past counts towards next week: minute 50 seen from minute 100 is 10,030 minutes
  // away. A difference of 0 becomes a whole week, or a job that has just run would plan itself
  // again at once. When a pause and a resume fall on the same minute the pause sorts first, and
  // the resume is then a week away, so the pause holds.
  const [next] = switchingTimes(schedule)
    .map(({ minute, pauses }) => ({ pauses, inMinutes: (minute - current + WEEK_MINUTES) % WEEK_MINUTES || WEEK_MINUTES }))
    .sort((one, other) => one.inMinutes - other.inMinutes || Number(other.pauses) - Number(one.pauses));
  if (!next) return;

  // The part of the current minute that has passed is taken off, so the job runs as the minute
  // begins: 5 minutes planned at 20 seconds past is 280,000 ms.
  world.clock.after(next.inMinutes * MINUTE_MS - (now % MINUTE_MS), () => {
    const profile = profilesOf(world).get(schedule.wirelessProfileId);
    // A schedule that was changed is a new record, with a plan of its own.
    if (!profile || schedulesOf(world).get(schedule.wirelessScheduleId) !== schedule) return;
    setPaused(world, profile, next.pauses, `The schedule "${schedule.scheduleName}"`);
    planNextSwitch(world, schedule);
  });
}

/** Adds or replaces it. It first acts at its next pause or resume time. */
export function storeSchedule(world: World, schedule: WirelessSchedule) {
  schedulesOf(world).set(schedule.wirelessScheduleId, schedule);
  // A disabled schedule plans nothing, yet storing it still ends the plan of the record it
  // replaces.
  if (schedule.isEnabled) planNextSwitch(world, schedule);
}
