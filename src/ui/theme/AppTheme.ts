/*
 * Builds the MUI theme of a mode in two passes. `buildTheme` gives palette, spacing and type
 * sizes; `createAppTheme` makes a theme of them, derives the component overrides from it and
 * merges both with the caller's additions.
 */
import { createTheme, type Theme, type ThemeOptions } from "@mui/material/styles";
import { themeComponentOverrides } from "./componentOverrides";
import { buildPalette, type ThemeMode } from "./palette";
import { mediaQueries, phoneSectionTitle } from "./ThemeTokens";

export type AppTheme = Theme;

// Smaller, it needs the weight to stand out.
const phoneSection = { [mediaQueries.forPhoneOnly]: { ...phoneSectionTitle[mediaQueries.forPhoneOnly], fontWeight: 500 } };
/**
 * Brings h5 down from 1.125rem to 1rem, below the 1.0625rem of the section titles.
 */
const phoneCard = { [mediaQueries.forPhoneOnly]: { fontSize: "1rem" } };

/**
 * With a spacing unit of 6, `spacing(2)` is 12px, not MUI's usual 16px.
 */
export function buildTheme(mode: ThemeMode): ThemeOptions {
  return {
    spacing: 6,
    palette: buildPalette(mode),
    typography: {
      h1: { fontSize: "2rem", fontWeight: 400 },
      h2: { fontSize: "1.5rem", fontWeight: 400, ...phoneSection },
      h3: { fontSize: "1.375rem", fontWeight: 400, ...phoneSection },
      h4: { fontSize: "1.25rem", fontWeight: 500, ...phoneSection },
      h5: { fontSize: "1.125rem", fontWeight: 500, ...phoneCard },
      h6: { fontSize: "0.875rem", fontWeight: 500, letterSpacing: "0.15px" },
      subtitle1: { fontSize: "1rem", letterSpacing: "0.15px" },
      subtitle2: { fontSize: "1rem", letterSpacing: "0.15px", textTransform: "uppercase" },
      body1: { letterSpacing: "0.15px" },
      body2: { fontSize: "0.875rem", letterSpacing: "0.4px" },
      caption: { fontSize: "0.75rem", letterSpacing: "0.4px", textTransform: "uppercase" },
    },
  };
}

export function createAppTheme(mode: ThemeMode, additionalTheme: ThemeOptions = {}): AppTheme {
  const base = createTheme(buildTheme(mode));
  // Later arguments win, so `additionalTheme` can replace an override. The overrides have read
  // `base` by then: a palette passed in `additionalTheme` does not change the colours in them.
  return createTheme(base, { components: themeComponentOverrides(base) }, additionalTheme);
}
