/*
 * Defines the inventory's columns twice, for the table and for the cards, out of the device list's
 * columns and the inventory's own cells. What the table spreads over columns for status, update,
 * connecting and rebooting, a card gathers in its name cell and its menu. The fields `deviceName`,
 * `brandName` and `ipAddress` rely on rows that have been through `toInventoryRow`.
 */
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import type { GridColumn } from "~/ui/grid/GridColumn";
import {
  brandColumn,
  deviceIdColumn,
  ipAddressColumn,
  DEVICE_COLUMN_MIN_WIDTH as minWidth,
  rebootColumn,
  statusColumn,
  statusMessageColumn,
  updateColumn,
} from "../list/columns/deviceColumns";
import { InventoryCardAction, inventoryCardActions } from "./InventoryCardAction";
import { InventoryConnectCell, InventoryDeviceNameCell } from "./InventoryCells";

type Column = GridColumn<DeviceListItem>;

/**
 * Has no cell of its own; the table and the cards each add theirs to a copy.
 */
const nameColumn: Column = { field: "deviceName", headerName: "Device Name", isTitle: true, width: 170, minWidth };

/**
 * `field` follows the spread so that it replaces the shared column's field. Moved before it, the
 * shared name would win.
 */
const identityColumns: Column[] = [
  {
    ...ipAddressColumn,
    field: "ipAddress",
    // A missing address is returned as it is, and React draws nothing for it.
    renderCell: ({ row }) => row.ipAddress && <span style={{ fontWeight: 500 }}>{row.ipAddress}</span>,
  },
  { field: "macAddress", headerName: "MAC Address", width: 200, crowdedWidth: 150, minWidth },
  { ...brandColumn, field: "brandName" },
];

const connectColumn: Column = {
  field: "connect",
  headerName: "Connect",
  width: 150,
  crowdedWidth: 120,
  minWidth,
  filterable: false,
  disableExport: true,
  // "connect" is no field of the row, so the column derives its value, and an absent flag becomes
  // a plain false.
  valueGetter: (_, row) => Boolean(row.hasWebConnectEnabled),
  renderCell: ({ row, tabIndex }) => row.hasWebConnectEnabled && <InventoryConnectCell row={row} tabIndex={tabIndex} />,
};

export const inventoryTableColumns: Column[] = [
  deviceIdColumn,
  statusColumn,
  { ...nameColumn, renderCell: ({ row, tabIndex }) => <InventoryDeviceNameCell row={row} tabIndex={tabIndex} /> },
  ...identityColumns,
  updateColumn,
  connectColumn,
  { ...rebootColumn, minWidth: 50 },
  statusMessageColumn,
];

export const inventoryCardColumns: Column[] = [
  deviceIdColumn,
  { ...nameColumn, renderCell: ({ row }) => <InventoryDeviceNameCell row={row} isCardView /> },
  ...identityColumns,
  statusMessageColumn,
  {
    field: "actions",
    type: "actions",
    // Chooses the entries by row; `withHook` below turns each into a component, which is where the
    // hooks for its click can run.
    getActions: ({ row }) => inventoryCardActions(row),
    withHook: (Action) => (entry) => <InventoryCardAction Action={Action} {...entry} />,
  },
];
