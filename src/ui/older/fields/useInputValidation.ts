import { type RefObject, use, useEffectEvent, useLayoutEffect, useRef, useState } from "react";
import { useFollowingState } from "../../fields/useFollowingState";
import { LegacyFormContext, type LegacyFormInput, type LegacyFormRegistry } from "../form/LegacyFormContext";
import { registerEntry } from "./useFormEntry";

export interface LegacyValidator {
  // Method syntax lets a check name the type of its own `args`.
  method?(value: string, args: unknown, form: Partial<LegacyFormRegistry>): unknown;
  message?: string;
  tooltip?: string;
  args?: unknown;
}

export type ValidationProps = {
  name?: string;
  validators?: LegacyValidator[];
  errorMessage?: string;
  errorTooltip?: string;
  /** Forces the error state and keeps the form incomplete. */
  showError?: boolean;
  required?: boolean;
  disabled?: boolean;
  /** Also told the text when the field appears, is left, or its default, `disabled` or `showError` change. */
  onChange?: (text: string) => void;
  onValidate?: (isValid: boolean) => void;
};

/** Judges an `Input`'s text and keeps its entry in the enclosing form. */
export function useInputValidation(element: RefObject<HTMLInputElement | null>, text: string, props: ValidationProps) {
  const { name, validators, errorMessage, showError, required, disabled, onChange, onValidate } = props;
  const form = use(LegacyFormContext);
  const { inputs, updateForm } = form;
  const entry = useRef<LegacyFormInput>({ value: text, isRequired: true });
  const [isValid, setIsValid] = useState(true);
  const [errorText, setErrorText] = useFollowingState(errorMessage);
  const [errorTooltip, setErrorTooltip] = useFollowingState(props.errorTooltip);

  function judge(value: string) {
    if (showError) return false;
    const failed = validators?.find((validator) => validator.method && !validator.method(value, validator.args, form));
    if (failed) {
      if (failed.message) setErrorText(failed.message);
      if (failed.tooltip) setErrorTooltip(failed.tooltip);
      return false;
    }
    // A name of blanks alone is none, though the browser takes it for one.
    const isBlank = required && value !== "" && value.trim() === "";
    if (!isBlank && element.current?.checkValidity() !== false) return true;
    setErrorText(element.current?.validity.badInput ? "Enter a number" : errorMessage);
    return false;
  }

  function publish(verdict: boolean) {
    entry.current.isComplete = verdict;
    setIsValid(verdict);
    onValidate?.(verdict);
    updateForm?.();
  }

  function validate(value: string) {
    // Checks across fields look for this value in the form, so it goes in first.
    entry.current.value = value;
    publish(judge(value || text));
  }

  function report(value: string) {
    onChange?.(value);
    validate(value);
  }

  useLayoutEffect(() => {
    entry.current.update = (value) => report(String(value ?? ""));
  });
  useLayoutEffect(() => registerEntry({ inputs, updateForm }, name, entry.current), [inputs, updateForm, name]);

  const validateText = useEffectEvent(() => validate(text));
  // biome-ignore lint/correctness/useExhaustiveDependencies: the element's own validity depends on these
  useLayoutEffect(() => validateText(), [text, name, required, disabled, showError]);

  // Lists written inline are new at each render of the caller: only a changed verdict may be published, or it would never settle.
  const reconsider = useEffectEvent(() => {
    const verdict = judge(String(entry.current.value) || text);
    if (verdict !== entry.current.isComplete) publish(verdict);
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: new rules are the occasion
  useLayoutEffect(() => reconsider(), [validators]);

  return { isValid, errorText, errorTooltip, report, recheck: () => validate(text), isFormLoading: form.isLoading };
}
