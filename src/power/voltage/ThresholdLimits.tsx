/*
 * Defines the three threshold rows and the parts from which both layouts build them: box styles,
 * the text of the acceptable range, and the pair of number fields with their checks. The rows hold
 * form field names, so the parts must be rendered inside a form that has those fields. A row's
 * switch decides whether its limits can be edited and are checked, and switchRules makes a toggle
 * check them again.
 */
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { FieldValues } from "react-hook-form";
import { useWatch } from "react-hook-form";
import { FormField } from "~/ui/form/FormField";
import type { Band } from "./voltageRanges";

/**
 * The limit fields are named after `name`: "voltage" stands for voltageUnder and voltageOver.
 * `band` is the key in the unit's range, and it differs from `name` for voltage.
 */
export const thresholdRows = [
  { name: "voltage", title: "Voltage", switchField: "setSafeVoltage", band: "safeVoltage" },
  { name: "power", title: "Power", switchField: "setSafePower", band: "power" },
  { name: "current", title: "Current", switchField: "setSafeCurrent", band: "current" },
] as const;

export type ThresholdRowProps = { row: (typeof thresholdRows)[number]; band: Band; isDisabled: boolean };

export const thresholdRowLayout = {
  display: "flex",
  flexWrap: { xs: "wrap", sm: "nowrap" },
  alignItems: "center",
  justifyContent: "space-between",
  gap: 3,
  p: 3,
};

export function AcceptableRange({ band: { max, units } }: { band: Band }) {
  return <Typography variant="body2" color="textSecondary">{`Acceptable Range: ${max[0]} - ${max[1]} ${units}`}</Typography>;
}

/** The "Low" and "High" fields of a row. With `isOrdered` they are also checked against each other. */
export function ThresholdLimits({ row, band, isDisabled, isOrdered }: ThresholdRowProps & { isOrdered?: boolean }) {
  const isOn: boolean = useWatch({ name: row.switchField });
  const isActive = isOn && !isDisabled;
  const [lowField, highField] = [`${row.name}Under`, `${row.name}Over`];
  // `max` is a pair, not a single ceiling: the lowest and the highest value that either limit may
  // take.
  const [lowest, highest] = band.max;

  // Both ends are allowed: with a band of [90, 135], 90 and 135 pass and 89 is refused. Null is
  // tested first because it would compare as 0. A value within the band gives undefined, which
  // lets the `??` below go on to the check against the other limit.
  function bandError(value: number | null) {
    if (value === null) return "This field is required";
    if (value < lowest) return `Value should be at least ${lowest}`;
    if (value > highest) return `Value should be at most ${highest}`;
  }

  // An empty field and 0 both mean that there is nothing to compare with.
  function lowError(low: number, values: FieldValues) {
    const high = values[highField];
    // Equal limits pass. With High at 120, a Low of 125 is refused; with High empty or 0, the
    // falsy `high` ends the check.
    return isOrdered && high && low > high ? "Low must not exceed High" : undefined;
  }

  function highError(high: number, values: FieldValues) {
    return isOrdered && values[lowField] && high < values[lowField] ? "High must not be below Low" : undefined;
  }

  // Each field names the other in `deps`, so an edit to Low checks High again. Otherwise an order
  // error on one field would remain after the user had put it right through the other.
  const limits = [
    { name: lowField, label: "Low", otherField: highField, ownError: lowError },
    { name: highField, label: "High", otherField: lowField, ownError: highError },
  ];
  return (
    <Stack direction="row" spacing={3} sx={{ flex: "0 1 24rem", alignItems: "flex-start" }}>
      {limits.map(({ name, label, otherField, ownError }) => (
        <FormField
          key={name}
          fullWidth
          type="number"
          name={name}
          label={label}
          disabled={!isActive}
          validation={{
            valueAsNumber: true,
            deps: [otherField],
            // A limit that can't be edited must not bar the save.
            validate: (value, values) =>
              values[row.switchField] && !isDisabled ? (bandError(value) ?? ownError(value, values)) : undefined,
          }}
          slotProps={{ htmlInput: { "aria-label": `${row.title} ${label.toLowerCase()} threshold`, min: lowest, max: highest } }}
        />
      ))}
    </Stack>
  );
}

/** For the row's switch, which decides whether its limits are checked. */
export const switchRules = ({ name }: ThresholdRowProps["row"]) => ({ deps: [`${name}Under`, `${name}Over`] });
