/*
 * Puts one open or closed request on the dark layer and picks its body by `variant`; a variant
 * that matches none leaves the layer empty. While the dialog is open, the phone's back button
 * calls `close(true)`, except for "progress".
 */
import { useEffect } from "react";
import { onBackButton } from "~/services/phone/backButton";
import type { DialogProps } from "../../dialogs/DialogRecord";
import { DialogFadeWrapper } from "./DialogFadeWrapper";
import { DialogProgress } from "./DialogProgress";
import { LegacyDialogAlert } from "./LegacyDialogAlert";
import { LegacyDialogConfirm } from "./LegacyDialogConfirm";
import { LegacyDialogContent } from "./LegacyDialogContent";

export function LegacyDialog({ dialog }: DialogProps) {
  // Taken apart so that the effect depends on these values and not on the whole `dialog` object.
  const { isOpen, variant, close } = dialog;
  // Escape, which the back button stands for elsewhere, closes none of these.
  useEffect(() => (isOpen && variant !== "progress" ? onBackButton(() => close(true)) : undefined), [isOpen, variant, close]);

  return (
    <DialogFadeWrapper isOpen={dialog.isOpen}>
      {dialog.variant === "alert" && <LegacyDialogAlert dialog={dialog} />}
      {dialog.variant === "confirm" && <LegacyDialogConfirm dialog={dialog} />}
      {dialog.variant === "content" && <LegacyDialogContent dialog={dialog} />}
      {dialog.variant === "progress" && <DialogProgress dialog={dialog} />}
    </DialogFadeWrapper>
  );
}
