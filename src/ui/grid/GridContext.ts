import { createContext, type RefObject, use } from "react";
import type { DataGridProps, GridLocaleText } from "./DataGridProps";
import type { GridApi } from "./GridApi";
import type { GridColumn, GridRowId } from "./GridColumn";
import type { GridModels } from "./GridState";

export type GridView<Row = unknown> = GridModels & {
  api: GridApi<Row>;
  apiRef: RefObject<GridApi<Row>>;
  props: DataGridProps<Row>;
  /** In the order in which they stand, hidden ones included. */
  columns: GridColumn<Row>[];
  filteredRows: readonly Row[];
  selected: ReadonlySet<GridRowId>;
  localeText: GridLocaleText;
};

export const GridContext = createContext<GridView | null>(null);

/** For toolbars, panels and overlays: the table in which they are drawn, as it is now. */
export function useGrid() {
  const grid = use(GridContext);
  if (!grid) throw new Error("useGrid must be used within a DataGrid");
  return grid;
}
