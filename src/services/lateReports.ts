import { isSameData } from "./isSameData";
import { parseJson } from "./json";

// A device accepts a change at once and goes on reporting its old state for up to a minute. What reads it meanwhile would jump
// back, and a form or list that starts from it would write the old state again. So each accepted write is remembered, and every
// answer of the same read is brought up to date until the device has caught up.

/** Tells the items of a list apart. */
type ItemKey = (item: never) => unknown;

export type LateReport = {
  /** The longest that the device takes, 60 unless given. */
  seconds?: number;
  /** For a list whose items have no id, such as a rule that is known by its ports. */
  itemKey?: ItemKey;
  /** For a page that goes on waiting for its device when it is loaded anew. Never for a record with a secret. */
  outlastsReload?: boolean;
};

type Change = (answer: unknown) => unknown;

/** `change` stands in for `before` and `after` until the first answer tells what the write has replaced. */
type Write = LateReport & { before?: unknown; after?: unknown; change?: Change; endsAt: number };

const USUAL_SECONDS = 60;
const STORAGE_KEY = "lateReports";
const MAX_ANSWERS = 50;

/** Each by the key of its read. The writes stand in the order in which they were sent. */
const writes = new Map<string, Write[]>(parseJson<[string, Write[]][]>(sessionStorage.getItem(STORAGE_KEY)));
const answers = new Map<string, unknown>();
const unread = new Set<string>();

type ReadAgain = () => unknown;
/** Those of which the user has been told. */
const missed = new Map<string, ReadAgain>();
let tellMissed: (reads: ReadAgain[]) => void = () => {};

type Item = Record<string, unknown>;

const isItem = (value: unknown): value is Item => typeof value === "object" && value !== null && !Array.isArray(value);

/** What one read answers for one argument. A timestamp or cache key only leads past the caches on the way. */
export function readKey(name: string, argument: unknown) {
  const { timestamp: _time, cacheKey: _cacheKey, ...rest } = isItem(argument) ? argument : { argument };
  return `${name} ${JSON.stringify(Object.entries(rest).sort())}`;
}

/** How to tell the items of a list apart in each of its states. Nothing where only their places do. */
function keyIn(lists: unknown[][], itemKey?: ItemKey): ItemKey | undefined {
  const tellsApart = (keyOf: ItemKey) =>
    lists.every((list) => {
      const keys = list.map((item) => keyOf(item as never));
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
  const names = ["id", "_id", ...idNames, "number", "index", "macAddress", "mac"];
  return [...(itemKey ? [itemKey] : []), ...names.map((name) => (item: Item) => item[name])].find(tellsApart);
}

function settleList(now: unknown[], before: unknown[], after: unknown[], itemKey?: ItemKey): unknown[] {
  const keyOf = keyIn([now, before, after], itemKey);
  if (!keyOf) {
    const isSameLength = now.length === before.length && now.length === after.length;
    return isSameLength ? now.map((item, place) => settle(item, before[place], after[place], itemKey)) : now;
  }

  const byKey = (list: unknown[]) => new Map(list.map((item) => [keyOf(item as never), item]));
  const [reported, old, written] = [byKey(now), byKey(before), byKey(after)];
  const shared = (list: Map<unknown, unknown>, other: Map<unknown, unknown>) => [...list.keys()].filter((key) => other.has(key));
  // The order, too, may have been changed by the write or, since then, by somebody else. What was added stands where the device puts it.
  const hasOldOrder = isSameData(shared(reported, old), shared(old, reported));
  const isReordered = !isSameData(shared(written, old), shared(old, written));
  const isAwaited = [...written.keys()].some((key) => !old.has(key) && !reported.has(key));
  const hasWrittenOrder = hasOldOrder && (isReordered || isAwaited);
  const keys = hasWrittenOrder ? [...written.keys(), ...reported.keys()] : [...reported.keys(), ...written.keys()];

  return [...new Set(keys)].flatMap((key) => {
    const isAdded = written.has(key) && !old.has(key);
    const isDeleted = old.has(key) && !written.has(key);
    if (!reported.has(key)) return isAdded ? [written.get(key)] : [];
    if (isDeleted) return [];
    return [old.has(key) ? settle(reported.get(key), old.get(key), written.get(key), itemKey) : reported.get(key)];
  });
}

/** `now`, in which all that still reads as it did before a write has what was written, field by field. */
export function settle(now: unknown, before: unknown, after: unknown, itemKey?: ItemKey): unknown {
  if (isSameData(before, after)) return now;
  if (isSameData(now, before)) return after;
  if (Array.isArray(now) && Array.isArray(before) && Array.isArray(after)) return settleList(now, before, after, itemKey);
  if (!isItem(now) || !isItem(before) || !isItem(after)) return now;

  const [reported, old, written] = [now, before, after];
  const settled = { ...reported };
  for (const name of new Set([...Object.keys(old), ...Object.keys(written)])) {
    const value = settle(reported[name], old[name], written[name], itemKey);
    if (value === undefined && !(name in reported)) continue;
    if (value === undefined && !(name in written)) delete settled[name];
    else settled[name] = value;
  }
  return settled;
}

function keepWrites(key: string, kept: Write[]) {
  const hadStored = writes.get(key)?.some(({ outlastsReload }) => outlastsReload);
  if (kept.length) writes.set(key, kept);
  else writes.delete(key);
  if (!hadStored && !kept.some(({ outlastsReload }) => outlastsReload)) return;
  const stored = [...writes].map(([name, all]) => [name, all.filter(({ outlastsReload }) => outlastsReload)]);
  sessionStorage.setItem(STORAGE_KEY, JSON.stringify(stored));
}

/** For a form, which may stay open long after the cache has let go of what it started from. */
export function keepAnswer(key: string, answer: unknown) {
  answers.delete(key);
  answers.set(key, answer);
  if (answers.size > MAX_ANSWERS) answers.delete([...answers.keys()][0]);
}

/** The last answer that was kept, with what has been written since. */
export const lastAnswer = (key: string) => answers.get(key);

/** Notes that the record has been changed with success. If its next read fails, the user hears of it. */
export const noteAccepted = (key: string) => void unread.add(key);

/** For a record that has not been read yet. `change` must leave an answer alone that holds the write already. */
export const rememberUnreadWrite = (key: string, change: Change) => rememberWrite(key, undefined, undefined, change);

/** Remembers a write from the moment it is sent, so that no poll takes it back. It must end in `accept` or `refuse`. */
export function rememberWrite(key: string, before: unknown, after: unknown, change?: Change) {
  const write: Write = { before, after, change, endsAt: Number.POSITIVE_INFINITY };
  keepWrites(key, [...(writes.get(key) ?? []), write]);
  if (answers.has(key)) keepAnswer(key, after);

  return {
    /** Without a late report the service keeps the record itself, and its next answer is true. */
    accept(late?: LateReport) {
      noteAccepted(key);
      if (late) Object.assign(write, late, { endsAt: Date.now() + (late.seconds ?? USUAL_SECONDS) * 1000 });
      keepWrites(
        key,
        (writes.get(key) ?? []).filter((other) => late || other !== write),
      );
    },
    /** What was written after it stands, but no longer on top of it. Answers how to take it back from what is shown. */
    refuse() {
      const all = writes.get(key) ?? [];
      const without = (value: unknown) => settle(value, write.after, write.before);
      for (const later of all.slice(all.indexOf(write) + 1)) {
        Object.assign(later, { before: without(later.before), after: without(later.after) });
      }
      keepWrites(
        key,
        all.filter((other) => other !== write),
      );
      if (answers.has(key)) keepAnswer(key, without(lastAnswer(key)));
      return without;
    },
  };
}

/** What a read has answered, brought up to date. A write ends here once the device reports it, or something else of its own. */
export function upToDate<Answer>(key: string, answer: Answer): Answer {
  let settled: unknown = answer;
  let isReported = true;
  const waiting = (writes.get(key) ?? []).filter((write) => {
    if (write.endsAt < Date.now()) return false;
    if (write.change) Object.assign(write, { before: settled, after: write.change(settled), change: undefined });
    const next = settle(settled, write.before, write.after, write.itemKey);
    // While an earlier write is on its way, the device may yet pass through the state that this one left.
    isReported &&= isSameData(next, settled);
    settled = next;
    return !isReported || write.endsAt === Number.POSITIVE_INFINITY;
  });
  if (writes.has(key)) keepWrites(key, waiting);
  unread.delete(key);
  if (missed.delete(key)) tellMissed([...missed.values()]);
  return settled as Answer;
}

/** After a reset or a restore a device no longer holds what was written. */
export function forgetWrites(deviceId?: string) {
  for (const key of writes.keys()) if (!deviceId || key.includes(JSON.stringify(deviceId))) keepWrites(key, []);
  if (!deviceId) answers.clear();
  if (!deviceId) unread.clear();
  if (!deviceId) missed.clear();
}

/** Hears of the records that were changed with success and then could not be read, and again when that has changed. */
export function onUnreadRecords(listener: typeof tellMissed) {
  tellMissed = listener;
  return () => {
    tellMissed = () => {};
  };
}

/** Tells once: the polls that follow may go on failing. */
export function readHasFailed(key: string, readAgain: ReadAgain) {
  if (!unread.delete(key)) return;
  missed.set(key, () => {
    unread.add(key);
    return readAgain();
  });
  tellMissed([...missed.values()]);
}
