/*
 * Publishes the dialog service through two contexts, one for its operations and one for the record
 * shown, so that a component can read either without subscribing to the other.
 */
import type { ReactNode } from "react";
import { RequestedDialog } from "./RequestedDialog";
import { DialogAsyncApiContext, DialogAsyncConfigContext } from "./useDialogAsync";
import { useDialogService } from "./useDialogService";

export function DialogAsyncProvider({ children }: { children: ReactNode }) {
  const { shown, requestNumber, operations } = useDialogService();
  // A changed request number remounts the dialog, so local state does not carry over from one
  // request to the next.
  return (
    <DialogAsyncApiContext value={operations}>
      <DialogAsyncConfigContext value={shown}>
        {children}
        {shown.variant !== "default" && <RequestedDialog key={requestNumber} set="async" dialog={{ ...shown, ...operations }} />}
      </DialogAsyncConfigContext>
    </DialogAsyncApiContext>
  );
}
