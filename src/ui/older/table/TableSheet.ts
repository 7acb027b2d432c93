/*
 * Styles a whole table from its root, with selectors that reach its own rows and cells and read
 * the data attributes that the rows set. `rowHeight` and `scales` steer the styles and are kept
 * off the `table` element.
 */
import { alpha, styled } from "@mui/material/styles";
import { columnHeading } from "../../theme/ThemeTokens";

export type RowHeight = "small" | "normal" | "large";

const verticalPaddingFactor = { small: 0.5, normal: 1, large: 1.5 };

/** The one style sheet of a table and its rows, which are plain elements: long lists would pay for styling each cell. */
export const TableSheet = styled("table", { shouldForwardProp: (name) => name !== "rowHeight" && name !== "scales" })<{
  rowHeight?: RowHeight;
  /**
   * On narrow screens this hides the first header row alone, so the rows of a `subHeader` stay.
   */
  scales: boolean;
}>(({ theme: { palette, spacing, typography }, rowHeight = "normal", scales }) => {
  // A product without a `calc` of its own, so it has to stand inside one. With a spacing unit of
  // 8px, a cell without `--padding` gets 16px at the sides and, in a "small" table, 8px above and
  // below.
  const padding = `var(--padding, 2) * ${spacing(1)}`;
  return {
    width: "100%",
    borderSpacing: 0,
    ...typography.body2,
    color: palette.text.primary,
    "& > * > tr > *": {
      padding: `calc(${padding} * ${verticalPaddingFactor[rowHeight]}) calc(${padding})`,
      borderBottom: `1px solid ${palette.divider}`,
    },
    "& > thead th": { ...columnHeading, whiteSpace: "nowrap" },
    "& > tbody > tr": {
      "&[data-position=even]": { backgroundColor: alpha(palette.text.primary, 0.03) },
      "&[data-position=header]": { backgroundColor: palette.surface.bar, fontWeight: 500 },
      "&[data-open] > *": { borderBottomColor: alpha(palette.text.primary, 0.04) },
      "&[data-pressable]": { cursor: "pointer", "&:hover": { backgroundColor: alpha(palette.primary.main, 0.08) } },
      "&[data-dragging]": { backgroundColor: palette.background.paper },
      "&:focus-visible": { outline: `2px solid ${palette.primary.main}`, outlineOffset: -2 },
    },
    ...(scales && {
      "@media (max-width: 600px)": {
        "& > thead > tr:first-of-type": { display: "none" },
        "& > * > tr > *": { paddingInline: `calc(${padding} / 2)` },
      },
    }),
  };
});
