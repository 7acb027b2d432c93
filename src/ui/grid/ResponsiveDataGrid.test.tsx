import { act, fireEvent, screen, waitFor, within } from "@testing-library/react";
import { useState } from "react";
import { useLocation } from "react-router";
import { describe, expect, it, vi } from "vitest";
import { localJson, sessionJson } from "~/services/storage/useStorage";
import { columnTexts, gridRow, headerTexts } from "~test/grid";
import { controlTime, passTime, renderInApp } from "~test/render";
import type { GridColumn } from "./GridColumn";
import { ResponsiveDataGridV2, type ResponsiveDataGridV2Props } from "./ResponsiveDataGridV2";
import { ResponsiveGridCard, useResponsiveGridCard } from "./tiles/ResponsiveGridCard";
import { ResponsiveGridProvider } from "./tiles/ResponsiveGridProvider";

const rows = [
  { id: "a", name: "Pump", room: "Cellar", mac: "0A", clients: 0, status: "Critical", connectionState: "STATE4" },
  { id: "b", name: "Lamp", room: "Hall", mac: "0B", clients: 3, status: "Healthy", connectionState: "STATE1" },
  { id: "c", name: "Fan", room: "Hall", mac: "0C", clients: 1, status: "Healthy", connectionState: "STATE1" },
];
type Row = (typeof rows)[number];

const columns: GridColumn<Row>[] = [
  { field: "id", isKey: true, hide: true, togglable: false },
  { field: "name", headerName: "Name", isTitle: true },
  { field: "room", headerName: "Room", isImportant: true },
  { field: "mac", headerName: "MAC", hide: true },
  { field: "clients", headerName: "Clients" },
];

function Devices(props: Partial<ResponsiveDataGridV2Props<Row>>) {
  const isAway = useLocation().pathname === "/away";
  return isAway ? null : <ResponsiveDataGridV2 id="devices" name="devices" storageKey="site" rows={rows} columns={columns} {...props} />;
}

const cardIds = () => [...document.querySelectorAll<HTMLElement>(".MuiCard-root[data-id]")].map(({ dataset }) => dataset.id);

describe("stored state", () => {
  it("brings back sort, search, density, order and visibility, but hides marked columns again", async () => {
    const { user, reload } = renderInApp(<Devices initialState={{ sorting: { sortModel: [{ field: "name", sort: "asc" }] } }} />);
    expect(columnTexts("name")).toEqual(["Fan", "Lamp", "Pump"]);
    await user.click(screen.getByText("Name"));
    await user.type(screen.getByRole("searchbox"), "hall");
    await waitFor(() => expect(columnTexts("name")).toEqual(["Lamp", "Fan"]));
    await user.click(screen.getByText("Density"));
    await user.click(screen.getByText("Compact"));
    await user.click(screen.getByText("Customize"));
    await user.click(screen.getByLabelText("Clients"));
    await user.click(screen.getByLabelText("MAC"));
    act(() => screen.getByLabelText("Move Room").focus());
    await user.keyboard("{ArrowUp}");
    expect(headerTexts()).toEqual(["Room", "Name", "MAC"]);

    reload();
    expect(headerTexts()).toEqual(["Room", "Name"]);
    expect(columnTexts("name")).toEqual(["Lamp", "Fan"]);
    expect(screen.getByRole("searchbox")).toHaveValue("hall");
    expect(gridRow("b").style.blockSize).toBe("36px");
    expect(localJson.read("RDG-gridData-devices")).not.toHaveProperty("filter");
    expect(sessionJson.read("RDG-gridFilter-site")).toMatchObject({ filterModel: { quickFilterValues: ["hall"] } });
  });

  it("sorts by the link's wish before the stored sort", async () => {
    localJson.write("RDG-gridData-devices", { sorting: { sortModel: [{ field: "name", sort: "asc" }] } });
    const { goTo } = renderInApp(<Devices />, { path: "/away" });
    await goTo("/", { rdgSortOverride: "clients:desc" });
    expect(columnTexts("name")).toEqual(["Lamp", "Fan", "Pump"]);
  });

  it("survives what an older version stored", () => {
    localJson.write("RDG-gridData-devices", {
      columns: { orderedFields: ["gone", "clients", "name"] },
      sorting: { sortModel: [{ field: "gone", sort: "asc" }] },
      pinnedColumns: { left: ["gone"], right: 3 },
    });
    localJson.write("RDG-gridDensity-devices", "huge");
    localJson.write("RDG-gridColumnSettings-site", { name: 222, room: "wide" });
    sessionJson.write("RDG-gridFilter-site", { filterModel: { items: [null, { field: "gone", value: 1 }] } });
    renderInApp(<Devices />);
    expect(columnTexts("name")).toEqual(["Pump", "Lamp", "Fan"]);
    expect(screen.getByRole("grid").style.gridTemplateColumns).toBe("100px 100px 222px");
  });

  it("does not keep a column hidden that only the last device lacked", () => {
    const { unmount } = renderInApp(<Devices columns={columns.map((column) => ({ ...column, hide: column.field !== "name" }))} />);
    unmount();
    renderInApp(<Devices />);
    expect(headerTexts()).toEqual(["Name", "Room", "Clients"]);
  });

  it("returns to the place where the user left", async () => {
    controlTime();
    const { goTo } = renderInApp(<Devices />);
    await passTime(1);
    fireEvent.scroll(screen.getByRole("grid"), { target: { scrollTop: 40 } });
    await goTo("/away");
    await goTo("/");
    await passTime(1);
    expect(screen.getByRole("grid").scrollTop).toBe(40);
  });
});

function WithBulkActions({ onClickApply }: { onClickApply(id: string): void }) {
  const [selection, setSelection] = useState<(string | number)[]>([]);
  const options = [{ id: "reboot", label: "Reboot", disabled: selection.includes("a") }];
  const slotProps = { toolbar: { bulkActionsProps: { options, onClickApply } } };
  return <Devices checkboxSelection rowSelectionModel={selection} onRowSelectionModelChange={setSelection} slotProps={slotProps} />;
}

function Loaded() {
  const [loading, setLoading] = useState(true);
  return <Devices loading={loading} actionsRight={<input type="button" value="Toggle" onClick={() => setLoading(!loading)} />} />;
}

describe("the table", () => {
  it("shows and hides all togglable columns whatever is searched, and resets to the screen's own", async () => {
    const { user } = renderInApp(<Devices initialState={{ columns: { columnVisibilityModel: { room: false } } }} />);
    await user.click(screen.getByText("Customize"));
    await user.keyboard("NAM");
    expect(screen.queryByLabelText("Clients")).toBeNull();
    await user.click(screen.getByText("Show/Hide All"));
    expect(headerTexts()).toEqual([]);
    await user.click(screen.getByText("Reset"));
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
    expect(lines()).toEqual(["Healthy", "Lamp", "Fan", "Critical", "Pump"]);

    await user.click(screen.getByLabelText("Select Healthy"));
    expect(screen.getByLabelText("Select Healthy")).toBePartiallyChecked();
    expect(gridRow("c")).toHaveAttribute("aria-selected", "true");
    await user.click(screen.getByLabelText("Select Healthy"));
    expect(gridRow("c")).toHaveAttribute("aria-selected", "false");

    await user.click(screen.getAllByLabelText("Collapse Button")[0]);
    expect(lines()).toEqual(["Healthy", "Critical", "Pump"]);
    reload();
    expect(lines()).toHaveLength(5);
    await user.click(screen.getByTestId("CancelIcon"));
    expect(lines()).toEqual(["Pump", "Lamp", "Fan"]);
  });

  it("follows a health filter that another screen stored, until its chip is deleted", async () => {
    const { user } = renderInApp(<Devices />);
    act(() => sessionJson.write("RDG-gridFilter-site", { filterModel: { items: [{ field: "status", value: "critical" }] } }));
    expect(columnTexts("name")).toEqual(["Pump"]);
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
    await user.click(within(gridRow("a")).getByLabelText("Select row"));
    expect(screen.getByText("Apply")).toBeDisabled();
  });

  it("downloads the filtered rows under the grid's id and the time", async () => {
    controlTime();
    const makeUrl = vi.spyOn(URL, "createObjectURL").mockReturnValue("blob:csv");
    const click = vi.spyOn(HTMLAnchorElement.prototype, "click").mockImplementation(() => {});
    const { user } = renderInApp(<Devices filterModel={{ items: [{ field: "room", value: "Cellar" }] }} />);
    vi.setSystemTime(new Date(2024, 2, 5, 14, 7, 9));
    await user.click(screen.getByText("Download CSV"));
    expect(click.mock.contexts[0]).toHaveAttribute("download", "devices_2024-Mar-05_14-07-09.csv");
    expect((await (makeUrl.mock.calls[0][0] as Blob).text()).trimStart()).toBe("Name,Room,Clients\r\nPump,Cellar,0");
  });

  it("takes the content away for the first load only", async () => {
    const { user } = renderInApp(<Loaded />);
    expect(screen.queryByRole("grid")).toBeNull();
    await user.dblClick(screen.getByText("Toggle"));
    expect(screen.getByRole("progressbar")).toBeVisible();
    expect(columnTexts("name")).toHaveLength(3);
  });
});

describe("cards", () => {
  it("are a phone's first view, stay when the window widens, and hand search and sort to the table", async () => {
    const { user, reload } = renderInApp(<Devices showMobileSorting />, { phone: true });
    expect(cardIds()).toEqual(["a", "b", "c"]);
    await user.click(screen.getByLabelText("desc"));
    await user.type(screen.getByRole("searchbox"), "mp");
    expect(cardIds()).toEqual(["a", "b"]);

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
        getActions: ({ id }) => (id === "b" ? [{ label: "Reboot", showInMenu: true, onClick: reboot }] : []),
      },
    ];
    const { user } = renderInApp(<Devices columns={[...columns, ...more]} />, { phone: true });
    expect(within(gridRow("a")).getByLabelText("Show more")).toBeDisabled();
    expect(within(gridRow("a")).getByLabelText("More")).toBeDisabled();

    const lamp = within(gridRow("b"));
    await user.click(lamp.getByLabelText("Show more"));
    expect(lamp.getByText("Clients:")).toBeVisible();
    expect(lamp.getByText("Note:")).not.toBeVisible();
    await user.click(lamp.getByLabelText("More"));
    await user.click(screen.getByText("Reboot"));
    expect(reboot).toHaveBeenCalledOnce();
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
    expect(onSelect.mock.calls).toEqual([[["c"], { reason: "rowSelectionChange" }]]);
  });

  it("are filtered by the popover, whose radios replace each other", async () => {
    const options = ["Cellar", "Hall"].map((value) => ({ label: `In ${value}`, value }));
    const { user } = renderInApp(<Devices showFilterBy simpleFilterConfig={{ field: "room", options }} />, { phone: true });
    await user.click(screen.getByLabelText("Filter table data"));
    await user.click(screen.getByLabelText("In Cellar"));
    await user.click(screen.getByLabelText("In Hall"));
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

it.each([true, false])("tells a failed load from no rows (phone: %s)", async (phone) => {
  const onBtnClick = vi.fn();
  const noRowsOverlay = { text: "Failed to load", btnText: "Reload", onBtnClick };
  const { user } = renderInApp(<Devices rows={[]} slotProps={{ noRowsOverlay }} />, { phone });
  expect(screen.queryByText("Looks like there's nothing here.")).toBeNull();
  await user.click(screen.getByText("Reload"));
  expect(onBtnClick).toHaveBeenCalledOnce();
});

function Tile() {
  const { isFullCard, handleToggleExpand } = useResponsiveGridCard();
  return <input type="button" value={isFullCard ? "Full" : "Short"} onClick={handleToggleExpand} />;
}

it("spreads one tile at a time on a phone, until a tap outside", async () => {
  const tiles = [0, 1].map((index) => (
    <ResponsiveGridCard key={index} index={index}>
      <Tile />
    </ResponsiveGridCard>
  ));
  const { user } = renderInApp(<ResponsiveGridProvider>{tiles}</ResponsiveGridProvider>, { phone: true });
  const [first, second] = await screen.findAllByRole("button");
  await user.click(first);
  await user.click(second);
  expect(screen.getAllByText("Full")).toEqual([second]);
  await user.click(document.body);
  expect(screen.queryByText("Full")).toBeNull();
});
