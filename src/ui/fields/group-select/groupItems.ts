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

/** What the user ticked or unticked, and what `selected` was then. */
export type Ticks = ReadonlyMap<GroupItem["value"], { isOn: boolean; selected: boolean }>;

export const isTicked = ({ value, selected = false }: GroupItem, ticks: Ticks) => ticks.get(value)?.isOn ?? selected;

/** Where the owner has changed an item's `selected` since, that holds. The same record if there is none. */
export function followOwner(ticks: Ticks, items: GroupItem[]): Ticks {
  const given = new Map(items.map(({ value, selected = false }) => [value, selected]));
  const changed = [...ticks].filter(([value, tick]) => (given.get(value) ?? tick.selected) !== tick.selected);
  if (changed.length === 0) return ticks;
  return new Map([...ticks, ...changed.map(([value, { selected }]) => [value, { isOn: !selected, selected: !selected }] as const)]);
}

export const currentTicks = (items: GroupItem[], ticks: Ticks) => new Map(items.map((item) => [item.value, isTicked(item, ticks)]));

/** The items that hold `search` (lower case): those that were ticked first, then enabled ones, then by name. */
export function findItems(items: GroupItem[], search: string, wasTicked: ReadonlyMap<GroupItem["value"], boolean>): GroupItem[] {
  const rank = (item: GroupItem) => ((wasTicked.get(item.value) ?? item.selected) ? 0 : 2) + (item.disabled ? 1 : 0);
  return items
    .filter(({ name, email }) => !search || [name, email].some((text) => text?.toLowerCase().includes(search)))
    .sort((a, b) => rank(a) - rank(b) || Number(a.name > b.name) - Number(a.name < b.name));
}
