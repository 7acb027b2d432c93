import type { ComponentProps } from "react";
import { useRowSelection } from "react-data-grid";
import type { GridApi } from "../GridApi";
import { useGrid } from "../GridContext";

/** The browser's own checkbox: a table draws dozens of them in each frame of a scroll. */
export function GridCheckbox({ indeterminate = false, ...input }: ComponentProps<"input"> & { indeterminate?: boolean }) {
  return (
    <input
      type="checkbox"
      className="grid-checkbox"
      ref={(element) => {
        if (element) element.indeterminate = indeterminate;
      }}
      {...input}
    />
  );
}

export function RowCheckbox<Row>({ api, row, tabIndex }: { api: GridApi<Row>; row: Row; tabIndex: number }) {
  const { isRowSelected, isRowSelectionDisabled } = useRowSelection();
  return (
    // biome-ignore lint/a11y/noLabelWithoutControl: the checkbox is in it; the label makes the whole cell its target.
    <label>
      <GridCheckbox
        aria-label="Select row"
        tabIndex={tabIndex}
        checked={isRowSelected}
        disabled={isRowSelectionDisabled}
        onChange={() => api.selectRows([row], !isRowSelected)}
      />
    </label>
  );
}

export function SelectAllCheckbox({ tabIndex }: { tabIndex: number }) {
  const { api, props, filteredRows, selected } = useGrid();
  if (props.disableMultipleRowSelection) return null;

  const hasSelection = selected.size > 0;
  const isAllSelected =
    hasSelection && filteredRows.every((row) => selected.has(api.getRowId(row)) || props.isRowSelectable?.(row) === false);
  return (
    // biome-ignore lint/a11y/noLabelWithoutControl: the checkbox is in it; the label makes the whole cell its target.
    <label>
      <GridCheckbox
        aria-label="Select all rows"
        tabIndex={tabIndex}
        checked={isAllSelected}
        indeterminate={hasSelection && !isAllSelected}
        onChange={() => (hasSelection ? api.setRowSelectionModel([]) : api.selectRows(api.getFilteredRows(), true))}
      />
    </label>
  );
}
