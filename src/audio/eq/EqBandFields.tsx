/*
 * Edits one band of a preset in three number fields. A number within the field's bounds goes to
 * `setBiquads` on the keystroke itself, as a copy of the whole band with one value replaced. The
 * owner stores that copy and passes it back as `biquad`; only the text being typed is held here,
 * separately for each field.
 */
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import TextField from "@mui/material/TextField";
import Typography from "@mui/material/Typography";
import { useState } from "react";

/** One band of a DSP preset. */
export type EqPresetBiquad = { type: "peaking" | "allpass" | "lowshelf" | "highshelf"; freq: number; q: number; gain: number };

type Props = {
  biquad: EqPresetBiquad;
  title: string;
  enabled?: boolean;
  /**
   * Counts from the `sm` width up; on narrower screens the fields are stacked.
   */
  gridDirection?: "column" | "row";
  /** Shows `enabled` in a switch, which changes nothing. */
  isSwitch?: boolean;
  /**
   * Handed back as it is in the second argument of `setBiquads`, so that one handler can serve a
   * list of bands.
   */
  index?: number;
  setBiquads(band: EqPresetBiquad, index: number): void;
};

const fields = [
  { name: "freq", label: "FREQ (20-20000 Hz)", step: 1, min: 0, max: 20_000 },
  { name: "q", label: "Q-RATIO (0.5-3.0)", step: 0.5, min: 0, max: 3 },
  { name: "gain", label: "GAIN (+/- 12 dB)", step: 1, min: -12, max: 12 },
] as const;

export function EqBandFields({ biquad, title, enabled = true, gridDirection = "column", isSwitch = false, index = 0, setBiquads }: Props) {
  return (
    <Stack role="group" aria-label={title} spacing={3}>
      <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between" }}>
        <Typography variant="h5">{title}</Typography>
        {isSwitch && <Switch checked={enabled} slotProps={{ input: { role: "switch", "aria-label": title, readOnly: true } }} />}
      </Stack>
      <Stack direction={{ xs: "column", sm: gridDirection }} spacing={3}>
        {fields.map(({ name, ...field }) => (
          <NumberField
            key={name}
            {...field}
            value={biquad[name]}
            disabled={!enabled}
            onChange={(value) => setBiquads({ ...biquad, [name]: value }, index)}
          />
        ))}
      </Stack>
    </Stack>
  );
}

type FieldProps = {
  label: string;
  step: number;
  min: number;
  max: number;
  value: number;
  disabled: boolean;
  onChange(value: number): void;
};

/** An empty text reads as 0. The typed text stays while it stands for the value, so that a minus or a decimal point can be entered. */
function NumberField({ label, step, min, max, value, disabled, onChange }: FieldProps) {
  // While this is undefined, the field shows `value` itself.
  const [typed, setTyped] = useState<string>();

  function type(text: string) {
    const number = Number(text);
    // Written as a negation so that NaN is turned away too, since comparisons with it are false. A
    // refused text changes nothing: 20001 typed over a frequency of 500 leaves 500.
    if (!(number >= min && number <= max)) return;
    // With a value of 1, the text "1.0" still equals it and stays as typed, so it can grow into
    // "1.05".
    setTyped(text);
    onChange(number);
  }

  return (
    <TextField
      fullWidth
      type="number"
      label={label}
      value={typed !== undefined && Number(typed) === value ? typed : value}
      disabled={disabled}
      onChange={(event) => type(event.target.value)}
      onBlur={() => setTyped(undefined)}
      slotProps={{ inputLabel: { shrink: true }, htmlInput: { inputMode: "decimal", step, min } }}
    />
  );
}
