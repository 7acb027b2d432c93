/*
 * Renders a titled modal with a line of text above an indeterminate progress bar. The body is
 * exported apart from the dialog, so the same text and bar can be placed inside another one.
 * Neither component keeps state: the caller owns open and has to change it in onClose.
 */
import Dialog from "@mui/material/Dialog";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import LinearProgress from "@mui/material/LinearProgress";

export function ProjectProgress({ text }: { text: string }) {
  return (
    <DialogContent>
      <DialogContentText>{text}</DialogContentText>
      <LinearProgress aria-label="In progress" sx={{ mt: 3, mb: 1 }} />
    </DialogContent>
  );
}

type Props = { open: boolean; onClose: () => void; title: string; text: string };

/** Shown while a controller works. A stray click beside it does not close it; Escape does. */
export function ProjectProgressDialog({ open, onClose, title, text }: Props) {
  return (
    <Dialog open={open} fullWidth maxWidth="sm" onClose={(_event, reason) => reason !== "backdropClick" && onClose()}>
      <DialogTitle>{title}</DialogTitle>
      <ProjectProgress text={text} />
    </Dialog>
  );
}
