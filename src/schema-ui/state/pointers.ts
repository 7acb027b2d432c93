export type JsonObject = Record<string, unknown>;

export const isObject = (value: unknown): value is JsonObject => typeof value === "object" && value !== null;
export const isWholeNumber = (step: string) => /^\d+$/.test(step);

// Pointers and data come from drivers. These steps would reach what all objects of the page share.
const FORBIDDEN_STEPS = ["__proto__", "constructor", "prototype"];

/** "#/list/0/name" has the steps list, 0 and name. */
export const stepsOf = (pointer: string) => pointer.replace("#/", "").split("/");
export const pointerOf = (steps: string[]) => `#/${steps.join("/")}`;

export function valueAt(root: unknown, steps: string[]): unknown {
  return steps.reduce((place, step) => (isObject(place) && Object.hasOwn(place, step) ? place[step] : undefined), root);
}

export function getByPointer(object: unknown, pointer?: string): unknown {
  if (!pointer || pointer === "#/") throw new Error("Invalid pointer");
  return valueAt(object, stepsOf(pointer));
}

/** Creates the containers that are missing on the way. */
export function setByPointer(root: JsonObject, pointer: string, value: unknown) {
  const steps = stepsOf(pointer);
  if (steps.some((step) => FORBIDDEN_STEPS.includes(step))) throw new Error(`Invalid pointer: ${pointer}`);

  let place = root;
  for (const [index, step] of steps.slice(0, -1).entries()) {
    if (!isObject(place[step])) place[step] = isWholeNumber(steps[index + 1]) ? [] : {};
    place = place[step] as JsonObject;
  }
  place[steps[steps.length - 1]] = value;
}

/** Objects and lists are merged member by member into new ones. What the incoming side lacks stays. */
export function deepMerge<Value>(stored: Value, incoming: unknown): Value {
  if (incoming === undefined) return stored;
  if (!isObject(incoming)) return incoming as Value;

  const isList = Array.isArray(incoming);
  const kept = isObject(stored) && Array.isArray(stored) === isList ? stored : {};
  const merged: JsonObject = Object.assign(isList ? [] : {}, kept);
  for (const [key, member] of Object.entries(incoming)) {
    if (!FORBIDDEN_STEPS.includes(key)) merged[key] = deepMerge(merged[key], member);
  }
  return merged as Value;
}
