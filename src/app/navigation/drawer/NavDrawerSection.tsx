/*
 * Groups drawer links under a heading, with a line for use between groups. The two trade places by
 * opacity as the drawer opens and closes, so neither changes the layout.
 */
import Divider from "@mui/material/Divider";
import List, { type ListProps } from "@mui/material/List";
import ListSubheader from "@mui/material/ListSubheader";
import { use } from "react";
import { NavigationDrawerContext } from "../NavigationDrawerContext";

const headerStyle = {
  px: "20px",
  color: "inherit",
  background: "none",
  fontSize: "0.6875rem",
  letterSpacing: "0.08em",
  lineHeight: "26px",
  textTransform: "uppercase",
  whiteSpace: "nowrap",
};

/**
 * `props` are spread last, so a caller's `sx` or label replaces the default.
 */
export function NavDrawerSection({ subheader, ...props }: Omit<ListProps, "subheader"> & { subheader?: string }) {
  const { open } = use(NavigationDrawerContext);
  // A hidden heading keeps its 26px line, so the icons below don't jump when the drawer collapses.
  const header = subheader && (
    <ListSubheader disableSticky sx={[headerStyle, { opacity: open ? 0.7 : 0 }]}>
      {subheader}
    </ListSubheader>
  );
  return <List dense data-testid="drawer-list" aria-label={subheader} subheader={header} sx={{ py: 1 }} {...props} />;
}

/** Parts the sections while their headers can't. */
export function NavDrawerDivider() {
  const { open } = use(NavigationDrawerContext);
  return <Divider sx={{ mx: 2, borderColor: "rgba(255, 255, 255, 0.4)", opacity: open ? 0 : 0.5 }} />;
}
