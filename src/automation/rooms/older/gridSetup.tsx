/*
 * Prepares the columns, the health filter and the opening state of a device grid. The column sets
 * are built once at load, one for each grouping mode. What another page asks for is reduced to a
 * health status, which becomes a filter item on "status"; the same kind of item can be read back
 * as a status or turned into a test for single devices. In the opening state the request wins over
 * the stored sort and filter.
 */
import { DeviceNameCell } from "~/devices/list/columns/DeviceNameCell";
import { deviceTableColumns } from "~/devices/list/columns/deviceColumns";
import { healthOf } from "~/locations/health/deviceCounts";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { compareNaturally } from "~/services/format/compareNaturally";
import { GRID_TREE_DATA_GROUPING_FIELD, type GridColumn } from "~/ui/grid/GridColumn";
import {
  type GridColumnVisibilityModel,
  type GridFilterItem,
  type GridFilterModel,
  type GridState,
  readGridState,
} from "~/ui/grid/GridState";
import { healthLabels } from "~/ui/health/DeviceHealth";

export type DeviceGroupingMode = "Default" | "Room";
export type StoredGridState = GridState & { groupBy?: DeviceGroupingMode };

const nameCell: GridColumn<DeviceListItem>["renderCell"] = ({ row, tabIndex }) => <DeviceNameCell row={row} tabIndex={tabIndex} />;

/** In a tree it stands in for the name column. */
const groupingColumn: GridColumn<DeviceListItem> = {
  field: GRID_TREE_DATA_GROUPING_FIELD,
  headerName: "Device Name",
  width: 240,
  minWidth: 200,
  // Trimmed, so that blanks before a name do not affect its place in the sort order; a device
  // without a name yields undefined.
  valueGetter: (_, { name }) => name?.trim(),
  sortComparator: compareNaturally,
  renderCell: nameCell,
};

const flatColumns = deviceTableColumns.map((column): GridColumn<DeviceListItem> => {
  // Spreads into a new object, as the shared definitions in deviceTableColumns must stay as they
  // are for their other users.
  if (column.hide) return { ...column, isDrawn: false, filterable: false };
  return column.field === "name" ? { ...column, width: 220, renderCell: nameCell } : column;
});

export const columnsByGrouping = { Default: flatColumns, Room: [groupingColumn, ...flatColumns] };

export const defaultVisibility = (isSmallScreen: boolean): GridColumnVisibilityModel => ({
  brand: false,
  model: false,
  roomName: !isSmallScreen,
});

/** `status` is "0", "1" or "2", the keys of `healthLabels`; empty for every health. */
export function withHealthFilter(model: Partial<GridFilterModel> | undefined, status: string): GridFilterModel {
  // Replaces the items the model had and keeps its other fields. The status must be a string: "0"
  // is truthy and gives a filter, whereas the number 0 would clear it.
  return { ...model, items: status ? [{ field: "status", operator: "contains", value: status, id: 0 }] : [] };
}

export const healthFilterOf = ({ items }: GridFilterModel) => String(items.find(({ field }) => field === "status")?.value ?? "");

/**
 * The value is a key in string form, so "1" passes the devices whose health equals
 * healthLabels[1]. Another field gets undefined in place of a test.
 */
export const healthFilterTest = ({ field, value }: GridFilterItem) =>
  field === "status" ? (device: DeviceListItem) => healthOf(device) === healthLabels[Number(value)] : undefined;

/** The navigation state with which another page can open the grid. */
export type GridRequest = { sortValue?: string; monitored?: boolean; degraded?: boolean };

function requestedHealth({ sortValue, monitored, degraded }: GridRequest) {
  if (monitored && sortValue === "notify:desc") return "2";
  if (monitored && sortValue === "notify:asc") return "0";
  return degraded ? "1" : "";
}

/** What was stored, without its search, under what the opening page asks for. */
export function startingState(stored: StoredGridState, request: GridRequest, isSmallScreen: boolean): GridState {
  const { columnVisibilityModel, sortModel, filterModel } = readGridState(stored);
  const health = requestedHealth(request);
  // Compares just the part before the colon, so "update:asc" and "update:desc" both lead to the
  // descending sort below.
  const sortsByUpdate = request.sortValue?.split(":")[0] === "update";
  // An object without keys counts as nothing stored, and the defaults for the screen size apply.
  // Otherwise the stored visibility holds, whatever the screen size is now.
  const visibility = Object.keys(stored).length ? columnVisibilityModel : defaultVisibility(isSmallScreen);

  // The later spreads win: a column that the request sorts or filters by is shown even if the user
  // had hidden it.
  return {
    columns: {
      ...stored.columns,
      columnVisibilityModel: { ...visibility, ...(sortsByUpdate && { update: true }), ...(health && { status: true }) },
    },
    sorting: { sortModel: sortsByUpdate ? [{ field: "update", sort: "desc" }] : sortModel },
    filter: { filterModel: health ? withHealthFilter({}, health) : { items: filterModel?.items } },
    pinnedColumns: { right: ["actions"] },
  };
}
