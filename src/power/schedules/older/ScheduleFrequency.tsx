/*
 * Lets the user choose between a single date and repeated weekdays, with a time for either. One
 * `moment` carries both date and time, so the two pickers change the same value and a repeating
 * schedule has a date as well. A one-time moment that lies before `now` blocks the form, but not
 * until the user has touched the frequency or a picker. `now` is a fixed value from the props and
 * does not advance while the page is open.
 */
import Box from "@mui/material/Box";
import { useId, useState } from "react";
import type { WallTime } from "~/services/time-zones/siteClock";
import { LegacyCheckbox } from "~/ui/older/fields/LegacyCheckbox";
import { LegacyDatePicker } from "~/ui/older/fields/LegacyDatePicker";
import { LegacyFieldLabel } from "~/ui/older/fields/LegacyFieldLabel";
import { LegacyRadio } from "~/ui/older/fields/LegacyRadio";
import { LegacyTimePicker } from "~/ui/older/fields/LegacyTimePicker";
import { useFormEntry } from "~/ui/older/fields/useFormEntry";
import { weekdays } from "../outletSchedule";

type Props = {
  /** What it leaves in the form at first. */
  start: { scheduleFrequency: boolean; repeatDays: number[]; dateTimeInput: WallTime };
  /** The unit's clock when the page opened. */
  now: WallTime;
};

const dayChips = { display: { xs: "grid", sm: "flex" }, gridTemplateColumns: "repeat(3, 1fr)", flexWrap: "wrap", gap: 1, mb: 3 };
const pickers = { display: "grid", gridTemplateColumns: { xs: "1fr", sm: "repeat(2, 220px)" }, columnGap: 3 };

/** Leaves `scheduleFrequency` (true: repeats), `repeatDays` and `dateTimeInput` in the surrounding `LegacyForm`. */
export function ScheduleFrequency({ start, now }: Props) {
  const id = useId();
  const [repeats, setRepeats] = useState(start.scheduleFrequency);
  const [days, setDays] = useState(start.repeatDays);
  const [moment, setMoment] = useState(start.dateTimeInput);
  // A stored moment may have passed; it is judged only once the user has chosen anew.
  const [isChosen, setIsChosen] = useState(false);
  // The comparison is strict, so a moment equal to `now` still counts as valid. A repeating
  // schedule is not judged here at all.
  const isInvalid = !repeats && isChosen && moment.isBefore(now);

  useFormEntry("scheduleFrequency", { value: repeats });
  // Days are required while repeating. After a change to Once they stay in the state and in the
  // form, so they are saved along and are back if the user returns to Repeat.
  useFormEntry("repeatDays", { value: days, isRequired: repeats, isComplete: days.length > 0 });
  useFormEntry("dateTimeInput", { value: moment, isRequired: true, isComplete: !isInvalid });

  // Changing the frequency counts as choosing anew. A weekly schedule with a date long past is
  // therefore marked invalid as soon as it is set to Once.
  function chooseFrequency(isRepeating: boolean) {
    setRepeats(isRepeating);
    setIsChosen(true);
  }

  // For a repeating schedule a passed time means its next turn: at 10:10 on 03/31, picking 06:00
  // gives 04/01 06:00. A one-time pick is kept as entered and shown as an error instead.
  function pick(picked: WallTime) {
    setMoment(repeats && picked.isBefore(now) ? picked.add(1, "day") : picked);
    setIsChosen(true);
  }

  // On the current day the offered times start from `now`, so at 10:10 the first is 10:30; on a
  // later day all 48 half hours up to 23:30 are offered. When repeating, this is `false`, and
  // spreading that passes no limits.
  const timeLimits = !repeats && {
    minTime: moment.isAfter(now, "day") ? undefined : now,
    maxTime: now.hour(23).minute(30),
  };

  return (
    <div className="ScheduleFrequency">
      <LegacyFieldLabel id={`${id}-frequency`} label="Schedule Frequency" />
      <Box role="radiogroup" aria-labelledby={`${id}-frequency`} sx={{ display: "flex", gap: 4, mb: 3 }}>
        <LegacyRadio name="frequency" label="Once" value={false} checked={!repeats} onChange={chooseFrequency} />
        <LegacyRadio name="frequency" label="Repeat" value={true} checked={repeats} onChange={chooseFrequency} />
      </Box>
      {repeats && (
        <>
          <LegacyFieldLabel id={`${id}-days`} label="Days" />
          <Box role="group" aria-labelledby={`${id}-days`} sx={dayChips}>
            {weekdays.map(({ day, name }) => (
              <LegacyCheckbox
                key={day}
                variant="chip"
                hasIcon={false}
                checked={days.includes(day)}
                onChange={(isChecked) => setDays(isChecked ? [...days, day] : days.filter((other) => other !== day))}
              >
                {name}
              </LegacyCheckbox>
            ))}
          </Box>
        </>
      )}
      {/* The pickers have names, so that text which is no date or time keeps the form incomplete. */}
      <Box sx={pickers}>
        {!repeats && (
          <LegacyDatePicker name="scheduleDate" label="Schedule Date" selected={moment} now={now} showError={isInvalid} onChange={pick} />
        )}
        <LegacyTimePicker
          name="scheduleTime"
          label="Schedule Time"
          selected={moment}
          showError={isInvalid}
          onChange={pick}
          {...timeLimits}
        />
      </Box>
    </div>
  );
}
