import { useEffect, useEffectEvent, useState } from "react";
import { orderFields } from "../columns/columnLayout";
import type { DataGridProps } from "../DataGridProps";
import { FOOTER_CARD_FIELD, GRID_CHECKBOX_SELECTION_FIELD, isActionsColumn } from "../GridColumn";
import { type GridColumnVisibilityModel, type GridDensity, type GridPinnedColumns, type GridState, readGridState } from "../GridState";
import type { TableViewProps } from "../ResponsiveDataGridProps";
import { useLastingChoice, useStoredGridData } from "./useGridStorage";

/** The checkboxes lead the left side; the actions, when asked, end the right one. */
function completePins({ left = [], right = [] }: GridPinnedColumns, actions: string[]) {
  const others = (fields: string[]) => fields.filter((field) => field !== GRID_CHECKBOX_SELECTION_FIELD && !actions.includes(field));
  return { left: [GRID_CHECKBOX_SELECTION_FIELD, ...others(left)], right: [...others(right), ...actions] };
}

const mapValues = <From, To>(table: Record<string, From>, change: (value: From) => To) =>
  Object.fromEntries(Object.entries(table).map(([field, value]) => [field, change(value)]));

/** The table's props for columns and density. Each choice is stored as it is made, so a closing tab loses none. */
export function useGridPersistence<Row>(props: TableViewProps<Row>) {
  const { name, storageKey, columns } = props;
  const [storedState, setStored] = useStoredGridData(name);
  const [widths, setWidths] = useLastingChoice<Record<string, number>>("gridColumnSettings", storageKey);
  const [density, setDensity] = useLastingChoice<GridDensity>("gridDensity", name || storageKey);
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

  const storeColumns = (change: (before: GridState["columns"]) => GridState["columns"]) =>
    setStored((before) => ({ ...before, columns: { ...before?.columns, ...change(before?.columns) } }));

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
    initialState: { columns: { orderedFields, dimensions: { ...initial.dimensions, ...mapValues(widths ?? {}, (width) => ({ width })) } } },
    columnVisibilityModel,
    pinnedColumns,
    density: props.density ?? readGridState({ density }).density ?? initial.density ?? "standard",

    // Only what the user changed is stored: a column that one device lacks must not stay hidden for the next.
    onColumnVisibilityModelChange(model) {
      const fields = columns.map(({ field }) => field);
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
    onColumnWidthChange(dimensions) {
      setWidths(mapValues(dimensions, ({ width }) => width));
      props.onColumnWidthChange?.(dimensions);
    },
    onPinnedColumnsChange(pinned) {
      setStored((before) => ({ ...before, pinnedColumns: completePins(pinned, actions) }));
      props.onPinnedColumnsChange?.(pinned);
    },
    onDensityChange(chosen) {
      setDensity(chosen);
      props.onDensityChange?.(chosen);
    },
  } satisfies Partial<DataGridProps<Row>>;
}
