import { LegacySelect } from "./LegacySelect";

export type FilterChoice<Value extends string> = { id?: string; label: string; value: Value };

/** `selection` may name a choice by its value or by its label; the first stands in for an unknown one. */
export const findChoice = <Value extends string>(choices: FilterChoice<Value>[], selection?: string) =>
  choices.find(({ value, label }) => value === selection || label === selection) ?? choices[0];

type Props<Value extends string> = {
  id?: string;
  className?: string;
  "aria-label"?: string;
  items: FilterChoice<Value>[];
  defaultSelection?: string;
  anchor?: "left" | "right";
  hasBackground?: boolean;
  onChange?: (choice: { filter: Value }) => void;
};

/** Chooses the filter of a list. */
export function LegacyDropdown<Value extends string>({ items, defaultSelection, hasBackground, onChange, ...selectProps }: Props<Value>) {
  return (
    <LegacySelect<Value>
      aria-label="Filter"
      {...selectProps}
      variant={hasBackground ? "outlined" : "text"}
      defaultValue={findChoice(items, defaultSelection)?.value}
      getItemList={() => items.map(({ label, ...item }) => ({ ...item, name: label }))}
      onChange={(filter) => onChange?.({ filter })}
    />
  );
}
