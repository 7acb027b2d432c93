/*
 * Puts the page-wide rules into the document: the CSS variables behind the `var(…)` tokens, the
 * element defaults and a set of spacing classes. The light values stand on `body`, the dark ones
 * on `.darkMode`, so switching that class recolours whatever uses the variables without a new
 * render.
 */
import GlobalStyles from "@mui/material/GlobalStyles";
import { inks } from "./palette";
import { colors, fontWeights, heading1Style, heading2Style, heading3Style, sizes, spacingSteps } from "./ThemeTokens";

/** The older kit's colours that change with the mode, as [light, dark]. */
const modeColors = {
  "--gray-darker": ["#37474F", "#ECEFF1"],
  "--gray-dark": ["#546E7A", "#B0BEC5"],
  "--gray-light": ["#CFD8DC", "#546E7A"],
  "--gray-lighter": ["#ECEFF1", "#37474F"],
  "--gray-lightest": ["#FFFFFF", "#002130"],
  "--blue-darker": ["#01579B", "#81D4FA"],
  "--blue-lighter": ["#B3E5FC", "#0B4A68"],
  "--blue-lightest": ["#E1F5FE", "#0A3549"],
  "--font-dark": ["#263238", "#FFFFFF"],
  "--rgb-grayLighter": ["236, 239, 241", "55, 71, 79"],
  "--rgb-grayLightest": ["255, 255, 255", "0, 33, 48"],
  "--rgb-blueLightest": ["225, 245, 254", "10, 53, 73"],
  "--link": [inks.light.primary, inks.dark.primary],
};

/**
 * Picks one column of the pairs: `variables(0)` holds `--gray-dark` as #546E7A, `variables(1)` as
 * #B0BEC5.
 */
const variables = (mode: 0 | 1) => Object.fromEntries(Object.entries(modeColors).map(([name, values]) => [name, values[mode]]));

const FONT = "Roboto, sans-serif";

/**
 * `.darkMode` sits on the body itself and beats the `body` rule because a class outweighs an
 * element name. Form controls get the font by name, since browsers give them one of their own
 * instead of the inherited one.
 */
const globalStyles = {
  "html, body": {
    fontFamily: FONT,
    fontWeight: fontWeights.light,
    fontSize: sizes.normal,
    WebkitFontSmoothing: "antialiased",
    MozOsxFontSmoothing: "grayscale",
  },
  body: { ...variables(0), color: colors.font.dark },
  ".darkMode": { ...variables(1), colorScheme: "dark" },
  "*, *::before, *::after": { boxSizing: "border-box", WebkitTapHighlightColor: "transparent" },
  // The pointer leaves no outline; the keyboard needs one.
  ":focus:not(:focus-visible)": { outline: "none" },
  "button, input, select, textarea": { fontFamily: FONT },
  p: { margin: 0, color: colors.gray.dark, lineHeight: sizes.large },
  a: { color: "var(--link)", textDecoration: "none", fontWeight: fontWeights.bold, transition: "color 0.3s" },
  h1: { margin: 0, ...heading1Style },
  h2: { margin: 0, ...heading2Style },
  h3: { margin: 0, ...heading3Style },
  ".header__block": { padding: 20, marginTop: 0, background: colors.gray.lighter, fontWeight: fontWeights.normal },
};

/**
 * The letter after `m` or `p` and the edges it stands for: `mt-normal` sets marginTop to 1rem,
 * `px-large` sets paddingLeft and paddingRight to 1.5rem.
 */
const sides = { t: ["Top"], b: ["Bottom"], l: ["Left"], r: ["Right"], x: ["Left", "Right"], y: ["Top", "Bottom"] };

/** `mt-normal`, `py-large` and the like. */
const spacingUtilityClasses = Object.fromEntries(
  ["margin", "padding"].flatMap((property) =>
    Object.entries(sides).flatMap(([side, edges]) =>
      Object.entries(spacingSteps).map(([step, length]) => [
        `.${property[0]}${side}-${step}`,
        Object.fromEntries(edges.map((edge) => [property + edge, length])),
      ]),
    ),
  ),
);

/**
 * The utilities come last, so at equal weight they win: `mt-large` beats the zero marginTop of
 * `.header__block`.
 */
const pageStyles = { ...globalStyles, ...spacingUtilityClasses };

export function PageStyles() {
  return <GlobalStyles styles={pageStyles} />;
}
