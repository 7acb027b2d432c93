/*
 * Decides from facts already read whether a customer can be offered an upgrade, and which text
 * explains it. Both functions return the same four fields, built on `NO_OFFER`, so callers can
 * treat either result alike. Nothing is fetched or kept here.
 */
import type { ProjectSubscriptionRow } from "./subscriptionRows";
import type { ConnectStatus, UpgradeInviteStatus } from "./upgradeInvites.slice";

const NO_OFFER = { inviteUpgradeDisabled: false, infoMessage: "", showZephraButtons: false, zephraInviteAccepted: false };

const zephraMessages: Record<string, string | undefined> = {
  UPGRADABLE: "Pending customer response.",
  UPGRADE_DECLINED: "Customer has declined Zephra upgrade.",
};

/** The upgrade to the next generation of the controller's system, which takes the place of the plan invite. */
export function zephraOffer(connect?: ConnectStatus) {
  if (!connect?.zephraEligible) return NO_OFFER;
  const infoMessage = zephraMessages[connect.connectTierState] ?? "";
  return { ...NO_OFFER, showZephraButtons: true, infoMessage, zephraInviteAccepted: connect.connectTierState === "UPGRADING" };
}

export type InviteFacts = {
  status?: UpgradeInviteStatus | "failed" | "loading";
  isBarredAbroad?: boolean;
  connect?: ConnectStatus;
  subscriptions?: ProjectSubscriptionRow[];
};

/** Whether the customer can be invited to a plan, and why not. */
export function planOffer({ status, isBarredAbroad, connect, subscriptions = [] }: InviteFacts) {
  const closed = (infoMessage: string) => ({ ...NO_OFFER, inviteUpgradeDisabled: true, infoMessage });
  const isActive = (plan: RegExp) => subscriptions.some((row) => plan.test(row.subscription.trim()) && row.subscriptionStatus === "Active");
  // Without a connect status this is undefined and counts as "not unset", so an active Connect
  // plan then closes the invite.
  const isTierUnset = connect && ["UNSET", "NULL", ""].includes(connect.connectTierState);

  if (status === "failed") return closed("Failed to load upgrade information");
  if (status === "loading") return closed("Loading upgrade information…");
  if (isBarredAbroad) return closed("Upgrades are not available for international locations");
  // From here on the first match wins. An active plan is weighed before the invite status: Farview
  // with an unset tier stays open even when the status is INELIGIBLE.
  if (isActive(/^farview/i) && isTierUnset) return NO_OFFER;
  if (isActive(/^connect/i)) return isTierUnset ? NO_OFFER : closed("");
  if (status === "PENDING" || status === "ELIGIBLE" || status === "DECLINED") return NO_OFFER;
  if (status === "ACCEPTED") return closed("Customer has accepted the invitation");
  return closed(status === "INELIGIBLE" ? "Customer is not eligible for an upgrade" : "Unknown error");
}
