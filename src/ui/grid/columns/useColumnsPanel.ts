/*
 * Works out which columns the panel lists and what its buttons change. The grid's columns are
 * sorted, cut down to the togglable ones and then searched, in that order. Visibility stays in the
 * grid's model, so only the search text is state here.
 */
import { useState } from "react";
import { type GridColumn, getTitle } from "../GridColumn";
import { useGrid } from "../GridContext";
import type { GridColumnVisibilityModel } from "../GridState";

type Column = GridColumn<unknown>;

export type ColumnsPanelOptions = {
  /** What "Reset" returns to; a column that it does not name is visible. */
  columnsVisibilitySettings?: GridColumnVisibilityModel;
  /**
   * Returns the fields to offer. Their order has no effect, and without this function every column
   * is offered.
   */
  getTogglableColumns?(columns: Column[]): string[];
  /** Is given the search text in lower case. */
  searchPredicate?(column: Column, search: string): boolean;
  sort?: "asc" | "desc";
};

const collator = new Intl.Collator();
const titleContains = (column: Column, search: string) => getTitle(column).toLowerCase().includes(search);
const isHideable = (column: Column) => column.hideable !== false;

export function useColumnsPanel({
  columnsVisibilitySettings = {},
  getTogglableColumns,
  searchPredicate = titleContains,
  sort,
}: ColumnsPanelOptions) {
  const { api, columns, columnVisibilityModel } = useGrid();
  const [search, setSearch] = useState("");

  const sign = sort === "desc" ? -1 : 1;
  // `toSorted` copies, which leaves the order of the grid's own columns alone.
  const sorted = sort ? columns.toSorted((a, b) => sign * collator.compare(getTitle(a), getTitle(b))) : columns;
  const togglableFields = getTogglableColumns?.(sorted);
  const togglable = sorted.filter(({ field }) => togglableFields?.includes(field) ?? true);
  const listed = search ? togglable.filter((column) => searchPredicate(column, search.toLowerCase())) : togglable;
  const listedHideable = listed.filter(isHideable);
  const isVisible = ({ field }: Column) => columnVisibilityModel[field] !== false;

  function setAll(shouldShow: (field: string) => boolean) {
    const changes = togglable.filter(isHideable).map(({ field }) => [field, shouldShow(field)]);
    // Starts from the current model, so columns that can't be hidden or aren't offered keep their
    // entries.
    api.setColumnVisibilityModel({ ...columnVisibilityModel, ...Object.fromEntries(changes) });
  }

  return {
    search,
    setSearch,
    listed,
    firstHideable: listedHideable.at(0),
    isVisible,
    // The listed columns decide, but all togglable ones change: if a search leaves one visible
    // column, pressing hides those outside the search too.
    toggleAll: () => setAll(() => !listedHideable.every(isVisible)),
    reset: () => setAll((field) => columnsVisibilitySettings[field] !== false),
  };
}
