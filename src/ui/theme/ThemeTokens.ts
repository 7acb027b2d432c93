// The older kit's fixed values. A `var(…)` colour follows the body's `darkMode` class (see PageStyles).

export const colors = {
  brand: { primary: "#1870C9", secondary: "#DD2C00", tertiary: "#CFD8DC" },
  gray: {
    darkest: "#002130",
    darker: "var(--gray-darker)",
    dark: "var(--gray-dark)",
    mid: "#90A4AE",
    light: "var(--gray-light)",
    lighter: "var(--gray-lighter)",
    lightest: "var(--gray-lightest)",
  },
  blue: {
    darker: "var(--blue-darker)",
    dark: "#0288D1",
    mid: "#03A9F4",
    light: "#4FC3F7",
    lighter: "var(--blue-lighter)",
    lightest: "var(--blue-lightest)",
  },
  orange: { mid: "#DD2C00" },
  accent: { success: "#4CAF50", warning: "#FFA000", danger: "#DD2C00", error: "#DD2C00", info: "#03A9F4", purple: "#E040FB" },
  font: { dark: "var(--font-dark)", mid: "#607D8B", lighter: "#FFF", blue: "#03A9F4", lightgray: "#ECEFF1" },
  permanent: { white: "#FFF", grayDarker: "#37474F", grayLighter: "#ECEFF1", blueLightest: "#E1F5FE" },
  /** Bare channels, for `rgba(…, 0.5)`. */
  rgb: { grayLighter: "var(--rgb-grayLighter)", grayLightest: "var(--rgb-grayLightest)", blueLightest: "var(--rgb-blueLightest)" },
} as const;

/**
 * `sizeOf` in namedTokens finds these by name without the hyphen: "x-large" becomes `xlarge`,
 * 1.5rem. After renaming a key here, such a lookup would return undefined.
 */
export const sizes = {
  base: "1rem",
  xxsmall: "0.25rem",
  xsmall: "0.5rem",
  small: "0.75rem",
  normal: "1rem",
  large: "1.25rem",
  xlarge: "1.5rem",
  xxlarge: "2rem",
} as const;

/** Grows faster than `sizes` from `large` upward. */
export const spacingSteps = {
  xxsmall: ".25rem",
  xsmall: ".5rem",
  small: ".75rem",
  normal: "1rem",
  large: "1.5rem",
  xlarge: "2rem",
  xxlarge: "3rem",
} as const;

export const fontWeights = { light: "300", normal: "400", regular: "400", medium: "500", bold: "700" } as const;
/** @unlinked The styles take `fontWeights`. */
export const numericFontWeights = { normal: 400 } as const;

/** Each `for…` entry serves as a key of a style object and as the argument of `useMediaQuery`. */
export const mediaQueries = {
  small: "600px",
  normal: "900px",
  forPhoneOnly: "@media (max-width: 599px)",
  forTabletPortraitOnly: "@media (min-width: 600px) and (max-width: 900px)",
  forTabletLandscapeOnly: "@media (min-width: 900px) and (max-width: 1200px)",
  forDesktopOnly: "@media (min-width: 1200px) and (max-width: 1800px)",
  forTabletPortraitUp: "@media (min-width: 600px)",
  forTabletLandscapeUp: "@media (min-width: 900px)",
  forDesktopUp: "@media (min-width: 1200px)",
  forBigDesktopUp: "@media (min-width: 1800px)",
  forTabletPortraitDown: "@media (max-width: 900px)",
  forTabletLandscapeDown: "@media (max-width: 1200px)",
  forDesktopDown: "@media (max-width: 1800px)",
} as const;

/**
 * With its unit, so that `sx` takes it as it is; a bare 3 would be multiplied by the theme's
 * radius.
 */
export const borderRadius = "3px";
/**
 * The same curve as MUI's `easeInOut`, so transitions that use it keep step with MUI's.
 */
export const standardEasing = "cubic-bezier(0.4, 0, 0.2, 1)";
/**
 * Dropdowns and tooltips tie at 3, where the later one in the document lies on top. 1300 is also
 * MUI's default for modals.
 */
export const zIndexLayers = { under: -1, base: 1, cards: 2, dropdowns: 3, tooltip: 3, drawer: 100, snackbar: 150, dialog: 1300 } as const;

/**
 * `position: relative` lets a z-index act on the raised element. Whoever needs another position
 * must set it after spreading this.
 */
export const elevation1 = { position: "relative", boxShadow: "0 1px 3px rgba(0,0,0,0.12), 0 1px 2px rgba(0,0,0,0.24)" } as const;
export const elevation2 = { position: "relative", boxShadow: "0 3px 6px rgba(0,0,0,0.16), 0 3px 6px rgba(0,0,0,0.23)" } as const;
export const elevation3 = { position: "relative", boxShadow: "0 19px 38px rgba(0,0,0,0.30), 0 15px 12px rgba(0,0,0,0.22)" } as const;

/** @unlinked No style needs it. */
export const verticallyCentered = { position: "absolute", top: "50%", transform: "translateY(-50%)" } as const;
/**
 * The percentages of `left` and `top` refer to the positioned ancestor, those of `translate` to
 * the element: a box of 200 by 100 moves back by 100 and 50. Another `transform` on the element
 * would replace this one and lose the centring.
 */
export const absolutelyCentered = { position: "absolute", left: "50%", top: "50%", transform: "translate(-50%, -50%)" } as const;
export const bodyTextStyle = { fontSize: sizes.normal, fontWeight: fontWeights.light, lineHeight: sizes.large } as const;
/**
 * Line height and font size are equal, so a label that wraps has no gap between its lines.
 */
export const labelTextStyle = {
  fontSize: sizes.small,
  fontWeight: fontWeights.normal,
  textTransform: "uppercase",
  lineHeight: sizes.small,
} as const;
/** Of every kind of table. */
export const columnHeading = {
  fontSize: sizes.small,
  fontWeight: fontWeights.medium,
  letterSpacing: "0.4px",
  textTransform: "uppercase",
} as const;
export const heading1Style = { fontWeight: fontWeights.bold, fontSize: sizes.xxlarge, lineHeight: "3rem" } as const;
/** On a phone the page's own title has 18 px, and nothing below it is larger. */
export const phoneSectionTitle = { [mediaQueries.forPhoneOnly]: { fontSize: "1.0625rem" } } as const;
/**
 * On a phone the font falls from 1.5rem to 1.0625rem, but the line height stays 2rem. The spread
 * is shallow: adding another `forPhoneOnly` block after it would drop the font size.
 */
export const heading2Style = {
  fontWeight: fontWeights.bold,
  fontSize: sizes.xlarge,
  lineHeight: sizes.xxlarge,
  ...phoneSectionTitle,
} as const;
/**
 * On a phone it has the same font size as heading 2; the line height of 1.5rem is then the
 * difference.
 */
export const heading3Style = {
  fontWeight: fontWeights.bold,
  fontSize: sizes.large,
  lineHeight: sizes.xlarge,
  ...phoneSectionTitle,
} as const;
/**
 * The gap sits between the buttons, not after the last one. On a phone the row is a flex
 * container, where `justifyContent` places the buttons instead of `textAlign`, and `minWidth: 0`
 * lets a wrapping `div` shrink below the width of its content.
 */
export const buttonRowStyle = {
  textAlign: "right",
  "& > *": { display: "inline-block" },
  "& > :not(:last-child)": { marginRight: sizes.normal },
  [mediaQueries.forPhoneOnly]: { display: "flex", justifyContent: "center", "& > div": { minWidth: 0 } },
} as const;
/** Of what scrolls under a form's sticky footer, behind which no field may get the focus. */
export const formFootPadding = { scrollPaddingBottom: 130 } as const;
/**
 * `flexGrow` acts only inside a parent that is a flex container itself.
 */
export const flexColumnGrow = { display: "flex", flexDirection: "column", flexGrow: 1 } as const;
/**
 * Three spellings for different browser engines. The content still scrolls.
 */
export const hideScrollbar = { scrollbarWidth: "none", msOverflowStyle: "none", "&::-webkit-scrollbar": { display: "none" } } as const;
