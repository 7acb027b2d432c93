/*
 * Tests the older table through what a user sees and presses: sorting and its storage, stripes,
 * linked rows, the empty state, sideways scrolling and pages. `showTable` renders the table in a
 * small page that holds its props in state, so that a test can change them later without a
 * remount. The sort cases read both the `aria-sort` mark and the session storage, as the two have
 * to agree.
 */
import { act, fireEvent, screen } from "@testing-library/react";
import { type ComponentType, useState } from "react";
import { describe, expect, it, vi } from "vitest";
import { button } from "~test/buttons";
import { controlTime, currentPath, passTime, renderInApp } from "~test/render";
import { MobileTableHeader } from "./MobileTableHeader";
import { PaginatedTable } from "./PaginatedTable";
import { Table, type TableProps } from "./Table";
import { rowPositions } from "./tableModel";

/**
 * The two sorting columns share one `sortAction` spy, so its calls tell the order but not the
 * column. "device name" also exercises the lookup of `deviceName` in a row.
 */
function showTable(initial: Partial<TableProps> = {}, Component: ComponentType<TableProps> = Table) {
  const sortAction = vi.fn();
  const columnConfig = [
    { name: "device name", label: "name", sortAction },
    { name: "status", label: "status", sortAction },
    { name: "action", label: "action", actionable: true },
  ];
  // `Page` replaces this with its state setter when it renders, so `change` works once
  // `renderInApp` has returned.
  let setProps = (_props: Partial<TableProps>) => {};
  function Page() {
    const [props, set] = useState(initial);
    setProps = set;
    return <Component columnConfig={columnConfig} {...props} />;
  }
  // Each change starts from `initial`, not from the change before: a prop given in one call and
  // left out of the next returns to its first value.
  return { ...renderInApp(<Page />), sortAction, change: (props: Partial<TableProps>) => act(() => setProps({ ...initial, ...props })) };
}

describe("sorting", () => {
  const stored = () => `${sessionStorage.getItem("t-table-sortingBy")}:${sessionStorage.getItem("t-table-sortOrder")}`;
  function marked() {
    const header = document.querySelector("[aria-sort]");
    return `${header?.textContent} ${header?.getAttribute("aria-sort")}`;
  }

  // The stored sort yields to props that are new. With `sortingBy` there from the start, the
  // default `sortOrder` of "asc" counts as new too and replaces the stored "desc"; when
  // `sortingBy` comes later, `sortOrder` has not changed and the current "desc" stays.
  it.each<{ props: Partial<TableProps>; later?: Partial<TableProps>; mark: string; kept: string }>([
    { props: {}, mark: "status descending", kept: "status:desc" },
    { props: { sortingBy: "device name" }, mark: "name ascending", kept: "device name:asc" },
    { props: { ignoreSessionStorage: "device name:desc" }, mark: "name descending", kept: "device name:desc" },
    { props: {}, later: { sortingBy: "device name" }, mark: "name descending", kept: "device name:desc" },
    {
      props: { sortingBy: "status" },
      later: { sortingBy: "device name", sortOrder: "desc" },
      mark: "name descending",
      kept: "device name:desc",
    },
  ])("with status:desc stored, $props and then $later mark $mark", ({ props, later = {}, mark, kept }) => {
    sessionStorage.setItem("t-table-sortingBy", "status");
    sessionStorage.setItem("t-table-sortOrder", "desc");
    showTable({ storageKey: "t", ...props }).change(later);
    expect(marked()).toBe(mark);
    expect(stored()).toBe(kept);
  });

  it("turns the order with each press, and keeps it when a header that does not sort is pressed", async () => {
    const { user, sortAction } = showTable({ storageKey: "t" });
    await user.click(button("status"));
    // The click left the focus on the heading's button, so Enter presses it again: "asc" first,
    // then "desc".
    await user.keyboard("{Enter}");
    await user.click(screen.getByText("action"));
    expect(sortAction.mock.calls).toEqual([["asc"], ["desc"]]);
    expect(marked()).toBe("status descending");
    expect(stored()).toBe("status:desc");
  });

  // Name is ascending already and turns to "desc"; Status has no order yet and starts with "asc".
  it.each([
    { label: "Name", order: "desc" },
    { label: "Status", order: "asc" },
  ])("the phone's menu, sorted by name ascending, asks $label for $order", async ({ label, order }) => {
    const sortAction = vi.fn();
    const columns = ["Name", "Status"].map((name) => ({ name, label: name, sortAction }));
    const subHeader = <MobileTableHeader mobileColumnConfig={columns} sortingBy="Name" sortOrder="asc" />;
    const { user } = renderInApp(<Table columnConfig={columns} variant="scale" subHeader={subHeader} />, { phone: true });
    await user.click(button("More Actions"));
    await user.click(screen.getByRole("menuitem", { name: label }));
    expect(sortAction).toHaveBeenCalledExactlyOnceWith(order);
  });
});

it("stripes rows anew under each heading, a detail with its row", () => {
  // The count runs 0, 1, 1, 2, 3, 0, 1: a heading resets it, a detail leaves it alone, and an odd
  // count gives "odd".
  const rows = [{ isHeader: true }, {}, { isDropdown: true }, {}, {}, { isHeader: true }, {}];
  expect(rowPositions(rows)).toEqual(["header", "odd", "odd", "even", "odd", "header", "odd"]);
});

it("opens a linked row by pointer and keyboard, but not for a button that keeps its press", async () => {
  const action = <input type="button" value="Reboot" onClick={(event) => event.stopPropagation()} />;
  const { user } = showTable({
    rowData: [1, 2].map((n) => ({ deviceName: `Switch ${n}`, action: n === 1 ? action : null, linksTo: `/device/${n}` })),
  });
  await user.click(button("Reboot"));
  // The focus is still on Reboot. The row ignores the key because it came from an element inside,
  // and the click that Enter causes is stopped like the first one.
  await user.keyboard("{Enter}");
  expect(currentPath()).toBe("/");
  // From the button in the first row, Tab reaches the second row itself, which takes the focus
  // because it has a link.
  await user.keyboard("{Tab}{Enter}");
  expect(currentPath()).toBe("/device/2");
  await user.click(screen.getByText("Switch 1"));
  expect(currentPath()).toBe("/device/1");
});

it("says when there are no rows, without a part whose text is empty, and not while loading", () => {
  // An empty title is not replaced by the default, which stands in for undefined alone. The table
  // then leaves the title out, while the description keeps its default.
  const { change } = showTable({ rowData: [], noResultsTitle: "" });
  expect(screen.getByText("No results found. Please try again.")).toBeVisible();
  expect(screen.queryByText("No Results")).toBeNull();
  change({ isLoading: true });
  expect(screen.getByTestId("progress")).toBeVisible();
  expect(screen.queryByText("No results found. Please try again.")).toBeNull();
});

it("scrolls by half the window, never past the edge", async () => {
  controlTime();
  const { user } = showTable({ rowData: [{ deviceName: "Switch" }] });
  const area = screen.getByRole("grid").parentElement as HTMLElement;
  // Leaves 900 pixels to scroll: the width of the content minus that of the area.
  vi.spyOn(area, "scrollWidth", "get").mockReturnValue(area.clientWidth + 900);
  const scrollTo = vi.spyOn(area, "scrollTo");
  fireEvent.scroll(area);
  await passTime(100);
  expect(screen.queryByLabelText("Scroll left")).toBeNull();

  // Two presses of half a window would travel a whole `innerWidth`. The second is expected to stop
  // at 900, so the test's window has to be at least that wide.
  for (const left of [innerWidth / 2, 900]) {
    await user.click(screen.getByLabelText("Scroll right"));
    expect(scrollTo).toHaveBeenLastCalledWith({ left, behavior: "smooth" });
    fireEvent.scroll(area, { target: { scrollLeft: left } });
  }
  expect(screen.queryByLabelText("Scroll right")).toBeNull();
  expect(screen.getByLabelText("Scroll left")).toBeVisible();
});

describe("PaginatedTable", () => {
  const rowsUpTo = (count: number) => Array.from({ length: count }, (_, index) => ({ deviceName: `Lamp ${index + 1}` }));

  // A number is a new row count, a text a button or a rows choice.
  it.each([
    { total: 7, steps: [], first: 1, last: 7, isEnd: true },
    { total: 23, steps: ["Next page", "Next page"], first: 21, last: 23, isEnd: true },
    { total: 23, steps: ["Next page", "Next page", "Previous page"], first: 11, last: 20, isEnd: false },
    { total: 23, steps: ["Next page", "filter results: 10", "50"], first: 1, last: 23, isEnd: true },
    { total: 7, steps: [23], first: 1, last: 10, isEnd: false },
    { total: 7, steps: [23, "Next page"], first: 11, last: 20, isEnd: false },
    { total: 20, steps: ["Next page", 9], first: 1, last: 9, isEnd: true },
  ])("shows $first to $last after $total rows and $steps", async ({ total, steps, first, last, isEnd }) => {
    // A page holds 10 rows at first, so the third page of 23 rows shows 21 to 23. When 20 rows
    // shrink to 9, the second page no longer exists and the first is shown.
    const { user, change } = showTable({ rowData: rowsUpTo(total) }, PaginatedTable);
    for (const step of steps) {
      if (typeof step === "number") change({ rowData: rowsUpTo(step) });
      else await user.click(screen.queryByLabelText(step) ?? screen.getByText(step));
    }
    const shown = screen.getAllByText(/^Lamp/).map((cell) => ({ deviceName: cell.textContent }));
    expect(shown).toEqual(rowsUpTo(last).slice(first - 1));
    expect(screen.getByText(/^Showing/)).toHaveTextContent(`Showing ${first} - ${last} of`);
    expect(screen.getByLabelText("Next page")).toHaveProperty("disabled", isEnd);
  });
});
