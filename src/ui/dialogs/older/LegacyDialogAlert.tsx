/*
 * Draws an alert in the older look, with one button that reads "OK" unless the request brings its
 * own wording.
 */
import { LegacyButton } from "~/ui/legacy/LegacyButton";
import type { DialogProps } from "../DialogRecord";
import { ColoredTitle, DialogColumn, DialogText, TitleGlyph } from "./DialogColumn";

/**
 * The button passes false, meaning not cancelled, so whoever waits for the answer sees it
 * fulfilled. The glyph is set to 5rem only when the request names an icon.
 */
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
