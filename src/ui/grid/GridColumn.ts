import type { SxProps, Theme } from "@mui/material/styles";
import type { ComponentType, MouseEvent, ReactNode } from "react";

export type GridRowId = string | number;

export const GRID_CHECKBOX_SELECTION_FIELD = "__check__";
/** The field of the one cell in a group's row. */
export const GRID_TREE_DATA_GROUPING_FIELD = "__tree_data_group__";
/** A column of this field is never in the table; it is the footer of each card. */
export const FOOTER_CARD_FIELD = "footerCard";
/** The row class of something that is switched off; rows and cards that have it are dimmed. */
export const DISABLED_ROW_CLASS = "custom-row-styling-disabled";

export type GridCellParams<Row> = {
  id: GridRowId;
  field: string;
  /** While the row is being edited it holds the edited values. */
  row: Row;
  value: unknown;
  /** For links and buttons in the cell, so that the table stays one tab stop. */
  tabIndex: number;
  isEditing: boolean;
};

export type GridAction = {
  label: string;
  id?: string;
  "data-testid"?: string;
  icon?: ReactNode;
  onClick?(event: MouseEvent<HTMLElement>): void;
  disabled?: boolean;
  /** In a menu: the tooltip that says why the action is disabled. */
  disabledReason?: string;
  showInMenu?: boolean;
  color?: "inherit" | "primary" | "error";
  sx?: SxProps<Theme>;
};

export type CardActionProps<Row> = GridAction & { row: Row };

type SortedCell<Row> = { field: string; value: unknown; row: Row };
type Alignment = "left" | "center" | "right";

/** What the responsive grid reads of a column beside the table. */
export type GridColumnExtras<Row> = {
  /** Hidden at every mount, whatever was stored; neither drawn nor searched in cards. */
  hide?: boolean;
  /** Whether the columns panel lists it; by default all but the actions. */
  togglable?: boolean;
  /** Its value identifies a card; exactly one column should have it. */
  isKey?: boolean;
  isTitle?: boolean;
  /** Shown on a card before it is expanded. */
  isImportant?: boolean;
  /** Wraps the component that draws each action of a card. */
  withHook?(CardAction: ComponentType<CardActionProps<Row>>): ComponentType<CardActionProps<Row>>;
  disableExport?: boolean;
  /** Exported even while hidden or marked `disableExport`. */
  isAllowedInExportFile?: boolean;
};

export type GridColumn<Row> = GridColumnExtras<Row> & {
  field: string;
  headerName?: string;
  /** The tooltip of its header. */
  description?: string;
  type?: "string" | "number" | "singleSelect" | "actions";
  valueOptions?: readonly string[];
  width?: number;
  /** How far `width` gives way in a table that would otherwise scroll sideways. */
  crowdedWidth?: number;
  /** Its header and its texts may take two lines. */
  wraps?: boolean;
  minWidth?: number;
  maxWidth?: number;
  flex?: number;
  align?: Alignment;
  headerAlign?: Alignment;
  cellClassName?: string;
  /** False takes it off the table without hiding it: it is still searched and exported. */
  isDrawn?: boolean;
  sortable?: boolean;
  hideable?: boolean;
  resizable?: boolean;
  editable?: boolean;
  /** False keeps the column out of the table's search. */
  filterable?: boolean;
  disableColumnMenu?: boolean;
  /** Sorts, filters and exports; `valueFormatter` makes it text, `renderCell` only draws. */
  valueGetter?(value: unknown, row: Row): unknown;
  valueFormatter?(value: unknown, row: Row): string;
  sortComparator?(a: unknown, b: unknown, cellA: SortedCell<Row>, cellB: SortedCell<Row>): number;
  renderHeader?(): ReactNode;
  renderCell?(cell: GridCellParams<Row>): ReactNode;
  renderEditCell?(cell: GridCellParams<Row> & { setValue(value: unknown): void }): ReactNode;
  getActions?(cell: { id: GridRowId; row: Row; isEditing: boolean }): GridAction[];
};

export const getField = (row: unknown, field: string) => (row as Record<string, unknown>)[field];

export const readRowId = (row: unknown) => getField(row, "id") as GridRowId;

export function getValue<Row>(column: GridColumn<Row>, row: Row) {
  const value = getField(row, column.field);
  return column.valueGetter ? column.valueGetter(value, row) : value;
}

export function getText<Row>(column: GridColumn<Row>, row: Row): string {
  const value = getValue(column, row);
  return String((column.valueFormatter ? column.valueFormatter(value, row) : value) ?? "");
}

export const getTitle = ({ headerName, field }: { headerName?: string; field: string }) => headerName || field;

export const isActionsColumn = ({ type, field }: { type?: string; field: string }) =>
  type === "actions" || field === "actions" || field === "Actions";

export const isSortable = <Row>(column: GridColumn<Row>) => column.type !== "actions" && column.sortable !== false;

export function isTogglable<Row>({ field, type, togglable }: GridColumn<Row>) {
  const isGridsOwn = [GRID_CHECKBOX_SELECTION_FIELD, GRID_TREE_DATA_GROUPING_FIELD, FOOTER_CARD_FIELD].includes(field);
  return !isGridsOwn && (togglable ?? type !== "actions");
}
