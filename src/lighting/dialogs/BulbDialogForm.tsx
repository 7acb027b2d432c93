/*
 * Supplies the window and the form layout that the bulb dialogs share. BulbDialogForm passes the
 * form settings to FormV2 and the visible parts to FormParts, which follows the submit state to
 * show progress and lock the buttons.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import LinearProgress from "@mui/material/LinearProgress";
import type { ReactNode } from "react";
import { type FieldValues, useFormState } from "react-hook-form";
import { FormV2, type FormV2Props } from "~/ui/form/FormV2";

/**
 * The window is open for as long as it is mounted, so the parent closes it by no longer rendering
 * it. Escape is ignored, while a click on the backdrop still calls onClose.
 */
export function BulbDialogWindow({ onClose, children }: { onClose(): void; children: ReactNode }) {
  return (
    <Dialog open fullWidth maxWidth="sm" onClose={(_, reason) => reason !== "escapeKeyDown" && onClose()}>
      {children}
    </Dialog>
  );
}

type Look = {
  title: string;
  submitText: string;
  cancelId?: string;
  submitId?: string;
  /** Shows the bar, as a running submit does, but leaves the buttons usable. */
  isReading?: boolean;
  onCancel(): void;
  children: ReactNode;
};

type Props<Values extends FieldValues> = Look & Pick<FormV2Props<Values>, "defaultValues" | "formContext" | "onSuccess">;

/**
 * FormParts is a component of its own because useFormState, called without a control, reads the
 * form from context. It therefore has to be rendered inside FormV2, not beside it.
 */
export function BulbDialogForm<Values extends FieldValues>({ defaultValues, formContext, onSuccess, ...look }: Props<Values>) {
  return (
    <FormV2 {...{ defaultValues, formContext, onSuccess }}>
      <FormParts {...look} />
    </FormV2>
  );
}

function FormParts({ title, submitText, cancelId, submitId, isReading, onCancel, children }: Look) {
  // While a submit runs, both Cancel and the submit button are disabled, which blocks a second
  // submit from the button.
  const { isSubmitting } = useFormState();
  return (
    <>
      {(isSubmitting || isReading) && <LinearProgress aria-label="Loading" sx={{ position: "absolute", inset: "0 0 auto" }} />}
      <DialogTitle>{title}</DialogTitle>
      <DialogContent sx={{ display: "flex", flexDirection: "column", gap: 4, "&&": { pt: 1 } }}>{children}</DialogContent>
      <DialogActions>
        <Button id={cancelId} data-testid={cancelId} variant="text" disabled={isSubmitting} onClick={onCancel}>
          Cancel
        </Button>
        <Button id={submitId} data-testid={submitId} type="submit" variant="text" disabled={isSubmitting}>
          {submitText}
        </Button>
      </DialogActions>
    </>
  );
}
