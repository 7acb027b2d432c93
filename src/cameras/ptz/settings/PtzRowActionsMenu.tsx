/*
 * Builds the menu at the end of a table row for four kinds of record, with an optional first entry
 * that edits, adds or records, and a second one that deletes. The `Row` union ties each kind to
 * the shape of its record, and the kind then decides the wording and the action. A patrol starts
 * recording through its callback, while the others open `PtzDialog` filled from the row.
 */
import DeleteIcon from "@mui/icons-material/DeleteOutlined";
import EditIcon from "@mui/icons-material/Edit";
import ListItemIcon from "@mui/material/ListItemIcon";
import MenuItem from "@mui/material/MenuItem";
import { useModalVisibility } from "~/ui/dialogs/ConfirmActionModal";
import { MoreMenu } from "~/ui/menus/MoreMenu";
import { removalEntry } from "~/ui/menus/removalEntry";
import { PtzDialog, type PtzDialogContent } from "./PtzDialog";
import { NOT_SET, type PtzGroupSlot, type PtzPatrol, type PtzPreset, type PtzTrace } from "./ptzRecords";

/**
 * Only a patrol needs `runStart`, as it is made by moving the camera and has no dialog.
 */
type Row =
  | { type: "Preset"; rowParams: PtzPreset }
  | { type: "Trace"; rowParams: PtzTrace }
  | { type: "Group"; rowParams: PtzGroupSlot }
  | { type: "Patrol"; rowParams: PtzPatrol; runStart(): void };

type Props = Row & { runDelete(): void; disableOption?: boolean };

/**
 * A false result leaves the first entry out. A group slot named "Not set" offers "Add Trace", a
 * filled one offers nothing, and a patrol named "PATROL 2" can no longer be recorded from here.
 */
function firstItemText(row: Row) {
  if (row.type === "Group") return row.rowParams.traceName.includes(NOT_SET) && "Add Trace";
  if (row.type === "Patrol") return !row.rowParams.patrolName.includes("PATROL") && "Add Patrol";
  return `Edit ${row.type}`;
}

export function PtzRowActionsMenu(props: Props) {
  const { type, rowParams, runDelete, disableOption = false } = props;
  const { isVisible, openModal, closeModal } = useModalVisibility();
  // The whole `props` object is passed, because checking `type` narrows the record only while both
  // sit in one object. The destructured pair has lost that link, hence the cast at the dialog.
  const firstText = firstItemText(props);

  // The dialog stands beside the menu and not inside it, so it does not depend on the menu staying
  // open.
  return (
    <>
      <MoreMenu aria-label="more" size="small" listProps={{ dense: true }} onClick={(event) => event.stopPropagation()}>
        {firstText && (
          <MenuItem onClick={props.type === "Patrol" ? props.runStart : openModal}>
            <ListItemIcon>
              <EditIcon fontSize="small" />
            </ListItemIcon>
            {firstText}
          </MenuItem>
        )}
        <MenuItem disabled={disableOption} sx={removalEntry} onClick={runDelete}>
          <ListItemIcon>
            <DeleteIcon fontSize="small" />
          </ListItemIcon>
          Delete {type === "Group" ? "Trace" : type}
        </MenuItem>
      </MoreMenu>
      {type !== "Patrol" && (
        <PtzDialog {...({ type, defaultValues: rowParams } as PtzDialogContent)} isEdit isOpen={isVisible} closeModal={closeModal} />
      )}
    </>
  );
}
