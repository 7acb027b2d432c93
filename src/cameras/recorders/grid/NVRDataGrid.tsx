/*
 * Gives a recorder's camera tables their common settings and turns the selected row objects into
 * the ids that the grid expects. The caller's props are spread last, so they win over the defaults
 * set before them.
 */
import { useCardToggle } from "~/ui/grid/cards/useCardToggle";
import type { GridRowId } from "~/ui/grid/GridColumn";
import { ResponsiveDataGrid } from "~/ui/grid/ResponsiveDataGrid";
import type { ResponsiveDataGridProps } from "~/ui/grid/ResponsiveDataGridProps";
import { CamerasLoadingOverlay } from "../cameraTableParts";

/**
 * These objects live outside the component so that they keep the same identity from one render to
 * the next.
 */
const slots = { loadingOverlay: CamerasLoadingOverlay };
const slotProps = { noRowsOverlay: { text: "Looks like there is nothing here" } };

type Props<Row> = ResponsiveDataGridProps<Row> & { selected: Row[] };

/** Both of a recorder's grids: they share one choice between cards and table. */
export function NVRDataGrid<Row extends { id: GridRowId }>({ selected, ...grid }: Props<Row>) {
  const cardToggle = useCardToggle("NVRDataGrid");
  return (
    <ResponsiveDataGrid
      checkboxSelection
      showCheckboxInCard
      showActionsOnCardView
      autoHeight
      hideFooterRowCount
      cardToggle={cardToggle}
      slots={slots}
      slotProps={slotProps}
      name={grid.id}
      rowSelectionModel={selected.map(({ id }) => id)}
      {...grid}
    />
  );
}
