import type { ReactNode } from "react";

export type OptionValue = string | number | boolean;
export type FieldOption = { value: OptionValue; label: ReactNode; disabled?: boolean; hidden?: boolean };

export type OptionProps<Option> = {
  /** Records with `value` (or `id`) and `label`, unless the keys say otherwise; `disabled` and `hidden` are heeded. */
  options?: readonly Option[];
  valueKey?: keyof Option & string;
  labelKey?: keyof Option & string;
  renderOption?(option: Option): ReactNode;
};

export function readOptions<Option extends object>({ options = [], valueKey, labelKey, renderOption }: OptionProps<Option>): FieldOption[] {
  return options.map((option) => {
    const known: Partial<FieldOption> & { id?: OptionValue } = option;
    return {
      value: valueKey ? (option[valueKey] as OptionValue) : (known.value ?? known.id ?? ""),
      label: renderOption?.(option) ?? (labelKey ? (option[labelKey] as ReactNode) : known.label),
      disabled: known.disabled,
      hidden: known.hidden,
    };
  });
}

/** The service may know more values than are on offer. What is stored is listed for as long as it is chosen, under its own text. */
export function withStored(options: readonly FieldOption[], chosen: unknown, stored = chosen): FieldOption[] {
  if (options.length === 0) return [];
  const isUnlisted = (value: unknown): value is OptionValue => Boolean(value) && !findOption(options, value);
  const unlisted = [stored].flat().filter((value) => isUnlisted(value) && [chosen].flat().includes(value)) as OptionValue[];
  return [...options, ...unlisted.map((value) => ({ value, label: String(value) }))];
}

/** The page reports every choice as text; the option knows whether it is a number or a truth value. */
export const findOption = (options: readonly FieldOption[], value: unknown) =>
  options.find((option) => String(option.value) === String(value));
