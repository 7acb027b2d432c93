import Box from "@mui/material/Box";
import ListItem from "@mui/material/ListItem";
import ListItemText from "@mui/material/ListItemText";
import type { ReactNode } from "react";

export type ControlListRowProps = {
  title: string;
  subtitle?: ReactNode;
  /** When false the row is present, but not displayed. */
  display?: boolean;
  divider?: boolean;
  /** For a switch. A field gets a width of its own, and on phones a line of its own. */
  isNarrow?: boolean;
  children: ReactNode;
};

const titleStyle = { fontSize: 16, lineHeight: "28px", color: "text.primary" };

/** A dense row of a `List`: a setting's texts, and its control at the right end. */
export function ControlListRow({ title, subtitle, display = true, divider = true, isNarrow = false, children }: ControlListRowProps) {
  return (
    <ListItem
      dense
      divider={divider}
      sx={{ display: display ? "flex" : "none", flexWrap: isNarrow ? "nowrap" : { xs: "wrap", sm: "nowrap" }, columnGap: 3, py: 1.5 }}
    >
      <ListItemText primary={title} secondary={subtitle} slotProps={{ primary: { sx: titleStyle } }} />
      <Box sx={{ flexShrink: 0, width: isNarrow ? "auto" : { xs: "100%", sm: 200 } }}>{children}</Box>
    </ListItem>
  );
}
