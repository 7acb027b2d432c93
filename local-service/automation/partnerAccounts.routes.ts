/*
 * Answers a company's requests about its accounts at the automation brand: linking dealer logins,
 * listing customer accounts and tying an account to a location. The accounts and logins live in
 * per-company state, looked up by the calling user's company. One function works out how far a
 * location is from being linkable. The state route reports its result, and the linking route acts
 * only when that result is ELIGIBLE, so the two can't disagree.
 */
import { type Call, ok, Refusal, type Routes } from "../answers";
import { devicesAt, isAutomationController, isConnected, ownLocation } from "../records";
import { SAMPLE_PASSWORD } from "../seed/people";
import type { World } from "../world";
import { accountAt, dealerMappingsOf, existing, type PartnerAccount, partnerAccountsOf } from "./partnerAccounts";
import { requiredActionOf } from "./requiredActions";

/**
 * The first check that fails decides the state, so their order matters: with two controllers of
 * which one is offline, the answer is MULTIPLE_DIRECTORS, not DIRECTOR_OFFLINE. An account comes
 * along only with LOCATION_MAPPED, ACCOUNT_MAPPED and ELIGIBLE.
 */
function mappingState(call: Call, world: World, locationId: string): { state: string; account?: PartnerAccount } {
  const { companyId } = call.var.user;
  const mapped = accountAt(call, world, locationId);
  if (mapped) return { state: "LOCATION_MAPPED", account: mapped };
  if (dealerMappingsOf(world, companyId).size === 0) return { state: "PARTNER_NOT_MAPPED" };
  const [director, ...others] = devicesAt(world, locationId).filter(isAutomationController);
  if (!director) return { state: "MISSING_DIRECTOR" };
  if (others.length > 0) return { state: "MULTIPLE_DIRECTORS" };
  if (!isConnected(director)) return { state: "DIRECTOR_OFFLINE" };
  if (!director.registered) return { state: "DIRECTOR_UNREGISTERED" };
  const account = partnerAccountsOf(world, companyId).find(({ accountName }) => accountName === director.accountName);
  if (!account) return { state: "NO_KEYSTEAD_ACCOUNT" };
  // An account that has a location at this point belongs to another one, because an account mapped
  // here has already returned as LOCATION_MAPPED.
  return { state: account.locationId ? "ACCOUNT_MAPPED" : "ELIGIBLE", account };
}

export default function partnerAccountRoutes(routes: Routes, world: World) {
  const accountsOf = (call: Call) => partnerAccountsOf(world, call.var.user.companyId);

  routes.get("/v1/accounts/dealermappings", (call) =>
    ok(call, { items: [...dealerMappingsOf(world, call.var.user.companyId)].map((username) => ({ username, ktCertified: true })) }),
  );

  routes.post("/v1/accounts/dealermapping", async (call) => {
    const { username, password } = await call.req.json();
    if (!username || password !== SAMPLE_PASSWORD) throw new Refusal(400, "The user name or password is wrong.");
    // The logins form a Set, so linking the same name twice keeps one entry and still succeeds.
    dealerMappingsOf(world, call.var.user.companyId).add(username);
    return ok(call);
  });

  routes.delete("/v1/accounts/dealermapping", async (call) => {
    const { username } = await call.req.json();
    // Set.delete gives false for a name that was not there, and that becomes the 404.
    if (!dealerMappingsOf(world, call.var.user.companyId).delete(username)) throw new Refusal(404, "That account is not linked.");
    return ok(call);
  });

  routes.get("/v1/accounts", (call) => {
    // The id goes out as a number although it is stored as a string; the registration order turns
    // it back before it compares. An account without a registered controller gets an empty common
    // name.
    const data = accountsOf(call).map((account) => ({
      csAccountId: Number(account.externalAccountId),
      csAccountName: account.accountName,
      commonName: account.registeredController?.commonName ?? "",
    }));
    return ok(call, { data });
  });

  routes.get("/v1/keystead/customers", (call) => {
    const showsActions = call.req.query("includeRequiredAction") === "true";
    // The undefined values must follow the spread: they blank out the setup login with its
    // password, and also a stored requiredAction when the caller did not ask for actions.
    const customers = accountsOf(call).map((account) => ({
      ...account,
      temporaryLogin: undefined,
      requiredAction: showsActions ? requiredActionOf(world, account) : undefined,
    }));
    return ok(call, { customers });
  });

  routes.get("/v1/locations/:locationId/account-mappings/state", (call) => {
    const { state, account } = mappingState(call, world, call.req.param("locationId"));
    return ok(call, { state, keysteadAccountName: account?.accountName });
  });

  routes.post("/v1/locations/:locationId/account-mappings", (call) => {
    const { locationId, customerId } = ownLocation(call, world, call.req.param("locationId"));
    const { state, account } = mappingState(call, world, locationId);
    if (state !== "ELIGIBLE") throw new Refusal(409, "This location cannot be linked.", { internalError: state });
    const controllerId = devicesAt(world, locationId).find(isAutomationController)?.deviceId;
    // This changes the stored account in place, so the next state request for the location answers
    // LOCATION_MAPPED. ELIGIBLE implies that an account was found and that the location has
    // exactly one automation controller.
    Object.assign(existing(account), { locationId, customerId, controllerId });
    return ok(call);
  });
}
