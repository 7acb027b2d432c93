/*
 * Assembles the four steps of the deletion wizard and runs the deletion when its form is
 * submitted. The steps share one form: the earlier ones settle whether and where devices are
 * transferred, the last takes the confirmation words. On submit the words are checked, then a
 * chosen transfer is made, then the deletion, and after that the wizard closes and may leave the
 * page. A failure on the way ends the run and keeps the wizard open.
 */
import { capitalize } from "@mui/material/utils";
import { useForm } from "react-hook-form";
import { customerAddress } from "~/services/session/addresses";
import { RoutePath } from "~/services/session/RoutePath";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import type { StepDescriptor } from "~/ui/wizard/StepperProvider";
import { confirmationWords, type DeletionProps, deletionSubject } from "../deletionRules";
import { UnreadProjects } from "../UnreadDevicesAlert";
import { useDeletion } from "../useDeletion";
import { useAffectedDevices } from "./useAffectedDevices";
import { useRegisteredControllers } from "./useRegisteredControllers";
import {
  ConfirmationStep,
  OverviewStep,
  TerminationStep,
  TransferStep,
  UnregistrationStep,
  WizardStep,
  type WizardValues,
} from "./wizardSteps";

export function useDeleteLocationWizard(props: DeletionProps) {
  const { customerId, locationId, shouldRedirect, target, onClose, onSuccess, leaveTo } = props;
  const { type, id } = deletionSubject(props);
  const devices = useAffectedDevices(type, props);
  const controllers = useRegisteredControllers(props);
  const { remove } = useDeletion(type, id);
  const { enqueueSuccessSnackbar } = useSnackbar();
  const formContext = useForm<WizardValues>({
    mode: "onChange",
    defaultValues: { target: null, customer: "", location: "", confirmText: "" },
  });
  // react-hook-form holds this true until the async submit handler has settled, so it covers the
  // transfer as well as the deletion, whereas the flag of `useDeletion` would cover just its own
  // request.
  const isDeleting = formContext.formState.isSubmitting;

  function handleClose() {
    if (!isDeleting) onClose();
  }

  async function deleteSubject(wereDevicesTransferred: boolean): Promise<boolean> {
    // Without a transfer, registered controllers go through a separate request that deletes their
    // locations. For a location that is the whole job, so `remove` is skipped. For a customer with
    // three locations, two of them with such controllers, those two go first and `remove` then
    // deletes the customer.
    if (wereDevicesTransferred || !controllers.mustUnregister) return remove();
    return (await controllers.deleteTheirLocations()) && (type === "location" || remove());
  }

  async function handleDeleteCustomer({ target, location, confirmText }: WizardValues) {
    // One form spans the steps, and the rule for the words exists only while the last one is shown.
    if (confirmText !== confirmationWords(type)) return;
    // The transfer must come first, since the deletion takes the devices that are still there. A
    // `null` target skips it; "inventory" passes `undefined` as destination, even if `location`
    // still holds a value.
    if (target && !(await devices.transferTo(target === "customer" ? location : undefined))) return;
    if (!(await deleteSubject(Boolean(target)))) return;
    // The id is the customer's when the last location takes its customer along.
    onSuccess?.(id);
    enqueueSuccessSnackbar(`${capitalize(type)} successfully deleted`);
    onClose();
    if (!shouldRedirect) return;
    leaveTo(type === "customer" ? RoutePath.customers : customerAddress(customerId, "more-locations"));
  }

  const title = `Delete ${capitalize(type)}`;
  // `WizardStep` points into this array by index, 0 for the overview and 3 for the confirmation,
  // so adding or moving a step means adapting it.
  const steps: StepDescriptor[] = [
    {
      id: "delete-location",
      title,
      canNavigatePrev: false,
      content: (
        <OverviewStep
          type={type}
          isLoading={devices.isLoading || controllers.isLoading}
          deviceCount={devices.count}
          failure={controllers.unread && <UnreadProjects type={type} read={controllers.unread} />}
          target={target}
          onClose={handleClose}
        />
      ),
    },
    {
      id: "location-termination",
      title: "Delete Location",
      description: "If you are terminating your relationship with this location, we will remove the location from your account.",
      content: <TerminationStep />,
    },
    {
      id: "transfer-devices",
      content: controllers.flowProps ? (
        <UnregistrationStep {...controllers.flowProps} onClose={handleClose} />
      ) : (
        <TransferStep locationId={locationId} deletedCustomerId={type === "customer" ? id : undefined} onClose={handleClose} />
      ),
    },
    {
      id: "complete-deletion",
      title,
      description: `Are you sure you wish to delete this ${type}? (This action cannot be undone).`,
      canNavigatePrev: !isDeleting,
      content: <ConfirmationStep type={type} target={target} isDeleting={isDeleting} onClose={handleClose} />,
      // Someone who goes back and returns must type the words again.
      onStepLeave: () => formContext.resetField("confirmText"),
    },
  ];

  return { title, formContext, handleClose, handleDeleteCustomer, initialStep: WizardStep.DeleteLocation, steps };
}
