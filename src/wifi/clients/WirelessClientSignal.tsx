/*
 * Turns a signal strength in dBm into a coloured Wi-Fi icon with the figure beside it. The level
 * picks icon, colour and bar count together, and a weaker icon is drawn over a faint full one.
 */
import Wifi from "@mui/icons-material/Wifi";
import Wifi1Bar from "@mui/icons-material/Wifi1Bar";
import Wifi2Bar from "@mui/icons-material/Wifi2Bar";
import Box from "@mui/material/Box";
import type { SxProps, Theme } from "@mui/material/styles";
import { sxList } from "~/ui/theme/sxList";

/**
 * The limits themselves belong to the better level: -72 has one bar, -71 has two and -61 has
 * three. Undefined and 0 both count as no reading.
 */
function signalLevel(signalDbm: number | undefined) {
  if (!signalDbm) return { bars: 0, color: "disabled", Icon: Wifi } as const;
  if (signalDbm < -71) return { bars: 1, color: "error", Icon: Wifi1Bar } as const;
  if (signalDbm < -61) return { bars: 2, color: "warning", Icon: Wifi2Bar } as const;
  return { bars: 3, color: "success", Icon: Wifi } as const;
}

/**
 * Both icons share one grid cell, so they overlap.
 */
const layer = { gridArea: "1 / 1", fontSize: 16 };

export function WirelessClientSignal({ signal, sx }: { signal?: number; sx?: SxProps<Theme> }) {
  const { bars, color, Icon } = signalLevel(signal);
  return (
    <Box component="span" sx={sxList({ display: "inline-flex", alignItems: "center", gap: 1, whiteSpace: "nowrap" }, sx)}>
      <Box component="span" sx={{ display: "inline-grid" }}>
        {Icon !== Wifi && <Wifi color={color} sx={{ ...layer, opacity: 0.3 }} />}
        <Icon color={color} data-testid="WifiIconColor" data-bars={bars} sx={layer} />
      </Box>
      {signal ? `${signal} dBm` : null}
    </Box>
  );
}
