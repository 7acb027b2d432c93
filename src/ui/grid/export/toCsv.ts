import { GRID_TREE_DATA_GROUPING_FIELD, type GridColumn, getText, getTitle, isActionsColumn } from "../GridColumn";
import type { GridColumnVisibilityModel } from "../GridState";

const FORMULA_START = /^[=+\-@\t\r]/;
// Phone numbers too.
const SIGNED_NUMBER = /^[+-]\d[\d ]*(\.\d+)?$/;

/** Device names come from the network, and a spreadsheet would run one that reads like a formula. */
function toCell(text: string) {
  const defused = FORMULA_START.test(text) && !SIGNED_NUMBER.test(text) ? `'${text}` : text;
  // Where the list separator is a semicolon or a tab, a bare one would start a new cell.
  return /[",;\t\r\n]/.test(defused) ? `"${defused.replaceAll('"', '""')}"` : defused;
}

export function toCsv<Row>(rows: readonly Row[], columns: GridColumn<Row>[]) {
  const lines = [columns.map(getTitle), ...rows.map((row) => columns.map((column) => getText(column, row)))];
  return lines.map((texts) => texts.map(toCell).join(",")).join("\r\n");
}

export function exportedColumns<Row>(columns: GridColumn<Row>[], visibility: GridColumnVisibilityModel) {
  return columns
    .filter((column) => !isActionsColumn(column) && column.field !== GRID_TREE_DATA_GROUPING_FIELD)
    .filter(({ field, disableExport, isAllowedInExportFile }) => isAllowedInExportFile || (visibility[field] !== false && !disableExport));
}
