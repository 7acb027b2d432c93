export interface SelectOption {
  id: string | number;
  label: string;
  value?: unknown;
  disabled?: boolean;
  hasError?: boolean;
  secondaryText?: string;
  groupId?: string | number;
}

export interface SelectGroup {
  id: string | number;
  label?: string;
}

export const SELECT_ALL_ID = "select_all";

export const isSelectAll = (option: SelectOption) => option.id === SELECT_ALL_ID;

export const hasOption = (options: SelectOption[], { id }: SelectOption) => options.some((option) => option.id === id);

/** What becomes of `before` when a row of the list is switched. A disabled option can leave, but is never added. */
export function switchOption<Option extends SelectOption>(option: Option, before: Option[], selectAll: SelectAll<Option>): Option[] {
  const { reach, hidden, count } = selectAll;
  if (isSelectAll(option)) return count === 0 ? [...hidden, ...reach] : hidden;
  if (hasOption(before, option)) return before.filter(({ id }) => id !== option.id);
  return option.disabled ? before : [...before, option];
}

type SelectAll<Option> = {
  /** What it selects. */
  reach: Option[];
  /** The selected options that it leaves alone. */
  hidden: Option[];
  /** How many it would take back. */
  count: number;
};

/** "Select all" is about every selectable option or, while a typed text hides some, about those that it has `found`. */
export function selectAllOf<Option extends SelectOption>(value: Option[], selectable: Option[], found?: Option[]): SelectAll<Option> {
  if (!found) return { reach: selectable, hidden: [], count: value.length };
  const hidden = value.filter((option) => !hasOption(found, option));
  return { reach: selectable.filter((option) => hasOption(found, option)), hidden, count: value.length - hidden.length };
}

/** The list draws a new header wherever the group changes. Options without a group come first, below "Select all". */
export function gatherByGroup<Option extends SelectOption>(options: Option[]): Option[] {
  const groupIds = new Set([undefined, ...options.map((option) => option.groupId)]);
  return [...groupIds].flatMap((groupId) => options.filter((option) => option.groupId === groupId));
}
