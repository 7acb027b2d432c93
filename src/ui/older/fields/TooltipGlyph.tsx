/*
 * Wraps a glyph in a tooltip and makes it a focusable image with a name, since the tooltip opens
 * on keyboard focus and a bare glyph takes none.
 */
import Box from "@mui/material/Box";
import type { ReactNode } from "react";
import { FontIcon, type FontIconProps } from "../../icons/FontIcon";
import { LegacyTooltip, type LegacyTooltipProps } from "./LegacyTooltip";

type Props = Pick<FontIconProps, "variant" | "color" | "size"> &
  Pick<LegacyTooltipProps, "anchor" | "background"> & { content?: ReactNode; icon?: ReactNode; tabIndex?: number };

/** A glyph that explains itself to pointer, finger and keyboard; without `content`, the glyph alone. `icon` replaces the drawing. */
export function TooltipGlyph({ content, anchor, background, icon, tabIndex = 0, ...glyph }: Props) {
  const drawing = icon ?? <FontIcon {...glyph} />;
  // Empty content also means no tab stop and no label, so a plain glyph doesn't hold up keyboard
  // users.
  if (!content) return drawing;
  return (
    <LegacyTooltip content={content} anchor={anchor} background={background}>
      <Box
        component="span"
        role="img"
        tabIndex={tabIndex}
        aria-label={typeof content === "string" ? content : "More information"}
        sx={{ display: "inline-flex" }}
      >
        {drawing}
      </Box>
    </LegacyTooltip>
  );
}
