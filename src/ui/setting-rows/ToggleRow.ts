import { styled } from "@mui/material/styles";
import { colors, sizes } from "../theme/ThemeTokens";

/** A setting's text and its switch, with a left edge that lights up under `data-checked`. */
export const ToggleRow = styled("div")({
  display: "grid",
  gridTemplateColumns: `minmax(0, 1fr) minmax(calc(2 * ${sizes.xxlarge}), max-content)`,
  alignItems: "center",
  columnGap: sizes.normal,
  padding: sizes.normal,
  borderLeft: `${sizes.xsmall} solid ${colors.gray.mid}`,
  borderBottom: `1px solid ${colors.gray.light}`,
  transition: "border-left-color 0.3s",
  "&[data-checked=true]": { borderLeftColor: colors.brand.primary },
});
