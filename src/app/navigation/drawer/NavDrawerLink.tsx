/*
 * Renders one drawer entry as an icon, a label and an optional badge, inside either a router link
 * or a link to another site. The label stays in the page when the drawer is collapsed and is
 * merely clipped, with a tooltip to show it. On a phone a click also closes the drawer, through
 * the shared context.
 */
import ListItem from "@mui/material/ListItem";
import { alpha, styled } from "@mui/material/styles";
import Tooltip from "@mui/material/Tooltip";
import { type ReactNode, use } from "react";
import { NavLink } from "react-router";
import { useIsBelowMd } from "~/ui/theme/useIsBelowMd";
import { NavigationDrawerContext } from "../NavigationDrawerContext";
import { type NavIconKey, navIcons } from "../navIcons";

/**
 * Styles whichever anchor is the direct child, so both kinds of link look alike. `NavLink` sets
 * the `active` class itself; an outside link never gets it. `position: relative` is what the
 * collapsed unread badge is placed against, and `overflow: hidden` clips the label in the narrow
 * drawer.
 */
const Row = styled(ListItem)(({ theme: { palette } }) => ({
  padding: "1px 8px",
  color: "inherit",
  "& > a": {
    position: "relative",
    display: "flex",
    alignItems: "center",
    gap: 14,
    width: "100%",
    minHeight: 38,
    padding: "0 12px",
    borderRadius: 6,
    overflow: "hidden",
    color: "inherit",
    fontSize: "0.875rem",
    fontWeight: 400,
    whiteSpace: "nowrap",
    "@media (pointer: coarse)": { minHeight: 44 },
    "@media (hover: hover)": { "&:hover": { backgroundColor: alpha(palette.common.white, 0.08) } },
    "& > svg": { fontSize: 22, opacity: 0.85 },
    "&.active": { color: palette.link.navigation, backgroundColor: alpha(palette.common.black, 0.24), fontWeight: 500 },
  },
}));

/**
 * Without pointer events the tooltip can't cover a neighbouring link and swallow its hover or
 * click.
 */
const tooltipSlots = {
  popper: { "data-testid": "tooltip", sx: { pointerEvents: "none" } },
  tooltip: { sx: { color: "common.white", bgcolor: "surface.permanent" } },
  arrow: { sx: { color: "surface.permanent" } },
};

type Props = {
  children: string;
  to: string;
  /**
   * A key of `navIcons`, so an unknown icon is a type error.
   */
  icon: NavIconKey;
  /** `to` is another site, opened in a new tab. */
  asLink?: boolean;
  badge?: ReactNode;
  "data-testid": string;
};

/**
 * An empty title turns a MUI tooltip off, so it appears only in the collapsed desktop drawer.
 * `describeChild` adds it as a description and leaves the link's own text as its name.
 */
export function NavDrawerLink({ children, to, icon, asLink = false, badge, ...rowProps }: Props) {
  const { open, setOpen } = use(NavigationDrawerContext);
  const [isMobile] = useIsBelowMd();
  const Icon = navIcons[icon];
  // The overlay would otherwise still cover the page just chosen. The permanent drawer covers
  // nothing and keeps its state.
  const uncoverPage = isMobile ? () => setOpen(false) : undefined;
  const content = (
    <>
      <Icon />
      <span>{children}</span>
      {badge}
    </>
  );

  return (
    <Row {...rowProps}>
      <Tooltip title={open || isMobile ? "" : children} placement="right" describeChild disableInteractive slotProps={tooltipSlots}>
        {asLink ? (
          <a href={to} target="_blank" rel="noreferrer" onClick={uncoverPage}>
            {content}
          </a>
        ) : (
          <NavLink to={to} data-testid="link-rrd" onClick={uncoverPage}>
            {content}
          </NavLink>
        )}
      </Tooltip>
    </Row>
  );
}
