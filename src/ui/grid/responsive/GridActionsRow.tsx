/*
 * Lays out a grid's actions in one wrapping row, the right-hand ones pushed to the far edge, with
 * a spinner before them while rows are being worked on.
 */
import Box from "@mui/material/Box";
import CircularProgress from "@mui/material/CircularProgress";
import type { ReactNode } from "react";

type Props = { actionsLeft?: ReactNode; actionsRight?: ReactNode; rowsPerformingAction?: readonly unknown[] };

const group = { display: "flex", flexWrap: "wrap", alignItems: "center", gap: 2 };

export function GridActionsRow({ actionsLeft, actionsRight, rowsPerformingAction = [] }: Props) {
  // Without actions the spinner is not shown either.
  if (!actionsLeft && !actionsRight) return null;
  return (
    <Box sx={{ ...group, mb: 2 }}>
      {actionsLeft}
      <Box sx={{ ...group, ml: "auto" }}>
        {rowsPerformingAction.length > 0 && <CircularProgress size={20} aria-label="Action in progress" />}
        {actionsRight}
      </Box>
    </Box>
  );
}
