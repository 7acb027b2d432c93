import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";

/** `action` stands beside the heading. */
export function EditorSection({ title, action, children }: { title: string; action?: ReactNode; children: ReactNode }) {
  return (
    <Stack component="section" aria-label={title} sx={{ gap: 3 }}>
      <Stack direction="row" sx={{ alignItems: "center", flexWrap: "wrap", columnGap: 4, rowGap: 2 }}>
        <Typography variant="h4">{title}</Typography>
        {action}
      </Stack>
      {children}
    </Stack>
  );
}

type CoverProps = { isCovered: boolean; opacity?: number; children: ReactNode; "data-testid"?: string; "aria-label"?: string };

/** While covered, its content can be read but reached by neither pointer nor keyboard. Nothing in it needs to be disabled as well. */
export function Cover({ isCovered, opacity = 0.4, children, ...overlay }: CoverProps) {
  return (
    <Box sx={{ position: "relative" }}>
      <Stack inert={isCovered} sx={{ gap: 4 }}>
        {children}
      </Stack>
      {isCovered && (
        <Box role="group" {...overlay} sx={{ position: "absolute", inset: -4, zIndex: 2, bgcolor: "background.default", opacity }} />
      )}
    </Box>
  );
}
