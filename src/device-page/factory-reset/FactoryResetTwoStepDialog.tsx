/*
 * Has the user type RESET before a factory reset goes ahead. Whether it is open is the caller's
 * state, changed through `setIsOpen`.
 */
import Stack from "@mui/material/Stack";
import { TypedConfirmationDialog } from "../controls/TypedConfirmationDialog";

type Props = { isOpen?: boolean; setIsOpen: (isOpen: boolean) => void; onConfirm: () => void };

export function FactoryResetTwoStepDialog({ isOpen = false, setIsOpen, onConfirm }: Props) {
  // Closes before confirming, so the dialog doesn't stay open while the reset runs. Cancelling
  // only closes.
  function confirm() {
    setIsOpen(false);
    onConfirm();
  }

  return (
    <TypedConfirmationDialog
      isOpen={isOpen}
      title="Factory Reset"
      warningText={
        <Stack component="span" spacing={1}>
          <span>Resetting this device can not be undone and will change all configuration back to its original state.</span>
          <span>Are you sure you wish to reset?</span>
        </Stack>
      }
      reason="To factory reset this device"
      confirmText="RESET"
      onConfirm={confirm}
      onCancel={() => setIsOpen(false)}
    />
  );
}
