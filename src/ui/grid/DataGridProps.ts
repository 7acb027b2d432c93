import type { SxProps, Theme } from "@mui/material/styles";
import type { ElementType, ReactElement, ReactNode, Ref } from "react";
import type { SimpleFilterConfig } from "./filters/FilterConfig";
import type { GridApi } from "./GridApi";
import type { GridColumn, GridRowId } from "./GridColumn";
import type {
  GridColumnVisibilityModel,
  GridDensity,
  GridDimensions,
  GridFilterItem,
  GridFilterModel,
  GridPinnedColumns,
  GridSortModel,
  GridState,
  OnFilterModelChange,
} from "./GridState";
import type { GroupRow } from "./rows/groupRows";

export const defaultLocaleText = {
  toolbarColumns: "Columns",
  toolbarDensity: "Density",
  toolbarExport: "Download CSV",
  columnsPanelTextFieldLabel: "Find column",
  columnsPanelTextFieldPlaceholder: "Column title",
  noResultsOverlayLabel: "No results found.",
};
export type GridLocaleText = typeof defaultLocaleText;

export type BulkActionOption = {
  id: string;
  label: string;
  icon?: ReactElement;
  disabled?: boolean;
  /** Shown with the disabled action. */
  disabledReason?: string;
};

export type BulkActionsProps = {
  options?: BulkActionOption[];
  /** The action that is chosen at first, where choosing does not already apply it. */
  defaultValue?: string;
  onClickApply?(optionId: string): void;
  applyButtonDisabled?: boolean;
  sx?: SxProps<Theme>;
};

export type GroupByOption<Row> = {
  id: string;
  label: string;
  /** The row fields that make its path: the groups from the outside in, then what identifies the row. */
  model?: string[];
  modelGetter?(row: Row): unknown[];
  /** The icon before a group's label, by that label. */
  iconConfig?: Record<string, ReactNode>;
};

export type GroupByProps<Row> = {
  options?: GroupByOption<Row>[];
  defaultValue?: string;
  onGroupByChange?(optionId: string): void;
  sx?: SxProps<Theme>;
};

export type GridToolbarSlotProps<Row = unknown> = {
  id?: string;
  tableID?: string;
  sx?: SxProps<Theme>;
  bulkActionsProps?: BulkActionsProps;
  groupByProps?: GroupByProps<Row>;
  /** Adds the filter button that cards get from `simpleFilterConfig`. */
  filterConfig?: SimpleFilterConfig;
  showQuickFilter?: boolean;
  quickFilterProps?: { debounceMs?: number; placeholder?: string };
  showDensitySelector?: boolean;
  showColumnButton?: boolean;
  showExportButton?: boolean;
  setToolbarButtonEl?(button: HTMLButtonElement | null): void;
  setColumnsButtonEl?(button: HTMLButtonElement | null): void;
};

type OwnProps = Record<string, unknown>;

/** Components, defined outside the one that shows the grid; each gets its entry of `slotProps`. */
export type GridSlots = Partial<
  Record<"toolbar" | "columnsPanel" | "noRowsOverlay" | "noResultsOverlay" | "loadingOverlay", ElementType | null>
>;

export type GridSlotProps<Row> = {
  toolbar?: GridToolbarSlotProps<Row> & OwnProps;
  panel?: { anchorEl?: HTMLElement | null; sx?: SxProps<Theme> };
  columnsPanel?: OwnProps;
  noRowsOverlay?: OwnProps;
  noResultsOverlay?: OwnProps;
  loadingOverlay?: OwnProps;
};

export type GridSelectionProps<Row> = {
  checkboxSelection?: boolean;
  rowSelectionModel?: GridRowId[] | GridRowId;
  onRowSelectionModelChange?(ids: GridRowId[], details: { reason: "rowSelectionChange" }): void;
  isRowSelectable?(row: Row): boolean;
};

/** Each model is the grid's own, starting from `initialState`, unless its prop is given. */
export type DataGridProps<Row> = GridSelectionProps<Row> & {
  id?: string;
  /** The grid's accessible name. */
  label?: string;
  apiRef?: Ref<GridApi<Row>>;
  rows: readonly Row[];
  /** New columns draw every cell anew: keep them outside the component, or memoise them. */
  columns: GridColumn<Row>[];
  getRowId?(row: Row): GridRowId;
  loading?: boolean;
  initialState?: GridState;
  slots?: GridSlots;
  slotProps?: GridSlotProps<Row>;
  localeText?: Partial<GridLocaleText>;
  sx?: SxProps<Theme>;
  /** `fileName` replaces the whole "<prefix>_<time>". */
  csvOptions?: { prefix?: string; fileName?: string };

  /** Without it the grid fills its parent; where that has no height, it follows its rows up to one screen. */
  height?: number | string;
  /** As high as its rows, scrolled by the page. */
  autoHeight?: boolean;
  /** "auto" follows the cells' content and draws every row. */
  rowHeight?: number | "auto";
  getRowHeight?(row: Row): number | undefined;
  /** 0 hides the headers. */
  columnHeaderHeight?: number;
  /** Draws every row and column, for fields that must be checked while out of view. */
  disableVirtualization?: boolean;
  hideFooter?: boolean;
  hideFooterRowCount?: boolean;
  getRowClassName?(row: Row): string | undefined;
  onRowClick?(row: Row): void;
  disableRowSelectionOnClick?: boolean;
  disableMultipleRowSelection?: boolean;
  disableColumnMenu?: boolean;
  disableColumnReorder?: boolean;

  columnVisibilityModel?: GridColumnVisibilityModel;
  onColumnVisibilityModelChange?(model: GridColumnVisibilityModel): void;
  onColumnOrderChange?(orderedFields: string[]): void;
  onColumnWidthChange?(dimensions: GridDimensions): void;
  pinnedColumns?: GridPinnedColumns;
  onPinnedColumnsChange?(pinned: GridPinnedColumns): void;
  sortModel?: GridSortModel;
  onSortModelChange?(model: GridSortModel): void;
  filterModel?: GridFilterModel;
  onFilterModelChange?: OnFilterModelChange;
  /** For filter items that are not about a column's value. */
  getFilterItemTest?(item: GridFilterItem): ((row: Row) => boolean) | undefined;
  density?: GridDensity;
  onDensityChange?(density: GridDensity): void;

  /** Shows the rows as a tree: the labels of a row's groups, then what identifies the row. */
  getTreeDataPath?(row: Row): unknown[];
  /** Without it every group starts expanded. */
  isGroupExpandedByDefault?(group: { label: string; depth: number }): boolean;
  onGroupExpansionChange?(group: GroupRow<Row>, isExpanded: boolean): void;
  renderGroupLabel?(group: GroupRow<Row>): ReactNode;
};
