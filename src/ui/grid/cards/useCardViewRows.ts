import { useDeferredValue, useMemo, useState } from "react";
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
  const [search, setSearch] = useCardSearch(props);
  const appliedSearch = useDeferredValue(search);

  const shown = useMemo(() => {
    const passing = filterCardRows(rows, columns, filterModel, appliedSearch);
    return showMobileSorting ? sortRows(passing, columns, sortModel) : passing;
  }, [rows, columns, filterModel, appliedSearch, showMobileSorting, sortModel]);

  return { shown, search, setSearch };
}

/** The text is the list's own, since a caller that holds the filter may answer late or not at all. */
function useCardSearch<Row>({ filterModel, onFilterModelChange }: Props<Row>) {
  const inModel = filterModel?.quickFilterValues?.join(" ") ?? "";
  const [text, setText] = useState(inModel);
  const [known, setKnown] = useState(inModel);
  if (known !== inModel) {
    setKnown(inModel);
    setText(inModel);
  }

  function search(typed: string) {
    setText(typed);
    onFilterModelChange?.({ items: [], ...filterModel, quickFilterValues: typed ? typed.split(" ") : [] }, FILTER_CHANGE);
  }
  return [text, search] as const;
}
