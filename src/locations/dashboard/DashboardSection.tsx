import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { CollapseCard } from "~/ui/cards/CollapseCard";

type Props = {
  title: string;
  titleId?: string;
  isFolded?: boolean;
  /** Stands in the header of the folded card. */
  action?: ReactNode;
  children: ReactNode;
};

export function DashboardSection({ title, titleId, isFolded, action, children }: Props) {
  if (isFolded) {
    return (
      <CollapseCard title={title} open={false} endAdornment={action}>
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
