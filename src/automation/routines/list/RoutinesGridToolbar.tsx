/*
 * Lays out the toolbar of the routines grid in two groups that wrap on narrow screens: quick
 * filter and bulk actions first, then export, density and columns at the right. The responsive
 * toolbar hook decides the styles, the id prefix and whether the export button shows.
 */
import Box from "@mui/material/Box";
import type { SxProps, Theme } from "@mui/material/styles";
import { DownloadCsvButton } from "~/ui/grid/export/DownloadCsvButton";
import { GridToolbarColumnsButton, GridToolbarContainer, GridToolbarDensitySelector } from "~/ui/grid/toolbar/GridToolbarContainer";
import { GridToolbarQuickFilter } from "~/ui/grid/toolbar/GridToolbarQuickFilter";
import { useResponsiveDataGridToolbar } from "~/ui/grid/toolbar/useResponsiveDataGridToolbar";
import { BulkActionsSelect, type RoutineBulkAction } from "../BulkActionsSelect";

/**
 * The list page hands in actions, isLoading and routinesSelected through the grid's slotProps.
 */
type Props = {
  tableId?: string;
  sx?: SxProps<Theme>;
  actions: RoutineBulkAction[];
  isLoading: boolean;
  routinesSelected: boolean;
  /**
   * Used as a ref callback, so React calls it with the button once it is mounted and with null
   * when it goes.
   */
  setColumnsButtonEl?(button: HTMLButtonElement | null): void;
};

const group = { display: "flex", flexWrap: "wrap", alignItems: "center", gap: 2 };

/**
 * Loading disables the bulk menu as a whole, while an empty selection is passed on separately for
 * the menu to handle.
 */
export function RoutinesGridToolbar({ tableId = "", sx, actions, isLoading, routinesSelected, setColumnsButtonEl }: Props) {
  const { apiRef, buttonStyle, defaultStyles, isMobile, showDownload, toolbarID } = useResponsiveDataGridToolbar(sx, tableId);
  return (
    <GridToolbarContainer id={toolbarID} sx={defaultStyles}>
      <Box id={`${toolbarID}-container1`} sx={{ ...group, flex: "1 1 auto" }}>
        <GridToolbarQuickFilter
          id={`${toolbarID}-quickFilter`}
          variant={isMobile ? "standard" : "outlined"}
          fullWidth={isMobile}
          inputProps={{ maxLength: 50 }}
        />
        <BulkActionsSelect actions={actions} disabled={isLoading} itemsSelected={routinesSelected} />
      </Box>
      <Box id={`${toolbarID}-container2`} sx={{ ...group, ml: "auto", gap: 1 }}>
        {showDownload && <DownloadCsvButton id={`${toolbarID}-export`} apiRef={apiRef} sx={buttonStyle} />}
        <GridToolbarDensitySelector id={`${toolbarID}-densitySelector`} sx={buttonStyle} />
        <GridToolbarColumnsButton id={`${toolbarID}-columnsButton`} ref={setColumnsButtonEl} sx={buttonStyle} />
      </Box>
    </GridToolbarContainer>
  );
}
