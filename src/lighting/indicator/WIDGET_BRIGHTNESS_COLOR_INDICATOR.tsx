/*
 * Draws a brightness bar, a color swatch or both from a widget's data, in one of two layouts
 * chosen by `useNewerLook`. Both layouts share `barPercent` for the bar and `ColorIndicator` for
 * the swatch. The bar's length is clamped, but the percentage printed beside it is the value as
 * received.
 */
import Box from "@mui/material/Box";
import LinearProgress from "@mui/material/LinearProgress";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import { useNewerLook } from "~/device-page/cards/useNewerLook";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { ConnectionState } from "~/services/devices/ConnectionState";
import { Card } from "~/ui/older/Card";
import { Type } from "~/ui/older/Type";
import { colors, sizes } from "~/ui/theme/ThemeTokens";

type Light = { title?: string; brightness?: number | string | null; color?: string };

/**
 * Turns any input into a bar length from 0 to 100. "45" gives 45, 130 gives 100 and -5 gives 0;
 * null, undefined and text that is not a number become 0 through `|| 0`.
 */
const barPercent = (brightness: Light["brightness"]) => Math.min(Math.max(Number(brightness) || 0, 0), 100);

export default function BrightnessColorIndicator({ widgetData, deviceDetails }: WidgetProps) {
  // Runs ahead of the early returns because hooks must be called in the same order on each render.
  const isNewer = useNewerLook();
  // The cast checks nothing at run time. Brightness may be a number or text, which is why
  // `barPercent` converts it first.
  const { title, brightness, color } = widgetData as Light;
  // The number 0 counts as absent here, so brightness 0 without a color draws nothing. Together
  // with a color it passes, and the newer layout then shows a bar at 0%.
  if (!brightness && !color) return null;
  if (!isNewer) return <OlderIndicators brightness={brightness} color={color} />;

  // Serves as both the visible caption and the accessible name of the progress bar, so the two
  // stay the same.
  const label = title ?? "Brightness";
  // On the narrowest screens the bar takes the full width only when no color swatch has to fit
  // beside it.
  return (
    <ConfigurationToggle
      v2
      connectionState={deviceDetails.connected ? ConnectionState.Connected : ConnectionState.Disconnected}
      sx={{ width: { xs: "100%", sm: "fit-content" }, maxWidth: { sm: "28rem" } }}
    >
      <Stack direction="row" sx={{ alignItems: "flex-end", gap: { xs: 2, sm: 6 } }}>
        {brightness !== undefined && brightness !== null && (
          <Box sx={{ minWidth: 200, width: { xs: color ? undefined : "100%", sm: "auto" } }}>
            <Stack direction="row" sx={{ justifyContent: "space-between", gap: 2, mb: 1 }}>
              <Typography noWrap>{label}</Typography>
              <Typography>{brightness}%</Typography>
            </Stack>
            <LinearProgress
              variant="determinate"
              aria-label={label}
              value={barPercent(brightness)}
              sx={{ height: 6, borderRadius: "3px" }}
            />
          </Box>
        )}
        {color && <ColorIndicator color={color} borderColor="divider" />}
      </Stack>
    </ConfigurationToggle>
  );
}

function OlderIndicators({ brightness, color }: Light) {
  // `Boolean()` keeps React from printing a bare 0 when the brightness is 0. The `typeof` test
  // lets only text through as a color, since the widget data was cast without a check.
  return (
    <Box sx={{ display: "flex", gap: sizes.normal }}>
      {Boolean(brightness) && (
        <Card sx={{ width: 200 }}>
          <Stack direction="row" sx={{ justifyContent: "space-between", mb: 2 }}>
            <Type tag="h2" weight="medium">
              Brightness
            </Type>
            <Type>{brightness}%</Type>
          </Stack>
          <Box sx={{ height: 4, bgcolor: colors.blue.lighter }}>
            <Box sx={{ height: 4, width: `${barPercent(brightness)}%`, bgcolor: colors.blue.mid }} />
          </Box>
        </Card>
      )}
      {color && typeof color === "string" && (
        <Card>
          <ColorIndicator color={color} borderColor={colors.gray.mid} />
        </Card>
      )}
    </Box>
  );
}

/**
 * `color` goes into the inline style as plain CSS, while `borderColor` goes through `sx`. That
 * lets one caller pass the theme key "divider" and the other a color token.
 */
function ColorIndicator({ color, borderColor }: { color: string; borderColor: string }) {
  return (
    <Stack sx={{ alignItems: "center", gap: 0.5 }}>
      <Box sx={{ width: 40, height: 20, border: 1, borderColor }} style={{ backgroundColor: color }} />
      <Typography variant="caption">Color</Typography>
    </Stack>
  );
}
