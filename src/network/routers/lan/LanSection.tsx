/*
 * Lays out a LAN section as a heading with optional buttons beside it and the content below.
 */
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";

export type LanSectionProps = { deviceId: string; isBusy: boolean; startWait(seconds?: number): void };

/**
 * The title also serves as the accessible name of the section element. The heading's automatic
 * right margin pushes the buttons to the far side.
 */
export function LanSection({ title, buttons, children }: { title: string; buttons?: ReactNode; children: ReactNode }) {
  return (
    <Stack component="section" aria-label={title} sx={{ gap: 2 }}>
      <Stack direction="row" sx={{ alignItems: "center", flexWrap: "wrap", gap: 2 }}>
        <Typography variant="h2" sx={{ mr: "auto" }}>
          {title}
        </Typography>
        {buttons}
      </Stack>
      {children}
    </Stack>
  );
}
