/*
 * Defines the columns of the two device grids, each in a table and a card version. Both versions
 * share their data columns and differ in the actions: a table row renders a menu component, while
 * a card lists actions picked by id from deviceCardActions. Most columns extend shared ones, and
 * whatever is spread or written later wins.
 */
import { DeviceNameCell } from "~/devices/list/columns/DeviceNameCell";
import { DEVICE_COLUMN_MIN_WIDTH, ipAddressColumn, rebootColumn, statusColumn, updateColumn } from "~/devices/list/columns/deviceColumns";
import { RoomLinkCell } from "~/devices/list/columns/RoomLinkCell";
import { DeviceCardAction } from "~/devices/list/row-actions/DeviceCardAction";
import { deviceCardActions } from "~/devices/list/row-actions/deviceCardActions";
import { compareNaturally } from "~/services/format/compareNaturally";
import type { GridAction, GridColumn } from "~/ui/grid/GridColumn";
import { AssignedDeviceRowMenu, AssignToRoomButton, AutomationDeviceRowMenu } from "./rowMenus";
import type { AutomationDeviceRow } from "./useAutomationDevices";

type Column = GridColumn<AutomationDeviceRow>;

const centred = { align: "center", headerAlign: "center" } as const;
/**
 * The field name is also what the devices tab pins to the right. The const assertion keeps values
 * such as "actions" as literal types, which the column type needs.
 */
const options = { ...centred, field: "options", headerName: "Actions", type: "actions", width: 90 } as const;

const status: Column = { ...statusColumn, ...centred };

/**
 * A function because the two lists pass different table names to the cell; devices in rooms pass
 * none.
 */
const name = (tableName?: string): Column => ({
  field: "name",
  headerName: "Device Name",
  isTitle: true,
  width: 300,
  crowdedWidth: 200,
  minWidth: DEVICE_COLUMN_MIN_WIDTH,
  sortComparator: compareNaturally,
  renderCell: ({ row, tabIndex }) => <DeviceNameCell row={row} tableName={tableName} tabIndex={tabIndex} />,
});

/**
 * Discovered devices use this as it stands; devices in rooms add a cell that links to the room.
 */
const room: Column = { field: "roomName", headerName: "Room", flex: 1, minWidth: 130 };

/**
 * Setting crowdedWidth to undefined cancels the value that the spread column may bring.
 */
const addressesAndReboot: Column[] = [
  { field: "id", headerName: "Mac Address", width: 160, isKey: true },
  { ...ipAddressColumn, minWidth: 160, crowdedWidth: undefined, resizable: false },
  { ...rebootColumn, width: 130, minWidth: 130, sortable: false },
];

const assigned: Column[] = [
  status,
  name(),
  { ...room, renderCell: ({ row, tabIndex }) => <RoomLinkCell row={row} tabIndex={tabIndex} /> },
  ...addressesAndReboot,
  { ...updateColumn, ...centred, width: 100, crowdedWidth: undefined, resizable: false },
];

const discovered: Column[] = [status, name("Discovered Devices"), room, ...addressesAndReboot];

/**
 * Filtering gives an empty list for an unknown id, so the result can be spread without a check.
 * The changes go onto a copy, which leaves the shared action as it was.
 */
const cardAction = (id: string, changes?: Partial<GridAction>) =>
  deviceCardActions.filter((action) => action.id === id).map((action) => ({ ...action, ...changes }));

const cardMenu = (actions: GridAction[]): Column => ({
  ...options,
  getActions: () => actions,
  // Wraps each entry's Action in DeviceCardAction, a component, so hooks can run there for the
  // single entry.
  withHook: (Action) => (entry) => <DeviceCardAction Action={Action} {...entry} />,
});

export type ColumnsByView = Record<"table" | "cards", Column[]>;

/**
 * The order of the ids is the order of the card's actions. The arrow function around cardAction
 * matters: flatMap also passes an index, which would otherwise arrive as the changes.
 */
export const automationDeviceListColumns: ColumnsByView = {
  table: [...assigned, { ...options, renderCell: ({ row, tabIndex }) => <AssignedDeviceRowMenu row={row} tabIndex={tabIndex} /> }],
  cards: [...assigned, cardMenu(["editDevice", "delete", "webConnect", "rebootDevice", "assignToRoom"].flatMap((id) => cardAction(id)))],
};

export const automationDeviceListNoRoomsColumns: ColumnsByView = {
  table: [
    ...discovered,
    {
      ...centred,
      field: "assignToRoom",
      headerName: "Assign to Room",
      type: "actions",
      width: 140,
      resizable: false,
      // A faceplate gets an empty cell, since false renders nothing.
      renderCell: ({ row, tabIndex }) => !row.isFaceplate && <AssignToRoomButton row={row} tabIndex={tabIndex} />,
    },
    { ...options, renderCell: ({ row, tabIndex }) => <AutomationDeviceRowMenu row={row} tabIndex={tabIndex} /> },
  ],
  cards: [...discovered, cardMenu([...cardAction("assignToRoom", { label: "Assign to Room" }), ...cardAction("delete")])],
};
