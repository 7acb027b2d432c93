/*
 * Edits the ordered audio files of a message: which file, how loud, and the pause before the next.
 * It holds no state: an edit builds a new array from `files`, passes it through `settleFiles` and
 * hands it to `onChange`, and the parent returns it as a prop. Entries are told apart by `key` and
 * not by file id, since a file may be used twice and a new entry has none.
 */
import AddIcon from "@mui/icons-material/Add";
import DeleteOutlinedIcon from "@mui/icons-material/DeleteOutlined";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { DragHandle } from "~/ui/lists/DragHandle";
import { DragList } from "~/ui/lists/DragList";
import { SettingSelect } from "../SettingControls";
import { SetupSlider } from "../setup/setupControls";
import { unitMarks } from "../unitMarks";
import { blankEntry, type FileEntry, settleFiles } from "./message";
import type { AurixAudioFile } from "./messages.slice";

/**
 * Exported because the pre-delay and post-delay sliders of the editor use the same range, 0 to 60
 * seconds.
 */
export const pauseMarks = unitMarks(0, 60, " s");

type Props = { files: FileEntry[]; audioFiles: AurixAudioFile[]; onChange(files: FileEntry[]): void };

export function MessageFileList({ files, audioFiles, onChange }: Props) {
  // A message refers to a file by its id, so a file without one can be seen but not chosen. The
  // values that can be picked are therefore numeric, as the `Number(id)` in the change handler
  // requires.
  const options = audioFiles.map(({ id, name }) =>
    id === undefined ? { value: name, label: `${name} (still being added)`, disabled: true } : { value: id, label: name },
  );
  // Each edit goes through here to keep the gaps right. If two entries with gaps 5 and null swap
  // places, the new first one gets 0 and the new last one null. Removing the only entry leaves a
  // blank one.
  const setFiles = (next: FileEntry[]) => onChange(settleFiles(next));
  const change = (key: number, fields: Partial<FileEntry>) =>
    setFiles(files.map((file) => (file.key === key ? { ...file, ...fields } : file)));

  // The gap card is left out for the last entry, whose gap is null. A new entry gets the highest
  // key plus one, so keys 0 and 2 are followed by 3 and no two entries share one.
  return (
    <>
      <DragList aria-label="Audio files" mode="swap" spacing={3} items={files} getId={({ key }) => key} onReorder={setFiles}>
        {({ key, fileId, volume, gap }) => (
          <Stack sx={{ gap: 3 }}>
            <CollapseCard
              alwaysOpen
              title="Choose Audio File"
              endAdornment={
                <>
                  <IconButton
                    aria-label="Remove audio file"
                    data-testid="delete-button"
                    onClick={() => setFiles(files.filter((file) => file.key !== key))}
                  >
                    <DeleteOutlinedIcon />
                  </IconButton>
                  <DragHandle />
                </>
              }
            >
              <Stack sx={{ gap: 3 }}>
                <SettingSelect<number | string>
                  label="Audio File"
                  width={400}
                  options={[{ value: "", label: "Select Audio File", disabled: true }, ...options]}
                  value={fileId ?? ""}
                  slotProps={{ inputLabel: { shrink: true } }}
                  onChange={(id) => change(key, { fileId: Number(id) })}
                />
                <SetupSlider
                  label="Volume"
                  marks={unitMarks(-80, 0, " dB")}
                  value={volume}
                  onChange={(next) => change(key, { volume: next })}
                />
              </Stack>
            </CollapseCard>
            {gap !== null && (
              <CollapseCard alwaysOpen title="Set Gap">
                <SetupSlider label="Time" marks={pauseMarks} value={gap} onChange={(next) => change(key, { gap: next })} />
              </CollapseCard>
            )}
          </Stack>
        )}
      </DragList>
      <Button
        variant="text"
        data-testid="add-audio-file-button"
        startIcon={<AddIcon />}
        onClick={() => setFiles([...files, blankEntry(files)])}
        sx={{ alignSelf: "flex-start" }}
      >
        Add Audio File
      </Button>
    </>
  );
}
