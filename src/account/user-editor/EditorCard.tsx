/*
 * Frames a card of the user editor: title and optional action in one row, a line of explanation,
 * then the contents in a box styled by the caller. While loading, only the contents give way to a
 * spinner.
 */
import Box from "@mui/material/Box";
import CircularProgress from "@mui/material/CircularProgress";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import type { SxProps } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";

type Props = { title: ReactNode; subheader: string; action?: ReactNode; isLoading?: boolean; contentSx?: SxProps; children: ReactNode };

export function EditorCard({ title, subheader, action, isLoading, contentSx, children }: Props) {
  // The children are not mounted while loading, so state held inside them starts afresh
  // afterwards.
  return (
    <Paper variant="outlined" sx={{ flexGrow: 1, p: 3 }}>
      <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between", gap: 2 }}>
        <Typography variant="h5" component="h2" sx={{ overflowWrap: "anywhere" }}>
          {title}
        </Typography>
        {action}
      </Stack>
      <Typography variant="body2" color="textSecondary" sx={{ mt: 0.5, mb: 3 }}>
        {subheader}
      </Typography>
      <Box sx={contentSx}>{isLoading ? <CircularProgress aria-label="Loading" sx={{ display: "block", mx: "auto" }} /> : children}</Box>
    </Paper>
  );
}
