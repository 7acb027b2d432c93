import type { KeysteadCustomerAccount } from "~/services/slices/keysteadCustomersV1.slice";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { devicesAt, isAutomationController, isConnected, ownLocation } from "../records";
import { DEALER_COMPANY, SAMPLE_PASSWORD } from "../seed/people";
import { stateById, type World } from "../world";

export type PartnerAccount = KeysteadCustomerAccount & {
  excludeAssist?: boolean;
  openTickets?: number;
  upgradeInvite?: { status: "PENDING" | "DECLINED" | "ACCEPTED"; preselectedSubscription?: string };
  legacyLicenses?: { name: string; expiresDate: string }[];
};

function sampleAccounts(world: World): PartnerAccount[] {
  const controller = (commonName: string) => ({ osVersion: "3.4.3", model: "KS-5", lastCheckin: world.clock.isoNow(), commonName });
  const term = { activationDate: "2025-05-01T00:00:00Z", expirationDate: new Date(world.clock.now() + 200 * 86_400_000).toISOString() };
  const common = { projectType: "KT", connectRequired: false };
  return [
    {
      ...common,
      externalAccountId: "5001",
      accountName: "harbour-pier",
      firstName: "Marta",
      lastName: "Quill",
      email: "harbour@customers.example",
      customerId: "harbour",
      locationId: "pier-7",
      registeredController: controller("ks5-pier"),
      subscriptions: [{ name: "Keystead Connect", ...term }],
      openTickets: 2,
    },
    {
      ...common,
      externalAccountId: "5002",
      accountName: "harbour-boathouse",
      firstName: "Marta",
      lastName: "Quill",
      customerId: "harbour",
      locationId: "boathouse",
      registeredController: controller("ks5-boathouse"),
      legacyLicenses: [{ name: "Farview", expiresDate: term.expirationDate }],
      requiredAction: { type: "DEALER_OF_RECORD_CHANGE", title: "Dealer of record", summary: "Confirm that you look after this system." },
    },
    { ...common, externalAccountId: "5003", accountName: "tate-residence", firstName: "Erin", lastName: "Tate" },
  ];
}

/** By company: the customer accounts that it keeps at the automation brand. */
export const partnerAccountsOf = stateById((companyId, world) => (companyId === DEALER_COMPANY ? sampleAccounts(world) : []));

/** By company: the brand's dealer logins that it is linked to. */
export const dealerMappingsOf = stateById((companyId) => new Set(companyId === DEALER_COMPANY ? ["brightwire"] : []));

/** The account mapped to one of the caller's locations, if any. */
export function accountAt(call: Call, world: World, locationId: unknown) {
  const location = ownLocation(call, world, locationId);
  return partnerAccountsOf(world, call.var.user.companyId).find((account) => account.locationId === location.locationId);
}

export function existing(account: PartnerAccount | undefined): PartnerAccount {
  if (!account) throw new Refusal(404, "The account could not be found.");
  return account;
}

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
    dealerMappingsOf(world, call.var.user.companyId).add(username);
    return ok(call);
  });

  routes.delete("/v1/accounts/dealermapping", async (call) => {
    const { username } = await call.req.json();
    if (!dealerMappingsOf(world, call.var.user.companyId).delete(username)) throw new Refusal(404, "That account is not linked.");
    return ok(call);
  });

  routes.get("/v1/accounts", (call) => {
    const data = accountsOf(call).map((account) => ({
      csAccountId: Number(account.externalAccountId),
      csAccountName: account.accountName,
      commonName: account.registeredController?.commonName ?? "",
    }));
    return ok(call, { data });
  });

  routes.get("/v1/keystead/customers", (call) => {
    const showsActions = call.req.query("includeRequiredAction") === "true";
    return ok(call, { customers: accountsOf(call).map((account) => (showsActions ? account : { ...account, requiredAction: undefined })) });
  });

  routes.post("/v1/keystead/customers/:id/required-action", (call) => {
    existing(accountsOf(call).find((account) => account.externalAccountId === call.req.param("id"))).requiredAction = undefined;
    return ok(call);
  });

  routes.get("/v1/locations/:locationId/account/required-action", (call) =>
    ok(call, { requiredAction: accountAt(call, world, call.req.param("locationId"))?.requiredAction }),
  );

  routes.post("/v1/locations/:locationId/account/required-action", async (call) => {
    const account = existing(accountAt(call, world, call.req.param("locationId")));
    const { requiredActionType } = await call.req.json();
    if (account.requiredAction?.type !== requiredActionType) throw new Refusal(409, "That action is not required.");
    account.requiredAction = undefined;
    return ok(call);
  });

  routes.patch("/v1/accounts/automation/:locationId", async (call) => {
    existing(accountAt(call, world, call.req.param("locationId"))).excludeAssist = (await call.req.json()).excludeAssist;
    return ok(call);
  });

  routes.get("/v1/locations/:locationId/account-mappings/state", (call) => {
    const { state, account } = mappingState(call, world, call.req.param("locationId"));
    return ok(call, { state, keysteadAccountName: account?.accountName });
  });

  routes.post("/v1/locations/:locationId/account-mappings", (call) => {
    const { locationId, customerId } = ownLocation(call, world, call.req.param("locationId"));
    const { state, account } = mappingState(call, world, locationId);
    if (state !== "ELIGIBLE") throw new Refusal(409, "This location cannot be linked.", { internalError: state });
    Object.assign(existing(account), { locationId, customerId });
    return ok(call);
  });
}
