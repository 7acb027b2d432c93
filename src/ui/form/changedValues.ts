import type { DeepPartial, FieldValues } from "react-hook-form";
import { isSameData } from "~/services/isSameData";

const isRecord = (value: unknown): value is FieldValues =>
  typeof value === "object" && value !== null && Object.getPrototypeOf(value) === Object.prototype;

/** The entries that differ from the reference or that it lacks, at their paths. A list that differs is given whole. */
export function getChangedValues<Values extends FieldValues>(values: Values, reference: FieldValues): DeepPartial<Values> {
  const changed = Object.entries(values).flatMap(([key, value]) => {
    if (!isRecord(value) || !isRecord(reference[key])) return key in reference && isSameData(value, reference[key]) ? [] : [[key, value]];
    const inner = getChangedValues(value, reference[key]);
    return Object.keys(inner).length > 0 ? [[key, inner]] : [];
  });
  return Object.fromEntries(changed);
}

/**
 * For a record, or a list of fixed rows, that is sent whole: what was entered, over a fresh read. What is still as it was `shown`
 * goes as the fresh read has it.
 */
export function withEditedValues<Values extends object>(fresh: object, shown: FieldValues, entered: Values): Values {
  // For what the record lacks, a field gives the form its own empty value.
  const isStillAbsent = (key: string, value: unknown) => shown[key] === undefined && (value === "" || value === null);
  const given = Object.entries(entered).filter(([key, value]) => !isStillAbsent(key, value));
  const isUnedited = ([key]: [string, unknown]) => key in shown && isSameData((entered as FieldValues)[key], shown[key]);
  const unedited = Object.fromEntries(Object.entries(fresh).filter(isUnedited));
  return Object.assign(Array.isArray(entered) ? [] : {}, Object.fromEntries(given), unedited) as Values;
}

/** Undefined for what holds no value at all. */
function withoutEmpty(value: unknown): unknown {
  if (Array.isArray(value)) {
    const entries = value.map(withoutEmpty);
    return entries.some((entry) => entry !== undefined) ? entries : undefined;
  }
  if (!isRecord(value)) return value ?? undefined;
  const kept = Object.entries(value)
    .map(([key, entry]) => [key, withoutEmpty(entry)])
    .filter(([, entry]) => entry !== undefined);
  return kept.length > 0 ? Object.fromEntries(kept) : undefined;
}

/** A copy without null and undefined, and without the records and lists that this leaves empty. False, 0 and "" are values. */
export function removeEmptyValues<Values extends FieldValues>(values: Values): Partial<Values> {
  return withoutEmpty(values) ?? {};
}
