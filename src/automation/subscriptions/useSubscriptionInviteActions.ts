/*
 * Joins the invite state, the subscription rows and the resend command into one object for a card.
 * The dialog's open flag lives in useUpgradeInviteState; the handlers here set it, and closing the
 * dialog also reads the invite status again.
 */
import { useLocationIds } from "~/locations/useLocationIds";
import { failureText } from "~/services/failure";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useCommand } from "~/ui/writes/useCommand";
import { isSubscriptionPending } from "../isSubscriptionPending";
import type { ProjectSubscriptionRow } from "./subscriptionRows";
import { usePatchAccountsAutomationLegacyUpgradesLocationIdV1Mutation } from "./upgradeInvites.slice";
import { useProjectSubscriptions } from "./useProjectSubscriptions";
import { useUpgradeInviteState } from "./useUpgradeInviteState";

/**
 * One pending row is enough for "Modify"; an empty list gives the invitation title.
 */
export const inviteButtonTitle = (subscriptions: ProjectSubscriptionRow[]) =>
  subscriptions.some(isSubscriptionPending) ? "Modify Subscription Invite" : "Invite To Subscription Plan";

export function useResendInvite(locationId: string) {
  const [patch] = usePatchAccountsAutomationLegacyUpgradesLocationIdV1Mutation();
  const { run, isBusy: isResending } = useCommand();
  const resendInvite = () =>
    run({
      // Without unwrap, a refused request would resolve with an error object instead of rejecting.
      send: () => patch({ locationId, resendInvite: true }).unwrap(),
      success: "Invitation resent successfully",
      failure: (failure) => failureText(failure, "Invitation could not be resent", ["internalError"]),
    });
  return { resendInvite, isResending };
}

/** All that a card needs to invite the customer of the route's location, and to change or repeat the invite. */
export function useSubscriptionInviteActions() {
  const { locationId } = useLocationIds();
  const { enqueueErrorSnackbar } = useSnackbar();
  // Remote support subscriptions are included here, while useUpgradeInviteState leaves them out
  // for its offer, so the two can work from different rows.
  const subscriptionsRead = useProjectSubscriptions();
  const { subscriptions } = subscriptionsRead;
  // These four are taken out because they are returned under other names or used in the handlers;
  // the rest is passed on as it is.
  const { inviteStatus, inviteUpgradeDisabled, setInviteUpgradeOpened, refetch, ...invite } = useUpgradeInviteState(locationId);

  return {
    ...invite,
    ...useResendInvite(locationId),
    locationId,
    subscriptions,
    subscriptionsRead,
    isPending: subscriptions.some(isSubscriptionPending),
    hasPendingInvite: inviteStatus === "PENDING",
    isDisableInvite: inviteUpgradeDisabled,
    inviteModifyButtonTitle: inviteButtonTitle(subscriptions),
    handleClickInviteUpgrade: () => setInviteUpgradeOpened(true),
    // The dialog closes at once and the read follows in the background. The catch is needed
    // because refetch rejects when the status can't be read.
    handleCloseModal() {
      setInviteUpgradeOpened(false);
      refetch().catch(() => enqueueErrorSnackbar("Unable to refetch upgrade invite status. Please try again."));
    },
  };
}
