/*
 * Lays out a page as an optional title row with a divider, over a body with its own margins and
 * width limit. Props that it doesn't use itself pass through to `PageTitle`, which also names the
 * browser's tab.
 */
import Box from "@mui/material/Box";
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import type { ReactNode } from "react";
import { PageTitle, type PageTitleProps } from "./PageTitle";

type Props = Omit<PageTitleProps, "backArrow" | "plans" | "editor" | "lowerSubtitleColor" | "titleSxProps"> & {
  page: string;
  noPageTitle?: boolean;
  noBackArrow?: boolean;
  noDivider?: boolean;
  /**
   * Drawn inside the title row, so it disappears along with the title when that is empty or
   * `noPageTitle` is set.
   */
  headerButton?: ReactNode;
  /** On wide windows: true for three quarters of the page, or a width in pixels. */
  useMaxWidth?: boolean | number;
  children?: ReactNode;
};

export function PageBase({ page, noPageTitle, noBackArrow, noDivider, headerButton, useMaxWidth, children, ...titleProps }: Props) {
  // True gives "75%" and 600 gives 600 pixels, while false, 0 and undefined all give "none". The
  // limit applies from the `lg` breakpoint up.
  const wideMaxWidth = useMaxWidth === true ? "75%" : useMaxWidth || "none";
  return (
    <Box id={`layout-${page}`} sx={{ mt: 2 }}>
      {Boolean(titleProps.title) && !noPageTitle && (
        <>
          <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between", gap: 2 }}>
            <PageTitle backArrow={!noBackArrow} {...titleProps} />
            {headerButton && <Box sx={{ flexShrink: 0 }}>{headerButton}</Box>}
          </Stack>
          {!noDivider && <Divider sx={{ mt: 4 }} />}
        </>
      )}
      <Box sx={{ mx: 1, my: 4, maxWidth: { xs: "100%", lg: wideMaxWidth } }}>{children}</Box>
    </Box>
  );
}
