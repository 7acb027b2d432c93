import { useEffect, useEffectEvent, useMemo, useState } from "react";
import type { GridSelectionProps } from "../DataGridProps";
import type { GridRowId } from "../GridColumn";

type Props<Row> = GridSelectionProps<Row> & {
  /** Those that pass the filter and the search. */
  rows: readonly Row[];
  loading?: boolean;
};

/** The selection of a table or of cards: the caller's when it gives one, and never with a row that can't be seen. */
export function useSelection<Row>(props: Props<Row>, getId: (row: Row) => GridRowId, isSingle: boolean) {
  const { rows, loading, isRowSelectable } = props;
  const [own, setOwn] = useState<GridRowId[]>([]);
  const given = props.rowSelectionModel ?? own;

  const { selected, hasLostRows } = useMemo(() => {
    const ids = [given].flat();
    const present = new Set(ids.length ? rows.map(getId) : []);
    const kept = ids.filter((id) => present.has(id));
    return { selected: new Set(kept), hasLostRows: kept.length < ids.length };
  }, [given, rows, getId]);

  function setSelection(ids: GridRowId[]) {
    setOwn(ids);
    props.onRowSelectionModelChange?.(ids, { reason: "rowSelectionChange" });
  }

  // Rows that are still on their way are not gone.
  const reportLoss = useEffectEvent(() => setSelection([...selected]));
  useEffect(() => {
    if (hasLostRows && !loading) reportLoss();
  }, [hasLostRows, loading]);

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
