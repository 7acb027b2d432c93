/*
 * Draws a string label in small type, bolder and in the primary colour while its tab is active;
 * other labels pass through unchanged.
 */
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";

export function TabLabel({ label, isActiveTab }: { label: ReactNode; isActiveTab: boolean }) {
  if (typeof label !== "string") return label;
  return (
    <Typography
      component="span"
      variant="subtitle1"
      color={isActiveTab ? "primary" : "textSecondary"}
      sx={{ fontSize: 14, fontWeight: isActiveTab ? 700 : 500 }}
    >
      {label}
    </Typography>
  );
}
