/*
 * Builds one set of props from the caller's, the results of the sort and filter hooks and a
 * selection, then passes it to the card list or to the table. The hooks run ahead of that branch,
 * so `isCardView` can change without their state being lost.
 */
import { useState } from "react";
import { ResponsiveDataGridCardList } from "../cards/ResponsiveDataGridCardList";
import type { GridSelectionProps } from "../DataGridProps";
import type { GridRowId } from "../GridColumn";
import type { CardViewProps, TableViewProps } from "../ResponsiveDataGridProps";
import { useGridFilter } from "../state/useGridFilter";
import { useGridSort } from "../state/useGridSort";
import { ResponsiveTable } from "./ResponsiveTable";

type Props<Row> = TableViewProps<Row> & CardViewProps<Row> & { gridId: string; isCardView: boolean };

/** Holds what table and cards share, so that a switch between them loses neither sort, filter nor selection. */
export function ResponsiveDataGridContent<Row extends object>({ gridId, isCardView, components, componentsProps, ...props }: Props<Row>) {
  const sort = useGridSort(props);
  const filter = useGridFilter(props);

  const [ownSelection, setOwnSelection] = useState<GridRowId[]>([]);
  const selection: GridSelectionProps<Row> = {
    rowSelectionModel: props.rowSelectionModel ?? ownSelection,
    // The own copy follows even when the caller sets `rowSelectionModel`, which takes precedence
    // over it.
    onRowSelectionModelChange(ids, details) {
      setOwnSelection(ids);
      props.onRowSelectionModelChange?.(ids, details);
    },
  };
  const isSelectable = props.checkboxSelection || props.onRowSelectionModelChange;

  // Slots under older names begin with a capital: `Toolbar` becomes `toolbar`.
  const olderSlots = Object.entries(components ?? {}).map(([slot, component]) => [slot[0].toLowerCase() + slot.slice(1), component]);
  // Later entries win: hook results over props of the same name, `slots` over the older
  // `components`. A toolbar entry in `componentsProps` is dropped, one in `slotProps` counts.
  const shared = {
    ...props,
    ...sort,
    ...filter,
    ...(isSelectable && selection),
    slots: { ...Object.fromEntries(olderSlots), ...props.slots },
    slotProps: { ...componentsProps, toolbar: undefined, ...props.slotProps },
  };

  if (isCardView) return <ResponsiveDataGridCardList {...shared} />;
  const usesSlots = props.useSlots || props.slots || props.slotProps;
  return <ResponsiveTable {...shared} csvOptions={{ prefix: usesSlots ? gridId : undefined, ...props.csvOptions }} />;
}
