/*
 * Draws the OS update dialog in two variants. For a CONTROLLER_UPGRADE_THROUGH_VELMORA action it
 * offers a button that posts the resolution; for another type it just explains and closes. The
 * hook turns the action into texts and handlers, and the component keeps what the buttons need and
 * passes the rest to the layout.
 */
import { ActionButton, RequiredActionLayout } from "./RequiredActionLayout";
import type { RequiredActionDialogProps } from "./requiredActions";
import { useResolution } from "./useResolution";

export function useOSUpdateDialog(props: RequiredActionDialogProps) {
  const { selectedResolutionAction: action, closeDialog } = props;
  const { resolve, isUpdating } = useResolution(props);
  // The || makes an empty title or description fall back like a missing one.
  return {
    shouldShowUpdateButton: action?.type === "CONTROLLER_UPGRADE_THROUGH_VELMORA",
    isUpdating,
    title: action?.title || "OS Update Required",
    description: action?.description || "An OS update is required for your Keystead controller.",
    info: action?.info ?? "",
    closeDialog,
    // A failed update leaves the dialog open, so the user can press the button again.
    handleUpdateOS: () =>
      resolve("CONTROLLER_UPGRADE_THROUGH_VELMORA", {
        success: "OS updated successfully",
        failure: "Unable to update OS. Please try again.",
      }),
  };
}

export default function OSUpdateDialog(props: RequiredActionDialogProps) {
  const { shouldShowUpdateButton, isUpdating, closeDialog, handleUpdateOS, ...texts } = useOSUpdateDialog(props);
  const actions = (
    <>
      <ActionButton onClick={closeDialog}>{shouldShowUpdateButton ? "Cancel" : "Close"}</ActionButton>
      {shouldShowUpdateButton && (
        <ActionButton disabled={isUpdating} onClick={handleUpdateOS}>
          Update OS
        </ActionButton>
      )}
    </>
  );
  return <RequiredActionLayout {...texts} actions={actions} />;
}
