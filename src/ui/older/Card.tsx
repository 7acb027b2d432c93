/*
 * Draws a padded, coloured panel that other content sits in. `Card` stacks its styles in the `sx`
 * array, where a later entry wins over an earlier one: the fill first, then the lighter
 * background, the padding, the edge and at last the caller's `sx`.
 */
import Box, { type BoxProps } from "@mui/material/Box";
import { classNames, type Named, raisedEdge, tint } from "../theme/namedTokens";
import { sxList } from "../theme/sxList";
import { colors, sizes } from "../theme/ThemeTokens";

const backgrounds = {
  primary: colors.brand.primary,
  secondary: colors.brand.tertiary,
  success: colors.accent.success,
  danger: colors.accent.danger,
  warning: colors.accent.warning,
  info: colors.accent.info,
  light: colors.gray.lightest,
  dark: colors.gray.darker,
  shared: colors.accent.purple,
};

/** For each row of a striped list inside a card. */
export const cardListRowStyle = {
  display: "block",
  width: "100%",
  borderBottom: `1px solid ${colors.gray.light}`,
  "&:nth-of-type(even)": { backgroundColor: tint(colors.gray.darkest, 2) },
  "&:last-child": { borderBottom: 0 },
} as const;

export type CardProps = Omit<BoxProps, "color"> & {
  color?: keyof typeof backgrounds;
  /** A faint tint of the colour, under the inherited text colour. */
  opacity?: boolean;
  /**
   * The header's negative margins exist to cancel the card's padding. Without that padding they
   * would pull it outside the card, so they are set to 0 as well.
   */
  noPadding?: boolean;
  noBorder?: boolean;
  /**
   * Replaces just the fill; the text colour chosen for `color` stays.
   */
  background?: Named<"lighter">;
};

export function Card({ color = "light", opacity, noPadding, noBorder, background, className, sx, ...props }: CardProps) {
  return (
    <Box
      className={classNames("Card", className)}
      sx={[
        opacity
          ? { backgroundColor: tint(backgrounds[color], 10) }
          : { backgroundColor: backgrounds[color], color: color === "light" ? colors.gray.darker : colors.gray.lightest },
        background === "lighter" && { backgroundColor: colors.gray.lighter },
        noPadding ? { "& > [data-cardheader]": { marginTop: 0, marginInline: 0, borderBottom: 0 } } : { padding: sizes.normal },
        !noBorder && raisedEdge,
        ...sxList(sx),
      ]}
      {...props}
    />
  );
}
