/*
 * Shows the showroom plans page of the newer account section to users with access, and sends
 * others to the users' address. Two separate reads feed it: the subscription codes, and the check
 * of the dealer account. They fail differently: without the dealer information the page is empty
 * and a snackbar tells why, while missing codes only put a failure with a reload below the heading
 * and counter. The plans appear when both reads have finished and the dealer is verified.
 */
import InfoOutlined from "@mui/icons-material/InfoOutlined";
import PersonAdd from "@mui/icons-material/PersonAdd";
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import LinearProgress from "@mui/material/LinearProgress";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useEffect, useState } from "react";
import { Navigate } from "react-router";
import { LinkYourAccountAlert } from "~/automation/partner-account/LinkYourAccountAlert";
import { LinkAccountReason, useDealerVerification } from "~/automation/partner-account/useDealerVerification";
import { NotBuiltYet } from "~/ui/feedback/NotBuiltYet";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { TooltipCompat } from "~/ui/text/TooltipCompat";
import { usersAddress } from "../accountAddress";
import { countPlans, type ShowroomCodes, useSubscriptionCodes } from "./subscriptionCodes.slice";
import { useShowroomAccess } from "./useShowroomAccess";

/** Whoever has no tab for the showroom has no address for it either. */
export function ShowroomTab() {
  // Access starts as "unknown" while it is being read. Redirecting at that point would turn away
  // users who are about to be granted access.
  const access = useShowroomAccess();
  if (access === "unknown") return <LinearProgress aria-label="Loading" />;
  return access === "granted" ? <ShowroomPlansPage /> : <Navigate replace to={usersAddress()} />;
}

function ShowroomPlansPage() {
  const codesRead = useSubscriptionCodes();
  const { dealerNotVerified, isFetchingDealerMapping, errorGettingDealerMappingInformation } = useDealerVerification();
  const { enqueueErrorSnackbar } = useSnackbar();
  const [isInviting, setIsInviting] = useState(false);
  // Undefined until the codes have been read, and after a failed first read. `PlanCounter` accepts
  // that and disables its button.
  const codes = codesRead.currentData?.subscriptionCodes;
  const isBusy = codesRead.isLoading || isFetchingDealerMapping;
  // Waits for the codes too, so that the failure is not announced while the progress bar is still
  // showing.
  const hasFailed = !isBusy && errorGettingDealerMappingInformation;

  // Announced from an effect because a call during render would repeat the message with each
  // render. It runs when `hasFailed` turns true, and again only if one of its dependencies changes
  // while the failure lasts.
  useEffect(() => {
    if (hasFailed) enqueueErrorSnackbar("Failed to get KT dealer account information. Please try again later.");
  }, [hasFailed, enqueueErrorSnackbar]);

  // Must stay below the effect: returning earlier would skip a hook in some renders, which React
  // does not allow, and the message would not be sent.
  if (hasFailed) return null;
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
          {codesRead.isError && !codes ? (
            <ReadFailure text="Failed to load invites" onReload={codesRead.refetch} />
          ) : (
            <NotBuiltYet title="Invitation Codes" />
          )}
          <Dialog open={isInviting} onClose={() => setIsInviting(false)}>
            <NotBuiltYet title="Invite User to Keystead Connect" />
          </Dialog>
        </>
      )}
    </>
  );
}

/**
 * `tabIndex` makes the icon reachable by keyboard, so that the explanation is not tied to a mouse,
 * and `titleAccess` names the icon for screen readers.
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
  const { used, total } = countPlans(codes);
  // A missing `remainingCodes` does not count as used up, which is why the type is checked first.
  // With 0 left, or a negative number, the button is disabled; with 1 left it stays enabled.
  const isUsedUp = typeof codes?.remainingCodes === "number" && codes.remainingCodes <= 0;
  return (
    <Stack direction="row" sx={{ alignItems: "center", flexWrap: "wrap", gap: 2 }}>
      <Typography variant="caption" color="textSecondary" sx={{ textTransform: "uppercase" }}>
        Plans:
      </Typography>
      <Typography data-testid="remaining-codes">{`${used} / ${total}`}</Typography>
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
