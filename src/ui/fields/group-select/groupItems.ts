import type { ReactNode } from "react";

export interface GroupItem {
  value: string | number;
  /** Tells apart tiles of one `value`, which are ticked together. */
  key?: string;
  /** Searched and sorted on. */
  name: string;
  /** Also searched. */
  email?: string;
  content: ReactNode;
  selected?: boolean;
  disabled?: boolean;
  /** Takes the place of the check glyph. */
  disabledContent?: ReactNode;
  /** Gets the tile's place when its own tile was toggled, nothing after "Add All" or "Remove All". */
  onChange?: (index?: number) => void;
}

export type ItemValue = GroupItem["value"];

/** The items that hold `search` (lower case): those that were ticked first, then enabled ones, then by name. */
export function findItems(items: GroupItem[], search: string, wasTicked: ReadonlySet<ItemValue>): GroupItem[] {
  const rank = (item: GroupItem) => (wasTicked.has(item.value) ? 0 : 2) + (item.disabled ? 1 : 0);
  return items
    .filter(({ name, email }) => !search || [name, email].some((text) => text?.toLowerCase().includes(search)))
    .sort((a, b) => rank(a) - rank(b) || Number(a.name > b.name) - Number(a.name < b.name));
}
