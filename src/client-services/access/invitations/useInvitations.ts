import { useRef } from "react";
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
  return account && (account.inviteStatus ?? "NOT_SENT");
}

const takesInvitation = (status?: InviteStatus) => status === "NOT_SENT" || status === "PENDING" || status === "EXPIRED";

/**
 * One of the letters of which an invitation consists. `send` answers whether it went out, or that none is needed; with `about`, its
 * messages say which one.
 */
type Half = { name: string; content: unknown; send(about?: string): Promise<boolean | "needless"> };

const aboutHalf = (about: string | undefined, text: string) => (about ? `${about}: ${text}` : text);

/** Answers whether all of an invitation has gone out. If not, the next try sends what is missing, and what has been changed since. */
export function useHalves() {
  const { enqueueSuccessSnackbar } = useSnackbar();
  const sent = useRef(new Map<string, string>());

  return async (halves: Half[], success: string) => {
    const justSent: string[] = [];
    let isComplete = true;
    for (const { name, content, send } of halves) {
      const letter = JSON.stringify(content);
      if (sent.current.get(name) === letter) continue;
      const outcome = await send(halves.length > 1 ? name : undefined);
      if (outcome) sent.current.set(name, letter);
      else isComplete = false;
      if (outcome === true) justSent.push(name);
    }
    if (isComplete) enqueueSuccessSnackbar(success);
    else for (const name of justSent) enqueueSuccessSnackbar(aboutHalf(name, success));
    return isComplete;
  };
}

/** The steps of an invitation. Each tells its own failure, by `failureFallback` where the service gives no reason, and answers whether a letter went out. */
export function useInvitations(failureFallback: string) {
  const { run } = useCommand();
  const { enqueueErrorSnackbar } = useSnackbar();
  const [sendHandoff] = useSendAutomationHandoffInviteMutation();
  const [cancelHandoff] = useCancelAutomationHandoffInviteMutation();
  const [resend] = useResendEndUserAppInviteMutation();

  async function inviteToSystem(locationId: string, status: InviteStatus | undefined, offer: Offer, about?: string) {
    const { email, subplans, preselectedSubscription } = offer;
    if (!takesInvitation(status)) {
      enqueueErrorSnackbar(aboutHalf(about, status === "COMPLETE" ? "This system has already been handed off." : failureFallback));
      return false;
    }
    const stored = storedAccount(locationId);
    return run({
      async send() {
        if (status !== "NOT_SENT") await stored.write(() => cancelHandoff({ locationId }).unwrap());
        await stored.write(() => sendHandoff({ locationId, email, excludeAssist: !subplans, preselectedSubscription }).unwrap());
      },
      failure: (failure) => aboutHalf(about, failureText(failure, failureFallback)),
    });
  }

  const inviteToApp = (invitation: EndUserInvitation, about?: string) =>
    run({
      send: () => inviteEndUser(invitation),
      failure: (failure) => aboutHalf(about, failureText(failure, failureFallback, ["internalError", "description"])),
    });

  const resendToApp = (velmoraConnectUserId: string, fallback = failureFallback, about?: string) =>
    run({ send: () => resend({ velmoraConnectUserId }).unwrap(), failure: (failure) => aboutHalf(about, failureText(failure, fallback)) });

  return { inviteToSystem, inviteToApp, resendToApp };
}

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
      if (account?.status === "ENABLED") throw new AcceptedMeanwhile();
      await deleteUsers({ ids: [id] }).unwrap();
    });

  async function cancelInvite(projects: string[], id: string, locationId?: string) {
    const steps = [
      ...(includesAutomation(projects) && locationId
        ? [() => storedAccount(locationId).write(() => cancelHandoff({ locationId }).unwrap())]
        : []),
      ...(projects.includes("connect") ? [() => deleteInvitedAccount(id)] : []),
    ];
    if (steps.length === 0) return false;
    return run({
      async send() {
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
