/*
 * Lays a dialog around one form and puts the wizard's steps inside it, so values entered in one
 * step are still there in the next. Each step brings its content and the state of its buttons, and
 * the buttons are built here with the shared `onClose`.
 */
import Dialog, { type DialogProps } from "@mui/material/Dialog";
import DialogContent from "@mui/material/DialogContent";
import type { ReactNode } from "react";
import type { FieldValues } from "react-hook-form";
import { FormV2, type FormV2Props } from "~/ui/form/FormV2";
import { StepContent } from "~/ui/wizard/StepContent";
import { StepperActions } from "~/ui/wizard/StepperActions";
import { StepperProvider } from "~/ui/wizard/StepperProvider";

export type WizardStep = {
  title: string;
  description?: ReactNode;
  content: ReactNode;
  cancelDisabled?: boolean;
  confirmDisabled?: boolean;
  confirmText?: string;
  confirmEndIcon?: ReactNode;
  /** Called before moving on; the last step submits the form instead. */
  confirmCallback?: () => void;
};

type StepsProps = { steps: WizardStep[]; onClose: () => void };

const buttonIds = { cancel: "projectSettings_manageAccess_modal_cancel" };

function WizardStepsContent({ steps, onClose }: StepsProps) {
  // Whatever is left after the three named fields goes to the buttons, so a new field of
  // `WizardStep` lands there unless it is taken out here.
  const withButtons = steps.map(({ title, description, content, ...buttons }) => ({
    title,
    description,
    content,
    actions: <StepperActions {...buttons} ids={buttonIds} onClose={onClose} />,
  }));
  return (
    <StepperProvider steps={withButtons}>
      <StepContent />
    </StepperProvider>
  );
}

type Props<Values extends FieldValues> = StepsProps &
  Pick<DialogProps, "id" | "open" | "fullWidth" | "maxWidth"> & { wrapperProps: Pick<FormV2Props<Values>, "formContext" | "onSuccess"> };

/** The frame of an invitation: steps inside one form, which outlives them and is submitted by the last. */
export function WizardDialog<Values extends FieldValues>({ steps, onClose, wrapperProps, ...dialog }: Props<Values>) {
  // The first step's title names the dialog, so `steps` must not be empty. `aria-labelledby` is
  // cleared because it would win over the label.
  return (
    <Dialog {...dialog} onClose={() => onClose()} slotProps={{ paper: { "aria-label": steps[0].title, "aria-labelledby": undefined } }}>
      <DialogContent>
        <FormV2 {...wrapperProps}>
          <WizardStepsContent steps={steps} onClose={onClose} />
        </FormV2>
      </DialogContent>
    </Dialog>
  );
}
