/*
 * Shows the dialog that moves the open device to the inventory or to a customer's location, and
 * sends the transfer. The outer component owns the mutation, since its sending state decides
 * whether the dialog may close, and hands it to the form inside. The form asks for a target only
 * if the device is at a customer's location, and for a destination only if the target is a
 * customer. Success leads to the device list of the old place; a failure stays on the page.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import Stack from "@mui/material/Stack";
import { useForm, useWatch } from "react-hook-form";
import { withLostAnswer } from "~/services/failure";
import { placeAddress } from "~/services/session/addresses";
import { usePostDevicesTransferV1Mutation } from "~/services/slices/deviceChanges.slice";
import { FormV2 } from "~/ui/form/FormV2";
import { SubmitButton } from "~/ui/form/SubmitButton";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useDeviceMatch } from "../../useDeviceMatch";
import { TransferDestinationFields } from "./TransferDestinationFields";
import { TransferTargetField } from "./TransferTargetField";
import type { TransferValues } from "./transferRules";

export function DeviceTransferDialog({ isOpen, onClose }: { isOpen: boolean; onClose: () => void }) {
  // Kept above the `Dialog`, which unmounts its content when closed: the form starts with fresh
  // values at each opening, while the mutation's state lives on here.
  const [transfer, { isLoading: isSending }] = usePostDevicesTransferV1Mutation();
  return (
    // A dialog that closes looks like a transfer that was called off.
    <Dialog open={isOpen} onClose={isSending ? undefined : onClose} fullWidth>
      <DialogTitle>Transfer Device</DialogTitle>
      <TransferForm transfer={transfer} isSending={isSending} onClose={onClose} />
    </Dialog>
  );
}

type FormProps = { transfer: ReturnType<typeof usePostDevicesTransferV1Mutation>[0]; isSending: boolean; onClose: () => void };

function TransferForm({ transfer, isSending, onClose }: FormProps) {
  const { leaveTo } = useLeaveScreen();
  const { params } = useDeviceMatch();
  // Both ids have to be in the address. Without either, the device is treated as one from the
  // inventory, which can only go to a customer.
  const isCustomerSource = Boolean(params.customerId && params.locationId);
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  // A device from the inventory starts with the target "customer" and gets no radio group, so its
  // target stays that way.
  const form = useForm<TransferValues>({
    mode: "onChange",
    defaultValues: { target: isCustomerSource ? "inventory" : "customer", customer: "", location: "" },
  });
  const isToCustomer = useWatch({ control: form.control, name: "target" }) === "customer";

  async function submit({ location }: TransferValues) {
    // For the inventory, `false` is spread, which adds nothing: { deviceId } goes out alone, even
    // if a location is left in the form. For a customer it is { deviceId, locationId }. The
    // mutation isn't unwrapped, so a refusal arrives as `error`.
    const { error } = await transfer({ deviceId: params.deviceId, ...(isToCustomer && { locationId: location }) });
    // Closes after a failure too, so another try begins with opening the dialog again.
    onClose();
    if (error) return enqueueErrorSnackbar(withLostAnswer("Unable to transfer device, please try again.", error));
    enqueueSuccessSnackbar("Device successfully transferred.");
    // Back must not lead to the device at a place where it no longer is.
    leaveTo(placeAddress(params, "devices"));
  }

  return (
    <FormV2 formContext={form} onSuccess={submit}>
      <DialogContent sx={{ pt: 0 }}>
        <Stack spacing={2}>
          <DialogContentText>
            {isCustomerSource
              ? "This will transfer the device to either inventory or a new customer/location."
              : "This will transfer the device to a new customer/location."}
          </DialogContentText>
          {isCustomerSource && <TransferTargetField />}
          {isToCustomer && <TransferDestinationFields isCustomerSource={isCustomerSource} locationId={params.locationId} />}
        </Stack>
      </DialogContent>
      <DialogActions>
        <Button variant="text" disabled={isSending} onClick={onClose}>
          Cancel
        </Button>
        <SubmitButton size="medium">Transfer Device</SubmitButton>
      </DialogActions>
    </FormV2>
  );
}
