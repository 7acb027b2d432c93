/*
 * Answers the requests that list, add, change and delete the schedules of wireless profiles. A
 * schedule has no owner of its own: access is decided by the profile it belongs to, through
 * ownProfile. Adding and changing both build and check all schedules of a request before the first
 * is stored, so one refused item leaves everything as it was. Storing goes through storeSchedule,
 * which also plans the next pause or resume.
 */
import {
  isValidSchedule,
  type ScheduleSettings,
  settingsOf,
  type WirelessSchedule,
  type WirelessScheduleGroup,
} from "~/client-services/network-controls/schedules/WirelessSchedule";
import { WEEKDAYS } from "~/services/format/weekdays";
import { formatTimeOfDay } from "~/ui/older/fields/timeOfDay";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { timeZones } from "../locations/timeZones.routes";
import type { World } from "../world";
import { minutesOf, schedulesOf, storeSchedule } from "./wirelessProfiles";
import { ownProfile } from "./wirelessProfiles.routes";

const PATH = "/v1/wirelessprofiles/schedules";
/**
 * Sent with the list and enforced when adding. The refusal there spells the number out in words,
 * so the two have to change together.
 */
const LIMIT = 3;

/**
 * 2359 passes, while 2400 and 1260 do not, the latter for its 60 minutes. A time sent as text
 * fails too.
 */
const isTime = (time: number) => Number.isInteger(time) && time >= 0 && time < 2400 && time % 100 < 60;

type Group = Partial<WirelessScheduleGroup> | undefined;

/**
 * The defaults of -1 are no valid times, so a group without a time is refused, as is one without a
 * chosen day.
 */
const isGroup = ({ pauseTime = -1, resumeTime = -1, days = {} }: NonNullable<Group>) =>
  isTime(pauseTime) && isTime(resumeTime) && WEEKDAYS.some((day) => days[day]);

/** A stored schedule may lack a group or have a zone that is no longer listed, and keeps both. */
function checked(item: ScheduleSettings, stored?: ScheduleSettings) {
  const settings = settingsOf(item);
  const { scheduleName, timezone } = settings;
  // A group that is sent has to be whole. One that is missing passes only if the stored schedule
  // lacks it as well, so a new schedule needs both.
  const isKeptOrWhole = (name: "weekdays" | "weekends") => {
    const group = settings[name];
    return group ? isGroup(group) : Boolean(stored && !stored[name]);
  };
  if (!scheduleName.trim() || scheduleName.length > 16) throw new Refusal(400, "A schedule needs a name of at most 16 characters.");
  if (timezone !== stored?.timezone && !timeZones.some(({ name }) => name === timezone))
    throw new Refusal(400, "There is no such time zone.");
  if (!isKeptOrWhole("weekdays") || !isKeptOrWhole("weekends") || !isValidSchedule(settings))
    throw new Refusal(400, "The days or times are not valid.");
  return settings;
}

/**
 * A missing group stays missing. Otherwise the time is turned into minutes for the formatter, 2130
 * into 1290.
 */
const worded = (group: Group) =>
  group && {
    ...group,
    pauseTimeDisplay: formatTimeOfDay(minutesOf(group.pauseTime ?? 0)),
    resumeTimeDisplay: formatTimeOfDay(minutesOf(group.resumeTime ?? 0)),
  };

export default function wirelessScheduleRoutes(routes: Routes, world: World) {
  const ofProfile = (profileId: string) => [...schedulesOf(world).values()].filter((one) => one.wirelessProfileId === profileId);

  // The schedule is looked up first, since only its record tells which profile to check.
  function ownSchedule(call: Call, id: string) {
    const schedule = schedulesOf(world).get(id);
    if (!schedule) throw new Refusal(404, "The schedule could not be found.");
    ownProfile(call, world, schedule.wirelessProfileId);
    return schedule;
  }

  routes.get(PATH, (call) => {
    // An unknown profile is refused here with a 404 and not answered with an empty list.
    const schedules = ofProfile(ownProfile(call, world, call.req.query("wirelessProfileId")).wirelessProfileId);
    // The display texts go into copies, so they never become part of the stored schedules.
    const items = schedules.map((schedule) => ({ ...schedule, weekdays: worded(schedule.weekdays), weekends: worded(schedule.weekends) }));
    return ok(call, { items, limit: LIMIT, totalCount: items.length });
  });

  routes.post(PATH, async (call) => {
    const body = await call.req.json<{ wirelessProfileId: string; items: ScheduleSettings[] }>();
    const { wirelessProfileId } = ownProfile(call, world, body.wirelessProfileId);
    // Counts the stored and the sent together: two stored and two sent make 4, and none of the
    // sent is added.
    if (ofProfile(wirelessProfileId).length + body.items.length > LIMIT) throw new Refusal(409, "A profile has at most three schedules.");
    const schedules = body.items.map((item) => ({ ...checked(item), wirelessProfileId, wirelessScheduleId: world.newId("schedule") }));
    for (const schedule of schedules) storeSchedule(world, schedule);
    return ok(call, { ids: schedules.map(({ wirelessScheduleId }) => wirelessScheduleId) });
  });

  routes.put(PATH, async (call) => {
    const { items } = await call.req.json<{ items: WirelessSchedule[] }>();
    const schedules = items.map((item) => {
      const stored = ownSchedule(call, item.wirelessScheduleId);
      // This must be a new object. Were the stored one changed in place, its earlier job would
      // still take it for current and run beside the newly planned one.
      return { ...stored, ...checked(item, stored) };
    });
    for (const schedule of schedules) storeSchedule(world, schedule);
    return ok(call, { ids: schedules.map(({ wirelessScheduleId }) => wirelessScheduleId) });
  });

  routes.delete(PATH, async (call) => {
    const { ids } = await call.req.json<{ ids: string[] }>();
    // No job is cancelled here; one that is still planned finds no record under the id and ends.
    for (const id of ids) schedulesOf(world).delete(ownSchedule(call, id).wirelessScheduleId);
    return ok(call);
  });
}
