import { useCallback, useState } from "react";
import { usePathChange } from "~/ui/routing/usePathChange";
import { useSuspendedPanning } from "../useSuspendedPanning";
import type { DialogState } from "./DialogKey";

const CLOSED: DialogState = [false, "default"];

/**
 * Which dialog of the registry a screen shows: `openDialog([true, "deleteCustomer"])`. Hand `dialog` and `closeDialog` to a `DialogHost`.
 * The dialog closes when the path changes.
 */
export function useDialogState() {
  const [dialog, setDialog] = useState(CLOSED);
  useSuspendedPanning(dialog[0]);

  const openDialog: (state: DialogState) => void = setDialog;
  const closeDialog = useCallback(() => setDialog(CLOSED), []);
  usePathChange(closeDialog);
  return { dialog, openDialog, closeDialog };
}
