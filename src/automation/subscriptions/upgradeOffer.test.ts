/*
 * Checks the two offers as tables of facts and expected results. Many rows of the first table hold
 * facts that pull in different directions, so they fix the order in which `planOffer` decides.
 */
import { expect, it } from "vitest";
import { type InviteFacts, planOffer, zephraOffer } from "./upgradeOffer";

/**
 * The renewal date is left blank because the offer does not depend on it.
 */
const plan = (subscription: string, subscriptionStatus = "Active") => [{ subscription, subscriptionStatus, renewalDate: "" }];
const unset = { connectTierState: "NULL" } as const;
const underWay = { connectTierState: "UPGRADING" } as const;

// In the first row a failed read wins over the bar on international locations. The two INELIGIBLE
// rows differ just in the licence's status: an active Farview opens the invite, an expired one
// leaves the decision to the invite status.
it.each<[InviteFacts, boolean, string]>([
  [{ status: "failed", isBarredAbroad: true }, true, "Failed to load upgrade information"],
  [{ status: "loading" }, true, "Loading upgrade information…"],
  [{ status: "ELIGIBLE", isBarredAbroad: true }, true, "Upgrades are not available for international locations"],
  [{ status: "INELIGIBLE", subscriptions: plan("Farview"), connect: unset }, false, ""],
  [{ status: "INELIGIBLE", subscriptions: plan("Farview", "Expired"), connect: unset }, true, "Customer is not eligible for an upgrade"],
  [{ status: "ACCEPTED", subscriptions: plan("Farview"), connect: underWay }, true, "Customer has accepted the invitation"],
  [{ status: "ACCEPTED", subscriptions: plan("Connect"), connect: unset }, false, ""],
  [{ status: "ELIGIBLE", subscriptions: plan("Connect"), connect: underWay }, true, ""],
  [{ status: "PENDING", subscriptions: plan("Connect", "Pending"), connect: underWay }, false, ""],
  [{ status: "DECLINED" }, false, ""],
  [{}, true, "Unknown error"],
])("the plan invite for %j is disabled: %s", (facts, inviteUpgradeDisabled, infoMessage) => {
  expect(planOffer(facts)).toMatchObject({ inviteUpgradeDisabled, infoMessage });
});

// The first row has a state with a message, yet shows none, because eligibility is checked before
// it.
it.each([
  ["UPGRADABLE", false, { showZephraButtons: false, infoMessage: "" }],
  ["UPGRADE_DECLINED", true, { showZephraButtons: true, infoMessage: "Customer has declined Zephra upgrade." }],
  ["UPGRADING", true, { zephraInviteAccepted: true, infoMessage: "" }],
] as const)("the Zephra offer for %s, eligible: %s", (connectTierState, zephraEligible, offer) => {
  expect(zephraOffer({ connectTierState, zephraEligible })).toMatchObject(offer);
});
