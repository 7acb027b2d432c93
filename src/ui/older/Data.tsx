/*
 * Shows a small secondary label above its children, and passes other `Box` props on to the element
 * around both.
 */
import Box, { type BoxProps } from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";

export function Data({ label, children, ...props }: BoxProps & { label: ReactNode }) {
  return (
    <Box {...props}>
      <Typography component="div" variant="body2" color="textSecondary">
        {label}
      </Typography>
      {children}
    </Box>
  );
}
