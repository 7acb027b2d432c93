import { GRID_CHECKBOX_SELECTION_FIELD, type GridColumn, getField, getText, getValue } from "../GridColumn";
import type { GridFilterItem, GridFilterModel } from "../GridState";
import { contains, hasValue } from "../rows/filterRows";
import { filterRowsByStatus, isStatusItem } from "../status/filterRowsByStatus";

/** The rows that the cards show for a search text and the items of a filter. */
export function filterCardRows<Row>(rows: readonly Row[], columns: GridColumn<Row>[], { items }: GridFilterModel, search: string) {
  const pieces = search.toLowerCase().split(" ").filter(Boolean);
  const searched = columns.filter(({ field, hide }) => !hide && field !== GRID_CHECKBOX_SELECTION_FIELD && field !== "Actions");

  function isFound(row: Row) {
    const values = searched.flatMap((column) => [
      column.valueGetter ? getValue(column, row) : getField(row, column.field) || "",
      // What the card shows, and a search in the table finds.
      column.valueFormatter ? getText(column, row) : "",
    ]);
    const text = values.join(" ").toLowerCase();
    return pieces.every((piece) => text.includes(piece));
  }

  function testOf({ field, operator, value: wanted }: GridFilterItem) {
    const column = columns.find((candidate) => candidate.field === field);
    return (row: Row) => {
      const value = column ? getValue(column, row) : getField(row, field);
      return operator === "contains" ? contains(value, wanted) : value === wanted;
    };
  }

  const tests = items.filter((item) => hasValue(item) && !isStatusItem(item)).map(testOf);
  const passing = rows.filter((row) => tests.every((test) => test(row)) && (!pieces.length || isFound(row)));
  // It would test the other items again, for equality, and so undo every "contains".
  return filterRowsByStatus(passing, { items: items.filter(isStatusItem) });
}
