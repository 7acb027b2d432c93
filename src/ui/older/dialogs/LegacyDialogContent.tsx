/*
 * Shows a long text that scrolls between a fixed title and a fixed row of buttons. Close is there
 * in every case, while the confirming button appears when it has content; both pass an empty
 * object as the second argument.
 */
import Box from "@mui/material/Box";
import type { DialogProps } from "../../dialogs/DialogRecord";
import { buttonRowStyle, colors, mediaQueries, sizes } from "../../theme/ThemeTokens";
import { LegacyButton } from "../LegacyButton";
import { DialogColumn, DialogText, Title } from "./DialogColumn";

/**
 * The zero in `minmax(0, 1fr)` lets the middle row shrink below its text, so the text scrolls
 * instead of pushing the buttons out.
 */
const column = {
  maxWidth: 1000,
  maxHeight: "100%",
  gridTemplateRows: "auto minmax(0, 1fr) auto",
  gap: sizes.normal,
  textAlign: "left",
  overflowWrap: "break-word",
  [mediaQueries.forTabletPortraitDown]: { paddingBottom: "8rem" },
};

/**
 * The row is named so that the text keeps the flexible one.
 */
const text = {
  gridRow: 2,
  overflow: "auto",
  borderBlock: `2px solid ${colors.gray.light}`,
  padding: `${sizes.normal} ${sizes.large} ${sizes.normal} 0`,
  "& h1, & h2, & h3": { marginBottom: sizes.normal },
  "& p": { marginBottom: sizes.xxlarge },
};

export function LegacyDialogContent({ dialog }: DialogProps) {
  return (
    <DialogColumn sx={column}>
      <Title>{dialog.titleContent}</Title>
      <Box tabIndex={0} sx={text}>
        <DialogText>{dialog.content}</DialogText>
      </Box>
      <Box sx={{ ...buttonRowStyle, gridRow: 3 }}>
        <LegacyButton id={dialog.closeButtonId} variant="text" style={{ color: colors.blue.light }} onClick={() => dialog.close(true, {})}>
          {dialog.closeButtonContent || "Close"}
        </LegacyButton>
        {dialog.confirmButtonContent && <LegacyButton onClick={() => dialog.close(false, {})}>{dialog.confirmButtonContent}</LegacyButton>}
      </Box>
    </DialogColumn>
  );
}
