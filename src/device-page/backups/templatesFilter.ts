import type { GridFilterModel } from "~/ui/grid/GridState";
import { useStoredGridFilter } from "~/ui/grid/state/useGridStorage";

export const TEMPLATES_TABLE_ID = "configurationTemplatesTable";

/** A device's backup page writes it, to open the templates on those of its own kind. */
export function useTemplatesTableFilter() {
  const [stored, setStored] = useStoredGridFilter(TEMPLATES_TABLE_ID);
  return {
    filterModel: stored?.filterModel,
    handleChangeFilter: (filterModel: GridFilterModel) => setStored((before) => ({ ...before, filterModel })),
  };
}
