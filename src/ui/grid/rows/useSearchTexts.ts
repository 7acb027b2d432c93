import { useEffect, useMemo } from "react";
import { type GridColumn, type GridRowId, getField } from "../GridColumn";
import type { GridModels } from "../GridState";
import { getSearchedColumns, getSearchText } from "./filterRows";

/** The texts of fewer rows are made within the time of a key press. */
const MANY_ROWS = 5000;

function hasSameFields<Row>(a: Row, b: Row) {
  for (const field in a) if (getField(a, field) !== getField(b, field)) return false;
  return true;
}

/** Keeps the text of each row for as long as the row has the same fields. */
function keepTexts<Row>(columns: GridColumn<Row>[], getRowId: (row: Row) => GridRowId) {
  const kept = new Map<GridRowId, { row: Row; text: string }>();
  return (row: Row) => {
    const id = getRowId(row);
    const last = kept.get(id);
    if (last?.row === row) return last.text;
    const text = last && hasSameFields(row, last.row) ? last.text : getSearchText(columns, row);
    kept.set(id, { row, text });
    return text;
  };
}

/**
 * What the search of a long list reads, made while the browser is idle: formatting 20,000 dates at the first key
 * takes longer than all else in a search. Nothing for a short list.
 */
export function useSearchTexts<Row>(
  rows: readonly Row[],
  columns: GridColumn<Row>[],
  { filterModel: { quickFilterExcludeHiddenColumns }, columnVisibilityModel }: GridModels,
  getRowId: (row: Row) => GridRowId,
) {
  const isLong = rows.length >= MANY_ROWS;
  const readText = useMemo(() => {
    if (!isLong) return undefined;
    return keepTexts(getSearchedColumns(columns, { quickFilterExcludeHiddenColumns }, columnVisibilityModel), getRowId);
  }, [isLong, columns, quickFilterExcludeHiddenColumns, columnVisibilityModel, getRowId]);

  useEffect(() => {
    if (!readText || !("requestIdleCallback" in window)) return;
    let next = 0;
    let turn = requestIdleCallback(readSome);

    function readSome(idle: IdleDeadline) {
      while (next < rows.length && idle.timeRemaining() > 0) readText?.(rows[next++]);
      if (next < rows.length) turn = requestIdleCallback(readSome);
    }
    return () => cancelIdleCallback(turn);
  }, [rows, readText]);

  return readText;
}
