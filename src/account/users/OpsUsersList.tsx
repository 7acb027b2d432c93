/*
 * Lists the operations users in the older table, with a menu in each row to edit or delete that
 * user. The list reads the users and turns them into rows, while every menu keeps its own state
 * for the question it asks. A deletion goes through `removeOpsUser`, and the rows change only when
 * the query gives new data.
 */
import Add from "@mui/icons-material/Add";
import Delete from "@mui/icons-material/Delete";
import Edit from "@mui/icons-material/Edit";
import Button from "@mui/material/Button";
import ListItemIcon from "@mui/material/ListItemIcon";
import MenuItem from "@mui/material/MenuItem";
import { useState } from "react";
import { Link, useNavigate } from "react-router";
import { RemoveConfirmationDialog } from "~/ui/dialogs/deletion/RemoveConfirmationDialog";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { MoreMenu } from "~/ui/menus/MoreMenu";
import { removalEntry } from "~/ui/menus/removalEntry";
import { Table } from "~/ui/older/table/Table";
import type { TableColumn } from "~/ui/older/table/tableModel";
import { addUserAddress, editUserAddress } from "../accountAddress";
import { type OpsUser, useGetOpsusersV1Query } from "./opsUsers.slice";
import { removeOpsUser } from "./userWrites";

/**
 * For a list read 40 seconds ago, opening the page sends no request. One read 75 seconds ago is
 * asked for again.
 */
const FRESH_SECONDS = 60;

const columns: TableColumn[] = [
  { name: "user", label: "User" },
  { name: "groups", label: "Groups" },
  { name: "technicianId", label: "Technician ID" },
  { name: "actions", width: "1rem", align: "center", padding: 0 },
];

export function OpsUsersList() {
  const { currentData, isLoading, isError, refetch } = useGetOpsusersV1Query({}, { refetchOnMountOrArgChange: FRESH_SECONDS });
  // When a repeated read fails but an older list is there, the list stays on screen.
  if (isError && !currentData) return <ReadFailure text="The users could not be read." onReload={refetch} />;

  // Apart from `key`, the names must match those in `columns`, which is how a cell finds its
  // column. Before the first answer the rows are undefined, not an empty list.
  const rows = currentData?.items.map(({ userId, fullName, groups, technicianId }) => ({
    key: userId,
    user: fullName,
    groups: groups.map(({ name }) => name).join(", "),
    technicianId,
    actions: <OpsUserActionsMenu userId={userId} fullName={fullName} />,
  }));
  return (
    <>
      <Button
        component={Link}
        to={addUserAddress(true)}
        startIcon={<Add />}
        sx={{ display: "flex", width: "fit-content", ml: "auto", mb: 2 }}
      >
        Add User
      </Button>
      <Table isLoading={isLoading} columnConfig={columns} rowData={rows} />
    </>
  );
}

/**
 * A component of its own, because each row needs its own state and hooks can't be called inside
 * the `map` above.
 */
function OpsUserActionsMenu({ userId, fullName }: Pick<OpsUser, "userId" | "fullName">) {
  const navigate = useNavigate();
  // Goes back to false once the deletion has ended, whether it worked or not. `finally` passes a
  // failure on, so the dialog still gets it.
  const [isAsking, setIsAsking] = useState(false);

  // The user id keeps the ids of different rows apart: "edit" for the user "trainee" gives
  // "users-table_trainee-actions_edit".
  const idOf = (part: string) => `users-table_${userId}-actions_${part}`;
  // `part` is the key and the id of an entry, and "delete" also selects the removal style, so
  // renaming it changes the look.
  const entries = [
    { part: "edit", label: "Edit", Icon: Edit, choose: () => navigate(editUserAddress(userId, true)) },
    { part: "delete", label: "Delete", Icon: Delete, choose: () => setIsAsking(true) },
  ];

  return (
    <>
      <MoreMenu
        id={idOf("more")}
        aria-label="actions_more"
        menuProps={{ id: "basic-menu" }}
        listProps={{ "aria-labelledby": "basic-button" }}
      >
        {entries.map(({ part, label, Icon, choose }) => (
          <MenuItem key={part} id={idOf(part)} sx={part === "delete" ? removalEntry : undefined} onClick={choose}>
            <ListItemIcon id={idOf(`${part}-icon`)}>
              <Icon />
            </ListItemIcon>
            <span id={idOf(`${part}-title`)}>{label}</span>
          </MenuItem>
        ))}
      </MoreMenu>
      <RemoveConfirmationDialog
        isOpen={isAsking}
        title="Delete user"
        subTitle={
          <>
            Are you sure you want to delete this user?
            <QuestionTarget lines={[fullName]} />
          </>
        }
        validationKey="DELETE"
        deleteButtonLabel="Continue"
        successfulMessage="User successfully deleted"
        onClose={() => setIsAsking(false)}
        onSubmit={() => removeOpsUser(userId).finally(() => setIsAsking(false))}
      />
    </>
  );
}
