import { isSameData } from "./isSameData";

export type Item = Record<string, unknown>;

export type Settling = {
  /**
   * For a list whose items have no id: the fields by which they are known, such as "day start end". Where lists stand in lists, or
   * items are of several kinds, one for each. So "id" and "name" find what was added, too, which its device has yet to number.
   */
  itemKey?: string[];
  /**
   * For a write that another tab has made, or this one before it was loaded anew, in which marks stand for the secrets. Answers
   * what comes of them.
   */
  settleMarked?(now: unknown, before: unknown, after: unknown): { value: unknown; lacksSecret?: boolean } | undefined;
  /** What comes of that: the device doesn't report the new secret yet. */
  lacksSecret?: boolean;
};

export const isItem = (value: unknown): value is Item => typeof value === "object" && value !== null && !Array.isArray(value);

type KeyOf = (item: unknown) => unknown;

/** Numbers and their texts are the same key, since some devices answer the one where they are told the other. */
const fieldsOf = (item: Item, names: string[]) =>
  names.map((name) => (typeof item[name] === "object" ? JSON.stringify(item[name]) : String(item[name] ?? "")));

const keyOfFields =
  (itemKey: string[]): KeyOf =>
  (item) => {
    const fields = itemKey.map((names) => names.split(" ")).find(([first]) => (item as Item)[first] !== undefined);
    return fields && fieldsOf(item as Item, fields).join(" ");
  };

const PLACE_NAMES = ["number", "index", "macAddress", "mac"];
export const isIdName = (name: string) => /id$/i.test(name) || PLACE_NAMES.includes(name);

/** How to tell the items of a list apart in each of its states. Nothing where only their places do. */
export function keyIn(lists: unknown[][], itemKey?: string[]): KeyOf | undefined {
  const tellsApart = (keyOf: KeyOf) =>
    lists.every((list) => {
      const keys = list.map(keyOf);
      return new Set(keys).size === keys.length && !keys.some((key) => key === undefined || key === null || key === "");
    });

  const items = lists.flat();
  if (!items.every(isItem)) {
    const isPositional = lists.every(({ length }) => length === lists[0].length);
    const isItself = (item: unknown) => item;
    return !isPositional && !items.some((item) => typeof item === "object") && tellsApart(isItself) ? isItself : undefined;
  }
  // An id of something else, such as its room's, serves an item that has none of its own.
  const idNames = Object.keys(items[0] ?? {}).filter((name) => /id$/i.test(name));
  const names = ["id", "_id", ...idNames, ...PLACE_NAMES];
  const keys = names.map(
    (name): KeyOf =>
      (item) =>
        (item as Item)[name],
  );
  const given = itemKey ? [...itemKey.map((names) => keyOfFields([names])), keyOfFields(itemKey)] : [];
  return [...given, ...keys].find(tellsApart);
}

export const byKey = (list: unknown[], keyOf: KeyOf) => new Map(list.map((item) => [keyOf(item), item]));
const shared = (list: Map<unknown, unknown>, other: Map<unknown, unknown>) => [...list.keys()].filter((key) => other.has(key));
export const isReordered = (list: Map<unknown, unknown>, other: Map<unknown, unknown>) =>
  !isSameData(shared(list, other), shared(other, list));

function settleList(now: unknown[], before: unknown[], after: unknown[], how: Settling): unknown[] {
  const keyOf = keyIn([now, before, after], how.itemKey);
  if (!keyOf) {
    const isSameLength = now.length === before.length && now.length === after.length;
    return isSameLength ? now.map((item, place) => settle(item, before[place], after[place], how)) : now;
  }

  const [reported, old, written] = [now, before, after].map((list) => byKey(list, keyOf));
  // The order, too, may have been changed by the write or, since then, by somebody else.
  const keys = [...reported.keys()];
  if (isReordered(written, old) && !isReordered(reported, old)) keys.unshift(...written.keys());
  // What was added stands behind the same one as when it was written, until the device puts it elsewhere.
  const writtenKeys = [...written.keys()];
  for (const [place, key] of writtenKeys.entries()) {
    if (old.has(key) || keys.includes(key)) continue;
    const behind = keys.indexOf(writtenKeys[place - 1]);
    keys.splice(place === 0 ? 0 : behind < 0 ? keys.length : behind + 1, 0, key);
  }

  return [...new Set(keys)].flatMap((key) => {
    const isDeleted = old.has(key) && !written.has(key);
    if (!reported.has(key)) return old.has(key) ? [] : [settle(undefined, undefined, written.get(key), how)];
    if (isDeleted) return isAnother(reported.get(key), old.get(key)) ? [reported.get(key)] : [];
    return [old.has(key) ? settle(reported.get(key), old.get(key), written.get(key), how) : reported.get(key)];
  });
}

/** A device gives a number that has become free to the next item. A recorder may put a camera back on another channel. */
function isAnother(reported: unknown, deleted: unknown) {
  if (!isItem(reported) || !isItem(deleted)) return false;
  const names = Object.keys(deleted).filter((name) => /name$|^ssid$|^channelNumber$/i.test(name) && typeof deleted[name] !== "object");
  return names.some((name) => name in reported && reported[name] !== deleted[name]);
}

/** `now`, in which all that still reads as it did before a write has what was written, field by field. */
export function settle(now: unknown, before: unknown, after: unknown, how: Settling = {}): unknown {
  if (isSameData(before, after)) return now;
  const marked = how.settleMarked?.(now, before, after);
  if (marked?.lacksSecret) how.lacksSecret = true;
  if (marked) return marked.value;
  if (isSameData(now, before)) return after;
  if (Array.isArray(now) && Array.isArray(before) && Array.isArray(after)) return settleList(now, before, after, how);
  if (!isItem(now) || !isItem(before) || !isItem(after)) return now;

  const settled = { ...now };
  for (const name of new Set([...Object.keys(before), ...Object.keys(after)])) {
    const value = settle(now[name], before[name], after[name], how);
    if (value === undefined && !(name in now)) continue;
    if (value === undefined && !(name in after)) delete settled[name];
    else settled[name] = value;
  }
  return settled;
}
