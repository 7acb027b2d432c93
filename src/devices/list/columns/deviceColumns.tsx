/*
 * Defines the columns of the device list once and arranges them into two sets, one for the table
 * and one for the cards. Where a column has a `valueGetter`, the value it computes is separate
 * from what the cell draws, so sorting works on data and not on markup. The card set reuses the
 * table's definitions and replaces only what a card draws elsewhere or differently.
 */
import { healthOf } from "~/locations/health/deviceCounts";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { compareNaturally } from "~/services/format/compareNaturally";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { type DeviceHealth, deviceHealthStatuses } from "~/ui/health/DeviceHealth";
import { FirmwareUpdateCell } from "../firmware/FirmwareUpdateCell";
import { firmwareUpdateText } from "../firmware/firmwareRules";
import { DeviceCardAction } from "../row-actions/DeviceCardAction";
import { DeviceRowActionsMenu } from "../row-actions/DeviceRowActionsMenu";
import { deviceCardActions } from "../row-actions/deviceCardActions";
import { RebootButton } from "../row-actions/RebootButton";
import { canRebootDevice } from "../row-actions/useRowReboot";
import { CopyMacAddressField } from "./CopyMacAddressField";
import { DeviceListNameCell } from "./DeviceListNameCell";
import { DeviceStatusCell } from "./DeviceStatusCell";
import { DeviceStatusMessageCell } from "./DeviceStatusMessageCell";
import { RoomLinkCell } from "./RoomLinkCell";
import { compareStatusMessages, getDeviceStatusMessage } from "./statusMessage";

type DeviceColumn = GridColumn<DeviceListItem>;

/**
 * The least width shared by most columns here; the MAC address sets a larger one.
 */
export const DEVICE_COLUMN_MIN_WIDTH = 76;
const minWidth = DEVICE_COLUMN_MIN_WIDTH;

/**
 * The third entry of a health status is its rank, so the status column sorts by rank and not by
 * the alphabet.
 */
const healthOrder = (health: unknown) => deviceHealthStatuses[health as DeviceHealth][2];

export const deviceIdColumn: DeviceColumn = { field: "deviceId", headerName: "Device ID", hide: true, togglable: false, isKey: true };

export const statusColumn: DeviceColumn = {
  field: "status",
  headerName: "Status",
  width: 90,
  crowdedWidth: minWidth,
  minWidth,
  // The value is the health itself, which the comparator needs to look up the rank.
  valueGetter: (_, row) => healthOf(row),
  sortComparator: (a, b) => healthOrder(a) - healthOrder(b),
  renderCell: ({ row }) => <DeviceStatusCell row={row} />,
};

const nameColumn: DeviceColumn = {
  field: "name",
  headerName: "Device Name",
  isTitle: true,
  width: 170,
  minWidth,
  sortComparator: compareNaturally,
  renderCell: ({ row, tabIndex }) => <DeviceListNameCell row={row} tabIndex={tabIndex} />,
};

const roomColumn: DeviceColumn = {
  field: "roomName",
  headerName: "Room",
  width: 170,
  crowdedWidth: 96,
  minWidth,
  renderCell: ({ row, tabIndex }) => <RoomLinkCell row={row} tabIndex={tabIndex} />,
};

export const ipAddressColumn: DeviceColumn = {
  field: "lanAddress",
  headerName: "IP Address",
  isImportant: true,
  width: 160,
  crowdedWidth: 112,
  minWidth,
  sortComparator: compareNaturally,
};

const macAddressColumn: DeviceColumn = {
  field: "macAddress",
  headerName: "MAC Address",
  flex: 1,
  // In a crowded table a flexible column gets its minimum, and half an address tells nothing.
  minWidth: 166,
  renderCell: ({ row, tabIndex }) => <CopyMacAddressField macAddress={row.macAddress} tabIndex={tabIndex} />,
};

export const brandColumn: DeviceColumn = { field: "brand", headerName: "Manufacturer", width: 200, crowdedWidth: 125, minWidth };

/**
 * Kept out of view and out of the column menu, yet allowed in the export, where an unmonitored
 * device gets an empty field instead of "false".
 */
const monitoredColumn: DeviceColumn = {
  field: "hasNotificationsEnabled",
  headerName: "Monitored",
  hide: true,
  togglable: false,
  isAllowedInExportFile: true,
  valueFormatter: (isMonitored) => (isMonitored ? "true" : ""),
};

const modelColumn: DeviceColumn = { field: "model", headerName: "Model", width: 160, crowdedWidth: 125, minWidth };

export const rebootColumn: DeviceColumn = {
  field: "reboot",
  headerName: "Reboot",
  width: 90,
  crowdedWidth: minWidth,
  minWidth,
  filterable: false,
  disableExport: true,
  // The same rule gives the value and decides on the button, so a row sorted as one that can be
  // rebooted also has the button.
  valueGetter: (_, row) => canRebootDevice(row),
  renderCell: ({ row, tabIndex }) => canRebootDevice(row) && <RebootButton row={row} tabIndex={tabIndex} />,
};

export const statusMessageColumn: DeviceColumn = {
  field: "statusMessage",
  headerName: "Status Message",
  width: 200,
  // Why a device is red must be read at a glance, also beside a category's menu.
  crowdedWidth: 110,
  wraps: true,
  minWidth,
  // Must be called with the same second argument as in the cell. Without it the temperature
  // actions would be shown but missing from the value by which the column sorts.
  valueGetter: (_, row) => getDeviceStatusMessage(row, true),
  sortComparator: compareStatusMessages,
  renderCell: ({ row }) => <DeviceStatusMessageCell row={row} />,
};

export const updateColumn: DeviceColumn = {
  field: "update",
  headerName: "Update",
  width: 150,
  crowdedWidth: 110,
  minWidth,
  valueGetter: (_, row) => firmwareUpdateText(row),
  // A device without an update text gets an empty cell.
  renderCell: ({ row, value, tabIndex }) => Boolean(value) && <FirmwareUpdateCell row={row} tabIndex={tabIndex} />,
};

const actionsColumn: DeviceColumn = {
  field: "actions",
  type: "actions",
  width: 50,
  align: "center",
  renderCell: ({ row, tabIndex }) => <DeviceRowActionsMenu row={row} tabIndex={tabIndex} />,
};

/**
 * The order here is the order in the table. The array is made once for the module, so its identity
 * stays the same between renders and `useDeviceColumns` can reuse its result.
 */
export const deviceTableColumns = [
  deviceIdColumn,
  statusColumn,
  nameColumn,
  roomColumn,
  ipAddressColumn,
  macAddressColumn,
  brandColumn,
  monitoredColumn,
  modelColumn,
  rebootColumn,
  statusMessageColumn,
  updateColumn,
  actionsColumn,
];

/** A card shows these beside its title; they stay among its columns to be sorted by. */
const withoutLine = (column: DeviceColumn): DeviceColumn => ({ ...column, renderCell: () => null });

/**
 * The health and the update are drawn by the name cell in its card form, hence the two columns
 * without a line. The reboot column is left out.
 */
export const deviceCardColumns: DeviceColumn[] = [
  deviceIdColumn,
  withoutLine(statusColumn),
  { ...nameColumn, renderCell: ({ row }) => <DeviceListNameCell row={row} isCardView /> },
  roomColumn,
  ipAddressColumn,
  macAddressColumn,
  brandColumn,
  monitoredColumn,
  modelColumn,
  statusMessageColumn,
  withoutLine(updateColumn),
  {
    field: "actions",
    type: "actions",
    // Each row gets the same list of actions; what depends on the row is left to
    // `DeviceCardAction`.
    getActions: () => deviceCardActions,
    // Wraps an action in a component, so that hooks can run for each entry, which a plain callback
    // could not do.
    withHook: (Action) => (entry) => <DeviceCardAction Action={Action} {...entry} />,
  },
];
