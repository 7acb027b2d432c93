/*
 * Draws a raised card in two parts: a gray header with the title and its description, and below it
 * a body with its own background and padding. Styles from the caller reach the outer paper through
 * `PaperProps`, while the other style props act on the body.
 */
import Box from "@mui/material/Box";
import Paper, { type PaperProps } from "@mui/material/Paper";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { raisedEdge } from "../theme/namedTokens";
import { sxList } from "../theme/sxList";
import { colors, sizes } from "../theme/ThemeTokens";

type Props = {
  title: ReactNode;
  titleDescription?: ReactNode;
  /** This, `className` and the two paddings concern the body. */
  backgroundColor?: "lightest" | "lighter";
  noPadding?: boolean;
  /**
   * Takes away the top padding alone, as `pt` overrides that side of `p`; the header keeps its
   * padding in either case.
   */
  noPaddingTop?: boolean;
  className?: string;
  PaperProps?: PaperProps;
  children?: ReactNode;
};

export function ConfigureCard({
  title,
  titleDescription,
  backgroundColor = "lightest",
  noPadding,
  noPaddingTop,
  className,
  PaperProps,
  children,
}: Props) {
  // The `sx` after the spread replaces the one in `PaperProps`, so the caller's styles are added
  // again at the end of the list, where they win. The body inherits the lower corners, or its
  // background would stick out of the rounded paper.
  return (
    <Paper {...PaperProps} sx={[raisedEdge, { backgroundColor: colors.gray.lighter }, ...sxList(PaperProps?.sx)]}>
      <Box sx={{ p: sizes.normal }}>
        <Typography variant="h2">{title}</Typography>
        {titleDescription && (
          <Typography component="div" variant="caption" color="textSecondary">
            {titleDescription}
          </Typography>
        )}
      </Box>
      <Box
        className={className}
        sx={{
          p: noPadding ? 0 : sizes.normal,
          ...(noPaddingTop && { pt: 0 }),
          backgroundColor: colors.gray[backgroundColor],
          borderBottomLeftRadius: "inherit",
          borderBottomRightRadius: "inherit",
        }}
      >
        {children}
      </Box>
    </Paper>
  );
}
