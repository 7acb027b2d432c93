/*
 * Chooses the dialog for a given type and puts it in a window. dialogOf returns the matching
 * element or a falsy value, and the host opens a window just for an element, so no empty frame
 * appears.
 */
import type { Bulb, BulbGroup } from "../bulb";
import { AddBulbsToGroupDialog } from "./AddBulbsToGroupDialog";
import { BulbDialogWindow } from "./BulbDialogForm";
import { BulbGroupDialog } from "./BulbGroupDialog";
import { EditBulbNameDialog } from "./EditBulbNameDialog";
import { DeleteBulbDialog, DeleteBulbGroupsDialog, RemoveBulbsFromMeshDialog, UngroupBulbDialog } from "./removalDialogs";

/**
 * "default" has no case in dialogOf, so it shows nothing even while isOpen is true.
 */
export type BulbDialogType =
  | "default"
  | "addToGroup"
  | "moveBulbToNewGroup"
  | "ungroupBulb"
  | "deleteBulbFromMesh"
  | "editBulb"
  | "deleteBulbFromGroup"
  | "editGroup"
  | "deleteGroup";

type Props = {
  dialogType: BulbDialogType;
  isOpen: boolean;
  onClose(): void;
  bulbs?: Bulb[];
  bulbGroup?: BulbGroup;
  bulkBulbGroups?: BulbGroup[];
};

/** Nothing where the kind lacks what it acts on. */
function dialogOf({ dialogType, onClose, bulbs = [], bulbGroup, bulkBulbGroups = [] }: Props) {
  const hasBulbs = bulbs.length > 0;
  switch (dialogType) {
    case "addToGroup":
      return hasBulbs && <AddBulbsToGroupDialog selectedBulbs={bulbs} handleClose={onClose} />;
    case "moveBulbToNewGroup":
      return <AddBulbsToGroupDialog isMoveBulb selectedBulbs={bulbs} handleClose={onClose} />;
    case "deleteBulbFromGroup":
      return hasBulbs && <DeleteBulbDialog bulbs={bulbs} handleClose={onClose} />;
    case "ungroupBulb":
      return hasBulbs && <UngroupBulbDialog bulbs={bulbs} bulbGroup={bulbGroup} handleClose={onClose} />;
    case "deleteBulbFromMesh":
      return hasBulbs && <RemoveBulbsFromMeshDialog bulbs={bulbs} handleClose={onClose} />;
    case "deleteGroup":
      // Deletion reads the bulkBulbGroups list, unlike "editGroup", which reads bulbGroup. A
      // single group to delete therefore has to be passed in a list as well.
      return bulkBulbGroups.length > 0 && <DeleteBulbGroupsDialog bulbGroups={bulkBulbGroups} handleClose={onClose} />;
    case "editGroup":
      return bulbGroup && <BulbGroupDialog mode="edit" bulbGroup={bulbGroup} handleClose={onClose} />;
    case "editBulb":
      // Renaming works on one bulb: a selection of none or of two gives false, and no dialog
      // opens.
      return bulbs.length === 1 && <EditBulbNameDialog bulb={bulbs[0]} onClose={onClose} />;
  }
}

export function BulbDialogHost(props: Props) {
  // The dialog is chosen just while isOpen is true. Setting it to false unmounts window and
  // content together, so unsaved input is dropped.
  const dialog = props.isOpen && dialogOf(props);
  return dialog ? <BulbDialogWindow onClose={props.onClose}>{dialog}</BulbDialogWindow> : null;
}
