import Box, { type BoxProps } from "@mui/material/Box";
import type { Theme } from "@mui/material/styles";
import { FISHEYE_STREAM, windowOfStream } from "./fisheyeStreams";

const badgeStyle = {
  position: "absolute",
  zIndex: 1,
  display: "grid",
  placeContent: "center",
  boxSizing: "border-box",
  width: 22,
  height: 22,
  border: "2px solid",
  borderRadius: "50%",
  color: "common.white",
  fontSize: 12,
  fontWeight: "bold",
  lineHeight: 1,
  // White on a bright picture needs an edge.
  filter: "drop-shadow(0 0 1px black)",
  pointerEvents: "none",
};

// The dark theme's main shade is too light for white figures.
const focusedStyle = (theme: Theme) => ({ bgcolor: "primary.main", ...theme.applyStyles("dark", { bgcolor: "primary.dark" }) });

/** A window's number in a ring: the same on its tile and on the fisheye picture. */
export function WindowBadge({ isFocused, ...box }: { isFocused: boolean } & Omit<BoxProps, "sx">) {
  return <Box {...box} aria-current={isFocused} sx={[badgeStyle, isFocused && focusedStyle]} />;
}

export function StreamIdentifier({ streamIndex, focusedStream }: { streamIndex: number; focusedStream?: number }) {
  const isShown = focusedStream === undefined || focusedStream === FISHEYE_STREAM || focusedStream === streamIndex;
  if (streamIndex === FISHEYE_STREAM || !isShown) return null;
  return (
    <WindowBadge data-testid="stream-identifier" isFocused={focusedStream === streamIndex} style={{ right: 8, bottom: 8 }}>
      {windowOfStream(streamIndex)}
    </WindowBadge>
  );
}
