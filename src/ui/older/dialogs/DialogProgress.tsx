/*
 * Shows the title beside a progress mark with the content below, and has no button, so nothing
 * drawn here calls `close`.
 */
import type { DialogProps } from "../../dialogs/DialogRecord";
import { LegacyProgress } from "../LegacyProgress";
import { ColoredTitle, DialogColumn, DialogText } from "./DialogColumn";

/** Stays until the caller closes the request. */
export function DialogProgress({ dialog }: DialogProps) {
  return (
    <DialogColumn className={dialog.className}>
      <ColoredTitle dialog={dialog} mark={<LegacyProgress />} />
      <DialogText>{dialog.content}</DialogText>
    </DialogColumn>
  );
}
