/*
 * Edits one group of a schedule without keeping any state. Each control calls `onChange` with a
 * copy of the group in which one field differs, and the parent hands the new group back as a prop.
 * Times pass through `toWallTime` on their way to a picker and through `fromWallTime` on their way
 * back, so the group keeps its own time format. Day chips go through a filter that refuses to
 * clear the last day.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useId } from "react";
import { capitalize } from "~/services/format/capitalize";
import { WEEKDAYS } from "~/services/format/weekdays";
import { FontIcon } from "~/ui/icons/FontIcon";
import { Card } from "~/ui/older/Card";
import { LegacyCheckbox } from "~/ui/older/fields/LegacyCheckbox";
import { LegacyFieldLabel } from "~/ui/older/fields/LegacyFieldLabel";
import { LegacySwitch } from "~/ui/older/fields/LegacySwitch";
import { LegacyTimePicker } from "~/ui/older/fields/LegacyTimePicker";
import { type DayChoice, fromWallTime, hasEqualTimes, toWallTime, type WirelessScheduleGroup } from "./WirelessSchedule";

const TYPING_HINT = "Manually type a time setting for times outside of half-hour increments";
const EQUAL_TIMES_TEXT = "Pause time and resume time cannot match.";

/**
 * The last rule reaches a direct child only if it is a span, so the offset depends on the icon
 * being rendered as one.
 */
const pickerRow = {
  display: "grid",
  gridTemplateColumns: "auto minmax(0, 240px)",
  alignItems: "start",
  gap: 1.5,
  "& > :first-of-type:is(span)": { mt: 4.5 },
};

/**
 * `sharesDays` comes from the parent because it depends on both groups, and a card sees only its
 * own.
 */
type Props = { title: string; group: WirelessScheduleGroup; sharesDays: boolean; onChange(group: WirelessScheduleGroup): void };

/** The weekdays or the weekends of a schedule, in its editor. */
export function ScheduleCard({ title, group, sharesDays, onChange }: Props) {
  const areTimesEqual = hasEqualTimes(group);
  // Keeps the pickers' names apart when two cards share a page: "Weekdays" gives
  // `weekdays_pause_time`, "Weekends" gives `weekends_pause_time`. Two cards with the same title
  // would clash.
  const fieldPrefix = title.toLowerCase();
  const errorLine = (text: string) => (
    <Typography role="alert" variant="body2" sx={{ color: "ink.error" }}>
      {text}
    </Typography>
  );

  return (
    <Card role="group" aria-label={title}>
      <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between" }}>
        <Typography variant="h2">{title}</Typography>
        <LegacySwitch ariaLabel={`Enable ${title}`} checked={group.isEnabled} onChange={(isEnabled) => onChange({ ...group, isEnabled })} />
      </Stack>
      {/* Equal times bar the save even in a group that is off, whose pickers are out of sight. */}
      {!group.isEnabled && areTimesEqual && errorLine(EQUAL_TIMES_TEXT)}
      {group.isEnabled && (
        <Stack sx={{ gap: 3, mt: 2 }}>
          <DowCheckboxGroup label="Days" days={group.days} onUpdateDays={(days) => onChange({ ...group, days })} />
          {sharesDays && errorLine("Days cannot be shared by weekdays and weekends")}
          <Typography variant="body2" color="textSecondary">
            Note: All schedules that go beyond 11:59PM will roll over to the next day schedule.
          </Typography>
          <Stack direction="row" sx={{ flexWrap: "wrap", columnGap: 6 }}>
            <Box sx={pickerRow}>
              <FontIcon variant="pause" color="danger" size="x-large" />
              <LegacyTimePicker
                name={`${fieldPrefix}_pause_time`}
                label="Pause Time"
                tooltip={TYPING_HINT}
                selected={toWallTime(group.pauseTime)}
                onChange={(time) => onChange({ ...group, pauseTime: fromWallTime(time) })}
                showError={areTimesEqual}
                noErrorMessage={areTimesEqual}
              />
            </Box>
            <Box sx={pickerRow}>
              <FontIcon variant="play" color="info" size="x-large" />
              <LegacyTimePicker
                name={`${fieldPrefix}_resume_time`}
                label="Resume Time"
                tooltip={TYPING_HINT}
                selected={toWallTime(group.resumeTime)}
                onChange={(time) => onChange({ ...group, resumeTime: fromWallTime(time) })}
                showError={areTimesEqual}
                errorMessage={areTimesEqual ? EQUAL_TIMES_TEXT : undefined}
              />
            </Box>
          </Stack>
        </Stack>
      )}
    </Card>
  );
}

function DowCheckboxGroup({ label, days, onUpdateDays }: { label: string; days: DayChoice; onUpdateDays(days: DayChoice): void }) {
  // Two of these groups can be on the page at once, so each needs its own id for `aria-labelledby`
  // to point at its own label.
  const labelId = useId();

  // Drops a change that would leave no day ticked. With a single day on, unticking it makes `some`
  // false, the parent is not told, and the chip stays ticked because `days` is unchanged. Only the
  // names in `WEEKDAYS` are checked, so another key in `days` could not satisfy the rule.
  function tick(day: keyof DayChoice, isOn: boolean) {
    const changed = { ...days, [day]: isOn };
    if (WEEKDAYS.some((one) => changed[one])) onUpdateDays(changed);
  }

  return (
    <div>
      <LegacyFieldLabel id={labelId} label={label} />
      <Stack direction="row" role="group" aria-labelledby={labelId} sx={{ flexWrap: "wrap", gap: 1.5 }}>
        {WEEKDAYS.map((day) => (
          <LegacyCheckbox key={day} variant="chip" hasIcon={false} checked={Boolean(days[day])} onChange={(isOn) => tick(day, isOn)}>
            {capitalize(day)}
          </LegacyCheckbox>
        ))}
      </Stack>
    </div>
  );
}
