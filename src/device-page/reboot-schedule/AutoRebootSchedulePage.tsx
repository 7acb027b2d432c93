/*
 * Lets a user choose the weekdays and the time at which a device reboots. The page reads the
 * stored schedule first, then either shows the warning for an unsupported schedule or hands the
 * schedule to the form as its starting values. The form keeps the ticked days in state and leaves
 * the time to its text field, whose value arrives on submit. A successful save leaves the page, as
 * a cancel does.
 */
import Checkbox from "@mui/material/Checkbox";
import FormControl from "@mui/material/FormControl";
import FormControlLabel from "@mui/material/FormControlLabel";
import FormHelperText from "@mui/material/FormHelperText";
import FormLabel from "@mui/material/FormLabel";
import Stack from "@mui/material/Stack";
import { useState } from "react";
import { FormTextField } from "~/ui/form/FormTextField";
import { Footer } from "~/ui/older/form/Footer";
import { FormPage } from "~/ui/older/form/FormPage";
import { SettingsPage } from "~/ui/writes/SettingsPage";
import { useCommand } from "~/ui/writes/useCommand";
import { useDeviceMatch } from "../useDeviceMatch";
import {
  type AutoRebootSchedule,
  storedRebootSchedule,
  usePutAutoRebootScheduleMutation,
  WEEKDAYS,
  type Weekday,
} from "./autoRebootSchedule.slice";
import { UnsupportedScheduleAlert } from "./UnsupportedScheduleAlert";

const chip = { m: 0, pr: 2, border: 1, borderColor: "divider", borderRadius: 5 };

export function AutoRebootSchedulePage() {
  const { url, params } = useDeviceMatch();
  return (
    <SettingsPage
      title="Schedule Settings"
      description="Configure the device to reboot at a set time or on a recurring schedule"
      backTo={`${url}/configure`}
      read={storedRebootSchedule(params.deviceId).read}
      failureText="The schedule could not be read."
      useMaxWidth={920}
    >
      {(schedule, leave) =>
        schedule.hasUnsupportedSchedule ? (
          <UnsupportedScheduleAlert />
        ) : (
          <ScheduleForm deviceId={params.deviceId} schedule={schedule} onDone={leave} />
        )
      }
    </SettingsPage>
  );
}

function ScheduleForm({ deviceId, schedule, onDone }: { deviceId: string; schedule: AutoRebootSchedule; onDone(): void }) {
  // The stored days only seed this state, so a schedule passed in by a later render does not
  // overwrite ticks already made. Without stored days the list starts empty, and saving is blocked
  // until a day is ticked.
  const [weekdays, setWeekdays] = useState(schedule.weekdays ?? []);
  const [putSchedule] = usePutAutoRebootScheduleMutation();
  const { run } = useCommand();
  const hasNoDay = weekdays.length === 0;

  function tick(day: Weekday, isTicked: boolean) {
    // Taking the day out first keeps it from being listed twice.
    const others = weekdays.filter((other) => other !== day);
    // Sorting by the index in WEEKDAYS keeps the order of the week whatever the order of the
    // clicks. With WEDNESDAY and FRIDAY ticked, ticking MONDAY first gives the indexes 2, 4, 0,
    // and the state becomes MONDAY, WEDNESDAY, FRIDAY.
    setWeekdays((isTicked ? [...others, day] : others).toSorted((a, b) => WEEKDAYS.indexOf(a) - WEEKDAYS.indexOf(b)));
  }

  /** Saving a schedule switches it on. */
  async function save({ scheduleTime: time }: { scheduleTime: string }) {
    // The confirm button is disabled in this case too. This check also covers a submit that does
    // not come from the button.
    if (hasNoDay) return;
    const isSaved = await run({
      // `unwrap` makes a refused request reject. Without it the mutation resolves to an object
      // that holds the error, and the failure would look like a success.
      send: () => storedRebootSchedule(deviceId).write(() => putSchedule({ deviceId, enabled: true, time, weekdays }).unwrap()),
      success: "Schedule updated successfully",
      failure: "Your changes couldn't be saved, please try again.",
    });
    // After a failure the form stays open with what the user entered.
    if (isSaved) onDone();
  }

  return (
    <FormPage noPadding onSubmit={save} footer={<Footer shadowless confirmButtonDisabled={hasNoDay} onCancel={onDone} />}>
      <Stack sx={{ alignItems: "flex-start", gap: 4, py: 2 }}>
        <FormControl component="fieldset">
          <FormLabel component="legend">Days</FormLabel>
          <Stack direction="row" sx={{ flexWrap: "wrap", gap: 1, mt: 1 }}>
            {WEEKDAYS.map((day) => (
              <FormControlLabel
                key={day}
                name={`weekday_${day}`}
                label={day}
                checked={weekdays.includes(day)}
                control={<Checkbox size="small" />}
                sx={chip}
                onChange={(_, isTicked) => tick(day, isTicked)}
              />
            ))}
          </Stack>
          {hasNoDay && <FormHelperText>Choose at least one day.</FormHelperText>}
        </FormControl>
        <FormTextField
          required
          type="time"
          name="scheduleTime"
          label="Schedule Time"
          defaultValue={schedule.time ?? ""}
          sx={{ width: 200 }}
        />
      </Stack>
    </FormPage>
  );
}
