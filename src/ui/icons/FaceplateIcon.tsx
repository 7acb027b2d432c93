/*
 * Draws a rack unit as inline SVG, with a second case below it when `hasUps` is set.
 */
import Box from "@mui/material/Box";
import { PRIMARY_INK, tokenOf } from "../theme/namedTokens";
import { sxList } from "../theme/sxList";
import { colors } from "../theme/ThemeTokens";
import type { FontIconProps } from "./FontIcon";

/**
 * The SVG paints with `currentColor`, so the one colour picked here reaches its strokes and fills.
 */
const faceplateColors = { primary: PRIMARY_INK, disabled: colors.gray.light, error: colors.accent.danger, gray: colors.gray.dark };

type Props = Omit<FontIconProps, "variant" | "size"> & { hasUps?: boolean };

/**
 * Alone, the case spans 9 to 21 and is centred in the 30-unit box. With `hasUps` it moves up to 3
 * to 15, leaving 19 to 27 for the second.
 */
export function FaceplateIcon({ color, hasUps, sx, ...props }: Props) {
  return (
    <Box
      component="span"
      data-testid="FaceplateIcon"
      sx={[{ display: "inline-flex", color: tokenOf(faceplateColors, color) }, ...sxList(sx)]}
      {...props}
    >
      <svg width={30} height={30} viewBox="0 0 30 30" fill="none" stroke="currentColor" strokeWidth={2} aria-hidden="true">
        <rect x={1} y={hasUps ? 3 : 9} width={28} height={12} rx={1.5} />
        <path d={`M5 ${hasUps ? 7 : 13}h8v4H5z`} fill="currentColor" stroke="none" />
        <path d={`M17 ${hasUps ? 7 : 13}v4m4-4v4m4-4v4`} />
        {hasUps && <path d="M5 19h18v8H5zm20 2v4M9 21v4m4-4v4" />}
      </svg>
    </Box>
  );
}
