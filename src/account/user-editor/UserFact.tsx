/*
 * Lays out one fact about a user as an icon column and a text column, with a colour of its own for
 * external users.
 */
import Box from "@mui/material/Box";
import type { SvgIconProps } from "@mui/material/SvgIcon";
import Typography from "@mui/material/Typography";
import type { ComponentType } from "react";

type Props = { id?: string; Icon?: ComponentType<SvgIconProps>; label: string; value?: string; isExternal?: boolean };

/** A label over its value. Those without an icon keep its room, so that all line up. */
export function UserFact({ id, Icon, label, value, isExternal }: Props) {
  // The text is pinned to column 2, or without an icon it would slip into the 24px one. The zero
  // minimum lets that column shrink, so long values wrap.
  return (
    <Box id={id} sx={{ display: "grid", gridTemplateColumns: "24px minmax(0, 1fr)", alignItems: "center", gap: 2 }}>
      {Icon && <Icon sx={{ color: isExternal ? "ink.secondary" : "text.secondary" }} />}
      <Box sx={{ gridColumn: 2 }}>
        <Typography component="div" variant="caption" color="textSecondary">
          {label}
        </Typography>
        <Typography sx={{ color: isExternal ? "ink.secondary" : undefined, overflowWrap: "anywhere" }}>{value}</Typography>
      </Box>
    </Box>
  );
}
