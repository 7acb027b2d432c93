/*
 * Tests the responsive grid through the sample screen `Devices`, mostly by acting as a user and
 * reading what is drawn. The sample rows are Pump, Lamp and Fan, with the ids a, b and c in that
 * order, and many expectations rest on this. Stored settings are seeded or read directly: column
 * and sort data in local storage, filter and scroll position in session storage. A reload, a
 * remount or a trip to another path then shows what is remembered. Several cases run both with and
 * without `phone`, since both views must behave alike there.
 */
import { act, fireEvent, screen, waitFor, within } from "@testing-library/react";
import { useState } from "react";
import { describe, expect, it, vi } from "vitest";
import { localJson, sessionJson } from "~/services/storage/useStorage";
import { setFlags, withFlags } from "~test/flags";
import { columnTexts, gridRow, headerTexts } from "~test/grid";
import { fakePhoneShell } from "~test/phoneShell";
import { controlTime, passTime, renderInApp } from "~test/render";
import { columns, Devices, type Row, rows } from "~test/sampleGrid";
import type { GridColumn } from "./GridColumn";

describe("stored state", () => {
  it("brings back sort, search, density, order and visibility, but hides marked columns again", async () => {
    const { user, reload } = renderInApp(<Devices initialState={{ sorting: { sortModel: [{ field: "name", sort: "asc" }] } }} />);
    expect(columnTexts("name")).toEqual(["Fan", "Lamp", "Pump"]);
    await user.click(screen.getByText("Name"));
    await user.type(screen.getByRole("searchbox"), "hall");
    // The click turned the ascending sort to descending, Pump, Lamp, Fan, and the search then
    // drops Pump. The wait is needed because the search need not apply at once.
    await waitFor(() => expect(columnTexts("name")).toEqual(["Lamp", "Fan"]));
    await user.click(screen.getByText("Density"));
    await user.click(screen.getByText("Compact"));
    await user.click(screen.getByText("Customize"));
    // This hides Clients, and the next click shows MAC, which is marked `hide`. One choice must
    // outlast the reload, the other must not.
    await user.click(screen.getByLabelText("Clients"));
    await user.click(screen.getByLabelText("MAC"));
    // The arrow key acts on the focused handle and moves Room one place up, ahead of Name.
    act(() => screen.getByLabelText("Move Room").focus());
    await user.keyboard("{ArrowUp}");
    expect(screen.getByText(/^Room is column 1 of/)).toBeInTheDocument();
    expect(headerTexts()).toEqual(["Room", "Name", "MAC"]);

    reload();
    // MAC is gone because `hide` applies at every mount, while Clients stays hidden by the user's
    // stored choice.
    expect(headerTexts()).toEqual(["Room", "Name"]);
    expect(columnTexts("name")).toEqual(["Lamp", "Fan"]);
    expect(screen.getByRole("searchbox")).toHaveValue("hall");
    expect(gridRow("b").style.blockSize).toBe("36px");
    // The filter lives only for the session, under a key of the site instead of the grid, so other
    // screens can share it.
    expect(localJson.read("RDG-gridData-devices")).not.toHaveProperty("filter");
    expect(sessionJson.read("RDG-gridFilter-site")).toMatchObject({ filterModel: { quickFilterValues: ["hall"] } });
  });

  it("sorts by the link's wish before the stored sort", async () => {
    localJson.write("RDG-gridData-devices", { sorting: { sortModel: [{ field: "name", sort: "asc" }] } });
    const { goTo } = renderInApp(<Devices />, { path: "/away" });
    await goTo("/", { rdgSortOverride: "clients:desc" });
    // The stored sort would give Fan, Lamp, Pump, so this order can only come from the override.
    expect(columnTexts("name")).toEqual(["Lamp", "Fan", "Pump"]);
  });

  it("survives what an older version stored", () => {
    // Each entry is broken in its own way: a field that no column has, and a number where a list
    // belongs.
    localJson.write("RDG-gridData-devices", {
      columns: { orderedFields: ["gone", "clients", "name"] },
      sorting: { sortModel: [{ field: "gone", sort: "asc" }] },
      pinnedColumns: { left: ["gone"], right: 3 },
    });
    localJson.write("RDG-gridDensity-devices", "huge");
    localJson.write("RDG-gridColumnSettings-site", { name: 222, room: "wide" });
    sessionJson.write("RDG-gridFilter-site", { filterModel: { items: [null, { field: "gone", value: 1 }] } });
    renderInApp(<Devices />);
    // The rows stand as given: neither a sort nor a filter on an unknown field may reorder or drop
    // any.
    expect(columnTexts("name")).toEqual(["Pump", "Lamp", "Fan"]);
    // Name is last because the stored order puts clients before it, and it has its stored 222. The
    // unusable "wide" leaves Room at 100px.
    expect(screen.getByRole("grid").style.gridTemplateColumns).toBe("100px 100px 222px");
  });

  it("does not keep a column hidden that only the last device lacked", () => {
    // Here the columns are hidden by their mark and not by the user, so nothing of it may reach
    // the stored visibility.
    const { unmount } = renderInApp(<Devices columns={columns.map((column) => ({ ...column, hide: column.field !== "name" }))} />);
    unmount();
    renderInApp(<Devices />);
    expect(headerTexts()).toEqual(["Name", "Room", "Clients"]);
  });

  it("returns to the place where the user left", async () => {
    controlTime();
    const { goTo } = renderInApp(<Devices />);
    await passTime(1);
    // `fireEvent` assigns `scrollTop` before it dispatches, so a listener reads 40.
    fireEvent.scroll(screen.getByRole("grid"), { target: { scrollTop: 40 } });
    await goTo("/away");
    await goTo("/");
    await passTime(1);
    expect(screen.getByRole("grid").scrollTop).toBe(40);
  });

  it("returns there only when all rows have come, since the first ones may not reach it", async () => {
    controlTime();
    sessionJson.write("RDG-scrollPosition-site", { top: 40, left: 0 });
    // `isLoading={false}` keeps the grid on screen although `loading` starts as true, so there is
    // something to scroll too early.
    const { user } = renderInApp(<Loaded isLoading={false} />);
    await passTime(1);
    expect(screen.getByRole("grid").scrollTop).toBe(0);
    await user.click(screen.getByText("Toggle"));
    await passTime(1);
    expect(screen.getByRole("grid").scrollTop).toBe(40);
  });
});

function WithBulkActions({ onClickApply }: { onClickApply(id: string): void }) {
  const [selection, setSelection] = useState<(string | number)[]>([]);
  // Selecting row a disables the action, which lets a test make an already chosen action
  // impossible.
  const options = [{ id: "reboot", label: "Reboot", disabled: selection.includes("a") }];
  const slotProps = { toolbar: { bulkActionsProps: { options, onClickApply } } };
  return <Devices checkboxSelection rowSelectionModel={selection} onRowSelectionModelChange={setSelection} slotProps={slotProps} />;
}

function Loaded(props: { isLoading?: boolean }) {
  // Starts in the first load; each press of Toggle flips it.
  const [loading, setLoading] = useState(true);
  return (
    <Devices {...props} loading={loading} actionsRight={<input type="button" value="Toggle" onClick={() => setLoading(!loading)} />} />
  );
}

const NoRowsOverlay = ({ text }: { text: string }) => `Own: ${text}`;

describe("the table", () => {
  it("shows and hides all togglable columns whatever is searched, and resets to the screen's own", async () => {
    const { user } = renderInApp(<Devices initialState={{ columns: { columnVisibilityModel: { room: false } } }} />);
    await user.click(screen.getByText("Customize"));
    // Typing without a click shows that the panel's search field has the focus when it opens.
    // Capitals still match Name.
    await user.keyboard("NAM");
    expect(screen.queryByLabelText("Clients")).toBeNull();
    // The list shows only the match, yet the button must reach Clients as well, so no header is
    // left.
    await user.click(screen.getByText("Show/Hide All"));
    expect(headerTexts()).toEqual([]);
    await user.click(screen.getByText("Reset"));
    // Reset returns to the screen's `initialState`, which hides only Room; MAC therefore appears
    // here.
    expect(headerTexts()).toEqual(["Name", "MAC", "Clients"]);
  });

  it("groups by health in its fixed order, with groups that select and collapse", async () => {
    const options = [
      { id: "default", label: "Default", model: [] },
      { id: "health", label: "Device Health", modelGetter: (row: Row) => [row.status, row.id] },
    ];
    const lines = () =>
      [...document.querySelectorAll(".rdg-row")].map((line) => (line.querySelector("[data-field=name]") ?? line).textContent);
    const { user, reload } = renderInApp(<Devices checkboxSelection slotProps={{ toolbar: { groupByProps: { options } } }} />);
    await user.click(screen.getByText("View By"));
    await user.click(screen.getByText("Device Health"));
    // Healthy comes first although the first row is critical and the alphabet would also put
    // Critical first, so the order is a fixed one.
    expect(lines()).toEqual(["Healthy", "Lamp", "Fan", "Critical", "Pump"]);

    await user.click(screen.getByLabelText("Select Healthy"));
    expect(screen.getByLabelText("Select Healthy")).toBePartiallyChecked();
    expect(gridRow("c")).toHaveAttribute("aria-selected", "true");
    await user.click(screen.getByLabelText("Select Healthy"));
    expect(gridRow("c")).toHaveAttribute("aria-selected", "false");

    // Pressed on a group that is selected in part, it selects the rest.
    await user.click(within(gridRow("c")).getByLabelText("Select row"));
    expect(screen.getByLabelText("Select Healthy")).not.toBePartiallyChecked();
    await user.click(screen.getByLabelText("Select Healthy"));
    expect(gridRow("c")).toHaveAttribute("aria-selected", "true");
    await user.click(screen.getAllByLabelText("Collapse Button")[0]);
    // Closing the first group takes Lamp and Fan away but leaves its own line.
    expect(lines()).toEqual(["Healthy", "Critical", "Pump"]);
    expect(screen.getByLabelText("Select Healthy")).toBePartiallyChecked();
    expect(screen.getByLabelText("Select Critical")).not.toBePartiallyChecked();
    reload();
    // The grouping is remembered but the collapse is not: two groups and three rows make five
    // lines.
    expect(lines()).toHaveLength(5);
    await user.click(screen.getByTestId("CancelIcon"));
    expect(lines()).toEqual(["Pump", "Lamp", "Fan"]);
  });

  it("follows a health filter that another screen stored, until its chip is deleted", async () => {
    const { user } = renderInApp(<Devices />);
    // The grid is already mounted, so it must follow the store as it changes and not just read it
    // at the start.
    act(() => sessionJson.write("RDG-gridFilter-site", { filterModel: { items: [{ field: "status", value: "critical" }] } }));
    expect(columnTexts("name")).toEqual(["Pump"]);
    // Backspace on a focused chip deletes it, and the filter goes with it.
    await user.type(screen.getByLabelText("critical"), "{Backspace}");
    expect(columnTexts("name")).toHaveLength(3);
  });

  it("offers bulk actions in place of the buttons, and forgets one that became impossible", async () => {
    const onClickApply = vi.fn();
    const { user } = renderInApp(<WithBulkActions onClickApply={onClickApply} />);
    await user.click(within(gridRow("b")).getByRole("checkbox"));
    expect(screen.queryByText("Customize")).toBeNull();
    await user.click(screen.getByRole("combobox"));
    await user.click(screen.getByText("Reboot"));
    await user.click(screen.getByText("Apply"));
    expect(onClickApply).toHaveBeenCalledWith("reboot");
    // Row a joins the selection, Reboot becomes disabled, and the choice made before no longer
    // counts.
    await user.click(within(gridRow("a")).getByLabelText("Select row"));
    expect(screen.getByText("Apply")).toBeDisabled();
  });

  it("applies a bulk action at each choice when the flag says so, but not at a stray key", async () => {
    setFlags({ uiAutoTriggerBulkAction: true });
    const onClickApply = vi.fn();
    const { user } = renderInApp(withFlags(<WithBulkActions onClickApply={onClickApply} />));
    await screen.findByText("Lamp");
    await user.click(within(gridRow("b")).getByRole("checkbox"));
    const select = screen.getByRole("combobox");
    act(() => select.focus());
    // A letter typed on a closed select can change its value without the list being opened; that
    // must not run an action.
    await user.keyboard("r");
    expect(onClickApply).not.toHaveBeenCalled();

    // The keys open the list and pick the entry, which is the first call. Picking the same entry
    // again must make the second, so applying can't depend on the value having changed.
    await user.keyboard("{Enter}{Enter}");
    await user.click(select);
    await user.click(screen.getByText("Reboot"));
    expect(onClickApply.mock.calls).toEqual([["reboot"], ["reboot"]]);
  });

  it("offers bulk actions as icons that apply at once on a narrow screen", async () => {
    // A phone would otherwise get cards; this stored choice keeps the table there.
    localJson.write("RDG-cardView-devices", false);
    const onClickApply = vi.fn();
    const { user } = renderInApp(<WithBulkActions onClickApply={onClickApply} />, { phone: true });
    await user.click(within(gridRow("b")).getByRole("checkbox"));
    await user.click(screen.getByLabelText("Reboot"));
    expect(onClickApply.mock.calls).toEqual([["reboot"]]);
    await user.click(within(gridRow("a")).getByRole("checkbox"));
    expect(screen.getByLabelText("Reboot")).toBeDisabled();
  });

  it("takes its parts in the older form too", () => {
    renderInApp(<Devices noSlots rows={[]} components={{ NoRowsOverlay }} componentsProps={{ noRowsOverlay: { text: "No ports" } }} />);
    expect(screen.getByText("Own: No ports")).toBeVisible();
  });

  it("does not open a row whose text is being marked", async () => {
    const onRowClick = vi.fn();
    const { user } = renderInApp(<Devices onRowClick={onRowClick} />);
    getSelection()?.selectAllChildren(screen.getByText("Lamp"));
    // `fireEvent` sends only the click. `user.click` would press the mouse first and so clear the
    // marked text, which is why the later click does open the row.
    fireEvent.click(screen.getByText("Lamp"));
    expect(onRowClick).not.toHaveBeenCalled();
    await user.click(screen.getByText("Lamp"));
    expect(onRowClick).toHaveBeenCalledOnce();
  });

  it("does not open a row at a press that falls through a disabled action", async () => {
    const onRowClick = vi.fn();
    const actions: GridColumn<Row> = { field: "actions", type: "actions", getActions: () => [{ label: "Reboot", disabled: true }] };
    const { user } = renderInApp(<Devices columns={[...columns, actions]} onRowClick={onRowClick} />);
    // A disabled button takes no click, so the press lands on the element around it, inside the
    // row.
    await user.click(within(gridRow("a")).getByLabelText("Reboot").parentElement as HTMLElement);
    await user.click(screen.getByText("Lamp"));
    // The single call is for Lamp, so the press in row a opened nothing.
    expect(onRowClick.mock.calls).toEqual([[rows[1]]]);
  });

  it("downloads the filtered rows under the grid's id and the time", async () => {
    controlTime();
    const makeUrl = vi.spyOn(URL, "createObjectURL").mockReturnValue("blob:csv");
    // The link's click is replaced so that nothing is really downloaded, while its `download` name
    // can still be read.
    const click = vi.spyOn(HTMLAnchorElement.prototype, "click").mockImplementation(() => {});
    const { user } = renderInApp(<Devices filterModel={{ items: [{ field: "room", value: "Cellar" }] }} />);
    // Set after the grid is drawn, so the name must take the time of the press. Months count from
    // 0, so 2 is March.
    vi.setSystemTime(new Date(2024, 2, 5, 14, 7, 9));
    await user.click(screen.getByText("Download CSV"));
    expect(click.mock.contexts[0]).toHaveAttribute("download", "devices_2024-Mar-05_14-07-09.csv");
    // Only Pump passes the filter, and the hidden MAC is left out. `trimStart` also removes a byte
    // order mark, should there be one.
    expect((await (makeUrl.mock.calls[0][0] as Blob).text()).trimStart()).toBe("Name,Room,Clients\r\nPump,Cellar,0");
  });

  it("says on a phone or tablet where the file is", async () => {
    const { call } = fakePhoneShell("android");
    const { user } = renderInApp(<Devices />);
    await user.click(screen.getByText("Download CSV"));
    expect(await screen.findByText("The file has been saved to your documents.")).toBeVisible();
    expect(call).toHaveBeenCalledWith("Filesystem.writeFile", expect.objectContaining({ directory: "DOCUMENTS" }));
  });

  it("takes the content away for the first load only", async () => {
    const { user } = renderInApp(<Loaded />);
    expect(screen.queryByRole("grid")).toBeNull();
    // Two presses end the first load and begin a second, during which the rows stay beside the
    // progress indicator.
    await user.dblClick(screen.getByText("Toggle"));
    expect(screen.getByRole("progressbar")).toBeVisible();
    expect(columnTexts("name")).toHaveLength(3);
  });
});

it.each([true, false])("tells a failed load from no rows (phone: %s)", async (phone) => {
  const onBtnClick = vi.fn();
  const noRowsOverlay = { text: "Failed to load", btnText: "Reload", onBtnClick };
  const { user } = renderInApp(<Devices rows={[]} slotProps={{ noRowsOverlay }} />, { phone });
  // The caller's text replaces the default one, so a failure is not taken for an empty list.
  expect(screen.queryByText("Looks like there's nothing here.")).toBeNull();
  await user.click(screen.getByText("Reload"));
  expect(onBtnClick).toHaveBeenCalledOnce();
});

it.each([{ phone: false }, { phone: true }])("leaves the form around it alone (phone: $phone)", async ({ phone }) => {
  const submit = vi.fn((event) => event.preventDefault());
  const bulkActionsProps = { options: [{ id: "reboot", label: "Reboot" }] };
  const { user } = renderInApp(
    <form onSubmit={submit}>
      <Devices checkboxSelection rowSelectionModel={["a"]} slotProps={{ toolbar: { bulkActionsProps } }} />
      <button type="submit">Save</button>
    </form>,
    { phone },
  );
  // Enter in a text field normally submits the form around it, so the search has to hold it back.
  await user.type(screen.getByRole("searchbox"), "pump{Enter}");
  expect(submit).not.toHaveBeenCalled();
  // HTML does not allow a form within a form, so the toolbar can't use one of its own.
  expect(document.querySelector("form form")).toBeNull();
});
