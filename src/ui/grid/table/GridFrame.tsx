import { decomposeColor, hslToRgb, styled } from "@mui/material/styles";
import { columnHeading } from "../../theme/ThemeTokens";
import { DISABLED_ROW_CLASS } from "../GridColumn";
import { greyedControlsCatchPresses } from "./cellControls";

const channelsOf = (color: string) => decomposeColor(color.startsWith("hsl") ? hslToRgb(color) : color).values;

/** Not CSS's `color-mix`: inside a variable the browser would work that out anew for every cell that scrolls in. */
function mix(color: string, percent: number, background: string) {
  const [ink, ground] = [channelsOf(color), channelsOf(background)];
  const share = (percent / 100) * (ink[3] ?? 1);
  return `rgb(${[0, 1, 2].map((channel) => Math.round(ink[channel] * share + ground[channel] * (1 - share))).join(", ")})`;
}

/** Gives react-data-grid the theme's look. Its own styles stand in layers, so these win. */
export const GridFrame = styled("div")(({ theme: { palette, typography } }) => {
  // Opaque, since other cells pass below the pinned ones.
  const tint = (color: string, percent: number) => mix(color, percent, palette.dataGrid.default);
  const shrinkingColumn = { display: "flex", flexDirection: "column", flex: "1 1 auto", minHeight: 0, minWidth: 0 } as const;
  const ellipsis = { minWidth: 0, overflow: "hidden", textOverflow: "ellipsis" };

  return {
    ...shrinkingColumn,
    flexGrow: 0,
    width: "100%",
    "& .grid-main": { ...shrinkingColumn, position: "relative", "&.one-screen": { maxHeight: "100vh" } },
    // The columns' widths follow this box, so it must not follow them.
    "& .grid-body": { ...shrinkingColumn, contain: "inline-size", "&.empty": { flex: "none" } },
    "& .grid-overlay": { display: "grid", flex: "1 1 auto", minHeight: 104, background: palette.dataGrid.default },
    "& .grid-veil": { position: "absolute", inset: 0, zIndex: 2, pointerEvents: "none" },

    "& .rdg": {
      "--rdg-color": palette.text.primary,
      "--rdg-background-color": palette.dataGrid.default,
      "--rdg-header-background-color": palette.dataGrid.default,
      "--rdg-header-draggable-background-color": tint(palette.primary.main, 20),
      "--rdg-border-color": tint(palette.text.primary, 14),
      "--rdg-row-hover-background-color": tint(palette.text.primary, 5),
      "--rdg-row-selected-background-color": tint(palette.primary.main, 12),
      "--rdg-row-selected-hover-background-color": tint(palette.primary.main, 18),
      fontFamily: typography.fontFamily,
      fontWeight: typography.fontWeightRegular,
      colorScheme: palette.mode,
      accentColor: palette.primary.main,
      flex: "1 1 auto",
      minHeight: 0,
      blockSize: "auto",
      border: 0,
      outline: "none",
      contentVisibility: "visible",
      scrollBehavior: "auto",
      // The base's padding covers the pinned cells: the browser would take a focused one for hidden and scroll sideways.
      scrollPaddingInline: "0 !important",
      // All rows stand in one tall track: Firefox has only 10,000 tracks, and the base would give each row its own.
      gridTemplateRows: "var(--header-height) var(--rows-height) !important",
      "&.auto-rows": { gridTemplateRows: "var(--header-height) !important", gridAutoRows: "max-content" },
      // The base's shadows beside pinned columns need those tracks.
      "& > div:not([role], [data-measuring-cell-key])": { display: "none" },
    },
    // Keeps a cell that gets the focus clear of the pinned ones. No `:has()` in this file: it slows every row that scrolls in.
    '& .rdg-cell[tabindex="0"], & .rdg-cell:focus-within, & .rdg-cell :focus': {
      scrollMarginInline: "var(--pinned-start) var(--pinned-end)",
    },
    "& .rdg-cell-frozen-start, & .rdg-cell-frozen-end": { "--pinned-start": "0px", "--pinned-end": "0px" },

    "& .rdg-row": { alignSelf: "start", gridTemplateRows: "100%" },
    [`& .${DISABLED_ROW_CLASS}`]: { color: palette.text.secondary, fontStyle: "italic" },
    "& .clickable .rdg-row, & .groupRow_header": { cursor: "pointer" },
    "& .clickable": greyedControlsCatchPresses,
    "& .rdg-cell": { borderInlineEnd: 0, paddingInline: 10, outline: "none" },
    "& .auto-rows .rdg-row .rdg-cell": { whiteSpace: "normal" },
    "& .rdg-cell:focus-visible, & .grid-checkbox:focus-visible": { outline: `2px solid ${palette.primary.main}`, outlineOffset: -2 },
    "& .grid-checkbox:focus-visible": { outlineOffset: 2 },
    "& .drawn, & [role=columnheader]": { display: "flex", alignItems: "center" },
    "& .cell-text": ellipsis,
    "& .wraps .cell-text": {
      display: "-webkit-box",
      WebkitBoxOrient: "vertical",
      WebkitLineClamp: 2,
      whiteSpace: "normal",
      lineHeight: 1.2,
    },
    "& .align-right": { textAlign: "end", justifyContent: "flex-end" },
    "& .align-center": { textAlign: "center", justifyContent: "center" },
    "& :is(.rdg-header-row, .rdg-row:not(:hover, [aria-selected=true])) > :is(.rdg-cell-frozen-start, .rdg-cell-frozen-end)": {
      backgroundColor: palette.dataGrid.grey,
    },

    "& .rdg-header-row": columnHeading,
    "& .no-header :is(.rdg-header-row, [role=columnheader])": { visibility: "hidden", border: 0 },
    "& [role=columnheader]:not(:last-child, .checkbox-cell)::after": {
      content: '""',
      position: "absolute",
      insetInlineEnd: 0,
      height: 14,
      borderInlineEnd: `1px solid ${palette.text.primary}`,
    },
    "& .column-menu": { position: "absolute", insetInlineEnd: 8, opacity: 0, backgroundColor: "inherit" },
    "& .align-right .column-menu": { insetInline: "4px auto" },
    "& [role=columnheader]:is(:hover, :focus-visible) .column-menu, & .column-menu.open": { opacity: 1 },
    "@media (hover: none)": { "&& .column-menu": { position: "relative", inset: "auto", opacity: 1, padding: 0 } },

    "& .rdg-cell.checkbox-cell": { padding: 0, "& label": { display: "grid", placeItems: "center", width: "100%", height: "100%" } },
    "& .grid-checkbox": { width: 17, height: 17, margin: 0, flex: "none", "&:enabled": { cursor: "pointer" } },

    "& .groupRow_header": { backgroundColor: palette.dataGrid.grey, fontWeight: typography.fontWeightMedium, minHeight: 30 },
    "& .groupRow_header .rdg-cell": { paddingInline: 16 },
    "& .group-label": { position: "sticky", insetInlineStart: 16, display: "flex", alignItems: "center", gap: 8, width: "fit-content" },
  };
});
