/*
 * Builds the menu of a backup's row and keeps the row whose name is being edited. Choosing the
 * edit entry stores that row, which mounts the name dialog; closing the dialog clears it again.
 * Renaming and deleting go through the same mutation: deleting clears the template flag, while
 * renaming sends the name together with the flag. The caller has to render `nameDialog` itself, or
 * the edit entry shows nothing.
 */
import CheckCircle from "@mui/icons-material/CheckCircle";
import DeleteOutlined from "@mui/icons-material/DeleteOutlined";
import EditOutlined from "@mui/icons-material/EditOutlined";
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Divider from "@mui/material/Divider";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import { useState } from "react";
import { useSiteZone } from "~/locations/useSiteZone";
import { failureText } from "~/services/failure";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { useOwnClose } from "~/ui/dialogs/useOwnClose";
import { FormTextField } from "~/ui/form/FormTextField";
import { FormV2 } from "~/ui/form/FormV2";
import { SubmitButton } from "~/ui/form/SubmitButton";
import type { GridAction } from "~/ui/grid/GridColumn";
import { useSteadyFunction } from "~/ui/grid/rows/useSteadyFunction";
import { LabeledValue } from "~/ui/text/LabeledValue";
import { TruncatedText } from "~/ui/text/TruncatedText";
import { useCommand } from "~/ui/writes/useCommand";
import { formatBackupDate, isTemplate, type ListedBackup } from "./backups";
import { usePutDevicesConfigTemplateflagV1Mutation } from "./backups.slice";
import { storedCompanyBackups } from "./useBackupTemplates";

/** The menu of a backup's or template's row, and the dialog that it opens. */
export function useBackupRowActions() {
  // The row as it was when its menu entry was chosen; undefined while no dialog is open.
  const [edited, setEdited] = useState<ListedBackup>();
  const [putFlag] = usePutDevicesConfigTemplateflagV1Mutation();
  const { run } = useCommand();

  // Sends no `notes`, only the cleared flag. `unwrap` makes a failed request reject instead of
  // resolving with an error.
  const deleteTemplate = (backupId: string) =>
    run({
      send: () => putFlag({ backupId, isTemplate: false }).unwrap(),
      success: "Successfully deleted template.",
      failure: "Unable to delete a template. Please try again.",
    });

  const getBackupRowActions = useSteadyFunction((row: ListedBackup): GridAction[] => {
    // Shared by both kinds of row, which add their own id and label. Ids start with the row's id,
    // so they differ from row to row.
    const edit = { icon: <EditOutlined />, showInMenu: true, onClick: () => setEdited(row) };
    if (!isTemplate(row)) return [{ ...edit, id: `${row.id}-edit-backup-name`, label: "Rename Backup" }];
    // Both labels of the second entry run the same action. A template that is its device's newest
    // backup reads "Unmark as Template"; a row without `isMostRecent` reads "Delete File".
    return [
      { ...edit, id: `${row.id}-edit-template-name`, label: "Edit Template Name" },
      {
        id: `${row.id}-delete-template`,
        label: row.isMostRecent ? "Unmark as Template" : "Delete File",
        icon: <DeleteOutlined />,
        showInMenu: true,
        onClick: () => deleteTemplate(row.id),
      },
    ];
  });

  // The key gives each row a dialog of its own, so `isEditing` and the form's default values start
  // afresh when another row is opened.
  return {
    getBackupRowActions,
    nameDialog: edited && <BackupNameDialog key={edited.id} data={edited} onClose={() => setEdited(undefined)} />,
  };
}

/**
 * Shows the name as text until the pencil is pressed, then as a required field. It is open for as
 * long as it is mounted, so closing is up to the parent, which drops it.
 */
function BackupNameDialog({ data, onClose }: { data: ListedBackup; onClose(): void }) {
  const close = useOwnClose(onClose);
  const [isEditing, setIsEditing] = useState(false);
  const [putFlag] = usePutDevicesConfigTemplateflagV1Mutation();
  const { run } = useCommand();
  const { companyId } = useUserDetails();
  const siteZone = useSiteZone();
  // Taken from the row as it was opened, so the wording stays the same even if the flag has
  // changed since.
  const entity = isTemplate(data) ? "Template" : "Backup";

  async function save({ notes }: { notes: string }) {
    const isSaved = await run({
      // The flag goes with the name, and a colleague may have changed it.
      send: () =>
        storedCompanyBackups(companyId).change(({ list }) => {
          // If the row was opened as a plain backup and the list now has it as a template, true is
          // sent and the rename leaves it a template. Sending the row's own flag would undo that
          // change. The row serves only when the list has no such id.
          const current = list.find(({ id }) => id === data.id) ?? data;
          return putFlag({ backupId: data.id, isTemplate: isTemplate(current), notes }).unwrap();
        }),
      success: `${entity} Name updated successfully.`,
      failure: (reason) => failureText(reason, "Unable to update name. Please try again."),
    });
    // After a failure the dialog stays open, so the typed name is not lost and can be saved again.
    if (isSaved) close();
  }

  return (
    <Dialog open fullWidth onClose={() => close()}>
      <DialogTitle>{entity}&nbsp;Details</DialogTitle>
      <FormV2 defaultValues={{ notes: data.notes ?? "" }} onSuccess={save}>
        <DialogContent sx={{ display: "grid", gridTemplateColumns: "minmax(0, 1fr)", gap: 3, pt: 1 }}>
          {isEditing ? (
            <FormTextField autoFocus required name="notes" label={`${entity} Name`} />
          ) : (
            <Stack direction="row" sx={{ alignItems: "center", gap: 1 }}>
              <TruncatedText showTooltip>{data.notes}</TruncatedText>
              <IconButton aria-label="Edit name" color="primary" onClick={() => setIsEditing(true)}>
                <EditOutlined />
              </IconButton>
            </Stack>
          )}
          <Divider />
          {data.createdDate && (
            <Stack direction="row" sx={{ alignItems: "flex-end", gap: 1 }}>
              <LabeledValue title="Backup Date" value={formatBackupDate(data.createdDate, siteZone)} />
              <CheckCircle color="success" fontSize="small" />
            </Stack>
          )}
        </DialogContent>
        <DialogActions>
          <Button variant="text" onClick={() => close()}>
            Cancel
          </Button>
          <SubmitButton size="medium">Save</SubmitButton>
        </DialogActions>
      </FormV2>
    </Dialog>
  );
}
