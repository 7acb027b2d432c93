/*
 * Sets text in the theme's sizes, weights and colours. `Type` stacks its styles from general to
 * particular: defaults, the variant, `alt`, the single props and the caller's `sx`. A later layer
 * overrides just the properties it sets, so a prop left out keeps what the layers before it gave.
 */
import Box, { type BoxProps } from "@mui/material/Box";
import type { ElementType } from "react";
import { type Named, PRIMARY_INK, type SizeName, sizeOf, tokenOf } from "../theme/namedTokens";
import { sxList } from "../theme/sxList";
import {
  bodyTextStyle,
  colors,
  fontWeights,
  heading1Style,
  heading2Style,
  heading3Style,
  labelTextStyle,
  sizes,
} from "../theme/ThemeTokens";

/**
 * Plain colours stand beside `ink.` names, which `sx` looks up in the theme's palette.
 */
const typeColors = {
  base: colors.gray.darker,
  selected: PRIMARY_INK,
  mid: colors.gray.dark,
  dark: colors.font.dark,
  light: colors.font.lighter,
  disabled: colors.gray.mid,
  primary: "ink.info",
  lightBlue: colors.blue.light,
  darkBlue: colors.blue.darker,
  success: "ink.success",
  warning: "ink.warning",
  danger: "ink.error",
};

const variants = { h1: heading1Style, h2: heading2Style, h3: heading3Style, body: bodyTextStyle, label: labelTextStyle };

export type TypeProps = Omit<BoxProps, "color" | "component"> & {
  tag?: ElementType;
  color?: Named<keyof typeof typeColors>;
  variant?: Named<keyof typeof variants>;
  weight?: Named<keyof typeof fontWeights>;
  size?: SizeName;
  transform?: "uppercase" | "lowercase" | "capitalize";
  /** The alternative text colour, in regular weight. */
  alt?: boolean;
  italic?: boolean;
};

export function Type({ tag = "span", color = "base", variant, weight, size, transform, alt, italic, sx, ...props }: TypeProps) {
  // `alt` comes after the base and so wins over `color`, while an explicit `weight` still wins
  // over `alt`. A leading "x-" is cut from the weight: "x-bold" is looked up as "bold".
  return (
    <Box
      component={tag}
      sx={[
        { fontSize: sizes.normal, fontWeight: fontWeights.light, lineHeight: 1.25, color: tokenOf(typeColors, color) },
        tokenOf<object>(variants, variant),
        alt && { color: colors.gray.dark, fontWeight: fontWeights.regular },
        {
          fontWeight: tokenOf(fontWeights, weight?.replace(/^x-/, "")),
          fontSize: sizeOf(size),
          textTransform: transform,
          fontStyle: italic ? "italic" : undefined,
        },
        ...sxList(sx),
      ]}
      {...props}
    />
  );
}
