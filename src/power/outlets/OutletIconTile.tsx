/*
 * Draws the square picture of an outlet: a spinner while a command runs, otherwise its icon,
 * coloured by whether it is on and turned by its rotation.
 */
import Box from "@mui/material/Box";
import CircularProgress from "@mui/material/CircularProgress";
import { FontIcon } from "~/ui/icons/FontIcon";
import type { OutletView } from "./outlet";

type Props = { outlet: OutletView; isProcessing: boolean; isFull: boolean };

export function OutletIconTile({ outlet, isProcessing, isFull }: Props) {
  const { isOn, dualBay, iconVariant, clockwiseRotation = 0 } = outlet;
  const side = isFull ? 64 : 56;
  // Shared by the spinner and the icon, so the text beside it does not jump when a command starts
  // or ends.
  const square = {
    display: "flex",
    flex: "none",
    alignItems: "center",
    justifyContent: "center",
    width: side,
    height: side,
    borderRadius: 2,
  };

  if (isProcessing) {
    return (
      <Box sx={square}>
        <CircularProgress size={32} aria-label="Working" />
      </Box>
    );
  }
  // A dual bay puts two icons in the same square, so each is one size smaller. The rotation is set
  // on the square, which turns the pair as one.
  const glyph = { size: dualBay ? "x-large" : "xx-large", color: isOn ? "primary" : "disabled" };
  return (
    <Box sx={{ ...square, bgcolor: isOn ? "rgba(25, 118, 210, 0.16)" : "background.paper", transform: `rotate(${clockwiseRotation}deg)` }}>
      <FontIcon variant={iconVariant} {...glyph} />
      {dualBay && <FontIcon variant="power-outlet" {...glyph} />}
    </Box>
  );
}
