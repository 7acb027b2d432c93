/*
 * Lists a recorder's disks in a form that fits the screen: a card per disk on phones, a data grid
 * on anything wider. Both forms take their facts from the same column definitions, so a change to
 * a column shows in both. The format button is made by the parent, which keeps the command and its
 * state there.
 */
import Paper from "@mui/material/Paper";
import Typography from "@mui/material/Typography";
import dayjs from "dayjs";
import type { ReactNode } from "react";
import { type GridColumn, getText } from "~/ui/grid/GridColumn";
import { ResponsiveDataGrid } from "~/ui/grid/ResponsiveDataGrid";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import type { RecorderDisk } from "./disks.slice";

/**
 * `tabIndex` is given only in the grid, which manages keyboard focus among its cells; on a phone
 * card the button keeps its normal place in the tab order.
 */
type Props = { disks: RecorderDisk[]; formatButton(disk: RecorderDisk, tabIndex?: number): ReactNode };

const TABLE_NAME = "disc-management-table";

const dayText = (day?: string) => (day ? dayjs(day).format("MM/DD/YYYY") : "");

const fact = { flex: 1, minWidth: 140, sortable: false, isImportant: true };

const FACT_COLUMNS: GridColumn<RecorderDisk>[] = [
  { ...fact, field: "status", headerName: "Disk Status" },
  {
    ...fact,
    field: "capacity",
    headerName: "Free/Total Disk Capacity (GB)",
    minWidth: 240,
    // Free 120.4 of 931.5 reads "120 / 932". A missing half counts as 0, while a disk without any
    // `capacity` shows "-".
    valueGetter: (_value, { capacity }) => (capacity ? `${Math.round(capacity.free ?? 0)} / ${Math.round(capacity.total ?? 0)}` : "-"),
  },
  {
    ...fact,
    field: "record",
    headerName: "Recording Period",
    minWidth: 210,
    // A record with a start but no end keeps the dash with nothing behind it; "-" alone means that
    // there is no record.
    valueGetter: (_value, { record }) => (record ? `${dayText(record.start)} - ${dayText(record.end)}` : "-"),
  },
  { ...fact, field: "model", headerName: "Model" },
];

// A tablet is too narrow for all columns, and what the page is for must not stand outside.
const initialState = { pinnedColumns: { right: ["format"] } };

export function DiskList({ disks, formatButton }: Props) {
  const isPhone = useIsBelow("sm");
  const isNarrow = useIsBelow("md");
  // Covers phones too, so the card branch below has at least one disk. A wide screen goes on to
  // the grid even when empty.
  if (isNarrow && disks.length === 0) return <Typography align="center">No Disks found</Typography>;

  if (isPhone) {
    return disks.map((disk) => (
      <Paper key={disk.id} component="section" variant="outlined" aria-label={disk.name} sx={{ p: 3 }}>
        {FACT_COLUMNS.map((column) => (
          <div key={column.field}>
            <Typography variant="caption" color="textSecondary">
              {column.headerName}
            </Typography>
            <Typography sx={{ mb: 2 }}>{getText(column, disk)}</Typography>
          </div>
        ))}
        {formatButton(disk)}
      </Paper>
    ));
  }

  // Built during render because it closes over `formatButton`, unlike the fixed columns above. The
  // field name must match the one pinned in `initialState`.
  const formatColumn: GridColumn<RecorderDisk> = {
    field: "format",
    headerName: " ",
    width: 180,
    disableColumnMenu: true,
    sortable: false,
    isImportant: true,
    renderCell: ({ row, tabIndex }) => formatButton(row, tabIndex),
  };
  // An empty grid leaves out the button column, as there is no row to act on.
  return (
    <ResponsiveDataGrid
      id={TABLE_NAME}
      name={TABLE_NAME}
      storageKey={TABLE_NAME}
      label="Disks"
      noTitle
      autoHeight
      initialState={initialState}
      rows={disks}
      columns={disks.length > 0 ? [...FACT_COLUMNS, formatColumn] : FACT_COLUMNS}
    />
  );
}
