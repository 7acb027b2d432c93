/*
 * Shows a title and a text of HTML that the host passes on, with a progress bar in their place
 * while `isLoading` holds. The registry reaches it through the default export and the file name,
 * which has to match the key.
 */
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import LinearProgress from "@mui/material/LinearProgress";
import type { ReactNode } from "react";
import { SanitizedHtml } from "~/ui/html/SanitizedHtml";
import { DialogButton } from "../DialogButton";

type Props = { isLoading?: boolean; title?: ReactNode; content?: string; closeButtonId?: string; closeDialog: () => void };

export default function RawHtmlDialog({ isLoading, title, content, closeButtonId, closeDialog }: Props) {
  // In this state there is no title and no button, so closing is left to the host's window.
  if (isLoading) {
    return (
      <DialogContent>
        <LinearProgress aria-label="Loading" />
      </DialogContent>
    );
  }
  // The id sits on a span inside the title because `DialogTitle` takes its own id from the window
  // around it. Set on the title itself, it would replace the one that names the window.
  return (
    <>
      <DialogTitle>
        <span id="alert-dialog-title">{title}</span>
      </DialogTitle>
      <DialogContent id="alert-dialog-description" tabIndex={0}>
        <SanitizedHtml html={content} />
      </DialogContent>
      <DialogActions>
        <DialogButton id={closeButtonId} onClick={() => closeDialog()}>
          Close
        </DialogButton>
      </DialogActions>
    </>
  );
}
