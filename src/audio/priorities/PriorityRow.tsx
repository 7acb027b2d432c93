/*
 * Shows one entry of a zone's priority list: a select for what it plays, then the controls that
 * suit the choice. A message gets a link to its editor, a source gets three sliders. The row keeps
 * no state of its own; changes go up as partial entries, and the parent returns the new entry.
 */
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

/**
 * Option values have the form of `playbackKey`, such as "2-0", so that an entry can be matched
 * with its option.
 */
export type PlaybackGroup = { heading: string; options: { value: string; label: string; disabled: boolean }[] };

/**
 * `as const` keeps the field names literal, so that `entry[field]` is known to be a number.
 */
const sourceSliders = [
  { field: "holdTime", label: "Hold Time", marks: unitMarks(0, 60, " s") },
  { field: "threshold", label: "Threshold", marks: unitMarks(-80, 0, " dB") },
  { field: "duckAmount", label: "Ducking", marks: unitMarks(-80, 0, " dB") },
] as const;

type Props = {
  entry: AurixZonePriority;
  groups: PlaybackGroup[];
  /** Bars deleting: the second half of a double click would hit the row that has moved up. */
  isWriting: boolean;
  onChange(fields: Partial<AurixZonePriority>): void;
  /**
   * Left out for the placeholder row of an empty zone, which then has no delete button.
   */
  onDelete?(): void;
};

export function PriorityRow({ entry, groups, isWriting, onChange, onDelete }: Props) {
  const { url } = useDeviceMatch();
  // Empty until both type and id are set, which hides the drag handle, the message link and the
  // sliders. An id of 0 still counts, since "2-0" is not an empty string.
  const key = playbackKey(entry);
  // A chosen source or message may be missing from the options. The select then shows nothing, as
  // MUI warns about a value without an option.
  const isListed = groups.some(({ options }) => options.some(({ value }) => value === key));

  function choose(value: string) {
    // "2-0" becomes type 2 and id 0. Both go up in one change, so the entry never pairs the new
    // type with the old id.
    const [playbackType, playbackId] = value.split("-").map(Number);
    onChange({ playbackType, playbackId });
  }

  // Headings and options are flattened into one array because MUI's menu does not accept fragments
  // as children.
  return (
    <Stack sx={{ gap: 2, py: 3, borderTop: 1, borderColor: "divider" }}>
      <Stack direction="row" sx={{ alignItems: "center", flexWrap: "wrap", columnGap: 2, rowGap: 1 }}>
        <TextField
          select
          label="Source"
          value={isListed ? key : ""}
          onChange={({ target }) => choose(target.value)}
          sx={{ flex: 1, minWidth: 0, maxWidth: 350 }}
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
            sx={{ order: { xs: 1, sm: 0 }, width: { xs: "100%", sm: "auto" }, justifyContent: "flex-start" }}
          >
            Edit Message
          </Button>
        )}
        <Stack direction="row" sx={{ alignItems: "center", ml: "auto" }}>
          {onDelete && (
            <IconButton aria-label="Delete priority" data-testid="delete-priority-button" disabled={isWriting} onClick={onDelete}>
              <DeleteOutlinedIcon />
            </IconButton>
          )}
          {key && <DragHandle />}
        </Stack>
      </Stack>
      {key && entry.playbackType === PlaybackType.Source && (
        <Stack direction={{ xs: "column", lg: "row" }} sx={{ columnGap: 5, rowGap: 2 }}>
          {sourceSliders.map(({ field, ...slider }) => (
            <SetupSlider key={field} {...slider} value={entry[field]} onChange={(value) => onChange({ [field]: value })} />
          ))}
        </Stack>
      )}
    </Stack>
  );
}
