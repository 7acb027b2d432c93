/*
 * Turns the grid's column definitions into those react-data-grid takes. The hook measures the
 * table, drops hidden columns, shares out the widths and builds the result in one memo, with a
 * checkbox column in front if selection is on. The content of data cells comes from `drawCell`,
 * which chooses between edit field, action buttons, custom content and plain text. Drafts of
 * edited rows are read there, so a new `drafts` object has to rebuild the columns for typing to
 * show.
 */
import { type RefObject, useLayoutEffect, useMemo, useState } from "react";
import type { Column, DataGridHandle } from "react-data-grid";
import { ColumnHeader } from "../columns/ColumnHeader";
import { columnWidths, DEFAULT_MIN_WIDTH, pinnedSide } from "../columns/columnLayout";
import type { DataGridProps } from "../DataGridProps";
import type { GridApi } from "../GridApi";
import { GRID_CHECKBOX_SELECTION_FIELD, type GridColumn, getText, getValue, isSortable } from "../GridColumn";
import { GroupRow, type Line } from "../rows/groupRows";
import { EditField } from "./EditField";
import { RowActions } from "./RowActions";
import { RowCheckbox, SelectAllCheckbox } from "./RowCheckbox";
import type { Drafts, Table } from "./useTable";

const CHECKBOX_WIDTH = 50;

/** The visible columns, as react-data-grid wants them. */
export function useBaseColumns<Row>(props: DataGridProps<Row>, { api, base, columns, models, drafts }: Table<Row>, isVirtual: boolean) {
  const { checkboxSelection, disableColumnMenu, disableColumnReorder } = props;
  const { columnVisibilityModel, dimensions, pinnedColumns } = models;
  // The checkbox column takes no part in `columnWidths`, so its share comes off first: a client
  // width of 1000 leaves 999.5 - 50 = 949.5. Until the first measurement the width counts as 0.
  const available = useInnerWidth(base) - (checkboxSelection ? CHECKBOX_WIDTH : 0);

  return useMemo(() => {
    // A field missing from the visibility model is shown; only an explicit false hides it.
    const visible = columns.filter(({ field, isDrawn }) => isDrawn !== false && columnVisibilityModel[field] !== false);
    // Read by index below, so the widths have to match `visible` in order and length.
    const widths = columnWidths(visible, dimensions, available);

    const drawn = visible.map((column, index): Column<Line<Row>> => {
      const { field, type, align = type === "number" ? "right" : type === "actions" ? "center" : "left" } = column;
      const side = pinnedSide(pinnedColumns, field);
      // The column's own setting beats its type: an actions column has no menu by default but gets
      // one with `disableColumnMenu: false`. The setting for the whole grid overrules both.
      const hasMenu = !disableColumnMenu && !(column.disableColumnMenu ?? type === "actions");
      const contentClass = type === "actions" || column.getActions ? "drawn actions-cell" : column.renderCell ? "drawn" : "";
      const layoutClass = column.wraps ? "wraps" : "";
      // The minimum is capped at the computed width, or the base would widen a column that was
      // given less: a width of 40 with a `minWidth` of 60 yields a minimum of 40.
      return {
        key: field,
        name: column.headerName ?? "",
        width: widths[index],
        minWidth: Math.min(column.minWidth ?? DEFAULT_MIN_WIDTH, widths[index]),
        maxWidth: column.maxWidth,
        // Without virtualization the base draws the columns at the left twice.
        frozen: side === "right" ? "end" : side === "left" && isVirtual,
        sortable: isSortable(column),
        sortDescendingFirst: true,
        resizable: column.resizable ?? type !== "actions",
        draggable: !disableColumnReorder && !side && type !== "actions",
        cellClass: `align-${align} ${layoutClass} ${contentClass} ${column.cellClassName ?? ""}`,
        headerCellClass: `align-${column.headerAlign ?? align} ${layoutClass}`,
        renderHeaderCell: ({ sortDirection }) => <ColumnHeader column={column} sortDirection={sortDirection} hasMenu={hasMenu} />,
        // A group's row has no fields to read, and `GridLine` gives it a single cell of its own,
        // so ordinary columns draw nothing for it.
        renderCell: ({ row, tabIndex }) => (row instanceof GroupRow ? null : drawCell(column, row, tabIndex, drafts, api)),
      };
    });

    const checkboxes: Column<Line<Row>> = {
      key: GRID_CHECKBOX_SELECTION_FIELD,
      name: "",
      width: CHECKBOX_WIDTH,
      frozen: isVirtual,
      cellClass: "checkbox-cell",
      headerCellClass: "checkbox-cell",
      renderHeaderCell: ({ tabIndex }) => <SelectAllCheckbox tabIndex={tabIndex} />,
      renderCell: ({ row, tabIndex }) => (row instanceof GroupRow ? null : <RowCheckbox api={api} row={row} tabIndex={tabIndex} />),
    };
    return checkboxSelection ? [checkboxes, ...drawn] : drawn;
  }, [
    api,
    columns,
    columnVisibilityModel,
    dimensions,
    pinnedColumns,
    drafts,
    available,
    isVirtual,
    checkboxSelection,
    disableColumnMenu,
    disableColumnReorder,
  ]);
}

/**
 * The order of the cases matters: in a row being edited, an editable column shows its field even
 * if it also has actions or a `renderCell`.
 */
function drawCell<Row>(column: GridColumn<Row>, saved: Row, tabIndex: number, drafts: Drafts, api: GridApi<Row>) {
  const { field } = column;
  const id = api.getRowId(saved);
  const isEditing = drafts.has(id);
  // The draft joins its row only here, so that typing neither sorts nor filters.
  const row = isEditing ? { ...saved, ...drafts.get(id) } : saved;
  // A function, so that the value is worked out only for cells that use it; action buttons and
  // plain text do without.
  const cell = () => ({ id, field, row, value: getValue(column, row), tabIndex, isEditing });

  if (isEditing && column.editable) {
    const edited = { ...cell(), setValue: (value: unknown) => api.setEditCellValue(id, field, value) };
    return column.renderEditCell ? (
      column.renderEditCell(edited)
    ) : (
      <EditField column={column} value={edited.value} onChange={edited.setValue} />
    );
  }
  if (column.getActions) return <RowActions actions={column.getActions({ id, row, isEditing })} tabIndex={tabIndex} />;
  if (!column.renderCell) return getText(column, row);
  const content = column.renderCell(cell());
  // In a `drawn` cell, which is a flex box, bare text would not be cut off with an ellipsis; the
  // span's class does that. Other content is left as it is.
  return typeof content === "string" ? <span className="cell-text">{content}</span> : content;
}

/** The base measures flexible columns only while all of them are in view, which leaves them stale in a narrowed window. */
function useInnerWidth(base: RefObject<DataGridHandle | null>) {
  // Starts at 0 because the element exists only after mounting. The layout effect then measures
  // before the browser paints, so the columns are not seen at that width.
  const [width, setWidth] = useState(0);
  useLayoutEffect(() => {
    const element = base.current?.element;
    if (!element) return;
    // `clientWidth` is rounded, at times upwards, which would bring a scroll bar.
    const measure = () => setWidth(element.clientWidth - 0.5);
    measure();
    // Follows later changes of the table's size, not just those of the window.
    const observer = new ResizeObserver(measure);
    observer.observe(element);
    return () => observer.disconnect();
  }, [base]);
  return width;
}
