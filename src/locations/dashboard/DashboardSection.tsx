import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { CollapseCard } from "~/ui/cards/CollapseCard";

type Props = { title: string; titleId?: string; isFolded?: boolean; children: ReactNode };

export function DashboardSection({ title, titleId, isFolded, children }: Props) {
  if (isFolded) {
    return (
      <CollapseCard title={title} open={false}>
        {children}
      </CollapseCard>
    );
  }
  return (
    <Box component="section" aria-label={title}>
      <Typography id={titleId} variant="h5" component="h2" sx={{ mb: 3 }}>
        {title}
      </Typography>
      {children}
    </Box>
  );
}
