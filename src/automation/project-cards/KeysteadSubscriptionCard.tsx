/*
 * Shows the plan, its renewal date and its status, and lets the dealer invite the customer or
 * resend a pending invitation. One hook result drives the fields, the buttons and the dialog, so
 * opening and closing the dialog act on the same state.
 */
import Button from "@mui/material/Button";
import { ReasonIcon } from "~/ui/feedback/ReasonIcon";
import { InviteUserToUpgradeDialog } from "../subscriptions/InviteUserToUpgradeDialog";
import { useSubscriptionInviteActions } from "../subscriptions/useSubscriptionInviteActions";
import { WhenSubscriptionsAreRead } from "../subscriptions/WhenSubscriptionsAreRead";
import { CardFrame, CardHeading, ControlRow, Field, Fields } from "./cardParts";

export function KeysteadSubscriptionCard() {
  const invite = useSubscriptionInviteActions();
  // The fields below read `first` while this component renders, before WhenSubscriptionsAreRead
  // can decide what to show. The list must therefore hold at least one row, even while it is being
  // read.
  const [first] = invite.subscriptions;
  // Where the Zephra invitation is enabled, the settings card carries the invite button, so this
  // card drops both that button and the one to resend.
  const offersPlans = !invite.zephraInviteUpgradeEnabled;

  return (
    <CardFrame id="keysteadSubscription_card">
      <CardHeading title="Keystead Subscription">
        {offersPlans && (
          <>
            <Button variant="text" disabled={invite.isDisableInvite} onClick={invite.handleClickInviteUpgrade}>
              {invite.inviteModifyButtonTitle}
            </Button>
            <ReasonIcon reason={invite.isDisableInvite && invite.infoMessage} />
          </>
        )}
      </CardHeading>
      <WhenSubscriptionsAreRead read={invite.subscriptionsRead}>
        <Fields>
          <Field label="Subscription">{first.subscription}</Field>
          <Field label="Renewal/Expiration">{first.renewalDate}</Field>
          <Field label="Subscription Status">
            <ControlRow>
              <span>{first.subscriptionStatus}</span>
              {offersPlans && invite.isPending && (
                <Button variant="text" size="small" loading={invite.isResending} onClick={invite.resendInvite}>
                  Resend Invite
                </Button>
              )}
            </ControlRow>
          </Field>
        </Fields>
      </WhenSubscriptionsAreRead>
      <InviteUserToUpgradeDialog
        open={invite.inviteUpgradeOpened}
        close={invite.handleCloseModal}
        locationId={invite.locationId}
        modifyInvite={invite.hasPendingInvite}
      />
    </CardFrame>
  );
}
