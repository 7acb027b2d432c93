import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import Stack from "@mui/material/Stack";
import { use } from "react";
import { useForm, useWatch } from "react-hook-form";
import { usePostDevicesTransferV1Mutation } from "~/services/slices/devicesTransferV1.slice";
import { FormV2 } from "~/ui/form/FormV2";
import { SubmitButton } from "~/ui/form/SubmitButton";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { DeviceExitContext } from "../../DeviceExitProvider";
import { useDeviceMatch } from "../../useDeviceMatch";
import { TransferDestinationFields } from "./TransferDestinationFields";
import { TransferTargetField } from "./TransferTargetField";
import type { TransferValues } from "./transferRules";

export function DeviceTransferDialog({ isOpen, onClose }: { isOpen: boolean; onClose: () => void }) {
  return (
    <Dialog open={isOpen} onClose={onClose} fullWidth>
      <DialogTitle>Transfer Device</DialogTitle>
      <TransferForm onClose={onClose} />
    </Dialog>
  );
}

function TransferForm({ onClose }: { onClose: () => void }) {
  const { params } = useDeviceMatch();
  const isCustomerSource = Boolean(params.customerId && params.locationId);
  const [transfer] = usePostDevicesTransferV1Mutation();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const { leaveToList } = use(DeviceExitContext);
  const form = useForm<TransferValues>({
    mode: "onChange",
    defaultValues: { target: isCustomerSource ? "inventory" : "customer", customer: "", location: "" },
  });
  const isToCustomer = useWatch({ control: form.control, name: "target" }) === "customer";

  async function submit({ location }: TransferValues) {
    const { error } = await transfer({ deviceId: params.deviceId, ...(isToCustomer && { locationId: location }) });
    onClose();
    if (error) return enqueueErrorSnackbar("Unable to transfer device, please try again.");
    enqueueSuccessSnackbar("Device successfully transferred.");
    leaveToList();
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
        <Button variant="text" onClick={onClose}>
          Cancel
        </Button>
        <SubmitButton size="medium">Transfer Device</SubmitButton>
      </DialogActions>
    </FormV2>
  );
}
