import { DataGrid } from "~/ui/grid/DataGrid";
import type { DataGridProps } from "~/ui/grid/DataGridProps";
import type { GridAction, GridColumn } from "~/ui/grid/GridColumn";
import { GridNoRowsOverlay } from "~/ui/grid/GridOverlayMessage";

type Props<Row> = Pick<DataGridProps<Row>, "label" | "rows" | "columns" | "getRowId" | "loading" | "initialState"> & {
  emptyText?: string;
  getActions(row: Row): GridAction[];
};

const pinnedColumns = { right: ["actions"] };
const slots = { noRowsOverlay: GridNoRowsOverlay };

/** One of a router's short lists, with a menu on each row. */
export function RuleTable<Row extends object>({ columns, emptyText, getActions, ...props }: Props<Row>) {
  const menu: GridColumn<Row> = {
    field: "actions",
    type: "actions",
    width: 60,
    getActions: ({ row }) => getActions(row).map((action) => ({ ...action, showInMenu: true })),
  };
  return (
    <DataGrid
      {...props}
      columns={[...columns, menu]}
      pinnedColumns={pinnedColumns}
      slots={slots}
      slotProps={{ noRowsOverlay: { text: emptyText } }}
      autoHeight
      hideFooter
      disableColumnMenu
      disableRowSelectionOnClick
    />
  );
}

export const statusColumn = {
  field: "enabled",
  headerName: "Status",
  width: 110,
  valueGetter: (enabled: unknown) => (enabled === false ? "OFF" : "ON"),
};
