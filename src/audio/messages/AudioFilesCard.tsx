/*
 * Uploads WAV files to a device and lists the ones it holds, with a delete button for each
 * numbered file. The card and its list share no props beyond the device id: both write through the
 * stored record of audio files, and the list reads that data with `useAudioFiles`. A file without
 * an id is shown by name alone, since deleting needs the id.
 */
import AudioFileOutlinedIcon from "@mui/icons-material/AudioFileOutlined";
import DeleteOutlinedIcon from "@mui/icons-material/DeleteOutlined";
import Box from "@mui/material/Box";
import CircularProgress from "@mui/material/CircularProgress";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { FileUploadArea } from "~/ui/upload/FileUploadArea";
import { useCommand } from "~/ui/writes/useCommand";
import type { OfDevice } from "../aurixRequests";
import { DeleteDialog, PlayButton } from "./libraryControls";
import { formatDuration } from "./message";
import { storedAudioFiles, useAudioFiles, useDeleteAurixAudioFileMutation, useUploadAurixAudioFileMutation } from "./messages.slice";

/**
 * 10 * 1024 * 1024 = 10485760 bytes. The requirement label of the upload area states this limit as
 * separate text, so the two have to change together.
 */
const MAX_FILE_BYTES = 10 * 1024 * 1024;

export function AudioFilesCard({ deviceId }: OfDevice) {
  const [uploadFile] = useUploadAurixAudioFileMutation();
  const { run, isBusy } = useCommand();
  // The area holds on to its last file, and shows a refusal only while it is empty.
  const [attempts, setAttempts] = useState(0);

  async function upload(file: File) {
    const form = new FormData();
    // The upload mutation reads both parts back from the form by these names to patch the cached
    // list, so a new name has to be changed there as well.
    form.append("audioFile", file);
    form.append("deviceId", deviceId);
    await run({
      send: () => storedAudioFiles(deviceId).write(() => uploadFile(form).unwrap()),
      success: "Audio file(s) uploaded successfully",
      failure: "Failed to upload audio file(s), please try again.",
    });
    // A new count is a new `key`, so React drops the old upload area and mounts an empty one. It
    // has to wait for the command to settle, or the area would be replaced in the middle of the
    // upload.
    setAttempts((count) => count + 1);
  }

  return (
    <CollapseCard alwaysOpen title="Audio Files" data-testid="audio-files-card">
      <Box sx={{ display: "grid", gap: 4, gridTemplateColumns: { xs: "minmax(0, 1fr)", md: "repeat(2, minmax(0, 1fr))" } }}>
        <FileUploadArea
          key={attempts}
          name="audio-files"
          accept="audio/wav, .wav"
          maxSize={MAX_FILE_BYTES}
          fileRequirements={[{ label: "WAV" }, { label: "Up to 10MB per file" }]}
          isLoading={isBusy}
          onSelect={upload}
        />
        <Box sx={{ maxHeight: 280, overflowY: "auto" }}>
          <AudioFileList deviceId={deviceId} />
        </Box>
      </Box>
    </CollapseCard>
  );
}

function AudioFileList({ deviceId }: OfDevice) {
  // `isFetching` stays false while the hook polls for missing ids, so the rows remain on screen
  // during those repeated reads.
  const { currentData, isFetching, refetch } = useAudioFiles(deviceId);
  const [deleteFile] = useDeleteAurixAudioFileMutation();
  const { run } = useCommand();
  // Only the id is kept; the name in the dialog is looked up at each render and is undefined once
  // the file has left the list.
  const [idToDelete, setIdToDelete] = useState<number>();

  // Returns the promise of the command, which the dialog waits for before it closes.
  const remove = (id: number) =>
    run({
      send: () => storedAudioFiles(deviceId).write(() => deleteFile({ deviceId, id }).unwrap()),
      success: "Audio file deleted successfully",
      failure: "Failed to delete audio file, please try again.",
    });

  // The order of the checks matters. Loading comes first, so that a first read under way is not
  // taken for a failure; only then does missing data mean that the read failed, and an empty list
  // is told apart from both.
  function list() {
    if (isFetching)
      return <CircularProgress aria-label="Loading" data-testid="audio-files-list-loading" sx={{ display: "block", mx: "auto", my: 4 }} />;
    if (!currentData)
      return (
        <div data-testid="audio-files-list-error">
          <ReadFailure text="Failed to load audio files, please refresh the page and try again." onReload={refetch} />
        </div>
      );
    if (!currentData.audioFiles.length) return <Typography data-testid="audio-files-list-empty">No audio files found.</Typography>;
    // A file without an id uses its name as the key, so its row is mounted anew once the id
    // arrives. A numbered file without a duration shows "0:00".
    return currentData.audioFiles.map(({ id, name, duration }) => (
      <Stack key={id ?? name} direction="row" data-testid={`audio-file-${id}`} sx={{ alignItems: "center", gap: 1, minHeight: 40 }}>
        <AudioFileOutlinedIcon color="primary" />
        <Typography noWrap sx={{ flex: 1 }}>
          {name}
        </Typography>
        {id === undefined ? (
          <Typography color="textSecondary">Still being added</Typography>
        ) : (
          <>
            <PlayButton name={name} />
            <Typography color="textSecondary">{formatDuration(duration ?? 0)}</Typography>
            <IconButton aria-label={`Delete ${name}`} data-testid={`audio-file-delete-${id}`} onClick={() => setIdToDelete(id)}>
              <DeleteOutlinedIcon />
            </IconButton>
          </>
        )}
      </Stack>
    ));
  }

  return (
    <>
      {list()}
      {idToDelete !== undefined && (
        <DeleteDialog
          testId="audio-file-delete"
          title="Delete Audio File"
          question="Are you sure you want to delete this audio file?"
          name={currentData?.audioFiles.find(({ id }) => id === idToDelete)?.name}
          onDelete={() => remove(idToDelete)}
          onClose={() => setIdToDelete(undefined)}
        />
      )}
    </>
  );
}
