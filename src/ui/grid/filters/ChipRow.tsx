import Box from "@mui/material/Box";
import Chip, { type ChipProps } from "@mui/material/Chip";
import Typography from "@mui/material/Typography";

type Props = { caption?: string; chips: (ChipProps & { label: string })[] };

/** The choices that narrow or group a list, each of which can be taken back. */
export function ChipRow({ caption, chips }: Props) {
  if (!chips.length) return null;
  return (
    <Box sx={{ display: "flex", flexWrap: "wrap", alignItems: "center", gap: 1 }}>
      {caption && (
        <Typography variant="caption" noWrap>
          {caption}
        </Typography>
      )}
      {chips.map((chip, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: labels may repeat, and a chip has no state.
        <Chip key={index} size="small" {...chip} />
      ))}
    </Box>
  );
}
