/*
 * Lays out the grid's toolbar: search, bulk actions and chips on one side, and the buttons for
 * filters, export, grouping, density and columns on the other. The parts read the grid from
 * context, while the props choose which of them appear. The button side gives way while bulk
 * actions are visible. On a phone the search takes the full width and the chips move to a line of
 * their own.
 */
import Box from "@mui/material/Box";
import { sxList } from "~/ui/theme/sxList";
import type { GridToolbarSlotProps } from "../DataGridProps";
import { DownloadCsvButton } from "../export/DownloadCsvButton";
import { ActiveFilterChips } from "../filters/ActiveFilterChips";
import { FilterOptionsButton } from "../filters/FilterOptionsButton";
import { useGrid } from "../GridContext";
import { GridFilterByChips } from "../status/StatusFilterChips";
import { GridBulkActions } from "./GridBulkActions";
import { GridToolbarColumnsButton, GridToolbarContainer, GridToolbarDensitySelector } from "./GridToolbarContainer";
import { GridToolbarQuickFilter } from "./GridToolbarQuickFilter";
import { GridViewByButton, GridViewByChip } from "./GridViewBy";
import { useResponsiveDataGridToolbar } from "./useResponsiveDataGridToolbar";

const row = { display: "flex", alignItems: "center", columnGap: 2, rowGap: 1 };

/**
 * The caller's quickFilterProps are spread last, so an inputProps in them replaces the whole
 * default object, the limit of 50 characters included. The columns button hands its element to
 * setToolbarButtonEl.
 */
export function ResponsiveDataGridToolbar({
  tableID,
  sx,
  setToolbarButtonEl,
  quickFilterProps,
  filterConfig,
  showQuickFilter = true,
  showDensitySelector = true,
  showColumnButton = true,
  showExportButton = true,
}: GridToolbarSlotProps) {
  const { apiRef, buttonStyle, defaultStyles, isBulkActionVisible, isMobile, showDownload, toolbarID } = useResponsiveDataGridToolbar(
    sx,
    tableID,
  );
  const { api, filterModel } = useGrid();
  // Without a filterConfig this is undefined, which leaves out both the filter button and its
  // chips. They share one object, so both show and change the same filterModel.
  const filter = filterConfig && { simpleConfig: filterConfig, filterModel, onFilterModelChange: api.setFilterModel };
  // Built once and placed in one of two spots, depending on isMobile.
  const chips = (
    <>
      <GridViewByChip />
      <GridFilterByChips />
      {filter && <ActiveFilterChips {...filter} />}
    </>
  );

  // The phone's chip line hides itself through :empty, because the chip components decide on their
  // own whether to draw anything, and an empty box would still take up a gap.
  return (
    <GridToolbarContainer
      id={toolbarID}
      role="row"
      sx={sxList({ flexDirection: "column", alignItems: "stretch", flexWrap: "nowrap" }, defaultStyles)}
    >
      <Box sx={{ ...row, flexWrap: "wrap" }}>
        <Box id={`${toolbarID}-container1`} role="gridcell" sx={{ ...row, flex: 1, minWidth: 120, flexWrap: "wrap" }}>
          {showQuickFilter && (
            <GridToolbarQuickFilter
              id={`${toolbarID}-quickFilter`}
              variant={isMobile ? "standard" : "outlined"}
              fullWidth={isMobile}
              inputProps={{ maxLength: 50 }}
              {...quickFilterProps}
            />
          )}
          <GridBulkActions />
          {!isMobile && chips}
        </Box>
        {!isBulkActionVisible && (
          <Box id={`${toolbarID}-container2`} sx={{ ...row, ml: "auto", columnGap: isMobile ? 0 : 1 }}>
            {filter && <FilterOptionsButton {...filter} buttonProps={{ id: `${toolbarID}-filter-by-button`, "aria-label": "Filter By" }} />}
            {showDownload && showExportButton && <DownloadCsvButton id={`${toolbarID}-export`} apiRef={apiRef} sx={buttonStyle} />}
            <GridViewByButton id={`${toolbarID}-viewBy`} sx={buttonStyle} />
            {showDensitySelector && <GridToolbarDensitySelector id={`${toolbarID}-densitySelector`} sx={buttonStyle} />}
            {showColumnButton && <GridToolbarColumnsButton id={`${toolbarID}-columnsButton`} ref={setToolbarButtonEl} sx={buttonStyle} />}
          </Box>
        )}
      </Box>
      {isMobile && <Box sx={{ ...row, flexWrap: "wrap", justifyContent: "flex-end", "&:empty": { display: "none" } }}>{chips}</Box>}
    </GridToolbarContainer>
  );
}
