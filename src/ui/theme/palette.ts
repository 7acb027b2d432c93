/*
 * Defines the two modes, the text inks and the palette options of a mode, and teaches MUI's types
 * the extra entries. In `buildPalette`, `pick` chooses between a light and a dark value, while the
 * fixed shades are shared by both modes. The inks and the dark background are exported on their
 * own, so styles can use them without a theme.
 */
import type { PaletteOptions } from "@mui/material/styles";

export const ThemeMode = { Dark: "dark", Light: "light" } as const;
/**
 * The union of the values, "dark" or "light", under the same name as the object, so one import
 * serves as value and type.
 */
export type ThemeMode = (typeof ThemeMode)[keyof typeof ThemeMode];

type OwnColors = {
  /** Each colour as text: 4.5:1 or more on the page, on paper and on the tinted surfaces. The `main` shades are for fills and icons. */
  ink: Record<"primary" | "secondary" | "error" | "warning" | "success" | "info", string>;
  surface: { bar: string; menu: string; permanent: string };
  link: { navigation: string; topbar: string };
  dataGrid: { grey: string; default: string };
  popover: { background: string };
  upload: { background: string; border: string };
  /** The phone's status bar and page background, by surface. */
  mobile: { login: string; paper: string };
};

/**
 * Declares the entries for the compiler only; at run time a theme has them if its palette comes
 * from `buildPalette`. The options take them as optional.
 */
declare module "@mui/material/styles" {
  interface Palette extends OwnColors {}
  interface PaletteOptions extends Partial<OwnColors> {}
  interface TypeBackground {
    accent: string;
  }
}

/**
 * The same colour as #002130, which `--gray-lightest` has in the dark mode.
 */
export const DARK_BACKGROUND = "rgb(0, 33, 48)";
const WHITE = "hsl(0, 0%, 100%)";
const SLATE = "hsl(200, 18%, 26%)";
const NAVY = "hsl(212, 100%, 32%)";
const SKY = "hsl(207, 90%, 77%)";
const LIGHT_PAPER = "#f5f5f5";

const status = (main: string, dark: string) => ({ light: main, main, dark });

/**
 * `satisfies` demands an ink for each name in both modes and still keeps the exact keys.
 */
export const inks = {
  light: { primary: "#166abf", secondary: NAVY, error: "#c02424", warning: "#9a5200", success: "#27702b", info: "#01659f" },
  dark: { primary: SKY, secondary: SKY, error: "#ffa39b", warning: "#ffb74d", success: "#8fd392", info: "#6fcffa" },
} satisfies Record<ThemeMode, OwnColors["ink"]>;

export function buildPalette(mode: ThemeMode) {
  // The light value comes first: `pick("#fff", DARK_BACKGROUND)` gives rgb(0, 33, 48) in the dark
  // mode.
  const pick = (light: string, dark: string) => (mode === ThemeMode.Dark ? dark : light);
  // MUI reads `mode` to fill in what is left out, such as the `action` colours. `primary.dark` is
  // navy in both modes, so a dark label that reads well on the sky blue `main` does not on it.
  return {
    mode,
    primary: { light: pick("hsl(210, 79%, 90%)", SKY), main: pick("hsl(210, 79%, 44%)", SKY), dark: NAVY },
    secondary: status(NAVY, NAVY),
    error: status("hsl(4, 90%, 58%)", "hsl(0, 65%, 51%)"),
    warning: status("hsl(36, 100%, 50%)", "hsl(30, 100%, 48%)"),
    success: status("hsl(122, 39%, 49%)", "hsl(123, 43%, 39%)"),
    info: status("hsl(199, 92%, 56%)", "hsl(201, 98%, 41%)"),
    ink: inks[mode],
    text: {
      primary: pick("hsla(0, 0%, 0%, 0.87)", WHITE),
      secondary: pick("hsla(0, 0%, 0%, 0.6)", "hsla(0, 0%, 100%, 0.7)"),
      disabled: pick("hsla(0, 0%, 0%, 0.26)", "hsla(0, 0%, 100%, 0.5)"),
    },
    background: {
      accent: pick("hsl(199, 92%, 95.6%)", "hsl(199, 92%, 5.6%)"),
      default: pick("#fff", DARK_BACKGROUND),
      paper: pick(LIGHT_PAPER, SLATE),
    },
    surface: { bar: pick("hsl(204, 15%, 94%)", SLATE), menu: pick(WHITE, DARK_BACKGROUND), permanent: SLATE },
    link: { navigation: SKY, topbar: pick("hsla(0, 0%, 0%, 0.6)", "hsla(0, 0%, 100%, 0.6)") },
    dataGrid: { grey: pick("hsl(0, 0%, 96%)", "#173644"), default: pick(WHITE, DARK_BACKGROUND) },
    popover: { background: pick(WHITE, SLATE) },
    upload: {
      background: pick("hsl(0, 0%, 98%)", "hsla(0, 0%, 100%, 0.05)"),
      border: pick("hsla(0, 0%, 0%, 0.12)", "rgba(255, 255, 255, 0.12)"),
    },
    mobile: { login: pick("#ffffff", "#002130"), paper: pick(LIGHT_PAPER, "#37474f") },
  } satisfies PaletteOptions;
}
