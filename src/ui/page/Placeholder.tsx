/*
 * Draws a centred icon, title and description, with any children below them, to fill the space of
 * missing content.
 */
import Stack, { type StackProps } from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { FontIcon, type FontIconProps } from "../icons/FontIcon";
import { sxList } from "../theme/sxList";

/**
 * The HTML `title` attribute takes only text, so it is left out to let `title` be any node.
 */
type Props = Omit<StackProps, "title"> & { icon?: FontIconProps["variant"]; iconId?: string; title?: ReactNode; description?: ReactNode };

const centred = { alignItems: "center", justifyContent: "center", flexGrow: 1, gap: 2, p: 4, textAlign: "center" };

/** What a page shows in place of its content when there is none, or when reading it failed. */
export function Placeholder({ icon, iconId = "Placeholder-Icon", id = "Placeholder", title, description, children, sx, ...props }: Props) {
  // Ids for both texts derive from `id`: the default gives `Placeholder_errorTitle` and
  // `Placeholder_errorDesc`. Two placeholders on one page need different ids to keep these unique.
  // `sx` is merged after the centring, so a caller's styles win.
  return (
    <Stack sx={[centred, ...sxList(sx)]} {...props}>
      {icon && <FontIcon id={iconId} variant={icon} sx={{ fontSize: "4rem", color: "text.secondary" }} />}
      {title && (
        <Typography id={id ? `${id}_errorTitle` : undefined} variant="h2">
          {title}
        </Typography>
      )}
      <Typography id={id ? `${id}_errorDesc` : undefined} color="textSecondary">
        {description}
      </Typography>
      {children}
    </Stack>
  );
}
