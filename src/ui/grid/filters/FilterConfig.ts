/*
 * Translates between the options a filter menu offers and the items of the grid's filter model.
 * `toFilterGroups` brings both config shapes to a list of groups; `getActiveValues` then reads the
 * chosen values out of the items, and `buildFilterItems` turns such values back into items. The
 * model is the source, so no choice is stored here.
 */
import type { GridFilterItem, GridFilterModel } from "../GridState";

export type FilterValue = string | number | boolean;
export type FilterOption = { label: string; value: FilterValue; field?: string; operator?: string };

type Choices = { field: string; options: FilterOption[]; allowMultiple?: boolean; operator?: string };
export type FilterGroup = Choices & { id: string; label: string };
export type SimpleFilterConfig = Choices & { getFilterModel?(values: FilterValue[]): GridFilterItem[] };
export type FilterConfig = SimpleFilterConfig | FilterGroup[];

/** The chosen values, by the id of their group. */
export type ActiveFilterValues = Record<string, FilterValue[]>;

/**
 * A single config becomes one group with the id "default", which `FilterOptionsButton` looks for
 * before it calls `getFilterModel`.
 */
export function toFilterGroups(config: FilterConfig | undefined): FilterGroup[] {
  if (!config || Array.isArray(config)) return config ?? [];
  return [{ ...config, id: "default", label: "Filter Options" }];
}

const isItemOf = (item: GridFilterItem, group: FilterGroup, option: FilterOption) =>
  item.field === (option.field ?? group.field) && item.value === option.value;

export function getActiveValues(groups: FilterGroup[], items: GridFilterItem[]): ActiveFilterValues {
  const activeIn = (group: FilterGroup) => group.options.filter((option) => items.some((item) => isItemOf(item, group, option)));
  return Object.fromEntries(groups.map((group) => [group.id, activeIn(group).map(({ value }) => value)]));
}

/**
 * `active` must hold an entry for each group, as the result of `getActiveValues` does; a missing
 * one would throw.
 */
export function buildFilterItems(groups: FilterGroup[], active: ActiveFilterValues): GridFilterItem[] {
  const items = groups.flatMap((group) =>
    active[group.id].map((value) => {
      const option = group.options.find((candidate) => candidate.value === value);
      return { field: option?.field ?? group.field, operator: option?.operator ?? group.operator ?? "equals", value };
    }),
  );
  return items.map((item, index) => ({ id: index + 1, ...item }));
}

export function getFilterChipLabels(model: Partial<GridFilterModel> | undefined, config: FilterConfig | undefined) {
  const groups = toFilterGroups(config);
  return (model?.items ?? []).flatMap((item) =>
    groups.flatMap((group) => {
      // The comparison is strict: an item with "1" gets no chip from an option with 1.
      const option = group.field === item.field && group.options.find(({ value }) => value === item.value);
      return option ? { label: option.label, field: item.field, value: option.value } : [];
    }),
  );
}
