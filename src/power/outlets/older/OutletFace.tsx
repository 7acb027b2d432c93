/*
 * Draws the face of an older outlet tile: the icon or a spinner, the number and name, and below
 * them the over-current warning or the draw. The small tile and the control card both use it, and
 * `isFull` decides between column and row and how much the warning says. Whether the outlet counts
 * as on comes from the tile through `isShownOn`, not from the outlet.
 */
import Box from "@mui/material/Box";
import CircularProgress from "@mui/material/CircularProgress";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { FontIcon } from "~/ui/icons/FontIcon";
import { OverCurrentWarning } from "../OutletStatusLine";
import type { OutletView } from "../outlet";

type Props = { outlet: OutletView; isShownOn: boolean; isBusy: boolean; isFull: boolean };

export function OutletFace({ outlet, isShownOn, isBusy, isFull }: Props) {
  const { number, name, iconVariant, dualBay, connected, clockwiseRotation = 0 } = outlet;
  // The icon is highlighted only if the outlet is both shown on and connected. Both icons of a
  // dual bay take these props, so each turns in its own place, unlike in `OutletIconTile`, where
  // the square turns.
  const glyph = {
    size: "xx-large",
    color: isShownOn && connected ? "primary" : "secondary",
    sx: { transform: `rotate(${clockwiseRotation}deg)` },
  };

  return (
    <Stack direction={isFull ? "row" : "column"} sx={{ alignItems: "center", gap: 2 }}>
      <Stack direction="row" sx={{ alignItems: "center", justifyContent: "center", minWidth: 48, minHeight: 48, flex: "none" }}>
        {isBusy ? <CircularProgress size={32} aria-label="Working" /> : <FontIcon variant={iconVariant} {...glyph} />}
        {!isBusy && dualBay && <FontIcon variant="power-outlet" {...glyph} />}
      </Stack>
      <Box sx={{ minWidth: 0, overflowWrap: "anywhere" }}>
        <Typography>
          <Box component="span" sx={{ color: "text.secondary" }}>
            {number}
          </Box>{" "}
          {name}
        </Typography>
        {outlet.isOcpTriggered ? (
          <OverCurrentWarning isFull={isFull} tooltipColor="error.dark" />
        ) : (
          <Draw outlet={outlet} isShownOn={isShownOn} />
        )}
      </Box>
    </Stack>
  );
}

/**
 * Takes the on/off state apart from the readings, so an outlet shown as off reads "OFF" even while
 * it still carries a current and a power.
 */
function Draw({ outlet: { currentText, powerText }, isShownOn }: Pick<Props, "outlet" | "isShownOn">) {
  if (!isShownOn) {
    return (
      <Typography variant="body2" sx={{ color: "text.secondary" }}>
        OFF
      </Typography>
    );
  }
  // Both readings are needed, as they are shown as a pair; with one missing the line is left out.
  if (!currentText || !powerText) return null;
  // "0W" is dimmed like "OFF". The bar between the values is hidden from screen readers, which
  // then read just the current and the power.
  return (
    <Typography variant="body2" sx={{ color: powerText === "0W" ? "text.secondary" : "text.primary" }}>
      {currentText}{" "}
      <Box component="span" aria-hidden sx={{ color: "text.disabled" }}>
        |
      </Box>{" "}
      {powerText}
    </Typography>
  );
}
