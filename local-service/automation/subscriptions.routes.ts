/*
 * Serves the plans on offer, the subscriptions of an account and the invitations that move a
 * legacy account to a new plan. An invitation lives on the account as upgradeInvite. Sending one
 * sets it to PENDING, and the mailed link turns it to ACCEPTED. The status routes derive their
 * answers from this field, and fall back to whether the account has legacy licenses when nothing
 * has been sent.
 */
import type { UpgradeInvite } from "~/automation/subscriptions/upgradeInvites.slice";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { offerMailLink, staleLink } from "../outside/mailLinks";
import type { World } from "../world";
import { accountAt, existing, type PartnerAccount, partnerAccountsOf } from "./partnerAccounts";

/**
 * The id is the sku in lower case, as in "kt-connect"; the other added fields are the same for the
 * three plans.
 */
const PLANS = [
  { sku: "KT-CONNECT", name: "Keystead Connect", description: "Remote access, voice control and backups.", price: 249 },
  { sku: "KT-ASSIST", name: "Keystead Assist", description: "Support by day and night.", price: 900 },
  { sku: "KT-ASSIST-PREMIUM", name: "Keystead Assist Premium", description: "Support with monitoring and visits.", price: 3000 },
].map((plan) => ({ ...plan, id: plan.sku.toLowerCase(), active: true, autoRenew: true, minimumCertificationLevel: 0 }));

/**
 * An invitation's status comes first, and the licenses decide only while there is none.
 */
const inviteStatus = (account?: PartnerAccount) => account?.upgradeInvite?.status ?? (account?.legacyLicenses ? "ELIGIBLE" : "INELIGIBLE");

/**
 * Keyed by the result of inviteStatus, so a new status needs an entry here. ELIGIBLE and
 * INELIGIBLE give the same state; the caller tells them apart by the separate eligibility flag.
 */
const TIER_STATES = { ELIGIBLE: "UNSET", PENDING: "UPGRADABLE", DECLINED: "UPGRADE_DECLINED", ACCEPTED: "UPGRADING", INELIGIBLE: "UNSET" };

export default function subscriptionRoutes(routes: Routes, world: World) {
  function invite(call: Call, account: PartnerAccount, { excludeAssist, preselectedSubscription }: UpgradeInvite) {
    account.excludeAssist = excludeAssist ?? account.excludeAssist;
    // Only a plain resend leaves the choices out.
    const choices = excludeAssist === undefined ? account.upgradeInvite : { preselectedSubscription };
    // The status comes last to override the old one that a resend copies, so an accepted or
    // declined invitation is pending again. A new object is made for each sending, and the link
    // depends on that.
    const sent: PartnerAccount["upgradeInvite"] = { ...choices, status: "PENDING" };
    account.upgradeInvite = sent;
    const link = offerMailLink(call, world, () => {
      // Compares objects, not contents: after a resend the account holds another object, and the
      // link of the earlier mail is stale.
      if (account.upgradeInvite !== sent) throw staleLink();
      sent.status = "ACCEPTED";
      return "You have accepted the upgrade.";
    });
    // The account's own address goes before the customer's.
    const to = account.email ?? world.customers.get(account.customerId ?? "")?.email ?? "";
    world.send({ to, subject: "Upgrade to Keystead Connect", link });
  }

  routes.get("/v1/subscriptions", (call) => ok(call, { subscriptions: PLANS, isDomestic: true, connectEnabled: true }));

  routes.get("/v1/systemsubscriptions", (call) => {
    // A location without an account gives an empty list, not an error.
    const { subscriptions = [] } = accountAt(call, world, call.req.query("locationId")) ?? {};
    const systemSubscriptions = subscriptions.map(({ name, expirationDate }) => ({
      subscriptionType: { name },
      expirationDate,
      canceled: false,
      deleted: false,
    }));
    return ok(call, { systemSubscriptions });
  });

  routes.get("/v1/locations/:locationId/legacy-subscriptions", (call) => {
    const licenses = accountAt(call, world, call.req.param("locationId"))?.legacyLicenses;
    if (!licenses) throw new Refusal(400, "This is not a legacy account.");
    return ok(call, { licenses });
  });

  routes.get("/v1/accounts/certificates/:commonName/connect-status", (call) => {
    // The search covers only the accounts of the caller's company, so a certificate belonging to
    // another is not found.
    const accounts = partnerAccountsOf(world, call.var.user.companyId);
    const account = existing(accounts.find((one) => one.registeredController?.commonName === call.req.param("commonName")));
    return ok(call, { connectTierState: TIER_STATES[inviteStatus(account)], zephraEligible: Boolean(account.legacyLicenses) });
  });

  routes.get("/v1/accounts/automation/legacy-upgrades/:locationId", (call) =>
    ok(call, { status: inviteStatus(accountAt(call, world, call.req.param("locationId"))) }),
  );

  routes.post("/v1/accounts/automation/legacy-upgrades", async (call) => {
    const body = await call.req.json<UpgradeInvite>();
    const account = existing(accountAt(call, world, body.locationId));
    if (!account.legacyLicenses) throw new Refusal(400, "This is not a legacy account.");
    invite(call, account, body);
    return ok(call);
  });

  routes.patch("/v1/accounts/automation/legacy-upgrades/:locationId", async (call) => {
    const account = existing(accountAt(call, world, call.req.param("locationId")));
    // This route only renews an invitation. Without excludeAssist in the body the earlier choices
    // are kept; with it, preselectedSubscription is replaced too, even by nothing.
    if (!account.upgradeInvite) throw new Refusal(404, "No invitation has been sent.");
    invite(call, account, await call.req.json());
    return ok(call);
  });
}
