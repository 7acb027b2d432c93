/*
 * Shows the extended packs as a grid or as cards, with age, install date and a menu of actions per
 * row. The columns are built from the view, the connection and the count mismatch, and are kept
 * between renders until one of these changes. A menu item does no work itself: it reports the
 * action and the pack's id to the owner, which opens the matching dialog.
 */
import Close from "@mui/icons-material/Close";
import Edit from "@mui/icons-material/Edit";
import History from "@mui/icons-material/History";
import dayjs from "dayjs";
import utc from "dayjs/plugin/utc";
import { useMemo } from "react";
import { useCardToggle } from "~/ui/grid/cards/useCardToggle";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { ResponsiveDataGridV2 } from "~/ui/grid/ResponsiveDataGridV2";
import { useSteadyFunction } from "~/ui/grid/rows/useSteadyFunction";
import { BatteryAgeText } from "./BatteryAgeText";
import { isValidInstallDate } from "./batteries";
import type { BatteryPack } from "./batteryPacks.slice";
import type { BatteryDialogType } from "./useUpsBatteryPackActions";

// Has to run before a date cell is formatted, because dayjs.utc does not exist without the plugin.
dayjs.extend(utc);

const GRID_ID = "upsBatteryPacksTable";

type Props = {
  batteryPacks: BatteryPack[];
  handleOpenDialog(type: BatteryDialogType, id: number): void;
  hasBatteryCountMismatch: boolean;
  isError: boolean;
  isOnline: boolean;
};

/**
 * The const assertion keeps each type a literal, so that it fits BatteryDialogType when a click
 * passes it on.
 */
const rowActions = [
  { type: "edit", label: "Edit", icon: <Edit /> },
  { type: "replace", label: "Replace", icon: <History /> },
  { type: "delete", label: "Remove", icon: <Close /> },
] as const;

function packColumns(
  isCardView: boolean,
  isOnline: boolean,
  isPackMissing: boolean,
  open: Props["handleOpenDialog"],
): GridColumn<BatteryPack>[] {
  // Offline there are no actions. Online there are Edit and Replace, and Remove joins them while
  // the unit counts fewer packs than expected, which is when isPackMissing is true.
  const offered = rowActions.filter(({ type }) => isOnline && (type !== "delete" || isPackMissing));
  return [
    { field: "id", headerName: "", width: 70, align: "center", resizable: false, isKey: true, hide: isCardView },
    { field: "name", headerName: "Device Name", flex: 1, minWidth: 250, isTitle: true },
    {
      field: "age",
      headerName: "Age",
      flex: 1,
      minWidth: 100,
      maxWidth: 180,
      isImportant: true,
      // The grid works with whole months, while the cell shows its own text: a pack of 10 March is
      // 1 month old on 9 May. A date that fails the check gives undefined rather than an age of
      // decades.
      valueGetter: (_, { dateAdded }) => (isValidInstallDate(dateAdded) ? dayjs().diff(dateAdded, "month") : undefined),
      renderCell: ({ row, tabIndex }) => <BatteryAgeText dateAdded={row.dateAdded} tabIndex={tabIndex} />,
    },
    {
      field: "dateAdded",
      headerName: "Install Date",
      flex: 1,
      minWidth: 200,
      isImportant: true,
      // In UTC, as the edit dialog shows and stores it.
      valueFormatter: (_, { dateAdded }) => (isValidInstallDate(dateAdded) ? dayjs.utc(dateAdded).format("MMMM D, YYYY") : ""),
    },
    {
      field: "Actions",
      type: "actions",
      width: 48,
      // Just the id goes out, so the dialog looks up the pack as it is at that time and not as it
      // was when the menu was built.
      getActions: ({ row }) =>
        offered.map(({ type, label, icon }) => ({ label, icon, showInMenu: true, onClick: () => open(type, row.id) })),
    },
  ];
}

export function ExtendedBatteryPacksTable({ batteryPacks, handleOpenDialog, hasBatteryCountMismatch, isError, isOnline }: Props) {
  const cardToggle = useCardToggle(GRID_ID);
  // The owner creates handleOpenDialog anew on each render; as a direct dependency it would
  // rebuild the columns every time.
  const open = useSteadyFunction(handleOpenDialog);
  const columns = useMemo(
    () => packColumns(cardToggle.isCardView, isOnline, hasBatteryCountMismatch, open),
    [cardToggle.isCardView, isOnline, hasBatteryCountMismatch, open],
  );
  // This return has to stay below the hooks, which must run in the same order whether or not there
  // are packs.
  if (!batteryPacks.length) return null;
  return (
    <div data-testid="extended-battery-table">
      <ResponsiveDataGridV2
        id={GRID_ID}
        name={GRID_ID}
        title="Extended Battery Packs"
        autoHeight
        hideFooter
        noToolbar
        hideMobileSearch
        disableRowSelectionOnClick
        cardToggle={cardToggle}
        columns={columns}
        rows={batteryPacks}
        error={isError}
      />
    </div>
  );
}
