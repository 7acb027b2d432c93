/*
 * Holds the parts from which the older dialogs are put together: a centred column, a title with or
 * without colour, a text and a glyph. Title and text carry fixed ids, by which other elements can
 * refer to them, and render nothing when empty. `ColoredTitle` colours a wrapper around the mark
 * and the `Title`, from which both can inherit it.
 */
import Box from "@mui/material/Box";
import { styled } from "@mui/material/styles";
import type { ReactNode } from "react";
import type { DialogRecord } from "../../dialogs/DialogRecord";
import { FontIcon } from "../../icons/FontIcon";
import { inks } from "../../theme/palette";
import { colors, fontWeights, sizes } from "../../theme/ThemeTokens";

/**
 * The ids are constants, so just one title and one text may be in the page at a time.
 */
export const TITLE_ID = "legacy-dialog-title";
export const TEXT_ID = "legacy-dialog-description";

/** Centred by its margins, so that a column taller than the window can be scrolled to its top. */
export const DialogColumn = styled("div")({
  display: "grid",
  gridTemplateColumns: "minmax(0, 1fr)",
  gap: sizes.xxlarge,
  width: "100%",
  maxWidth: 500,
  margin: "auto",
  padding: sizes.xxlarge,
  textAlign: "center",
  overflowWrap: "anywhere",
  color: colors.font.lighter,
});

export function DialogText({ children }: { children: ReactNode }) {
  if (!children) return null;
  return (
    <Box id={TEXT_ID} sx={{ "& p, & span": { color: colors.permanent.white }, "& a": { color: colors.blue.light } }}>
      {children}
    </Box>
  );
}

const glyphs = { success: "check-round", info: "more-info", warning: "popup-alert", danger: "no-access", error: "no-access" };

/** The older dialogs stand on a dark backdrop in both themes. */
export function ColoredTitle({ dialog: { color, titleContent }, mark }: { dialog: DialogRecord; mark: ReactNode }) {
  // "danger" takes the "error" ink; with no colour the title keeps the inherited one.
  return (
    <Box
      sx={{ display: "grid", justifyItems: "center", gap: sizes.normal, color: color && inks.dark[color === "danger" ? "error" : color] }}
    >
      {mark}
      <Title>{titleContent}</Title>
    </Box>
  );
}

export function Title({ children }: { children: ReactNode }) {
  if (!children) return null;
  return (
    <Box id={TITLE_ID} component="h2" sx={{ fontSize: sizes.xxlarge, fontWeight: fontWeights.bold, lineHeight: 1.2 }}>
      {children}
    </Box>
  );
}

export function TitleGlyph({ dialog: { color, icon }, size = sizes.xxlarge }: { dialog: DialogRecord; size?: string }) {
  // The dialog's own icon wins over the glyph of its colour: "danger" with no icon gives
  // "no-access", and with neither nothing is drawn.
  const glyph = icon || (color && glyphs[color]);
  return glyph ? <FontIcon variant={glyph} sx={{ fontSize: size }} /> : null;
}
