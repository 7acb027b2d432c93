/*
 * Asks for confirmation before a controller is unregistered, by filling the general removal dialog
 * with fixed texts. If a handoff invitation exists, the word UNREGISTER is passed as the
 * validation key, which the helper message asks the user to type.
 */
import type { ReactNode } from "react";
import type { AutomationAccountRecord } from "~/services/slices/automationAccounts.slice";
import { RemoveConfirmationDialog } from "~/ui/dialogs/deletion/RemoveConfirmationDialog";
import { hasInvitation } from "../account/invitation";

type Props = {
  isOpen: boolean;
  automationAccount?: AutomationAccountRecord;
  /** Names the controller, where the page behind shows others too. */
  target?: ReactNode;
  onClose: () => void;
  /** Tells the user how it went. */
  onSubmit: () => Promise<unknown>;
};

/**
 * The remaining props are spread last, so one added to `Props` under the name of a fixed text
 * would replace that text.
 */
export function UnregisterDialog({ automationAccount, target = "", ...props }: Props) {
  return (
    <RemoveConfirmationDialog
      handleMessagesExternally
      validationKey={hasInvitation(automationAccount) ? "UNREGISTER" : ""}
      title="Unregister Controller?"
      subTitle={target}
      description="If a controller is unregistered, remote access will be removed and this project will only be accessible on the local network."
      helperMessage="There appears to be an invitation for handoff already sent. Type 'UNREGISTER' if you wish to proceed with unregistering the project?"
      deleteButtonLabel="UNREGISTER"
      {...props}
    />
  );
}
