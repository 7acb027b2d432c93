/*
 * Asks for confirmation before an action runs. The caller's render function draws the opening
 * control and receives the function that shows the dialog; the submit button then runs the action
 * and shows a loading state until it settles. Visibility and submission are separate states, so
 * cancelling hides the dialog but does not stop an action already begun.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import { type ReactNode, useId, useState } from "react";

/**
 * Both functions are new at each render, so an effect that depends on them would run again each
 * time.
 */
export function useModalVisibility() {
  const [isVisible, setIsVisible] = useState(false);
  return { isVisible, setIsVisible, openModal: () => setIsVisible(true), closeModal: () => setIsVisible(false) };
}

type Props = {
  modalTitle: string;
  modalText: ReactNode;
  submitActionButtonText: string;
  /** Tells its own failure. */
  onSubmit(): unknown;
  /**
   * Called at every render and drawn outside the dialog, so the control stays mounted while the
   * question is open.
   */
  children(openModal: () => void, isOpen: boolean): ReactNode;
};

/** A question wrapped round the control that asks it. Confirming leaves it open: it goes when the caller stops drawing it. */
export function ConfirmActionModal({ modalTitle, modalText, submitActionButtonText, onSubmit, children }: Props) {
  const { isVisible, openModal, closeModal } = useModalVisibility();
  const [isSubmitting, setIsSubmitting] = useState(false);
  // Unique to each instance, so that several confirmations on a page keep their descriptions
  // apart.
  const textId = useId();

  async function submit() {
    setIsSubmitting(true);
    // A rejected promise does not throw here, so the next line always follows it and the user can
    // try again. A plain return value is accepted too.
    await Promise.allSettled([onSubmit()]);
    setIsSubmitting(false);
  }

  return (
    <>
      {children(openModal, isVisible)}
      <Dialog open={isVisible} fullWidth maxWidth="xs" aria-describedby={textId} onClose={closeModal}>
        <DialogTitle>{modalTitle}</DialogTitle>
        <DialogContent id={textId}>{modalText}</DialogContent>
        <DialogActions>
          <Button variant="text" aria-label="cancel-button" onClick={closeModal}>
            Cancel
          </Button>
          <Button variant="text" aria-label="submit-button" loading={isSubmitting} onClick={submit}>
            {submitActionButtonText}
          </Button>
        </DialogActions>
      </Dialog>
    </>
  );
}
