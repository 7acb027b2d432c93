/*
 * Shows a short list as a grid, or as cards on a phone, with the same row menu in both. `shared`
 * holds the props that the two have in common. The cards get their rows already sorted, and their
 * first load shows a wait in place of the list.
 */
import LinearProgress from "@mui/material/LinearProgress";
import { ListWait } from "~/ui/feedback/ListWait";
import { ResponsiveDataGridCardList } from "~/ui/grid/cards/ResponsiveDataGridCardList";
import { DataGrid } from "~/ui/grid/DataGrid";
import type { DataGridProps } from "~/ui/grid/DataGridProps";
import type { GridAction, GridColumn } from "~/ui/grid/GridColumn";
import { GridNoRowsOverlay } from "~/ui/grid/GridOverlayMessage";
import { sortRows } from "~/ui/grid/rows/sortRows";
import { useIsBelow } from "~/ui/theme/useIsBelow";

type Props<Row> = Pick<DataGridProps<Row>, "label" | "rows" | "columns" | "loading" | "initialState"> & {
  getRowId: NonNullable<DataGridProps<Row>["getRowId"]>;
  emptyText?: string;
  getActions(row: Row): GridAction[];
};

const TWO_CARDS = 480;

/**
 * Pins the menu by its field name, so it must match `field` in `menu`. It stands outside the
 * component so that each render passes the same object.
 */
const pinnedColumns = { right: ["actions"] };
const slots = { noRowsOverlay: GridNoRowsOverlay };

/** One of a router's short lists, with a menu on each row. A phone shows cards: beside the menu a table has room for two columns. */
export function RuleTable<Row extends object>({ columns, emptyText, getActions, ...props }: Props<Row>) {
  const isPhone = useIsBelow("sm");
  const menu: GridColumn<Row> = {
    field: "actions",
    type: "actions",
    width: 60,
    // `showInMenu` comes after the spread, so it overrides whatever the caller's action says.
    getActions: ({ row }) => getActions(row).map((action) => ({ ...action, showInMenu: true })),
  };
  const shared = { ...props, autoHeight: true, slots, slotProps: { noRowsOverlay: { text: emptyText } } };
  if (!isPhone) {
    return (
      <DataGrid
        {...shared}
        columns={[...columns, menu]}
        pinnedColumns={pinnedColumns}
        hideFooter
        disableColumnMenu
        disableRowSelectionOnClick
      />
    );
  }

  // Holds for a load without rows. Once there are rows, a reload keeps the cards and puts a
  // progress bar above them.
  if (props.loading && props.rows.length === 0) return <ListWait minHeight={TWO_CARDS} />;
  // Each column but the title is marked important for the cards.
  const lines = columns.map((column) => ({ ...column, isImportant: !column.isTitle }));
  // Rows are sorted by the caller's initial sort model, or by an empty one if there is none. A
  // hidden `key` column goes first and bears the key mark.
  return (
    <div aria-busy={props.loading}>
      {props.loading && props.rows.length > 0 && <LinearProgress aria-label="Loading" sx={{ mb: 2 }} />}
      <ResponsiveDataGridCardList
        {...shared}
        rows={sortRows(props.rows, columns, props.initialState?.sorting?.sortModel ?? [])}
        columns={[{ field: "key", hide: true, isKey: true }, ...lines, menu]}
        hideMobileSearch
        showMobileMenu
        v2
      />
    </div>
  );
}

export const statusColumn = {
  field: "enabled",
  headerName: "Status",
  width: 110,
  // Just an explicit `false` is OFF: an entry whose `enabled` is missing reads ON.
  valueGetter: (enabled: unknown) => (enabled === false ? "OFF" : "ON"),
};
