/*
 * Draws a link row with a chevron and, on request, a highlight on hover instead of a ripple. It
 * takes its grid and its reset of link styles from `LinkCard`, and lets the caller's `sx` override
 * both.
 */
import ChevronRight from "@mui/icons-material/ChevronRight";
import Box from "@mui/material/Box";
import { Link } from "react-router";
import { classNames, PRIMARY_INK } from "../theme/namedTokens";
import { sxList } from "../theme/sxList";
import { colors, sizes } from "../theme/ThemeTokens";
import { linkProps } from "./ButtonOrLink";
import { type LinkRowProps, linkRowStyle } from "./LinkCard";

const activeStyle = {
  "&:hover, &:active": {
    backgroundColor: colors.blue.lightest,
    "& > .LinkCardv2__arrow": { backgroundColor: colors.blue.lighter, color: PRIMARY_INK },
  },
};

/** With `linkTo` "disabled" the card keeps its arrow but leads nowhere. */
export function LinkCardv2({ linkTo, hasActiveState, children, className, sx, ...props }: LinkRowProps & { hasActiveState?: boolean }) {
  // Three cases: no `linkTo` gives a plain box without an arrow, "disabled" a plain box with one,
  // and a real target a router link with one.
  return (
    <Box
      {...(linkTo && linkTo !== "disabled" && { component: Link, ...linkProps(linkTo) })}
      className={classNames("LinkCardv2", className)}
      sx={[linkRowStyle, hasActiveState && activeStyle, ...sxList(sx)]}
      {...props}
    >
      <div>{children}</div>
      {linkTo && (
        <Box className="LinkCardv2__arrow" sx={{ display: "flex", alignItems: "center", px: sizes.xsmall, color: "primary.main" }}>
          <ChevronRight />
        </Box>
      )}
    </Box>
  );
}
