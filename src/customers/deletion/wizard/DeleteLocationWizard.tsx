import Dialog from "@mui/material/Dialog";
import DialogContent from "@mui/material/DialogContent";
import { FormV2 } from "~/ui/form/FormV2";
import { StepContent } from "~/ui/wizard/StepContent";
import { StepperProvider } from "~/ui/wizard/StepperProvider";
import type { DeletionProps } from "../deletionRules";
import { useDeleteLocationWizard } from "./useDeleteLocationWizard";

/** Deletes a location or a customer, after moving its devices elsewhere if that is wanted. Each opening starts afresh. */
export function DeleteLocationWizard({ isOpen, ...props }: DeletionProps & { isOpen: boolean }) {
  return isOpen && <OpenWizard {...props} />;
}

function OpenWizard(props: DeletionProps) {
  const { title, formContext, handleClose, handleDeleteCustomer, initialStep, steps } = useDeleteLocationWizard(props);
  return (
    <Dialog
      open
      fullWidth
      slotProps={{ paper: { "aria-label": title } }}
      onClose={handleClose}
      // React hands events up through portals, to the row or menu that holds the wizard.
      onClick={(event) => event.stopPropagation()}
    >
      <DialogContent>
        <FormV2 formContext={formContext} onSuccess={handleDeleteCustomer}>
          <StepperProvider steps={steps} initialStep={initialStep}>
            <StepContent />
          </StepperProvider>
        </FormV2>
      </DialogContent>
    </Dialog>
  );
}
