/*
 * Builds the title and description once and places them in one of two rows: inside a link that
 * ends in an arrow, or beside the children.
 */
import ChevronRight from "@mui/icons-material/ChevronRight";
import MuiListItem from "@mui/material/ListItem";
import ListItemButton from "@mui/material/ListItemButton";
import ListItemText from "@mui/material/ListItemText";
import type { ReactNode } from "react";
import { Link, type To } from "react-router";

/**
 * With `to` the children are not drawn.
 */
type Props = { title: ReactNode; description?: ReactNode; to?: To; children?: ReactNode };

/** A row of a `List`: a link with `to`, else a row with its control (the children) at the end. */
export function ListItem({ title, description = "", to, children }: Props) {
  // An empty description becomes undefined, so that no second line is drawn for it.
  const text = (
    <ListItemText
      primary={title}
      secondary={description || undefined}
      slotProps={{
        primary: { variant: "h5", component: "h5", color: "primary" },
        secondary: { component: "div", color: to ? "textSecondary" : "textPrimary" },
      }}
    />
  );
  // The button inside brings its own padding, so a linked row gives up its own.
  return (
    <MuiListItem divider disablePadding={!!to} sx={{ gap: 2, color: "text.primary" }}>
      {to ? (
        <ListItemButton component={Link} to={to}>
          {text}
          <ChevronRight color="primary" />
        </ListItemButton>
      ) : (
        <>
          {text}
          {children}
        </>
      )}
    </MuiListItem>
  );
}
