import { useEffect, useState } from "react";
import type { SortOrder } from "./tableModel";

export type TableSort = { column?: string; order: SortOrder };

export type SortProps = {
  sortingBy?: string;
  sortOrder?: SortOrder;
  /** Keeps the sort for this browser tab, under keys that begin with it. */
  storageKey?: string;
  /** A sort such as "name:asc" that overrules the stored one. */
  ignoreSessionStorage?: string;
};

/** `saveUnder` is set when the props, not the storage, brought this sort. */
type SortState = TableSort & { saveUnder?: string };

const toOrder = (text?: string | null): SortOrder => (text === "desc" ? "desc" : "asc");

// Both entries are plain text, not JSON.
export function readStoredSort(storageKey: string): Required<TableSort> | undefined {
  try {
    const column = sessionStorage.getItem(`${storageKey}-table-sortingBy`);
    const order = sessionStorage.getItem(`${storageKey}-table-sortOrder`);
    return column && order ? { column, order: toOrder(order) } : undefined;
  } catch {
    return undefined;
  }
}

function storeSort(storageKey: string, { column = "", order }: TableSort) {
  try {
    sessionStorage.setItem(`${storageKey}-table-sortingBy`, column);
    sessionStorage.setItem(`${storageKey}-table-sortOrder`, order);
  } catch {
    // Without storage the sort lasts as long as the table.
  }
}

/** Applies the props that differ from `before`. The later ones here win. */
function followProps(current: SortState, before: SortProps, props: SortProps): SortState {
  const { storageKey, ignoreSessionStorage: imposed, sortingBy, sortOrder } = props;
  const isNew = (name: keyof SortProps) => props[name] !== before[name];
  const [imposedColumn, imposedOrder] = imposed?.split(":") ?? [];
  const take = (column: string | undefined, order: SortOrder) => ({ column, order, saveUnder: storageKey });

  let sort = current;
  if (storageKey && isNew("storageKey")) sort = readStoredSort(storageKey) ?? sort;
  if (imposed && isNew("ignoreSessionStorage") && !sortingBy) sort = take(imposedColumn, toOrder(imposedOrder));
  if (sortingBy && isNew("sortingBy")) sort = take(sortingBy, imposed ? toOrder(imposedOrder) : sort.order);
  if (sortOrder && isNew("sortOrder") && (current.column || sortingBy)) sort = take(imposed ? imposedColumn : sort.column, sortOrder);
  return sort;
}

/** Which column the header marks as sorted, and the way to change that. */
export function useTableSort({ storageKey, ignoreSessionStorage, sortingBy, sortOrder = "asc" }: SortProps) {
  const props = { storageKey, ignoreSessionStorage, sortingBy, sortOrder };
  const [sort, setSort] = useState(() => followProps({ order: sortOrder }, {}, props));
  const [followed, setFollowed] = useState(props);
  if (JSON.stringify(followed) !== JSON.stringify(props)) {
    setFollowed(props);
    setSort(followProps(sort, followed, props));
  }

  useEffect(() => {
    if (sort.saveUnder) storeSort(sort.saveUnder, sort);
  }, [sort]);

  function updateSort(next: TableSort) {
    setSort(next);
    // At once: a column's `sortAction` may read it, or take the table away while it loads.
    if (storageKey) storeSort(storageKey, next);
  }

  return [sort, updateSort] as const;
}
