import { isSameData } from "./isSameData";
import { parseJson } from "./json";
import { dropWrite, isOver, keptIds, PREFIX, type Write } from "./keptWrites";
import { hasMark, settleMarked } from "./marks";
import { isSecret, marksOf, withMarks } from "./secrets";
import { byKey, type Item, isIdName, isItem, isReordered, keyIn } from "./settle";

type Pair = [before: unknown, after: unknown];

function listDifference(before: unknown[], after: unknown[], itemKey?: string[]): Pair {
  const keyOf = keyIn([before, after], itemKey);
  if (![...before, ...after].every(isItem) || (!keyOf && before.length !== after.length))
    return [withMarks(before), withMarks(after)] as Pair;
  if (!keyOf) {
    const pairs = before.map((item, place) => (isSameData(item, after[place]) ? [null, null] : difference(item, after[place], itemKey)));
    return [pairs.map(([old]) => old), pairs.map(([, written]) => written)];
  }

  const [old, written] = [before, after].map((list) => byKey(list, keyOf) as Map<unknown, Item>);
  const writtenKeys = [...written.keys()];
  const beforeAdded = new Set(writtenKeys.filter((_, place) => place + 1 < writtenKeys.length && !old.has(writtenKeys[place + 1])));
  const keepsAll = isReordered(written, old);
  const isKept = (key: unknown) => keepsAll || beforeAdded.has(key) || !isSameData(old.get(key), written.get(key));
  const keyNames = new Set(itemKey?.flatMap((names) => names.split(" ")));
  const identityOf = (item: Item) =>
    Object.fromEntries(
      Object.entries(item).filter(([name, value]) => (isIdName(name) || keyNames.has(name)) && !isSecret(name, value, item)),
    );

  const pairs = new Map(
    [...new Set([...old.keys(), ...writtenKeys])].filter(isKept).map((key): [unknown, Pair] => {
      const [one, other] = [old.get(key), written.get(key)];
      if (!one || !other) return [key, [withMarks(one), withMarks(other)]];
      const [was, is] = difference(one, other, itemKey) as [Item, Item];
      return [
        key,
        [
          { ...identityOf(one), ...was },
          { ...identityOf(other), ...is },
        ],
      ];
    }),
  );
  const kept = (keys: Iterable<unknown>, side: 0 | 1) => [...keys].flatMap((key) => pairs.get(key)?.[side] ?? []);
  return [kept(old.keys(), 0), kept(writtenKeys, 1)];
}

/** What `settle` needs of a record before and after a write, small enough to be kept: the fields that differ, and no secret. */
export function difference(before: unknown, after: unknown, itemKey?: string[]): Pair {
  if (Array.isArray(before) && Array.isArray(after)) return listDifference(before, after, itemKey);
  if (!isItem(before) || !isItem(after)) return [withMarks(before), withMarks(after)];

  const pair: [Item, Item] = [{}, {}];
  for (const name of new Set([...Object.keys(before), ...Object.keys(after)])) {
    const values: Pair = [before[name], after[name]];
    if (isSameData(...values)) continue;
    const hasSecret = isSecret(name, before[name], before) || isSecret(name, after[name], after);
    const [was, is] = hasSecret ? marksOf(...values) : difference(...values, itemKey);
    if (name in before) pair[0][name] = was;
    if (name in after) pair[1][name] = is;
  }
  return pair;
}

/** Nothing larger is worth the room: the device reports it before long. */
const MAX_LENGTH = 50_000;

/** Storage that is full or switched off loses nothing else: the writes hold in this tab. */
export function keepWrite(write: Write) {
  const { key, seconds, itemKey, acceptedAt, settleMarked: hasMarks } = write;
  const [before, after] = hasMarks ? [write.before, write.after] : difference(write.before, write.after, itemKey);
  const text = JSON.stringify({ key, seconds, itemKey, acceptedAt, before, after });
  try {
    if (text.length > MAX_LENGTH) throw new Error("too large");
    localStorage.setItem(PREFIX + write.id, text);
    write.isKept = true;
  } catch {
    dropWrite(write);
  }
}

function keptWrite(id: string): Write | undefined {
  const write = { ...parseJson<Write>(localStorage.getItem(PREFIX + id)), id, isKept: true } as Write;
  if (!write.key || isOver(write)) {
    dropWrite(write);
    return undefined;
  }
  if (hasMark([write.before, write.after])) write.settleMarked = settleMarked;
  return write;
}

/** Those of all tabs, in the order in which they were accepted. What is over is cleared away. */
export const keptWrites = (): Write[] =>
  keptIds()
    .flatMap((id) => keptWrite(id) ?? [])
    .sort((a, b) => Number(a.acceptedAt) - Number(b.acceptedAt));
