/*
 * Drives the grid as a user would, by mouse and keyboard, and through its `apiRef`, then reads the
 * outcome from the drawn cells, the ARIA attributes and the callbacks. Most tests share the same
 * columns and the first three of 500 generated rows. Two small components hold rows in state and
 * replace them on a click, standing for a poll. Calls to the grid's API that change what is drawn
 * run inside `act`, so that React has rendered before the next check.
 */
import { act, fireEvent, screen, waitFor, within } from "@testing-library/react";
import { createRef, type RefObject, useState } from "react";
import { expect, it, vi } from "vitest";
import { localJson } from "~/services/storage/useStorage";
import { columnTexts, gridRow, headerTexts } from "~test/grid";
import { renderInApp } from "~test/render";
import { inks } from "../theme/palette";
import { prepareCardViewColumns } from "./columns/prepareCardViewColumns";
import { DataGrid } from "./DataGrid";
import type { GridApi } from "./GridApi";
import type { GridColumn } from "./GridColumn";
import { useGrid } from "./GridContext";
import { usePreserveDataGridState } from "./state/usePreserveDataGridState";
import { ToolbarSearch } from "./toolbar/GridToolbarQuickFilter";

type Row = { id: number; name: string; city: string };
/**
 * Padding to three digits makes the order of the names as text the same as that of the ids. Odd
 * ids are in Oslo, even ones in La Paz.
 */
const many = Array.from({ length: 500 }, (_, id) => ({
  id,
  name: `Device ${String(id).padStart(3, "0")}`,
  city: id % 2 ? "Oslo" : "La Paz",
}));
/**
 * Ids 0, 1 and 2, so just row 1 is in Oslo.
 */
const few = many.slice(0, 3);
const columns: GridColumn<Row>[] = [
  { field: "name", headerName: "Name", editable: true },
  { field: "city", headerName: "City" },
];

it("draws the rows in view, sorts desc and asc by turns, and scrolls to a row", async () => {
  const apiRef = createRef<GridApi<Row>>();
  const { user } = renderInApp(<DataGrid apiRef={apiRef} rows={many} columns={columns} />);
  // The header counts as a row: 500 + 1.
  expect(screen.getByRole("grid")).toHaveAttribute("aria-rowcount", "501");
  expect(columnTexts("name").length).toBeLessThan(40);

  // The third click gives descending again, so the turns do not pass through an unsorted state.
  for (const [direction, first] of [
    ["descending", "Device 499"],
    ["ascending", "Device 000"],
    ["descending", "Device 499"],
  ]) {
    await user.click(screen.getByText("Name"));
    expect(screen.getByRole("columnheader", { name: "Name" })).toHaveAttribute("aria-sort", direction);
    expect(columnTexts("name")[0]).toBe(first);
  }

  apiRef.current?.scrollToRow(250);
  // The test DOM does no layout or scrolling of its own, so the scroll event is sent by hand.
  fireEvent.scroll(screen.getByRole("grid"));
  expect(screen.getByText("Device 250")).toBeVisible();
});

type Age = { id: number; days: number };

/**
 * A poll builds a new object for each row, though only id 7 changes, from 7 to 70,000. The grid
 * therefore cannot tell by identity which rows are unchanged.
 */
function Ages({ apiRef, column }: { apiRef: RefObject<GridApi<Age> | null>; column: GridColumn<Age> }) {
  const [rows, setRows] = useState(() => Array.from({ length: 20_000 }, (_, id) => ({ id, days: id })));
  // Kept in state, so that a poll hands over the same column array and only the rows differ.
  const [columns] = useState([column]);
  const poll = () => setRows(rows.map(({ id, days }) => ({ id, days: id === 7 ? 70_000 : days })));
  return (
    <>
      <button type="button" onClick={poll}>
        Poll
      </button>
      <DataGrid apiRef={apiRef} rows={rows} columns={columns} />
    </>
  );
}

it("searches a long list without formatting it anew, and finds what has changed", async () => {
  // The idle callbacks are replaced by timers, with 1 ms reported as left each time, so work put
  // off until the browser is idle still runs here.
  vi.stubGlobal("requestIdleCallback", (run: IdleRequestCallback) => setTimeout(() => run({ didTimeout: false, timeRemaining: () => 1 })));
  vi.stubGlobal("cancelIdleCallback", clearTimeout);
  const valueFormatter = vi.fn((days: unknown) => `${days} days ago`);
  const apiRef = createRef<GridApi<Age>>();
  const { user } = renderInApp(<Ages apiRef={apiRef} column={{ field: "days", valueFormatter }} />);
  // More calls than there are rows means that formatting has gone beyond the rows in view, so the
  // search text is ready before the poll.
  await waitFor(() => expect(valueFormatter.mock.calls.length).toBeGreaterThan(20_000));

  valueFormatter.mockClear();
  await user.click(screen.getByText("Poll"));
  // The words match the formatted text; the raw value is only the number 70000.
  act(() => apiRef.current?.setQuickFilterValues(["70000 days"]));
  expect(columnTexts("days")).toEqual(["70000 days ago"]);
  // The count covers the poll, the search and the redraw together. Formatting the list anew would
  // take 20,000 calls.
  expect(valueFormatter.mock.calls.length).toBeLessThan(200);
});

/**
 * Each poll copies all three rows, and the inline `getRowId` and `onRowClick` are new functions at
 * each render. None of that may cause an unchanged row to be drawn again.
 */
function Polled({ counted }: { counted: GridColumn<Row>[] }) {
  const [rows, setRows] = useState(few);
  const poll = () => setRows(rows.map((row) => ({ ...row, name: row.id === 1 ? "Renamed" : row.name })));
  return (
    <>
      <button type="button" onClick={poll}>
        Poll
      </button>
      <DataGrid rows={rows} columns={counted} getRowId={(row) => row.id} onRowClick={() => {}} />
    </>
  );
}

it("redraws only the rows that a poll changed", async () => {
  const drawn = vi.fn(({ row }: { row: Row }) => row.name);
  // Made once, outside the component, so the columns stay the same across the poll.
  const counted = [{ field: "name", renderCell: drawn }];
  const { user } = renderInApp(<Polled counted={counted} />);
  drawn.mockClear();
  await user.click(screen.getByText("Poll"));
  // A set, since the changed row may be drawn more than once; a second name in it would betray
  // another row's redraw.
  expect(new Set(drawn.mock.results.map(({ value }) => value))).toEqual(new Set(["Renamed"]));
});

it("is one tab stop, worked by arrow keys, Space, Enter and the header's menu", async () => {
  const onOpen = vi.fn();
  const onSelect = vi.fn();
  const { user } = renderInApp(
    <>
      <DataGrid
        rows={few}
        columns={columns}
        checkboxSelection
        disableRowSelectionOnClick
        onRowSelectionModelChange={onSelect}
        onRowClick={onOpen}
      />
      <button type="button">After</button>
    </>,
  );
  await user.tab();
  // From the header down to row 0, where Space ticks the checkbox, then right and down to row 1,
  // where Enter opens it. Each callback is expected once, so Enter must not select and Space must
  // not open.
  await user.keyboard("{ArrowDown} {ArrowRight}{ArrowDown}{Enter}");
  expect(onSelect.mock.calls.map(([ids]) => ids)).toEqual([[0]]);
  expect(onOpen.mock.calls).toEqual([[few[1]]]);
  // One Tab leaves the grid, however many cells and checkboxes it has.
  await user.tab();
  expect(screen.getByText("After")).toHaveFocus();

  await user.tab({ shift: true });
  // Going back lands on the cell that was left, in row 1, so two steps up reach the Name header.
  // Alt with the down arrow opens its menu, and the entry chosen there puts Name behind City.
  await user.keyboard("{ArrowUp}{ArrowUp}{Alt>}{ArrowDown}{/Alt}{ArrowDown}{Enter}");
  expect(headerTexts()).toEqual(["City", "Name"]);
  // Enter was meant for the menu and must not have sorted the column as well.
  expect(screen.getByRole("columnheader", { name: "Name" })).not.toHaveAttribute("aria-sort");
});

it("selects only rows that can be selected, one at most when asked, and lets go of rows that are gone", async () => {
  const onSelect = vi.fn();
  // The wrapper passes on the ids alone, so the checks below need not name further arguments.
  const shared = { rows: few, columns, checkboxSelection: true, onRowSelectionModelChange: (ids: unknown) => onSelect(ids) };
  const { user, unmount } = renderInApp(<DataGrid {...shared} isRowSelectable={({ id }) => id !== 1} />);
  await user.click(screen.getByLabelText("Select all rows"));
  expect(onSelect).toHaveBeenLastCalledWith([0, 2]);
  // Fully checked although row 1 is not selected: a row that cannot be selected does not count.
  expect(screen.getByLabelText("Select all rows")).toBeChecked();
  // The first grid has to go, or the queries below would find the elements of both.
  unmount();

  renderInApp(<DataGrid {...shared} rowSelectionModel={[2, 77]} disableMultipleRowSelection />);
  // No row has the id 77, so the grid reports the trimmed selection without any click.
  expect(onSelect).toHaveBeenLastCalledWith([2]);
  await user.click(within(gridRow(0)).getByRole("checkbox"));
  // Row 0 takes the place of row 2 instead of joining it.
  expect(onSelect).toHaveBeenLastCalledWith([0]);
});

it("lets go of rows that the filter hides", async () => {
  const apiRef = createRef<GridApi<Row>>();
  const onSelect = vi.fn();
  const { user } = renderInApp(
    <DataGrid apiRef={apiRef} rows={few} columns={columns} checkboxSelection onRowSelectionModelChange={onSelect} />,
  );
  await user.click(screen.getByLabelText("Select all rows"));
  // Lower case finds "Oslo". Rows 0 and 2 are hidden and leave the selection of 0, 1 and 2.
  act(() => apiRef.current?.setQuickFilterValues(["oslo"]));
  expect(onSelect.mock.lastCall?.[0]).toEqual([1]);
  act(() => apiRef.current?.setQuickFilterValues([]));
  // Showing the rows again does not select them again.
  expect(apiRef.current?.getRowSelectionModel()).toEqual([1]);
});

it("edits a whole row until it is saved or cancelled, wherever the focus goes", async () => {
  const apiRef = createRef<GridApi<Row>>();
  const onSave = vi.fn();
  const onOpen = vi.fn();
  const actions: GridColumn<Row> = {
    field: "actions",
    type: "actions",
    // While the row is edited, `row` carries what has been typed so far, which is how Save gets
    // the new name.
    getActions: ({ id, row, isEditing }) =>
      isEditing
        ? [
            { label: "Save", onClick: () => onSave(row) },
            { label: "Cancel", onClick: () => apiRef.current?.stopRowEditMode(id) },
          ]
        : [{ label: "Edit", showInMenu: true, onClick: () => apiRef.current?.startRowEditMode(id) }],
  };
  const { user } = renderInApp(<DataGrid apiRef={apiRef} rows={few} columns={[...columns, actions]} onRowClick={onOpen} />);
  await user.click(within(gridRow(1)).getByLabelText("More"));
  await user.click(screen.getByText("Edit"));
  // The left arrow moves the caret, not the focused cell: " b" becomes " ab". The blank likewise
  // goes into the text.
  await user.type(screen.getByRole("textbox", { name: "Name" }), " b{ArrowLeft}a");
  // Takes the focus out of the row, which must neither save nor end the edit.
  await user.click(document.body);
  await user.click(screen.getByLabelText("Save"));
  expect(onSave).toHaveBeenCalledWith({ ...few[1], name: "Device 001 ab" });

  // `onSave` is a mere mock and leaves the row in edit mode, so Cancel is still there and drops
  // the typed text.
  await user.click(screen.getByLabelText("Cancel"));
  expect(columnTexts("name")[1]).toBe("Device 001");
  // The clicks on the menu, the text field and the buttons all fall within the row, yet none may
  // count as a click on it.
  expect(onOpen).not.toHaveBeenCalled();
});

it("writes a dangerous entry of a row's menu in a red that can be read", async () => {
  const actions: GridColumn<Row> = {
    field: "actions",
    type: "actions",
    getActions: () => [{ label: "Delete", showInMenu: true, color: "error" }],
  };
  const { user } = renderInApp(<DataGrid rows={few} columns={[...columns, actions]} />);
  await user.click(within(gridRow(1)).getByLabelText("More"));
  expect(screen.getByText("Delete")).toHaveStyle({ color: inks.light.error });
});

/**
 * `useGrid` reads the grid from context, so this has to be drawn inside the grid, as its toolbar
 * slot.
 */
function Toolbar() {
  usePreserveDataGridState(useGrid().apiRef, "kept");
  return <ToolbarSearch />;
}

it("lets a toolbar keep its state, which can be restored later", async () => {
  // Written beforehand to show that saving the grid's state keeps other entries under the same
  // key.
  localJson.write("kept", { groupBy: "room" });
  const apiRef = createRef<GridApi<Row>>();
  const { user } = renderInApp(<DataGrid apiRef={apiRef} rows={few} columns={columns} slots={{ toolbar: Toolbar }} />);
  // The comma parts the terms, while the blank in "la paz" stays. A row must match every term:
  // rows 0 and 2 are in La Paz, but only row 2 has "002".
  await user.type(screen.getByRole("searchbox"), "la paz, 002");
  await waitFor(() => expect(columnTexts("name")).toEqual(["Device 002"]));
  expect(localJson.read("kept")).toMatchObject({ groupBy: "room", filter: { filterModel: { quickFilterValues: ["la paz", "002"] } } });

  // Restoring must reach the search box too. "a" alone would match rows, but none has "zz", so the
  // list ends up empty.
  act(() =>
    apiRef.current?.restoreState({
      columns: { orderedFields: ["city", "name"] },
      filter: { filterModel: { quickFilterValues: ["a", "zz"] } },
    }),
  );
  expect(screen.getByRole("searchbox")).toHaveValue("a, zz");
  expect(headerTexts()).toEqual(["City", "Name"]);
  expect(screen.getByText("No results found.")).toBeVisible();
});

it("draws only the card column in card view, and still searches the others", () => {
  const asCards = prepareCardViewColumns<Row>({
    columns: [...columns, { field: "card", renderCell: ({ row }) => row.name }],
    isCardView: true,
    // `own` is the column's own renderer, so the card's text shows that it was wrapped and not
    // replaced.
    renderCardCell: (own) => (cell) => `Card of ${own?.(cell)}`,
  });
  renderInApp(<DataGrid rows={few} columns={asCards} rowHeight="auto" filterModel={{ items: [], quickFilterValues: ["oslo"] }} />);
  // One cell in all: "oslo" matched through the city column, which is not drawn itself.
  expect(screen.getAllByRole("gridcell").map((cell) => cell.textContent)).toEqual(["Card of Device 001"]);
});
