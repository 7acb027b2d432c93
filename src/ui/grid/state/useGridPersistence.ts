/*
 * Turns what was stored, what the screen sets at the start and what the user has just chosen into
 * a table's column and density props. Column state and pins go under `name`, widths under
 * `storageKey`, and density under `name` with `storageKey` as its fallback. On mounting, an effect
 * fills the stored state with what holds then; after that the returned handlers store each change
 * and pass it on to the caller's own handler.
 */
import { useEffect, useEffectEvent, useState } from "react";
import { orderFields } from "../columns/columnLayout";
import type { DataGridProps } from "../DataGridProps";
import { FOOTER_CARD_FIELD, GRID_CHECKBOX_SELECTION_FIELD, isActionsColumn } from "../GridColumn";
import {
  type GridColumnVisibilityModel,
  type GridDensity,
  type GridDimensions,
  type GridPinnedColumns,
  type GridState,
  readGridState,
} from "../GridState";
import type { TableViewProps } from "../ResponsiveDataGridProps";
import { useLastingChoice, useStoredGridData } from "./useGridStorage";

/** The checkboxes lead the left side; the actions, when asked, end the right one. */
function completePins({ left = [], right = [] }: GridPinnedColumns, actions: string[]) {
  // Both kinds of field are taken out before they are put back in place, so pins that were
  // completed earlier gain no duplicates. With `menu` as the action, right pins of `menu, price`
  // become `price, menu`.
  const others = (fields: string[]) => fields.filter((field) => field !== GRID_CHECKBOX_SELECTION_FIELD && !actions.includes(field));
  return { left: [GRID_CHECKBOX_SELECTION_FIELD, ...others(left)], right: [...others(right), ...actions] };
}

const mapValues = <From, To>(table: Record<string, From>, change: (value: From) => To) =>
  Object.fromEntries(Object.entries(table).map(([field, value]) => [field, change(value)]));

function useGridColumnWidths<Row>(props: TableViewProps<Row>) {
  const [widths, setWidths] = useLastingChoice<Record<string, number>>("gridColumnSettings", props.storageKey);
  return {
    dimensions: mapValues(widths ?? {}, (width) => ({ width })),
    onColumnWidthChange(dimensions: GridDimensions) {
      setWidths(mapValues(dimensions, ({ width }) => width));
      props.onColumnWidthChange?.(dimensions);
    },
  };
}

function useGridDensity<Row>(props: TableViewProps<Row>) {
  const [density, setDensity] = useLastingChoice<GridDensity>("gridDensity", props.name || props.storageKey);
  return {
    density: props.density ?? readGridState({ density }).density ?? props.initialState?.density ?? "standard",
    onDensityChange(chosen: GridDensity) {
      setDensity(chosen);
      props.onDensityChange?.(chosen);
    },
  };
}

/** The table's props for columns and density. Each choice is stored as it is made, so a closing tab loses none. */
export function useGridPersistence<Row>(props: TableViewProps<Row>) {
  const { name, columns } = props;
  const [storedState, setStored] = useStoredGridData(name);
  const { dimensions, onColumnWidthChange } = useGridColumnWidths(props);
  const density = useGridDensity(props);
  // Choices of this visit are kept apart from the stored ones because `markedHidden` overrides
  // those: a column marked `hide` that the user shows stays visible until the table unmounts, and
  // starts hidden again afterwards.
  const [chosenThisVisit, setChosenThisVisit] = useState<GridColumnVisibilityModel>({});

  const initial = readGridState(props.initialState);
  const stored = readGridState(storedState);
  const orderedFields = stored.orderedFields ?? initial.orderedFields ?? [];
  const actions = props.pinActionsColumn ? columns.filter(isActionsColumn).map(({ field }) => field) : [];
  const pinnedColumns = completePins(props.pinnedColumns ?? stored.pinnedColumns ?? initial.pinnedColumns ?? {}, actions);

  const markedHidden = Object.fromEntries(columns.filter(({ hide }) => hide).map(({ field }) => [field, false]));
  const columnVisibilityModel: GridColumnVisibilityModel = {
    ...(props.columnVisibilityModel
      ? { ...markedHidden, ...props.columnVisibilityModel }
      : { ...initial.columnVisibilityModel, ...stored.columnVisibilityModel, ...markedHidden, ...chosenThisVisit }),
    ...(columns.some(({ field }) => field === FOOTER_CARD_FIELD) && { [FOOTER_CARD_FIELD]: false }),
  };

  // The merge is one level deep: a key that `change` returns replaces the stored one whole, so a
  // caller that wants to add to it must spread `before` itself.
  const storeColumns = (change: (before: GridState["columns"]) => GridState["columns"]) =>
    setStored((before) => ({ ...before, columns: { ...before?.columns, ...change(before?.columns) } }));

  // What is already stored wins over the starting pins and columns, because `before` is spread
  // after them. The sort comes last and is therefore replaced at each mounting.
  const storeStart = useEffectEvent(() =>
    setStored((before) => ({
      pinnedColumns,
      ...before,
      columns: { columnVisibilityModel: {}, orderedFields: orderFields(columns, orderedFields), ...before?.columns },
      sorting: { sortModel: props.sortModel },
    })),
  );
  useEffect(() => storeStart(), []);

  return {
    initialState: { columns: { orderedFields, dimensions: { ...initial.dimensions, ...dimensions } } },
    columnVisibilityModel,
    pinnedColumns,
    onColumnWidthChange,
    ...density,

    // Only what the user changed is stored: a column that one device lacks must not stay hidden for the next.
    onColumnVisibilityModelChange(model) {
      const fields = columns.map(({ field }) => field);
      // A field that a model lacks counts as visible, hence the comparison with `false` on both
      // sides. Going from an empty model to `{ price: false }` yields the single choice `price:
      // false`.
      const changed = fields.filter((field) => (model[field] !== false) !== (columnVisibilityModel[field] !== false));
      const choices = Object.fromEntries(changed.map((field) => [field, model[field] !== false]));
      setChosenThisVisit((before) => ({ ...before, ...choices }));
      storeColumns((before) => ({ columnVisibilityModel: { ...before?.columnVisibilityModel, ...choices } }));
      props.onColumnVisibilityModelChange?.(model);
    },
    onColumnOrderChange(fields) {
      storeColumns(() => ({ orderedFields: fields }));
      props.onColumnOrderChange?.(fields);
    },
    onPinnedColumnsChange(pinned) {
      // The stored pins include the checkboxes and actions, while the caller's handler gets the
      // pins as they came.
      setStored((before) => ({ ...before, pinnedColumns: completePins(pinned, actions) }));
      props.onPinnedColumnsChange?.(pinned);
    },
  } satisfies Partial<DataGridProps<Row>>;
}
