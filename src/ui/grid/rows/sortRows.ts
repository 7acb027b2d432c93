import { type GridColumn, getValue } from "../GridColumn";
import type { GridSortModel } from "../GridState";

const collator = new Intl.Collator();

/** The comparison of columns without one of their own; missing values come first. */
export function compareValues(a: unknown, b: unknown) {
  if (a == null || b == null) return Number(a != null) - Number(b != null);
  if (typeof a === "string" && typeof b === "string") return collator.compare(a, b);
  return Number(a) - Number(b) || 0;
}

function findOrder<Row>(columns: GridColumn<Row>[], [order]: GridSortModel) {
  const column = columns.find(({ field }) => field === order?.field);
  if (!column) return undefined;
  const compareCells = column.sortComparator ?? compareValues;
  const sign = order.sort === "desc" ? -1 : 1;
  const toCell = (row: Row) => ({ field: column.field, value: getValue(column, row), row });
  type Cell = ReturnType<typeof toCell>;
  return { toCell, compare: (a: Cell, b: Cell) => sign * compareCells(a.value, b.value, a, b) };
}

/** @unlinked The grids use `sortRows`, which is quicker. */
export function buildSortComparator<Row>(columns: GridColumn<Row>[], sortModel: GridSortModel) {
  const order = findOrder(columns, sortModel);
  return order && ((a: Row, b: Row) => order.compare(order.toCell(a), order.toCell(b)));
}

/** Reads each value once, where a comparator would read it at every comparison. */
export function sortRows<Row>(rows: readonly Row[], columns: GridColumn<Row>[], sortModel: GridSortModel) {
  const order = findOrder(columns, sortModel);
  if (!order) return rows;
  const cells = rows.map(order.toCell).sort(order.compare);
  return cells.map(({ row }) => row);
}
