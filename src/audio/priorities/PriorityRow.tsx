import DeleteOutlinedIcon from "@mui/icons-material/DeleteOutlined";
import EditOutlinedIcon from "@mui/icons-material/EditOutlined";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import ListSubheader from "@mui/material/ListSubheader";
import MenuItem from "@mui/material/MenuItem";
import Stack from "@mui/material/Stack";
import TextField from "@mui/material/TextField";
import { Link } from "react-router";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { DragHandle } from "~/ui/lists/DragHandle";
import { SetupSlider } from "../setup/setupControls";
import { unitMarks } from "../unitMarks";
import type { AurixZonePriority } from "./priorities.slice";
import { PlaybackType, playbackKey } from "./priority";

export type PlaybackGroup = { heading: string; options: { value: string; label: string; disabled: boolean }[] };

const sourceSliders = [
  { field: "holdTime", label: "Hold Time", marks: unitMarks(0, 60, " s") },
  { field: "threshold", label: "Threshold", marks: unitMarks(-80, 0, " dB") },
  { field: "duckAmount", label: "Ducking", marks: unitMarks(-80, 0, " dB") },
] as const;

type Props = {
  entry: AurixZonePriority;
  groups: PlaybackGroup[];
  disabled: boolean;
  onChange(entry: AurixZonePriority): void;
  onDelete?(): void;
};

export function PriorityRow({ entry, groups, disabled, onChange, onDelete }: Props) {
  const { url } = useDeviceMatch();
  const key = playbackKey(entry);
  const isListed = groups.some(({ options }) => options.some(({ value }) => value === key));

  function choose(value: string) {
    const [playbackType, playbackId] = value.split("-").map(Number);
    onChange({ ...entry, playbackType, playbackId });
  }

  return (
    <Stack sx={{ gap: 2, py: 3, borderTop: 1, borderColor: "divider" }}>
      <Stack direction="row" sx={{ alignItems: "center", flexWrap: "wrap", gap: 2 }}>
        <TextField
          select
          label="Source"
          value={isListed ? key : ""}
          disabled={disabled}
          onChange={({ target }) => choose(target.value)}
          sx={{ flex: "1 1 160px", maxWidth: 350 }}
        >
          {groups.flatMap(({ heading, options }) => [
            <ListSubheader key={heading}>{heading}</ListSubheader>,
            ...options.map(({ label, ...option }) => (
              <MenuItem key={option.value} {...option}>
                {label}
              </MenuItem>
            )),
          ])}
        </TextField>
        {key && entry.playbackType === PlaybackType.Message && (
          <Button
            variant="text"
            data-testid="edit-message-button"
            component={Link}
            to={`${url}/edit-message/${entry.playbackId}`}
            startIcon={<EditOutlinedIcon />}
          >
            Edit Message
          </Button>
        )}
        <Stack direction="row" sx={{ ml: "auto" }}>
          {onDelete && (
            <IconButton aria-label="Delete priority" data-testid="delete-priority-button" disabled={disabled} onClick={onDelete}>
              <DeleteOutlinedIcon />
            </IconButton>
          )}
          {key && <DragHandle />}
        </Stack>
      </Stack>
      {key &&
        entry.playbackType === PlaybackType.Source &&
        sourceSliders.map(({ field, ...slider }) => (
          <SetupSlider
            key={field}
            {...slider}
            value={entry[field]}
            disabled={disabled}
            onChange={(value) => onChange({ ...entry, [field]: value })}
          />
        ))}
    </Stack>
  );
}
