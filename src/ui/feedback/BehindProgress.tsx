import Box from "@mui/material/Box";
import CircularProgress from "@mui/material/CircularProgress";
import type { ReactNode } from "react";

type Props = { isBusy: boolean; "aria-label"?: string; children: ReactNode };

/**
 * A control that gives way to a circle while its command runs. It stays there, out of sight, so that the keyboard comes back to it:
 * the caller disables it meanwhile.
 */
export function BehindProgress({ isBusy, "aria-label": label = "Loading", children }: Props) {
  return (
    <Box sx={{ display: "grid", placeItems: "center", "& > *": { gridArea: "1 / 1" } }}>
      <Box sx={{ opacity: isBusy ? 0 : 1 }}>{children}</Box>
      {isBusy && <CircularProgress size={24} aria-label={label} />}
    </Box>
  );
}
