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

/** The list draws a new header wherever the group changes. Options without a group come first, below "Select all". */
export function gatherByGroup<Option extends SelectOption>(options: Option[]): Option[] {
  const groupIds = new Set([undefined, ...options.map((option) => option.groupId)]);
  return [...groupIds].flatMap((groupId) => options.filter((option) => option.groupId === groupId));
}
