/*
 * Lists the location's backups and restores the project from the chosen one after a confirmation.
 * The select keeps just an id; the backup itself is looked up in the current list on each render,
 * and that lookup feeds the select, the question and the request. `enabled` doesn't hold back the
 * read, but it gates the restore button, the failure message and the Reload button.
 */
import Restore from "@mui/icons-material/Restore";
import Button from "@mui/material/Button";
import MenuItem from "@mui/material/MenuItem";
import Stack from "@mui/material/Stack";
import TextField from "@mui/material/TextField";
import { skipToken } from "@reduxjs/toolkit/query";
import { useState } from "react";
import { useLocationIds } from "~/locations/useLocationIds";
import { failureText, isFailedRead } from "~/services/failure";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { RemoveConfirmationDialog } from "~/ui/dialogs/deletion/RemoveConfirmationDialog";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import { useReadFailureMessage } from "~/ui/snackbar/useReadFailureMessage";
import { useCommand } from "~/ui/writes/useCommand";
import { CardFrame, CardHeading, RefreshProgress } from "../project-cards/cardParts";
import {
  type ProjectBackup,
  useGetKeysteadProjectbackupsV1Query,
  usePostKeysteadProjectbackupsRestoreV1Mutation,
} from "./projectBackups.slice";

/**
 * A backup with a type reads as its creation time, " - " and the type, for example "- Manual" at
 * the end; one without a type shows the time alone.
 */
const textOf = ({ createdAt, metadata }: ProjectBackup) => (metadata?.Backuptype ? `${createdAt} - ${metadata.Backuptype}` : createdAt);

/** `enabled` is the caller's word that the controller can be restored now. */
export function RestoreProjectFromBackupCard({ enabled }: { enabled: boolean }) {
  const { locationId } = useLocationIds();
  // Without a locationId the query is skipped, and the select stays empty.
  const list = useGetKeysteadProjectbackupsV1Query(locationId ? { locationId } : skipToken, ON_OPENING);
  const [postRestore] = usePostKeysteadProjectbackupsRestoreV1Mutation();
  const { run, isBusy } = useCommand();
  const [chosenId, setChosenId] = useState("");
  const [isConfirming, setIsConfirming] = useState(false);
  // An empty object stands in for the list while restoring is not enabled, so a failed read raises
  // no message for a card that can't be used anyway.
  useReadFailureMessage(enabled ? list : {}, "Could not fetch backups. Please try again later.");

  const backups = list.currentData?.backups ?? [];
  // If a refetch brings a list without the chosen backup, `chosen` becomes undefined and backupId
  // falls back to "". The select then shows nothing and the restore button is disabled, so no id
  // outside the list can newly be put to the user for confirmation.
  const chosen = backups.find((backup) => backup.backupId === chosenId);
  const backupId = chosen?.backupId ?? "";

  async function restore() {
    await run({
      send: () => postRestore({ locationId, backupId }).unwrap(),
      success: "Restore Backup initiated.",
      failure: (failure) => failureText(failure, "Could not initiate restore."),
    });
    // Reached after a refused restore as well: the question closes, while chosenId stays, so the
    // user can try again without choosing anew.
    setIsConfirming(false);
  }

  return (
    <div>
      <RefreshProgress isShown={list.isFetching} />
      <CardFrame>
        <CardHeading title="Restore Project from Backup" description="Choose a backup below to restore the project." />
        <Stack direction="row" sx={{ alignItems: "center", flexWrap: "wrap", gap: 2 }}>
          <TextField
            select
            id="restore_backup_select"
            label="Backup"
            size="small"
            value={backupId}
            onChange={({ target }) => setChosenId(target.value)}
            sx={{ width: "100%", maxWidth: 300 }}
          >
            {backups.map((backup) => (
              <MenuItem key={backup.backupId} value={backup.backupId}>
                {textOf(backup)}
              </MenuItem>
            ))}
          </TextField>
          <Button
            variant="outlined"
            startIcon={<Restore />}
            disabled={!backupId || !enabled || isBusy}
            onClick={() => setIsConfirming(true)}
          >
            Restore from Backup
          </Button>
          {enabled && isFailedRead(list) && (
            <Button variant="text" loading={list.isFetching} onClick={list.refetch}>
              Reload
            </Button>
          )}
        </Stack>
      </CardFrame>
      <RemoveConfirmationDialog
        isOpen={isConfirming}
        onClose={() => setIsConfirming(false)}
        onSubmit={restore}
        handleMessagesExternally
        validationKey=""
        title="Are you sure you want to restore this project?"
        subTitle={chosen ? <QuestionTarget lines={[textOf(chosen)]} /> : ""}
        description="This will restore the project to the state it was in when the backup was taken. This action cannot be undone. Are you sure you want to continue?"
        deleteButtonLabel="Yes, Continue"
      />
    </div>
  );
}
