/*
 * Sends, repeats and withdraws invitations of two kinds: the handoff of an automation system,
 * which belongs to a location, and app access, which belongs to an end user's account. The
 * commands run through `useCommand`, which receives the texts for failures and returns the
 * outcome. For a handoff the caller reads the status first with `readInviteStatus` and passes it
 * to `inviteToSystem`, which decides by it whether to send, to replace or to refuse. Writes to a
 * stored account go through its stored record.
 */
import type { PlanValues } from "~/automation/subscriptions/usePlanOptions";
import { logAnalyticsEvent } from "~/services/analytics/logAnalyticsEvent";
import { failureText } from "~/services/failure";
import { automationAccountsApi, type InviteStatus } from "~/services/slices/automationAccounts.slice";
import {
  type EndUserInvitation,
  useDeleteEndUserAppUsersMutation,
  useResendEndUserAppInviteMutation,
} from "~/services/slices/endUsers.slice";
import { storedRecord } from "~/services/storedRecord";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useCommand } from "~/ui/writes/useCommand";
import { includesAutomation } from "../applications";
import { inviteEndUser, storedEndUsers } from "../endUserAccess";
import { useCancelAutomationHandoffInviteMutation, useSendAutomationHandoffInviteMutation } from "./automationHandoff.slice";

type Offer = PlanValues & { email: string };

/** A location has one invitation at a time. */
const storedAccount = (locationId: string) => storedRecord(automationAccountsApi.endpoints.getAccountsAutomationV2, { locationId });

/** Read at the moment of sending: a colleague, the customer or a try that got half-way may have changed it. Nothing without an account. */
export async function readInviteStatus(locationId: string): Promise<InviteStatus | undefined> {
  const { account } = await storedAccount(locationId).read();
  // An account without a status counts as "NOT_SENT", while a missing account stays undefined,
  // which `inviteToSystem` refuses.
  return account && (account.inviteStatus ?? "NOT_SENT");
}

/**
 * A status outside these three, such as "COMPLETE" or undefined, rules out a new invitation.
 */
const takesInvitation = (status?: InviteStatus) => status === "NOT_SENT" || status === "PENDING" || status === "EXPIRED";

/** The steps of an invitation. Each tells its own failure, by `failureFallback` where the service gives no reason, and answers whether a letter went out. */
export function useInvitations(failureFallback: string) {
  const { run } = useCommand();
  const { enqueueErrorSnackbar } = useSnackbar();
  const [sendHandoff] = useSendAutomationHandoffInviteMutation();
  const [cancelHandoff] = useCancelAutomationHandoffInviteMutation();
  const [resend] = useResendEndUserAppInviteMutation();

  async function inviteToSystem(locationId: string, status: InviteStatus | undefined, offer: Offer) {
    const { email, subplans, preselectedSubscription } = offer;
    if (!takesInvitation(status)) {
      // Told here because `run`, which reports the other failures, is not reached on this path.
      enqueueErrorSnackbar(status === "COMPLETE" ? "This system has already been handed off." : failureFallback);
      return false;
    }
    const stored = storedAccount(locationId);
    return run({
      async send() {
        // A pending or expired invitation has to go before a new one can be sent. For "PENDING"
        // the calls are cancel, then send; for "NOT_SENT" just send. If the cancelling fails, its
        // rejection skips the sending.
        if (status !== "NOT_SENT") await stored.write(() => cancelHandoff({ locationId }).unwrap());
        // Assist is excluded if `subplans` is empty or undefined.
        await stored.write(() => sendHandoff({ locationId, email, excludeAssist: !subplans, preselectedSubscription }).unwrap());
      },
      failure: (failure) => failureText(failure, failureFallback),
    });
  }

  const inviteToApp = (invitation: EndUserInvitation) =>
    run({
      send: () => inviteEndUser(invitation),
      failure: (failure) => failureText(failure, failureFallback, ["internalError"]),
    });

  // A caller may pass its own `fallback` for this one call; otherwise the text given to the hook
  // is used.
  const resendToApp = (velmoraConnectUserId: string, fallback = failureFallback) =>
    run({ send: () => resend({ velmoraConnectUserId }).unwrap(), failure: (failure) => failureText(failure, fallback) });

  return { inviteToSystem, inviteToApp, resendToApp };
}

/**
 * Its own class, so that the failure handler can tell an accepted invitation from a failed
 * request.
 */
class AcceptedMeanwhile extends Error {}

/** `cancelInvite` withdraws an invitation of either kind, tells how that went and answers whether it is gone. */
export function useCancelInvite(customerId: string) {
  const { run, isBusy: isCancelling } = useCommand();
  const [cancelHandoff] = useCancelAutomationHandoffInviteMutation();
  const [deleteUsers] = useDeleteEndUserAppUsersMutation();

  // An invitation to the app is withdrawn by deleting its account, which the person may have begun to use since the list was read.
  const deleteInvitedAccount = (id: string) =>
    storedEndUsers(customerId).change(async ({ items }) => {
      const account = items.find((user) => user.connectUserId === id);
      // Thrown before the deletion, so an account in use is kept. The check runs on the list that
      // `change` hands over, not on the one that the page shows.
      if (account?.status === "ENABLED") throw new AcceptedMeanwhile();
      await deleteUsers({ ids: [id] }).unwrap();
    });

  async function cancelInvite(projects: string[], id: string, locationId?: string) {
    // The steps are functions, so nothing starts until `run` calls `send`. Projects with "connect"
    // and no automation give one step, the deletion. Automation without a `locationId` adds no
    // step, because the handoff is addressed by location.
    const steps = [
      ...(includesAutomation(projects) && locationId
        ? [() => storedAccount(locationId).write(() => cancelHandoff({ locationId }).unwrap())]
        : []),
      ...(projects.includes("connect") ? [() => deleteInvitedAccount(id)] : []),
    ];
    // Nothing to withdraw: the answer is false, and no message is shown.
    if (steps.length === 0) return false;
    return run({
      async send() {
        // One after the other, the handoff first. A step that fails keeps the later ones from
        // running, so the account is not deleted if the handoff could not be cancelled.
        for (const step of steps) await step();
      },
      success: "Invitation successfully removed",
      failure: (failure) =>
        failure instanceof AcceptedMeanwhile
          ? "This invitation has already been accepted."
          : failureText(failure, "Could not cancel invite"),
    });
  }

  return { cancelInvite, isCancelling };
}

export type InvitedController = { deviceId: string; name: string; roomName: string };

/**
 * Turns an offer into an analytics event. A controller named "Hub" in the room "Hall" is logged as
 * "Hub (Hall)"; without a controller, its name and id are empty strings.
 */
export function logSubscriptionInvite(locationId: string, offer: Offer, controller?: InvitedController) {
  logAnalyticsEvent("sendSubscriptionInvite", {
    "Keystead Connect Offered": true,
    "Keystead Assist Selected": Boolean(offer.subplans),
    "Keystead Assist Offered": Boolean(offer.preselectedAssist),
    "Keystead Assist Premium Offered": Boolean(offer.preselectedPremium),
    "Customer Invited Email": offer.email,
    "Primary Controller": controller ? `${controller.name} (${controller.roomName})` : "",
    "Controller ID": controller?.deviceId ?? "",
    "Location Id": locationId,
  });
}
