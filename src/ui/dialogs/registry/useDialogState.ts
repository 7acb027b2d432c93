import { useCallback, useEffect, useState } from "react";
import type { DialogState } from "./DialogKey";

const CLOSED: DialogState = [false, "default"];

// The page has one body, however many screens hold a dialog open.
let openDialogCount = 0;
let touchActionBefore = "";

function suspendPanning() {
  const { style } = document.body;
  if (openDialogCount++ === 0) {
    touchActionBefore = style.touchAction;
    style.touchAction = "none";
  }
  return () => {
    if (--openDialogCount === 0) style.touchAction = touchActionBefore;
  };
}

/** Which dialog of the registry a screen shows: `openDialog([true, "deleteCustomer"])`. Hand `dialog` and `closeDialog` to a `DialogHost`. */
export function useDialogState() {
  const [dialog, setDialog] = useState(CLOSED);
  const [isOpen] = dialog;
  useEffect(() => (isOpen ? suspendPanning() : undefined), [isOpen]);

  const openDialog: (state: DialogState) => void = setDialog;
  const closeDialog = useCallback(() => setDialog(CLOSED), []);
  return { dialog, openDialog, closeDialog };
}
