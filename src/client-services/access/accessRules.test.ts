/*
 * Checks the access rules as plain functions fed with small samples: labels of system types, rows
 * of a customer's users, the offer to hand over cameras and the text of the time left. Nothing is
 * rendered here.
 */
import { expect, it } from "vitest";
import { sampleEndUser } from "~service/client-services/endUsers.routes";
import { formatSystemType, keysOfProjectType } from "./applications";
import { buildCustomerUserRows } from "./customer/customerUserRows";
import { hasSurveillanceHandoff } from "./endUserAccess";
import { accessText } from "./handoff/cameraAccess";

const three = { hasVelmoraConnect: true, hasOculinView: true, hasKeystead: true };

// By system type one label wins, automation before the camera app before the end-user app, so all
// three read "Keystead". With no types that view falls back to "Velmora Connect", while another
// view gives an empty text.
it.each([
  [three, "systemType", "Keystead"],
  [three, "username", "Velmora Connect, Oculin View, Keystead"],
  [{ hasVelmoraConnect: true, hasOculinView: true }, "systemType", "Oculin View"],
  [{}, "systemType", "Velmora Connect"],
  [{}, "default", ""],
])("%o viewed by %s reads '%s'", (types, view, text) => expect(formatSystemType(types, view)).toBe(text));

it("finds the keys of a project type and keeps unknown parts", () => {
  // Splitting at " + " leaves a space on "Oculin View ", which has to be trimmed before the label
  // is found.
  expect(keysOfProjectType("Velmora Connect + Oculin View  + Other")).toEqual(["connect", "oculinview", "Other"]);
});

const sites = ["a", "b"].map((locationId) => ({ locationId, name: locationId }));
const idsOf = (rows: { rowId: string }[]) => rows.map(({ rowId }) => rowId);

// Without a list a user reaches every location, and a customer without locations still gives one
// row. The order counts: "x", unknown to the customer, gets an unassigned row when it comes before
// "a" but none when it comes after.
it.each([
  { reaches: undefined, locations: sites, assigned: ["u-a", "u-b"], unassigned: [] },
  { reaches: undefined, locations: [], assigned: ["u"], unassigned: [] },
  { reaches: ["x", "a"], locations: sites, assigned: ["u-a"], unassigned: ["u-x"] },
  { reaches: ["a", "x"], locations: sites, assigned: ["u-a"], unassigned: [] },
  { reaches: ["x", "y"], locations: sites, assigned: [], unassigned: ["u-x", "u-y"] },
])("a user of $reaches has the rows $assigned and $unassigned", ({ reaches, locations, assigned, unassigned }) => {
  const rows = buildCustomerUserRows([sampleEndUser("u", false, reaches)], locations, []);
  expect([idsOf(rows.assigned), idsOf(rows.unassigned)]).toEqual([assigned, unassigned]);
});

it("lists only invitations that were sent, at locations of the customer", () => {
  const account = (locationId: string, status?: string) => ({
    locationId,
    projectType: "ORRIN",
    hasRegisteredController: true,
    inviteInfo: status ? { status, approxExpiry: "" } : undefined,
  });
  // Only the first passes: the next two were not sent, and "x" is not a location of the customer.
  const accounts = [account("a", "EXPIRED"), account("b", "NOT_SENT"), account("b"), account("x", "EXPIRED")];
  expect(idsOf(buildCustomerUserRows([], sites, accounts).assigned)).toEqual(["a-ORRIN-account"]);
});

const cameras = { hasSystem: true, isHandoffComplete: false, handoffStartDate: "", duration: "" };

it.each([
  ["a viewer", sampleEndUser("u", true, ["a"]), cameras, true],
  ["a viewer elsewhere", sampleEndUser("u", true, ["b"]), cameras, false],
  ["an invited viewer", sampleEndUser("u", true, ["a"], "VALIDATING"), cameras, false],
  ["no camera app", sampleEndUser("u", false), cameras, false],
  ["no cameras", sampleEndUser("u", true), { ...cameras, hasSystem: false }, false],
  ["cameras handed over", sampleEndUser("u", true), { ...cameras, isHandoffComplete: true }, false],
])("the cameras' handoff with %s", (_, user, surveillance, isOffered) => {
  expect(hasSurveillanceHandoff([user], "a", surveillance)).toBe(isOffered);
});

it.each([
  [61.9, "24h (1:01 remaining)"],
  [5, "24h (0:05 remaining)"],
  [-3, "24h (0:00 remaining)"],
])("%s minutes of access read %s", (minutes, text) => {
  // The clock stands at 0, so the date alone gives the time left: 61.9 minutes lose their fraction
  // and read 1:01, and -3 is held at 0:00.
  expect(accessText({ duration: "24h", handoffStartDate: new Date(minutes * 60_000).toISOString() }, 0)).toBe(text);
});
