/*
 * Draws the contents of the deletion wizard's steps, which move through the stepper and share the
 * wizard's form. The overview leads to the question about the devices, or straight to the
 * confirmation when there are none. The answer is kept in the form as `target`, which the transfer
 * step can refine and the submit handler later acts on. No step deletes or transfers by itself
 * here, apart from what the embedded project flow may do.
 */
import ChevronLeftIcon from "@mui/icons-material/ChevronLeft";
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { capitalize } from "@mui/material/utils";
import { type ReactNode, useId } from "react";
import { useFormContext, useWatch } from "react-hook-form";
import { LazyProjectFlow } from "~/automation/deletion/LazyProjectFlow";
import type { AutomationWorkflow } from "~/automation/deletion/useAutomationWorkflow";
import { TransferDestinationFields } from "~/device-page/header/transfer/TransferDestinationFields";
import { TransferTargetField } from "~/device-page/header/transfer/TransferTargetField";
import type { TransferValues } from "~/device-page/header/transfer/transferRules";
import { DialogButton } from "~/ui/dialogs/DialogButton";
import { useAutoFocus } from "~/ui/dialogs/useAutoFocus";
import { FormTextField } from "~/ui/form/FormTextField";
import { StepperActions } from "~/ui/wizard/StepperActions";
import { useStepper } from "~/ui/wizard/StepperProvider";
import { WaitMessage } from "../DeleteCustomerLocationsMessage";
import { confirmationWords, type DeletionProps, type DeletionType, deletionQuestion } from "../deletionRules";
import { UnreadDevicesAlert } from "../UnreadDevicesAlert";

/** Without a `target` nothing is transferred. */
export type WizardValues = Omit<TransferValues, "target"> & { target: TransferValues["target"] | null; confirmText: string };

/**
 * Positions in the `steps` array of `useDeleteLocationWizard`, whose order they must follow. The
 * two steps between them are reached with `next`.
 */
export const WizardStep = { DeleteLocation: 0, ConfirmDeletion: 3 };

const buttonRow = { flexDirection: { xs: "column", sm: "row" }, justifyContent: "flex-end", gap: 2, mt: 1 };

type StepProps = Pick<DeletionProps, "target" | "onClose"> & { type: DeletionType };

type OverviewProps = StepProps & { isLoading: boolean; deviceCount?: number; failure?: ReactNode };

export function OverviewStep({ type, isLoading, deviceCount, failure, target, onClose }: OverviewProps) {
  // Called ahead of the early return below, because a hook must not be skipped on some renders.
  const { actions } = useStepper();
  if (isLoading) return <WaitMessage>Preparing location for deletion. This could take up to a few minutes...</WaitMessage>;

  // An absent count means that the devices could not be read, which is different from 0. In that
  // case, or with a `failure`, an explanation replaces the question and "Yes, Continue" is not
  // drawn, so the user can only cancel.
  const isRead = !failure && deviceCount !== undefined;
  // With 4 devices the button goes on to the question about them; with 0 it jumps to index 3, as
  // there is nothing to transfer.
  return (
    <Stack sx={{ gap: 3 }}>
      {isRead ? (
        <>
          {target}
          <Typography>{`All devices (${deviceCount}) assigned to this\u00a0${type} will be deleted unless specified below.`}</Typography>
          <Typography sx={{ fontWeight: 700 }}>{deletionQuestion(type)}</Typography>
        </>
      ) : (
        (failure ?? <UnreadDevicesAlert type={type} />)
      )}
      <Stack sx={buttonRow}>
        <Button variant="text" onClick={onClose}>
          Cancel
        </Button>
        {isRead && (
          <DialogButton
            color="error"
            autoFocus
            onClick={() => (deviceCount > 0 ? actions.next() : actions.goTo(WizardStep.ConfirmDeletion))}
          >
            Yes, Continue
          </DialogButton>
        )}
      </Stack>
    </Stack>
  );
}

export function TerminationStep() {
  const { actions, canGoBack } = useStepper();
  const { setValue } = useFormContext<WizardValues>();

  function transferDevices() {
    // A starting choice that the transfer step lets the user change. `shouldValidate` is needed
    // because react-hook-form doesn't validate a value set from code by default.
    setValue("target", "inventory", { shouldValidate: true });
    actions.next();
  }

  // Undoes a transfer chosen on an earlier visit. If `target` kept its value after the user came
  // back here, the submit handler would still move the devices. The jump then passes over the
  // transfer step.
  function deleteDevices() {
    setValue("target", null);
    setValue("customer", "");
    setValue("location", "");
    actions.goTo(WizardStep.ConfirmDeletion);
  }

  return (
    <Stack sx={buttonRow}>
      <Button variant="text" startIcon={<ChevronLeftIcon />} disabled={!canGoBack} onClick={actions.prev} sx={{ mr: { sm: "auto" } }}>
        Back
      </Button>
      <Button variant="outlined" onClick={transferDevices}>
        No, Transfer Devices
      </Button>
      <Button color="error" onClick={deleteDevices}>
        Yes, Continue
      </Button>
    </Stack>
  );
}

/**
 * Takes the place of `TransferStep` when registered controllers were found, since these must be
 * unregistered before they can be transferred.
 */
export function UnregistrationStep({ onClose, ...flow }: AutomationWorkflow["flowProps"] & { onClose: () => void }) {
  // Both handlers stand after the spread, so they win over handlers of the same name in `flow`.
  return <LazyProjectFlow type="location" {...flow} handleBack={useStepper().actions.prev} handleClose={onClose} />;
}

type TransferProps = { locationId: string | undefined; deletedCustomerId: string | undefined; onClose: () => void };

/**
 * `deletedCustomerId` is set when the customer itself is being deleted, and is passed on as the
 * customer to exclude, because devices moved to one of its locations would be caught by the
 * deletion.
 */
export function TransferStep({ locationId, deletedCustomerId, onClose }: TransferProps) {
  // Watching the values redraws the step as they change, so the destination fields appear with the
  // "customer" target and the button follows the choices.
  const { target, customer, location } = useWatch<WizardValues>();
  // Inventory needs no further choice. For the "customer" target both a customer and a location
  // are required: with just the customer picked, the button stays disabled.
  return (
    <Stack sx={{ gap: 3 }}>
      <Typography component="h2" sx={{ fontSize: "1.125rem", fontWeight: 700 }}>
        Transfer Devices
      </Typography>
      <Typography variant="body2">This will transfer the device to either inventory or a new customer/location.</Typography>
      <TransferTargetField />
      {target === "customer" && (
        <TransferDestinationFields isCustomerSource locationId={locationId} excludedCustomerId={deletedCustomerId} />
      )}
      <StepperActions confirmText="Transfer Devices" confirmDisabled={target === "customer" && !(customer && location)} onClose={onClose} />
    </Stack>
  );
}

/**
 * Asks for the confirmation words as the last step before the form is submitted. While the
 * submission runs, `isDeleting` disables both confirming and cancelling, so a second request can't
 * be started from here.
 */
export function ConfirmationStep({ type, isDeleting, target, onClose }: StepProps & { isDeleting: boolean }) {
  const promptId = useId();
  const input = useAutoFocus<HTMLInputElement>();
  // Watched so that the button is enabled at the very keystroke that completes the words.
  const typed = useWatch<WizardValues, "confirmText">({ name: "confirmText" });
  const words = confirmationWords(type);

  // The button, the field's rule and the submit handler compare with the same exact words: "DELETE
  // CUSTOMER" passes, "delete customer" does not. `autoCapitalize` is just a hint to on-screen
  // keyboards and leaves lower case from a physical keyboard as typed.
  return (
    <Stack sx={{ gap: 1 }}>
      {target}
      <Typography id={promptId} sx={{ userSelect: "none" }} onCopy={(event) => event.preventDefault()}>
        To delete this {type}, type "{words}" below.
      </Typography>
      <FormTextField
        required
        fullWidth
        name="confirmText"
        autoComplete="off"
        inputRef={input}
        validation={{ validate: (text) => text === words || `Please type ${words}` }}
        slotProps={{ htmlInput: { "aria-labelledby": promptId, autoCapitalize: "characters", autoCorrect: "off", spellCheck: false } }}
      />
      <StepperActions
        confirmText={`Delete ${capitalize(type)}`}
        confirmEndIcon={isDeleting && <CircularProgress size={16} color="inherit" aria-hidden />}
        confirmDisabled={typed !== words || isDeleting}
        cancelDisabled={isDeleting}
        onClose={onClose}
      />
    </Stack>
  );
}
