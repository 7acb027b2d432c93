/*
 * Moves the controller's configuration between a text file and the controller. Choosing a file
 * puts its text into state, which enables the restore button; restoring sends that text and then
 * tells the parent. Backing up fetches the current configuration and saves it as a file. Each
 * direction has its own command, and so its own busy state and failure message.
 */
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import TextField from "@mui/material/TextField";
import { type MouseEvent, useRef, useState } from "react";
import { usePlatform } from "~/services/phone/platform";
import { saveFile } from "~/services/phone/saveFile";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useCommand } from "~/ui/writes/useCommand";
import { getBaseConfig, putBaseConfig } from "../controller/system";

const fileButton = { font: "inherit", color: "ink.primary", bgcolor: "transparent", border: 0, cursor: "pointer" };

/** The controller's configuration as a text file, in both directions. */
export function Restore({ deviceId, onRestored }: { deviceId: string; onRestored(): void }) {
  const [isNative] = usePlatform();
  const [config, setConfig] = useState("");
  // A ref, because choose compares it after an await and must see the latest choice, not the one
  // of its own render.
  const chosenFile = useRef<File>(undefined);
  const { enqueueErrorSnackbar } = useSnackbar();
  const restoring = useCommand();
  const backingUp = useCommand();

  async function choose(file?: File) {
    chosenFile.current = file;
    // Emptied before reading, so the previous file's text cannot be restored while the new one
    // loads.
    setConfig("");
    try {
      const text = await file?.text();
      // If a second file is chosen while the first is still being read, the first text is dropped
      // here. An empty file leaves restore disabled.
      if (text && chosenFile.current === file) setConfig(text);
    } catch {
      enqueueErrorSnackbar("The file could not be read.");
    }
  }

  async function saveBackup() {
    const { result } = await getBaseConfig(deviceId);
    const isSaved = await saveFile(isNative ? "castline-backup.txt" : "backup.txt", result, "text/plain;charset=utf-8");
    // Thrown so that an unsaved file ends the command as a failure, just as a failed fetch does.
    if (!isSaved) throw new Error("The backup could not be saved.");
  }

  // A browser reports no change when a file that was corrected is chosen again.
  function forgetChoice({ currentTarget }: MouseEvent<HTMLInputElement>) {
    currentTarget.value = "";
    // Without a file this clears the text and makes a read still under way count as outdated.
    choose();
  }

  // The parent is told within the command, and only after the controller has accepted the text.
  const restore = () =>
    restoring.run({ send: () => putBaseConfig({ deviceId, config }).then(onRestored), failure: "Error uploading config" });
  const backUp = () => backingUp.run({ send: saveBackup, failure: "Error downloading config" });

  return (
    <Stack direction="row" sx={{ flexWrap: "wrap", alignItems: "center", gap: 2 }}>
      <TextField
        type="file"
        label="File"
        sx={{ maxWidth: 420, "& input": { height: "auto" }, "& ::file-selector-button": fileButton }}
        slotProps={{
          inputLabel: { shrink: true },
          htmlInput: { accept: ".txt", onClick: forgetChoice },
        }}
        onChange={({ target }) => choose((target as HTMLInputElement).files?.[0])}
      />
      <Button disabled={!config} loading={restoring.isBusy} onClick={restore}>
        restore
      </Button>
      <Button variant="outlined" loading={backingUp.isBusy} onClick={backUp}>
        backup
      </Button>
    </Stack>
  );
}
