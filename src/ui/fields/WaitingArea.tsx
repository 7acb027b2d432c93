/*
 * Draws a bordered, centred column: a spinner, then the caller's content, then a row of cards if
 * there are any.
 */
import CircularProgress from "@mui/material/CircularProgress";
import Grid from "@mui/material/Grid";
import Stack from "@mui/material/Stack";
import { Children, type ReactNode } from "react";

interface Props {
  children?: ReactNode;
  /**
   * They share one row in equal widths from `md` up, and stack below that.
   */
  cards?: ReactNode[];
}

/** The framed spinner of a step that takes minutes. */
export function WaitingArea({ children, cards = [] }: Props) {
  // In dark mode the border turns transparent instead of going away, so the box keeps its size.
  return (
    <Stack
      sx={({ palette }) => ({
        alignItems: "center",
        gap: 3,
        p: { xs: 3, sm: 6 },
        textAlign: "center",
        border: 1,
        borderRadius: 1,
        borderColor: palette.mode === "dark" ? "transparent" : "grey.300",
        bgcolor: "background.accent",
      })}
    >
      <CircularProgress aria-label="In progress" />
      {children}
      {cards.length > 0 && (
        <Grid container spacing={2} sx={{ width: "100%", alignItems: "stretch" }}>
          {Children.map(cards, (card) => (
            <Grid size={{ xs: 12, md: "grow" }} sx={{ display: "grid" }}>
              {card}
            </Grid>
          ))}
        </Grid>
      )}
    </Stack>
  );
}
