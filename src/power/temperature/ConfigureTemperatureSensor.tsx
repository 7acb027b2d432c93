/*
 * Lets the user edit the names, the temperature unit and the actions of a unit's sensors in a
 * single form. The page first reads the sensors, the actions and the outlets, and builds the form
 * from these records only when all three are there. The form then owns the values: the cards edit
 * them through the form context, and submitting hands them to `useSaveTemperatureSensor`.
 * Thresholds are kept in the form as shown, in the chosen unit, so changing the unit has to
 * rewrite them.
 */
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useForm, useWatch } from "react-hook-form";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormActions } from "~/ui/form/FormActions";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { numberRegex } from "~/ui/validators/patterns";
import { SettingsPage } from "~/ui/writes/SettingsPage";
import { LimitedDeviceEventsAlert } from "~/wifi/device/LimitedDeviceEventsAlert";
import { storedOutletsConfig } from "../outlets/outlets.slice";
import { SensorCard } from "./SensorCard";
import { storedSensors, storedTemperatureActions, useTemperatureSensorOptions } from "./temperature.slice";
import {
  isOfOtherSensor,
  MAX_ACTIONS,
  type TemperatureRecords,
  type TemperatureSensorFormValues,
  toFormValues,
} from "./temperatureActions";
import { sensorsOf, toShownThreshold, toStoredThreshold } from "./temperatureSensor";
import { useSaveTemperatureSensor } from "./useSaveTemperatureSensor";

export function ConfigureTemperatureSensor() {
  const { deviceId } = useDevice();
  const { url } = useDeviceMatch();

  // The reads run side by side, and one failure fails them all. A form built from partial records
  // could save actions or outlets that it never knew.
  async function read(): Promise<TemperatureRecords> {
    const [sensorRecord, alarmSet, { outlets }] = await Promise.all([
      storedSensors(deviceId).read(),
      storedTemperatureActions(deviceId).read(),
      storedOutletsConfig(deviceId).read(),
    ]);
    return { sensorRecord, alarmSet, outlets };
  }

  return (
    <SettingsPage
      title="Temperature Sensor"
      description="Each Voltaro supports up to six temperature actions shared across all sensors"
      backTo={`${url}/details`}
      read={read}
      failureText="The temperature sensors could not be read."
    >
      {(records, leave) => (
        <Stack spacing={3} sx={{ maxWidth: 1200, pb: 3 }}>
          <TemperatureSensorForm records={records} onDone={leave} />
          <LimitedDeviceEventsAlert />
        </Stack>
      )}
    </SettingsPage>
  );
}

/**
 * Names of the form's action lists, one for each sensor that can be edited here. Counting and
 * converting both go through them, so a list missing here would escape the limit and keep its old
 * degrees.
 */
const ACTION_LISTS = ["actionsDataSensor1", "actionsDataSensor2"] as const;

const displayUnits = [
  { value: "C", label: "Celsius (°C)" },
  { value: "F", label: "Fahrenheit (°F)" },
];

/**
 * The records set the starting values once. Records that change later don't overwrite what has
 * been entered.
 */
function TemperatureSensorForm({ records, onDone }: { records: TemperatureRecords; onDone(): void }) {
  const form = useForm<TemperatureSensorFormValues>({ mode: "onChange", defaultValues: toFormValues(records) });
  const { handleFormSubmit } = useSaveTemperatureSensor(records.sensorRecord, onDone);
  const options = useTemperatureSensorOptions();
  // Watches the number of actions and not their contents, so typing in a field doesn't draw the
  // whole form again.
  const shownActions = useWatch({ control: form.control, compute: (values) => ACTION_LISTS.flatMap((list) => values[list]).length });
  // Actions of other sensors have no card but take up places all the same: four shown and one of
  // another sensor make five of the six.
  const actionsUsed = shownActions + records.alarmSet.alarms.filter(isOfOtherSensor).length;

  // Relies on the form already holding the new unit when it is called, so the thresholds still
  // stand in the other one. With C just chosen, 101.3 is read as °F, becomes 385 tenths of a
  // degree Celsius and is shown as 38.5.
  function convertThresholds() {
    const unit = form.getValues("displayUnit");
    for (const list of ACTION_LISTS) {
      for (const [index, { threshold }] of form.getValues(list).entries()) {
        // Text that isn't a number can't be converted and stays as it was typed.
        if (!numberRegex.test(String(threshold))) continue;
        const tenths = toStoredThreshold(Number(threshold), unit === "C" ? "F" : "C");
        // The allowed range depends on the unit, so the value is checked again at once and an
        // error for the old unit doesn't linger.
        form.setValue(`${list}.${index}.threshold`, toShownThreshold(tenths, unit), { shouldValidate: true });
      }
    }
  }

  // Without the choices the cards lack most of their fields, so saving stays disabled until they
  // have been read.
  return (
    <FormV2 formContext={form} onSuccess={handleFormSubmit}>
      <Stack spacing={3}>
        <Paper variant="outlined" sx={{ p: 3 }}>
          <FormField
            row
            type="radio"
            name="displayUnit"
            label="Temperature Unit"
            options={displayUnits}
            onValueChange={convertThresholds}
          />
        </Paper>
        <Stack direction="row" sx={{ alignItems: "baseline", justifyContent: "space-between", gap: 2 }}>
          <Typography variant="h2">Sensor Actions</Typography>
          <Typography variant="caption" sx={{ textTransform: "uppercase" }}>{`Actions Used: ${actionsUsed}/${MAX_ACTIONS}`}</Typography>
        </Stack>
        <WaitOrFailure read={options} text="The choices for the actions could not be read." wait={null} />
        {sensorsOf(records.sensorRecord).map(({ number }, index) => (
          <SensorCard key={number} {...{ number, index, actionsUsed, records }} options={options.currentData} />
        ))}
      </Stack>
      <FormActions rightAligned confirmButtonContent="Apply Settings" confirmButtonDisabled={!options.currentData} onCancel={onDone} />
    </FormV2>
  );
}
