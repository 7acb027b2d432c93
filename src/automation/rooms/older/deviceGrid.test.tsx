/*
 * Tests the older device grid through the rendered app: filters, grouping, stored state, bulk
 * actions and notifications. Most tests open the page of unassigned devices with openGrid and act
 * through the helpers it returns, then check the screen or the requests that the fake service
 * recorded. Small wrapper components cover the header bar and the card toolbar, and one table of
 * cases calls startingState directly.
 */
import { cleanup, screen, waitFor, within } from "@testing-library/react";
import { beforeEach, expect, it } from "vitest";
import { useDeviceSelection } from "~/devices/list/useDeviceSelection";
import { useLocationDevices } from "~/services/devices/useLocationDevices";
import { DataGrid } from "~/ui/grid/DataGrid";
import { findDialog, selectedIds } from "~test/deviceList";
import { setFlags } from "~test/flags";
import { columnTexts, gridRow, headerTexts } from "~test/grid";
import { openRoom } from "~test/rooms";
import { changeDevice, service } from "~test/service";
import { openWorkspace } from "~test/workspace";
import { GroupedDeviceGrid } from "./GroupedDeviceGrid";
import { GroupedDeviceGridToolbar } from "./GroupedDeviceGridToolbar";
import { startingState } from "./gridSetup";

/**
 * The key under which the fake service refuses this request and looks up its recorded bodies.
 */
const NOTIFY = "PUT /v2/devices/notifications";

// With both flags off, the pages show the older grid that these tests are about.
beforeEach(() => setFlags({ dataGridUpdate: false, uiRoomsNewDeviceList: false }));

async function openGrid(options: Parameters<typeof openWorkspace>[1] = {}) {
  const { user } = openWorkspace("/customers/harbour/boathouse/room-management/unassigned", options);
  // The devices load asynchronously, so the helpers are handed out only after a known row is
  // there.
  await waitFor(() => gridRow("offline-switch"));
  return {
    user,
    click: (name: string) => user.click(screen.getByRole("button", { name })),
    async select(...ids: string[]) {
      // Clicks one after another, since each click must settle before the next. A click toggles,
      // so an id given twice would end up unticked.
      for (const id of ids) await user.click(within(gridRow(id)).getByLabelText("Select row"));
    },
    // Takes a pattern because MUI names a labelled select by its label and its current value
    // together.
    async pick(select: RegExp, option: string) {
      await user.click(screen.getByRole("combobox", { name: select }));
      await user.click(screen.getByRole("option", { name: option }));
    },
  };
}

it("warns of a primary controller without registration", async () => {
  await openRoom("studio", "live-room");
  expect(screen.getByText("Primary Controller Not Registered")).toBeVisible();
  expect(within(gridRow("studio-main")).getByText("Primary")).toBeVisible();
});

// The first half sets the state, the second mounts the page anew and checks what came back from
// storage.
it("filters by health and groups by room, also after a reload; the search is forgotten", async () => {
  const before = await openGrid();
  await before.click("Filters");
  await before.pick(/Filter By/, "Critical");
  await before.pick(/View By/, "Room");
  await before.click("Apply");
  await before.select("offline-switch");
  await before.user.type(screen.getByRole("searchbox"), "dock");
  // The device was ticked before the search, so an empty list shows that typing words clears the
  // selection.
  await waitFor(() => expect(selectedIds()).toEqual([]));
  // Unmounts the page but leaves local storage in place, which is how the test stands in for a
  // reload.
  cleanup();

  const { click, user } = await openGrid();
  expect(screen.getByRole("searchbox")).toHaveValue("");
  expect(screen.getByText("Critical Devices")).toBeVisible();
  expect(screen.getByLabelText("Open Unassigned")).toBeVisible();
  // One device passes the restored Critical filter; the count rises to five once its chip is
  // removed further down.
  expect(columnTexts("lanAddress")).toHaveLength(1);

  await click("Table Configuration");
  expect(screen.queryByRole("checkbox", { name: "Device Name" })).toBeNull();
  await click("Reset");
  // Reset while grouped hides the room column, yet one heading reading "Device Name" remains.
  expect(headerTexts().filter((text) => text === "Device Name" || text === "Room")).toEqual(["Device Name"]);

  // MUI chips answer the Delete key as well as a click on their icon. This removes the health
  // filter but leaves the grouping, which "Clear All" then ends.
  screen.getByRole("button", { name: "Critical Devices" }).focus();
  await user.keyboard("{Delete}");
  expect(columnTexts("lanAddress")).toHaveLength(5);
  await click("Clear All");
  expect(columnTexts("name")).toContainEqual(expect.stringContaining("Dock switch"));
});

// A health filter has to bring back the status column that the stored state hides. The last case
// sets no filter: "update:asc" sorts the update column by "desc" and makes that column visible
// instead.
it.each([
  { request: { sortValue: "notify:desc", monitored: true, degraded: true }, health: ["2"], status: true },
  { request: { sortValue: "notify:asc", monitored: true, degraded: true }, health: ["0"], status: true },
  { request: { sortValue: "notify:asc", degraded: true }, health: ["1"], status: true },
  { request: { sortValue: "update:asc" }, health: undefined, status: false, sortModel: [{ field: "update", sort: "desc" }] },
])("starts as $request asks", ({ request, health, status, sortModel }) => {
  const state = startingState({ columns: { columnVisibilityModel: { status: false, update: false } } }, request, false);
  expect(state.filter?.filterModel?.items?.map(({ value }) => value)).toEqual(health);
  // The update column is expected to show exactly when the request sorts by it, hence the test on
  // sortModel.
  expect(state.columns?.columnVisibilityModel).toEqual({ status, update: Boolean(sortModel) });
  expect(state.sorting?.sortModel).toEqual(sortModel);
});

// The printer has no name. Alone it leads to no request at all; together with a named switch, the
// message counts one unspecified device and the request carries just the switch.
it("leaves unnamed devices out when it enables notifications", async () => {
  // Changed before the page opens, so that the list loads with this value.
  changeDevice("offline-switch", { hasNotificationsEnabled: false });
  const { click, select } = await openGrid();
  await select("muted-printer");
  await click("Enable Notifications");
  await click("Continue");
  // No request was recorded, although the dialog was confirmed.
  expect(service.bodies(NOTIFY)).toEqual([]);

  await select("offline-switch");
  await click("Enable Notifications");
  expect(screen.getByText(/on 1 unspecified device\. .* rename the gadget\.$/)).toBeVisible();
  await click("Continue");
  await screen.findByText("Notification status updated.");
  expect(service.bodies(NOTIFY)).toEqual([{ ids: ["offline-switch"], enable: true }]);
});

// Disabling differs from enabling: the unnamed printer's id is sent. The service records the
// refused request too, so its body can be checked next to the error message.
it("asks before it disables notifications, for an unnamed device too; a failure keeps the selection", async () => {
  changeDevice("muted-printer", { hasNotificationsEnabled: true });
  service.refuse(NOTIFY);
  const { click, select } = await openGrid();
  await select("muted-printer");
  await click("Disable Notifications");
  expect(screen.getByText("Are you sure you want to disable notifications for this device?")).toBeVisible();
  await click("Confirm");
  await screen.findByText("Something went wrong.");
  expect(service.bodies(NOTIFY)).toEqual([{ ids: ["muted-printer"], enable: false }]);
  // The device stays ticked after the failure, so the action can be tried again without selecting
  // anew.
  expect(selectedIds()).toEqual(["muted-printer"]);
});

/**
 * The room pane does not set showHeader, so the header bar needs a page of its own. Nothing is
 * rendered until the devices have arrived.
 */
function GridWithHeader() {
  const { data, isLoading } = useLocationDevices("boathouse");
  return data && <GroupedDeviceGrid showHeader gridName="Boathouse" rows={data} loading={isLoading} />;
}

// Two devices are ticked, then the filter hides the printer. The dialog must name the Dock switch
// alone, although the printer was ticked as well.
it("deletes only what the filter shows, and empties the selection when the header is unticked", async () => {
  const { user, click, pick, select } = await openGrid();
  await select("offline-switch", "muted-printer");
  await click("Filters");
  await pick(/Filter By/, "Critical");
  await click("Apply");
  await click("Delete Devices");
  const dialog = within(screen.getByRole("dialog"));
  expect(dialog.getByText("Dock switch")).toBeVisible();
  expect(dialog.queryByText(/printer|Unspecified/)).toBeNull();
  await user.click(dialog.getByText("Cancel"));
  // The first column heading holds the checkbox for all rows. It is ticked at this point, because
  // the one visible row is selected, so the click unticks it.
  await user.click(within(screen.getAllByRole("columnheader")[0]).getByRole("checkbox"));
  await click("Clear All");
  // Checked after the filter is gone, since the hidden printer would show up here if it had stayed
  // selected.
  expect(selectedIds()).toEqual([]);
});

/**
 * A grid without rows or columns is enough, as the toolbar takes the rest from slotProps. The
 * grouping handler does nothing because cards offer no grouping.
 */
function CardToolbar() {
  const selection = useDeviceSelection([]);
  const slotProps = { toolbar: { selection, groupBy: "Default", handleRowGrouping() {}, isCardView: true } };
  return <DataGrid label="Devices" rows={[]} columns={[]} slots={{ toolbar: GroupedDeviceGridToolbar }} slotProps={slotProps} />;
}

it("offers only the search and the health filter above cards", async () => {
  const { user } = openWorkspace("/customers/harbour/boathouse/room-management", { page: <CardToolbar /> });
  await user.click(await screen.findByLabelText("Filters"));
  expect(screen.getByText("Filter By")).toBeInTheDocument();
  // One pattern covers both the grouping select and the download button, neither of which belongs
  // above cards.
  expect(screen.queryByText(/View By|Download CSV/)).toBeNull();
});

// Picking from the header's select must open the same kind of dialog as the toolbar buttons,
// filled with the ticked device.
it("opens a bulk dialog from its header", async () => {
  const { select, pick } = await openGrid({ page: <GridWithHeader /> });
  await select("offline-switch");
  await pick(/Bulk Actions/, "Move to Room");
  expect((await findDialog("Move to Room")).getByText("Dock switch")).toBeVisible();
});
