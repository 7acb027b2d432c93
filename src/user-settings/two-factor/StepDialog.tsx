/*
 * Gives the two-factor steps a common window: a title, a form with the step's own fields, and a
 * pair of buttons. The caller owns the form object and the submit handler, and closes the window
 * by no longer drawing it.
 */
import Dialog from "@mui/material/Dialog";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Stack from "@mui/material/Stack";
import type { ReactNode } from "react";
import { type FieldValues, FormProvider, type UseFormReturn } from "react-hook-form";
import { FormActions } from "~/ui/form/FormActions";
import { FormV2 } from "~/ui/form/FormV2";

type Props<Values extends FieldValues> = {
  title: string;
  form: UseFormReturn<Values>;
  confirmText: string;
  /**
   * Disables the confirm button only; cancelling stays possible.
   */
  isBlocked: boolean;
  onSubmit: (values: Values) => Promise<void>;
  onClose: () => void;
  children: ReactNode;
};

/**
 * The form stands between the dialog's paper and its content. As a shrinkable flex column it lets
 * the content scroll when the window is short, while the title and buttons stay in view.
 */
const look = {
  // On a phone, room for both buttons side by side.
  "& .MuiDialog-paper": { m: 2, width: "100%" },
  "& form": { display: "flex", flexDirection: "column", minHeight: 0 },
  "& .Mui-error .MuiOutlinedInput-notchedOutline": { borderWidth: 2 },
};

/** The window of one two-factor step, open as long as it is drawn. */
export function StepDialog<Values extends FieldValues>({
  title,
  form,
  confirmText,
  isBlocked,
  onSubmit,
  onClose,
  children,
}: Props<Values>) {
  // The buttons are outside the form element, so they are tied to it by its id and get the form's
  // state from a provider of their own. The id is fixed, so two of these windows must not be drawn
  // at once.
  return (
    <Dialog open fullWidth maxWidth="sm" onClose={onClose} sx={look}>
      <DialogTitle>{title}</DialogTitle>
      <FormV2 id="twoFactor_step" formContext={form} onSuccess={onSubmit}>
        <DialogContent sx={{ pt: 0 }}>
          <Stack spacing={4}>{children}</Stack>
        </DialogContent>
      </FormV2>
      <FormProvider {...form}>
        <FormActions
          form="twoFactor_step"
          confirmButtonContent={confirmText}
          confirmButtonDisabled={isBlocked}
          onCancel={onClose}
          sx={{ pt: 2, pb: 4, px: 4 }}
        />
      </FormProvider>
    </Dialog>
  );
}
