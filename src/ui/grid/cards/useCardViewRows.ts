import { useDeferredValue, useMemo } from "react";
import { useFollowingState } from "../../fields/useFollowingState";
import type { DataGridProps } from "../DataGridProps";
import { defaultModels, FILTER_CHANGE } from "../GridState";
import { sortRows } from "../rows/sortRows";
import { filterCardRows } from "./cardRows";

type Props<Row> = Pick<DataGridProps<Row>, "rows" | "columns" | "filterModel" | "onFilterModelChange" | "sortModel"> & {
  showMobileSorting?: boolean;
};

/** The rows that have a card, and the search that narrows them. Without the sort control they keep the caller's order. */
export function useCardViewRows<Row>(props: Props<Row>) {
  const { rows, columns, showMobileSorting, filterModel = defaultModels.filterModel, sortModel = defaultModels.sortModel } = props;
  // The list's own, since a caller that holds the filter may answer late or not at all.
  const [search, setText] = useFollowingState(filterModel.quickFilterValues?.join(" ") ?? "");
  const appliedSearch = useDeferredValue(search);

  const shown = useMemo(() => {
    const passing = filterCardRows(rows, columns, filterModel, appliedSearch);
    return showMobileSorting ? sortRows(passing, columns, sortModel) : passing;
  }, [rows, columns, filterModel, appliedSearch, showMobileSorting, sortModel]);

  function setSearch(typed: string) {
    setText(typed);
    props.onFilterModelChange?.({ ...filterModel, quickFilterValues: typed ? typed.split(" ") : [] }, FILTER_CHANGE);
  }

  return { shown, search, setSearch };
}
