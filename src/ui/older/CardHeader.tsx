/*
 * Draws the strip at the top of a card: an optional row of labelled data, then either the children
 * or a block of icon, title and description. The `data-cardheader` attribute is what `Card`
 * selects by when it has no padding and must flatten the strip's margins. Flags such as `noMargin`
 * come after the base style in `sx`, so they override it.
 */
import Box, { type BoxProps } from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { FontIcon, type FontIconProps } from "../icons/FontIcon";
import { classNames } from "../theme/namedTokens";
import { sxList } from "../theme/sxList";
import { colors, fontWeights, mediaQueries, sizes } from "../theme/ThemeTokens";
import { Data } from "./Data";

/**
 * The negative margins equal the padding of `Card`, so the strip reaches its edges, and the
 * positive bottom margin sets it off from the content. A change to that padding has to be matched
 * here.
 */
export const cardHeaderStyle = {
  margin: `-${sizes.normal} -${sizes.normal} ${sizes.normal}`,
  padding: `${sizes.small} ${sizes.normal}`,
  borderBottom: `1px solid ${colors.gray.light}`,
  backgroundColor: colors.gray.lighter,
  color: colors.gray.dark,
  fontSize: sizes.large,
  fontWeight: fontWeights.bold,
} as const;

const dataRowStyle = {
  display: "flex",
  overflow: "hidden",
  gap: `calc(3 * ${sizes.normal})`,
  [mediaQueries.forTabletPortraitUp]: { gap: `calc(4 * ${sizes.normal})` },
  [mediaQueries.forTabletLandscapeUp]: { gap: `calc(5 * ${sizes.normal})` },
};

export type CardHeaderProps = Omit<BoxProps, "title"> & {
  icon?: FontIconProps["variant"];
  title?: ReactNode;
  description?: ReactNode;
  /**
   * `label` doubles as the React key, so it must be unique within the list.
   */
  data?: { label: string; text: ReactNode }[];
  /**
   * Removes just the bottom margin; the negative ones stay.
   */
  noMargin?: boolean;
  noBorder?: boolean;
};

/** Children replace the icon, the title and the description. */
export function CardHeader({ icon, title, description, data, noMargin, noBorder, children, className, sx, ...props }: CardHeaderProps) {
  return (
    <Box
      data-cardheader
      className={classNames("CardHeader", className)}
      sx={[cardHeaderStyle, data && { padding: sizes.normal }, noMargin && { mb: 0 }, noBorder && { borderBottom: 0 }, ...sxList(sx)]}
      {...props}
    >
      {data && (
        <Box sx={dataRowStyle}>
          {data.map(({ label, text }) => (
            <Data key={label} label={label}>
              {text}
            </Data>
          ))}
        </Box>
      )}
      {children || (
        <Box sx={{ display: "flex", alignItems: "center", gap: sizes.small }}>
          {icon && <FontIcon variant={icon} size={description ? "x-large" : "normal"} />}
          <Box sx={{ flex: 1, minWidth: 0 }}>
            {title && <Typography variant="h4">{title}</Typography>}
            {description && (
              <Typography component="div" variant="body2" color="textSecondary">
                {description}
              </Typography>
            )}
          </Box>
        </Box>
      )}
    </Box>
  );
}
