/*
 * Draws a coloured circle for a service status, sized and spaced for the place it stands in.
 */
import Box from "@mui/material/Box";
import { colors, sizes } from "~/ui/theme/ThemeTokens";
import type { ServiceStatus } from "../../shell/status/ServiceStatus";

/**
 * Typed as a full record, so a new status fails to compile until it has a colour.
 */
const statusColors: Record<ServiceStatus, string> = {
  operational: colors.accent.success,
  degraded: colors.accent.warning,
  partial: colors.accent.warning,
  major: colors.accent.danger,
  maintenance: colors.brand.primary,
};

/**
 * Shared by both bar variants; it replaces the default size below.
 */
const small = { width: sizes.xsmall, height: sizes.xsmall };
const variants = {
  drawer: { alignSelf: "center", mx: sizes.small, p: sizes.xxsmall },
  login: { mr: sizes.xxsmall },
  bar: { ...small, ml: sizes.large },
  topBar: { ...small, mr: sizes.xxsmall },
};

export function StatusDot({ status, variant }: { status: ServiceStatus; variant?: keyof typeof variants }) {
  // The variant is spread last, so its width and height win over these.
  const dot = { display: "inline-block", flexShrink: 0, width: sizes.normal, height: sizes.normal, borderRadius: "50%" };
  return <Box component="span" sx={{ ...dot, bgcolor: statusColors[status], ...(variant && variants[variant]) }} />;
}
