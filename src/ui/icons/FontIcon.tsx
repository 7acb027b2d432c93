/*
 * Turns a glyph name into a drawing from the `glyphs` table, inside a span that carries size,
 * colour and class. With `onClick` the span also takes on a button's role, tab stop and keys.
 */
import { styled } from "@mui/material/styles";
import type { ComponentProps, KeyboardEvent } from "react";
import { classNames, type Named, PRIMARY_INK, type SizeName, sizeOf, tokenOf } from "../theme/namedTokens";
import { sxList } from "../theme/sxList";
import { colors } from "../theme/ThemeTokens";
import { type GlyphName, glyphs, resolveGlyphName } from "./glyphs";

/**
 * Several names share a colour, such as "danger" and "error", so callers may use either.
 */
const glyphColors = {
  primary: PRIMARY_INK,
  secondary: colors.gray.mid,
  success: colors.accent.success,
  warning: colors.accent.warning,
  danger: colors.accent.danger,
  error: colors.accent.danger,
  info: colors.accent.info,
  shared: colors.accent.purple,
  dark: colors.gray.darker,
  gray: colors.gray.mid,
  disabled: colors.gray.mid,
  light: colors.gray.light,
  lighter: colors.gray.lighter,
  lightest: colors.gray.lightest,
  white: colors.permanent.white,
};

/**
 * The drawing is 1em square, so the frame's font size alone scales it.
 */
const Frame = styled("span")({
  display: "inline-flex",
  flexShrink: 0,
  verticalAlign: "middle",
  "& > svg": { width: "1em", height: "1em", fontSize: "inherit" },
  "&[role=button]": { cursor: "pointer" },
});

export type FontIconProps = Omit<ComponentProps<typeof Frame>, "color" | "children"> & {
  variant: Named<GlyphName>;
  /** Without a size or a colour the glyph takes those of the text around it. */
  size?: SizeName;
  color?: Named<keyof typeof glyphColors>;
};

/**
 * A span gets no click from the keyboard as a real button does, so Enter and Space are turned into
 * one here.
 */
function clickByKey(event: KeyboardEvent<HTMLElement>) {
  if (event.key !== "Enter" && event.key !== " ") return;
  // Otherwise Space would also scroll the page.
  event.preventDefault();
  // A real click event runs `onClick` and bubbles to the parents just as a mouse click does.
  event.currentTarget.click();
}

/** Screen readers pass over a glyph unless it has an `aria-label`; one with `onClick` is a button and needs it. */
export function FontIcon({ variant, size, color, className, sx, ...props }: FontIconProps) {
  const name = resolveGlyphName(variant);
  const Glyph = glyphs[name];
  return (
    <Frame
      role={props["aria-label"] ? "img" : undefined}
      {...(props.onClick && { role: "button", tabIndex: 0, onKeyDown: clickByKey })}
      className={classNames("velmora-custom", `icon-${name}`, className)}
      sx={[{ fontSize: sizeOf(size), color: tokenOf(glyphColors, color) }, ...sxList(sx)]}
      {...props}
    >
      <Glyph />
    </Frame>
  );
}
