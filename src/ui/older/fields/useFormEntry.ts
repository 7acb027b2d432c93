import { use, useLayoutEffect } from "react";
import { LegacyFormContext, type LegacyFormInput, type LegacyFormRegistry } from "../form/LegacyFormContext";

export type FieldName = string | number;

/** Writes the entry and answers how to withdraw it. Withdrawing spares an entry that a namesake has written since. */
export function registerEntry(
  { inputs, updateForm }: Partial<LegacyFormRegistry>,
  name: FieldName | undefined,
  entry: LegacyFormInput,
): (() => void) | undefined {
  if (!inputs || !updateForm || name === undefined || name === "") return undefined;
  inputs[name] = entry;
  updateForm();
  return () => {
    if (inputs[name] !== entry) return;
    delete inputs[name];
    updateForm();
  };
}

/** Keeps a named field in the enclosing `LegacyForm`. A `value` that is a list must keep its identity between renders. */
export function useFormEntry(name: FieldName | undefined, { value, isRequired, isComplete }: LegacyFormInput) {
  const { inputs, updateForm } = use(LegacyFormContext);
  useLayoutEffect(
    () => registerEntry({ inputs, updateForm }, name, { value, isRequired, isComplete }),
    [inputs, updateForm, name, value, isRequired, isComplete],
  );
}
