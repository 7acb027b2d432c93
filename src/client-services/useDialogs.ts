import { type ReactNode, useEffect, useEffectEvent } from "react";
import type { DialogRecord } from "~/ui/dialogs/DialogRecord";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";

/** The two dialogs of these pages: a question before an action, and the notice that it failed. */
export function useDialogs() {
  const { open } = useDialog();
  return {
    confirm: (titleContent: string, content: ReactNode, buttons?: DialogRecord) =>
      isConfirmed(open({ variant: "confirm", color: "warning", titleContent, content, ...buttons })),
    alert: (titleContent: string, content: string, buttons?: DialogRecord) =>
      void open({ variant: "alert", color: "danger", titleContent, content, ...buttons }),
  };
}

/** Opens the alert each time that `hasFailed` becomes true. */
export function useFailureAlert(hasFailed: boolean, title: string, content: string) {
  const { alert } = useDialogs();
  const tell = useEffectEvent(() => alert(title, content));
  useEffect(() => {
    if (hasFailed) tell();
  }, [hasFailed]);
}
