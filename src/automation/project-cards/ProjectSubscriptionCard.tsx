/*
 * Draws a project's subscriptions as a three-column grid under a heading with an optional invite
 * button. The subscriptions that were read supply the button's title as well as the rows, and a
 * pending row gets a button to resend its invitation. The older and newer cards differ in column
 * widths, the place of the reason and the ids of the rows.
 */
import Replay from "@mui/icons-material/Replay";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Divider from "@mui/material/Divider";
import Typography from "@mui/material/Typography";
import { Fragment } from "react";
import { ReasonIcon } from "~/ui/feedback/ReasonIcon";
import { isSubscriptionPending } from "../isSubscriptionPending";
import { projectTypeName } from "../projectTypes";
import { useProjectSubscriptions } from "../subscriptions/useProjectSubscriptions";
import { inviteButtonTitle, useResendInvite } from "../subscriptions/useSubscriptionInviteActions";
import { WhenSubscriptionsAreRead } from "../subscriptions/WhenSubscriptionsAreRead";
import type { Availability } from "./availability";
import { CardHeading, ControlRow } from "./cardParts";

/**
 * Called without arguments; the button wraps it so that the click event isn't passed on.
 */
export type UpgradeAction = Availability & { onClick(): void };

type Props = {
  /** That of the project's card, with its order. */
  idPrefix: string;
  projectType?: string;
  upgrade?: UpgradeAction;
  locationId: string;
  /** The older card puts the reason before the button, and does not number its lines. */
  isOlder?: boolean;
};

/**
 * The order must match the three cells written for each row below. The grid fills its cells in
 * sequence, so a fourth label without a fourth cell would shift all the rows.
 */
const COLUMNS = ["Subscription", "Renewal/Expiration", "Subscription Status"];

/** The lower half of a project's card, in both generations. */
export function ProjectSubscriptionCard({ idPrefix, projectType, upgrade, locationId, isOlder }: Props) {
  // Kept whole as well as taken apart: WhenSubscriptionsAreRead needs the state of the read, the
  // grid just the rows.
  const read = useProjectSubscriptions(false);
  const { subscriptions } = read;
  // One flag serves the whole list, so while an invitation is being resent all pending rows show a
  // loading button.
  const { resendInvite, isResending } = useResendInvite(locationId);
  // Made once and placed on one side of the button, depending on `isOlder`. A description without
  // `disabled` is not passed on.
  const reason = <ReasonIcon reason={upgrade?.disabled && upgrade.disabledDescription} />;

  return (
    <>
      <Divider />
      <CardHeading title={`${projectTypeName(projectType)} Subscription`}>
        {isOlder && reason}
        {upgrade && (
          <Button variant="text" disabled={upgrade.disabled} onClick={() => upgrade.onClick()}>
            {inviteButtonTitle(subscriptions)}
          </Button>
        )}
        {!isOlder && reason}
      </CardHeading>
      <WhenSubscriptionsAreRead read={read}>
        <Box
          sx={{
            display: "grid",
            gridTemplateColumns: isOlder ? "1fr 1fr 1fr" : "1fr 1fr 2fr",
            alignItems: "baseline",
            columnGap: { xs: 1, sm: 3 },
          }}
        >
          {COLUMNS.map((column) => (
            <Typography key={column} variant="caption" color="textSecondary">
              {column}
            </Typography>
          ))}
          {subscriptions.map((row, index) => {
            // The newer card's first row, index 0, gets ids such as
            // "automationProject1_0_subscription"; the older form gives
            // "automationProject1_subscription".
            const line = isOlder ? idPrefix : `${idPrefix}${index}_`;
            // A fragment keeps the three cells as direct children of the grid. A wrapping element
            // would take up a single cell and break the columns.
            return (
              // biome-ignore lint/suspicious/noArrayIndexKey: two terms of one plan differ in nothing else
              <Fragment key={index}>
                <Typography id={`${line}subscription`}>{row.subscription}</Typography>
                <Typography id={`${line}renewal_expiration`}>{row.renewalDate}</Typography>
                <ControlRow>
                  <Typography id={`${line}subscription_status`}>{row.subscriptionStatus}</Typography>
                  {isSubscriptionPending(row) && (
                    <Button variant="text" size="small" startIcon={<Replay />} loading={isResending} onClick={resendInvite}>
                      Resend Invite
                    </Button>
                  )}
                </ControlRow>
              </Fragment>
            );
          })}
        </Box>
      </WhenSubscriptionsAreRead>
    </>
  );
}
