import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";

/** Opens the page of a tab. `children` stand at the right, or below where there is no room. */
export function TabHeading({ title, description, children }: { title: string; description: string; children?: ReactNode }) {
  return (
    <Stack direction="row" sx={{ alignItems: "center", justifyContent: "flex-end", flexWrap: "wrap", gap: 2, pt: 1, pb: 2 }}>
      <Box sx={{ flex: "1 1 18rem" }}>
        <Typography variant="h2">{title}</Typography>
        <Typography color="textSecondary">{description}</Typography>
      </Box>
      {children}
    </Stack>
  );
}
