import DeleteIcon from "@mui/icons-material/DeleteOutlined";
import EditIcon from "@mui/icons-material/Edit";
import MoreVertIcon from "@mui/icons-material/MoreVert";
import IconButton from "@mui/material/IconButton";
import ListItemIcon from "@mui/material/ListItemIcon";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import { type MouseEvent, useState } from "react";
import { useModalVisibility } from "~/ui/dialogs/ConfirmActionModal";
import { PtzDialog, type PtzDialogContent } from "./PtzDialog";
import { NOT_SET, type PtzGroupSlot, type PtzPatrol, type PtzPreset, type PtzTrace } from "./ptzRecords";

type Row =
  | { type: "Preset"; rowParams: PtzPreset }
  | { type: "Trace"; rowParams: PtzTrace }
  | { type: "Group"; rowParams: PtzGroupSlot }
  | { type: "Patrol"; rowParams: PtzPatrol; runStart(): void };

type Props = Row & { runDelete(): void; disableOption?: boolean };

function firstItemText(row: Row) {
  if (row.type === "Group") return row.rowParams.traceName.includes(NOT_SET) && "Add Trace";
  if (row.type === "Patrol") return !row.rowParams.patrolName.includes("PATROL") && "Add Patrol";
  return `Edit ${row.type}`;
}

export function PtzRowActionsMenu(props: Props) {
  const { type, rowParams, runDelete, disableOption = false } = props;
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const { isVisible, openModal, closeModal } = useModalVisibility();
  const firstText = firstItemText(props);
  const closeMenu = () => setAnchor(null);

  function openMenu(event: MouseEvent<HTMLElement>) {
    event.stopPropagation();
    setAnchor(event.currentTarget);
  }

  return (
    <>
      <IconButton aria-label="more" aria-haspopup="menu" size="small" onClick={openMenu}>
        <MoreVertIcon />
      </IconButton>
      <Menu open={Boolean(anchor)} anchorEl={anchor} onClose={closeMenu} onClick={closeMenu} slotProps={{ list: { dense: true } }}>
        {firstText && (
          <MenuItem onClick={props.type === "Patrol" ? props.runStart : openModal}>
            <ListItemIcon>
              <EditIcon fontSize="small" />
            </ListItemIcon>
            {firstText}
          </MenuItem>
        )}
        <MenuItem disabled={disableOption} onClick={runDelete}>
          <ListItemIcon>
            <DeleteIcon fontSize="small" />
          </ListItemIcon>
          Delete {type === "Group" ? "Trace" : type}
        </MenuItem>
      </Menu>
      {type !== "Patrol" && (
        <PtzDialog {...({ type, defaultValues: rowParams } as PtzDialogContent)} isEdit isOpen={isVisible} closeModal={closeModal} />
      )}
    </>
  );
}
