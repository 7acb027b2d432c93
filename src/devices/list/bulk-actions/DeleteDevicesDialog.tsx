/*
 * Deletes devices from a location, with a preceding step for controllers that still need
 * unregistering or clearing. The controller rows feed both that step and the warnings, and the
 * dialog switches to the plain confirmation when the step is no longer needed. Deletion then
 * unregisters a controller that is still registered, unclaims all the devices and reports the
 * outcome in a snackbar, which is where failures appear because the dialog closes either way.
 */
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { isAutomationControllerType } from "~/automation/controller/controllerRegistration";
import { useControllerRows } from "~/automation/project/useControllerRows";
import { useUnregisterController } from "~/automation/registration/useUnregisterController";
import { useLocationIds } from "~/locations/useLocationIds";
import { failureText, withLostAnswer } from "~/services/failure";
import { countText, pluralize } from "~/services/format/pluralize";
import { type UnclaimAnswer, useUnclaimDevicesMutation } from "~/services/slices/deviceChanges.slice";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { DialogForm } from "~/ui/dialogs/DialogForm";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { type BulkDialogProps, idsOf } from "./BulkDeviceAction";
import { ControllerRequiredActionsStep } from "./ControllerRequiredActionsStep";
import { controllerConcern, DeleteControllersWarnings } from "./DeleteControllersWarnings";
import { DeviceCountConfirmation } from "./DeviceCountConfirmation";
import { SelectedDevicesList } from "./SelectedDevicesList";
import { useControllerStep } from "./useControllerStep";

/**
 * The service's own text is used only for a single failure; with three failed devices the message
 * is "Failed to unclaim 3 devices."
 */
const unclaimFailureText = ({ numFailed, errors }: UnclaimAnswer) =>
  (numFailed === 1 && errors?.[0]?.errors?.[0]) || `Failed to unclaim ${numFailed} devices.`;

export function DeleteDevicesDialog({ devices, onClose, clearSelection, isBusy: isDeleting, during }: BulkDialogProps) {
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [unclaim] = useUnclaimDevicesMutation();
  const [entry, setEntry] = useState("");
  const { locationId } = useLocationIds();
  const hasControllers = devices.some(({ type }) => isAutomationControllerType(type));
  const controllers = useControllerRows(hasControllers ? locationId : "", ON_OPENING);
  const controllerStep = useControllerStep(devices, controllers.locationControllersWithProjects);
  const { unregisterController } = useUnregisterController();

  const count = devices.length;
  const concern = controllerConcern(devices, controllers.locationControllers);
  const isForbidden = concern === "primaryUnregistered";
  // A refetch makes the rows uncertain as well, so the delete button waits for it to end.
  const areControllersKnown = !controllers.isFetching && !controllers.areProjectsUnknown;
  // The same condition guards the button and the form's submit handler.
  const canDelete = entry === String(count) && areControllersKnown && !isForbidden && !isDeleting;

  async function deleteDevices() {
    try {
      // Somebody may have registered it again since the controller step.
      const registered = controllers.locationControllersWithProjects.find((row) => row.registered && idsOf(devices).includes(row.deviceId));
      // Unregistering has to succeed before anything is unclaimed; otherwise the deletion stops
      // here with all devices still in place.
      if (registered && !(await unregisterController(registered.deviceId))) {
        return void enqueueErrorSnackbar("Failed to unregister the primary controller.");
      }
      const answer = await unclaim({ ids: idsOf(devices) }).unwrap();
      // A fulfilled request can still report devices that failed, so the count is checked apart
      // from the catch below. The selection is then kept.
      if (answer.numFailed) return void enqueueErrorSnackbar(unclaimFailureText(answer));
      enqueueSuccessSnackbar(
        count > 1 ? "The devices have been deleted from this location." : "The device has been deleted from this location.",
      );
      // Reached only when no device failed. The callback is absent when the devices did not come
      // from the grid's selection.
      clearSelection?.();
    } catch (failure) {
      enqueueErrorSnackbar(withLostAnswer(failureText(failure), failure));
    } finally {
      // Runs after the early returns too, so each outcome closes the dialog.
      onClose();
    }
  }

  const title = <DialogTitle>Delete {pluralize("Device", count)}</DialogTitle>;
  // isProcessing alone keeps the step on screen while its own work changes the rows, even if they
  // no longer call for it. If the projects are unknown and nothing is in progress, the
  // confirmation is shown instead, since it offers the reload.
  if (controllerStep.isProcessing || (controllerStep.isNeeded && !controllers.areProjectsUnknown)) {
    // perform is wrapped so that the surrounding dialog cannot be dismissed while controllers are
    // being changed.
    return (
      <>
        {title}
        <ControllerRequiredActionsStep
          step={{ ...controllerStep, perform: () => during(controllerStep.perform()) }}
          isReading={controllers.isFetching}
          onClose={onClose}
        />
      </>
    );
  }

  return (
    <>
      {title}
      <DialogForm onSubmit={() => canDelete && during(deleteDevices())}>
        <DialogContent>
          <Stack spacing={3}>
            {controllers.areProjectsUnknown && (
              <ReadFailure text="The controllers of this location could not be read." onReload={controllers.retry} />
            )}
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
