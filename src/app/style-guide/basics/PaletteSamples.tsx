import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import { useTheme } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import { Section } from "../Section";
import { hslToHex, swatchGroups } from "./swatches";

const square = { flex: "none", width: 38, height: 38, boxSizing: "border-box", border: 1, borderColor: "grey.500", borderRadius: "6px" };

export function PaletteSamples() {
  const { palette } = useTheme();
  return (
    <Section title="Palette">
      {swatchGroups({ ...palette }).map((swatches) => (
        <Box key={swatches[0].name} sx={{ display: "grid", gridTemplateColumns: "repeat(auto-fill, minmax(240px, 1fr))", gap: 2 }}>
          {swatches.map(({ name, color }) => (
            <Stack key={name} direction="row" sx={{ alignItems: "center", gap: 2 }}>
              <Box sx={square} style={{ backgroundColor: color }} />
              <div>
                <Typography variant="body2">{name}</Typography>
                <Typography variant="caption" color="textSecondary" sx={{ textTransform: "none" }}>
                  {color} {hslToHex(color)}
                </Typography>
              </div>
            </Stack>
          ))}
        </Box>
      ))}
    </Section>
  );
}
