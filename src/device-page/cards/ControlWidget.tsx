/*
 * Draws a card with a title, an optional description and a body, whose place a spinner takes while
 * `loading`. The look is settled once and then steers the surface, the border and the size of the
 * description.
 */
import type { SxProps, Theme } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { sxList } from "~/ui/theme/sxList";
import { useNewerLook } from "./useNewerLook";
import { dividerBorder, WidgetProgress, type WidgetSize, WidgetSurface } from "./WidgetSurface";
import { WidgetTitle } from "./WidgetTitle";

type Props = {
  title?: ReactNode;
  description?: string;
  children?: ReactNode;
  connected?: boolean;
  loading?: boolean;
  noBorder?: boolean;
  size?: WidgetSize;
  v2?: boolean;
  sx?: SxProps<Theme>;
};

export function ControlWidget({ title, description, children, connected, loading, noBorder, size, v2, sx }: Props) {
  const isNewer = useNewerLook(v2);
  // The caller's `sx` comes last so that it can override the border, which needs the newer look
  // and no `noBorder`.
  return (
    <WidgetSurface data-testid="ControlWidget" v2={isNewer} size={size} sx={[isNewer && !noBorder && dividerBorder, ...sxList(sx)]}>
      <WidgetTitle connected={connected}>{title}</WidgetTitle>
      {description && <Typography variant={isNewer ? "body2" : "body1"}>{description}</Typography>}
      {loading ? <WidgetProgress /> : children}
    </WidgetSurface>
  );
}
