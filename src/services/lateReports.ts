import { isSameData } from "./isSameData";
import { keepWrite, keptWrites } from "./keepWrite";
import { dropWrite, isOver, keptIds, onKeptElsewhere, type Write } from "./keptWrites";
import { isItem, settle } from "./settle";

// A device accepts a change at once and goes on reporting its old state for up to a minute. What reads it meanwhile would jump
// back, and a form or list that starts from it would write the old state again. So each accepted write is remembered, and every
// answer of the same read is brought up to date until the device has caught up: in all of the user's tabs, and after a reload.

export type LateReport = {
  /** The longest that the device takes, 60 unless given. */
  seconds?: number;
  /**
   * For a list whose items have no id: the fields by which they are known, such as "day start end". Where the answer holds several
   * kinds of items, one for each.
   */
  itemKey?: string[];
  /** Its read does more than tell, so it isn't asked just to learn what the write has replaced: the next reader brings that. */
  awaitsReader?: boolean;
};

type Change = (answer: unknown) => unknown;

const USUAL_SECONDS = 60;
const MAX_ANSWERS = 50;

/** Each by the key of its read. The writes stand in the order in which they were sent. */
const writes = new Map<string, Write[]>();
const answers = new Map<string, unknown>();
const unread = new Set<string>();
/** Of which a secret has been written that this tab doesn't know, and the device doesn't report yet. */
const withoutSecret = new Set<string>();

type ReadAgain = () => unknown;
/** Those of which the user has been told. */
const missed = new Map<string, ReadAgain>();
let tellMissed: (reads: ReadAgain[]) => void = () => {};

/** What one read answers for one argument. A timestamp or cache key only leads past the caches on the way. */
export function readKey(name: string, argument: unknown) {
  const { timestamp: _time, cacheKey: _cacheKey, ...rest } = isItem(argument) ? argument : { argument };
  return `${name} ${JSON.stringify(Object.entries(rest).sort())}`;
}

const newId = () => `${Date.now()}-${Math.random()}`;

function setWrites(key: string, remaining: Write[]) {
  if (remaining.length) writes.set(key, remaining);
  else writes.delete(key);
}

function endWrite(write: Write) {
  dropWrite(write);
  setWrites(
    write.key,
    (writes.get(write.key) ?? []).filter((other) => other !== write),
  );
}

/** For the other tabs, and for this one when it is loaded anew. */
function keep(write: Write) {
  if (writes.get(write.key)?.includes(write)) keepWrite(write);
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

/**
 * For a record that has not been read yet. `change` must leave an answer alone that holds the write already. Once it is accepted,
 * `read` finds out what it has replaced, without which it could not be kept for the other tabs.
 */
export function rememberUnreadWrite(key: string, change: Change, read: () => unknown) {
  const { accept, refuse } = rememberWrite(key, undefined, undefined, change);
  return {
    accept(late?: LateReport) {
      accept(late);
      // Nobody has asked for it, so nobody needs to hear when it fails.
      unread.delete(key);
      if (late && !late.awaitsReader) read();
    },
    refuse,
  };
}

/** A device that holds `after` would seem not to have taken over the earlier write yet. */
const isUndone = ({ isKept, before, after: written, itemKey }: Write, after: unknown) =>
  isKept && after !== undefined && !isSameData(settle(after, before, written, { itemKey }), after);

/**
 * For a write that is being sent. A page that is loaded anew before the answer never hears of it, and must not go by what it has
 * undone. Answers what to call when it has been answered.
 */
export function setUndoneAside(key: string, after: unknown) {
  const undone = (writes.get(key) ?? []).filter((earlier) => isUndone(earlier, after));
  undone.forEach(dropWrite);
  return () => undone.forEach(keep);
}

/** Remembers a write from the moment it is sent, so that no poll takes it back. It must end in `accept` or `refuse`. */
export function rememberWrite(key: string, before: unknown, after: unknown, change?: Change) {
  const write: Write = { id: newId(), key, before, after, change, seconds: USUAL_SECONDS };
  const keepUndone = setUndoneAside(key, after);
  setWrites(key, [...(writes.get(key) ?? []), write]);
  if (answers.has(key)) keepAnswer(key, after);

  return {
    /** Without a late report the service keeps the record itself, and its next answer is true. */
    accept(late?: LateReport) {
      noteAccepted(key);
      keepUndone();
      if (!late) return endWrite(write);
      Object.assign(write, late, { seconds: late.seconds ?? USUAL_SECONDS, acceptedAt: Date.now() });
      if (!write.change) keep(write);
    },
    /** What was written after it stands, but no longer on top of it. Answers how to take it back from what is shown. */
    refuse() {
      keepUndone();
      const all = writes.get(key) ?? [];
      const without = (value: unknown) => settle(value, write.after, write.before);
      for (const later of all.slice(all.indexOf(write) + 1)) {
        const wasKept = later.isKept;
        dropWrite(later);
        Object.assign(later, { id: newId(), before: without(later.before), after: without(later.after) });
        if (wasKept) keep(later);
      }
      endWrite(write);
      if (answers.has(key)) keepAnswer(key, without(lastAnswer(key)));
      return without;
    },
  };
}

/** An answer with what has been written, and the writes that it doesn't report yet. */
function settleAll(key: string, answer: unknown) {
  let settled = answer;
  let isReported = true;
  withoutSecret.delete(key);
  const late = (writes.get(key) ?? []).filter((write) => {
    if (isOver(write)) return false;
    if (write.change) {
      Object.assign(write, { before: settled, after: write.change(settled), change: undefined });
      if (write.acceptedAt) keep(write);
    }
    write.lacksSecret = false;
    const next = settle(settled, write.before, write.after, write);
    if (write.lacksSecret) withoutSecret.add(key);
    // While an earlier write is on its way, the device may yet pass through the state that this one left.
    isReported &&= !write.lacksSecret && isSameData(next, settled);
    settled = next;
    return !isReported || write.acceptedAt === undefined;
  });
  return { settled, late };
}

/** What a read has answered, brought up to date. A write ends here once the device reports it, or something else of its own. */
export function upToDate<Answer>(key: string, answer: Answer): Answer {
  const { settled, late } = settleAll(key, answer);
  for (const write of writes.get(key) ?? []) if (!late.includes(write)) dropWrite(write);
  setWrites(key, late);
  unread.delete(key);
  if (missed.delete(key)) tellMissed([...missed.values()]);
  return settled as Answer;
}

/** Whether the last answer lacks a secret that was written: a form that starts from it would send the old one back. */
export const lacksSecret = (key: string) => withoutSecret.has(key);

let hearAwaited: (isAwaited: boolean) => void = () => {};
export const tellAwaited = (isAwaited: boolean) => hearAwaited(isAwaited);

/** Hears whether something waits for a device to take over a secret. */
export function onAwaitedSecrets(listener: typeof hearAwaited) {
  hearAwaited = listener;
}

let showWritten: (key: string, written: (answer: unknown) => unknown) => void = () => {};

/** For the cache, which shows at once what another tab has written. */
export function onWrittenElsewhere(listener: typeof showWritten) {
  showWritten = listener;
}

/** Takes over what has been written in other tabs, and in this one before it was loaded anew. Ends what they have ended. */
function followOtherTabs() {
  const ids = keptIds();
  for (const write of [...writes.values()].flat()) if (write.isKept && !ids.includes(write.id)) endWrite(write);
  if (ids.length === 0) return;

  const known = [...writes.values()].flat().map(({ id }) => id);
  const added = keptWrites().filter(({ id }) => !known.includes(id));
  for (const write of added) setWrites(write.key, [...(writes.get(write.key) ?? []), write]);
  for (const key of new Set(added.map((write) => write.key))) {
    const written = (answer: unknown) => settleAll(key, answer).settled;
    if (answers.has(key)) keepAnswer(key, written(lastAnswer(key)));
    showWritten(key, written);
  }
}

followOtherTabs();
onKeptElsewhere(followOtherTabs);

/** After a reset or a restore a device no longer holds what was written. A reset of one record ends nothing else of its device. */
export function forgetWrites(deviceId?: string, readName = "") {
  const isOfDevice = ({ key }: Write) => key.startsWith(readName) && (!deviceId || key.includes(JSON.stringify(deviceId)));
  for (const write of [...writes.values()].flat().filter(isOfDevice)) endWrite(write);
  if (!deviceId) for (const memory of [answers, unread, missed, withoutSecret]) memory.clear();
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
