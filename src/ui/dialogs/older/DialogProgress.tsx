/*
 * Draws a request in the older look with a progress sign at its title and the content beneath, and
 * offers no button.
 */
import { LegacyProgress } from "~/ui/legacy/LegacyProgress";
import type { DialogProps } from "../DialogRecord";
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
