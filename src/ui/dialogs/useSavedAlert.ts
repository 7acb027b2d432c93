import { isConfirmed } from "./isConfirmed";
import { useDialog } from "./useDialog";

/** Tells of a save, and calls `onClosed` however the alert ends. */
export function useSavedAlert(onClosed: () => void) {
  const { openDialog } = useDialog();
  return async (content: string) => {
    await isConfirmed(openDialog({ variant: "alert", color: "success", titleContent: "Settings Saved", content }));
    onClosed();
  };
}
