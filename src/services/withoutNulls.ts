const isPlain = (value: object) => Object.getPrototypeOf(value) === Object.prototype;

/** The service says "absent" in two ways. Here it is one: a record has no member that is null, while a list keeps its places. */
export function withoutNulls<Value>(value: Value): Value {
  if (Array.isArray(value)) {
    const items = value.map(withoutNulls);
    return items.some((item, place) => item !== value[place]) ? (items as Value) : value;
  }
  if (typeof value !== "object" || value === null || !isPlain(value)) return value;
  const members = Object.entries(value);
  const kept = members.flatMap(([name, member]) => (member === null ? [] : [[name, withoutNulls(member)] as const]));
  const isWhole = kept.length === members.length && kept.every(([, member], place) => member === members[place][1]);
  return isWhole ? value : (Object.fromEntries(kept) as Value);
}
