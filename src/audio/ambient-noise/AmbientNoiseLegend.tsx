/*
 * Draws the key to the noise charts: a short line sample beside each label, dashed for the
 * threshold and solid for the level.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { ALERT_COLOR } from "./readings";

/**
 * Everything except the label is spread into the sample's sx, so a further property here must be a
 * valid style.
 */
const entries = [
  { label: "Threshold", borderTop: "2px dashed", borderColor: ALERT_COLOR },
  { label: "dB Level", borderTop: "2px solid", borderColor: "primary.main" },
];

export function AmbientNoiseLegend() {
  return (
    <Stack direction="row" sx={{ gap: 3 }}>
      {entries.map(({ label, ...line }) => (
        <Stack key={label} direction="row" sx={{ alignItems: "center", gap: 1 }}>
          <Box sx={{ width: 24, ...line }} />
          <Typography variant="body2">{label}</Typography>
        </Stack>
      ))}
    </Stack>
  );
}
