/*
 * Lets a dealer who handed cameras off ask to see them again. The route only sends the customer a
 * letter; access is granted when its link is used, and the duration counts from then.
 */
import { ok, Refusal, type Routes } from "../answers";
import { locationActivityOf } from "../locations/locationHeader.routes";
import { offerMailLink } from "../outside/mailLinks";
import { ownCustomer, ownLocation } from "../records";
import type { World } from "../world";

const HOUR_MS = 3_600_000;

/** The customer lets the dealer see the cameras again, for a duration such as "24h", or for good. */
export function grantCameraAccess(world: World, locationId: string, duration: string) {
  const activity = locationActivityOf(world, locationId);
  const grant = { isHandoffComplete: false, handoffStartDate: "", duration };
  activity.surveillance = grant;
  // Has to return before the parsing, as "permanent" holds no number and would lead to an invalid
  // date.
  if (duration === "permanent") return;

  const lengthMs = Number.parseInt(duration, 10) * HOUR_MS;
  // In a timed grant this date lies ahead, at the moment when access ends: "24h" is 24 times
  // 3,600,000, or 86,400,000 ms from now.
  grant.handoffStartDate = new Date(world.clock.now() + lengthMs).toISOString();
  // Without effect once a later grant or a handoff has taken this one's place.
  world.clock.after(lengthMs, () => Object.assign(grant, { isHandoffComplete: true, duration: "" }));
}

export default function cameraAccessRoutes(routes: Routes, world: World) {
  routes.put("/v1/oculin/reversehandoff", async (call) => {
    const body = await call.req.json();
    const { locationId, customerId, name } = ownLocation(call, world, body.locationId);
    // Lets 1h to 9999h through, without leading zeros, so that grantCameraAccess finds a positive
    // number to parse.
    if (!/^([1-9]\d{0,3}h|permanent)$/.test(body.duration)) throw new Refusal(400, "This duration is not known.");
    if (!locationActivityOf(world, locationId).surveillance.isHandoffComplete) throw new Refusal(409, "You have access already.");
    const link = offerMailLink(call, world, () => {
      grantCameraAccess(world, locationId, body.duration);
      return "Your dealer can see your cameras again.";
    });
    world.send({ to: ownCustomer(call, world, customerId).email, subject: `Your dealer asks for access to the cameras at ${name}`, link });
    return ok(call);
  });
}
