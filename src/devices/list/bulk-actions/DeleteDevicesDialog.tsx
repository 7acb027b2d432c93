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
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { listNames } from "~/services/format/listNames";
import { countText, pluralize } from "~/services/format/pluralize";
import { type UnclaimAnswer, useUnclaimDevicesMutation } from "~/services/slices/deviceChanges.slice";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { DialogForm } from "~/ui/dialogs/DialogForm";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { useApiErrorSnackbar } from "~/ui/snackbar/useApiErrorSnackbar";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { type BulkDialogProps, idsOf, nameOf } from "./BulkDeviceAction";
import { ControllerRequiredActionsStep } from "./ControllerRequiredActionsStep";
import { carriedOutForAll, hasLeft } from "./carriedOutForAll";
import { controllerConcern, DeleteControllersWarnings } from "./DeleteControllersWarnings";
import { DeviceCountConfirmation } from "./DeviceCountConfirmation";
import { SelectedDevicesList } from "./SelectedDevicesList";
import { useControllerStep } from "./useControllerStep";

function unclaimFailureText({ numFailed = 0, errors = [] }: UnclaimAnswer, devices: DeviceListItem[]) {
  const names = devices.filter(({ deviceId }) => errors.some((failure) => failure.deviceId === deviceId)).map(nameOf);
  const reason = numFailed === 1 && errors[0]?.errors?.[0];
  if (!reason) return `Failed to unclaim ${numFailed} devices.${names.length ? ` Still here: ${listNames(names)}.` : ""}`;
  return names.every((name) => reason.includes(name)) ? reason : `${names[0]}: ${reason}`;
}

export function DeleteDevicesDialog({ devices, onClose, clearSelection, isBusy: isDeleting, during }: BulkDialogProps) {
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const reportFailure = useApiErrorSnackbar();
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
  const areControllersKnown = !controllers.isFetching && !controllers.areProjectsUnknown;
  const canDelete = entry === String(count) && areControllersKnown && !isForbidden && !isDeleting;

  async function deleteDevices() {
    try {
      // Somebody may have registered it again since the controller step.
      const registered = controllers.locationControllersWithProjects.find((row) => row.registered && idsOf(devices).includes(row.deviceId));
      if (registered && !(await unregisterController(registered.deviceId))) {
        return void enqueueErrorSnackbar("Failed to unregister the primary controller.");
      }
      const ids = idsOf(devices);
      const answer = await carriedOutForAll(locationId, ids, () => unclaim({ ids }).unwrap(), hasLeft);
      if (answer?.numFailed) return void enqueueErrorSnackbar(unclaimFailureText(answer, devices));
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

  const title = <DialogTitle>Delete {pluralize("Device", count)}</DialogTitle>;
  if (controllerStep.isProcessing || (controllerStep.isNeeded && !controllers.areProjectsUnknown)) {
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
