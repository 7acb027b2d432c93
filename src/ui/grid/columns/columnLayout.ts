import type { GridColumn } from "../GridColumn";
import type { GridDimensions, GridPinnedColumns } from "../GridState";

const DEFAULT_WIDTH = 100;
export const DEFAULT_MIN_WIDTH = 50;

/** The stored order without fields that are gone; a new field takes the place that it has among the columns. */
export function orderFields(columns: { field: string }[], stored: string[]) {
  const fields = columns.map(({ field }) => field);
  const ordered = [...new Set(stored)].filter((field) => fields.includes(field));
  for (const [index, field] of fields.entries()) if (!ordered.includes(field)) ordered.splice(index, 0, field);
  return ordered;
}

export function moveField(fields: string[], field: string, target: string) {
  if (!fields.includes(field) || !fields.includes(target)) return fields;
  return fields.filter((other) => other !== field).toSpliced(fields.indexOf(target), 0, field);
}

export function pinnedSide({ left, right }: GridPinnedColumns, field: string) {
  if (left?.includes(field)) return "left";
  return right?.includes(field) ? "right" : undefined;
}

export function pinField({ left = [], right = [] }: GridPinnedColumns, field: string, side?: "left" | "right") {
  const others = (fields: string[]) => fields.filter((other) => other !== field);
  return {
    left: side === "left" ? [...others(left), field] : others(left),
    right: side === "right" ? [field, ...others(right)] : others(right),
  };
}

/** The columns as they stand: pinned left, the rest in their order, pinned right. */
export function arrangeColumns<Row>(columns: GridColumn<Row>[], orderedFields: string[], pinned: GridPinnedColumns) {
  const unpinned = orderFields(columns, orderedFields).filter((field) => !pinnedSide(pinned, field));
  const fields = new Set([...(pinned.left ?? []), ...unpinned, ...(pinned.right ?? [])]);
  return [...fields].flatMap((field) => columns.find((column) => column.field === field) ?? []);
}

const sum = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0);

/** Flexible columns share what the others leave of `available`; one that the user resized is flexible no more. */
export function columnWidths<Row>(columns: GridColumn<Row>[], dimensions: GridDimensions, available: number) {
  const clamp = ({ minWidth, maxWidth = Infinity, width = Infinity }: GridColumn<Row>, wanted: number) =>
    Math.max(minWidth ?? Math.min(DEFAULT_MIN_WIDTH, width), Math.min(maxWidth, wanted));

  const widths = new Map<GridColumn<Row>, number>();
  for (const column of columns) {
    const resized = Number(dimensions[column.field]?.width);
    if (resized || !column.flex) widths.set(column, clamp(column, resized || (column.width ?? DEFAULT_WIDTH)));
  }

  const needed = sum(columns.map((column) => widths.get(column) ?? clamp(column, 0)));
  const slackOf = (column: GridColumn<Row>) =>
    column.crowdedWidth && !dimensions[column.field]?.width ? (column.width ?? DEFAULT_WIDTH) - column.crowdedWidth : 0;
  const slack = sum([...widths.keys()].map(slackOf));
  if (slack > 0 && needed > available) {
    const portion = Math.min(1, (needed - available) / slack);
    for (const [column, width] of widths) widths.set(column, width - Math.ceil(slackOf(column) * portion));
  }

  // A column that its limits hold changes the others' shares, so those are settled first and the rest shared anew.
  while (widths.size < columns.length) {
    const open = columns.filter((column) => !widths.has(column));
    const left = available - sum([...widths.values()]);
    const unit = left / sum(open.map(({ flex = 0 }) => flex));
    const share = ({ flex = 0 }: GridColumn<Row>) => Math.floor(unit * flex * 10) / 10;
    const tooNarrow = open.filter((column) => clamp(column, share(column)) > share(column));
    const tooWide = open.filter((column) => clamp(column, share(column)) < share(column));
    const settled = [tooNarrow, tooWide].find(({ length }) => length) ?? open;
    for (const column of settled) widths.set(column, clamp(column, share(column)));
  }
  return columns.map((column) => widths.get(column) ?? DEFAULT_WIDTH);
}

/** What a row is about. */
const isName = <Row>({ field, isTitle }: GridColumn<Row>) => isTitle || field === "name";

/**
 * Where the table scrolls sideways, a row's name stays at the left, so that its buttons are not pressed for another row.
 * The columns that must be in view stand beside those at the right.
 */
export function pinInView<Row>(columns: GridColumn<Row>[], pinned: GridPinnedColumns, dimensions: GridDimensions, available: number) {
  if (available <= 0 || sum(columnWidths(columns, dimensions, available)) <= available) return pinned;
  const fieldsOf = (belongs: (column: GridColumn<Row>) => boolean | undefined) =>
    columns.filter((column) => belongs(column) && !pinnedSide(pinned, column.field)).map(({ field }) => field);
  return {
    left: [...(pinned.left ?? []), ...fieldsOf(isName).slice(0, 1)],
    right: [...fieldsOf(({ staysInView }) => staysInView), ...(pinned.right ?? [])],
  };
}
