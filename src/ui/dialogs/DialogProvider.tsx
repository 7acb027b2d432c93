/*
 * Shares the current dialog request and its operations through one context, and draws that request
 * after the children.
 */
import { type ReactNode, useMemo } from "react";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { DialogContext } from "./DialogContext";
import { RequestedDialog } from "./RequestedDialog";
import { useDialogService } from "./useDialogService";

export function DialogProvider({ children }: { children: ReactNode }) {
  const { shown, requestNumber, operations } = useDialogService();
  // Keeps the context value's identity while neither part changes, so that readers are not redrawn
  // needlessly.
  const dialog = useMemo(() => ({ ...shown, ...operations }), [shown, operations]);
  const [hasNewDialogs] = useSplitTreatment(FeatureFlag.newDialogs);
  // A progress dialog uses the older set even with `v2` or the flag. The choice is part of the key
  // below, so a change of set mounts a fresh dialog.
  const isNewer = (shown.v2 || hasNewDialogs) && shown.variant !== "progress";

  return (
    <DialogContext value={dialog}>
      {children}
      {shown.variant !== "default" && (
        <RequestedDialog key={`${requestNumber}-${isNewer}`} set={isNewer ? "newer" : "older"} dialog={dialog} />
      )}
    </DialogContext>
  );
}
