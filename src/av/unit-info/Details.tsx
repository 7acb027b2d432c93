/*
 * Lays out titled cards of label and value rows. `Details` supplies the card and its list, and
 * `DetailsItem` is a row in that list or a heading between rows.
 */
import Box from "@mui/material/Box";
import List from "@mui/material/List";
import ListItem from "@mui/material/ListItem";
import ListSubheader from "@mui/material/ListSubheader";
import Paper from "@mui/material/Paper";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";

/** A card of `DetailsItem` rows. */
export function Details({ title, children }: { title: string; children: ReactNode }) {
  return (
    <Paper component="section" aria-label={title} elevation={2} className="Details" sx={{ py: 2 }}>
      <Typography component="h3" variant="h5" sx={{ px: 2, overflowWrap: "anywhere" }}>
        {title}
      </Typography>
      <List dense disablePadding>
        {children}
      </List>
    </Paper>
  );
}

type ItemProps = {
  title: string;
  /** A subheader shows only its title. */
  type?: "subheader";
  /**
   * Any node can be given, but the letter case set on the row applies to the text inside it too.
   */
  value?: ReactNode;
  uppercase?: boolean;
  /** Shows the value as it is. Otherwise each word begins with a capital. */
  initial?: boolean;
};

export function DetailsItem({ title, type, value, uppercase, initial }: ItemProps) {
  // Returns early, so a value or case option given along with a subheader has no effect.
  if (type === "subheader") {
    return (
      <ListSubheader disableSticky sx={{ pt: 2, pb: 0.5, lineHeight: 1.5, fontWeight: "bold", color: "text.primary" }}>
        {title}
      </ListSubheader>
    );
  }

  // `uppercase` wins over `initial`. With neither, "video wall" is shown as "Video Wall"; only the
  // display changes, not the value.
  const textTransform = uppercase ? "uppercase" : initial ? "none" : "capitalize";
  return (
    <ListItem sx={{ pl: 4, gap: 2, typography: "body2", color: "text.primary" }}>
      <Box sx={{ flex: { md: "0 0 30%" }, color: "text.secondary" }}>{title}</Box>
      <Box sx={{ flex: 1, minWidth: "40%", textAlign: { xs: "right", md: "left" }, textTransform }}>{value}</Box>
    </ListItem>
  );
}
