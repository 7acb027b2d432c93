/** A record with all of these lists: the service leaves out the empty ones. */
export function withLists<Item extends object>(record: Item, ...names: (keyof Item)[]): Item {
  const missing = names.filter((name) => record[name] === undefined);
  return missing.length ? { ...record, ...Object.fromEntries(missing.map((name) => [name, []])) } : record;
}
