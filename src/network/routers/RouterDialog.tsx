/*
 * Gives dialogs that edit or add a router's entry their frame and their form. The form starts from
 * `edited`, or from `defaultValues` when nothing is being edited. On submit the values pass
 * through `onlyTold`, together with the edited entry and the dirty fields, and then go to
 * `onConfirm`, whose answer decides whether the dialog closes.
 */
import Dialog, { type DialogProps } from "@mui/material/Dialog";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Stack from "@mui/material/Stack";
import type { ReactNode } from "react";
import { type DefaultValues, type FieldValues, useForm } from "react-hook-form";
import { scrollingForm } from "~/ui/dialogs/DialogForm";
import { FormActions } from "~/ui/form/FormActions";
import { FormV2 } from "~/ui/form/FormV2";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { paperProps } from "../dialogLook";
import { onlyTold } from "./onlyTold";

type Props = Pick<DialogProps, "maxWidth"> & { title: string; onClose(): void; children: ReactNode };

/** Mounted while it is open, so that each opening starts afresh. */
export function RouterDialog({ title, maxWidth, onClose, children }: Props) {
  return (
    <Dialog open fullWidth maxWidth={maxWidth} onClose={onClose} slotProps={{ paper: paperProps }}>
      <DialogTitle sx={{ pb: 2 }}>{title}</DialogTitle>
      {children}
    </Dialog>
  );
}

type FormProps<Values> = {
  /** The start of its buttons' ids. */
  name: string;
  /** What is edited, as the router tells it. */
  edited?: DefaultValues<Values>;
  /** For a new entry. */
  defaultValues?: DefaultValues<Values>;
  confirmText?: string;
  /** Answers whether the dialog is done; otherwise it stays, with what was typed. */
  onConfirm(values: Values): Promise<boolean>;
  /**
   * Called by Cancel and after a confirm that is done.
   */
  onClose(): void;
  children: ReactNode;
};

export function RouterDialogForm<Values extends FieldValues>(props: FormProps<Values>) {
  const { name, edited, defaultValues, confirmText = "Apply", onConfirm, onClose, children } = props;
  // The defaults are taken when the form mounts, so a later `edited` does not overwrite what is
  // being typed.
  const form = useForm<Values>({ mode: "onChange", defaultValues: edited ?? defaultValues });
  // Read while rendering on purpose: `formState` tracks a field once it has been read, and a first
  // read inside `confirm` could find stale flags.
  const { dirtyFields } = form.formState;
  const isStillShown = useIsStillShown();

  async function confirm(values: Values) {
    // The screen is checked after the wait, because the user may have left while the request ran;
    // closing then would act on a dialog that is gone.
    if ((await onConfirm(onlyTold(values, edited, dirtyFields))) && isStillShown()) onClose();
  }

  return (
    <FormV2 formContext={form} onSuccess={confirm} style={scrollingForm}>
      <DialogContent sx={{ pt: 2, pb: 4 }}>
        <Stack sx={{ gap: 5 }}>{children}</Stack>
      </DialogContent>
      <FormActions
        closeButtonId={`${name}__cancelBtn`}
        confirmButtonId={`${name}__submitBtn`}
        confirmButtonContent={confirmText}
        confirmVariant="text"
        onCancel={onClose}
        sx={{ py: 2, px: 3 }}
      />
    </FormV2>
  );
}
