/*
 * Checks which apps count as in use at a location, and which handoff is offered when several are
 * ready. The first table runs projectsAt and formatProjects together for the location "pier" and
 * compares the final text.
 */
import { expect, it } from "vitest";
import { formatProjects, offeredHandoff, projectsAt } from "./locationRows";

/**
 * Leaving out the second argument gives a user with no record of access at all.
 */
const user = (oculinView: boolean, locationsAccess?: { allLocations?: boolean; locations?: string[] }) => ({
  connectUserId: "user",
  username: "user@customers.example",
  status: "ENABLED",
  oculinView,
  locationsAccess,
});
const here = { locations: ["pier"] };
const elsewhere = { locations: ["boathouse"] };

// In the second case the Oculin viewer reaches just the boathouse, so that app is not listed for
// the pier. In the last, allLocations outweighs a list that lacks the pier.
it.each([
  { users: [user(true), user(true, elsewhere)], text: "" },
  { users: [user(true, elsewhere), user(false, { allLocations: true })], text: "Velmora Connect" },
  { users: [user(true, here), user(false, here)], text: "Velmora Connect, Oculin View" },
  { users: [user(true, { ...elsewhere, allLocations: true })], text: "Velmora Connect, Oculin View" },
])("finds the projects $text", ({ users, text }) => expect(formatProjects(projectsAt("pier", users))).toBe(text));

// Readiness overlaps on purpose, to show the order of preference; the third case turns automation
// off, which passes over both ready systems.
it.each([
  { keystead: true, orrin: true, cameras: true, automation: true, offered: "keystead" },
  { keystead: false, orrin: true, cameras: true, automation: true, offered: "orrin" },
  { keystead: true, orrin: true, cameras: true, automation: false, offered: "surveillance" },
  { keystead: true, orrin: true, cameras: false, automation: false, offered: undefined },
])("offers the handoff $offered", ({ keystead, orrin, cameras, automation, offered }) => {
  const location = { readyForKeysteadHandoff: keystead, readyForOrrinHandoff: orrin, readyForOculinHandoff: cameras };
  expect(offeredHandoff(location, automation)).toBe(offered);
});
