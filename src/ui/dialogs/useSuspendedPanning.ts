import { useEffect } from "react";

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

/** Keeps the page beneath a dialog from being panned or zoomed by touch. */
export function useSuspendedPanning(isDialogOpen: boolean) {
  useEffect(() => (isDialogOpen ? suspendPanning() : undefined), [isDialogOpen]);
}
