import Delete from "@mui/icons-material/Delete";
import Edit from "@mui/icons-material/Edit";
import MoreVert from "@mui/icons-material/MoreVert";
import IconButton from "@mui/material/IconButton";
import ListItemIcon from "@mui/material/ListItemIcon";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import { useState } from "react";
import { useNavigate } from "react-router";
import { RemoveConfirmationDialog } from "~/ui/dialogs/deletion/RemoveConfirmationDialog";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { Table } from "~/ui/legacy-table/Table";
import type { TableColumn } from "~/ui/legacy-table/tableModel";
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
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const [isAsking, setIsAsking] = useState(false);

  const idOf = (part: string) => `users-table_${userId}-actions_${part}`;
  const entries = [
    { part: "edit", label: "Edit", Icon: Edit, choose: () => navigate(editUserAddress(userId, true)) },
    { part: "delete", label: "Delete", Icon: Delete, choose: () => setIsAsking(true) },
  ];

  return (
    <>
      <IconButton id={idOf("more")} aria-haspopup="true" aria-label="actions_more" onClick={(event) => setAnchor(event.currentTarget)}>
        <MoreVert />
      </IconButton>
      <Menu
        id="basic-menu"
        anchorEl={anchor}
        open={Boolean(anchor)}
        slotProps={{ list: { "aria-labelledby": "basic-button" } }}
        onClose={() => setAnchor(null)}
      >
        {entries.map(({ part, label, Icon, choose }) => (
          <MenuItem
            key={part}
            id={idOf(part)}
            onClick={() => {
              setAnchor(null);
              choose();
            }}
          >
            <ListItemIcon id={idOf(`${part}-icon`)}>
              <Icon />
            </ListItemIcon>
            <span id={idOf(`${part}-title`)}>{label}</span>
          </MenuItem>
        ))}
      </Menu>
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
