/*
 * Keeps one notes string per location. The summary route reads it together with the location's
 * name, and the patch route replaces it whole. Both go through ownLocation first and use the id it
 * returns. The string is never parsed here, so the editor's JSON and plain text pass through
 * alike.
 */
import { ok, Refusal, type Routes } from "../answers";
import { ownLocation } from "../records";
import { type World, worldState } from "../world";

const pierNotes = [
  { insert: "Gate code: " },
  { insert: "4711", attributes: { bold: true } },
  { insert: "\nThe rack is behind the office.\n" },
];

/** By location. The boathouse has notes from before the editor, in plain text. */
export const locationNotesOf = worldState(
  () => new Map(Object.entries({ "pier-7": JSON.stringify(pierNotes), boathouse: "The key hangs by the winch." })),
);

export default function locationNotesRoutes(routes: Routes, world: World) {
  routes.get("/v1/locations/summary", (call) => {
    const { locationId, name } = ownLocation(call, world, call.req.query("locationId"));
    // A location without an entry gets an empty string rather than a missing field.
    return ok(call, { locationId, name, notes: locationNotesOf(world).get(locationId) ?? "" });
  });

  routes.patch("/v1/locations", async (call) => {
    const body = await call.req.json();
    const { locationId } = ownLocation(call, world, body.locationId);
    // An empty string passes, so notes can be cleared, while null or a missing field is refused.
    if (typeof body.locationNotes !== "string") throw new Refusal(400, "The notes must be a text.");
    locationNotesOf(world).set(locationId, body.locationNotes);
    return ok(call);
  });
}
