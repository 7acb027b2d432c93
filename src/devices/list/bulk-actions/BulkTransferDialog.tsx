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
import { BulkRefusal, useAllOrNone } from "./BulkRefusal";
import { carriedOutForAll, hasLeft } from "./carriedOutForAll";
import { OverLimitNote, SelectedDevicesList } from "./SelectedDevicesList";

export function BulkTransferDialog({ devices, overLimit, onClose, clearSelection, isBusy, during }: BulkDialogProps) {
  const { customerId, locationId } = useLocationIds();
  const isCustomerSource = Boolean(customerId && locationId);
  const [transfer] = useTransferDevicesMutation();
  const { enqueueSuccessSnackbar } = useSnackbar();
  const form = useForm<TransferValues>({
    mode: "onChange",
    defaultValues: { target: isCustomerSource ? "inventory" : "customer", customer: "", location: "" },
  });
  const [target, location] = useWatch({ control: form.control, name: ["target", "location"] });
  const isToCustomer = target === "customer";
  const canSend = !isBusy && (!isToCustomer || Boolean(location));
  const noun = pluralize("Device", devices.length);

  const { send, refusal } = useAllOrNone(
    { during },
    (deviceIds) => {
      const send = () => transfer({ deviceIds, ...(isToCustomer && { locationId: location }) }).unwrap();
      return carriedOutForAll(locationId, deviceIds, send, hasLeft);
    },
    (transferred) => {
      clearSelection?.(idsOf(transferred));
      onClose();
      enqueueSuccessSnackbar(`${pluralize("Device", transferred.length)} successfully transferred.`);
    },
  );

  return (
    <FormProvider {...form}>
      <DialogTitle>Transfer {noun}</DialogTitle>
      <DialogForm isResting={isBusy} onSubmit={() => canSend && send(devices)}>
        <DialogContent>
          <Stack spacing={3}>
            <Typography>
              This will transfer {devices.length === 1 ? "device" : `${devices.length} devices`} to either inventory or a new
              customer/location.
            </Typography>
            <OverLimitNote devices={devices} overLimit={overLimit} />
            <SelectedDevicesList devices={devices} />
            {isCustomerSource && <TransferTargetField />}
            {isToCustomer && <TransferDestinationFields isCustomerSource={isCustomerSource} locationId={locationId} />}
            <BulkRefusal title="Unable to transfer devices, please try again." refusal={refusal} canSend={canSend} onGoOn={send} />
          </Stack>
        </DialogContent>
        <DialogActions>
          <Button variant="text" disabled={isBusy} onClick={onClose}>
            Cancel
          </Button>
          <Button type="submit" loading={isBusy} disabled={!canSend}>
            Transfer
          </Button>
        </DialogActions>
      </DialogForm>
    </FormProvider>
  );
}
