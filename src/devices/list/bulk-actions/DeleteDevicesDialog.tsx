import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { useAutomationControllers } from "~/automation/useAutomationControllers";
import { useLocationIds } from "~/locations/useLocationIds";
import { countText, pluralize } from "~/services/format/pluralize";
import { type UnclaimAnswer, useUnclaimDevicesMutation } from "~/services/slices/devicesBulkV2.slice";
import { DialogForm } from "~/ui/dialogs/DialogForm";
import { useApiErrorSnackbar } from "~/ui/snackbar/useApiErrorSnackbar";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { type BulkDialogProps, idsOf } from "./BulkDeviceAction";
import { controllerConcern, DeleteControllersWarnings } from "./DeleteControllersWarnings";
import { DeviceCountConfirmation } from "./DeviceCountConfirmation";
import { SelectedDevicesList } from "./SelectedDevicesList";

function unclaimFailureText({ numFailed, errors }: UnclaimAnswer) {
  return (numFailed === 1 && errors?.[0]?.errors?.[0]) || `Failed to unclaim ${numFailed} devices.`;
}

export function DeleteDevicesDialog({ devices, onClose, clearSelection }: BulkDialogProps) {
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const reportFailure = useApiErrorSnackbar();
  const [unclaim, { isLoading: isDeleting }] = useUnclaimDevicesMutation();
  const [entry, setEntry] = useState("");
  const { locationId } = useLocationIds();
  const controllers = useAutomationControllers({ locationId });

  const count = devices.length;
  const concern = controllerConcern(devices, controllers.locationControllers);
  const isForbidden = concern === "primaryUnregistered";
  const canDelete = entry === String(count) && !controllers.isLoading && !isForbidden && !isDeleting;

  async function deleteDevices() {
    if (!canDelete) return;
    try {
      const answer = await unclaim({ ids: idsOf(devices) }).unwrap();
      if (answer.numFailed) return void enqueueErrorSnackbar(unclaimFailureText(answer));
      enqueueSuccessSnackbar(
        count > 1 ? "The devices have been deleted from this location." : "The device has been deleted from this location.",
      );
      clearSelection?.();
    } catch (failure) {
      reportFailure(failure, undefined, undefined, true);
    } finally {
      onClose();
    }
  }

  return (
    <>
      <DialogTitle>Delete {pluralize("Device", count)}</DialogTitle>
      <DialogForm onSubmit={deleteDevices}>
        <DialogContent>
          <Stack spacing={3}>
            <DeleteControllersWarnings concern={concern} />
            <Typography sx={{ userSelect: "none" }}>Are you sure you want to delete {countText(count, "device")}?</Typography>
            <SelectedDevicesList devices={devices} />
            <DeviceCountConfirmation
              id="device-list_delete-devices__confirm-textfield"
              isFocused
              total={count}
              entry={entry}
              onChange={setEntry}
              disabled={isForbidden || isDeleting}
            />
          </Stack>
        </DialogContent>
        <DialogActions>
          <Button variant="text" disabled={isDeleting} onClick={onClose}>
            Cancel
          </Button>
          <Button type="submit" color="error" loading={isDeleting} disabled={!canDelete}>
            Delete
          </Button>
        </DialogActions>
      </DialogForm>
    </>
  );
}
