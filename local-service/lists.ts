import { type Call, ok, Refusal } from "./answers";

type ListRules<Item> = {
  /** The fields that `search` looks through. */
  searchIn?: (keyof Item)[];
  /** Filter fields that are not simply the item's field of that name. */
  filters?: Record<string, (item: Item, value: string) => boolean>;
  /** Likewise for sorting. */
  sortValues?: Record<string, (item: Item) => unknown>;
};

const DEFAULT_LIMIT = 100;
const collator = new Intl.Collator("en", { numeric: true, sensitivity: "base" });
const contains = (value: unknown, text: string) =>
  String(value ?? "")
    .toLowerCase()
    .includes(text.toLowerCase());

/** The pairs of the query's `filter`, "a:b,c:d". */
export function filterOf(call: Call): Record<string, string> {
  const pairs = (call.req.query("filter") ?? "").split(",").filter(Boolean);
  return Object.fromEntries(
    pairs.map((pair) => {
      const [field, ...value] = pair.split(":");
      if (value.length === 0) throw new Refusal(400, `"${pair}" is not a filter.`);
      return [field, value.join(":").replaceAll("%2C", ",")];
    }),
  );
}

/** One page of a list, as `filter`, `search`, `sort`, `offset` and `limit` ask. */
export function pageOf<Item extends object>(
  call: Call,
  all: Iterable<Item>,
  { searchIn = [], filters = {}, sortValues = {} }: ListRules<Item> = {},
) {
  const { search, sort, ...query } = call.req.query();
  const fieldOf = (item: Item, field: string) => item[field as keyof Item];

  let items = [...all];
  for (const [field, value] of Object.entries(filterOf(call))) {
    items = items.filter((item) => {
      if (filters[field]) return filters[field](item, value);
      return value.startsWith("*") ? contains(fieldOf(item, field), value.slice(1)) : String(fieldOf(item, field)) === value;
    });
  }
  if (search) items = items.filter((item) => searchIn.some((field) => contains(item[field], search)));
  // The sort is stable, so the most significant field goes last.
  for (const pair of sort ? sort.split(",").reverse() : []) {
    const [field, direction] = pair.split(":");
    const text = (item: Item) => String((sortValues[field] ? sortValues[field](item) : fieldOf(item, field)) ?? "");
    items.sort((a, b) => collator.compare(text(a), text(b)) * (direction === "desc" ? -1 : 1));
  }

  const offset = Number(query.offset) || 0;
  const limit = Number(query.limit) || DEFAULT_LIMIT;
  return { items: items.slice(offset, offset + limit), totalCount: items.length, updateType: "NONE", offset, limit };
}

export function list<Item extends object>(call: Call, all: Iterable<Item>, rules?: ListRules<Item>) {
  return ok(call, pageOf(call, all, rules));
}
