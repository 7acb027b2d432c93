/*
 * Shows an action's own texts above a single Close button and sends nothing, so it also serves
 * types that have no dialog of their own.
 */
import { ActionButton, RequiredActionLayout } from "./RequiredActionLayout";
import type { RequiredActionDialogProps } from "./requiredActions";

export function usePlainInfoDialog({ selectedResolutionAction: action, closeDialog }: RequiredActionDialogProps) {
  return {
    title: action?.title || "Information",
    description: action?.description || "No additional information available.",
    info: action?.info ?? "",
    closeDialog,
  };
}

export default function PlainInfoDialog(props: RequiredActionDialogProps) {
  // closeDialog is taken out so that texts holds just what the layout draws.
  const { closeDialog, ...texts } = usePlainInfoDialog(props);
  return <RequiredActionLayout {...texts} actions={<ActionButton onClick={closeDialog}>Close</ActionButton>} />;
}
