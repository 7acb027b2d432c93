import { createContext, use } from "react";
import type { DialogOperations, ShownDialog } from "./DialogRecord";

export const DialogAsyncApiContext = createContext<DialogOperations | undefined>(undefined);
export const DialogAsyncConfigContext = createContext<ShownDialog | undefined>(undefined);

/** Always draws the newer set, and does not redraw its caller when a dialog opens or closes. */
export function useDialogAsync() {
  const operations = use(DialogAsyncApiContext);
  if (!operations) throw new Error("useDialog must be used within a DialogAsyncProvider");
  return operations;
}

/** @unlinked The provider's dialogs are given their request as a prop. */
export function useDialogContext() {
  return { apiContext: use(DialogAsyncApiContext), configContext: use(DialogAsyncConfigContext) };
}
