/*
 * Filters rows by the items of a filter model and by quick filter words. Each item with a value
 * becomes a test, from the caller's `getFilterItemTest` or else from the column or row field it
 * names. Tests are joined by the model's operator, whereas the words must all be found in the
 * row's text. The built-in tests compare stored values, the search goes through the text of the
 * columns, and both ignore case.
 */
import { type GridColumn, getField, getText, getValue } from "../GridColumn";
import type { GridColumnVisibilityModel, GridFilterItem, GridFilterModel } from "../GridState";

const lower = (value: unknown) => String(value ?? "").toLowerCase();

export const contains = (value: unknown, wanted: unknown) => lower(value).includes(lower(wanted));

/**
 * 0 and false are values to filter by; null, undefined and "" leave an item without effect.
 */
export const hasValue = ({ field, value }: GridFilterItem) => Boolean(field) && value != null && value !== "";

function matches(value: unknown, { operator, value: wanted }: GridFilterItem) {
  if (operator === "contains") return contains(value, wanted);
  if (operator === "isAnyOf" && Array.isArray(wanted)) return !wanted.length || wanted.some((one) => lower(one) === lower(value));
  // Other operators end here as well. Both sides become text, so 10 equals "10".
  return lower(value) === lower(wanted);
}

/** Each text stands in a line of its own, so that no word is found across two cells. */
export const getSearchText = <Row>(columns: GridColumn<Row>[], row: Row) =>
  columns
    .map((column) => getText(column, row))
    .join("\n")
    .toLowerCase();

export function getSearchedColumns<Row>(
  columns: GridColumn<Row>[],
  { quickFilterExcludeHiddenColumns }: Pick<GridFilterModel, "quickFilterExcludeHiddenColumns">,
  columnVisibilityModel?: GridColumnVisibilityModel,
) {
  // An unset flag leaves hidden columns out as well; just false brings them in.
  const isLeftOut = (field: string) => quickFilterExcludeHiddenColumns !== false && columnVisibilityModel?.[field] === false;
  return columns.filter(({ field, type, filterable }) => type !== "actions" && filterable !== false && !isLeftOut(field));
}

type Options<Row> = {
  columnVisibilityModel?: GridColumnVisibilityModel;
  getFilterItemTest?(item: GridFilterItem): ((row: Row) => boolean) | undefined;
  /** The `getSearchText` of the searched columns, for a caller that keeps the texts. */
  readSearchText?(row: Row): string;
};

export function filterRows<Row>(rows: readonly Row[], columns: GridColumn<Row>[], model: GridFilterModel, options: Options<Row> = {}) {
  function testOf(item: GridFilterItem) {
    const column = columns.find(({ field }) => field === item.field);
    if (column) return (row: Row) => matches(getValue(column, row), item);
    // Stored filters outlive columns: an item about a field that no row has counts for nothing.
    if (rows.some((row) => getField(row, item.field) !== undefined)) return (row: Row) => matches(getField(row, item.field), item);
    // `flatMap` drops the empty list, so the item adds no test.
    return [];
  }

  const tests = model.items.filter(hasValue).flatMap((item) => options.getFilterItemTest?.(item) ?? testOf(item));
  const words = (model.quickFilterValues ?? []).map(lower).filter(Boolean);
  if (!words.length && !tests.length) return rows;

  const searched = getSearchedColumns(columns, model, options.columnVisibilityModel);
  const { readSearchText = (row: Row) => getSearchText(searched, row) } = options;
  // Without tests, `some` would be false for each row, and a search alone would find nothing under
  // "or".
  const needsOne = model.logicOperator === "or" && tests.length > 0;
  return rows.filter((row) => {
    if (needsOne ? !tests.some((test) => test(row)) : !tests.every((test) => test(row))) return false;
    if (!words.length) return true;
    // Read only now, so that rows the tests reject cost no text.
    const text = readSearchText(row);
    return words.every((word) => text.includes(word));
  });
}
