/*
 * Maps the control colour names to their values and builds from them one class rule per name,
 * which the button, progress and ripple styles share; a `styleOf` returning `{ color }` gives
 * "&.color-danger" the danger colour as its text colour.
 */
import type { CSSObject } from "@mui/material/styles";
import { type Named, PRIMARY_INK } from "../theme/namedTokens";
import { colors } from "../theme/ThemeTokens";

const controlColors = {
  primary: PRIMARY_INK,
  secondary: colors.gray.dark,
  success: colors.accent.success,
  warning: colors.accent.warning,
  danger: colors.accent.danger,
  error: colors.accent.danger,
  info: colors.accent.info,
  dark: colors.gray.darker,
  light: colors.gray.lightest,
};

export type ControlColor = Named<keyof typeof controlColors>;

/** The rules of the classes `color-primary`, `color-danger` and so on. */
export const colorClasses = (styleOf: (color: string) => CSSObject): CSSObject =>
  Object.fromEntries(Object.entries(controlColors).map(([name, color]) => [`&.color-${name}`, styleOf(color)]));
