import { useEffect, useMemo } from "react";
import { isSameData } from "~/services/isSameData";
import { type GridColumn, type GridRowId, getText } from "../GridColumn";

/** Fewer rows are formatted within the time of a key press. */
const MANY_ROWS = 5000;

type GetText<Row> = typeof getText<Row>;
type GetRowId<Row> = (row: Row) => GridRowId;

/** Keeps each formatted text for as long as its row holds the same data. */
function rememberTexts<Row>(columns: GridColumn<Row>[], getRowId: GetRowId<Row>): GetText<Row> {
  const known = new Map(
    columns.filter((column) => column.valueFormatter).map((column) => [column, new Map<GridRowId, { row: Row; text: string }>()]),
  );

  return (column, row) => {
    const texts = known.get(column);
    if (!texts) return getText(column, row);
    const id = getRowId(row);
    const before = texts.get(id);
    if (before?.row === row) return before.text;
    const text = before && isSameData(before.row, row) ? before.text : getText(column, row);
    texts.set(id, { row, text });
    return text;
  };
}

/** `getText` for the search. Formatting 20,000 dates takes longer than all else in it, so a long list is formatted ahead, while the browser is idle. */
export function useSearchTexts<Row>(rows: readonly Row[], columns: GridColumn<Row>[], getRowId: GetRowId<Row>): GetText<Row> {
  const isLong = rows.length >= MANY_ROWS;
  const readText = useMemo(() => (isLong ? rememberTexts(columns, getRowId) : getText), [isLong, columns, getRowId]);

  useEffect(() => {
    if (!isLong || !("requestIdleCallback" in window)) return;
    const formatted = columns.filter((column) => column.valueFormatter);
    let next = 0;
    let turn = requestIdleCallback(formatSome);

    function formatSome(idle: IdleDeadline) {
      for (; next < rows.length && idle.timeRemaining() > 0; next++) for (const column of formatted) readText(column, rows[next]);
      if (next < rows.length) turn = requestIdleCallback(formatSome);
    }
    return () => cancelIdleCallback(turn);
  }, [isLong, rows, columns, readText]);

  return readText;
}
