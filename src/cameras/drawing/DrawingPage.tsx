/*
 * Provides the frame for pages that draw on a camera's picture. One component lets the access
 * answers decide what the page shows, and the other sets the picture beside its controls.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import type { ComponentProps, ReactNode } from "react";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { PageBase } from "~/ui/page/PageBase";
import { SurveillanceAccessNotice } from "../picture/SurveillanceAccessNotice";
import { useSurveillanceAccess } from "../picture/useSurveillanceAccess";

/** A page that draws on the camera's picture. Its content is mounted, and so reads, only for those who may. */
export function DrawingPage({ children, ...page }: ComponentProps<typeof PageBase>) {
  // The answers are tested one by one, not as either-or: after a handoff, the notice stands above
  // the content if dealer access is enabled.
  const { isAccessKnown, isHandoffComplete, isDealerAccessEnabled } = useSurveillanceAccess();
  return (
    <PageBase {...page}>
      {!isAccessKnown && <PageLoadingIndicator />}
      {isHandoffComplete && <SurveillanceAccessNotice />}
      {isDealerAccessEnabled && children}
    </PageBase>
  );
}

type ColumnsProps = { picture: ReactNode; sideBySideFrom: "md" | "xl"; children: ReactNode };

export function PictureColumns({ picture, sideBySideFrom, children }: ColumnsProps) {
  // Below the breakpoint there is one column of at most 760 pixels, above it two equal ones. The
  // minimum of 0 lets a column become narrower than its content.
  const gridTemplateColumns = { xs: "minmax(0, 760px)", [sideBySideFrom]: "repeat(2, minmax(0, 1fr))" };
  return (
    <Box sx={{ display: "grid", gridTemplateColumns, alignItems: "start", gap: 4 }}>
      <Stack spacing={3}>{picture}</Stack>
      <Stack spacing={3}>{children}</Stack>
    </Box>
  );
}
