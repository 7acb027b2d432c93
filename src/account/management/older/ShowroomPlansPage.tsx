/*
 * Shows a company's free showroom plans: how many are used, a grid of the generated codes, and a
 * dialog for inviting someone. `ShowroomTab` mounts the page only once access is granted, so the
 * page's hooks don't run for anyone else. `useShowroomPlans` supplies both the codes and the state
 * of the dealer check, and the plans appear only when neither is loading and the dealer is
 * verified. The grid and the dialog share `handleRefetch`, so a change made in either renews what
 * the counter shows too.
 */
import InfoOutlined from "@mui/icons-material/InfoOutlined";
import PersonAdd from "@mui/icons-material/PersonAdd";
import Button from "@mui/material/Button";
import LinearProgress from "@mui/material/LinearProgress";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { Navigate } from "react-router";
import { LinkYourAccountAlert } from "~/automation/partner-link/LinkYourAccountAlert";
import { LinkAccountReason } from "~/automation/partner-link/useDealerVerification";
import { ConnectInviteDialog } from "~/automation/showroom/ConnectInviteDialog";
import { ConnectInvitesGrid } from "~/automation/showroom/ConnectInvitesGrid";
import { countPlans, type ShowroomCodes } from "~/automation/showroom/subscriptionCodes.slice";
import { useShowroomPlans } from "~/automation/showroom/useShowroomPlans";
import { TooltipCompat } from "~/ui/text/TooltipCompat";
import { usersAddress } from "../../accountAddress";
import { useShowroomAccess } from "./useShowroomAccess";

/** Whoever has no tab for the showroom has no address for it either. */
export function ShowroomTab() {
  // "unknown" has to be handled before the redirect, or an owner would be sent away while their
  // rights are still being read.
  const access = useShowroomAccess();
  if (access === "unknown") return <LinearProgress aria-label="Loading" />;
  // `replace` puts the users' address in place of this one in the history, so Back does not lead
  // here and bounce again.
  return access === "granted" ? <ShowroomPlansPage /> : <Navigate replace to={usersAddress()} />;
}

function ShowroomPlansPage() {
  const { codes, dealerNotVerified, isFetchingDealerMapping, isLoading, isError, handleRefetch } = useShowroomPlans();
  // Held here because the button that opens the dialog sits in `PlanCounter`, beside the dialog
  // and not above it.
  const [isInviting, setIsInviting] = useState(false);
  const isBusy = isLoading || isFetchingDealerMapping;

  // Comes before the other checks, so a failure hides even the alert about linking an account.
  if (isError) return null;
  return (
    <>
      {isBusy && <LinearProgress aria-label="Loading" />}
      <LinkYourAccountAlert show={!isBusy && dealerNotVerified} attemptedToAccess={LinkAccountReason.showroomAndDemo} />
      {!isBusy && !dealerNotVerified && (
        <>
          <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between", flexWrap: "wrap", gap: 2, py: 2 }}>
            <ShowroomPlansHeading />
            <PlanCounter codes={codes} handleInviteUser={() => setIsInviting(true)} />
          </Stack>
          <ConnectInvitesGrid subscriptionCodes={codes?.generatedCodes} isLoading={isBusy} onChange={handleRefetch} />
          <ConnectInviteDialog open={isInviting} onClose={() => setIsInviting(false)} onSent={handleRefetch} />
        </>
      )}
    </>
  );
}

/**
 * The icon is no control of its own; `tabIndex` lets keyboard users reach it, and `titleAccess`
 * gives it a name.
 */
function ShowroomPlansHeading() {
  return (
    <Stack direction="row" sx={{ alignItems: "center", gap: 1 }}>
      <Typography variant="h2">Showroom & Demo Systems</Typography>
      <TooltipCompat
        background="#fff"
        content="Grant a limited number of Keystead users access to a free Keystead Connect plan."
        contentProps={{ sx: { color: "grey.700", textAlign: "center" } }}
      >
        <InfoOutlined color="primary" fontSize="small" tabIndex={0} titleAccess="About the free plans" />
      </TooltipCompat>
    </Stack>
  );
}

function PlanCounter({ codes, handleInviteUser }: { codes?: ShowroomCodes; handleInviteUser: () => void }) {
  // Without codes a dash stands in for the figures and the button is disabled. With 3 of 10 plans
  // used the text is "3 / 10", and the button stays enabled until `isUsedUp` is true.
  const { used, total, isUsedUp } = countPlans(codes);
  return (
    <Stack direction="row" sx={{ alignItems: "center", flexWrap: "wrap", gap: 2 }}>
      <Typography variant="caption" color="textSecondary" sx={{ textTransform: "uppercase" }}>
        Plans:
      </Typography>
      <Typography data-testid="remaining-codes">{codes ? `${used} / ${total}` : "—"}</Typography>
      <Button
        id="freeKeysteadPlans_inviteBtn"
        data-testid="invite-user-button"
        variant="contained"
        startIcon={<PersonAdd />}
        disabled={!codes || isUsedUp}
        onClick={handleInviteUser}
      >
        Invite to Keystead Connect
      </Button>
    </Stack>
  );
}
