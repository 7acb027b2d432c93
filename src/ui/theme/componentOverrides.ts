/*
 * Derives MUI's component defaults and styles from a finished theme. `themeComponentOverrides`
 * reads the mode and palette, keeps a few shared values and returns one object for `createTheme`;
 * the helpers build the colour variants of alerts, chips, buttons and text. Colours come from the
 * palette where they follow the mode, from `overrideColors` where they stay the same, and from the
 * `inks` of a fixed mode where a surface has one shade in both. The values are read once, so
 * another mode needs a new call.
 */
import type { Components, CSSObject, Theme } from "@mui/material/styles";
import type {} from "@mui/x-date-pickers/themeAugmentation";
import { DialogFade } from "../dialogs/DialogFade";
import { steadySide } from "../menus/steadySide";
import { floatingEdge } from "./floatingEdge";
import { inks } from "./palette";
import { columnHeading, sizes as overrideSizes } from "./ThemeTokens";

/**
 * The same in both modes, unlike the `var(…)` tokens: `slate.darker` stays #37474f under white
 * text, where `--gray-darker` turns light in the dark mode.
 */
const overrideColors = {
  tertiary: "#cfd8dc",
  slate: { darker: "#37474f", dark: "#607d8b" },
  lightest: "#ffffff",
  status: { success: "#4caf50", info: "#03a9f4", warning: "#ffa000", error: "#dd2c00" },
};

/**
 * Rem strings, to be joined in templates and not calculated with: the dialog title's padding comes
 * to 1rem 1.5rem 1.5rem.
 */
const { xxsmall, xsmall, small, normal, large, xlarge, xxlarge } = overrideSizes;

/** Widens what a finger can hit without moving anything. Less so sideways, where small buttons stand shoulder to shoulder. */
const fingerRoom = { content: '""', position: "absolute", inset: "min(0px, 50% - 22px) min(0px, 50% - 20px)" } as const;

/**
 * Two variants for each of four severities, eight in all; an outlined alert keeps MUI's look. Both
 * kinds have the coloured stripe and a coloured first element, but differ in where the ink comes
 * from.
 */
function alertVariants({ palette }: Theme) {
  return (["success", "info", "warning", "error"] as const).flatMap((severity) => {
    const color = overrideColors.status[severity];
    const borderLeft = `${xsmall} solid ${color}`;
    // Colours the heading of a message. `:first-of-type` goes by tag, so a `div` and a `p` side by
    // side would both match, while bare text matches nothing.
    const firstElement = "& .MuiAlert-message > :first-of-type";
    // A standard alert lies on a tint that follows the mode and takes that mode's ink; info
    // borrows primary, #166abf in the light one. A filled alert is slate in both modes and
    // therefore needs the dark theme's ink even on a light page: error gives #ffa39b. Its white
    // rule can also match the first element, but `firstElement` has one more part of class weight
    // in its selector and wins.
    return [
      {
        props: { variant: "standard", severity } as const,
        style: { borderLeft, [firstElement]: { color: palette.ink[severity === "info" ? "primary" : severity] } },
      },
      {
        props: { variant: "filled", severity } as const,
        style: {
          borderLeft,
          backgroundColor: overrideColors.slate.darker,
          "& .MuiAlert-message, & .MuiTypography-root": { color: overrideColors.lightest },
          "& .MuiAlert-icon": { color },
          [firstElement]: { color: inks.dark[severity] },
        },
      },
    ];
  });
}

/**
 * These serve as MUI `color` names and as keys of `palette.ink`, so a name must exist in both.
 */
const inkNames = ["primary", "secondary", "error", "warning", "success", "info"] as const;

/**
 * Leaves it to `styleOf` where the ink goes: buttons put it into CSS variables, chips behind an
 * outlined selector, Typography straight into `color`. In the light mode the color "error" is
 * paired with the result of `styleOf("#c02424")`.
 */
function inkVariants({ palette }: Theme, styleOf: (ink: string) => CSSObject) {
  return inkNames.map((color) => ({ props: { color }, style: styleOf(palette.ink[color]) }));
}

/**
 * In the dark mode just the label of a default chip changes. The light mode gives the default
 * filled chip a blue tint with dark text, and greys the delete icon on chips of whatever colour.
 */
function chipColors({ palette }: Theme) {
  if (palette.mode === "dark") return { "&.MuiChip-colorDefault": { color: overrideColors.lightest } };
  // `:where` adds no weight to the selector, so a style given to a single chip has less to beat.
  return {
    "&.MuiChip-filled:where(.MuiChip-colorDefault)": { backgroundColor: "rgba(25, 118, 210, 0.16)", color: "rgba(0, 0, 0, 0.87)" },
    "& .MuiChip-deleteIcon": { color: "rgba(0, 0, 0, 0.26)", "&:hover": { color: "rgba(0, 0, 0, 0.67)" } },
  };
}

/**
 * Needs a theme whose palette came from `buildPalette`: `ink`, `surface` and `popover` aren't part
 * of MUI's own palette, and reading `palette.ink.error` without them throws. The result goes into
 * `createTheme` after the base and before the caller's additions, which can therefore still
 * replace an entry.
 */
export function themeComponentOverrides(theme: Theme): Components<Theme> {
  const { palette } = theme;
  const isDark = palette.mode === "dark";
  // Shared by the helper text, the label and its asterisk. The `main` red is a fill shade; the ink
  // is made for text, #c02424 in the light mode and #ffa39b in the dark one.
  const errorText = { "&.Mui-error": { color: palette.ink.error } };
  // White can't be read on the main red.
  const errorFill = palette.error.dark;
  // Of what is chosen. On a tint of its own colour no primary text can be read.
  const chosenText = isDark ? palette.text.primary : palette.primary.dark;
  // Under pointer or focus it turns navy, on which the dark theme's dark label would vanish.
  const chosenTime = { styleOverrides: { root: { "& .Mui-selected:is(:focus, :hover)": { color: overrideColors.lightest } } } };
  // Menus are built on Popover and get its floating edge too. Paper drops the background image
  // because MUI lightens raised surfaces with one in the dark mode. `fingerRoom` grows what is
  // small: on a button 30px high, 50% - 22px is -7px, which makes 44px to hit; at 48px the result
  // is 2px, `min` gives 0 and nothing grows. Button hover colours sit behind `(hover: hover)`, so
  // that a tap on a touch screen leaves none behind.
  return {
    MuiAlert: {
      // A hint stands there from the start. As an alert it would be read out over the page that opens.
      defaultProps: { slotProps: { root: ({ severity, role = severity === "info" ? "note" : "alert" }) => ({ role }) } },
      styleOverrides: {
        root: { borderRadius: 0, padding: normal, alignItems: "center", variants: alertVariants(theme) },
        message: { padding: xsmall, fontSize: small },
        icon: { padding: 0, fontSize: xxlarge },
        action: { marginRight: 0 },
      },
    },
    MuiAlertTitle: { styleOverrides: { root: { fontSize: normal, marginBottom: 0 } } },
    MuiAutocomplete: {
      defaultProps: { slotProps: { popper: { popperOptions: steadySide } } },
      styleOverrides: { paper: floatingEdge(theme) },
    },
    MuiBadge: {
      styleOverrides: {
        badge: {
          borderRadius: 4,
          "&.MuiBadge-colorPrimary, &.MuiBadge-colorSecondary, &.MuiBadge-colorError": { color: overrideColors.lightest },
          "&.MuiBadge-colorError:not(.MuiBadge-dot)": { backgroundColor: errorFill },
          "&.MuiBadge-colorSuccess": { color: overrideColors.status.success },
        },
      },
    },
    MuiBreadcrumbs: { styleOverrides: { separator: { color: overrideColors.slate.dark } } },
    MuiButton: {
      defaultProps: { variant: "contained", disableElevation: true },
      styleOverrides: {
        root: {
          variants: [
            { props: { variant: "contained", size: "large" }, style: { lineHeight: "24px" } },
            { props: { variant: "outlined" }, style: { "&.Mui-disabled": { border: `1px solid ${palette.action.disabled}` } } },
            ...inkVariants(theme, (ink) => ({ "--variant-textColor": ink, "--variant-outlinedColor": ink })),
            {
              props: { variant: "contained", color: "error" },
              style: {
                "--variant-containedBg": errorFill,
                "@media (hover: hover)": { "&:hover": { "--variant-containedBg": inks.light.error } },
              },
            },
            { props: { variant: "outlined", color: "secondary" }, style: { "--variant-outlinedBorder": "currentColor" } },
            // The dark theme's hover shade is navy, on which the button's dark label would vanish.
            {
              props: { variant: "contained", color: "primary" },
              style: { "@media (hover: hover)": { "&:hover": { color: overrideColors.lightest } } },
            },
          ],
        },
      },
    },
    MuiButtonBase: {
      styleOverrides: {
        root: {
          "&.Mui-focusVisible": { outline: `2px solid ${palette.primary.main}`, outlineOffset: -2 },
          "@media (pointer: coarse)": { "&:where(button, a)::before": fingerRoom },
        },
      },
    },
    MuiButtonGroup: { defaultProps: { disableElevation: true } },
    MuiChip: {
      defaultProps: { variant: "filled" },
      styleOverrides: {
        root: {
          textTransform: "uppercase",
          fontWeight: 400,
          "&.MuiChip-colorError": { textTransform: "capitalize" },
          "&.MuiChip-filled:where(.MuiChip-colorError)": { backgroundColor: errorFill },
          variants: inkVariants(theme, (ink) => ({ "&:where(.MuiChip-outlined)": { color: ink } })),
          ...chipColors(theme),
        },
      },
    },
    MuiContainer: { defaultProps: { maxWidth: "xl" } },
    MuiDateCalendar: chosenTime,
    // A question may stand there as a bare text, which would take the page's light weight.
    MuiDialogContent: { styleOverrides: { root: { padding: xlarge, fontWeight: 400, lineHeight: 1.5, letterSpacing: "0.15px" } } },
    MuiDialog: { defaultProps: { slots: { transition: DialogFade } } },
    MuiDialogContentText: { defaultProps: { color: "textPrimary" } },
    MuiDialogTitle: { styleOverrides: { root: { fontSize: large, padding: `${normal} ${xlarge} ${xlarge}` } } },
    MuiDivider: { styleOverrides: { root: { borderColor: isDark ? "rgba(255, 255, 255, 0.08)" : "rgba(0, 0, 0, 0.08)" } } },
    MuiFormHelperText: { styleOverrides: { root: { textTransform: "none", ...errorText } } },
    MuiFormLabel: { styleOverrides: { root: errorText, asterisk: errorText } },
    MuiLink: { defaultProps: { underline: "hover" }, styleOverrides: { root: { fontWeight: 500 } } },
    MuiListItem: { styleOverrides: { root: { color: "transparent" } } },
    MuiListItemAvatar: { styleOverrides: { root: { minWidth: 0 } } },
    MuiMenu: {
      styleOverrides: {
        paper: {
          backgroundColor: palette.surface.menu,
          boxShadow: "0px 5px 5px -3px rgb(0 0 0 / 20%), 0px 8px 10px 1px rgb(0 0 0 / 14%), 0px 3px 14px 2px rgb(0 0 0 / 12%)",
        },
      },
    },
    MuiMultiSectionDigitalClock: chosenTime,
    MuiNativeSelect: { styleOverrides: { select: { textOverflow: "ellipsis" } } },
    MuiPaper: {
      defaultProps: { elevation: 0 },
      styleOverrides: { root: { backgroundImage: "none" }, outlined: { backgroundColor: "transparent" } },
    },
    MuiPopover: { styleOverrides: { paper: floatingEdge(theme) } },
    MuiSvgIcon: {
      styleOverrides: { root: { variants: [{ props: { color: "disabled" }, style: { color: isDark ? "#78909c" : "#9e9e9e" } }] } },
    },
    MuiTab: { styleOverrides: { root: { textTransform: "none" } } },
    MuiTableCell: { styleOverrides: { head: columnHeading } },
    MuiTabs: {
      styleOverrides: {
        root: { borderBottom: `2px solid ${overrideColors.tertiary}` },
        indicator: { height: xxsmall, "@media (forced-colors: active)": { backgroundColor: "Highlight" } },
      },
    },
    MuiTextField: { defaultProps: { fullWidth: true, variant: "outlined", size: "small" } },
    MuiToggleButton: {
      styleOverrides: {
        root: {
          color: palette.text.secondary,
          variants: [{ props: { color: "primary" }, style: { "&.Mui-selected": { color: chosenText } } }],
        },
      },
    },
    MuiTooltip: {
      defaultProps: { arrow: true, enterTouchDelay: 0 },
      styleOverrides: {
        tooltip: {
          padding: "6px 12px",
          borderRadius: 4,
          font: "400 0.75rem/1.17 Roboto, Arial, sans-serif",
          textAlign: "center",
          color: palette.text.primary,
          backgroundColor: palette.popover.background,
          boxShadow: "2px 2px 2px 0px rgba(0, 0, 0, 0.18)",
        },
        arrow: { color: palette.popover.background },
      },
    },
    MuiTypography: {
      defaultProps: { color: "textPrimary" },
      // The page gives paragraphs a colour of their own.
      styleOverrides: {
        root: { variants: [...inkVariants(theme, (color) => ({ color })), { props: { color: "inherit" }, style: { color: "inherit" } }] },
      },
    },
  };
}
