/*
 * Shows a grid's title, an error icon and, at the far edge, the button that switches between table
 * and cards, or nothing if none of them applies.
 */
import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { FontIcon } from "~/ui/icons/FontIcon";

type Props = { cardToggleButton: ReactNode; error?: boolean; isCardView: boolean; isMobile: boolean; title?: string };

export function ResponsiveDataGridTitle({ cardToggleButton, error, isCardView, isMobile, title }: Props) {
  // Card view offers the button on wide screens too, or this row would give no way back to the
  // table.
  const offersToggle = isMobile || isCardView;
  if (!title && !error && !offersToggle) return null;
  return (
    <Box sx={{ display: "flex", alignItems: "center", gap: 1, mb: 2 }}>
      {title && <Typography variant="h2">{title}</Typography>}
      {error && <FontIcon variant="popup-alert" color="danger" size="x-large" aria-label="Error" />}
      {offersToggle && <Box sx={{ ml: "auto" }}>{cardToggleButton}</Box>}
    </Box>
  );
}
