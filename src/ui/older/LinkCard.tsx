/*
 * Draws a row that leads somewhere when `linkTo` is given: it then becomes a router link with an
 * arrow and, unless hidden, a ripple. Without `linkTo` it is a plain box around its children.
 */
import Box from "@mui/material/Box";
import type { SxProps, Theme } from "@mui/material/styles";
import type { HTMLAttributes } from "react";
import { Link } from "react-router";
import { FontIcon } from "../icons/FontIcon";
import { classNames } from "../theme/namedTokens";
import { sxList } from "../theme/sxList";
import { sizes } from "../theme/ThemeTokens";
import { type LinkTarget, linkProps } from "./ButtonOrLink";
import { Ripple } from "./Ripple";

/**
 * Shared with `LinkCardv2`. The relative position makes the row the area that an absolutely placed
 * `Ripple` covers, and the second column is just as wide as the arrow needs.
 */
export const linkRowStyle = {
  position: "relative",
  display: "grid",
  gridTemplateColumns: "minmax(0, 1fr) min-content",
  "&, &:hover": { color: "inherit", textDecoration: "inherit", fontWeight: "inherit" },
} as const;

export type LinkRowProps = HTMLAttributes<HTMLElement> & { linkTo?: LinkTarget; sx?: SxProps<Theme> };

export function LinkCard({ linkTo, hideRipple, children, className, sx, ...props }: LinkRowProps & { hideRipple?: boolean }) {
  return (
    <Box
      {...(linkTo && { component: Link, ...linkProps(linkTo) })}
      className={classNames("LinkCard", className)}
      sx={[linkRowStyle, { alignItems: "center" }, ...sxList(sx)]}
      {...props}
    >
      <div>{children}</div>
      {linkTo && <FontIcon variant="arrow-right" color="secondary" size="x-large" sx={{ mx: sizes.xsmall }} />}
      {linkTo && !hideRipple && <Ripple contained />}
    </Box>
  );
}
