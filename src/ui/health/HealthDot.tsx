/*
 * Draws a device's health as a small round mark, taking its fill or border from a table keyed by
 * the health step.
 */
import Box from "@mui/material/Box";
import type { SxProps, Theme } from "@mui/material/styles";
import { sxList } from "../theme/sxList";
import { colors, sizes } from "../theme/ThemeTokens";
import type { DeviceHealth } from "./DeviceHealth";

// Full, hollow and barred: the steps can be told apart without their colours.
const looks = {
  Healthy: { bgcolor: colors.accent.success },
  Limited: { bgcolor: "background.default", border: `2px solid ${colors.accent.warning}` },
  Critical: { background: `linear-gradient(#fff 0 0) center / 70% 2px no-repeat ${colors.accent.danger}` },
};

/**
 * The `title` doubles as the accessible name of the `img` role. The caller's `sx` comes last, so
 * it can position the dot or override its look.
 */
export function HealthDot({ health, sx }: { health: DeviceHealth; sx?: SxProps<Theme> }) {
  return (
    <Box
      component="span"
      role="img"
      title={health}
      sx={[{ display: "inline-block", width: sizes.xsmall, height: sizes.xsmall, borderRadius: "50%" }, looks[health], ...sxList(sx)]}
    />
  );
}
