/*
 * Makes a row's menu item that asks for confirmation and then deletes the invitation's code. The
 * hook runs once for the grid, and the function it returns is called for each row, so the rows
 * share one command and its list of codes under way. A declined question ends without a request,
 * and onDelete runs only after a successful removal.
 */
import PersonRemove from "@mui/icons-material/PersonRemove";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import { useDialogAsync } from "~/ui/dialogs/useDialogAsync";
import type { GridAction } from "~/ui/grid/GridColumn";
import { useCommand } from "~/ui/writes/useCommand";
import { type SubscriptionCode, useRemoveConnectInvite } from "./subscriptionCodes.slice";

/**
 * `consumed` is added by the grid, according to the list a code came from; here it picks the
 * wording of the question.
 */
export type ListedCode = SubscriptionCode & { consumed: boolean };

/** Makes the item of a row's menu that takes its invitation back. */
export function useRevokeInviteAction(onDelete: () => void): (code: ListedCode) => GridAction {
  const { open } = useDialogAsync();
  const [removeInvite] = useRemoveConnectInvite();
  const { run, underWay } = useCommand<string>();

  async function revoke({ generatedCode: code, consumed, invitedEmail }: ListedCode) {
    const question = consumed
      ? "Are you sure you want to remove this invitation? This will result in the cancellation of the customer's free plan."
      : "Are you sure you want to remove this invitation?";
    const content = (
      <>
        {question}
        <QuestionTarget lines={[invitedEmail, code]} />
      </>
    );
    if (!(await isConfirmed(open({ variant: "confirm", titleContent: "Delete invitation", content, closeButtonContent: "CANCEL" }))))
      return;
    // `asked` names the removal by its code, and the menu item looks for the same code in
    // underWay, so only the row concerned is disabled.
    const isRemoved = await run({
      asked: code,
      send: () => removeInvite({ code }).unwrap(),
      success: "Invite removed successfully",
      failure: "Failed to remove invite",
    });
    if (isRemoved) onDelete();
  }

  return (code) => ({
    label: "Revoke Subscription",
    "data-testid": "RevokeAction",
    icon: <PersonRemove />,
    showInMenu: true,
    disabled: underWay.includes(code.generatedCode),
    onClick: () => revoke(code),
  });
}
