import { isSameData } from "./isSameData";
import type { Settling } from "./settle";

// Marks stand for secrets wherever a record is kept in the browser's storage. `secrets.ts` makes them.

export const MARK = "\u0000secret";

const isMark = (value: unknown): value is string => typeof value === "string" && value.startsWith(MARK);

/** One bit, which betrays nothing of a text. */
export function bitOf(text: string, salt: number) {
  let sum = salt;
  for (const letter of text) {
    sum = Math.imul(sum ^ letter.charCodeAt(0), 0x5bd1e995);
    sum ^= sum >>> 15;
  }
  return sum & 1;
}

/** Whether a value can be the secret for which a mark stands. */
function fitsMark(value: unknown, mark: string) {
  const [, salt, bit] = mark.split(" ");
  return typeof value === "string" && value !== "" && (!salt || bitOf(value, Number(salt)) === Number(bit));
}

export const hasMark = (value: unknown): boolean =>
  isMark(value) || (typeof value === "object" && value !== null && Object.values(value).some(hasMark));

const withoutMarks = (value: unknown): unknown => JSON.parse(JSON.stringify(value, (_name, field) => (isMark(field) ? undefined : field)));

/** Compares a value with one in which marks may stand for secrets. */
function isLike(value: unknown, marked: unknown): boolean {
  if (isMark(marked)) return fitsMark(value, marked);
  if (typeof value !== "object" || value === null || !hasMark(marked)) return isSameData(value, marked);
  const [fields, markedFields] = [value as Record<string, unknown>, marked as Record<string, unknown>];
  const names = Object.keys(markedFields);
  return names.length === Object.keys(fields).length && names.every((name) => isLike(fields[name], markedFields[name]));
}

export const settleMarked: Settling["settleMarked"] = (now, before, after) => {
  if (isMark(after)) return { value: now, lacksSecret: isMark(before) ? fitsMark(now, before) : !now };
  if (!isLike(now, before)) return undefined;
  return hasMark(after) ? { value: withoutMarks(after), lacksSecret: true } : { value: after };
};
