import Delete from "@mui/icons-material/Delete";
import Edit from "@mui/icons-material/Edit";
import ListItemIcon from "@mui/material/ListItemIcon";
import MenuItem from "@mui/material/MenuItem";
import { useState } from "react";
import { useNavigate } from "react-router";
import { RemoveConfirmationDialog } from "~/ui/dialogs/deletion/RemoveConfirmationDialog";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { MoreMenu } from "~/ui/menus/MoreMenu";
import { removalEntry } from "~/ui/menus/removalEntry";
import { Table } from "~/ui/older/table/Table";
import type { TableColumn } from "~/ui/older/table/tableModel";
import { editUserAddress } from "../accountAddress";
import { useDeleteOpsusersV1Mutation, useGetOpsusersV1Query } from "./opsUsers.slice";

const FRESH_SECONDS = 60;

const columns: TableColumn[] = [
  { name: "user", label: "User" },
  { name: "groups", label: "Groups" },
  { name: "technicianId", label: "Technician ID" },
  { name: "actions", width: "1rem", align: "center", padding: 0 },
];

export function OpsUsersList() {
  const { currentData, isLoading, isError, refetch } = useGetOpsusersV1Query({}, { refetchOnMountOrArgChange: FRESH_SECONDS });
  if (isError && !currentData) return <ReadFailure text="The users could not be read." onReload={refetch} />;

  const rows = currentData?.items.map(({ userId, fullName, groups, technicianId }) => ({
    key: userId,
    user: fullName,
    groups: groups.map(({ name }) => name).join(", "),
    technicianId,
    actions: <OpsUserActionsMenu userId={userId} />,
  }));
  return <Table isLoading={isLoading} columnConfig={columns} rowData={rows} />;
}

function OpsUserActionsMenu({ userId }: { userId: string }) {
  const navigate = useNavigate();
  const [deleteOpsUser] = useDeleteOpsusersV1Mutation();
  const [isAsking, setIsAsking] = useState(false);

  const idOf = (part: string) => `users-table_${userId}-actions_${part}`;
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
        subTitle="Are you sure you want to delete this user?"
        validationKey="DELETE"
        deleteButtonLabel="Continue"
        successfulMessage="User successfully deleted"
        onClose={() => setIsAsking(false)}
        onSubmit={() =>
          deleteOpsUser({ userId })
            .unwrap()
            .finally(() => setIsAsking(false))
        }
      />
    </>
  );
}
