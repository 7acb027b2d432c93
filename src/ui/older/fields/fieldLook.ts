import IconButton from "@mui/material/IconButton";
import { styled, type Theme } from "@mui/material/styles";
import { borderRadius, colors, sizes } from "../../theme/ThemeTokens";

export const FIELD_HEIGHT = 40;

export const focusRing = (theme: Theme) => ({ outline: `2px solid ${theme.palette.primary.main}`, outlineOffset: 2 });

/** The bordered row that holds a field's element and its glyphs. */
export const FieldFrame = styled("div")(({ theme }) => ({
  display: "flex",
  alignItems: "center",
  gap: sizes.xsmall,
  minHeight: FIELD_HEIGHT,
  padding: `0 ${sizes.small}`,
  border: `1px solid ${colors.gray.mid}`,
  borderRadius,
  background: colors.gray.lightest,
  color: colors.font.dark,
  "&:focus-within": { borderColor: theme.palette.primary.main, boxShadow: `0 0 0 1px ${theme.palette.primary.main}` },
  "&[data-invalid=true]": { borderColor: theme.palette.error.main },
  "&[data-invalid=true]:focus-within": { boxShadow: `0 0 0 1px ${theme.palette.error.main}` },
  "&[data-disabled=true], &[aria-busy=true]": { borderColor: colors.gray.light, background: colors.gray.lighter, color: colors.gray.dark },
  "& > input, & > textarea": {
    flex: 1,
    width: "100%",
    minWidth: 0,
    padding: `${sizes.xsmall} 0`,
    border: 0,
    outline: 0,
    background: "none",
    color: "inherit",
    fontSize: sizes.normal,
    lineHeight: "22px",
    "&::placeholder": { color: colors.gray.dark, opacity: 1 },
    // Apart, since a browser drops a whole rule for one selector that it does not know.
    "&::-webkit-search-cancel-button": { display: "none" },
    "&::-ms-reveal": { display: "none" },
  },
  "& > textarea": { resize: "vertical" },
}));

/** For every input of the page. A shadow is the only way to cover the browser's own autofill colour. */
export const autofillSheet = `input:-webkit-autofill {
  box-shadow: 0 0 0 100px ${colors.gray.lightest} inset;
  -webkit-text-fill-color: ${colors.font.dark};
}`;

export const FieldButton = styled(IconButton)({ padding: 6, margin: "0 -6px" });

/** A native box or radio that stays unseen in its label, so that keyboard and screen readers find the real thing. */
export const HiddenControl = styled("input")({
  position: "absolute",
  top: 0,
  left: 0,
  width: 1,
  height: 1,
  margin: 0,
  opacity: 0,
});

/** The label of a chip-shaped checkbox or radio. */
export const chipLook = (theme: Theme) =>
  ({
    position: "relative",
    display: "inline-flex",
    alignItems: "center",
    gap: sizes.xsmall,
    margin: `0 ${sizes.xsmall} ${sizes.xsmall} 0`,
    padding: `${sizes.xsmall} ${sizes.normal}`,
    borderRadius: sizes.xxlarge,
    background: colors.gray.lighter,
    fontSize: "0.875rem",
    "&:has(:checked)": { background: colors.brand.primary, color: colors.permanent.white },
    "&:has(:checked:disabled)": { background: colors.gray.mid },
    "&:has(:focus-visible)": focusRing(theme),
  }) as const;
