import { useEffect, useRef } from "react";
import { type FieldValues, type Path, type PathValue, type UseFormReturn, useFormState } from "react-hook-form";

type Change = [path: string, value: unknown];

const isRecord = (value: unknown): value is FieldValues =>
  typeof value === "object" && value !== null && Object.getPrototypeOf(value) === Object.prototype;

// A typed "7" comes back from the service as 7.
const asText = (value: unknown) => (typeof value === "object" && value ? JSON.stringify(value) : String(value ?? ""));

/** Lists are followed row by row only while nobody has added, removed or moved a row. */
function haveSameRows(lists: unknown[]): lists is FieldValues[][] {
  const ids = lists.map((list) => Array.isArray(list) && list.every(isRecord) && JSON.stringify(list.map((row) => row.id)));
  return ids.every((rowIds) => rowIds && rowIds === ids[0]);
}

function untouchedChanges(before: unknown, latest: unknown, draft: unknown, path = ""): Change[] {
  const versions = [before, latest, draft];
  if (versions.every(isRecord) || haveSameRows(versions)) {
    const [oldRecord = {}, latestRecord = {}, draftRecord = {}] = versions as FieldValues[];
    return Object.keys(latestRecord).flatMap((key) =>
      untouchedChanges(oldRecord[key], latestRecord[key], draftRecord[key], path ? `${path}.${key}` : key),
    );
  }
  return asText(draft) === asText(before) && latest !== undefined && asText(latest) !== asText(draft) ? [[path, latest]] : [];
}

/** Fields that the service says nothing about keep their default. */
function overlay(before: unknown, latest: unknown): unknown {
  if (!isRecord(before) || !isRecord(latest)) return latest === undefined ? before : latest;
  return { ...before, ...Object.fromEntries(Object.keys(latest).map((key) => [key, overlay(before[key], latest[key])])) };
}

/** Lets the untouched fields of a form follow what was last read, so that a save does not write old values back. */
export function useLatestValues<Values extends FieldValues>(form: UseFormReturn<Values>, values: Values | undefined) {
  const { control, getValues, setValue, resetDefaultValues } = form;
  const { isSubmitting } = useFormState({ control });
  const followed = useRef("");

  useEffect(() => {
    // During a save the values may be an optimistic copy of the draft, and undoing that would take the draft with it.
    if (!values || isSubmitting) return;
    const text = JSON.stringify(values);
    if (text === followed.current) return;
    followed.current = text;

    const before = control._defaultValues;
    for (const [path, value] of untouchedChanges(before, values, getValues())) {
      setValue(path as Path<Values>, value as PathValue<Values, Path<Values>>, { shouldValidate: true });
    }
    resetDefaultValues(overlay(before, values) as Values);
  }, [values, isSubmitting, control, getValues, setValue, resetDefaultValues]);
}
