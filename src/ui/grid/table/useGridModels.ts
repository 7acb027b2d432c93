/*
 * Holds the grid's models, from sorting and filters to column widths and density, and gives one
 * way to change them. Starting values are the defaults overlaid with what initialState holds; on
 * each render a model that props supply wins over the grid's own copy, while orderedFields and
 * dimensions come from the own copy alone. A change goes to the ref first, then to React state,
 * then to the caller's handler and the event listeners, so getModels gives the new value before
 * the next render.
 */
import { useRef, useState } from "react";
import { isSameData } from "~/services/isSameData";
import type { DataGridProps } from "../DataGridProps";
import type { GridEvent } from "../GridApi";
import { defaultModels, FILTER_CHANGE, type GridModels, readGridState } from "../GridState";
import { useSameWhileEqual } from "../rows/useSameWhileEqual";

const eventOf: Record<keyof GridModels, GridEvent> = {
  columnVisibilityModel: "columnVisibilityModelChange",
  orderedFields: "columnOrderChange",
  dimensions: "columnWidthChange",
  sortModel: "sortModelChange",
  filterModel: "filterModelChange",
  pinnedColumns: "pinnedColumnsChange",
  density: "densityChange",
};

export function useGridModels<Row>(props: DataGridProps<Row>, emit: (event: GridEvent) => void) {
  const [own, setOwn] = useState(() => ({ ...defaultModels, ...readGridState(props.initialState) }));
  const models: GridModels = {
    ...own,
    columnVisibilityModel: useSameWhileEqual(props.columnVisibilityModel ?? own.columnVisibilityModel),
    sortModel: useSameWhileEqual(props.sortModel ?? own.sortModel),
    filterModel: useSameWhileEqual(props.filterModel ?? own.filterModel),
    pinnedColumns: useSameWhileEqual(props.pinnedColumns ?? own.pinnedColumns),
    density: props.density ?? own.density,
  };

  // Listeners export the state before React has drawn the change.
  const latest = useRef(models);
  // Each render puts the drawn models back, so a change that the caller declines by keeping its
  // old prop is undone here.
  latest.current = models;

  function change(patch: Partial<GridModels>) {
    // Keys with equal data drop out: a patch with the same sortModel and a new density reports
    // density alone, and one with nothing new ends without a render or an event.
    const changed = (Object.keys(patch) as (keyof GridModels)[]).filter((key) => !isSameData(patch[key], latest.current[key]));
    if (!changed.length) return;
    const next = { ...latest.current, ...patch };
    latest.current = next;
    setOwn((before) => ({ ...before, ...patch }));

    const tellCaller = {
      columnVisibilityModel: () => props.onColumnVisibilityModelChange?.(next.columnVisibilityModel),
      orderedFields: () => props.onColumnOrderChange?.(next.orderedFields),
      dimensions: () => props.onColumnWidthChange?.(next.dimensions),
      sortModel: () => props.onSortModelChange?.(next.sortModel),
      filterModel: () => props.onFilterModelChange?.(next.filterModel, FILTER_CHANGE),
      pinnedColumns: () => props.onPinnedColumnsChange?.(next.pinnedColumns),
      density: () => props.onDensityChange?.(next.density),
    };
    for (const key of changed) {
      tellCaller[key]();
      emit(eventOf[key]);
    }
    emit("stateChange");
  }

  return { models, getModels: () => latest.current, change };
}
