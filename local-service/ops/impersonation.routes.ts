/*
 * Lets staff act as a dealer's user and return to their own account. Both routes change the
 * session in place: the start swaps in the dealer's user and remembers the staff member in
 * impersonatorId, and the stop swaps back.
 */
import { ok, Refusal, type Routes } from "../answers";
import { userDetails } from "../users/userDetails.routes";
import type { World } from "../world";
import { requireStaff } from "./staff";

export const hints = () => ['Impersonation: sign in as operations staff, search for "bright" and choose the dealer'];

export default function impersonationRoutes(routes: Routes, world: World) {
  routes.get("/v1/users/dealerdetails", (call) => {
    requireStaff(call, "canImpersonateDealer");
    // Takes the first user of the company in the map's order who is not staff.
    const owner = [...world.users.values()].find((user) => user.companyId === call.req.query("dealerId") && !user.isOps);
    if (!owner) throw new Refusal(404, "The dealer has no user to act as.");
    const session = Object.assign(call.var.session, { userId: owner.userId, impersonatorId: call.var.user.userId });
    return ok(call, userDetails(world, owner, session));
  });

  // Asks for no staff right, because the session belongs to the dealer's user at this point.
  routes.get("/v1/users/stopimpersonation", (call) => {
    const { session } = call.var;
    // The new values are read before the assignment starts, so userId receives the impersonator
    // although that field is cleared in the same step. A session without an impersonator stays
    // unchanged.
    if (session.impersonatorId) Object.assign(session, { userId: session.impersonatorId, impersonatorId: undefined });
    return ok(call);
  });
}
