/*
 * Renders the free plans of an account's owner: a count, an invite button and the grid of codes.
 * The hook joins the plans with the user's own record, a feature flag and the open state of the
 * invite dialog. The component then shows nothing, a progress bar, a request to link the account,
 * or the card. The header's button only opens the dialog; once the dialog has sent an invitation,
 * handleRefetch reads the codes again, which updates count and grid together.
 */
import InfoOutlined from "@mui/icons-material/InfoOutlined";
import Button from "@mui/material/Button";
import LinearProgress from "@mui/material/LinearProgress";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { oneUser, useGetUsersV1Query } from "~/account/users/users.slice";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { Explanation } from "~/ui/text/Explanation";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { LinkYourAccountAlert } from "../partner-link/LinkYourAccountAlert";
import { LinkAccountReason } from "../partner-link/useDealerVerification";
import { ConnectInviteDialog } from "./ConnectInviteDialog";
import { ConnectInvitesGrid } from "./ConnectInvitesGrid";
import { countPlans, type ShowroomCodes } from "./subscriptionCodes.slice";
import { useShowroomPlans } from "./useShowroomPlans";

function useShowroomSystems() {
  const plans = useShowroomPlans();
  // currentData is empty while a record for another user ID is loading, so an earlier user's
  // ownership is not applied to this one. Until the record arrives isOwner is undefined, and the
  // section counts as hidden.
  const ownRecord = useGetUsersV1Query(oneUser(useUserDetails().userId)).currentData?.items[0];
  const [showFreeKeysteadPlans] = useSplitTreatment(FeatureFlag.snowSubscriptionCodeScreen);
  const [showSendInviteModal, setShowSendInviteModal] = useState(false);
  return {
    ...plans,
    showFreeKeysteadPlans,
    showSendInviteModal,
    setShowSendInviteModal,
    handleInviteUser: () => setShowSendInviteModal(true),
    hideShowRoomAndDemo: !ownRecord?.isOwner,
  };
}

/** The company's free plans, for its owner only. */
export function ShowroomSystemsSection() {
  const { codes, dealerNotVerified, isLoading, isError, handleRefetch, handleInviteUser, ...showroom } = useShowroomSystems();
  // Comes before the loading check, so that somebody who is not the owner does not see a progress
  // bar for a section that will not appear. Codes may still be missing after both checks; the
  // header and the grid each handle that.
  if (isError || showroom.hideShowRoomAndDemo) return null;
  if (isLoading) return <LinearProgress aria-label="Loading" />;
  // The invite dialog sits beside the card rather than in it, and stays mounted while closed. It
  // needs that to keep an address whose sending failed, whatever the card does with its content
  // when collapsed.
  return (
    <div>
      <LinkYourAccountAlert show={dealerNotVerified} attemptedToAccess={LinkAccountReason.showroomAndDemo} />
      {!dealerNotVerified && showroom.showFreeKeysteadPlans && (
        <>
          <CollapseCard
            id="showroom-and-demo-systems"
            title="Showroom & Demo Systems"
            startAdornment={<ShowroomHeader codes={codes} handleInviteUser={handleInviteUser} />}
          >
            <ConnectInvitesGrid subscriptionCodes={codes?.generatedCodes} isLoading={isLoading} onChange={handleRefetch} />
          </CollapseCard>
          <ConnectInviteDialog
            open={showroom.showSendInviteModal}
            onClose={() => showroom.setShowSendInviteModal(false)}
            onSent={handleRefetch}
          />
        </>
      )}
    </div>
  );
}

/** What follows the title in the card's title row. */
function ShowroomHeader({ codes, handleInviteUser }: { codes?: ShowroomCodes; handleInviteUser: () => void }) {
  const isSmall = useIsBelow("sm");
  // Two codes handed out and three remaining give "2 / 5". With none remaining it is "2 / 2", and
  // isUsedUp disables the button. Without codes the result is 0 of 0 and not used up, which would
  // look like a real count, so the dash and the button both test `codes` themselves.
  const { used, total, isUsedUp } = countPlans(codes);
  return (
    <Stack direction="row" sx={{ flex: 1, alignItems: "center", gap: 2, whiteSpace: "nowrap" }}>
      <Explanation describeChild title="Grant a limited number of Keystead users access to a free Keystead Connect plan.">
        <InfoOutlined color="primary" fontSize="small" tabIndex={0} titleAccess="About the free plans" />
      </Explanation>
      <Typography color="textSecondary" sx={{ ml: { sm: "auto" } }}>
        Plans:
      </Typography>
      <Typography>{codes ? `${used} / ${total}` : "—"}</Typography>
      {!isSmall && (
        <Button id="heading_freeKeysteadPlans_inviteBtn" variant="outlined" disabled={!codes || isUsedUp} onClick={handleInviteUser}>
          Invite to Keystead Connect
        </Button>
      )}
    </Stack>
  );
}
