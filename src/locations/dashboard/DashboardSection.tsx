/*
 * Frames a part of the dashboard either as a collapsible card that starts closed or as a titled
 * page section. Both forms wrap the children in the same FailsAlone element.
 */
import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { FailsAlone } from "~/ui/feedback/FailsAlone";

type Props = {
  title: string;
  titleId?: string;
  titleVariant?: "h5" | "overline";
  isFolded?: boolean;
  /** Stands in the header of the folded card. */
  action?: ReactNode;
  children: ReactNode;
};

/**
 * The two forms use different props: action appears in the folded card, while titleId and
 * titleVariant apply to the open section. The heading stays an h2 element whichever variant styles
 * it.
 */
export function DashboardSection({ title, titleId, titleVariant = "h5", isFolded, action, children }: Props) {
  const content = <FailsAlone text="This section could not be shown.">{children}</FailsAlone>;
  if (isFolded) {
    return (
      <CollapseCard title={title} open={false} endAdornment={action}>
        {content}
      </CollapseCard>
    );
  }
  return (
    <Box component="section" aria-label={title}>
      <Typography id={titleId} variant={titleVariant} component="h2" sx={{ mb: 3 }}>
        {title}
      </Typography>
      {content}
    </Box>
  );
}
