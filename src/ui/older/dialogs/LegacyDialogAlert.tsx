/*
 * Shows a title, a text and one button that calls `close(false)`. The button falls back to "OK"
 * when its content is empty, and the glyph gets 5rem when the dialog brings an icon.
 */
import type { DialogProps } from "../../dialogs/DialogRecord";
import { LegacyButton } from "../LegacyButton";
import { ColoredTitle, DialogColumn, DialogText, TitleGlyph } from "./DialogColumn";

export function LegacyDialogAlert({ dialog }: DialogProps) {
  return (
    <DialogColumn className={dialog.className}>
      <ColoredTitle dialog={dialog} mark={<TitleGlyph dialog={dialog} size={dialog.icon ? "5rem" : undefined} />} />
      <DialogText>{dialog.content}</DialogText>
      <div>
        <LegacyButton id={dialog.closeButtonId} onClick={() => dialog.close(false)}>
          {dialog.closeButtonContent || "OK"}
        </LegacyButton>
      </div>
    </DialogColumn>
  );
}
