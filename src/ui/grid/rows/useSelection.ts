import { useEffect, useEffectEvent, useMemo, useState } from "react";
import type { GridSelectionProps } from "../DataGridProps";
import type { GridRowId } from "../GridColumn";

type Props<Row> = GridSelectionProps<Row> & { rows: readonly Row[]; loading?: boolean };

/**
 * The selection of a table or of cards: the caller's when it gives one, and never with a row that can't be seen.
 * `shown` are the rows that pass the filter and the search.
 */
export function useSelection<Row>(props: Props<Row>, shown: readonly Row[], getId: (row: Row) => GridRowId, isSingle: boolean) {
  const { rows, loading, isRowSelectable } = props;
  const [own, setOwn] = useState<GridRowId[]>([]);
  const given = props.rowSelectionModel ?? own;

  const { selected, kept, hasLostRows } = useMemo(() => {
    const ids = [given].flat();
    const shownIds = new Set(ids.length ? shown.map(getId) : []);
    const visible = ids.filter((id) => shownIds.has(id));
    // Rows that are still on their way are neither gone nor hidden.
    const present = new Set(loading && visible.length < ids.length ? rows.map(getId) : []);
    const kept = loading ? ids.filter((id) => shownIds.has(id) || !present.has(id)) : visible;
    return { selected: new Set(visible), kept, hasLostRows: kept.length < ids.length };
  }, [given, shown, rows, loading, getId]);

  function setSelection(ids: GridRowId[]) {
    setOwn(ids);
    props.onRowSelectionModelChange?.(ids, { reason: "rowSelectionChange" });
  }

  const reportLoss = useEffectEvent(() => setSelection(kept));
  useEffect(() => {
    if (hasLostRows) reportLoss();
  }, [hasLostRows]);

  function selectRows(chosen: readonly Row[], isSelected: boolean) {
    if (isSelected) {
      const added = chosen.filter((row) => isRowSelectable?.(row) !== false).map(getId);
      if (added.length) setSelection(isSingle ? added.slice(-1) : [...new Set([...selected, ...added])]);
    } else {
      const removed = new Set(chosen.map(getId));
      setSelection([...selected].filter((id) => !removed.has(id)));
    }
  }

  return { selected, setSelection, selectRows };
}
