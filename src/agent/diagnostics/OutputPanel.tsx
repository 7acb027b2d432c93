import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import type { SxProps, Theme } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import { sxList } from "~/ui/theme/sxList";

type Props = { isError: boolean; lines: string[]; sx: SxProps<Theme> };

export function OutputPanel({ isError, lines, sx }: Props) {
  const shown = isError ? ["Request cannot be completed. Please try again later."] : lines;
  return (
    <Stack sx={{ gap: 2, minWidth: 0 }}>
      <Typography component="h6" sx={{ fontWeight: 500 }}>
        Output
      </Typography>
      <Box
        role="log"
        aria-label="Output"
        tabIndex={0}
        sx={sxList({ p: 3, color: "common.white", whiteSpace: "pre-wrap", overflowWrap: "anywhere" }, sx)}
      >
        {shown.map((line, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: lines repeat and never move
          <Box key={index} sx={{ minHeight: "1lh" }}>
            {line}
          </Box>
        ))}
      </Box>
    </Stack>
  );
}
