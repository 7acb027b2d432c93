/*
 * Defines the columns, row actions, bulk actions and groupings of the bulb tables. bulbColumns
 * closes over the table type, the view, the flashes and openDialog, so a cell needs nothing but
 * its row to act. A row action ends in openDialog with a dialog type and that row's bulb, whereas
 * the reboot and flash columns act through their own buttons.
 */
import Add from "@mui/icons-material/Add";
import DeleteOutlined from "@mui/icons-material/DeleteOutlined";
import Deselect from "@mui/icons-material/Deselect";
import DriveFileMoveOutlined from "@mui/icons-material/DriveFileMoveOutlined";
import LightbulbOutlined from "@mui/icons-material/LightbulbOutlined";
import LinkOff from "@mui/icons-material/LinkOff";
import SelectAll from "@mui/icons-material/SelectAll";
import type { BulkActionOption, GroupByOption } from "~/ui/grid/DataGridProps";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { type Bulb, typeLabel } from "../bulb";
import type { BulbDialogType } from "../dialogs/BulbDialogHost";
import { statusColumn } from "../gridParts";
import type { Flashes } from "../useBulbFlash";
import { BulbFlashButton, BulbNameCell, BulbRebootButton, type BulbTableType, SignalStrengthIcon } from "./bulbCells";

/**
 * The label is what the menu shows; the second entry picks the dialog and has to be a type that
 * BulbDialogHost knows.
 */
type RowAction = [label: string, dialogType: BulbDialogType];

const ungroupedRowActions: RowAction[] = [
  ["Add to Group", "addToGroup"],
  ["Edit Name", "editBulb"],
  ["Remove from Mesh", "deleteBulbFromMesh"],
];

const groupedRowActions: RowAction[] = [
  ["Move to New Group", "moveBulbToNewGroup"],
  ["Ungroup", "ungroupBulb"],
  ["Edit Name", "editBulb"],
  ["Delete", "deleteBulbFromGroup"],
];

const ungroupedBulkActions: BulkActionOption[] = [
  { id: "addToGroup", label: "Add selected to group", icon: <Add /> },
  { id: "flashBulbs", label: "Flash selected bulbs", icon: <LightbulbOutlined /> },
  { id: "deleteBulbFromMesh", label: "Remove all from mesh", icon: <DeleteOutlined /> },
];

/**
 * The move and ungroup ids are also dialog types, but selectAll, deselectAll and flashBulbs are
 * not, so a handler has to treat those three apart from the dialogs.
 */
const groupedBulkActions: BulkActionOption[] = [
  { id: "selectAll", label: "Select all", icon: <SelectAll /> },
  { id: "deselectAll", label: "Deselect all", icon: <Deselect /> },
  { id: "moveBulbToNewGroup", label: "Move Bulbs", icon: <DriveFileMoveOutlined /> },
  { id: "ungroupBulb", label: "Ungroup Bulbs", icon: <LinkOff /> },
  { id: "flashBulbs", label: "Flash bulbs", icon: <LightbulbOutlined /> },
];

export const bulkActionsOf = (tableType: BulbTableType) => (tableType === "grouped" ? groupedBulkActions : ungroupedBulkActions);

/**
 * The id closes both computed paths, which keeps bulbs with an equal status or type apart: bulbs 7
 * and 8 of one type give [label, 7] and [label, 8].
 */
export const bulbGroupings: GroupByOption<Bulb>[] = [
  { id: "default", label: "Default" },
  { id: "health", label: "Device Health", model: ["status", "id"] },
  { id: "type", label: "Type", modelGetter: ({ type, id }) => [typeLabel(type), id] },
];

type Table = { tableType: BulbTableType; isCardView: boolean; flashes: Flashes; openDialog(type: BulbDialogType, bulbs: Bulb[]): void };

/**
 * Builds a new array with new callbacks on each call, so a caller that needs stable columns has to
 * memoize the result.
 */
export function bulbColumns({ tableType, isCardView, flashes, openDialog }: Table): GridColumn<Bulb>[] {
  // The table type "bulbGroupDetailsBulbsList" shares the row actions of "grouped", as its bulbs
  // belong to a group too.
  const actionsOf = (bulb: Bulb) =>
    (tableType === "ungrouped" ? ungroupedRowActions : groupedRowActions).map(([label, dialogType]) => ({
      label,
      showInMenu: true,
      // Dialogs take a list, so the row's bulb is wrapped in one. This also meets the rule in
      // BulbDialogHost that "editBulb" needs exactly one bulb.
      onClick: () => openDialog(dialogType, [bulb]),
    }));
  // Shared by the two columns that hold a button instead of data, where sorting or exporting would
  // have no value to work on. The const assertion keeps align as the literal "center" rather than
  // a plain string.
  const buttonColumn = { width: 90, align: "center", sortable: false, disableColumnMenu: true, disableExport: true } as const;

  return [
    { field: "id", headerName: "Bulb ID", isKey: true, hide: true, togglable: false },
    statusColumn(isCardView),
    {
      field: "name",
      headerName: "Name",
      flex: 2,
      minWidth: 150,
      isTitle: true,
      renderCell: ({ row, tabIndex }) => <BulbNameCell bulb={row} actions={actionsOf(row)} {...{ tabIndex, isCardView, tableType }} />,
    },
    {
      field: "rssi",
      headerName: "Signal",
      width: 90,
      align: "center",
      // The column's value comes from network_health, not from the field it is named after, so the
      // grid works with the same number that the icon shows. Levels 3 and 5 look alike but remain
      // different values.
      valueGetter: (_, { network_health }) => network_health,
      renderCell: ({ row }) => <SignalStrengthIcon level={row.network_health} />,
    },
    { field: "st", headerName: "Service Tag", flex: 1, minWidth: 130 },
    { field: "model", headerName: "Model", flex: 1, minWidth: 100 },
    { field: "type", headerName: "Type", flex: 1, minWidth: 130, isImportant: true, valueGetter: (_, { type }) => typeLabel(type) },
    {
      field: "reboot",
      headerName: "Reboot",
      ...buttonColumn,
      renderCell: ({ row, tabIndex }) => <BulbRebootButton bulb={row} tabIndex={tabIndex} />,
    },
    {
      field: "flash",
      headerName: "Flash",
      ...buttonColumn,
      renderCell: ({ row, tabIndex }) => <BulbFlashButton bulb={row} tabIndex={tabIndex} flashes={flashes} />,
    },
    { field: "actions", headerName: "Actions", type: "actions", width: 90, getActions: ({ row }) => actionsOf(row) },
  ];
}
