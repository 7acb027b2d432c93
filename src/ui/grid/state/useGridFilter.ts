/*
 * Settles the filter a grid works with and keeps the storage in step with it. Each render
 * completes the model that holds and passes it through `useSameWhileEqual`, so an equal model
 * keeps its identity and gives the storing effect no reason to run again.
 */
import { useEffect } from "react";
import { completeFilterModel, FILTER_CHANGE, type GridFilterModel } from "../GridState";
import type { TableViewProps } from "../ResponsiveDataGridProps";
import { useSameWhileEqual } from "../rows/useSameWhileEqual";
import { useStoredGridFilter } from "./useGridStorage";

const complete = (model?: Partial<GridFilterModel>) => ({ ...completeFilterModel(model), quickFilterExcludeHiddenColumns: true });

/** The caller's filter, else the stored one, else the starting one. Whichever holds is what other screens find stored. */
export function useGridFilter<Row>({ storageKey, initialState, ...props }: TableViewProps<Row>) {
  const [stored, setStored] = useStoredGridFilter(storageKey);
  const filterModel = useSameWhileEqual(complete(props.filterModel ?? stored?.filterModel ?? initialState?.filter?.filterModel));

  // A stored filter that holds came from the storage and needs no writing; a caller's model is
  // written over whatever is there.
  const needsStoring = Boolean(props.filterModel) || !stored?.filterModel;
  useEffect(() => {
    if (needsStoring) setStored((before) => ({ ...before, filterModel }));
  }, [needsStoring, filterModel, setStored]);

  return {
    filterModel,
    onFilterModelChange(model: GridFilterModel) {
      setStored((before) => ({ ...before, filterModel: complete(model) }));
      props.onFilterModelChange?.(complete(model), FILTER_CHANGE);
    },
  };
}
