/*
 * Shows where a device is registered now and where it would go, and starts the transfer only after
 * the user has typed the word TRANSFER. The hook holds the typed text and derives from it whether
 * the transfer is enabled. The component shows both places, feeds each keystroke back to the hook
 * and ties the button to the result. Sending, messages and closing are left to useResolution.
 */
import DialogContentText from "@mui/material/DialogContentText";
import TextField from "@mui/material/TextField";
import { useId, useState } from "react";
import { ActionButton, PlaceBox, RequiredActionLayout } from "./RequiredActionLayout";
import type { RequiredActionDialogProps } from "./requiredActions";
import { useResolution } from "./useResolution";

export function useTransferDevicesDialog(props: RequiredActionDialogProps) {
  const { selectedResolutionAction: action, closeDialog } = props;
  const { resolve, isUpdating } = useResolution(props);
  const [confirmationText, setConfirmationText] = useState("");
  // Case is ignored but blanks count: "Transfer" passes, "transfer " does not.
  const isTransferEnabled = confirmationText.toUpperCase() === "TRANSFER";

  async function handleTransferDevice() {
    // Repeats the button's condition, so the handler sends nothing unconfirmed even if it is
    // called from elsewhere.
    if (!isTransferEnabled) return;
    await resolve("TRANSFER_CONTROLLER_TO_LOCATION", {
      success: "Transfer the controller to the location successfully",
      failure: "Failed to transfer the controller to this location. Please try again.",
    });
  }

  // Title and description use ??, so an empty text from the service stays empty; the four names
  // use ||, so an empty name is shown as Unknown.
  return {
    isUpdating,
    title: action?.title ?? "Transfer device(s) to location",
    description: action?.description ?? "This device needs to be transferred.",
    info: action?.info ?? "",
    transferData: {
      currentCustomerName: action?.data?.currentCustomerName || "Unknown",
      currentLocationName: action?.data?.currentLocationName || "Unknown",
      targetCustomerName: action?.data?.targetCustomerName || "Unknown",
      targetLocationName: action?.data?.targetLocationName || "Unknown",
    },
    confirmationText,
    setConfirmationText,
    isTransferEnabled,
    closeDialog,
    handleTransferDevice,
  };
}

export default function TransferDevicesDialog(props: RequiredActionDialogProps) {
  const { title, description, info, transferData, ...transfer } = useTransferDevicesDialog(props);
  // Ties the prompt to the input through aria-labelledby, giving the field an accessible name;
  // useId keeps the id unique on the page.
  const promptId = useId();
  // The transfer button is also disabled while a request runs, so a second click can't send the
  // transfer twice. Cancel stays usable meanwhile.
  const actions = (
    <>
      <ActionButton onClick={transfer.closeDialog}>Cancel</ActionButton>
      <ActionButton disabled={!transfer.isTransferEnabled || transfer.isUpdating} onClick={transfer.handleTransferDevice}>
        Transfer Devices
      </ActionButton>
    </>
  );
  return (
    <RequiredActionLayout title={title} description={description} descriptionSx={{ userSelect: "none" }} info={info} actions={actions}>
      <PlaceBox
        heading="Previous Customer / Location Information"
        customerName={transferData.currentCustomerName}
        locationName={transferData.currentLocationName}
      />
      <PlaceBox
        heading="New Customer / Location Information"
        customerName={transferData.targetCustomerName}
        locationName={transferData.targetLocationName}
      />
      <DialogContentText id={promptId}>To continue transferring devices, type 'TRANSFER' below.</DialogContentText>
      <TextField
        fullWidth
        variant="outlined"
        autoComplete="off"
        placeholder="Type 'TRANSFER'"
        value={transfer.confirmationText}
        slotProps={{ htmlInput: { "aria-labelledby": promptId } }}
        onChange={(event) => transfer.setConfirmationText(event.target.value)}
      />
    </RequiredActionLayout>
  );
}
