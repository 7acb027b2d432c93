/*
 * Pins down the grid's rules that work on plain data: filtering in table and cards, status filters
 * and chips, sorting, grouping, column order and widths, and the CSV file. Many cases share the
 * three rows and three columns below and compare ids, so a change to one value there can shift the
 * expected ids of several tests.
 */
import { describe, expect, it } from "vitest";
import { filterCardRows } from "./cards/cardRows";
import { columnWidths, orderFields } from "./columns/columnLayout";
import { exportedColumns, toCsv } from "./export/toCsv";
import { getFilterChipLabels } from "./filters/FilterConfig";
import type { GridColumn } from "./GridColumn";
import type { GridFilterItem, GridFilterModel } from "./GridState";
import { filterRows } from "./rows/filterRows";
import { groupRows } from "./rows/groupRows";
import { buildSortComparator } from "./rows/sortRows";
import { withoutStatusChip } from "./status/buildHealthFilterModel";
import { filterRowsByStatus } from "./status/filterRowsByStatus";
import { computeConnectionStatus } from "./status/statusCells";

/**
 * Row 3 has an empty city and a 0 in `seen`, for the cases where an empty group or a falsy number
 * matters.
 */
const rows = [
  { id: 1, name: "Pump house", city: "Oslo", seen: 2, connectionState: "STATE1", poeStatus: "FAULT", hasNotificationsEnabled: true },
  { id: 2, name: "Lamp", city: "Turin", seen: 10, connectionState: "STATE3", isFirmwareUpdateAvailable: true },
  { id: 3, name: "Fan", city: "", seen: 0, connectionState: "STATE4" },
];
type Row = (typeof rows)[number];
/**
 * `seen` shows other text than its value, so that searching what is shown and comparing what is
 * stored can be told apart.
 */
const columns: GridColumn<Row>[] = [
  { field: "name" },
  { field: "city", hide: true },
  { field: "seen", valueFormatter: (days) => `${days} days ago` },
];
const ids = (some: readonly { id: unknown }[]) => some.map(({ id }) => id);

it.each<[string, Partial<GridFilterModel>, number[]]>([
  ["finds each word in what a cell shows", { quickFilterValues: ["10", "DAYS ago"] }, [2]],
  ["does not search hidden columns", { quickFilterValues: ["oslo"] }, []],
  [
    "joins items with and",
    {
      items: [
        { field: "city", value: "Oslo" },
        { field: "name", operator: "contains", value: "p" },
      ],
    },
    [1],
  ],
  [
    "joins items with or",
    {
      logicOperator: "or",
      items: [
        { field: "name", value: "Fan" },
        { field: "seen", value: 10 },
      ],
    },
    [2, 3],
  ],
  ["overlooks a stored field that is gone", { items: [{ field: "gone", value: "x" }] }, [1, 2, 3]],
])("the table %s", (_, model, expected) => {
  expect(ids(filterRows(rows, columns, { items: [], ...model }, { columnVisibilityModel: { city: false } }))).toEqual(expected);
});

it.each<[string, GridFilterItem[], number[]]>([
  ["house  PUMP", [], [1]],
  ["0", [], [2]],
  ["oslo", [], []],
  ["", [{ field: "seen", value: "10" }], []],
  ["", [{ field: "hasNotificationsEnabled", value: true }], [1]],
  [
    "",
    [
      { field: "name", operator: "contains", value: "MP" },
      { field: "status", value: "limited" },
    ],
    [2],
  ],
])("cards searched for %j with %j are %j", (search, items, expected) => {
  // Without the formatter the search sees the bare value: "0" finds the 10 of row 2 but not the
  // stored 0 of row 3. Items on cards are compared by type too, so "10" does not match the number
  // 10.
  const plain = columns.map(({ valueFormatter: _, ...column }) => column);
  expect(ids(filterCardRows(rows, plain, { items }, search))).toEqual(expected);
});

it("cards are found by what they show, as rows of the table are", () => {
  expect(ids(filterCardRows(rows, columns, { items: [] }, "0 days ago"))).toEqual([2, 3]);
});

it("cards are found by a 0 that a getter works out", () => {
  const workedOut: GridColumn<Row>[] = [{ field: "name" }, { field: "days", valueGetter: (_, { seen }) => seen }];
  // Unlike the stored 0 above, one from `valueGetter` counts as shown, so row 3 has both words.
  expect(ids(filterCardRows(rows, workedOut, { items: [] }, "fan 0"))).toEqual([3]);
});

// An item on `city` alone keeps all rows, as it is no status filter. "constructor" covers a status
// that exists only as an inherited name on objects, and false does not pick the rows whose update
// flag is missing.
it.each<[GridFilterItem[], number[]]>([
  [[{ field: "status", value: "limited" }], [2]],
  [[{ field: "status", value: "critical" }], [3]],
  [[{ field: "status", value: "constructor" }], [1, 2, 3]],
  [[{ field: "update", value: "true" }], [2]],
  [[{ field: "update", value: false }], []],
  [
    [
      { field: "status", value: "healthy" },
      { field: "city", value: "Turin" },
    ],
    [],
  ],
  [[{ field: "city", value: "Turin" }], [1, 2, 3]],
])("the status filter %j keeps %j", (items, expected) => expect(ids(filterRowsByStatus(rows, { items }))).toEqual(expected));

it.each([
  ["updates", ["city", "status"]],
  ["limited", ["city", "update"]],
])("deleting the chip %s leaves %j", (chip, fields) => {
  const items = [
    { field: "status", value: "limited" },
    { field: "update", value: true },
    { field: "city", value: "Oslo" },
  ];
  expect(withoutStatusChip({ items }, chip).items.map(({ field }) => field)).toEqual(fields);
});

it("gives a chip only to an option of the same value and type", () => {
  const config = {
    field: "n",
    options: [
      { label: "One", value: 1 },
      { label: "Two", value: 2 },
    ],
  };
  const items = [
    { field: "n", value: "1" },
    { field: "n", value: 2 },
  ];
  // "1" and 1 differ in type, so the first item gets no chip.
  expect(getFilterChipLabels({ items }, config)).toEqual([{ label: "Two", field: "n", value: 2 }]);
});

// None of none counts as normal, and more up than the total as disconnected.
it.each([
  [0, 0, "NORMAL"],
  [0, 3, "DISCONNECTED"],
  [2, 3, "LIMITED"],
  [4, 3, "DISCONNECTED"],
])("%i up of %i is %s", (up, total, status) => expect(computeConnectionStatus(up, total)).toBe(status));

it("sorts numbers by size, and not at all by a column that is gone", () => {
  // Sorted as text, "2" would come before "10" in descending order and the ids would be 1, 2, 3.
  expect(ids(rows.toSorted(buildSortComparator(columns, [{ field: "seen", sort: "desc" }])))).toEqual([2, 1, 3]);
  expect(buildSortComparator(columns, [{ field: "gone", sort: "asc" }])).toBeUndefined();
});

it("puts rows without a group last, and keeps those of closed groups among the leaves", () => {
  // Reversed, the rows come as 3, 2, 1, so by first appearance the group with the empty label
  // would lead; it must still close the list. Turin is closed: its row 2 is missing from `lines`
  // but kept in `leaves`.
  const { lines, leaves } = groupRows(rows.toReversed(), {
    getPath: (row) => [row.city, row.id],
    getRowId: (row) => row.id,
    isExpanded: ({ label }) => label !== "Turin",
    sort: (some) => some,
  });
  expect(lines.map((line) => ("label" in line ? line.label : line.id))).toEqual(["Turin", "Oslo", 1, "", 3]);
  expect(ids(leaves)).toEqual([2, 1, 3]);
});

it("places a new column at its own position and drops one that is gone", () => {
  // `city` is missing from the given order and stands second in `columns`. Once "gone" is dropped,
  // it goes in at that place, between "seen" and "name".
  expect(orderFields(columns, ["seen", "gone", "name"])).toEqual(["seen", "city", "name"]);
});

it.each<[string, Partial<GridColumn<Row>>[], number[]]>([
  ["shares by flex", [{ width: 100 }, { flex: 1 }, { flex: 3 }], [100, 100, 300]],
  ["takes a minimum from the others", [{ flex: 1, minWidth: 400 }, { flex: 1 }], [400, 100]],
  ["gives what a maximum leaves to the others", [{ flex: 1, maxWidth: 100 }, { flex: 1 }], [100, 400]],
  ["overflows rather than squeeze", [{ width: 600 }, { flex: 1, minWidth: 80 }], [600, 80]],
  [
    "takes what it lacks from those that give way",
    [{ width: 300, crowdedWidth: 200 }, { width: 150 }, { flex: 1, minWidth: 80 }],
    [270, 150, 80],
  ],
  ["overflows when they have given all", [{ width: 300, crowdedWidth: 200 }, { width: 400 }], [200, 400]],
  ["takes nothing from a resized column", [{ field: "resized", width: 150, crowdedWidth: 100 }, { width: 400 }], [120, 400]],
  ["keeps a resized column out of the sharing", [{ field: "resized", flex: 1 }, { flex: 1 }], [120, 380]],
])("a table of 500 px %s", (_, given, widths) => {
  const some = given.map((column, index) => ({ field: String(index), ...column }));
  // The width of 120 applies just to a column with the field "resized". Where the table "takes
  // what it lacks", 300 + 150 + the minimum of 80 make 530, so the first column gives up 30 and
  // ends at 270, still above its crowded width of 200.
  expect(columnWidths(some, { resized: { width: 120 } }, 500)).toEqual(widths);
});

describe("CSV", () => {
  // A leading =, +, - or @ gets an apostrophe unless the whole text is a signed number: "+1+cmd()"
  // begins like one but does not go on as one. In "a;=1" the semicolon causes the quotes.
  it.each([
    ['a "b", c', '"a ""b"", c"'],
    ["two\nlines", '"two\nlines"'],
    ["=cmd()", "'=cmd()"],
    ["+12025550123", "+12025550123"],
    ["+44 20 7946 0958", "+44 20 7946 0958"],
    ["+1+cmd()", "'+1+cmd()"],
    ["@home", "'@home"],
    ["-2+3", "'-2+3"],
    ["a;=1", '"a;=1"'],
    [-67.5, "-67.5"],
    [null, ""],
  ])("writes %j as %j", (name, cell) => expect(toCsv([{ name }], [{ field: "name", headerName: "Name" }])).toBe(`Name\r\n${cell}`));

  it("holds the visible and the expressly allowed columns, never the actions", () => {
    const all = [
      { field: "shown" },
      { field: "hidden" },
      { field: "secret", disableExport: true },
      { field: "allowed", disableExport: true, isAllowedInExportFile: true },
      { field: "actions", isAllowedInExportFile: true },
    ];
    // "allowed" is both hidden and barred from export, yet the express permission wins; for the
    // actions column it does not.
    expect(exportedColumns(all, { hidden: false, allowed: false }).map(({ field }) => field)).toEqual(["shown", "allowed"]);
  });
});
