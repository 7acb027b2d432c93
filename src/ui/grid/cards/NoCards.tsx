/*
 * Fills the place of the cards when there are none to draw. NoCards answers for a grid without
 * rows, NoSearchResults for one whose rows are all left out.
 */
import Box from "@mui/material/Box";
import Card from "@mui/material/Card";
import Typography from "@mui/material/Typography";
import type { DataGridProps } from "../DataGridProps";
import { GridLoadingOverlay, GridNoRowsOverlay, GridOverlayMessage } from "../GridOverlayMessage";

/** What stands in place of a card list without rows: the table's overlays where the screen has its own. */
export function NoCards<Row>({ id, loading, slots, slotProps }: Pick<DataGridProps<Row>, "id" | "loading" | "slots" | "slotProps">) {
  // Loading comes first, so an empty list is not announced as empty while rows are still under
  // way.
  if (loading) {
    const Loading = slots?.loadingOverlay ?? GridLoadingOverlay;
    return <Loading {...slotProps?.loadingOverlay} />;
  }
  // Settings for the overlay without a component of its own choose the grid's standard overlay;
  // with neither, the plain card is drawn.
  const NoRows = slots?.noRowsOverlay ?? (slotProps?.noRowsOverlay && GridNoRowsOverlay);
  return NoRows ? <NoRows {...slotProps?.noRowsOverlay} /> : <NoResultsCard id={id} />;
}

function NoResultsCard({ id }: { id?: string }) {
  return (
    <Card id={id} variant="outlined" sx={{ p: 4, textAlign: "center" }}>
      <Typography variant="body2" data-testid="no-results-card-message">
        Looks like there's nothing here.
      </Typography>
    </Card>
  );
}

export function NoSearchResults() {
  return (
    <Box role="status" sx={{ display: "grid", minHeight: 200 }}>
      <GridOverlayMessage text="No results found." />
    </Box>
  );
}
