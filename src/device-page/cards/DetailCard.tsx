/*
 * Draws one small status tile, with the value on the upper row and its title below. An icon may
 * stand before the value and a health dot after it. `DetailCardItem` is the plain data for a tile,
 * and the component's props loosen it, so an item can be spread straight into a card.
 */
import Box from "@mui/material/Box";
import Paper from "@mui/material/Paper";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import type { DeviceHealth } from "~/ui/health/DeviceHealth";
import { HealthDot } from "~/ui/health/HealthDot";
import { FontIcon, type FontIconProps } from "~/ui/icons/FontIcon";
import { tint } from "~/ui/theme/namedTokens";
import { colors } from "~/ui/theme/ThemeTokens";

/**
 * The object and the type below share a name and work like an enum, yet a plain "error" is
 * accepted too.
 */
export const DetailCardVariant = { Default: "default", Error: "error", Info: "info" } as const;
export type DetailCardVariant = (typeof DetailCardVariant)[keyof typeof DetailCardVariant];

export type DetailCardItem = { title: string; value: string | number; valueHealth?: DeviceHealth; iconComponent?: ReactNode };

/**
 * `value` is omitted before it is declared anew, since an intersection with the old type would
 * keep it to text and numbers.
 */
type Props = Partial<Omit<DetailCardItem, "value">> & {
  value?: ReactNode;
  icon?: FontIconProps["variant"];
  percent?: string;
  variant?: DetailCardVariant;
  /** Of the value. */
  color?: string;
};

/**
 * The keys must match the values of `DetailCardVariant`, as the card looks its style up by
 * `variant`. The value and the title set colours of their own, so `color` here reaches just what
 * inherits it.
 */
const variantStyles = {
  default: { bgcolor: "background.paper", color: "text.primary" },
  info: { bgcolor: colors.blue.lightest, color: colors.blue.mid },
  error: { bgcolor: tint(colors.accent.error, 10), color: colors.orange.mid },
};

const tileStyle = {
  display: "flex",
  flexShrink: 0,
  alignItems: "center",
  justifyContent: "center",
  gap: 2,
  px: 3,
  py: 2,
  cursor: "default",
};

export function DetailCard({
  title,
  value,
  valueHealth,
  iconComponent,
  icon,
  percent,
  variant = "default",
  color = "text.primary",
}: Props) {
  return (
    <Paper variant="outlined" sx={[tileStyle, variantStyles[variant]]}>
      {icon && <FontIcon variant={icon} size="large" />}
      <Box sx={{ display: "flex", flexDirection: "column", alignItems: icon ? "flex-start" : "center", gap: 0.5 }}>
        <Box sx={{ display: "flex", alignItems: "center", gap: 1, minHeight: "1.6rem" }}>
          {iconComponent}
          <Typography component="div" variant="subtitle2" sx={{ color, textTransform: "none" }}>
            {value}
          </Typography>
          {valueHealth && <HealthDot health={valueHealth} />}
        </Box>
        <Typography variant="overline" color="textSecondary" sx={{ lineHeight: 1.5 }}>
          {percent && <span>{percent} </span>}
          {title}
        </Typography>
      </Box>
    </Paper>
  );
}
