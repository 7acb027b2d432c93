import FormControlLabel from "@mui/material/FormControlLabel";
import Switch from "@mui/material/Switch";
import type { ReactNode } from "react";
import { findOption } from "~/ui/form/fieldOptions";
import { TextField, type TextFieldProps } from "~/ui/form/TextField";

// The controls of pages that write each setting at once, without a form.

export type SettingOption<Value = number> = { value: Value; label: ReactNode; disabled?: boolean };

type SelectProps<Value> = Omit<TextFieldProps, "options" | "value" | "onChange"> & {
  options: readonly SettingOption<Value>[];
  value: Value | undefined;
  onChange(value: NoInfer<Value>): void;
  width?: number;
};

/** Reports the option's own value, so a number stays one. */
export function SettingSelect<Value extends string | number>({ value, onChange, width, ...field }: SelectProps<Value>) {
  function choose(text: unknown) {
    const option = findOption(field.options, text);
    if (option) onChange(option.value as Value);
  }

  return <TextField select sx={{ maxWidth: width }} {...field} value={value ?? ""} onChange={({ target }) => choose(target.value)} />;
}

type SwitchProps = { label: string; checked?: boolean; disabled?: boolean; onChange(checked: boolean): void };

export function SettingSwitch({ label, checked = false, disabled, onChange }: SwitchProps) {
  return (
    <FormControlLabel
      label={label}
      disabled={disabled}
      control={<Switch size="small" checked={checked} onChange={(_, isOn) => onChange(isOn)} />}
      // The track stands inside the switch's padding.
      sx={{ m: 0, ml: "-5px", gap: 1, width: "fit-content", flexShrink: 0 }}
    />
  );
}
