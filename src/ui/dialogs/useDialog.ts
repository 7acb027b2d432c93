import { use } from "react";
import { DialogContext } from "./DialogContext";

/** The answer changes with every request, its operations never: an effect depends on `open`, not on the whole. */
export function useDialog() {
  const dialog = use(DialogContext);
  if (!dialog) throw new Error("useDialog must be used within a DialogProvider");
  return dialog;
}
