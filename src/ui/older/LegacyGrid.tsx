/*
 * Lays its children out in `column` equal columns, one on phones, with a minimum of 0 so that wide
 * content can't stretch its column beyond its share.
 */
import Box, { type BoxProps } from "@mui/material/Box";
import { sxList } from "../theme/sxList";
import { mediaQueries, sizes } from "../theme/ThemeTokens";

export function LegacyGrid({ column = "1", sx, ...props }: BoxProps & { column?: number | `${number}` }) {
  return (
    <Box
      sx={[
        {
          display: "grid",
          gridTemplateColumns: `repeat(${column}, minmax(0, 1fr))`,
          gap: sizes.xxlarge,
          "& > *": { width: "100%" },
          [mediaQueries.forPhoneOnly]: { gridTemplateColumns: "minmax(0, 1fr)" },
        },
        ...sxList(sx),
      ]}
      {...props}
    />
  );
}
