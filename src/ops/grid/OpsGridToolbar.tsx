/*
 * Draws the bar above a grid: header and quick filter on a first line, and in the table view a
 * second line with the caller's elements and the buttons. The ref that the toolbar hook answers
 * serves both the state keeping and the CSV download.
 */
import Box from "@mui/material/Box";
import LinearProgress from "@mui/material/LinearProgress";
import type { ReactNode } from "react";
import { DownloadCsvButton } from "~/ui/grid/export/DownloadCsvButton";
import { usePreserveDataGridState } from "~/ui/grid/state/usePreserveDataGridState";
import { GridToolbarColumnsButton, GridToolbarContainer, GridToolbarDensitySelector } from "~/ui/grid/toolbar/GridToolbarContainer";
import { GridToolbarQuickFilter } from "~/ui/grid/toolbar/GridToolbarQuickFilter";
import { useResponsiveDataGridToolbar } from "~/ui/grid/toolbar/useResponsiveDataGridToolbar";

type Props = {
  isCardView?: boolean;
  /** For a grid that nothing else keeps the state of. */
  gridName?: string;
  isLoading?: boolean;
  header?: ReactNode;
  /**
   * Called while rendering, and only in the table view; in the card view its elements are not
   * shown.
   */
  renderElements?: () => ReactNode;
};

const row = { display: "flex", alignItems: "center", justifyContent: "space-between", gap: 1, width: "100%" };

export function OpsGridToolbar({ isCardView, gridName, isLoading, header, renderElements }: Props) {
  const { apiRef, buttonStyle } = useResponsiveDataGridToolbar();
  usePreserveDataGridState(apiRef, gridName);

  // An empty div stands in for a missing header or missing elements. With a single child,
  // "space-between" would move the filter or the buttons to the left edge.
  return (
    <GridToolbarContainer data-testid="toolbar-container">
      <Box sx={{ ...row, flexWrap: "wrap" }}>
        {header ?? <div />}
        <GridToolbarQuickFilter sx={{ width: { xs: "100%", sm: 250 } }} />
      </Box>
      {!isCardView && (
        <Box sx={row}>
          {renderElements?.() ?? <div />}
          <Box sx={{ display: "flex", gap: 1 }}>
            <GridToolbarColumnsButton sx={{ ...buttonStyle, display: { xs: "none", md: "inline-flex" } }} />
            <GridToolbarDensitySelector sx={buttonStyle} />
            <DownloadCsvButton apiRef={apiRef} sx={buttonStyle} />
          </Box>
        </Box>
      )}
      {isLoading && <LinearProgress sx={{ width: "100%" }} />}
    </GridToolbarContainer>
  );
}
