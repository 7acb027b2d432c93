/*
 * Draws a widget's title with an optional description, and an error icon unless the device is
 * connected. Since `connected` defaults to false, leaving it out shows the icon.
 */
import ErrorIcon from "@mui/icons-material/Error";
import Box, { type BoxProps } from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";

type Props = { children?: ReactNode; connected?: boolean; description?: string; size?: "small" | "medium" | "large"; sx?: BoxProps["sx"] };

/** The title of a widget's card. Anything but a text is shown as it is. */
export function WidgetTitle({ children, connected = false, description = "", size, sx }: Props) {
  if (!children) return null;
  // A caller's own element brings its own layout, so `description`, `size`, `sx` and the icon have
  // no effect on it.
  if (typeof children !== "string") return children;

  const isSmall = size === "small";
  return (
    <Box sx={sx}>
      <Box sx={{ display: "flex", alignItems: "center" }}>
        <Typography variant={isSmall ? "subtitle1" : "h2"} sx={isSmall ? { fontWeight: "medium" } : undefined}>
          {children}
        </Typography>
        {!connected && <ErrorIcon role="img" aria-label="Error icon" aria-hidden={false} color="error" sx={{ ml: 1 }} />}
      </Box>
      {description && <Typography variant="body2">{description}</Typography>}
    </Box>
  );
}
