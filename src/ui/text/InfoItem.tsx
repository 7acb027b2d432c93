import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";

/** `color` is a palette path such as "ink.error", or a colour value. */
export function InfoItem({ title, value, color }: { title: ReactNode; value: ReactNode; color?: string }) {
  return (
    <div>
      <Typography component="div" variant="caption" color="textSecondary">
        {title}
      </Typography>
      <Typography component="div" sx={{ color, overflowWrap: "anywhere" }}>
        {value}
      </Typography>
    </div>
  );
}
