/*
 * Draws the certification badge as a single image with one accessible name, sizing the icon and
 * text from `height`: at 40 the text is 14.4px and the gap 0.4 of that.
 */
import Box from "@mui/material/Box";
import { KeysteadIcon } from "~/automation/KeysteadIcon";

export function KeysteadCertifiedBadge({ height }: { height: number }) {
  return (
    <Box
      role="img"
      aria-label="Keystead Certified"
      sx={{ display: "flex", flex: "none", alignItems: "center", gap: "0.4em", height, fontSize: height * 0.36 }}
    >
      <KeysteadIcon sx={{ fontSize: height, color: "ink.primary" }} />
      <Box sx={{ fontWeight: 700, lineHeight: 1.15, letterSpacing: "0.04em", textTransform: "uppercase" }}>
        Keystead
        <Box sx={{ fontWeight: 400 }}>Certified</Box>
      </Box>
    </Box>
  );
}
