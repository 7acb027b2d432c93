/*
 * Lists the controllers of an update in a grid, with their state, room, address and current and
 * offered versions. The columns are built once at module level and derive each cell from its row
 * through the small helpers above them. A row's aggregateOnline flag drives the icon, the name's
 * style and the wording of the update column, so an offline row looks the same throughout.
 */
import Box from "@mui/material/Box";
import { ConnectionState } from "~/services/devices/ConnectionState";
import type { GridCellParams, GridColumn } from "~/ui/grid/GridColumn";
import { ResponsiveDataGrid } from "~/ui/grid/ResponsiveDataGrid";
import { DeviceIcon } from "~/ui/icons/DeviceIcon";
import { DeviceName } from "./DeviceName";
import type { ControllerUpdateDevice as Row } from "./updateRules";

const directorIpOf = (row: Row) => row.directorInfo?.directorInfo?.directorIP;
const stateOf = (row: Row) => (row.aggregateOnline ? ConnectionState.Connected : ConnectionState.Disconnected);

/** The project knows its own controller by the loopback address. */
function addressOf(row: Row) {
  const address = row.bindings?.at(0)?.address ?? "";
  return (address === "127.0.0.1" && directorIpOf(row)) || address;
}

/**
 * A row with an address is primary when that address is its own director's, so a row without
 * director info does not qualify. A row with no address counts as primary while it is online.
 */
const isPrimaryRow = (row: Row) => (addressOf(row) ? addressOf(row) === directorIpOf(row) : row.aggregateOnline);

const greyed = { fontStyle: "italic", color: "text.secondary" };
const small = { fontStyle: "italic", fontSize: "0.75rem", lineHeight: 1.3, whiteSpace: "normal" };

/**
 * Takes the value from the column's valueGetter and styles it only when the row is offline. A
 * missing value becomes an empty text and not "undefined".
 */
const unlessOnline = (style: object, { row, value }: GridCellParams<Row>) => (
  <Box sx={row.aggregateOnline ? undefined : style}>{String(value ?? "")}</Box>
);

/**
 * Spread first in a column, so that a width given after it wins, as the 100 of the status column
 * does.
 */
const centred = { align: "center", headerAlign: "center", width: 200 } as const;

const columns: GridColumn<Row>[] = [
  { field: "id", hide: true, isKey: true },
  {
    ...centred,
    field: "aggregateOnline",
    headerName: "Status",
    width: 100,
    // Rows other than the primary are indented, which sets the secondaries visibly below it.
    renderCell: ({ row }) => (
      <Box sx={{ display: "flex", ml: isPrimaryRow(row) ? 0 : 3 }}>
        <DeviceIcon
          displayStatus
          brand="KEYSTEAD"
          deviceClass="VELMORA"
          type={row.deviceDetails.type}
          connectionState={stateOf(row)}
          size="xx-large"
          sx={{ color: row.aggregateOnline ? "primary.main" : "text.disabled" }}
        />
      </Box>
    ),
  },
  {
    ...centred,
    field: "name",
    headerName: "Device Name",
    isTitle: true,
    flex: 1,
    minWidth: 200,
    renderCell: ({ row }) => <DeviceName name={row.name} brand="KEYSTEAD" connectionState={stateOf(row)} />,
  },
  { ...centred, field: "roomName", headerName: "Room", width: 150 },
  {
    ...centred,
    field: "address",
    headerName: "Address",
    valueGetter: (_, row) => addressOf(row),
    renderCell: (cell) => unlessOnline(greyed, cell),
  },
  {
    ...centred,
    field: "currentVersion",
    headerName: "Current Version",
    isImportant: true,
    valueGetter: (_, { firmware }) => firmware.current?.version,
    renderCell: (cell) => unlessOnline(small, cell),
  },
  {
    ...centred,
    field: "updateVersion",
    headerName: "Update Version",
    isImportant: true,
    // An offline row gets this sentence in place of a version, and the wrapping allowed by the
    // small style lets it fit the column.
    valueGetter: (_, row) => (row.aggregateOnline ? row.firmware.upgrade?.version : "Disconnected. Cannot update this device."),
    renderCell: (cell) => unlessOnline(small, cell),
  },
];

export function UpdateDevicesGrid({ rows }: { rows: Row[] }) {
  return <ResponsiveDataGrid id="ControllerOsUpdateGrid" label="Devices to update" noMobileMenu hideFooter rows={rows} columns={columns} />;
}
