/*
 * Connects the table's state to react-data-grid: lines, columns, sort and selection go in as
 * props, and the base's events come back as calls to `api`, which owns the changes. Clicks and the
 * Enter key meet in `activate`, which treats group lines and rows differently. Keys pass through
 * `takeKeysFromBase` on the surrounding element first, in the capture phase, so it can withhold
 * them from the base. Line positions come from `topOf`, which serves the total height, the place
 * of each line and the choice of lines to draw.
 */
import { type CSSProperties, type KeyboardEvent, useMemo } from "react";
import { DataGrid as BaseGrid, type CellKeyboardEvent, type ColumnWidths, type SortColumn } from "react-data-grid";
import "react-data-grid/lib/styles.css";
import { isSelectingText } from "../../text/isSelectingText";
import type { DataGridProps } from "../DataGridProps";
import type { GridRowId } from "../GridColumn";
import { GroupRow, type Line } from "../rows/groupRows";
import { isFromControl } from "./cellControls";
import { GridLine, renderCell } from "./GridLine";
import "./iteratorHelpers";
import { useBaseColumns } from "./useBaseColumns";
import { usePageWindow } from "./usePageWindow";
import type { Table } from "./useTable";

// Widths come with the columns. The base keeps its own unless it is given some to hold.
const noWidths: ColumnWidths = new Map();
const keepWidths = () => {};

// A table that the page scrolls is drawn whole up to this many lines, so that the browser can search and print it.
const WHOLE_TABLE_LINES = 100;

/** Header and rows, drawn by react-data-grid, here called the base. */
export function GridBody<Row extends object>({ props, table }: { props: DataGridProps<Row>; table: Table<Row> }) {
  const { api, base, lines, topOf, selected, headerHeight } = table;
  const { sortModel } = table.models;
  const hasAutoRows = props.rowHeight === "auto";
  // Lines of automatic height get no computed place, so there is nothing to tell which of them are
  // in view, and all are drawn.
  const isVirtual = !props.disableVirtualization && !hasAutoRows;
  const isSelectable = Boolean(props.checkboxSelection || props.onRowSelectionModelChange);
  const columns = useBaseColumns(props, table, isVirtual);
  const inView = usePageWindow(base, isVirtual && Boolean(props.autoHeight) && lines.length > WHOLE_TABLE_LINES);

  const traits = {
    "auto-rows": hasAutoRows,
    "no-header": !headerHeight,
    clickable: props.onRowClick,
  };

  // Pinned columns must have numeric widths for this sum. Two columns frozen at the start with
  // widths 50 and 120 give `--pinned-start` the value `170px`.
  const pinnedWidth = (side: true | "end") => columns.reduce((sum, { frozen, width }) => sum + (frozen === side ? Number(width) : 0), 0);
  const lengths = {
    "--rows-height": `${topOf(lines.length)}px`,
    "--header-height": `${headerHeight}px`,
    "--pinned-start": `${pinnedWidth(true)}px`,
    "--pinned-end": `${pinnedWidth("end")}px`,
  };

  // Only the first entry of the sort model reaches the base.
  const sortColumns = useMemo(
    () => sortModel.slice(0, 1).map(({ field, sort }): SortColumn => ({ columnKey: field, direction: sort === "desc" ? "DESC" : "ASC" })),
    [sortModel],
  );

  // Headers go desc, asc, desc; the base would leave the rows unsorted at the third click, with an empty list.
  function sortBy(wanted: SortColumn[]) {
    // An empty list can only come from a column that was sorted, so `sortModel[0]` exists here.
    // With `price` ascending, the next click brings an empty list and becomes `price` descending.
    const { columnKey, direction } = wanted.at(-1) ?? { columnKey: sortModel[0].field, direction: "DESC" };
    api.setSortModel([{ field: columnKey, sort: direction === "ASC" ? "asc" : "desc" }]);
  }

  // A click on a group only opens or closes it. A row with an entry in `table.drafts` ignores
  // activation entirely, and for other rows the selection changes before `onRowClick` is called.
  function activate(line: Line<Row>) {
    if (line instanceof GroupRow) return api.setRowChildrenExpansion(line.id, !line.isExpanded);
    if (table.drafts.has(api.getRowId(line))) return;
    if (isSelectable && !props.disableRowSelectionOnClick) api.selectRows([line], !selected.has(api.getRowId(line)));
    props.onRowClick?.(line);
  }

  // React events also bubble out of portals, so a key pressed in a menu or dialog opened from a
  // cell arrives here too; the `contains` test drops it.
  function answerKey(line: Line<Row> | undefined, event: CellKeyboardEvent) {
    if (!line || !event.currentTarget.contains(event.target as Node)) return;
    if (event.key === "Enter" && !isFromControl(event)) activate(line);
    else if (line instanceof GroupRow && (event.key === "ArrowRight" || event.key === "ArrowLeft")) {
      // The first call stops the browser from scrolling, the second stops the base from moving to
      // the next cell, as the arrows open and close a group instead.
      event.preventDefault();
      event.preventGridDefault();
      api.setRowChildrenExpansion(line.id, event.key === "ArrowRight");
    }
  }

  return (
    <div className={lines.length ? "grid-body" : "grid-body empty"} onKeyDownCapture={takeKeysFromBase}>
      <BaseGrid<Line<Row>, unknown, GridRowId>
        ref={base}
        aria-label={props.label}
        aria-description={props.disableColumnMenu ? undefined : "Alt and Down Arrow open the menu of a column header."}
        className={Object.entries(traits)
          .flatMap(([name, holds]) => (holds ? name : []))
          .join(" ")}
        style={lengths as CSSProperties}
        rows={lines}
        rowKeyGetter={(line) => (line instanceof GroupRow ? line.id : api.getRowId(line))}
        rowHeight={table.lineHeight}
        headerRowHeight={headerHeight}
        enableVirtualization={isVirtual}
        columns={columns}
        columnWidths={noWidths}
        onColumnWidthsChange={keepWidths}
        onColumnResize={({ key }, width) => api.setColumnWidth(key, width)}
        onColumnsReorder={api.moveColumn}
        sortColumns={sortColumns}
        onSortColumnsChange={sortBy}
        selectedRows={isSelectable ? selected : undefined}
        onSelectedRowsChange={(ids) => api.setRowSelectionModel(props.disableMultipleRowSelection ? [...ids].slice(-1) : [...ids])}
        isRowSelectionDisabled={(line) => line instanceof GroupRow || props.isRowSelectable?.(line) === false}
        onCellClick={({ row }, event) => isFromControl(event) || isSelectingText(event) || activate(row)}
        onCellKeyDown={({ row }, event) => answerKey(row, event)}
        onScroll={({ currentTarget }) => table.noteScroll(currentTarget)}
        renderers={{
          renderCell,
          renderRow(key, line) {
            // The next line's top serves as this line's bottom, which is why `topOf` must also
            // accept the index just past the last line.
            const top = topOf(line.rowIdx);
            const bottom = topOf(line.rowIdx + 1);
            // The line with the active cell is drawn even out of view, since removing it would
            // lose the keyboard focus. With a view from 1000 to 1800, a line from 900 to 940 is
            // left out and one from 980 to 1020 is drawn.
            if (inView && line.activeCellIdx === undefined && (bottom < inView.top || top > inView.bottom)) return null;
            const className = line.row instanceof GroupRow ? "groupRow_header" : props.getRowClassName?.(line.row);
            const place = hasAutoRows ? {} : { top, height: bottom - top };
            return <GridLine key={key} {...line} {...place} className={className} data-id={key} columnCount={columns.length} />;
          },
        }}
      />
    </div>
  );
}

function takeKeysFromBase(event: KeyboardEvent) {
  const target = event.target as Element;
  // Keys from portals are left to the menu or dialog they were pressed in.
  if (!event.currentTarget.contains(target)) return;
  // One tab stop: Tab leaves the grid, or goes to the next field in it. The base would go through all cells.
  if (event.key === "Tab") event.stopPropagation();
  // Stopping the event here keeps the base from also moving down into the rows while the menu
  // opens.
  if (event.key === "ArrowDown" && event.altKey && target.matches("[role=columnheader]")) {
    event.stopPropagation();
    event.preventDefault();
    target.querySelector<HTMLElement>(".column-menu")?.click();
  }
}
