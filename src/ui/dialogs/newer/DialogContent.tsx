/*
 * Shows the elements of a request in a `DialogWindow`, with a close button and, if the request has
 * content for it, a confirm button. Whether there is a confirm button also decides what dismissing
 * means for the caller.
 */
import DialogActions from "@mui/material/DialogActions";
import DialogBody from "@mui/material/DialogContent";
import { DialogButton } from "../DialogButton";
import type { DialogProps } from "../DialogRecord";
import { DialogWindow } from "./DialogWindow";

/**
 * Links with a `#` in their address look like the text around them and take no clicks.
 */
const richText = {
  "& h1": { lineHeight: 1.25 },
  "& h2": { mt: 4 },
  "& p": { color: "text.primary", mt: 2 },
  '& a[href*="#"]': { color: "inherit", fontWeight: 300, textDecoration: "none", pointerEvents: "none" },
};

/** Takes elements. HTML from the service goes in as `<SanitizedHtml html={…} />`. */
export function DialogContent({ dialog }: DialogProps) {
  const canConfirm = Boolean(dialog.confirmButtonContent);
  // Beside a confirm button, dismissing counts as cancelling and passes true. With the close
  // button alone there is nothing to refuse, so it passes false, just as confirming does.
  const dismiss = () => dialog.close(canConfirm);
  return (
    <DialogWindow dialog={dialog} onDismiss={dismiss}>
      <DialogBody id="alert-dialog-description" tabIndex={0} sx={richText}>
        {dialog.content}
      </DialogBody>
      <DialogActions>
        <DialogButton id={dialog.closeButtonId} variant={canConfirm ? "outlined" : "contained"} autoFocus={!canConfirm} onClick={dismiss}>
          {dialog.closeButtonContent || "Close"}
        </DialogButton>
        {canConfirm && (
          <DialogButton id={dialog.confirmButtonId} autoFocus onClick={() => dialog.close(false)}>
            {dialog.confirmButtonContent}
          </DialogButton>
        )}
      </DialogActions>
    </DialogWindow>
  );
}
