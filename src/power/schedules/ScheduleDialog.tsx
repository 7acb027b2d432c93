/*
 * Shows the dialog in which one outlet schedule is added or edited. The start values need both the
 * outlets and the unit's clock, so the dialog shows a wait or failure text until `toFormValues`
 * can run, and then the form takes its place. On submit, the entered values and the start values
 * pass through the same conversion and go to `onSave` as a pair. The fields reach the form through
 * the react-hook-form context, and a change of frequency or date makes the time be checked again.
 */
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Paper from "@mui/material/Paper";
import Typography from "@mui/material/Typography";
import { type ComponentProps, type ReactNode, useEffect } from "react";
import { useFormContext, useWatch } from "react-hook-form";
import type { WallTime } from "~/services/time-zones/siteClock";
import { scrollingForm } from "~/ui/dialogs/DialogForm";
import { useAutoFocus } from "~/ui/dialogs/useAutoFocus";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { MultiSelectElement } from "~/ui/fields/multi-select/MultiSelectElement";
import { FormDatePicker } from "~/ui/form/FormDatePicker";
import { FormField } from "~/ui/form/FormField";
import { FormToggleButtons } from "~/ui/form/FormToggleButtons";
import { FormV2 } from "~/ui/form/FormV2";
import { SubmitButton } from "~/ui/form/SubmitButton";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import type { OutletConfig } from "../outlets/outlet";
import { type OutletSchedule, outletActions, type ScheduleFields, weekdays } from "./outletSchedule";
import { hasPassed, outletOptions, type ScheduleFormValues, timeOptions, toFormValues, toScheduleFields } from "./scheduleForm";
import { readUnitClock } from "./unitClock";

type Props = {
  deviceId: string;
  /** Absent for a new one. */
  schedule?: OutletSchedule;
  /**
   * Takes whatever `WaitOrFailure` needs in order to report on the read, plus the outlets. The
   * form stays away for as long as `currentData` is absent.
   */
  outletsRead: ComponentProps<typeof WaitOrFailure>["read"] & { currentData?: { outlets: OutletConfig[] } };
  /**
   * Disables the submit button and nothing else, so the dialog can still be cancelled during a
   * write.
   */
  isBusy: boolean;
  /** `shown` is what the form started from. */
  onSave(entered: ScheduleFields, shown: ScheduleFields): Promise<void>;
  /**
   * Called by Cancel and by the dialog's own close requests, such as Escape. Nothing here calls it
   * after a save, so closing then is up to the caller.
   */
  onClose(): void;
};

/**
 * The values are strings because radio inputs deal in strings. Code that reads them has to compare
 * with "true", since the string "false" is truthy.
 */
const frequencies = [
  { value: "true", label: "Repeat" },
  { value: "false", label: "Once" },
];
/**
 * The form holds days as strings, so the number is converted here. Labels keep three letters, for
 * example "Tue" for Tuesday, to fit the buttons in one row.
 */
const dayOptions = weekdays.map(({ day, name }) => ({ value: String(day), label: name.slice(0, 3) }));
const column = { display: "flex", flexDirection: "column", gap: 2 };
const section = { ...column, p: { xs: 2, sm: 3 } };

export function ScheduleDialog({ deviceId, schedule, outletsRead, isBusy, onSave, onClose }: Props) {
  const outlets = outletsRead.currentData?.outlets;
  // The form's idea of today and of past times comes from the unit's clock rather than the
  // browser's, which may already show another date.
  const clock = useFreshRead(() => readUnitClock(deviceId));
  const now = clock.currentData;
  // Stays falsy until both reads have data. An empty outlet array is truthy, so a unit without
  // outlets still gets the form.
  const start = outlets && now && toFormValues(outlets, now, schedule);
  // Shared by both footers, so the dialog can be left while it is still waiting or after a read
  // has failed.
  const cancel = (
    <Button id="DeleteSchedulePackDialog__cancelBtn" variant="text" size="large" onClick={onClose}>
      Cancel
    </Button>
  );

  // Without start values one read is reported at a time, the outlets first. If the outlets are
  // there and the clock failed, the clock's text appears; if both failed, the text about the
  // outlets does.
  return (
    <Dialog open fullWidth onClose={onClose}>
      <DialogTitle sx={{ overflowWrap: "anywhere" }}>{schedule ? `Edit "${schedule.name}" schedule` : "Add new schedule"}</DialogTitle>
      {start ? (
        <FormV2
          defaultValues={start}
          onSuccess={(values: ScheduleFormValues) => onSave(toScheduleFields(values), toScheduleFields(start))}
          style={scrollingForm}
        >
          <DialogContent sx={{ ...column, gap: 3, pt: 0 }}>
            <ScheduleFormFields outlets={outlets} now={now} ownTime={start.time} />
          </DialogContent>
          <DialogActions>
            {cancel}
            <SubmitButton id="DeleteSchedulePackDialog__submitBtn" variant="text" disabled={isBusy}>
              {schedule ? "Save" : "Add"}
            </SubmitButton>
          </DialogActions>
        </FormV2>
      ) : (
        <>
          <DialogContent>
            {outlets ? (
              <WaitOrFailure read={clock} text="The unit's clock could not be read." />
            ) : (
              <WaitOrFailure read={outletsRead} text="The outlets could not be read." />
            )}
          </DialogContent>
          <DialogActions>{cancel}</DialogActions>
        </>
      )}
    </Dialog>
  );
}

type FieldsProps = {
  outlets: OutletConfig[];
  /** What the unit's clock shows. */
  now: WallTime;
  /**
   * The time the form started from, passed to `timeOptions` along with the regular choices it
   * offers.
   */
  ownTime?: string;
};

/**
 * Has to be rendered inside `FormV2`, because `useWatch` and `useFormContext` find the form
 * through context.
 */
function ScheduleFormFields({ outlets, now, ownTime }: FieldsProps) {
  const nameInput = useAutoFocus<HTMLInputElement>(true);
  // Watching these two renders the fields again when either changes, which swaps the day buttons
  // for the date field and reruns the effect below.
  const [recurring, date] = useWatch<ScheduleFormValues, ["recurring", "date"]>({ name: ["recurring", "date"] });
  const isRecurring = recurring === "true";
  // Changing one field does not by itself recheck another, so after picking a later date the old
  // verdict on the time would stay until `trigger` reruns it. The effect also runs on mount, so a
  // stored time that has passed is marked as soon as the form opens.
  const { trigger } = useFormContext();
  // Whether a time has passed depends on the other two.
  // biome-ignore lint/correctness/useExhaustiveDependencies: they are read by the rule of the time
  useEffect(() => void trigger("time"), [trigger, recurring, date]);
  // The name is limited to 64 characters twice: the input's attribute stops further typing, while
  // the rule also catches a longer name that came in as a start value.
  return (
    <>
      <Typography color="textSecondary">Configure outlets to toggle power at a set time or on a recurring schedule</Typography>
      <FormField
        required
        name="name"
        label="Schedule Name"
        inputRef={nameInput}
        validation={{ maxLength: { value: 64, message: "Enter at most 64 characters" } }}
        slotProps={{ htmlInput: { maxLength: 64 } }}
      />
      <Paper variant="outlined" sx={section}>
        <Captioned caption="Outlet Action">
          <Typography variant="body2">Select one or more outlets to turn off, turn on or reset</Typography>
          <FormField row type="radio" name="action" aria-label="Outlet Action" options={outletActions} />
          <MultiSelectElement
            required
            selectAll
            expandTags
            name="targets"
            label="Select Outlets"
            chipTextTransform="none"
            options={outletOptions(outlets)}
          />
        </Captioned>
      </Paper>
      <Paper variant="outlined" sx={section}>
        <Captioned caption="Schedule Frequency">
          <FormField row type="radio" name="recurring" aria-label="Schedule Frequency" options={frequencies} />
        </Captioned>
        <Box sx={{ display: "grid", gridTemplateColumns: { xs: "minmax(0, 1fr)", sm: "2fr 1fr" }, gap: 3 }}>
          {isRecurring ? (
            <Captioned caption="Schedule Day">
              <FormToggleButtons
                keepOneChosen
                fullWidth
                name="days"
                aria-label="Schedule Day"
                options={dayOptions}
                sx={{ "& button": { px: 0, textTransform: "none" } }}
              />
            </Captioned>
          ) : (
            <Captioned caption="Schedule Date">
              <DateField now={now} />
            </Captioned>
          )}
          <Captioned caption="Schedule time">
            <FormField
              required
              type="select"
              name="time"
              label="Select Time"
              options={timeOptions(ownTime)}
              validation={{ validate: (_time, values) => !hasPassed(values as ScheduleFormValues, now) || "This time has passed" }}
            />
          </Captioned>
        </Box>
      </Paper>
    </>
  );
}

function DateField({ now }: { now: WallTime }) {
  // Cutting `now` down to the start of the day lets today itself pass as the earliest date,
  // whatever the hour on the unit.
  const today = now.startOf("day");
  // `DateField` is mounted while the frequency is Once, so the check below runs when the dialog
  // opens on such a schedule and again after each change from Repeat to Once.
  const { trigger } = useFormContext();
  // A stored date may have passed, and the form would be closed without saying why.
  useEffect(() => void trigger("date"), [trigger]);
  return (
    <FormDatePicker
      name="date"
      label="Select Date *"
      defaultValue={today}
      minDate={today}
      now={now}
      validation={{ required: true }}
      parseError={() => "Invalid schedule date"}
    />
  );
}

/**
 * The caption is plain text with no link to the controls under it, which is why the radio groups
 * and day buttons repeat it as their `aria-label`.
 */
function Captioned({ caption, children }: { caption: string; children: ReactNode }) {
  return (
    <Box sx={column}>
      <Typography variant="caption" color="textSecondary">
        {caption}
      </Typography>
      {children}
    </Box>
  );
}
