/*
 * Shows a required action's own texts and, on Resolve, hands its type to the shared resolution
 * with the sentences for success and failure. The hook prepares texts and handler, and the
 * component only arranges them in the common layout.
 */
import { ActionButton, RequiredActionLayout } from "./RequiredActionLayout";
import type { RequiredActionDialogProps } from "./requiredActions";
import { useResolution } from "./useResolution";

export function useAccountAssociationDialog({ selectedResolutionAction: action, closeDialog }: RequiredActionDialogProps) {
  // Only a location can be associated, so an account's id is never passed on.
  const { resolve, isUpdating } = useResolution({ closeDialog });
  return {
    isUpdating,
    title: action?.title,
    description: action?.description,
    info: action?.info ?? "",
    // The type comes from the selected action, so this dialog isn't tied to one kind. Without an
    // action the type is an empty string.
    handleAccountAssociation: () =>
      resolve(action?.type ?? "", {
        success: "Resolution action completed successfully",
        failure: "Resolution action failed. Please try again.",
      }),
  };
}

export default function AccountAssociationDialog(props: RequiredActionDialogProps) {
  const { isUpdating, handleAccountAssociation, ...texts } = useAccountAssociationDialog(props);
  const actions = (
    <>
      <ActionButton onClick={props.closeDialog}>Cancel</ActionButton>
      <ActionButton disabled={isUpdating} onClick={handleAccountAssociation}>
        Resolve
      </ActionButton>
    </>
  );
  return <RequiredActionLayout {...texts} actions={actions} />;
}
