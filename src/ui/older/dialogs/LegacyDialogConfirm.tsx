/*
 * Asks a question with an optional checkbox and an optional extra button. Confirm and Close both
 * go through `dialog.close`, with false and true as the first argument, and both hand over the
 * checkbox's state. The extra button calls its own handler and leaves the dialog open unless that
 * handler closes it.
 */
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import { useState } from "react";
import type { DialogProps } from "../../dialogs/DialogRecord";
import { colors, sizes } from "../../theme/ThemeTokens";
import { LegacyCheckbox } from "../fields/LegacyCheckbox";
import { ColoredTitle, DialogColumn, DialogText, TitleGlyph } from "./DialogColumn";

export function LegacyDialogConfirm({ dialog }: DialogProps) {
  // The request's value is read at mount alone: a later change of `isCheckboxChecked` does not
  // move the box. Without a checkbox this stays as it began and is still handed to `close`.
  const [checked, setChecked] = useState(Boolean(dialog.isCheckboxChecked));
  return (
    <DialogColumn className={dialog.className} sx={{ gap: sizes.normal }}>
      <ColoredTitle dialog={dialog} mark={<TitleGlyph dialog={dialog} />} />
      <DialogText>{dialog.content}</DialogText>
      {dialog.checkboxContent && (
        <Box sx={{ justifySelf: "center", "& .checkbox__content, & .checkbox__content *": { color: colors.permanent.white } }}>
          <LegacyCheckbox id={dialog.checkboxId} checked={checked} onChange={setChecked}>
            {dialog.checkboxContent}
          </LegacyCheckbox>
        </Box>
      )}
      <Box sx={{ display: "grid", gap: sizes.normal }}>
        {dialog.extraButtonContent && (
          <Button id={dialog.extraButtonId} onClick={() => dialog.extraButtonOnClick?.()}>
            {dialog.extraButtonContent}
          </Button>
        )}
        <Button id={dialog.confirmButtonId} color="warning" onClick={() => dialog.close(false, { checked })}>
          {dialog.confirmButtonContent || "Confirm"}
        </Button>
        <Button id={dialog.closeButtonId} color="secondary" onClick={() => dialog.close(true, { checked })}>
          {dialog.closeButtonContent || "Close"}
        </Button>
      </Box>
    </DialogColumn>
  );
}
