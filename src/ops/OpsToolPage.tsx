/*
 * Frames a console tool: the title stands above the content, which is held to 500 pixels from the
 * `md` breakpoint up unless `isWide` lifts the limit.
 */
import Box from "@mui/material/Box";
import type { ReactNode } from "react";
import { BaseLayout } from "~/ui/page/BaseLayout";
import { PageTitle } from "~/ui/page/PageTitle";

type Props = {
  page: string;
  title: string;
  /** Else the content is one narrow column. */
  isWide?: boolean;
  children?: ReactNode;
};

export function OpsToolPage({ page, title, isWide, children }: Props) {
  return (
    <BaseLayout page={page}>
      <Box sx={{ pt: 3, pb: 4 }}>
        <PageTitle title={title} />
      </Box>
      <Box sx={{ pb: 3, maxWidth: isWide ? undefined : { md: 500 } }}>{children}</Box>
    </BaseLayout>
  );
}
