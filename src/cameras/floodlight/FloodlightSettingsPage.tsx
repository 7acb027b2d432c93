/*
 * Shows a floodlight camera's light schedule and illumination, and writes each change as it is
 * made, with no button to save. The stored settings, overlaid with the changes still under way, go
 * into one field binder that both cards share. Each field takes its value from the binder and
 * hands its change back through it to a single write function. That function sends the change as a
 * command, which also reports the outcome and names what to read afterwards.
 */
import FormControl from "@mui/material/FormControl";
import FormControlLabel from "@mui/material/FormControlLabel";
import Radio from "@mui/material/Radio";
import RadioGroup from "@mui/material/RadioGroup";
import Stack from "@mui/material/Stack";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { WaitingTimeField } from "~/ui/fields/WaitingTimeField";
import { PageBase } from "~/ui/page/PageBase";
import { useCommand } from "~/ui/writes/useCommand";
import { bindFields, type FieldBinder, withChanges } from "../controls/bindFields";
import { SettingSlider } from "../controls/SettingSlider";
import { TitledCard } from "../controls/TitledCard";
import {
  type FloodlightSettings,
  storedFloodlight,
  useFloodlightSettingsQuery,
  useUpdateFloodlightSettingsMutation,
} from "./floodlight.slice";
import { BRIGHTNESS_RANGE, LIGHT_SCHEDULE_OPTIONS, TEMPERATURE_RANGE } from "./floodlightOptions";

/**
 * The cards hold no settings of their own: what they show and what they change both go through the
 * binder.
 */
type CardProps = { field: FieldBinder<FloodlightSettings> };

/**
 * One of the two times is enough to make a change count as one of the schedule.
 */
const setsTime = ({ scheduleStart, scheduleEnd }: FloodlightSettings) => Boolean(scheduleStart || scheduleEnd);

export function FloodlightSettingsPage() {
  const { deviceId } = useDeviceMatch().params;
  // Without a device id nothing is asked.
  const read = useFloodlightSettingsQuery({ deviceId }, { ...ON_OPENING, skip: !deviceId });
  const [updateFloodlight] = useUpdateFloodlightSettingsMutation();
  const { run, underWay } = useCommand<FloodlightSettings>();

  // Takes only the fields that changed, usually a single one, not the whole settings.
  function write(changes: FloodlightSettings) {
    const stored = storedFloodlight(deviceId);
    // The order of the spreads matters: the new changes come last and so win over the unchanged
    // values sent along with them.
    const send = (unchanged: FloodlightSettings = {}) => updateFloodlight({ deviceId, ...unchanged, ...changes }).unwrap();
    /** The other time may have been typed a moment ago, and never leave the page by itself if that is closed now. */
    const sendTimes = ({ scheduleStart, scheduleEnd }: FloodlightSettings) =>
      send(withChanges({ scheduleStart, scheduleEnd }, underWay.filter(setsTime)));
    // What is asked here joins the changes under way, which lets the fields show the new value
    // before the camera has confirmed it.
    run({
      asked: changes,
      // A changed time goes out together with the other one. If 18:00 to 06:00 is stored, a start
      // of 19:00 is under way and the end is now set to 07:00, then 19:00 and 07:00 are sent; the
      // stored start alone would undo the first change.
      send: () => (setsTime(changes) ? stored.change(sendTimes) : stored.write(send)),
      success: "Successfully updated",
      failure: "Unable to update. Please try again",
      thenRead: stored,
    });
  }

  // Until there is data there is no binder, and so no control that could write over settings not
  // yet read. Overlaying the changes keeps a field from jumping back while its write runs.
  const field = read.currentData && bindFields(withChanges(read.currentData, underWay), write);
  return (
    <PageBase page="floodlight-settings" title="Floodlight Settings">
      {field ? (
        <Stack spacing={3} sx={{ maxWidth: 800 }}>
          <LightScheduleCard field={field} />
          <IlluminationCard field={field} />
        </Stack>
      ) : (
        <WaitOrFailure read={read} text="The floodlight settings could not be read." wait={<PageLoadingIndicator />} />
      )}
    </PageBase>
  );
}

function LightScheduleCard({ field }: CardProps) {
  // A camera in "manual" is shown as "off", and one without a mode gets the first option; this
  // only concerns the display, and nothing is written until the user picks. The time fields appear
  // as soon as "schedule" is chosen, since the mode here includes changes under way.
  const { value: mode, onChange: chooseMode } = field("mode");
  return (
    <TitledCard title="Light Schedule" headingId="light-schedule-section">
      <FormControl data-testid="light-schedule-buttons-group-form-control">
        <RadioGroup
          row
          name="light-schedule-buttons-group"
          aria-labelledby="light-schedule-section"
          value={mode === "manual" ? "off" : mode || LIGHT_SCHEDULE_OPTIONS[0].value}
          onChange={(_event, chosen) => chooseMode(chosen)}
          sx={{ justifyContent: "space-between" }}
        >
          {LIGHT_SCHEDULE_OPTIONS.map(({ value, label }) => (
            <FormControlLabel
              key={value}
              value={value}
              label={label}
              data-testid={`light-schedule-option-${value}`}
              control={<Radio />}
              sx={{ mr: 0 }}
            />
          ))}
        </RadioGroup>
      </FormControl>
      {mode === "schedule" && (
        <Stack direction="row" spacing={2} data-testid="day-night-mode-controls">
          <WaitingTimeField id="day-night-mode-start" label="Start Time" {...field("scheduleStart")} />
          <WaitingTimeField id="day-night-mode-end" label="End Time" {...field("scheduleEnd")} />
        </Stack>
      )}
    </TitledCard>
  );
}

/**
 * Labels just the two ends of a slider: a range of 0 to 100 with "%" gives the marks "0%" and
 * "100%". The result is spread into the slider's props.
 */
const markedRange = ({ min, max }: { min: number; max: number }, unit: string) => ({
  min,
  max,
  marks: [min, max].map((value) => ({ value, label: `${value}${unit}` })),
});

function IlluminationCard({ field }: CardProps) {
  // For a value the camera has not told, the sliders stand at 0 and 2700. These are only shown,
  // and are not sent unless the user moves the slider.
  const brightness = field("brightness");
  const temperature = field("temperature");
  return (
    <TitledCard title="Illumination Mode" headingId="illumination-mode-section">
      <SettingSlider
        temperatureDisplay
        label="Brightness"
        data-testid="brightness-slider"
        {...markedRange(BRIGHTNESS_RANGE, "%")}
        value={brightness.value ?? 0}
        onChange={brightness.onChange}
      />
      <SettingSlider
        temperatureDisplay
        renderTemperature
        label="Temperature"
        data-testid="temperature-slider"
        step={100}
        {...markedRange(TEMPERATURE_RANGE, "K")}
        value={temperature.value ?? 2700}
        onChange={temperature.onChange}
      />
    </TitledCard>
  );
}
