/*
 * Shows and resolves the action that an account requires of the dealer, reached either by the
 * account's id or by location. Both ways search only the caller's company and hand the account to
 * the same resolver. By location, the account mapped there comes first, then one whose controller
 * stands there.
 */
import { type Call, ok, Refusal, type Routes } from "../answers";
import type { World } from "../world";
import { accountAt, existing, partnerAccountsOf } from "./partnerAccounts";
import { requiredActionOf, resolveRequiredAction } from "./requiredActions";

export default function requiredActionRoutes(routes: Routes, world: World) {
  const accountsOf = (call: Call) => partnerAccountsOf(world, call.var.user.companyId);

  /** The location's own account, else one that is mapped otherwise although its controller stands there. */
  const accountConcerning = (call: Call, locationId: string) =>
    accountAt(call, world, locationId) ??
    accountsOf(call).find(({ controllerId = "" }) => world.devices.get(controllerId)?.locationId === locationId);

  routes.post("/v1/keystead/customers/:id/required-action", async (call) => {
    // An id from another company is not in this list, so it gets the same 404 as an unknown one.
    const account = existing(accountsOf(call).find(({ externalAccountId }) => externalAccountId === call.req.param("id")));
    const { projectType, resolutionType } = await call.req.json();
    // Checked before resolving, so a mismatched project type leaves the account unchanged.
    if (projectType !== account.projectType) throw new Refusal(400, "The account has no project of that type.");
    resolveRequiredAction(world, account, resolutionType, call.var.user);
    return ok(call);
  });

  // Without an account, undefined is passed on to requiredActionOf, whereas the POST below refuses
  // with 404.
  routes.get("/v1/locations/:locationId/account/required-action", (call) =>
    ok(call, { requiredAction: requiredActionOf(world, accountConcerning(call, call.req.param("locationId"))) }),
  );

  routes.post("/v1/locations/:locationId/account/required-action", async (call) => {
    const account = existing(accountConcerning(call, call.req.param("locationId")));
    // The body names the action requiredActionType here and resolutionType in the route by account
    // id; both end up as the same argument.
    resolveRequiredAction(world, account, (await call.req.json()).requiredActionType, call.var.user);
    return ok(call);
  });
}
