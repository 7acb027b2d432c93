/*
 * Turns the chosen grouping option into rows and a path function from which the table builds its
 * groups. The choice and the expansion come from two hooks that share one `storageKey`; an option
 * that does not group leaves the rows as they are and adds no group props.
 */
import { useMemo } from "react";
import type { GroupByOption, GroupByProps } from "../DataGridProps";
import { getField } from "../GridColumn";
import type { GroupRow } from "../rows/groupRows";
import { useGridGroupBy } from "../state/useGridGroupBy";
import { useGridRowExpansion } from "../state/useGridRowExpansion";

export const groupOrderByOption: Partial<Record<string, Record<string, number>>> = {
  health: { Healthy: 1, Limited: 2, Critical: 3 },
};
/**
 * The rank of labels that an order does not list; it has to stay above the listed ranks.
 */
const LAST_GROUP = 999;

export const doesGroup = <Row,>({ model, modelGetter }: GroupByOption<Row>) => Boolean(model?.length || modelGetter);

function arrange<Row>(rows: readonly Row[], option: GroupByOption<Row> | undefined) {
  if (!option || !doesGroup(option)) return { rows };
  const getTreeDataPath = (row: Row) => option.modelGetter?.(row) ?? option.model?.map((field) => getField(row, field) ?? "") ?? [];
  const order = groupOrderByOption[option.id];
  if (!order) return { rows, getTreeDataPath };

  // The table places each group where its first row stands.
  const ranked = rows.map((row) => ({ row, rank: order[String(getTreeDataPath(row)[0])] ?? LAST_GROUP }));
  // The sort is stable and works on the new array, so rows of one rank keep their order and `rows`
  // is untouched: Critical, Healthy, Limited rank 3, 1, 2 and come out as Healthy, Limited,
  // Critical.
  return { rows: ranked.sort((a, b) => a.rank - b.rank).map(({ row }) => row), getTreeDataPath };
}

/** The table's props for the chosen "View By" option, and the toolbar's for choosing another. */
export function useGridGrouping<Row>(rows: readonly Row[], given: GroupByProps<Row> | undefined, storageKey = "") {
  const { groupBy, handleGroupByChange } = useGridGroupBy(storageKey);
  const expansion = useGridRowExpansion(storageKey);
  // A chosen id that is no longer offered leads to the first option, not to the default.
  const option = given?.options?.find(({ id }) => id === (groupBy ?? given.defaultValue)) ?? given?.options?.[0];
  const arranged = useMemo(() => arrange(rows, option), [rows, option]);

  return {
    ...arranged,
    ...(arranged.getTreeDataPath && {
      ...expansion,
      // Labels come from the rows, and a plain lookup of one such as "constructor" would find an
      // inherited member.
      renderGroupLabel: ({ label }: GroupRow<Row>) => (
        <>
          {option?.iconConfig && Object.hasOwn(option.iconConfig, label) && option.iconConfig[label]}
          {label}
        </>
      ),
    }),
    groupByProps: given && {
      ...given,
      defaultValue: option?.id,
      onGroupByChange(id: string) {
        handleGroupByChange(id);
        given.onGroupByChange?.(id);
      },
    },
  };
}
