import type { DialogRecord } from "~/ui/dialogs/DialogRecord";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import { useDialog } from "~/ui/dialogs/useDialog";

type More = DialogRecord & {
  /** Which of several it is about. */
  target?: (string | undefined)[];
};

/** Asks before a change that may cut somebody off, and answers whether to go on. */
export function useWarning() {
  const { open } = useDialog();
  return (titleContent: string, { target, content, ...more }: More = {}) => {
    const named = (
      <>
        {target && <QuestionTarget lines={target} />}
        {content}
      </>
    );
    const buttons = { closeButtonContent: "Cancel", confirmButtonContent: "Confirm" };
    return isConfirmed(open({ variant: "confirm", color: "warning", titleContent, content: named, ...buttons, ...more }));
  };
}
