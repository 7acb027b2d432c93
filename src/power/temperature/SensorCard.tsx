/*
 * Shows one sensor as a collapsible card with its name, its current reading and its list of
 * actions. The card works on the surrounding form's values: adding and removing change the field
 * array, and nothing reaches the unit before the form is submitted. The limit on actions comes
 * from outside as a count, because it is shared with the other sensors.
 */
import Add from "@mui/icons-material/Add";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useFieldArray, useFormState, useWatch } from "react-hook-form";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { ActionBlock, NameField } from "./ActionBlock";
import type { TemperatureSensorOptions } from "./temperature.slice";
import { MAX_ACTIONS, newAction, type TemperatureRecords, type TemperatureSensorFormValues } from "./temperatureActions";
import { type DisplayUnit, readingText } from "./temperatureSensor";
import { useTemperatureSensorData } from "./useTemperatureSensorData";

type Props = {
  /**
   * Picks the sensor's action list and its reading, whereas `index` finds its name.
   */
  number: 1 | 2;
  /** Its place among the form's `sensors`. */
  index: number;
  /**
   * Counts the actions of all sensors, so reaching the limit in one card disables adding in the
   * other too.
   */
  actionsUsed: number;
  records: TemperatureRecords;
  options?: TemperatureSensorOptions;
};

export function SensorCard({ number, index, actionsUsed, records, options }: Props) {
  // Sensor 2 gives `actionsDataSensor2`. `as const` keeps the literal type, which the typed field
  // array needs.
  const list = `actionsDataSensor${number}` as const;
  // Each entry's generated `id` serves as the key, so the remaining blocks keep their state when
  // one is removed. Positions shift on removal, which is why the stored alarm is looked up by
  // `activeAction`.
  const { fields, append, remove } = useFieldArray<TemperatureSensorFormValues, typeof list>({ name: list });
  const { errors } = useFormState<TemperatureSensorFormValues>();
  const name: string = useWatch({ name: `sensors.${index}.name` });
  const unit: DisplayUnit = useWatch({ name: "displayUnit" });
  // The reading comes from this hook and not from `records`, and is worded in the form's unit, so
  // it changes with the radio buttons before anything is saved.
  const reading = useTemperatureSensorData().dataForWidget[`sensor${number}`];

  return (
    <CollapseCard
      role="group"
      aria-label={`Sensor ${number}`}
      title={name}
      editTitle={<NameField name={`sensors.${index}.name`} label="Sensor Name" sx={{ my: 2 }} />}
      subtitle={readingText(reading, unit)}
      open={number === 1 && actionsUsed === 0}
      hasFormError={Boolean(errors.sensors?.[index] || errors[list])}
    >
      <Stack spacing={3}>
        {fields.map(({ id, activeAction }, position) => (
          <ActionBlock
            key={id}
            path={`${list}.${position}`}
            stored={records.alarmSet.alarms.find((alarm) => alarm.activeAction === activeAction)}
            onDelete={() => remove(position)}
            {...{ unit, records, options }}
          />
        ))}
        {!fields.length && <Typography color="textSecondary">This sensor has no actions yet.</Typography>}
        <Button
          variant="text"
          startIcon={<Add />}
          disabled={actionsUsed >= MAX_ACTIONS}
          onClick={() => append(newAction(number, actionsUsed, unit))}
          sx={{ alignSelf: "flex-start" }}
        >
          Add new sensor action
        </Button>
      </Stack>
    </CollapseCard>
  );
}
