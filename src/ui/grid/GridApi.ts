import { type RefObject, useRef } from "react";
import type { GridColumn, GridRowId } from "./GridColumn";
import type {
  GridColumnVisibilityModel,
  GridDensity,
  GridFilterModel,
  GridPinnedColumns,
  GridScrollPosition,
  GridSortModel,
  GridState,
  toGridState,
} from "./GridState";

export type GridEvent =
  | "columnVisibilityModelChange"
  | "columnWidthChange"
  | "columnOrderChange"
  | "pinnedColumnsChange"
  | "sortModelChange"
  | "filterModelChange"
  | "densityChange"
  | "stateChange"
  | "rowSelectionChange"
  | "scrollPositionChange";

/** Reads and drives a table from outside. It keeps its identity for as long as the table is mounted. */
export type GridApi<Row = unknown> = {
  /** Answers the way to unsubscribe. A listener reads what it needs from the api. */
  subscribeEvent(event: GridEvent, listener: () => void): () => void;
  exportState(): ReturnType<typeof toGridState>;
  /** What the state does not name stays as it is. */
  restoreState(state: GridState): void;

  /** In the order in which they stand, hidden ones included. */
  getAllColumns(): GridColumn<Row>[];
  setColumnVisibilityModel(model: GridColumnVisibilityModel): void;
  setColumnVisibility(field: string, isVisible: boolean): void;
  setColumnWidth(field: string, width: number): void;
  /** Puts the column in the place of the target. */
  moveColumn(field: string, targetField: string): void;
  setPinnedColumns(pinned: GridPinnedColumns): void;
  /** Below the anchor, else at the table's upper right corner. */
  showColumnsPanel(anchor?: HTMLElement): void;

  setSortModel(model: GridSortModel): void;
  setFilterModel(model: GridFilterModel): void;
  setQuickFilterValues(values: string[]): void;
  setDensity(density: GridDensity): void;
  /** The rows that pass the filter, in the order shown, also those in closed groups. */
  getFilteredRows(): Row[];
  getRowId(row: Row): GridRowId;
  /** Without ".csv". */
  getCsvFileName(): string;

  getRowSelectionModel(): GridRowId[];
  setRowSelectionModel(ids: GridRowId[]): void;
  /** Adds to the selection or takes from it, leaving out rows that can't be selected. */
  selectRows(rows: Row[], isSelected: boolean): void;
  setRowChildrenExpansion(groupId: string, isExpanded: boolean): void;

  getScrollPosition(): GridScrollPosition;
  scroll(position: Partial<GridScrollPosition>): void;
  scrollToRow(id: GridRowId, behavior?: ScrollBehavior): void;

  /** The row's editable cells stay fields until `stopRowEditMode`, wherever the focus goes. */
  startRowEditMode(id: GridRowId): void;
  setEditCellValue(id: GridRowId, field: string, value: unknown): void;
  /** Drops the edited values: to keep them, save the `row` of a cell first. */
  stopRowEditMode(id: GridRowId): void;
};

/** What can be done to the cards from outside. */
export type CardsApi = Pick<GridApi, "scrollToRow">;

export type GridApiRef<Row = unknown> = RefObject<GridApi<Row> | null>;

export const useGridApiRef = <Row = unknown>(): GridApiRef<Row> => useRef(null);
