/*
 * Shows the rows of people with access in a grid and gives each row the actions that its status
 * and project type allow. Choosing a removal or a permission change remembers the row and opens a
 * dialog from the registry, which gets the row and the functions to run. Resending goes back to
 * the page instead, which owns the invite dialog. The removal hook lives here but is called by the
 * page, so that its running state can block the whole page and not just the table.
 */
import CancelOutlined from "@mui/icons-material/CancelOutlined";
import DeleteOutlined from "@mui/icons-material/DeleteOutlined";
import EditOutlined from "@mui/icons-material/EditOutlined";
import SendOutlined from "@mui/icons-material/SendOutlined";
import { useMemo, useState } from "react";
import type { ProjectAccessRow } from "~/automation/account/invitation";
import { failureText } from "~/services/failure";
import type { LocationIds } from "~/services/session/addresses";
import { DialogHost } from "~/ui/dialogs/registry/DialogHost";
import type { DialogKey } from "~/ui/dialogs/registry/DialogKey";
import { useDialogState } from "~/ui/dialogs/registry/useDialogState";
import type { CardToggle } from "~/ui/grid/cards/useCardToggle";
import type { GroupByOption } from "~/ui/grid/DataGridProps";
import type { GridAction, GridColumn } from "~/ui/grid/GridColumn";
import { ResponsiveDataGridV2 } from "~/ui/grid/ResponsiveDataGridV2";
import { useSteadyFunction } from "~/ui/grid/rows/useSteadyFunction";
import { useCommand } from "~/ui/writes/useCommand";
import { isActive, statusColumn, statusLabel } from "../accessStatus";
import { keysOfProjectType } from "../applications";
import { deleteEndUser } from "../endUserAccess";
import type { ResendData } from "../invitations/CustomerInviteWizard";
import { useCancelInvite } from "../invitations/useInvitations";

export const MANAGE_ACCESS_TABLE_ID = "manageAccessTable";

/**
 * Grouping by status goes by the label that a reader sees, not by the raw status, and so needs a
 * getter where the project type can name its fields.
 */
const groupings: GroupByOption<ProjectAccessRow>[] = [
  { id: "default", label: "Default" },
  { id: "projectType", label: "Project Type", model: ["projectType", "email"] },
  { id: "status", label: "Status", modelGetter: ({ status, email }) => [statusLabel(status), email] },
];

/**
 * The ID column serves as the row key; it is hidden and can't be switched on.
 */
const dataColumns: GridColumn<ProjectAccessRow>[] = [
  { field: "id", headerName: "ID", hide: true, isKey: true, togglable: false },
  { field: "email", headerName: "Email", flex: 1, minWidth: 150, isTitle: true },
  { field: "projectType", headerName: "Project Type", flex: 1, minWidth: 150, isImportant: true },
  statusColumn(),
];

/** Both removals tell how they went and answer whether they succeeded. The whole page waits while one runs. */
export function useAccessRemoval({ customerId, locationId }: LocationIds) {
  const { run, isBusy: isDeleting } = useCommand();
  const { cancelInvite, isCancelling } = useCancelInvite(customerId);
  return {
    isRunning: isDeleting || isCancelling,
    // Dialogs pass just the projects and the row's id; the location is filled in here.
    cancelInvite: (projects: string[], id: string) => cancelInvite(projects, id, locationId),
    deleteUser: (id: string) =>
      run({
        send: () => deleteEndUser(id),
        success: "User successfully deleted",
        // The second argument is the wording for this action, passed along with the failure
        // itself.
        failure: (failure) => failureText(failure, "Could not delete user"),
      }),
  };
}

type Props = {
  rows: ProjectAccessRow[];
  cardToggle: CardToggle;
  isBusy: boolean;
  removal: ReturnType<typeof useAccessRemoval>;
  onResend(invitation: ResendData): void;
};

export function ManageAccessTable({ rows, cardToggle, isBusy, removal, onResend }: Props) {
  const { dialog, openDialog, closeDialog } = useDialogState();
  // A copy of the row as it was when the action was chosen. It isn't reset on closing, and the
  // dialog host below isn't mounted until a first row has been chosen.
  const [chosen, setChosen] = useState<ProjectAccessRow>();
  // The page creates a new `onResend` at each render. As a direct dependency of the memo below it
  // would rebuild the columns every time.
  const resend = useSteadyFunction(onResend);

  const columns = useMemo((): GridColumn<ProjectAccessRow>[] => {
    // For example, a pending row gets Resend Invite and Cancel Invite, an active row with just
    // "connect" gets Add Permission and Delete User, one with "connect" and "oculinview" gets
    // Delete User, and an active row without "connect" gets nothing.
    function actionsOf(row: ProjectAccessRow): GridAction[] {
      // The row's own `projects` says "kt" for either brand.
      const projects = keysOfProjectType(row.projectType);
      // The row is set in the same event that opens the dialog, so the host renders with the row
      // already in place.
      const opening = (key: DialogKey) => () => {
        setChosen(row);
        openDialog([true, key]);
      };
      // Comes before the test for "connect", because an invitation that wasn't accepted can be
      // resent or cancelled for an automation system too.
      if (!isActive(row.status)) {
        return [
          { label: "Resend Invite", icon: <SendOutlined />, onClick: () => resend({ email: row.email, connectUserId: row.id, projects }) },
          { label: "Cancel Invite", icon: <CancelOutlined />, onClick: opening("cancelInviteManageAccessDialog") },
        ];
      }
      // A system that has been handed over is the customer's.
      if (!projects.includes("connect")) return [];
      const addPermission = { label: "Add Permission", icon: <EditOutlined />, onClick: opening("editPermissionsManageAccessDialog") };
      const deleteUser = { label: "Delete User", icon: <DeleteOutlined />, onClick: opening("deleteUserManageAccessDialog") };
      // With the camera app already granted there is no permission left to add.
      return projects.includes("oculinview") ? [deleteUser] : [addPermission, deleteUser];
    }
    // `isBusy` is baked into the actions, which is why the columns have to be rebuilt when it
    // changes.
    const getActions = ({ row }: { row: ProjectAccessRow }) =>
      actionsOf(row).map((action) => ({ ...action, showInMenu: true, disabled: isBusy }));
    return [...dataColumns, { field: "actions", type: "actions", align: "right", width: 10, minWidth: 50, getActions }];
  }, [isBusy, openDialog, resend]);

  async function closeAfter(removing: Promise<boolean>) {
    // Closes only on a true answer, so after a failure the dialog stays open for another try.
    if (await removing) closeDialog();
  }

  return (
    <>
      <ResponsiveDataGridV2
        id={MANAGE_ACCESS_TABLE_ID}
        name={MANAGE_ACCESS_TABLE_ID}
        storageKey={MANAGE_ACCESS_TABLE_ID}
        label="Users with access"
        noTitle
        autoHeight
        hideFooter
        disableColumnMenu
        disableRowSelectionOnClick
        cardToggle={cardToggle}
        rows={rows}
        columns={columns}
        slotProps={{ toolbar: { tableID: MANAGE_ACCESS_TABLE_ID, groupByProps: { options: groupings } } }}
      />
      {chosen && (
        <DialogHost
          dialog={dialog}
          closeDialog={closeDialog}
          selectedRows={[chosen.id]}
          selectedUser={chosen}
          projects={keysOfProjectType(chosen.projectType)}
          deleteUser={(id: string) => closeAfter(removal.deleteUser(id))}
          cancelInvite={(projects: string[], id: string) => closeAfter(removal.cancelInvite(projects, id))}
        />
      )}
    </>
  );
}
