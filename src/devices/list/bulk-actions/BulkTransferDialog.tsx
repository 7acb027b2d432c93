/*
 * Moves the selected devices to the inventory or to another customer's location. The form state is
 * shared through the provider with the destination fields, and the watched target and location
 * decide what is shown, whether sending is allowed and what the request contains. The dialog
 * closes only after a successful transfer, so a failed one leaves the entries in place for another
 * try.
 */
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
import { useCommand } from "~/ui/writes/useCommand";
import { type BulkDialogProps, idsOf, withReason } from "./BulkDeviceAction";
import { SelectedDevicesList } from "./SelectedDevicesList";

export function BulkTransferDialog({ devices, onClose, isBusy, during }: BulkDialogProps) {
  const { customerId, locationId } = useLocationIds();
  // Without both ids the choice of target is not rendered, so the target stays at its default,
  // "customer", and a location must be picked.
  const isCustomerSource = Boolean(customerId && locationId);
  const [transfer] = useTransferDevicesMutation();
  const { run } = useCommand();
  const form = useForm<TransferValues>({
    mode: "onChange",
    defaultValues: { target: isCustomerSource ? "inventory" : "customer", customer: "", location: "" },
  });
  const [target, location] = useWatch({ control: form.control, name: ["target", "location"] });
  const isToCustomer = target === "customer";
  // The location is required only for a customer target; the inventory needs none.
  const canSend = !isBusy && (!isToCustomer || Boolean(location));
  const noun = pluralize("Device", devices.length);

  async function submit() {
    const transferring = run({
      // Spreading false adds nothing, so a transfer to the inventory carries no locationId at all.
      // unwrap turns a failed answer into a rejection, which the failure text below depends on.
      send: () => transfer({ deviceIds: idsOf(devices), ...(isToCustomer && { locationId: location }) }).unwrap(),
      success: `${noun} successfully transferred.`,
      // This text already ends with a full stop, so a reason from the service follows after one
      // space.
      failure: (failure) => withReason("Unable to transfer devices, please try again.", failure),
    });
    // The request has already started here; during only marks the dialog busy until it settles.
    if (await during(transferring)) onClose();
  }

  return (
    <FormProvider {...form}>
      <DialogTitle>Transfer {noun}</DialogTitle>
      <DialogForm isResting={isBusy} onSubmit={() => canSend && submit()}>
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
