/*
 * Binds one checkbox, radio or switch to a form value. What a change writes depends on the type
 * and on the value held: a radio writes its own `value`, a list gains or loses it, and anything
 * else becomes true or false.
 */
import type { CheckboxProps } from "@mui/material/Checkbox";
import FormControlLabel from "@mui/material/FormControlLabel";
import Radio from "@mui/material/Radio";
import Switch, { type SwitchProps } from "@mui/material/Switch";
import type { ComponentProps, ReactNode } from "react";
import { Checkbox } from "./Checkbox";
import type { OptionValue } from "./fieldOptions";
import { type FieldBinding, useFormField } from "./useFormField";

type ControlProps = Omit<SwitchProps, "type" | "value" | "defaultValue" | "slots" | "slotProps" | "classes">;

export type FormChoiceProps = FieldBinding<unknown> &
  ControlProps &
  Pick<CheckboxProps, "indeterminate"> & {
    type: "checkbox" | "radio" | "switch";
    label?: ReactNode;
    /** What a radio puts into the form; for a checkbox, its entry where the form's value is a list. */
    value?: OptionValue;
    slotProps?: { input?: ComponentProps<"input"> & { "data-testid"?: string } };
    /**
     * Spread last onto the control, so these win over everything set here, even `checked` and
     * `onChange`.
     */
    switchProps?: ControlProps;
  };

const controls = { checkbox: Checkbox, radio: Radio, switch: Switch };

/** The checkboxes, switches and single radios of `FormField`. */
export function FormChoice({ type, label, value, defaultChecked, switchProps, slotProps, readOnly, ...props }: FormChoiceProps) {
  const isRadio = type === "radio";
  const emptyValue: unknown = isRadio ? null : false;
  // A radio that starts checked makes its own `value` the field's default; the others use the
  // boolean itself.
  const defaultValue = defaultChecked && isRadio ? value : defaultChecked;
  const [field, { "aria-label": ariaLabel, ...rest }] = useFormField({ defaultValue, ...props }, emptyValue);
  // The form's present value decides: with ["a"], switching on "b" gives ["a", "b"]. Entries are
  // compared strictly, so 1 and "1" differ here, while a radio compares them as text.
  const list: unknown[] | undefined = Array.isArray(field.value) ? field.value : undefined;

  function change(isOn: boolean) {
    // Browsers ignore `readonly` on these inputs, so the change has to be refused here.
    if (readOnly) return;
    if (isRadio) field.setValue(value);
    else if (list) field.setValue(isOn ? [...list, value] : list.filter((entry) => entry !== value));
    else field.setValue(isOn);
  }

  // The caller's input props come last and may replace any of these, `ref` included. An error that
  // is not plain text cannot go into an attribute and is left out.
  const input = {
    ref: field.ref,
    "aria-label": ariaLabel,
    "aria-invalid": field.isInvalid,
    "aria-description": typeof field.errorText === "string" ? field.errorText : undefined,
    ...(type === "switch" && { role: "switch" }),
    ...slotProps?.input,
  };
  const Control = controls[type];
  const control = (
    <Control
      name={field.name}
      value={value}
      checked={isRadio ? String(field.value) === String(value) : (list?.includes(value) ?? Boolean(field.value))}
      onChange={(_, isOn) => change(isOn)}
      onBlur={field.onBlur}
      required={field.required}
      disabled={field.disabled}
      readOnly={readOnly}
      slotProps={{ input }}
      {...rest}
      {...switchProps}
    />
  );
  return label ? <FormControlLabel control={control} label={label} /> : control;
}
