import Badge, { type BadgeProps } from "@mui/material/Badge";
import type { SvgIconProps } from "@mui/material/SvgIcon";
import type { ComponentType, ReactNode } from "react";
import { FontIcon } from "~/ui/icons/FontIcon";

const badgeColors = { primary: "primary", success: "success", warning: "warning", danger: "error", info: "info" } as const;

/** Begins beside the glyph's middle: over its corner, three digits would hide it. */
const besideGlyph = { "& .MuiBadge-badge": { left: "55%", right: "auto", transform: "translateY(-40%)" } };

export type NavItemIconProps = {
  /** The name of a glyph; it goes before `IconComponent`. */
  icon?: string;
  IconComponent?: ComponentType<SvgIconProps>;
  badge?: Omit<BadgeProps, "content" | "color"> & { content: ReactNode; color?: keyof typeof badgeColors };
  /** The look of the bottom navigation. */
  hasImprFlag?: boolean;
};

export function NavItemIcon({ icon, IconComponent, badge, hasImprFlag }: NavItemIconProps) {
  if (!icon) return IconComponent ? <IconComponent data-testid="newkit-svg-icon" sx={{ fontSize: 24 }} /> : null;
  if (!badge) return <FontIcon data-testid={hasImprFlag ? "impr-icon" : "legacy-icon"} variant={icon} size="x-large" />;

  const { content, color = "danger", ...further } = badge;
  return (
    <Badge
      data-testid={hasImprFlag ? "impr-newkit-badge" : "legacy-badge-icon"}
      badgeContent={content}
      color={badgeColors[color]}
      sx={besideGlyph}
      {...further}
    >
      <FontIcon variant={icon} size="x-large" />
    </Badge>
  );
}
