import type { DialogRecord } from "~/ui/dialogs/DialogRecord";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";

/** Asks before a change that may cut somebody off, and answers whether to go on. */
export function useWarning() {
  const { open } = useDialog();
  return (titleContent: string, more?: DialogRecord) =>
    isConfirmed(
      open({ variant: "confirm", color: "warning", titleContent, closeButtonContent: "Cancel", confirmButtonContent: "Confirm", ...more }),
    );
}
