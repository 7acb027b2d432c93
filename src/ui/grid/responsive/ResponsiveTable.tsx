/*
 * Sets up `DataGrid` for the table view, adding persistence, grouping, scroll position, texts and
 * a toolbar to the caller's props. The results of persistence and grouping are spread after those
 * props and so replace entries of the same name, among them `rows`, which grouping may return in
 * another order. The toolbar reports its button back through a setter, and that element anchors
 * the panel.
 */
import { useImperativeHandle, useState } from "react";
import { sxList } from "~/ui/theme/sxList";
import { useIsBelow } from "../../theme/useIsBelow";
import { DataGrid } from "../DataGrid";
import { type GridApi, useGridApiRef } from "../GridApi";
import { type GridColumn, isTogglable } from "../GridColumn";
import { GridNoRowsOverlay } from "../GridOverlayMessage";
import type { TableViewProps } from "../ResponsiveDataGridProps";
import { useGridPersistence } from "../state/useGridPersistence";
import { useGridScrollPosition } from "../state/useGridScrollPosition";
import { getStatusItemTest } from "../status/filterRowsByStatus";
import { ResponsiveDataGridToolbar } from "../toolbar/ResponsiveDataGridToolbar";
import { useGridGrouping } from "./useGridGrouping";

const baseStyle = { flex: "1 1 auto" };
const noSeparators = { "& .rdg-cell": { borderBlockEnd: 0 } };

const texts = { toolbarColumns: "Customize", toolbarDensity: "Density", toolbarExport: "Download CSV" };
/**
 * Empty rather than left out: an empty `toolbarExport` leaves `DownloadCsvButton` with its icon
 * alone, where an undefined one would bring back the default text.
 */
const phoneTexts = { toolbarColumns: "", toolbarDensity: "", toolbarExport: "" };

const getTogglableColumns = (columns: GridColumn<unknown>[]) => columns.filter(isTogglable).map(({ field }) => field);

export function ResponsiveTable<Row extends object>(props: TableViewProps<Row>) {
  const { slots, slotProps, storageKey, initialState } = props;
  const isPhone = useIsBelow("sm");
  // State and not a ref, because a new element has to cause a render before the panel can get it
  // as its anchor. Both setters given to the toolbar lead here.
  const [columnsButton, setColumnsButton] = useState<HTMLButtonElement | null>(null);
  const apiRef = useGridApiRef<Row>();
  // The table's own handle is set by now: a child's effects run before its parent's.
  useImperativeHandle(props.apiRef, () => apiRef.current as GridApi<Row>, [apiRef]);

  const stored = useGridPersistence(props);
  // `groupByProps` belongs to the toolbar, the rest to the table. It is placed after the caller's
  // toolbar props below, so that its wrapped change handler replaces the plain one.
  const { groupByProps, ...grouping } = useGridGrouping(props.rows, slotProps?.toolbar?.groupByProps, storageKey);
  useGridScrollPosition(apiRef, storageKey, { hasRows: props.rows.length > 0, isLoading: Boolean(props.loading) });

  return (
    <DataGrid
      disableRowSelectionOnClick={props.disableSelectionOnClick ?? true}
      getFilterItemTest={getStatusItemTest}
      columnHeaderHeight={props.hideColumnHeader ? 0 : undefined}
      {...props}
      {...stored}
      {...grouping}
      apiRef={apiRef}
      localeText={{ ...(isPhone ? phoneTexts : texts), ...props.localeText }}
      sx={sxList(baseStyle, props.hideRowSeparators && noSeparators, props.dataGridSx)}
      slots={{ toolbar: props.toolbar ? ResponsiveDataGridToolbar : null, noRowsOverlay: GridNoRowsOverlay, ...slots }}
      slotProps={{
        ...slotProps,
        toolbar: {
          id: `${props.id}-toolbar`,
          setToolbarButtonEl: setColumnsButton,
          setColumnsButtonEl: setColumnsButton,
          ...slotProps?.toolbar,
          groupByProps,
        },
        panel: { anchorEl: columnsButton, ...slotProps?.panel },
        columnsPanel: {
          columnsVisibilitySettings: initialState?.columns?.columnVisibilityModel,
          getTogglableColumns,
          ...slotProps?.columnsPanel,
        },
      }}
    />
  );
}
