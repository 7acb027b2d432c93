/*
 * Draws the fields of one temperature action: its name, criterion and threshold, and what happens
 * to the outlets when the action sets in and when the sensor returns. The fields hold no state of
 * their own; they are bound by `path` to the surrounding form, so a form context has to be there.
 * The stored alarm serves only to ease the checks, so that values the unit already holds, or has
 * left out, don't block a save. The choices come from the unit, and the fields that need them wait
 * for them.
 */
import InfoOutlined from "@mui/icons-material/InfoOutlined";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import InputAdornment from "@mui/material/InputAdornment";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useFormContext, useWatch } from "react-hook-form";
import { filterNumericKey } from "~/services/format/filterNumericKey";
import { MultiSelectElement } from "~/ui/fields/multi-select/MultiSelectElement";
import { FormField } from "~/ui/form/FormField";
import type { FormTextFieldProps } from "~/ui/form/FormTextField";
import { TextField } from "~/ui/form/TextField";
import { Explanation } from "~/ui/text/Explanation";
import { numberRegex } from "~/ui/validators/patterns";
import { ResetOnlyOutletWarning } from "../outlets/ResetOnlyOutletWarning";
import type { TemperatureSensorOptions } from "./temperature.slice";
import {
  type ActionPhase,
  durationText,
  type FormAction,
  hasOutletConflict,
  outletOption,
  type TemperatureAlarm,
  type TemperatureRecords,
} from "./temperatureActions";
import { type DisplayUnit, toStoredThreshold } from "./temperatureSensor";

/**
 * The pattern also matches an empty text, so it is `required` in `NameField` that refuses a
 * missing name.
 */
const nameRules = {
  maxLength: { value: 32, message: "Cannot be longer than 32 characters" },
  pattern: { value: /^[^_()'"/;\\]*$/, message: "Cannot contain: _ ( ) ' \" / ; \\ \\" },
};

export function NameField(props: Pick<FormTextFieldProps, "name" | "label" | "sx">) {
  return <FormField required validation={nameRules} {...props} />;
}

/**
 * Tells a select which property of the unit's choices to store and which to show.
 */
const optionKeys = { valueKey: "requestValue", labelKey: "displayName" } as const;
/**
 * Fields share a line while each has about 11rem and wrap when it gets narrower. Without
 * `minWidth: 0` a long content could push a field beyond its share.
 */
const fieldRow = {
  display: "flex",
  flexWrap: "wrap",
  alignItems: "flex-start",
  columnGap: 3,
  rowGap: 4,
  "& > *": { flex: "1 1 11rem", minWidth: 0 },
};

type Props = {
  /** Of the action in the form. */
  path: string;
  /**
   * The unit chosen in the form at the moment, which may differ from the saved one.
   */
  unit: DisplayUnit;
  /** Absent for a new one. */
  stored?: TemperatureAlarm;
  records: TemperatureRecords;
  /**
   * Absent until the choices have been read. Until then the switch, the heading and the delete
   * button are all that is drawn.
   */
  options?: TemperatureSensorOptions;
  onDelete(): void;
};

/** What the unit has left out may stay so, or no other action could be saved. */
const isRequired = (stored: TemperatureAlarm | undefined, field: keyof TemperatureAlarm) => !stored || field in stored;

/**
 * Both outlet rows are the same component, told apart by `phase`. Deleting takes the action out of
 * the form only; the unit learns of it when the form is saved.
 */
export function ActionBlock({ path, unit, stored, records, options, onDelete }: Props) {
  return (
    <Paper variant="outlined" data-testid="sensor-action" sx={{ display: "flex", flexDirection: "column", gap: 4, p: 3 }}>
      <FormField type="switch" name={`${path}.enabled`} aria-label="Action enabled" />
      {options && (
        <>
          <Box sx={fieldRow}>
            <NameField name={`${path}.name`} label="Action Name" />
            <FormField required type="select" name={`${path}.type`} label="Criteria" options={options.criteriaOptions} {...optionKeys} />
            <DegreesField name={`${path}.threshold`} {...{ unit, stored }} />
          </Box>
          <OutletActionRow phase="active" {...{ path, stored, records, options }} />
        </>
      )}
      <Stack direction="row" spacing={1} sx={{ alignItems: "center" }}>
        <Typography variant="h5">Return action</Typography>
        <InfoIcon text="Set an action if the sensor returns to the temperature set above." />
      </Stack>
      {options && <OutletActionRow phase="inactive" {...{ path, stored, records, options }} />}
      <Button variant="outlined" color="error" onClick={onDelete} sx={{ alignSelf: "flex-end" }}>
        Delete sensor action
      </Button>
    </Paper>
  );
}

/**
 * Lowest and highest whole degrees, both allowed. The Fahrenheit pair lies just inside the Celsius
 * one: -19 °C is -2.2 °F and 79 °C is 174.2 °F.
 */
const degreeRanges = { C: [-19, 79], F: [-2, 174] };

function DegreesField({ name, unit, stored }: { name: string } & Pick<Props, "unit" | "stored">) {
  const { getValues } = useFormContext();

  // Returns true or the text of the error. An empty field passes, because `required` decides about
  // it, and it has to be let through before `Number`, which would turn it into 0.
  function validate(entered: number | string) {
    // A change of the unit checks the converted value before the field has been drawn anew.
    const currentUnit: DisplayUnit = getValues("displayUnit");
    const [lowest, highest] = degreeRanges[currentUnit];
    if (entered === "") return true;
    if (!numberRegex.test(String(entered))) return "Must be a number";
    // An action stored with 790 tenths of a degree Celsius shows 174.2 °F, which is above 174. It
    // passes because it converts back to the same 790, while a new action with 174.2 is refused.
    const degrees = Number(entered);
    // The two ranges differ by a fraction: what the unit already holds may always stay.
    const isAllowed = (degrees >= lowest && degrees <= highest) || toStoredThreshold(degrees, currentUnit) === stored?.threshold;
    return isAllowed || `Range: ${lowest} to ${highest}°${currentUnit}`;
  }

  return (
    <FormField
      required={isRequired(stored, "threshold")}
      name={name}
      label="Degrees"
      validation={{ validate }}
      onKeyDown={(event) => filterNumericKey(event, true, true)}
      slotProps={{ input: { endAdornment: <InputAdornment position="end">°{unit}</InputAdornment> } }}
    />
  );
}

/**
 * `options` is mandatory here, unlike in `Props`: the row is drawn only once the choices are
 * known.
 */
type RowProps = Pick<Props, "path" | "stored" | "records"> & { phase: ActionPhase; options: TemperatureSensorOptions };

/**
 * Serves both phases by building the field names from `phase`. With the path
 * `actionsDataSensor1.0` and the phase `inactive` it binds to
 * `actionsDataSensor1.0.inactiveActionConfig` and `actionsDataSensor1.0.inactiveThresholdTime`.
 */
function OutletActionRow({ path, phase, stored, records: { alarmSet, outlets }, options: { durationOptions, actionOptions } }: RowProps) {
  const configPath = `${path}.${phase}ActionConfig`;
  const durationField = `${phase}ThresholdTime` as const;
  const config: FormAction["activeActionConfig"] | undefined = useWatch({ name: configPath });
  const seconds: number | "" | undefined = useWatch({ name: `${path}.${durationField}` });
  // The values of a deleted action are gone a moment before its fields are.
  if (!config) return null;

  // The unit may hold a duration that its own choices lack. It is added as a further choice, so
  // that the select can show it and a save keeps it: 90 seconds would join the list as "1.5
  // minutes". An empty or missing duration adds nothing.
  const isUnlisted = typeof seconds === "number" && !durationOptions.some(({ requestValue }) => requestValue === seconds);
  const durations = isUnlisted ? [...durationOptions, { displayName: durationText(seconds), requestValue: seconds }] : durationOptions;
  // All outlets belong to the one unit, hence a single group. Dropping an empty model or name
  // before joining avoids a label with a dangling dash.
  const group = { id: alarmSet.deviceId, label: [alarmSet.deviceModel, alarmSet.deviceName].filter(Boolean).join(" - ") };

  // With the action type "none" there are no outlets to choose, so a disabled empty field keeps
  // the row's layout without being bound to the form. Otherwise outlets are demanded only if the
  // type is among the offered choices; a stored type that the unit doesn't list can be saved
  // without them.
  return (
    <>
      <Box sx={fieldRow}>
        <FormField
          required={isRequired(stored, durationField)}
          type="select"
          name={`${path}.${durationField}`}
          label="Duration"
          options={durations}
          {...optionKeys}
        />
        <Stack direction="row" sx={{ alignItems: "flex-start", gap: 1 }}>
          <FormField
            required
            fullWidth
            type="select"
            name={`${configPath}.actionType`}
            label="Action"
            options={actionOptions}
            {...optionKeys}
          />
          <Box sx={{ pt: 2 }}>
            <InfoIcon text="What happens to the selected outlets. Alert Only notifies you and switches nothing." />
          </Box>
        </Stack>
        {config.actionType === "none" ? (
          <TextField select disabled label="Outlets" value="" options={[]} />
        ) : (
          <MultiSelectElement
            required={actionOptions.some(({ requestValue }) => requestValue === config.actionType)}
            dense
            disabledValues
            expandTags
            name={`${configPath}.outlets`}
            label="Outlets"
            limitTags={3}
            chipTextTransform="none"
            groups={[group]}
            options={outlets.map((outlet) => ({ ...outletOption(outlet), groupId: group.id }))}
          />
        )}
      </Box>
      {hasOutletConflict(config) && <ResetOnlyOutletWarning />}
    </>
  );
}

/**
 * Material UI hides its icons from screen readers by default. The role, `aria-hidden={false}` and
 * the tab stop make the icon perceivable and let the keyboard reach its explanation.
 */
function InfoIcon({ text }: { text: string }) {
  return (
    <Explanation title={text}>
      <InfoOutlined role="img" aria-hidden={false} tabIndex={0} fontSize="small" color="primary" />
    </Explanation>
  );
}
