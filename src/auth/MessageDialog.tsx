/*
 * Shows a message under a title and links both to the dialog for screen readers through the ids it
 * is given. It keeps no state of its own: the button and the dialog's own ways of closing all end
 * in `onClose`.
 */
import Dialog, { type DialogProps } from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { DialogButton } from "~/ui/dialogs/DialogButton";

type Props = Pick<DialogProps, "maxWidth"> & {
  title: string;
  titleId: string;
  /**
   * Put on the element around `children`, so it has something to point to only when there are
   * some.
   */
  descriptionId?: string;
  buttonText?: string;
  buttonId?: string;
  /**
   * Has to make the caller stop drawing the dialog, which can't close by itself.
   */
  onClose: () => void;
  children?: ReactNode;
};

/** How the sign-in screens report: a dialog with one button, open for as long as it is drawn. */
export function MessageDialog({ title, titleId, descriptionId, buttonText = "OK", buttonId, maxWidth = "sm", onClose, children }: Props) {
  return (
    <Dialog open fullWidth maxWidth={maxWidth} aria-labelledby={titleId} aria-describedby={descriptionId} onClose={onClose}>
      <DialogTitle id={titleId}>{title}</DialogTitle>
      {children && (
        // A long document is scrolled with the keyboard.
        <DialogContent id={descriptionId} tabIndex={typeof children === "string" ? undefined : 0}>
          <Typography component="div">{children}</Typography>
        </DialogContent>
      )}
      <DialogActions>
        <DialogButton autoFocus id={buttonId} onClick={onClose}>
          {buttonText}
        </DialogButton>
      </DialogActions>
    </Dialog>
  );
}
