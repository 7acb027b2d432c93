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

const clamp = ({ min, max }: Size, wanted: number) => Math.max(min, Math.min(max, wanted));

type Size = { min: number; max: number; flex: number };

/** How narrow and how wide a column may be. One that the user resized has a fixed width. */
function sizeOf<Row>({ field, width, crowdedWidth, minWidth, maxWidth = Infinity, flex = 0 }: GridColumn<Row>, dimensions: GridDimensions) {
  const limits = { min: minWidth ?? Math.min(DEFAULT_MIN_WIDTH, width ?? DEFAULT_WIDTH), max: maxWidth, flex };
  const resized = Number(dimensions[field]?.width);
  if (flex && !resized) return limits;
  const max = clamp(limits, resized || (width ?? DEFAULT_WIDTH));
  return { min: resized ? max : (crowdedWidth ?? max), max, flex: 0 };
}

/** Shares the room by the columns' `flex`. A column that its limits hold changes the others' shares, so those are settled first. */
function shareByFlex(columns: Size[], room: number): Map<Size, number> {
  const unit = room / sum(columns.map(({ flex }) => flex));
  const share = (column: Size) => Math.floor(unit * column.flex * 10) / 10;
  const tooNarrow = columns.filter((column) => share(column) < column.min);
  const tooWide = columns.filter((column) => share(column) > column.max);
  const held = tooNarrow.length ? tooNarrow : tooWide;
  const widths = new Map((held.length ? held : columns).map((column) => [column, clamp(column, share(column))]));
  const others = columns.filter((column) => !widths.has(column));
  return others.length ? new Map([...widths, ...shareByFlex(others, room - sum([...widths.values()]))]) : widths;
}

/** Before the table scrolls sideways its columns go down to their `crowdedWidth`. Flexible columns share what the others leave. */
export function columnWidths<Row>(columns: GridColumn<Row>[], dimensions: GridDimensions, available: number) {
  const sizes = columns.map((column) => sizeOf(column, dimensions));
  const fixed = sizes.filter(({ flex }) => !flex);
  const spare = available - sum(sizes.map(({ min }) => min));
  const wanted = sum(fixed.map(({ min, max }) => max - min));
  const portion = wanted > 0 ? Math.max(0, Math.min(1, spare / wanted)) : 1;
  const widths = new Map(fixed.map((column) => [column, Math.floor(column.min + (column.max - column.min) * portion)]));
  const flexible = shareByFlex(
    sizes.filter(({ flex }) => flex),
    available - sum([...widths.values()]),
  );
  return sizes.map((size) => widths.get(size) ?? flexible.get(size) ?? size.min);
}
