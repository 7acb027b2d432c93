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

/** For a record that is sent whole: what was entered, and where that is as `shown` the value of `fresh`. What was not entered stays out. */
export function withEditedValues<Values extends FieldValues>(fresh: FieldValues, shown: FieldValues, entered: Values): Values {
  const entries = Object.entries(entered).map(([key, value]) => {
    if (isRecord(value)) return [key, withEditedValues(fresh[key] ?? {}, shown[key] ?? {}, value)];
    const isLeftAlone = value !== undefined && key in shown && isSameData(value, shown[key]);
    return [key, isLeftAlone && key in fresh ? fresh[key] : value];
  });
  return Object.fromEntries(entries);
}

/** The entries in which both agree, at their paths. */
export function commonValues(values: FieldValues, others: FieldValues): FieldValues {
  const common = Object.entries(values).flatMap(([key, value]) => {
    if (isRecord(value) && isRecord(others[key])) return [[key, commonValues(value, others[key])]];
    return isSameData(value, others[key]) ? [[key, value]] : [];
  });
  return Object.fromEntries(common);
}

/** For a list of fixed rows that is sent whole: what was entered, and where that is as `loaded` the row of `fresh`. */
export const withEditedRows = <Row>(fresh: Row[], loaded: Row[], entered: Row[]): Row[] =>
  entered.map((row, place) => (isSameData(row, loaded[place]) ? (fresh[place] ?? row) : row));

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
