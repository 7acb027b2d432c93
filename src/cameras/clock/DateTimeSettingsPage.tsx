/*
 * Lets a user set a camera's time zone, the way it gets its time, and its time format. The page
 * reads the stored settings, `formValues` turns them into form values, and `save` sends the edited
 * ones through `storedTimeSettings`. Two kinds of time have to be kept apart throughout: wall
 * times, which are what a clock in the zone shows but are held as if they were UTC, and real
 * moments. `timeToSet` yields the first kind for the camera's clock, and `shownMoments` yields the
 * second for the panels' values.
 */
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { DateTimePicker } from "@mui/x-date-pickers/DateTimePicker";
import dayjs from "dayjs";
import { type ReactNode, useMemo, useState } from "react";
import { useForm, useWatch } from "react-hook-form";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { browserWallTime, parseWallTime, type WallTime } from "~/services/time-zones/siteClock";
import { MomentPicker } from "~/ui/fields/MomentPicker";
import { WallTimeProvider } from "~/ui/fields/WallTimeProvider";
import { withEditedValues } from "~/ui/form/changedValues";
import { FormActions } from "~/ui/form/FormActions";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { pickerFieldProps, usePickerField } from "~/ui/form/pickerFieldProps";
import { SettingsPage } from "~/ui/writes/SettingsPage";
import { useCommand } from "~/ui/writes/useCommand";
import { CameraTimeZones, zonesWith } from "./CameraTimeZones";
import { type CameraTimeSettings, clockTime, DEVICE_TIME_FORMAT, TIME_FORMATS, TIME_MODES } from "./cameraClock";
import { storedTimeSettings, usePutOculinTimesettingsV1Mutation } from "./cameraClock.slice";
import { momentBy, wallTimeBy } from "./zoneRule";

/** In the form `manual` is the wall time to set. All of these travel as ISO 8601 texts in UTC. */
type Values = CameraTimeSettings & { manual: { currentTime: string } };

/**
 * The manual time starts from the camera's own clock. If that can't be parsed, it starts from the
 * clock of the stored zone, and failing that from the browser's.
 */
function formValues(settings: CameraTimeSettings): Values {
  const { name, ntpServer, ntpSyncInterval, synchronizeType, timeFormat } = settings;
  const currentTime = clockTime(settings);
  const deviceTime = parseWallTime(currentTime ?? "", DEVICE_TIME_FORMAT);
  const start = deviceTime.isValid() ? deviceTime : (wallTimeBy(name) ?? browserWallTime());
  return { name, ntpServer, ntpSyncInterval, synchronizeType, timeFormat, currentTime, manual: { currentTime: start.toISOString() } };
}

/**
 * Only the two modes that set the clock give a time. With NTP the result is undefined, as the
 * camera gets its time from the server.
 */
function timeToSet({ name, synchronizeType, manual }: Values) {
  if (synchronizeType !== "PC" && synchronizeType !== "manually") return undefined;
  // A manual 14:30 is held as 14:30 UTC and formatted as 14:30 again, with no shift to the
  // browser's zone.
  const time = synchronizeType === "PC" ? wallTimeBy(name) : dayjs.utc(manual.currentTime);
  // An unreadable zone rule ends the save with its failure message before anything is sent.
  if (!time) throw new Error(`The time zone ${name} has no clock to go by.`);
  return time.format(DEVICE_TIME_FORMAT);
}

/** The moments that the two panels stand for. */
function shownMoments({ name, manual }: Values) {
  const isoText = (moment: number) => ({ currentTime: new Date(moment).toISOString() });
  // The manual wall time becomes a real moment by the chosen zone: 14:30 in January under EST5EDT
  // is 19:30 in UTC. The computer's time already is a moment and needs no zone.
  return { manual: isoText(momentBy(name, dayjs.utc(manual.currentTime))), pc: isoText(Date.now()) };
}

export function DateTimeSettingsPage() {
  const { url, params } = useDeviceMatch();
  return (
    <SettingsPage
      title="Date and Time Settings"
      backTo={`${url}/configure`}
      read={storedTimeSettings(params.deviceId).read}
      failureText="The date and time settings could not be read."
    >
      {(settings, leave) => <DateTimeForm deviceId={params.deviceId} settings={settings} onCancel={leave} />}
    </SettingsPage>
  );
}

function DateTimeForm({ deviceId, settings, onCancel }: { deviceId: string; settings: CameraTimeSettings; onCancel(): void }) {
  // The starting values are worked out once. Computing them on each render could give another time
  // whenever the fallback clocks are used.
  const [defaultValues] = useState(() => formValues(settings));
  const form = useForm({ mode: "onChange", defaultValues });
  const [putTimeSettings] = usePutOculinTimesettingsV1Mutation();
  const { run } = useCommand();
  // The last time that the camera is known to have had stays in `manual`: its clock runs on, and sending it again would set that back.
  const [stored, setStored] = useState(defaultValues);

  async function save(entered: Values) {
    // An emptied or impossible date can still be in the form when another mode is chosen. The last
    // known time replaces it, because `toISOString` in `shownMoments` would throw on an invalid
    // one.
    const values = { ...entered, manual: isTime(entered.manual.currentTime) ? entered.manual : stored.manual };
    const send = (fresh: CameraTimeSettings) => {
      // The camera tells its own `manual` time in UTC, and the form's is a wall time.
      const edited = { ...withEditedValues(fresh, stored, values), manual: values.manual };
      // Saving only a new time format in manual mode must not touch the clock. If the form still
      // holds 14:30 but the camera has run on to 14:42, the fresh 14:42 is sent back. Without a
      // fresh clock time, the form's time is used after all.
      const keepsClock = edited.synchronizeType === "manually" && values.manual.currentTime === stored.manual.currentTime;
      const currentTime = (keepsClock ? clockTime(fresh) : undefined) ?? timeToSet(edited);
      // The order matters: `shownMoments` has to replace the wall time in `edited.manual`, and
      // `currentTime` comes last to replace the one that was read.
      return putTimeSettings({ deviceId, ...edited, ...shownMoments(edited), currentTime }).unwrap();
    };
    const isSaved = await run({
      send: () => storedTimeSettings(deviceId).change(send),
      success: "Settings updated",
      failure: "Update failed",
    });
    // After a failed save `stored` stays as it was, so the next attempt still counts the same
    // fields as edited.
    if (!isSaved) return;
    const isSetByHand = values.synchronizeType === "manually";
    // The camera's clock shows another time in another zone, and one that is set by hand next starts from there.
    const movedClock = !isSetByHand && values.name !== stored.name && wallTimeBy(values.name);
    // Moving from New York to Tokyo with NTP on takes Tokyo's present wall time as the new start.
    // A time set by hand becomes the known one itself, and in the remaining cases the previous one
    // is kept.
    const manual = movedClock ? { currentTime: movedClock.toISOString() } : (isSetByHand ? values : stored).manual;
    // The field has to change along with `stored`, or the next manual save would take the
    // difference for a time entered by hand.
    if (movedClock) form.setValue("manual.currentTime", manual.currentTime);
    // Later saves are compared with these values and no longer with those that the page opened
    // with.
    setStored({ ...values, manual });
    return true;
  }

  return (
    <FormV2 formContext={form} onSuccess={save}>
      <Stack spacing={4} sx={{ maxWidth: 600 }}>
        <Section title="Time Zone">
          <FormField
            select
            name="name"
            label="Time Zones"
            options={zonesWith(settings.name, CameraTimeZones)}
            valueKey="name"
            labelKey="notes"
          />
        </Section>
        <Section title="Time Mode">
          <FormField type="radio" name="synchronizeType" aria-label="Time Mode" options={TIME_MODES} />
          <TimeModePanel />
        </Section>
        <Section title="Time Format">
          <FormField select name="timeFormat" label="Time Format" options={TIME_FORMATS} />
        </Section>
        <FormActions isButtonEnabled rightAligned onCancel={onCancel} sx={{ pt: 0 }} />
      </Stack>
    </FormV2>
  );
}

function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <Stack spacing={3}>
      <Typography variant="h4" component="h2">
        {title}
      </Typography>
      {children}
    </Stack>
  );
}

/**
 * The keys are the modes as the camera names them, and a mode without a title here gets no panel.
 */
const PANEL_TITLES = { manually: "Manual", PC: "Computer Time", NTP: "NTP Server" };

function TimeModePanel() {
  // Recorders don't get the update period field. A device without a known model is treated as a
  // camera and does.
  const isRecorder = useDevice().model?.includes("NVR");
  // The values come back in the order of the names, so the two lists have to match.
  const [mode, zone] = useWatch<Values, ["synchronizeType", "name"]>({ name: ["synchronizeType", "name"] });
  // The moment is taken once, when the panel mounts, so the time shown doesn't tick. The time that
  // is sent is worked out anew on saving.
  const [openedAt] = useState(Date.now);
  // Another zone shows the same moment on its own clock. The memo keeps one object per zone, so
  // the pickers aren't handed a new `now` on each render.
  const now = useMemo(() => wallTimeBy(zone, openedAt), [zone, openedAt]);
  if (!PANEL_TITLES[mode]) return null;

  return (
    <Stack component={Paper} variant="outlined" spacing={4} sx={{ p: 3 }}>
      <Typography variant="h5" component="h3">
        {PANEL_TITLES[mode]}
      </Typography>
      {mode === "manually" && <ManualTimeField now={now} />}
      {mode === "PC" && (
        <MomentPicker
          readOnly
          kind="datetime"
          label="Date and Time"
          value={now ?? null}
          now={now}
          helperText="As clocks in the chosen time zone show it"
        />
      )}
      {mode === "NTP" && <FormField name="ntpServer" label="NTP Server" />}
      {mode === "NTP" && !isRecorder && (
        <FormField type="number" name="ntpSyncInterval" label="Update Period" validation={{ valueAsNumber: true }} />
      )}
    </Stack>
  );
}

/**
 * Both an empty text and "Invalid Date" fail this check.
 */
const isTime = (text: string) => dayjs.utc(text).isValid();

/** For a date that no calendar has, such as 31 November, the form holds "Invalid Date": the picker tells it from an emptied field. */
function ManualTimeField({ now }: { now?: WallTime }) {
  const validation = { validate: (time: string) => isTime(time) || "Please enter a valid date" };
  const [field] = usePickerField({ name: "manual.currentTime", validation }, "" as string);
  // An empty text becomes null, which clears the picker, while "Invalid Date" becomes an invalid
  // time object, so the picker can still show that something was typed. Reading the text as UTC
  // matches the picker's own zone and keeps the wall time unshifted.
  const time = useMemo(() => (field.value ? dayjs.utc(field.value) : null), [field.value]);
  return (
    <WallTimeProvider now={now}>
      <DateTimePicker
        timezone="UTC"
        label="Date and Time"
        value={time}
        onChange={(next) => field.setValue(next?.isValid() ? next.toISOString() : String(next ?? ""))}
        inputRef={field.inputRef}
        slotProps={{ textField: pickerFieldProps(field, undefined) }}
      />
    </WallTimeProvider>
  );
}
