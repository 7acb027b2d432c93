/*
 * Offers the schedule choices for one event type of a camera. The shown value is derived from the
 * stored items and from `open`, and no choice is kept here, so a cancelled dialog or a failed
 * write needs no undoing in this component.
 */
import EditIcon from "@mui/icons-material/Edit";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import type { SxProps, Theme } from "@mui/material/styles";
import { TextField } from "~/ui/form/TextField";
import { sxList } from "~/ui/theme/sxList";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import type { EventType } from "./eventSchedule.slice";
import { useSchedule } from "./useSchedule";
import { FIXED_SCHEDULES, SCHEDULE_CHOICES, type SchedulePreset, schedulePresetOf } from "./weeklySchedule";

type Props = {
  deviceId: string;
  type: EventType;
  /** Whether the page's `EventScheduleDialog` is open. */
  open: boolean;
  setOpen(isOpen: boolean): void;
  sx?: SxProps<Theme>;
};

/**
 * Nine characters turn "Always On (24x7)" into "Always On" for narrow screens. The values stay the
 * same.
 */
const SHORT_CHOICES = SCHEDULE_CHOICES.map(({ value, label }) => ({ value, label: label.slice(0, 9) }));

/** A fixed schedule is stored as soon as it is chosen. "Custom" opens the dialog, and goes again when that is cancelled. */
export function EventScheduleSelect({ deviceId, type, open, setOpen, sx }: Props) {
  // Until a schedule has been read the field works with an empty week, which counts as custom and
  // so brings the edit button.
  const { items = [], hasFailed, setSchedule } = useSchedule({ deviceId, type });
  // With "always" stored, an open dialog makes this "custom", and closing it unsaved brings
  // "always" back.
  const value = open ? "custom" : schedulePresetOf(items);

  function choose(preset: SchedulePreset) {
    if (preset === "custom") setOpen(true);
    else setSchedule(FIXED_SCHEDULES[preset]);
  }

  return (
    <Stack direction="row" sx={sxList({ alignItems: "flex-start", gap: 0.5 }, sx)}>
      <TextField
        select
        label="Schedule"
        data-testid="schedule-select"
        options={useIsBelow("sm") ? SHORT_CHOICES : SCHEDULE_CHOICES}
        value={value}
        error={hasFailed}
        helperText={hasFailed && "The schedule could not be read."}
        onChange={({ target }) => choose(target.value as SchedulePreset)}
      />
      {value === "custom" && (
        <IconButton aria-label="Edit custom schedule" color="primary" onClick={() => setOpen(true)}>
          <EditIcon />
        </IconButton>
      )}
    </Stack>
  );
}
