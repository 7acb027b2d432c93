/*
 * Works out which lines the table shows, in which order and at what height. Rows are filtered
 * first, then sorted as one list or handed to `groupRows` along with the sorting, and the offsets
 * are summed from the finished lines. The only state kept here is which groups were opened or
 * closed.
 */
import { useMemo, useState } from "react";
import type { DataGridProps } from "../DataGridProps";
import type { GridRowId } from "../GridColumn";
import { densityFactors, type GridModels } from "../GridState";
import { filterRows } from "../rows/filterRows";
import { GroupRow, groupRows, type Line } from "../rows/groupRows";
import { sortRows } from "../rows/sortRows";
import { useSearchTexts } from "../rows/useSearchTexts";

const ROW_HEIGHT = 52;
const HEADER_HEIGHT = 56;
const GROUP_ROW_HEIGHT = 30;

/** From the caller's rows to the table's lines: filtered, grouped, sorted and placed. */
export function useGridLines<Row>(props: DataGridProps<Row>, models: GridModels, getRowId: (row: Row) => GridRowId) {
  const { rows, columns, getFilterItemTest, getTreeDataPath, isGroupExpandedByDefault, getRowHeight } = props;
  const { filterModel, sortModel, columnVisibilityModel } = models;
  // Holds only groups that were toggled, by id, so the others keep following the default.
  const [expansion, setExpansion] = useState<Record<string, boolean>>({});

  const readSearchText = useSearchTexts(rows, columns, models, getRowId);

  const passing = useMemo(
    () => filterRows(rows, columns, filterModel, { columnVisibilityModel, getFilterItemTest, readSearchText }),
    [rows, columns, filterModel, columnVisibilityModel, getFilterItemTest, readSearchText],
  );

  const { lines, leaves } = useMemo((): { lines: readonly Line<Row>[]; leaves: readonly Row[] } => {
    const sort = (some: readonly Row[]) => sortRows(some, columns, sortModel);
    if (getTreeDataPath) {
      return groupRows(passing, {
        getPath: getTreeDataPath,
        getRowId,
        sort,
        // A toggle wins, then the caller's default, then open. `??` lets a stored false stand, so
        // a closed group stays closed.
        isExpanded: (group) => expansion[group.id] ?? isGroupExpandedByDefault?.(group) ?? true,
      });
    }
    const sorted = sort(passing);
    return { lines: sorted, leaves: sorted };
  }, [passing, columns, sortModel, getTreeDataPath, getRowId, expansion, isGroupExpandedByDefault]);

  const factor = densityFactors[models.density];
  // A `rowHeight` that is not a number falls back to 52. Rounding keeps the offsets of uniform
  // rows on whole pixels.
  const usualHeight = Math.round(factor * (typeof props.rowHeight === "number" ? props.rowHeight : ROW_HEIGHT));
  const isUniform = !getTreeDataPath && !getRowHeight;

  const { lineHeight, topOf } = useMemo(() => {
    // With equal heights an offset is a mere product, with no pass over the lines: at 52 pixels,
    // index 3 starts at 156.
    if (isUniform) return { lineHeight: usualHeight, topOf: (index: number) => index * usualHeight };
    const heightOf = (line: Line<Row>) => (line instanceof GroupRow ? GROUP_ROW_HEIGHT : (getRowHeight?.(line) ?? usualHeight));
    // Holds one entry more than there are lines, the last being the total height. A group followed
    // by two rows of 52 gives 0, 30, 82, 134, so `topOf(lines.length)` is 134. Group rows keep
    // their 30 pixels at any density.
    const tops = [0];
    for (const line of lines) tops.push(tops[tops.length - 1] + heightOf(line));
    return { lineHeight: heightOf, topOf: (index: number) => tops[index] };
  }, [isUniform, usualHeight, lines, getRowHeight]);

  function setGroupExpanded(id: string, isExpanded: boolean) {
    setExpansion((before) => ({ ...before, [id]: isExpanded }));
    // These are the lines from before the change, so the callback gets the group with its old
    // `isExpanded` and the new state as second argument. An id without a line is stored but not
    // reported.
    const group = lines.find((line) => line instanceof GroupRow && line.id === id);
    if (group instanceof GroupRow) props.onGroupExpansionChange?.(group, isExpanded);
  }

  const headerHeight = Math.round(factor * (props.columnHeaderHeight ?? HEADER_HEIGHT));
  return { lines, leaves, lineHeight, topOf, headerHeight, setGroupExpanded };
}
