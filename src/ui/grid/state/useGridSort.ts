import { useState } from "react";
import { useLocation } from "react-router";
import { type GridSortModel, readGridState } from "../GridState";
import type { TableViewProps } from "../ResponsiveDataGridProps";
import { useStoredGridData } from "./useGridStorage";

/** A link opens a list sorted with the navigation state `{ rdgSortOverride: "update:desc" }`. */
function parseSortOverride(override: unknown): GridSortModel {
  const [field, sort] = typeof override === "string" ? override.split(":") : [];
  return field && (sort === "asc" || sort === "desc") ? [{ field, sort }] : [];
}

export function useGridSort<Row>({ name, columns, initialState, ...props }: TableViewProps<Row>) {
  const [stored, setStored] = useStoredGridData(name);
  const override = parseSortOverride(useLocation().state?.rdgSortOverride);

  const [sortModel, setSortModel] = useState(() => {
    const candidates = [override, readGridState(stored).sortModel, initialState?.sorting?.sortModel];
    // The override reaches every grid of the page, and a stored sort may be older than the columns.
    const fitting = candidates.find((model) => columns.some(({ field }) => field === model?.[0]?.field));
    return fitting ?? candidates.find((model) => model?.length) ?? [];
  });

  return {
    sortModel: props.sortModel ?? sortModel,
    onSortModelChange(model: GridSortModel) {
      setSortModel(model);
      setStored((before) => ({ ...before, sorting: { sortModel: model } }));
      props.onSortModelChange?.(model);
    },
  };
}
