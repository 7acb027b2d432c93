import type { GridRowId } from "../GridColumn";

export class GroupRow<Row> {
  constructor(
    readonly id: string,
    readonly label: string,
    readonly depth: number,
    readonly isExpanded: boolean,
    /** All rows below it, through nested groups. */
    readonly rows: Row[],
  ) {}
}

/** What the table has a line for. */
export type Line<Row> = Row | GroupRow<Row>;

type Tree<Row> = {
  getPath(row: Row): unknown[];
  getRowId(row: Row): GridRowId;
  isExpanded(group: { id: string; label: string; depth: number }): boolean;
  sort(rows: Row[]): readonly Row[];
};

/** A path ends with the row itself; one that holds a single label names just the group. */
function groupLabels(path: unknown[], id: GridRowId) {
  const labels = path.length > 1 || String(path[0]) === String(id) ? path.slice(0, -1) : path;
  return labels.map((label) => String(label ?? ""));
}

/**
 * Groups stand in the order of their first rows, the one without a label last; sorting happens inside them.
 * `leaves` are all rows in that order, also those in closed groups.
 */
export function groupRows<Row>(rows: readonly Row[], { getPath, getRowId, isExpanded, sort }: Tree<Row>) {
  const lines: Line<Row>[] = [];
  const leaves: Row[] = [];
  type Entry = { row: Row; labels: string[] };

  function add(entries: Entry[], parentId: string, depth: number, isShown: boolean) {
    const ungrouped: Row[] = [];
    const groups = new Map<string, Entry[]>();
    for (const entry of entries) {
      const label = entry.labels[depth];
      if (label === undefined) ungrouped.push(entry.row);
      else if (groups.has(label)) groups.get(label)?.push(entry);
      else groups.set(label, [entry]);
    }
    for (const row of sort(ungrouped)) {
      leaves.push(row);
      if (isShown) lines.push(row);
    }
    for (const [label, members] of [...groups].sort(([a], [b]) => Number(!a) - Number(!b))) {
      const id = `${parentId}/${JSON.stringify(label)}`;
      const below = members.map(({ row }) => row);
      const group = new GroupRow(id, label, depth, isExpanded({ id, label, depth }), below);
      if (isShown) lines.push(group);
      add(members, id, depth + 1, isShown && group.isExpanded);
    }
  }

  const entries = rows.map((row) => ({ row, labels: groupLabels(getPath(row), getRowId(row)) }));
  add(entries, "auto-generated-row", 0, true);
  return { lines, leaves };
}
