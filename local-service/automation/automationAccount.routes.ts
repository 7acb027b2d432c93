/*
 * Answers for the partner account mapped to a location and leads the handing over of a system to
 * its customer. Requests for one location pass through `siteAt`, which checks ownership and
 * refuses accounts managed elsewhere. An invitation is a `handoff` on the account: posting creates
 * it, the mailed link completes it, and deleting takes it away while it is still open. An account
 * holds one handoff at a time.
 */
import type { AutomationAccount } from "~/services/slices/automationAccounts.slice";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { offerMailLink, staleLink } from "../outside/mailLinks";
import { locationsOf, ownCustomer, ownLocation } from "../records";
import type { World } from "../world";
import { type AutomationSite, automationSiteOf } from "./automationSites";
import { existing } from "./partnerAccounts";
import { inviteCustomer } from "./projectLifecycle";

/**
 * Without an account the answer is an empty object, not a refusal, so a location that is not
 * mapped can still be asked about.
 */
function automationAccount({ account, locationId, controllers }: AutomationSite): AutomationAccount {
  if (!account) return {};
  const { projectType, accountName, excludeAssist, registeredController, handoff, temporaryLogin } = account;
  // `temporaryLogin` is spread in until the handoff is COMPLETE; from then on the invited address
  // is given as `email` instead.
  return {
    account: {
      locationId,
      // A controller that has left the location is forgotten.
      controllerId: controllers.find(({ deviceId }) => deviceId === account.controllerId)?.deviceId,
      hasRegisteredController: Boolean(registeredController),
      commonName: registeredController?.commonName,
      projectType,
      accountName,
      excludeAssist,
      inviteStatus: handoff?.status ?? "NOT_SENT",
      inviteInfo: handoff && { approxExpiry: handoff.approxExpiry, invitedEmail: handoff.invitedEmail, status: handoff.status },
      ...(handoff?.status === "COMPLETE" ? { email: handoff.invitedEmail } : temporaryLogin),
    },
  };
}

export default function automationAccountRoutes(routes: Routes, world: World) {
  function siteAt(call: Call, locationId: unknown) {
    const site = automationSiteOf(world, ownLocation(call, world, locationId).locationId);
    if (site.isManagedElsewhere)
      throw new Refusal(403, "The account belongs to another dealer.", { internalError: "dealer mapping error" });
    return site;
  }

  routes.get("/v2/accounts/automation", (call) => {
    const { locationId, customerId } = call.req.query();
    if (locationId || !customerId) return ok(call, automationAccount(siteAt(call, locationId)));
    const sites = locationsOf(world, ownCustomer(call, world, customerId).customerId).map((one) => automationSiteOf(world, one.locationId));
    // Accounts managed elsewhere are left out here, where a request for the single location would
    // be refused with 403.
    return ok(call, {
      accounts: sites.filter((site) => site.account && !site.isManagedElsewhere).map((site) => automationAccount(site).account),
    });
  });

  routes.patch("/v1/accounts/automation/:locationId", async (call) => {
    existing(siteAt(call, call.req.param("locationId")).account).excludeAssist = (await call.req.json()).excludeAssist;
    return ok(call);
  });

  routes.post("/v1/accounts/automation/invitations", async (call) => {
    const { locationId, email, excludeAssist, preselectedSubscription } = await call.req.json();
    const site = siteAt(call, locationId);
    const account = existing(site.account);
    if (!email) throw new Refusal(400, "An e-mail address is required.");
    if (!account.registeredController) throw new Refusal(409, "The controller must be registered first.");
    if (account.handoff) throw new Refusal(409, "The customer has already been invited.");
    // `Object.assign` returns the very object that `inviteCustomer` gave, which the link below
    // compares by identity; a copy here would make the link stale.
    const handoff = Object.assign(inviteCustomer(site, email), { preselectedSubscription });
    account.excludeAssist = excludeAssist;
    const link = offerMailLink(call, world, () => {
      // An invitation that was withdrawn and sent again is a new object, so the first mail's link
      // no longer counts, even for the same address.
      if (account.handoff !== handoff || Date.parse(handoff.approxExpiry) < world.clock.now()) throw staleLink();
      handoff.status = "COMPLETE";
      return "The system is yours.";
    });
    world.send({ to: email, subject: "Take control of your system", link });
    return ok(call);
  });

  routes.delete("/v1/accounts/automation/invitations", async (call) => {
    const account = existing(siteAt(call, (await call.req.json()).locationId).account);
    if (!account.handoff || account.handoff.status === "COMPLETE") throw new Refusal(404, "There is no open invitation.");
    // Clearing the whole handoff lets the next POST pass its 409 check and makes the mailed link
    // stale.
    account.handoff = undefined;
    return ok(call);
  });
}
