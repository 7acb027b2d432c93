import { type ReactNode, useEffect } from "react";
import {
  type Control,
  type FieldError,
  type FieldValues,
  get,
  type RegisterOptions,
  useController,
  useFormContext,
  useWatch,
  type Validate,
} from "react-hook-form";

export type FieldRules = Pick<
  RegisterOptions,
  "required" | "min" | "max" | "minLength" | "maxLength" | "pattern" | "validate" | "deps" | "onChange" | "onBlur"
> & {
  /** The form holds a number, and null while the field is empty. */
  valueAsNumber?: boolean;
  /** The field shows its value, but is not checked and adds nothing to the submitted values. */
  disabled?: boolean;
};

/** What every form-bound field takes. */
export type FieldBinding<Value> = {
  /** May be a path: "radio.channel", "data[3].settings.channel". */
  name: string;
  validation?: FieldRules;
  /** Marks the label and, where `validation` has no `required` rule, adds one. */
  required?: boolean;
  /** Keeps value and rules; `validation.disabled` gives both up. */
  disabled?: boolean;
  defaultValue?: unknown;
  parseError?: (error: FieldError) => ReactNode;
  /** Called after the user's change has reached the form. */
  onValueChange?(value: Value): void;
};

/** Adds a field's own checks behind those of its caller. */
export function withValidate(rules: FieldRules | undefined, checks: Record<string, Validate<unknown, FieldValues>>): FieldRules {
  const given = typeof rules?.validate === "function" ? { validate: rules.validate } : rules?.validate;
  return { ...rules, validate: { ...given, ...checks } };
}

const awaitingCheck = new WeakSet<Control>();

/** The controller works out `isValid` when a value changes, not when a rule does. Fields that come or go together share one check. */
function recheckValidity(control: Control) {
  if (awaitingCheck.has(control)) return;
  awaitingCheck.add(control);
  queueMicrotask(() => {
    awaitingCheck.delete(control);
    control._setValid();
  });
}

/**
 * Binds a control to the surrounding form; answers the binding and the props that are left for the control.
 * `emptyValue` is what the form holds for a field that nobody gave a value; `givenControl` stands in for the surrounding form.
 */
export function useFormField<Value, Props extends FieldBinding<Value>>(
  props: Props & FieldBinding<Value>,
  emptyValue: Value,
  givenControl?: Control,
) {
  const { name, validation = {}, required, disabled, defaultValue = emptyValue, parseError, onValueChange, ...rest } = props;
  const { valueAsNumber, disabled: isLeftOut, ...ownRules } = validation;
  const rules = { ...ownRules, required: ownRules.required ?? (required && "This field is required") };

  const surroundingForm = useFormContext();
  const control = givenControl ?? surroundingForm.control;
  // The controller knows a field by the text of its name, and itself spells paths with dots.
  const path = name.replace(/\[(\d+)\]/g, ".$1");
  const { field, fieldState } = useController({ control, name: path, rules, defaultValue, disabled: isLeftOut });
  // `field.value` misses a value set under the other spelling, and falls back to the first one when a reset leaves the field out.
  useWatch({ control, name: [path, name], exact: true });
  const value: Value = get(control._formValues, path) ?? emptyValue;

  const rulesKey = JSON.stringify([path, isLeftOut, rules, Boolean(rules.validate)]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the key stands for rules that are written anew at each render
  useEffect(() => {
    recheckValidity(control);
    return () => recheckValidity(control);
  }, [control, rulesKey]);

  const error = isLeftOut ? undefined : fieldState.error;
  const bound = {
    name,
    required,
    disabled: disabled || field.disabled,
    value,
    /** What the form started from. */
    stored: (get(control._defaultValues, path) ?? defaultValue) as unknown,
    isInvalid: Boolean(error),
    isTouched: fieldState.isTouched,
    errorText: error && (parseError ? parseError(error) : error.message),
    /** For the element that takes the focus when a submit finds this field wrong. */
    ref: field.ref,
    onBlur: field.onBlur,
    setValue(next: Value) {
      // Wrapped, since the controller takes any record with a `target` for an event.
      field.onChange({ target: { value: next } });
      onValueChange?.(next);
    },
  };
  return [bound, rest] as const;
}
