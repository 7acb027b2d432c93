/*
 * Renders the sample Devices grid and checks its card view through what a user sees and presses:
 * search, sort, filter, selection, action menus, dimmed rows and long lists. Passing `phone: true`
 * brings up the cards, and the last case also runs with `phone: false` to cover the table. Ids of
 * the drawn cards tell which rows passed and in what order, while mocks record what the grid
 * reports to its caller.
 */
import IconButton from "@mui/material/IconButton";
import { screen, waitFor, within } from "@testing-library/react";
import { useState } from "react";
import { describe, expect, it, vi } from "vitest";
import { columnTexts, gridRow } from "~test/grid";
import { renderInApp } from "~test/render";
import { columns, Devices, type Row, rows } from "~test/sampleGrid";
import { DISABLED_ROW_CLASS, type GridColumn } from "../GridColumn";

/**
 * Reads the cards in document order, so comparing with a list of ids checks the sorting as well as
 * which rows are there.
 */
const cardIds = () => [...document.querySelectorAll<HTMLElement>(".MuiCard-root[data-id]")].map(({ dataset }) => dataset.id);

describe("cards", () => {
  it("are a phone's first view, stay when the window widens, and hand search and sort to the table", async () => {
    const { user, reload } = renderInApp(<Devices showMobileSorting />, { phone: true });
    expect(cardIds()).toEqual(["a", "b", "c"]);
    await user.click(screen.getByLabelText("desc"));
    await user.type(screen.getByRole("searchbox"), "mp");
    expect(cardIds()).toEqual(["a", "b"]);

    // The phone's default has been stored as a choice by now, so the wider screen alone doesn't
    // bring the table. That is why the table button has to be pressed below.
    window.happyDOM.setViewport({ width: 1280, height: 800 });
    reload();
    await user.click(screen.getByLabelText("Table View Button"));
    expect(columnTexts("name")).toEqual(["Pump", "Lamp"]);
    expect(screen.getByRole("columnheader", { name: "Name" })).toHaveAttribute("aria-sort", "descending");
  });

  it("draw no line for 0 or for a cell that shows nothing, and disable what would open empty", async () => {
    const reboot = vi.fn();
    const more: GridColumn<Row>[] = [
      { field: "note", headerName: "Note", renderCell: () => <span /> },
      {
        field: "actions",
        type: "actions",
        // Only row b gets an action. Row a gets an empty list, which must leave its "More" button
        // disabled.
        getActions: ({ id }) => (id === "b" ? [{ label: "Reboot", showInMenu: true, onClick: reboot }] : []),
      },
    ];
    const { user } = renderInApp(<Devices columns={[...columns, ...more]} />, { phone: true });
    expect(within(gridRow("a")).getByLabelText("Show more")).toBeDisabled();
    expect(within(gridRow("a")).getByLabelText("More")).toBeDisabled();

    const lamp = within(gridRow("b"));
    await user.click(lamp.getByLabelText("Show more"));
    expect(lamp.getByText("Clients:")).toBeVisible();
    // `getByText` throws when nothing matches, so the label of the empty note has to be in the
    // document and hidden; leaving it out altogether would fail here.
    expect(lamp.getByText("Note:")).not.toBeVisible();
    await user.click(lamp.getByLabelText("More"));
    await user.click(screen.getByText("Reboot"));
    expect(reboot).toHaveBeenCalledOnce();
  });

  it("draw each action through the column's wrapper, which keeps its state when the menu closes", async () => {
    const actions: GridColumn<Row> = {
      field: "actions",
      type: "actions",
      getActions: () => [{ label: "Reboot", showInMenu: true }],
      withHook: (Action) =>
        function Counted(action) {
          // React drops the state of a component whose type changes. The count survives only if
          // the grid keeps the component it got from `withHook` instead of calling it again for
          // each render.
          const [count, setCount] = useState(0);
          return <Action {...action} label={`${action.label} ${action.row.name} (${count})`} onClick={() => setCount(count + 1)} />;
        },
    };
    const { user } = renderInApp(<Devices columns={[...columns, actions]} />, { phone: true });
    await user.click(within(gridRow("b")).getByLabelText("More"));
    await user.click(screen.getByText("Reboot Lamp (0)"));
    // The click closes the menu and raises the count from 0 to 1. Finding "(1)" hidden shows that
    // the item stayed mounted; the wait gives the menu time to fade.
    await waitFor(() => expect(screen.getByText("Reboot Lamp (1)")).not.toBeVisible());
  });

  it("dim the rows that the table would dim", () => {
    renderInApp(<Devices getRowClassName={({ id }) => (id === "b" ? DISABLED_ROW_CLASS : undefined)} />, { phone: true });
    expect(gridRow("b")).toHaveStyle({ fontStyle: "italic" });
    expect(gridRow("a")).not.toHaveStyle({ fontStyle: "italic" });
  });

  it("select one at a time in single mode", async () => {
    const onSelect = vi.fn();
    const { user } = renderInApp(
      <Devices
        checkboxSelection
        showCheckboxInCard
        cardSelectionMode="single"
        rowSelectionModel="a"
        onRowSelectionModelChange={onSelect}
      />,
      { phone: true },
    );
    expect(within(gridRow("a")).getByRole("radio")).toBeChecked();
    await user.click(within(gridRow("c")).getByRole("radio"));
    // Comparing the whole list of calls also proves that there was just one. The new selection is
    // c alone, without a, and comes as an array although the model was given as a plain string.
    expect(onSelect.mock.calls).toEqual([[["c"], { reason: "rowSelectionChange" }]]);
  });

  it("are filtered by the popover, whose radios replace each other", async () => {
    const options = ["Cellar", "Hall"].map((value) => ({ label: `In ${value}`, value }));
    const { user } = renderInApp(<Devices showFilterBy simpleFilterConfig={{ field: "room", options }} />, { phone: true });
    await user.click(screen.getByLabelText("Filter table data"));
    await user.click(screen.getByLabelText("In Cellar"));
    await user.click(screen.getByLabelText("In Hall"));
    // Items of a filter must all pass, and no room equals both "Cellar" and "Hall". Had the second
    // radio been added to the first, no card would be left.
    expect(cardIds()).toEqual(["b", "c"]);
    await user.keyboard("{Escape}");
    await user.type(screen.getByLabelText("Remove In Hall filter"), "{Backspace}");
    expect(cardIds()).toHaveLength(3);
  });

  it("are drawn only near the view", () => {
    renderInApp(<Devices rows={Array.from({ length: 2000 }, (_, id) => ({ ...rows[0], id: String(id) }))} />, { phone: true });
    expect(cardIds().length).toBeLessThan(50);
  });
});

it("shares the selection with the table where the key column is not the row id", async () => {
  // Marks `mac` as the key column, while the selection below still speaks of row ids such as "b".
  const keyedByMac = columns.map((column) => ({ ...column, isKey: column.field === "mac" }));
  const changed = vi.fn();
  const selection = { checkboxSelection: true, showCheckboxInCard: true, rowSelectionModel: ["b"], onRowSelectionModelChange: changed };
  const { user } = renderInApp(<Devices columns={keyedByMac} {...selection} />, { phone: true });
  expect(within(gridRow("b")).getByRole("checkbox")).toBeChecked();

  await user.click(within(gridRow("c")).getByRole("checkbox"));
  // The second argument, the reason, is dropped before comparing. A checkbox adds to the model, so
  // b stays and c follows it.
  expect(changed.mock.calls.map(([ids]) => ids)).toEqual([["b", "c"]]);
});

it.each([{ phone: true }, { phone: false }])("a press on a greyed button opens neither card nor row (phone: $phone)", async ({ phone }) => {
  // One mock serves as both the card's and the row's handler, so the same check holds in either
  // view.
  const open = vi.fn();
  const update: GridColumn<Row> = { field: "update", isImportant: true, renderCell: () => <IconButton disabled aria-label="Update" /> };
  const { user } = renderInApp(<Devices columns={[update, ...columns]} onCardClick={open} onRowClick={open} />, { phone });
  // Throws where the press would fall through to what lies beneath.
  await user.click(within(gridRow("a")).getByLabelText("Update"));
  expect(open).not.toHaveBeenCalled();
});
