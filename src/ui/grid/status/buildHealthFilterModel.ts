/*
 * Translates between a filter model and the chips for health and updates. Deleting a chip reads
 * the labels that remain and builds the model anew from them, so both directions must agree on the
 * fields `status` and `update`.
 */
import type { GridFilterItem, GridFilterModel } from "../GridState";

export const healthFilterValues = ["critical", "limited", "healthy"];
const UPDATES = "updates";

/** The model with its health and update filters replaced; all else in it stays. */
export function buildHealthFilterModel(
  health: string | undefined,
  isHealthFilter: boolean,
  includesUpdates: boolean,
  current?: Partial<GridFilterModel>,
): GridFilterModel {
  const items: GridFilterItem[] = (current?.items ?? []).filter(({ field }) => field !== "status" && field !== "update");
  if (isHealthFilter && health) items.push({ field: "status", operator: "equals", value: health });
  if (includesUpdates) items.push({ field: "update", operator: "equals", value: true });
  // Ids are given afresh from 1, so they stay unique after items were dropped: kept ids 2 and 5
  // plus a new health item become 1, 2 and 3.
  return { ...current, items: items.map((item, index) => ({ ...item, id: index + 1 })) };
}

export function getStatusChipLabels({ items }: GridFilterModel) {
  // Reversed, a model built above lists its update chip before its health chip.
  const labels = items.toReversed().flatMap(({ field, value }) => {
    if (!value) return [];
    if (field === "status") return String(value);
    return field === "update" ? UPDATES : [];
  });
  return [...new Set(labels)];
}

export function withoutStatusChip(model: GridFilterModel, label: string) {
  const remaining = getStatusChipLabels(model).filter((other) => other !== label);
  if (label !== UPDATES) return buildHealthFilterModel(undefined, false, remaining.includes(UPDATES), model);
  // With the updates label gone, the first remaining label is the health value to keep.
  const hasHealth = remaining.some((other) => healthFilterValues.includes(other));
  return buildHealthFilterModel(remaining[0], hasHealth, false, model);
}
