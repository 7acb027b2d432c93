/*
 * Reads in a chain, each link opened by the one before: the system subscriptions, then the account
 * if none of them count, then the legacy licence and the upgrade invite if there is an account.
 * The answers are merged into one set of rows, and the failures that matter into one error with a
 * retry.
 */
import { useEffect } from "react";
import { useParams } from "react-router";
import { failureMessage } from "~/services/failure";
import { useGetAccountsAutomationV2Query } from "~/services/slices/automationAccounts.slice";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { subscriptionRows } from "./subscriptionRows";
import { useGetLocationsLocationIdLegacySubscriptionsV1Query, useGetSystemsubscriptionsV1Query } from "./subscriptions.slice";
import { useGetAccountsAutomationLegacyUpgradesLocationIdV1Query } from "./upgradeInvites.slice";

const askIf = (isWanted: boolean) => ({ skip: !isWanted, refetchOnMountOrArgChange: true });

/** The subscriptions of the route's location. Older projects have none, but may have a licence or an invite to upgrade. */
export function useProjectSubscriptions(includeRemoteSupport = true) {
  const { locationId = "" } = useParams();
  const { enqueueErrorSnackbar } = useSnackbar();

  const system = useGetSystemsubscriptionsV1Query({ locationId }, askIf(Boolean(locationId)));
  // Leaving out remote support also affects the chain: a location with nothing else counts as
  // having none, and goes on to the older-project reads.
  const current = (system.currentData?.systemSubscriptions ?? []).filter(
    ({ deleted, subscriptionType }) => !deleted && (includeRemoteSupport || !subscriptionType?.name.includes("Halcyra")),
  );
  // The list is also empty before an answer has come, so its length alone can't tell "none" from
  // "not known yet".
  const hasNone = Boolean(system.currentData) && !system.isError && current.length === 0;

  // The workspace has usually just read it.
  const account = useGetAccountsAutomationV2Query({ locationId }, { skip: !hasNone, refetchOnMountOrArgChange: 10 });
  const isOlderProject = hasNone && !account.isError && Boolean(account.currentData?.account);
  const legacy = useGetLocationsLocationIdLegacySubscriptionsV1Query({ locationId }, askIf(isOlderProject));
  const invite = useGetAccountsAutomationLegacyUpgradesLocationIdV1Query({ locationId }, askIf(isOlderProject));

  // The service says "no licence" by refusing.
  const hasLegacyFailed = legacy.isError && !failureMessage(legacy.error)?.description?.includes("not a legacy account");
  // A skipped query can't be an error, so retry repeats just the reads that ran and failed.
  const failed = [system, invite, ...(hasLegacyFailed ? [legacy] : [])].filter((read) => read.isError);
  const isError = failed.length > 0;
  // Keyed on the boolean, so a second read failing while the first error stands brings no second
  // message.
  useEffect(() => {
    if (isError) enqueueErrorSnackbar("Unable to retrieve subscription information.");
  }, [isError, enqueueErrorSnackbar]);

  return {
    subscriptions: subscriptionRows(current, invite.currentData?.status, legacy.currentData?.licenses?.[0]),
    isLoading: [system, account, legacy, invite].some((read) => read.isLoading),
    isError,
    retry() {
      for (const read of failed) read.refetch();
    },
  };
}
