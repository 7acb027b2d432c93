/*
 * Picks the component that draws a request by the request's variant. The async set changes the
 * confirm dialog alone and leaves the other variants to the common choice.
 */
import type { DialogProps } from "../DialogRecord";
import { DialogAlert } from "./DialogAlert";
import { DialogConfirm } from "./DialogConfirm";
import { DialogContent } from "./DialogContent";

export function NewerDialog({ dialog }: DialogProps) {
  if (dialog.variant === "alert") return <DialogAlert dialog={dialog} />;
  if (dialog.variant === "confirm") return <DialogConfirm dialog={dialog} />;
  if (dialog.variant === "content") return <DialogContent dialog={dialog} />;
  // A request without a variant is given "default" by `useDialogService`, which also starts with
  // it, so this draws nothing for either.
  return null;
}

/** The set of `DialogAsyncProvider`, which differs only in its verification box. */
export function AsyncDialog({ dialog }: DialogProps) {
  return dialog.variant === "confirm" ? <DialogConfirm dialog={dialog} isAsync /> : <NewerDialog dialog={dialog} />;
}
