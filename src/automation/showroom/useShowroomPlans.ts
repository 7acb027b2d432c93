/*
 * Joins the read of the subscription codes with the dealer verification and returns one result
 * with a shared loading state. The error flag speaks for the dealer read alone, while a failed
 * refresh of the codes is told by its own snackbar.
 */
import { useEffect } from "react";
import { failureText, UNEXPECTED_ERROR_TEXT } from "~/services/failure";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useDealerVerification } from "../partner-link/useDealerVerification";
import { useSubscriptionCodes } from "./subscriptionCodes.slice";

/** What both frames of the showroom read: the codes, and whether the company may hand them out. It tells of its own failures. */
export function useShowroomPlans() {
  const read = useSubscriptionCodes();
  const dealer = useDealerVerification();
  const { enqueueErrorSnackbar } = useSnackbar();
  const isStillShown = useIsStillShown();
  const isLoading = read.isLoading || dealer.isLoadingDealerMapping;
  // Stays false until both reads have settled, so the error snackbar waits for the codes as well.
  const isError = !isLoading && dealer.errorGettingDealerMappingInformation;

  useEffect(() => {
    if (isError) enqueueErrorSnackbar("Failed to get KT dealer account information. Please try again later.");
  }, [isError, enqueueErrorSnackbar]);

  async function handleRefetch() {
    // A call that comes once the screen is gone starts no read and so shows no snackbar.
    if (!isStillShown()) return;
    const { error } = await read.refetch();
    if (error) enqueueErrorSnackbar(`failed to refresh: ${failureText(error, UNEXPECTED_ERROR_TEXT, ["description", "ownMessage"])}`);
  }

  const { dealerNotVerified, isFetchingDealerMapping } = dealer;
  return { codes: read.currentData?.subscriptionCodes, dealerNotVerified, isFetchingDealerMapping, isLoading, isError, handleRefetch };
}
