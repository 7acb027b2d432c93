/*
 * Shows which customer and location a claimed controller belongs to and offers to map it to the
 * location. The hook fills gaps in the action with default texts and passes the mapping to the
 * shared resolution, whose isUpdating disables the button meanwhile.
 */
import DialogContentText from "@mui/material/DialogContentText";
import { ActionButton, PlaceBox, RequiredActionLayout } from "./RequiredActionLayout";
import type { RequiredActionDialogProps } from "./requiredActions";
import { useResolution } from "./useResolution";

export function useControllerClaimedDialog(props: RequiredActionDialogProps) {
  const { selectedResolutionAction: action, closeDialog } = props;
  // Takes the props whole, so whatever ids the dialog was opened with reach the resolution too.
  const { resolve, isUpdating } = useResolution(props);
  // Checking the type first narrows the action to the kind whose data carries the two names. For
  // another kind, or an empty name, "Unknown" is shown.
  const place = action?.type === "LINK_ACCOUNT_TO_LOCATION" ? action.data : undefined;
  return {
    isUpdating,
    title: action?.title ?? "Controller Claimed",
    description: action?.description ?? "We found a claimed controller under your account.",
    info: action?.info ?? "",
    customerName: place?.customerName || "Unknown",
    locationName: place?.locationName || "Unknown",
    closeDialog,
    // The type is fixed here and not read from the action, so the button asks for the same mapping
    // even when the default texts are shown.
    handleMapToLocation: () =>
      resolve("LINK_ACCOUNT_TO_LOCATION", {
        success: "Map the controller to the location successfully",
        failure: "Failed to map the controller to this location. Please try again.",
      }),
  };
}

export default function ControllerClaimedDialog(props: RequiredActionDialogProps) {
  const { isUpdating, customerName, locationName, closeDialog, handleMapToLocation, ...texts } = useControllerClaimedDialog(props);
  const actions = (
    <>
      <ActionButton onClick={closeDialog}>CANCEL</ActionButton>
      <ActionButton disabled={isUpdating} onClick={handleMapToLocation}>
        MAP TO LOCATION
      </ActionButton>
    </>
  );
  return (
    <RequiredActionLayout {...texts} actions={actions}>
      <PlaceBox customerName={customerName} locationName={locationName} />
      <DialogContentText>To resolve this issue, map the controller to this location.</DialogContentText>
    </RequiredActionLayout>
  );
}
