/*
 * Draws a list of options as radio buttons for one form field. `useFormField` supplies the value,
 * the error state and the handlers. The radios carry texts, so a change looks the option up by its
 * text and hands the form the option's own value, such as false instead of "false". Props left in
 * `rest` are spread last on the group and thus override the binding.
 */
import FormControl from "@mui/material/FormControl";
import FormControlLabel from "@mui/material/FormControlLabel";
import FormLabel from "@mui/material/FormLabel";
import Radio from "@mui/material/Radio";
import RadioGroup, { type RadioGroupProps } from "@mui/material/RadioGroup";
import { type ReactNode, useId } from "react";
import { FieldMessage } from "./FieldMessage";
import { findOption, type OptionProps, readOptions } from "./fieldOptions";
import { type FieldBinding, useFormField } from "./useFormField";

export type FormRadioGroupProps<Option = object> = FieldBinding<unknown> &
  OptionProps<Option> &
  Omit<RadioGroupProps, "defaultValue"> & { options: readonly Option[]; label?: ReactNode; helperText?: ReactNode };

/**
 * The label's asterisk comes with a thin space before it, at which the line could otherwise break.
 */
const markStaysOnLine = { "& .MuiFormLabel-asterisk": { whiteSpace: "nowrap" } };

/** What `FormField` draws for the type "radio" with `options`. */
export function FormRadioGroup<Option extends object>(props: FormRadioGroupProps<Option>) {
  // The option keys are taken out merely to keep them off the group element; `readOptions` reads
  // them from `props`.
  const [field, { options, valueKey, labelKey, renderOption, label, helperText, ...rest }] = useFormField(props, null as unknown);
  const choices = readOptions(props).filter((option) => !option.hidden);
  // A disabled radio can't take the focus, so the field's ref goes to the first enabled one. With
  // all of them disabled, no radio gets it.
  const focusTarget = choices.find((option) => !option.disabled);
  const id = useId();

  return (
    <FormControl error={field.isInvalid} required={field.required} disabled={field.disabled}>
      {label && (
        <FormLabel id={`${id}-label`} sx={markStaysOnLine}>
          {label}
        </FormLabel>
      )}
      <RadioGroup
        value={String(field.value)}
        onChange={(_, text) => field.setValue(findOption(choices, text)?.value)}
        onBlur={field.onBlur}
        aria-labelledby={label ? `${id}-label` : undefined}
        aria-describedby={`${id}-message`}
        aria-invalid={field.isInvalid}
        {...rest}
      >
        {choices.map((option) => (
          <FormControlLabel
            key={String(option.value)}
            value={String(option.value)}
            label={option.label}
            disabled={option.disabled || field.disabled}
            control={<Radio slotProps={{ input: { ref: option === focusTarget ? field.ref : undefined } }} />}
          />
        ))}
      </RadioGroup>
      <FieldMessage id={`${id}-message`} errorText={field.errorText} helperText={helperText} />
    </FormControl>
  );
}
