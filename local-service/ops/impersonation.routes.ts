import { type Call, ok, Refusal, type Routes } from "../answers";
import { list } from "../lists";
import { userDetails } from "../users/userDetails.routes";
import type { World } from "../world";

export const hints = () => ['Impersonation: sign in as operations staff, search for "bright" and choose the dealer'];

function requireRight(call: Call, right: string) {
  if (!call.var.user.rights.includes(right)) throw new Refusal(403, "You are not allowed to do this.");
}

export default function impersonationRoutes(routes: Routes, world: World) {
  routes.get("/v1/companies/search", (call) => {
    requireRight(call, "canSearchDealers");
    const dealers = [...world.companies.values()]
      .filter(({ companyId }) => companyId !== call.var.user.companyId)
      .map(({ companyId, name, contactName, accountNum, erpCode }) => ({
        companyId,
        companyName: name,
        contactName,
        accountNum,
        erpCode,
        deleted: false,
      }));
    return list(call, dealers, {
      filters: { companyName: (dealer, text) => dealer.companyName.toLowerCase().includes(text.toLowerCase()) },
    });
  });

  routes.get("/v1/users/dealerdetails", (call) => {
    requireRight(call, "canImpersonateDealer");
    const owner = [...world.users.values()].find((user) => user.companyId === call.req.query("dealerId") && !user.isOps);
    if (!owner) throw new Refusal(404, "The dealer has no user to act as.");
    const session = Object.assign(call.var.session, { userId: owner.userId, impersonatorId: call.var.user.userId });
    return ok(call, userDetails(world, owner, session));
  });

  routes.get("/v1/users/stopimpersonation", (call) => {
    const { session } = call.var;
    if (session.impersonatorId) Object.assign(session, { userId: session.impersonatorId, impersonatorId: undefined });
    return ok(call);
  });
}
