/*
 * Creates a schedule, or changes or deletes the one it was opened with. Outlets pass through the
 * form as positions counted from 1, and `toFields` turns them back into outlet numbers for saving.
 * Saving and deleting run through the same `command`, so while one is under way both buttons are
 * barred. Both work on the list that `writeSchedules` supplies, and the page is left after success
 * alone.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import { useState } from "react";
import { useDevice } from "~/device-page/DeviceContext";
import { failureText } from "~/services/failure";
import type { WallTime } from "~/services/time-zones/siteClock";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { FormActions } from "~/ui/form/FormActions";
import { FontIcon } from "~/ui/icons/FontIcon";
import { Input } from "~/ui/older/fields/Input";
import { LegacyForm } from "~/ui/older/form/LegacyForm";
import { LegacyButton } from "~/ui/older/LegacyButton";
import { useCommand } from "~/ui/writes/useCommand";
import { useWaitSeconds } from "~/ui/writes/useWaitSeconds";
import { type OutletConfig, withNamed } from "../../outlets/outlet";
import {
  type OutletAction,
  SCHEDULE_DATE_FORMAT,
  SCHEDULE_TIME_FORMAT,
  ScheduleChangedError,
  type ScheduleFields,
  type SeenSchedule,
  without,
  withSaved,
} from "../outletSchedule";
import { useWriteSchedules } from "../schedules.slice";
import { OutletActionsSelector } from "./OutletActionsSelector";
import { ScheduleFrequency } from "./ScheduleFrequency";
import { firstMoment } from "./scheduleMoments";

/**
 * `edited` is absent for a new schedule, which also disables the delete button.
 */
type Props = { outlets: OutletConfig[]; edited?: SeenSchedule; now: WallTime; onDone(): void };

/**
 * The keys have to match the names under which the input, `OutletActionsSelector` and
 * `ScheduleFrequency` leave their entries in the form.
 */
type Values = {
  scheduleName: string;
  outletAction: OutletAction;
  outlets: number[];
  scheduleFrequency: boolean;
  repeatDays: number[];
  dateTimeInput: WallTime;
};

export function ScheduleSettingsForm({ outlets: listed, edited, now, onDone }: Props) {
  const writeSchedules = useWriteSchedules(useDevice().deviceId);
  const command = useCommand();
  const { openDialog } = useDialog();
  const wait = useWaitSeconds();
  // Set after a successful deletion to keep Save and Delete barred during the seconds before the
  // page is left.
  const [isDeleted, setIsDeleted] = useState(false);
  const isBarred = command.isBusy || isDeleted;
  const stored = edited?.schedule;
  // Every stored target has to be found in this list. `findIndex` gives -1 for one that is not,
  // which would become position 0, and `toFields` would then fail reading `outlets[-1].number`.
  const outlets = withNamed(listed, stored?.targets ?? []);
  const start = {
    scheduleName: stored?.name ?? "",
    outletAction: stored?.action ?? "TURN_OFF",
    outlets: (stored?.targets ?? []).map((target) => outlets.findIndex(({ number }) => number === target) + 1),
    scheduleFrequency: Boolean(stored?.recurring),
    repeatDays: stored?.days ?? [],
    dateTimeInput: firstMoment(now, stored),
  };

  // Undoes the step from numbers to positions: with outlets numbered 2, 4 and 6, position 2
  // becomes target 4. It is applied to `start` as well as to the entered values.
  const toFields = (values: Values): ScheduleFields => ({
    name: values.scheduleName,
    action: values.outletAction,
    targets: values.outlets.map((position) => outlets[position - 1].number),
    recurring: values.scheduleFrequency,
    days: values.repeatDays,
    date: values.dateTimeInput.format(SCHEDULE_DATE_FORMAT),
    time: values.dateTimeInput.format(SCHEDULE_TIME_FORMAT),
  });

  async function save(values: Values) {
    const isSaved = await command.run({
      // `shown` goes through the same conversion as the entry, so an untouched form yields two
      // equal sets of fields, even where `firstMoment` had to supply a date that the stored
      // schedule does not have.
      send: () => writeSchedules((fresh) => withSaved(fresh, toFields(values), edited && { ...edited, shown: toFields(start) })),
      success: "Schedule Saved",
      // A `ScheduleChangedError` brings its own message for the user; other failures go through
      // `failureText` with a general sentence to fall back on.
      failure: (failure) =>
        failure instanceof ScheduleChangedError ? failure.message : failureText(failure, "There was a problem saving, please try again."),
    });
    // After a failure the form stays open with what was entered, ready for another try.
    if (isSaved) onDone();
  }

  async function remove(seen: SeenSchedule) {
    const answer = openDialog({
      variant: "confirm",
      color: "warning",
      titleContent: "Delete Schedule?",
      content: "Are you sure you want to delete this schedule?",
      confirmButtonContent: "Confirm",
      closeButtonContent: "Cancel",
    });
    if (!(await isConfirmed(answer))) return;
    const isRemoved = await command.run({
      send: () => writeSchedules((fresh) => without(fresh, [seen])),
      success: "Schedule Deleted",
      failure: "Unable to delete schedule. Please try again.",
    });
    // Has to come before the wait, or Save would be enabled again for those five seconds. A
    // refused deletion sets `false`, so the form remains usable.
    setIsDeleted(isRemoved);
    // The pause leaves time to read the success message. `onDone` is skipped unless `wait`
    // resolves to something truthy.
    if (isRemoved && (await wait(5))) onDone();
  }

  return (
    <LegacyForm onSubmit={save}>
      <Stack sx={{ gap: 4 }}>
        <Stack direction="row" sx={{ gap: 3, maxWidth: 480 }}>
          <FontIcon variant="calendar" color="primary" size="xx-large" sx={{ mt: 3 }} />
          <Box sx={{ flex: 1, minWidth: 0 }}>
            <Input
              required
              name="scheduleName"
              label="Schedule Name"
              placeholder="Enter Schedule Name"
              maxLength={23}
              defaultValue={start.scheduleName}
            />
            <LegacyButton color="warning" disabled={!edited || isBarred} isLoading={isDeleted} onClick={() => edited && remove(edited)}>
              Delete Schedule
            </LegacyButton>
          </Box>
        </Stack>
        <OutletActionsSelector outletArray={outlets} outletAction={start.outletAction} selectedOutlets={start.outlets} />
        <ScheduleFrequency start={start} now={now} />
      </Stack>
      <FormActions rightAligned confirmButtonDisabled={isBarred} onCancel={onDone} />
    </LegacyForm>
  );
}
