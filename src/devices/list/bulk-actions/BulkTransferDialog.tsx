import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { FormProvider, useForm, useWatch } from "react-hook-form";
import { TransferDestinationFields } from "~/device-page/header/transfer/TransferDestinationFields";
import { TransferTargetField } from "~/device-page/header/transfer/TransferTargetField";
import type { TransferValues } from "~/device-page/header/transfer/transferRules";
import { useLocationIds } from "~/locations/useLocationIds";
import { pluralize } from "~/services/format/pluralize";
import { useTransferDevicesMutation } from "~/services/slices/deviceChanges.slice";
import { DialogForm } from "~/ui/dialogs/DialogForm";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { type BulkDialogProps, idsOf } from "./BulkDeviceAction";
import { SelectedDevicesList } from "./SelectedDevicesList";

export function BulkTransferDialog({ devices, onClose }: BulkDialogProps) {
  const { customerId, locationId } = useLocationIds();
  const isCustomerSource = Boolean(customerId && locationId);
  const [transfer, { isLoading: isSending }] = useTransferDevicesMutation();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const form = useForm<TransferValues>({
    mode: "onChange",
    defaultValues: { target: isCustomerSource ? "inventory" : "customer", customer: "", location: "" },
  });
  const [target, location] = useWatch({ control: form.control, name: ["target", "location"] });
  const isToCustomer = target === "customer";
  const canSend = !isSending && (!isToCustomer || Boolean(location));
  const noun = pluralize("Device", devices.length);

  async function send() {
    if (!canSend) return;
    const { error } = await transfer({ deviceIds: idsOf(devices), ...(isToCustomer && { locationId: location }) });
    if (error) return void enqueueErrorSnackbar("Unable to transfer devices, please try again.");
    onClose();
    enqueueSuccessSnackbar(`${noun} successfully transferred.`);
  }

  return (
    <FormProvider {...form}>
      <DialogTitle>Transfer {noun}</DialogTitle>
      <DialogForm onSubmit={send}>
        <DialogContent>
          <Stack spacing={3}>
            <Typography>
              This will transfer {devices.length === 1 ? "device" : `${devices.length} devices`} to either inventory or a new
              customer/location.
            </Typography>
            <SelectedDevicesList devices={devices} />
            {isCustomerSource && <TransferTargetField />}
            {isToCustomer && <TransferDestinationFields isCustomerSource={isCustomerSource} locationId={locationId} />}
          </Stack>
        </DialogContent>
        <DialogActions>
          <Button variant="text" disabled={isSending} onClick={onClose}>
            Cancel
          </Button>
          <Button type="submit" loading={isSending} disabled={!canSend}>
            Transfer
          </Button>
        </DialogActions>
      </DialogForm>
    </FormProvider>
  );
}
