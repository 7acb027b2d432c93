/*
 * Decides what the user sees when there are no rows to show or while rows are loading. Rows that
 * passed the filters stay on screen, with at most a veil that starts below the header. Without
 * any, a full overlay takes their place and is announced politely to screen readers. The caller's
 * slots replace the built-in contents.
 */
import LinearProgress from "@mui/material/LinearProgress";
import { EmptyDataGrid } from "../EmptyDataGrid";
import { useGrid } from "../GridContext";
import { GridLoadingOverlay, GridOverlayMessage } from "../GridOverlayMessage";

/** What stands in place of the rows, or lies over them while they are loaded anew. */
export function GridOverlay({ headerHeight }: { headerHeight: number }) {
  const { props, filteredRows, localeText } = useGrid();
  const { loading, rows, slots, slotProps } = props;
  const { loadingOverlay: Loading, noRowsOverlay: NoRows, noResultsOverlay: NoResults } = slots ?? {};

  if (filteredRows.length) {
    if (!loading) return null;
    return (
      <div className="grid-veil" style={{ top: headerHeight }}>
        {Loading ? <Loading {...slotProps?.loadingOverlay} /> : <LinearProgress aria-label="Loading" sx={{ height: 2 }} />}
      </div>
    );
  }

  function content() {
    if (loading) return Loading ? <Loading {...slotProps?.loadingOverlay} /> : <GridLoadingOverlay />;
    // The caller has rows here but none passed the filters, which needs another message than a
    // table without data.
    if (rows.length) {
      return NoResults ? <NoResults {...slotProps?.noResultsOverlay} /> : <GridOverlayMessage text={localeText.noResultsOverlayLabel} />;
    }
    if (NoRows) return <NoRows {...slotProps?.noRowsOverlay} />;
    // The slot's props come last, so a `text` among them replaces this one.
    return <EmptyDataGrid text="No info available for this table" {...slotProps?.noRowsOverlay} />;
  }

  return (
    <div className="grid-overlay" aria-live="polite">
      {content()}
    </div>
  );
}
