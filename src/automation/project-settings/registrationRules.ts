import type { AutomationAccountRecord } from "~/services/slices/automationAccounts.slice";

/** An open handoff has to be cancelled first, and without an account there is nothing to unregister from. */
export const blocksUnregistering = (account?: AutomationAccountRecord) =>
  !account || account.inviteStatus === "PENDING" || account.inviteStatus === "EXPIRED";

/** What the cards of a primary controller take for its Register and Unregister buttons. The handlers tell how it went. */
export type RegistrationProps = {
  automationAccount?: AutomationAccountRecord;
  isRegistered: boolean;
  disableRegisterButton: boolean;
  disableUnregisterButton: boolean;
  handleRegisterController(): Promise<unknown>;
  handleUnregisterController(): Promise<unknown>;
};
