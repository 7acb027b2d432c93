import { useEffect, useRef } from "react";
import { type FieldValues, type Path, type PathValue, type UseFormReturn, useFormState } from "react-hook-form";

type Change = [path: string, value: unknown];

const MOST_CHANGES_ONE_BY_ONE = 20;

const isRecord = (value: unknown): value is FieldValues =>
  typeof value === "object" && value !== null && Object.getPrototypeOf(value) === Object.prototype;

// A typed "7" comes back from the service as 7.
const asText = (value: unknown) => (typeof value === "object" && value ? JSON.stringify(value) : String(value ?? ""));

/** Lists are followed row by row only while nobody has added, removed or moved a row. */
function haveSameRows(lists: unknown[]): lists is FieldValues[][] {
  const ids = lists.map((list) => Array.isArray(list) && list.every(isRecord) && JSON.stringify(list.map((row) => row.id)));
  return ids.every((rowIds) => rowIds && rowIds === ids[0]);
}

/** The draft with the latest values wherever it still holds those from before. Each one taken over is added to `changes`. */
function follow(before: unknown, latest: unknown, draft: unknown, changes: Change[], path = ""): unknown {
  const versions = [before, latest, draft];
  if (versions.every(isRecord) || haveSameRows(versions)) {
    const [oldRecord = {}, latestRecord = {}, draftRecord = {}] = versions as FieldValues[];
    const next: FieldValues = Array.isArray(draft) ? [...draft] : { ...draftRecord };
    for (const key of Object.keys(latestRecord)) {
      next[key] = follow(oldRecord[key], latestRecord[key], draftRecord[key], changes, path ? `${path}.${key}` : key);
    }
    return next;
  }
  if (latest === undefined || asText(draft) !== asText(before) || asText(latest) === asText(draft)) return draft;
  changes.push([path, latest]);
  return latest;
}

/** Fields that the service says nothing about keep their default. */
function overlay(before: unknown, latest: unknown): unknown {
  if (!isRecord(before) || !isRecord(latest)) return latest === undefined ? before : latest;
  return { ...before, ...Object.fromEntries(Object.keys(latest).map((key) => [key, overlay(before[key], latest[key])])) };
}

/** Lets the untouched fields of a form follow what was last read, so that a save does not write old values back. */
export function useLatestValues<Values extends FieldValues>(form: UseFormReturn<Values>, values: Values | undefined) {
  const { control, getValues, setValue, setValues, trigger, resetDefaultValues } = form;
  const { isSubmitting } = useFormState({ control });
  const followed = useRef("");

  useEffect(() => {
    // During a save the values may be an optimistic copy of the draft, and undoing that would take the draft with it.
    if (!values || isSubmitting) return;
    const text = JSON.stringify(values);
    if (text === followed.current) return;
    followed.current = text;

    const before = control._defaultValues;
    const changes: Change[] = [];
    const next = follow(before, values, getValues(), changes) as Values;
    if (changes.length > 0) {
      // `setValues` builds a changed list's rows anew, and the focus is lost with them. `setValue` keeps them,
      // but tells every field of every change: seconds of work when a thousand of them change.
      const singleValues = changes.filter(([, value]) => value === null || typeof value !== "object");
      if (singleValues.length <= MOST_CHANGES_ONE_BY_ONE) {
        for (const [path, value] of singleValues) setValue(path as Path<Values>, value as PathValue<Values, Path<Values>>);
      }
      setValues(next);
      trigger(changes.map(([path]) => path as Path<Values>));
    }
    resetDefaultValues(overlay(before, values) as Values);
  }, [values, isSubmitting, control, getValues, setValue, setValues, trigger, resetDefaultValues]);
}
