/*
 * Shows the bulb groups as a table or as cards, and lets the user create, edit, delete and flash
 * them. Row actions and the bulk action end in a few local functions: flashing sends its request
 * at once, while editing and deleting first open a dialog. One `BulbDialogHost` serves both of
 * those dialogs, with `dialogType` choosing which of the two persisted states opens and closes it.
 */
import Add from "@mui/icons-material/Add";
import DeleteOutlined from "@mui/icons-material/DeleteOutlined";
import EditOutlined from "@mui/icons-material/EditOutlined";
import LightbulbOutlined from "@mui/icons-material/LightbulbOutlined";
import { useState } from "react";
import { useLocationIds } from "~/locations/useLocationIds";
import { usePersistedDialogState } from "~/ui/dialogs/usePersistedDialogState";
import { useCardToggle } from "~/ui/grid/cards/useCardToggle";
import type { GridRowId } from "~/ui/grid/GridColumn";
import type { GridState } from "~/ui/grid/GridState";
import { ResponsiveDataGridV2 } from "~/ui/grid/ResponsiveDataGridV2";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import type { BulbGroup, BulbGroupRow } from "../bulb";
import { BulbActionButton } from "../dialogs/BulbActionButton";
import { BulbDialogHost, type BulbDialogType } from "../dialogs/BulbDialogHost";
import { BulbGroupDialog } from "../dialogs/BulbGroupDialog";
import { GridHeader } from "../gridParts";
import { FLASH_SECONDS, useStartBulbFlashMutation } from "../lighting.slice";
import { groupColumns, groupGroupings } from "./groupColumns";

/**
 * A shared constant keeps the default rows the same array between renders. An inline `[]` would
 * hand the grid a new reference each time.
 */
const NO_GROUPS: BulbGroupRow[] = [];
const bulkActions = [{ id: "deleteGroup", label: "Delete all", icon: <DeleteOutlined /> }];
const noRowsOverlay = {
  text: "Available light groups will appear here.",
  containerId: "bulb-groups-no-rows-container",
  textId: "bulb-groups-no-rows-text",
};

type Props = { bulbGroups?: BulbGroupRow[]; id?: string; initialState?: GridState; isLoading?: boolean; autoHeight?: boolean };

/**
 * `id` names the grid, its storage and its view toggle, and prefixes the keys of both dialog
 * states. Tables with separate settings therefore need different ids.
 */
export function BulbGroupsTable({ bulbGroups = NO_GROUPS, id = "BulbGroupsTable__id", initialState, isLoading, autoHeight = true }: Props) {
  const ids = useLocationIds();
  const view = useCardToggle(id);
  const [startFlash] = useStartBulbFlashMutation();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  // Editing and deleting keep separate states under separate keys because their data differ: one
  // group here, an array of groups below.
  const editing = usePersistedDialogState<BulbGroup>(false, `${id}-group-dialog`);
  const deleting = usePersistedDialogState<BulbGroup[]>(false, `${id}-bulk-group-dialog`);
  const [dialogType, setDialogType] = useState<BulbDialogType>("default");
  const [selection, setSelection] = useState<GridRowId[]>([]);
  // Any type other than "editGroup" selects the delete state, including the initial "default". A
  // new kind of dialog with its own state needs a branch here.
  const dialog = dialogType === "editGroup" ? editing : deleting;

  // Both calls are needed. `open` stores the group, but the host follows the state picked by
  // `dialogType`, so without the first call it could go on watching the delete state.
  function edit(group: BulbGroup) {
    setDialogType("editGroup");
    editing.open(group);
  }

  // Takes an array so that one path serves both callers: a row passes `[group]`, the bulk action
  // passes the selected rows.
  function askToDelete(groups: BulbGroup[]) {
    setDialogType("deleteGroup");
    deleting.open(groups);
  }

  async function flash(group: BulbGroup) {
    // The mutation takes bulb or group ids in one list, so a single group is wrapped in an array.
    // The error is read from the result and not caught, and either outcome ends in a snackbar
    // naming the group.
    const { error } = await startFlash({ locationId: ids.locationId, bulb_or_group_ids: [group.id], duration: FLASH_SECONDS });
    if (error) enqueueErrorSnackbar(`Failed to flash bulb group ${group.name}.`);
    else enqueueSuccessSnackbar(`Bulb group ${group.name} is flashing successfully.`);
  }

  // Called with a row's group, so each handler is bound to that group and needs no lookup when
  // clicked.
  const actionsOf = (group: BulbGroup) => [
    { label: "Edit Group", icon: <EditOutlined fontSize="small" />, showInMenu: true, onClick: () => edit(group) },
    { label: "Delete Group", icon: <DeleteOutlined fontSize="small" />, showInMenu: true, onClick: () => askToDelete([group]) },
    { label: "Flash Group", icon: <LightbulbOutlined fontSize="small" />, showInMenu: true, onClick: () => flash(group) },
  ];

  return (
    <div>
      <GridHeader title="Grouped Bulbs" view={view}>
        <BulbActionButton
          idPrefix="create-new-bulb-group"
          variant="outlined"
          startIcon={<Add />}
          buttonTitle="Create New Group"
          dialogElement={(handleClose) => <BulbGroupDialog mode="create" handleClose={handleClose} />}
        />
      </GridHeader>
      <ResponsiveDataGridV2
        {...{ id, initialState, autoHeight }}
        name={id}
        storageKey={id}
        label="Grouped Bulbs"
        noTitle
        noMobileMenu
        cardToggle={view}
        rows={bulbGroups}
        columns={groupColumns(ids, view.isCardView, actionsOf)}
        loading={isLoading}
        checkboxSelection={!view.isCardView}
        rowSelectionModel={selection}
        onRowSelectionModelChange={setSelection}
        slotProps={{
          toolbar: {
            tableID: id,
            groupByProps: { options: groupGroupings },
            bulkActionsProps: {
              options: bulkActions,
              // The selection holds ids, not rows, so the groups are looked up in the current
              // list. With `[2, 9]` selected and groups 1, 2 and 3 present, only group 2 reaches
              // the dialog. `includes` does not convert types, so a string "2" would not match the
              // number 2.
              onClickApply: () => askToDelete(bulbGroups.filter((group) => selection.includes(group.id))),
            },
          },
          noRowsOverlay,
        }}
      />
      <BulbDialogHost
        dialogType={dialogType}
        isOpen={dialog.isOpen}
        onClose={dialog.close}
        bulbGroup={editing.data}
        bulkBulbGroups={deleting.data}
      />
    </div>
  );
}
