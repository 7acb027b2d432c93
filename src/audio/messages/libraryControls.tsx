/*
 * Provides the play button and the delete dialog shared by the audio file and message lists. The
 * dialog is open for as long as it is mounted: the caller renders it once an item is chosen and
 * removes it in `onClose`. It leaves the deletion and its notice to the caller and only follows
 * the returned promise.
 */
import PlayArrowIcon from "@mui/icons-material/PlayArrow";
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import IconButton from "@mui/material/IconButton";
import { useState } from "react";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import { Explanation } from "~/ui/text/Explanation";

/** The service offers no way to play or fetch a recording. */
export function PlayButton({ name }: { name: string }) {
  // A disabled button fires no pointer events, so the span around it receives them for the
  // explanation.
  return (
    <Explanation describeChild title="Recordings cannot be played from here">
      <span>
        <IconButton disabled size="small" aria-label={`Play ${name}`}>
          <PlayArrowIcon />
        </IconButton>
      </span>
    </Explanation>
  );
}

type Props = {
  testId: string;
  title: string;
  question: string;
  /**
   * Undefined when the item is no longer in the caller's list.
   */
  name?: string;
  /** Tells its own outcome. */
  onDelete(): Promise<unknown>;
  onClose(): void;
};

export function DeleteDialog({ testId, title, question, name, onDelete, onClose }: Props) {
  const [isDeleting, setIsDeleting] = useState(false);

  // The flag is set first, so that cancel, Escape and a click outside do nothing while the
  // deletion runs.
  function confirm() {
    setIsDeleting(true);
    // `finally` closes the dialog after a failure too. The flag is not reset, because closing
    // unmounts the dialog.
    onDelete().finally(onClose);
  }

  return (
    <Dialog open fullWidth maxWidth="xs" data-testid={`${testId}-dialog`} onClose={isDeleting ? undefined : onClose}>
      <DialogTitle>{title}</DialogTitle>
      <DialogContent>
        {question}
        <QuestionTarget lines={[name]} />
        This action cannot be undone.
      </DialogContent>
      <DialogActions>
        <Button variant="text" data-testid={`${testId}-cancel`} disabled={isDeleting} onClick={onClose}>
          Cancel
        </Button>
        <Button variant="contained" color="error" data-testid={`${testId}-confirm`} loading={isDeleting} onClick={confirm}>
          Delete
        </Button>
      </DialogActions>
    </Dialog>
  );
}
