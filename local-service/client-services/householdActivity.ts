/*
 * Keeps a log for each location of what was done in the household, with the texts ready for
 * display.
 */
import type { HouseholdActivityEntry } from "~/client-services/workspace/workspace.slice";
import { stateById, type User, type World } from "../world";

/** By location, newest first. */
export const householdActivityOf = stateById((): HouseholdActivityEntry[] => []);

export const fullName = ({ firstName, lastName }: User) => `${firstName} ${lastName}`;

export function recordHouseholdActivity(world: World, locationId: string, display: string) {
  const entries = householdActivityOf(world, locationId);
  // The length is read before the insertion, so the first entry ends in "-1" and the second in
  // "-2".
  entries.unshift({ activityId: `${locationId}-${entries.length + 1}`, createdAt: world.clock.isoNow(), display });
}
