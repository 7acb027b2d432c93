/*
 * Checks the fields of a request body against small yes-or-no rules. Routes put rules into a table
 * and pass it with the body to checkSome for a partial change or to checkAll for a whole record;
 * both throw a Refusal or return the same body.
 */
import { Refusal } from "../answers";

export type Rule = (value: unknown) => boolean;

export const isText: Rule = (value) => typeof value === "string";
export const isSwitch: Rule = (value) => typeof value === "boolean";
/**
 * Needs two digits for the hour: 07:30 and 23:59 pass, 7:30 and 24:00 do not.
 */
export const isTimeOfDay: Rule = (value) => /^([01]\d|2[0-3]):[0-5]\d$/.test(String(value));

export function between(min: number, max: number): Rule {
  // Text is not converted, so "50" fails where 50 passes.
  return (value) => Number.isInteger(value) && Number(value) >= min && Number(value) <= max;
}

/** Takes plain values or the entries of a select. */
export function oneOf(options: readonly (string | number | { value: string | number })[] = []): Rule {
  return (value) => options.some((option) => (typeof option === "object" ? option.value : option) === value);
}

/** Refuses a body without fields, or with one that has no rule or breaks it. */
export function checkSome<Body extends object>(body: Body, rules: Record<string, Rule | undefined>): Body {
  if (Object.keys(body).length === 0) throw new Refusal(400, "There is nothing to change.");
  for (const [field, value] of Object.entries(body)) {
    // A field without a rule yields undefined here and is refused like a wrong value.
    if (!rules[field]?.(value)) throw new Refusal(400, `The device does not accept this ${field}.`);
  }
  return body;
}

/** For a record that is sent whole. */
export function checkAll<Body extends object>(body: Body, rules: Record<string, Rule>): Body {
  // Only presence counts here; a null is left for its rule to judge.
  const missing = Object.keys(rules).find((field) => !(field in body));
  if (missing) throw new Refusal(400, `The ${missing} is missing.`);
  return checkSome(body, rules);
}

/** A record with exactly these fields. */
export function shaped(rules: Record<string, Rule>): Rule {
  return (value) => {
    const entries = Object.entries(value ?? {});
    // Equal counts, with a rule for each entry, leave no room for a missing or an extra field.
    // Null counts as having no fields.
    return entries.length === Object.keys(rules).length && entries.every(([field, part]) => rules[field]?.(part));
  };
}

export function listOf(rule: Rule, isLength = (_length: number) => true): Rule {
  return (value) => Array.isArray(value) && isLength(value.length) && value.every(rule);
}

export const ruleForEach = (fields: readonly string[], rule: Rule) => Object.fromEntries(fields.map((field) => [field, rule]));
