/*
 * A controlled select that hands its caller the option's own value, not what the field reports.
 */
import { withStored } from "~/ui/form/fieldOptions";
import { TextField, type TextFieldProps } from "~/ui/form/TextField";
import type { Choice } from "./choices";

type Props<Value> = Pick<TextFieldProps, "id" | "label" | "aria-label" | "disabled" | "sx"> & {
  options: readonly Choice<Value>[];
  value: Value | undefined;
  onChange?(value: Value): void;
  "data-testid"?: string;
};

/** A select outside a form. It reports the option's own value: a number stays a number. */
export function SettingSelect<Value extends string | number>({
  options,
  value,
  onChange,
  "aria-label": ariaLabel,
  ...field
}: Props<Value>) {
  return (
    <TextField
      {...field}
      select
      options={withStored(options, value)}
      value={value ?? ""}
      onChange={({ target }) => {
        // Both sides are compared as text: with options 15 and 30, a target of "30" finds the
        // second one and reports the number 30. A target outside `options` reports nothing.
        const chosen = options.find((option) => String(option.value) === String(target.value));
        if (chosen) onChange?.(chosen.value);
      }}
      slotProps={{ inputLabel: { shrink: true }, htmlInput: { "aria-label": ariaLabel } }}
    />
  );
}
