/*
 * Shows the account's groups in a data grid, with a menu on each row that depends on whose group
 * it is. One query supplies the rows, and `groupColumns` turns them into cells and menus. Picking
 * "Delete Group" only stores the group in `removal`; that state opens the dialog, and the dialog's
 * submit runs `remove`, which reports the outcome itself. The other menu items leave for another
 * address.
 */
import DeleteOutlined from "@mui/icons-material/DeleteOutlined";
import EditOutlined from "@mui/icons-material/EditOutlined";
import SwapHoriz from "@mui/icons-material/SwapHoriz";
import { useMemo, useState } from "react";
import { useNavigate } from "react-router";
import { failureText, withLostAnswer } from "~/services/failure";
import { RemoveConfirmationDialog } from "~/ui/dialogs/deletion/RemoveConfirmationDialog";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { useCardToggle } from "~/ui/grid/cards/useCardToggle";
import type { GridAction, GridColumn } from "~/ui/grid/GridColumn";
import { ResponsiveDataGridV2 } from "~/ui/grid/ResponsiveDataGridV2";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { TruncatedText } from "~/ui/text/TruncatedText";
import { editGroupAddress, transferOwnershipAddress } from "../groupAddresses";
import { ALL_GROUPS, type UserGroup, useGetGroupsV1Query } from "../groups.slice";
import { removeGroups } from "../groupWrites";
import { customerCountText, GROUP_REMOVED, GroupPermissionsSummary, permissionsText, removeGroupTexts } from "./groupDisplay";

/**
 * A single array for all renders without data, so that the grid does not get new rows each time.
 */
const NO_GROUPS: UserGroup[] = [];
const getRowId = (group: UserGroup) => group.groupId;
/**
 * Ranks a group by the customers it covers: "all" counts as the largest safe integer and so sorts
 * above any real count, while a missing count ranks as 0.
 */
const reach = (group: UserGroup) => (group.hasAllCustomers ? Number.MAX_SAFE_INTEGER : (group.customerCount ?? 0));

function groupColumns(isMobile: boolean, actionsOf: (group: UserGroup) => GridAction[]): GridColumn<UserGroup>[] {
  // On mobile `sized(200, 2)` gives a fixed width of 200; elsewhere it gives a minimum of 200 and
  // a flex of 2, twice the share of a column with the default.
  const sized = (width: number, flex = 1) => ({ minWidth: width, ...(isMobile ? { width } : { flex }) });
  return [
    { field: "groupId", headerName: "Group ID", isKey: true, hide: true, togglable: false },
    {
      field: "name",
      headerName: "Group",
      ...sized(200, 2),
      isTitle: true,
      isImportant: true,
      renderCell: ({ row }) => (
        <TruncatedText showTooltip variant="inherit">
          {row.name}
        </TruncatedText>
      ),
    },
    { field: "userCount", headerName: "Users", ...sized(100), valueGetter: (count) => count ?? 0 },
    {
      field: "customerCount",
      headerName: "Customers",
      ...sized(120),
      isImportant: true,
      valueGetter: (_, group) => customerCountText(group),
      // The column's values are texts, among which "10" would come before "2" and "All" has no
      // number, so the order is taken from the rows.
      sortComparator: (_a, _b, a, b) => reach(a.row) - reach(b.row),
    },
    {
      field: "permissions",
      headerName: "Permissions",
      ...sized(220, 2),
      // The value is plain text even where the cell is drawn by a component, and a group without
      // permissions gets words in place of an empty string.
      valueGetter: (_, group) => permissionsText(group) || "No permissions",
      renderCell: ({ row }) => <GroupPermissionsSummary group={row} />,
    },
    { field: "actions", type: "actions", width: 56, align: "center", getActions: ({ row }) => actionsOf(row) },
  ];
}

export function GroupsTableV2({ id = "account-groups-v2" }: { id?: string }) {
  const navigate = useNavigate();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const cardToggle = useCardToggle(id);
  const groups = useGetGroupsV1Query(ALL_GROUPS, { refetchOnMountOrArgChange: true });
  // A new record at each opening, so that an earlier removal that ends late closes nothing.
  const [removal, setRemoval] = useState<{ groupId: string; name: string }>();

  // The columns are rebuilt only when the layout or `navigate` changes. The state setter used
  // inside is stable in React and needs no place in the dependencies.
  const columns = useMemo(() => {
    const item = (label: string, icon: GridAction["icon"], onClick: () => void) => ({ label, icon, onClick, showInMenu: true });
    return groupColumns(cardToggle.isMobile, ({ groupId, name, isOwner, canTransferOwnership }) => {
      const transfer = item("Transfer Ownership", <SwapHoriz />, () => navigate(transferOwnershipAddress(groupId)));
      // The owner's group can't be edited or deleted here. It offers the transfer to those who may
      // do it, and otherwise an empty list.
      if (isOwner) return canTransferOwnership ? [transfer] : [];
      return [
        item("Edit Group", <EditOutlined />, () => navigate(editGroupAddress(groupId))),
        item("Delete Group", <DeleteOutlined />, () => setRemoval({ groupId, name })),
      ];
    });
  }, [cardToggle.isMobile, navigate]);

  async function remove() {
    if (!removal) return;
    try {
      await removeGroups({ ids: [removal.groupId] });
      enqueueSuccessSnackbar(GROUP_REMOVED);
    } catch (failure) {
      // A failure ends here and is not thrown on, since the dialog is told that its messages are
      // handled outside.
      enqueueErrorSnackbar(withLostAnswer(failureText(failure, "Failed to delete group", ["ownMessage"]), failure));
    }
    // Runs after success and failure alike. If the dialog was closed during the request and opened
    // for a second group, `shown` is that newer record, and it stays open.
    setRemoval((shown) => (shown === removal ? undefined : shown));
  }

  // Only a failure with nothing to show replaces the grid. When a later read fails, the rows
  // already loaded remain.
  if (groups.isError && !groups.currentData) return <ReadFailure text="The groups could not be loaded." onReload={groups.refetch} />;
  return (
    <div data-testid="groups-data-grid">
      <ResponsiveDataGridV2
        id={id}
        name={id}
        storageKey={id}
        label="Groups table"
        autoHeight
        sx={{ minHeight: 400 }}
        cardToggle={cardToggle}
        isLoading={!groups.currentData}
        rows={groups.currentData?.items ?? NO_GROUPS}
        columns={columns}
        getRowId={getRowId}
        slotProps={{ toolbar: { tableID: id, quickFilterProps: { placeholder: "Search groups...", debounceMs: 500 } } }}
      />
      <RemoveConfirmationDialog
        {...removeGroupTexts(removal?.name)}
        handleMessagesExternally
        isOpen={Boolean(removal)}
        onClose={() => setRemoval(undefined)}
        onSubmit={remove}
      />
    </div>
  );
}
