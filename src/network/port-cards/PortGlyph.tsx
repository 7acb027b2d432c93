/*
 * Draws the state of a port as a font icon, with a small arrow for the direction of PoE. While the
 * port is busy, a spinner takes the place of both.
 */
import ArrowDownward from "@mui/icons-material/ArrowDownward";
import ArrowUpward from "@mui/icons-material/ArrowUpward";
import Box from "@mui/material/Box";
import CircularProgress from "@mui/material/CircularProgress";
import { FontIcon } from "~/ui/icons/FontIcon";

type Props = {
  /** In pixels. */
  size: number;
  type?: string;
  isUp?: boolean;
  connected?: boolean;
  isPowered?: boolean;
  poeDirection?: string;
  isBusy?: boolean;
};

/**
 * The order of the tests matters: a module keeps its glyph whether up or down, and a port that is
 * down looks disconnected even when isPowered is set.
 */
function glyphName({ type, isUp, isPowered }: Props) {
  if (type === "module") return "network-module";
  if (!isUp) return "network-port-disconnected";
  return isPowered ? "network-port-poe" : "network-port-connected";
}

export function PortGlyph(props: Props) {
  const { size, type, isUp, connected, poeDirection, isBusy } = props;
  // A module needs only isUp for its colour. Another port needs connected as well.
  const color = isUp && (connected || type === "module") ? "primary" : "disabled";
  // An empty direction also picks the upward arrow, but then no arrow is drawn.
  const Arrow = poeDirection === "in" ? ArrowDownward : ArrowUpward;
  return (
    <Box sx={{ position: "relative", display: "grid", placeItems: "center", flex: "none", width: size, height: size }}>
      {isBusy ? (
        <CircularProgress aria-label="Working" size={32} />
      ) : (
        <FontIcon variant={glyphName(props)} color={color} sx={{ fontSize: size }} />
      )}
      {poeDirection && !isBusy && (
        <Arrow titleAccess={`PoE ${poeDirection}`} color={color} sx={{ position: "absolute", right: -2, bottom: 0, fontSize: size / 4 }} />
      )}
    </Box>
  );
}
