/*
 * Frames its children as a MUI dialog with the request's title above them. The window does not
 * close by itself: it follows `dialog.isOpen` and reports a dismissal through `onDismiss`. The
 * children have to carry the id `alert-dialog-description`, because the window names it as its
 * description but does not set it.
 */
import Dialog from "@mui/material/Dialog";
import DialogTitle from "@mui/material/DialogTitle";
import type { ReactNode } from "react";
import type { DialogProps } from "../DialogRecord";

type Props = DialogProps & {
  /** A click beside the window, or Escape. */
  onDismiss: () => void;
  children: ReactNode;
};

export function DialogWindow({ dialog, onDismiss, children }: Props) {
  return (
    <Dialog
      open={dialog.isOpen}
      onClose={() => onDismiss()}
      aria-labelledby="alert-dialog-title"
      aria-describedby="alert-dialog-description"
      slotProps={{
        paper: {
          sx: {
            minWidth: { sm: 240 },
            overflowWrap: "break-word",
            "& p:not(.MuiTypography-root, .MuiFormHelperText-root)": { color: "inherit" },
          },
        },
      }}
    >
      {dialog.titleContent && <DialogTitle id="alert-dialog-title">{dialog.titleContent}</DialogTitle>}
      {children}
    </Dialog>
  );
}
