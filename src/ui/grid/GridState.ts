/**
 * Defines the grid's models in two shapes and converts between them: the nested `GridState`, which
 * can be stored, and the flat `GridModels`, which the grid works with. `readGridState` goes inward
 * and repairs the lists as it goes, leaving out what the state does not name, so its result can be
 * laid over other models. `toGridState` goes outward and names each model.
 */
type GridSortItem = { field: string; sort: "asc" | "desc" };
export type GridSortModel = GridSortItem[];

export type GridFilterItem = { id?: string | number; field: string; operator?: string; value?: unknown };

export type GridFilterModel = {
  items: GridFilterItem[];
  logicOperator?: "and" | "or";
  quickFilterValues?: string[];
  quickFilterExcludeHiddenColumns?: boolean;
};

export type OnFilterModelChange = (model: GridFilterModel, details: { reason: "upsertFilterItems" }) => void;
export const FILTER_CHANGE = { reason: "upsertFilterItems" } as const;

export type GridColumnVisibilityModel = Record<string, boolean>;
export type GridPinnedColumns = { left?: string[]; right?: string[] };
export type GridDimensions = Record<string, { width: number }>;
export type GridScrollPosition = { top: number; left: number };

/**
 * The keys are also the list of valid densities: `GridDensity` is derived from them and
 * `readGridState` checks against them.
 */
export const densityFactors = { compact: 0.7, standard: 1, comfortable: 1.3 };
export type GridDensity = keyof typeof densityFactors;

/** Plain JSON, to be stored and given back as it is. */
export type GridState = {
  columns?: { columnVisibilityModel?: GridColumnVisibilityModel; orderedFields?: string[]; dimensions?: GridDimensions };
  sorting?: { sortModel?: GridSortModel };
  filter?: { filterModel?: Partial<GridFilterModel> };
  pinnedColumns?: GridPinnedColumns;
  density?: GridDensity;
};

/** The same, flat and complete, as the grid works with it. */
export type GridModels = {
  columnVisibilityModel: GridColumnVisibilityModel;
  orderedFields: string[];
  dimensions: GridDimensions;
  sortModel: GridSortModel;
  filterModel: GridFilterModel;
  pinnedColumns: GridPinnedColumns;
  density: GridDensity;
};

export const defaultModels: GridModels = {
  columnVisibilityModel: {},
  orderedFields: [],
  dimensions: {},
  sortModel: [],
  filterModel: { items: [] },
  pinnedColumns: {},
  density: "standard",
};

/**
 * Something other than an array gives an empty list, and null or undefined entries are dropped: 3
 * becomes [], and [null, item] becomes [item].
 */
const listOf = <Item>(list: Item[] | undefined) => (Array.isArray(list) ? list.filter((item) => item != null) : []);

/**
 * Both lists come out as arrays, so readers can loop over them unchecked. Search values become
 * strings, as 5 becomes "5"; the other settings are copied as they are.
 */
export function completeFilterModel(model: Partial<GridFilterModel> | undefined): GridFilterModel {
  return { ...model, items: listOf(model?.items), quickFilterValues: listOf(model?.quickFilterValues).map(String) };
}

/** The models that a state names. It may come from storage, written by any earlier version, so no shape is trusted. */
export function readGridState(state: GridState | undefined): Partial<GridModels> {
  const { columns, sorting, filter, pinnedColumns, density } = state ?? {};
  // Spreading a falsy value adds no key, so an absent model can't overwrite one that is already
  // there. An empty list is truthy and does count as named. `Object.hasOwn` turns away an unknown
  // density such as "huge" and also inherited names such as "toString".
  return {
    ...(columns?.columnVisibilityModel && { columnVisibilityModel: columns.columnVisibilityModel }),
    ...(columns?.orderedFields && { orderedFields: listOf(columns.orderedFields) }),
    ...(columns?.dimensions && { dimensions: columns.dimensions }),
    ...(sorting?.sortModel && { sortModel: listOf(sorting.sortModel) }),
    ...(filter?.filterModel && { filterModel: completeFilterModel(filter.filterModel) }),
    ...(pinnedColumns && { pinnedColumns: { left: listOf(pinnedColumns.left), right: listOf(pinnedColumns.right) } }),
    ...(density && Object.hasOwn(densityFactors, density) && { density }),
  };
}

/**
 * `satisfies` checks the shape but keeps the narrower type, in which each part is present;
 * `exportState` in the api takes its type from here.
 */
export function toGridState(models: GridModels) {
  const { columnVisibilityModel, orderedFields, dimensions, sortModel, filterModel, pinnedColumns, density } = models;
  return {
    columns: { columnVisibilityModel, orderedFields, dimensions },
    sorting: { sortModel },
    filter: { filterModel },
    pinnedColumns,
    density,
  } satisfies GridState;
}
