/*
 * Takes driver files by drop or by choice and uploads them in turn, showing a line for each.
 * `useDriverUploads` keeps two things: a list in state for the screen, and a promise chain in a
 * ref for the order of work. Each new file is put in the list at once and hung on the end of the
 * chain; its progress is written back to its entry by ID. Cancelling aborts the file's own signal
 * and leaves the rest of the queue in place.
 */
import CheckCircle from "@mui/icons-material/CheckCircle";
import ErrorIcon from "@mui/icons-material/Error";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import Paper from "@mui/material/Paper";
import Typography from "@mui/material/Typography";
import { useRef, useState } from "react";
import { formatBytes } from "~/services/format/formatBytes";
import { holdUnfinishedWork } from "~/services/session/unfinishedWork";
import { useFileDrop } from "~/ui/upload/useFileDrop";
import { OpsToolPage } from "../OpsToolPage";
import { DRIVER_EXTENSION, isRunning, MAX_SIZE_BYTES, type UploadProgress, uploadDriver, uploadMessage } from "./driverUpload";

type Upload = { id: number; file: File; progress: UploadProgress; cancel: () => void };

/** Uploads one file after the other, since each is held in memory whole. A failure stops none of the others. */
function useDriverUploads() {
  const [uploads, setUploads] = useState<Upload[]>([]);
  // A ref, because several files are added within one event and each must see the chain as the
  // last one left it, which state would show only after a redraw.
  const queue = useRef({ lastId: 0, end: Promise.resolve() });

  function add(file: File) {
    // A counter and not the file name, since the same file may be added twice. It also serves as
    // the React key.
    const id = ++queue.current.lastId;
    const abort = new AbortController();
    const show = (progress: UploadProgress) =>
      setUploads((all) => all.map((upload) => (upload.id === id ? { ...upload, progress } : upload)));
    // Steps that arrive after a cancel are dropped, or they would turn an aborted line back into a
    // running one.
    const showStep = (progress: UploadProgress) => !abort.signal.aborted && show(progress);

    function cancel() {
      abort.abort();
      show({ state: "aborted" });
    }

    // The entry has to go in before any progress is shown: `show` only maps over existing entries,
    // so a step for an unknown ID would be lost.
    setUploads((all) => [...all, { id, file, cancel, progress: { state: "preparing" } }]);
    // Files a and b give: upload a, show its end, upload b, show its end. `uploadDriver` has to
    // resolve with the end state even when it fails; a rejection would skip every file queued
    // behind it. A file cancelled while waiting still takes its turn, with its signal already
    // aborted.
    queue.current.end = queue.current.end.then(() => uploadDriver(file, abort.signal, showStep)).then(show);
    // `holdUnfinishedWork()` is called right now, while the file may still be waiting; what it
    // returns runs once this file's turn is over, whatever the result.
    void queue.current.end.finally(holdUnfinishedWork());
  }

  return { uploads, addFiles: (files: File[]) => files.forEach(add) };
}

export function DriverSubmissionPage() {
  const { uploads, addFiles } = useDriverUploads();
  return (
    <OpsToolPage page="driver-submission" title="Driver Submission" isWide>
      <Box sx={{ maxWidth: 800 }}>
        <DriverUploadInput onFiles={addFiles} />
        <Box component="ul" aria-label="Uploads" aria-live="polite" sx={{ m: 0, p: 0 }}>
          {uploads.map((upload) => (
            <DriverUploadPreview key={upload.id} upload={upload} />
          ))}
        </Box>
      </Box>
    </OpsToolPage>
  );
}

function DriverUploadInput({ onFiles }: { onFiles: (files: File[]) => void }) {
  const { isDragOver, dropHandlers } = useFileDrop(onFiles);
  // Used for a drag and for keyboard focus. The file input is transparent, so its focus has to be
  // drawn on the surrounding paper.
  const highlight = { outline: "2px dashed", outlineColor: "primary.main" };
  return (
    <Paper
      elevation={2}
      {...dropHandlers}
      sx={[{ position: "relative", textAlign: "center", "&:has(:focus-visible)": highlight }, isDragOver && highlight]}
    >
      <Box component="label" htmlFor="driver-upload" sx={{ display: "block", px: 2, py: 8, cursor: "pointer" }}>
        <Typography variant="h3">Drop driver files here, or click to choose them</Typography>
        <Typography variant="body2" color="textSecondary" sx={{ mt: 1 }}>
          {DRIVER_EXTENSION} files of up to {formatBytes(MAX_SIZE_BYTES)}. Each is submitted for approval at once.
        </Typography>
      </Box>
      <input
        id="driver-upload"
        type="file"
        multiple
        accept={DRIVER_EXTENSION}
        style={{ position: "absolute", width: 1, height: 1, opacity: 0 }}
        onChange={({ target }) => {
          // The files are copied into an array first, because clearing the input's value also
          // empties its file list.
          onFiles([...(target.files ?? [])]);
          // The same file can then be chosen again.
          target.value = "";
        }}
      />
    </Paper>
  );
}

function DriverUploadPreview({ upload: { file, progress, cancel } }: { upload: Upload }) {
  // Shown only once the upload no longer runs. Every end state other than "done" gets the error
  // mark, and the message beside it tells them apart.
  const endMark =
    progress.state === "done" ? <CheckCircle color="success" titleAccess="Submitted" /> : <ErrorIcon color="error" titleAccess="Failed" />;
  return (
    <Paper
      component="li"
      elevation={2}
      sx={{ display: "flex", alignItems: "center", flexWrap: "wrap", gap: 2, mt: 2, p: 2, overflowWrap: "anywhere" }}
    >
      {isRunning(progress) ? <CircularProgress size={24} aria-label="Uploading" /> : endMark}
      <Typography sx={{ flex: "1 1 160px" }}>
        {file.name || "UNKNOWN"} ({formatBytes(file.size)})
      </Typography>
      <Typography color="textSecondary">{uploadMessage(progress, file.size)}</Typography>
      {isRunning(progress) && (
        <Button variant="text" size="small" onClick={cancel}>
          Cancel
        </Button>
      )}
    </Paper>
  );
}
