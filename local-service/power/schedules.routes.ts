/*
 * Keeps the outlet schedules of each unit, runs those that are due at each full minute and lets a
 * caller read or replace the list. Timer and list are separate states: making the list starts the
 * timer, and the timer fetches the list afresh each minute, so a replaced one takes effect without
 * a restart. A new list is stored only if every schedule is whole and no two coincide, judged by
 * the same runsOn that the timer uses.
 */
import type { OutletSchedule } from "~/power/schedules/outletSchedule";
import { ok, Refusal, type Routes } from "../answers";
import { deviceTime } from "../devices/timeSettings.routes";
import { ownDevice, reachableDevice } from "../records";
import { stateById, type World } from "../world";
import { canReset, canSwitch, outletsOf, resetOutlet, switchTo } from "./outlets";

const MINUTE_MS = 60_000;

const SAMPLES: OutletSchedule[] = [
  { name: "Weekly camera restart", action: "RESET", targets: [5], recurring: true, days: [1], time: "04:00", enabled: true },
  { name: "Quiet nights", action: "TURN_OFF", targets: [3, 4], recurring: true, days: [2, 3, 4, 5, 6], time: "22:30", enabled: false },
];

export const schedulesOf = stateById((deviceId, world): { schedules: OutletSchedule[] } => {
  // Called just for its effect, which is to have the timer running once a list exists.
  clockOf(world, deviceId);
  // The samples are copied so that units do not share the same schedule objects.
  return { schedules: structuredClone(SAMPLES) };
});

/** Carries out what is due each minute. It outlasts a reset and a restore, which put other schedules in their place. */
const clockOf = stateById((deviceId, world) => {
  function awaitNextMinute() {
    // Waits for the rest of the current minute: 20 seconds past it, that is 60,000 - 20,000 =
    // 40,000 ms. Exactly on the minute it waits a full one, so nothing runs twice.
    world.clock.after(MINUTE_MS - (world.clock.now() % MINUTE_MS), () => {
      // Slashes bring the date into the YYYY/MM/DD form of one-off schedules, ready for the plain
      // comparison in runsOn.
      const [date, time] = deviceTime(world, deviceId).replaceAll("-", "/").split("T");
      const { schedules } = schedulesOf(world, deviceId);
      const due = schedules.filter(
        (schedule) => schedule.enabled && schedule.time && time.startsWith(schedule.time) && runsOn(schedule, date),
      );
      for (const schedule of due) carryOut(world, deviceId, schedule);
      awaitNextMinute();
    });
  }

  awaitNextMinute();
  return {};
}, "cloud");

function runsOn({ recurring, days = [], date }: OutletSchedule, day = "") {
  // getDay() counts from 0 for Sunday while schedules count from 1, so Monday is 2. The slashes
  // matter here too: a date-only text with dashes would be read as UTC and could land on the
  // neighbouring day.
  return recurring ? days.includes(new Date(day).getDay() + 1) : date === day;
}

function carryOut(world: World, deviceId: string, { action, targets }: OutletSchedule) {
  // Outlets whose mode or state forbids the action are skipped without an error.
  for (const outlet of outletsOf(world, deviceId).filter(({ config }) => targets.includes(config.number))) {
    if (action === "RESET" && canReset(outlet)) resetOutlet(world, outlet);
    if (action !== "RESET" && canSwitch(outlet)) switchTo(outlet, action === "TURN_ON");
  }
}

function coincide(one: OutletSchedule, other: OutletSchedule) {
  if (one.time !== other.time) return false;
  // A one-off schedule clashes if the other runs on its date, whichever kind the other is. Two
  // recurring ones clash on a shared day: [1, 2] and [2, 3] meet on 2. Targets and the enabled
  // flag play no part.
  if (!one.recurring) return runsOn(other, one.date);
  return other.recurring ? one.days?.some((day) => other.days?.includes(day)) : runsOn(one, other.date);
}

/**
 * A recurring schedule needs at least one day from 1 to 7, a one-off needs a date instead. Seconds
 * may be given only as ":00", since the timer works in whole minutes.
 */
function isWhole({ name, action, targets, recurring, days, date = "", time = "", enabled }: OutletSchedule, outletCount: number) {
  return (
    /^.{1,64}$/.test(name ?? "") &&
    ["TURN_OFF", "TURN_ON", "RESET"].includes(action) &&
    targets?.length > 0 &&
    targets.every((number) => Number.isInteger(number) && number >= 1 && number <= outletCount) &&
    [recurring, enabled].every((flag) => typeof flag === "boolean") &&
    (recurring ? days?.length && days.every((day) => Number.isInteger(day) && day >= 1 && day <= 7) : /^\d{4}\/\d\d\/\d\d$/.test(date)) &&
    /^([01]\d|2[0-3]):[0-5]\d(:00)?$/.test(time)
  );
}

export default function scheduleRoutes(routes: Routes, world: World) {
  // The service keeps the list, so it can be read while the unit is away.
  routes.get("/v1/voltaro/schedules", (call) => ok(call, schedulesOf(world, ownDevice(call, world, call.req.query("deviceId")).deviceId)));

  routes.put("/v1/voltaro/schedules", async (call) => {
    const { deviceId, schedules } = await call.req.json<{ deviceId: string; schedules?: OutletSchedule[] }>();
    const outletCount = outletsOf(world, reachableDevice(call, world, deviceId).deviceId).length;
    // A missing list is refused, but an empty one passes and clears the schedules.
    if (!schedules?.every((schedule) => isWhole(schedule, outletCount))) throw new Refusal(400, "A schedule is incomplete.");
    // Slicing from the next position compares each pair once and never a schedule with itself.
    if (schedules.some((one, position) => schedules.slice(position + 1).some((other) => coincide(one, other))))
      throw new Refusal(409, "Two schedules cannot run at the same time.");
    schedulesOf(world, deviceId).schedules = schedules;
    return ok(call);
  });
}
