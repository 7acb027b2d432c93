/*
 * Drives the device page of a switch against a simulated service: PoE changes, reboots, renaming,
 * identification of devices and failed reads. `openPorts` sets the clock, flags and view, opens
 * the page and returns the actions that the tests share. Tests then hold or refuse a route, act on
 * a row, and check both the screen and the bodies that were sent. Time moves through `passTime`,
 * so delays such as the 3 s before a PoE write are stepped over rather than waited for.
 */
import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { switchPortsOf } from "~service/network/switchPorts";
import { setBrowserZone } from "~test/clock";
import { setFlags } from "~test/flags";
import { gridRow, headerTexts } from "~test/grid";
import { openApp } from "~test/openApp";
import { controlTime, passTime } from "~test/render";
import { changeDevice, service } from "~test/service";

const ON_OFF = "PUT /v1/switch/poeonoff";
const PORT_LIST = "PUT /v1/networking/portconfig";
const POLL_MS = 60_000;

/**
 * Port 2 is found as "LAN-1/0/2", the id that `toPortRows` builds from the network type and
 * interface. A module's port has another address and needs `gridRow` itself.
 */
const row = (port: number) => within(gridRow(`LAN-1/0/${port}`));

/** Cards by default: in tests a table draws only its first columns. */
async function openPorts(deviceId: string, { asTable = false, phone = false, uiAutoTriggerBulkAction = true } = {}) {
  // Comes before the app is opened, so that timers started by the page run on the controlled
  // clock.
  controlTime();
  setFlags({ uiAutoTriggerBulkAction });
  // The flag and the stored view are also set beforehand, as the page is opened only once.
  localStorage.setItem("RDG-cardView-PortControlsTable", String(!asTable));
  const { user } = openApp(`/customers/harbour/pier-7/device/${deviceId}/details`, { phone });
  await screen.findByText("Gate intercom");

  async function choose(port: number, action: string) {
    await user.click(row(port).getByLabelText("More"));
    // A row's actions open as a menu in the table and as a dialog on cards.
    await user.click(within(screen.getByRole(asTable ? "menu" : "dialog")).getByText(action));
    // Half a second is well short of the 3 s before a PoE write, so the change is still waiting
    // when this returns.
    await passTime(500);
  }
  async function bulk(action: string) {
    await user.click(screen.getByLabelText("Bulk Actions"));
    await user.click(within(screen.getByRole("listbox")).getByText(action));
    await passTime(500);
  }
  const select = (port: number) => user.click(row(port).getByLabelText("Select row"));
  return { user, choose, bulk, select };
}

it("turns a port's PoE off after 3 s, and on again", async () => {
  const { choose } = await openPorts("switch-1");
  await row(2).findByText("12.1W");
  // While the answer is held, the row can be seen in its working state.
  const release = service.hold(ON_OFF);
  const chosenAt = Date.now();
  await choose(2, "Disable PoE");
  expect(row(2).getByLabelText("Working")).toBeInTheDocument();
  // A change waiting on port 2 also blocks the reboot of port 1.
  expect(row(1).getByTestId("reboot-port-action")).toBeDisabled();
  await waitFor(() => expect(service.bodies(ON_OFF)).toHaveLength(1));
  expect(Date.now() - chosenAt).toBeGreaterThanOrEqual(3000);

  release();
  await screen.findByText("Ports updated successfully");
  await row(2).findByText("Disabled");
  // The first delayed reads come 10 s after the write. Until then the port still shows its old
  // link speed.
  await passTime(10_000);
  await waitFor(() => expect(row(2).queryByText("1G FULL")).toBeNull());
  await choose(2, "Enable PoE");
  // 3 s until the write is sent and 10 s until the port and its draw are read again.
  await passTime(13_000);
  await row(2).findByText("12.1W");
  expect(row(2).getByText("1G FULL")).toBeInTheDocument();
  expect(service.bodies(ON_OFF)).toEqual([false, true].map((enable) => ({ deviceId: "switch-1", ports: [{ id: 2, enable }] })));
});

it("takes back what the switch refuses", async () => {
  const { user, choose } = await openPorts("switch-1");
  service.refuse(ON_OFF);
  // With the read refused as well, "Enabled" can only return by undoing the patch, not through a
  // fresh answer.
  service.refuse("GET /v1/switch/poesettings");
  await choose(2, "Disable PoE");
  await passTime(3000);
  await screen.findByText(/attempting to update ports\./);
  await row(2).findByText("Enabled");

  service.refuse("POST /v1/networking/cycleportpower");
  await user.click(row(2).getByTestId("reboot-port-action"));
  await screen.findByText(/attempting to reboot ports\./);
  // The reading is still refused, so the draw is back because the patch was undone.
  expect(row(2).getByText("12.1W")).toBeInTheDocument();
});

it("shows no draw on a port that is rebooted, until the next poll", async () => {
  const { user } = await openPorts("switch-1");
  await user.click(row(2).getByTestId("reboot-port-action"));
  await screen.findByText("Ports rebooted successfully");
  expect(row(2).queryByText("12.1W")).toBeNull();
  // A full poll interval replaces the patched 0 with what the switch reports.
  await passTime(POLL_MS);
  await row(2).findByText("12.1W");
});

it("has the reboot chosen for selected ports, and cuts the power once at a double click", async () => {
  const { user, select } = await openPorts("switch-1", { asTable: true, uiAutoTriggerBulkAction: false });
  const release = service.hold("POST /v1/networking/cycleportpower");
  await select(1);
  await select(2);
  // No action is picked first, so this also shows that the reboot is preselected. The held answer
  // keeps the first request open while the second click lands.
  await user.dblClick(screen.getByText("Apply"));
  release();
  await screen.findByText("Ports rebooted successfully");
  expect(service.bodies("POST /v1/networking/cycleportpower")).toEqual([{ deviceId: "switch-1", ports: [1, 2] }]);
});

it("changes the PoE of selected ports, and leaves out a module's, which has none", async () => {
  const module = { name: "Module port 2", interface: "1/1/2", isModule: true, isUp: true, actualSpeed: "10G FULL", seen: [] };
  // Added before the page opens, so the module's port is in the first list that is read.
  switchPortsOf(service.world, "switch-1").push(module);
  const { user, select, bulk } = await openPorts("switch-1", { asTable: true });
  await select(1);
  await user.click(within(gridRow("LAN-1/1/2")).getByLabelText("Select row"));
  await bulk("Disable PoE");
  await screen.findByText("Ports updated successfully");
  // Both rows were selected, but only port 1 is in the body.
  expect(service.bodies(ON_OFF)).toEqual([{ deviceId: "switch-1", ports: [{ id: 1, enable: false }] }]);
});

it("does not undo a PoE change with the second tap of a double tap", async () => {
  const { user, select } = await openPorts("switch-1", { asTable: true, phone: true });
  const release = service.hold(ON_OFF);
  await select(1);
  await user.click(screen.getByLabelText("Disable PoE"));
  // The button turns to the opposite action at once, so a second tap would switch the port on
  // again if it were not disabled until the answer.
  expect(screen.getByLabelText("Enable PoE")).toBeDisabled();
  release();
  await waitFor(() => expect(screen.getByLabelText("Enable PoE")).toBeEnabled());
});

it("does not let a poll undo a change that is on its way", async () => {
  const { select, bulk } = await openPorts("switch-1", { asTable: true });
  const release = service.hold(ON_OFF);
  await select(1);
  await bulk("Disable PoE");
  // The poll falls while the write is held, when the service still reports port 1 as on.
  await passTime(POLL_MS);

  // Port 1 counts as off, and a mixed selection is offered the way on.
  await select(2);
  await bulk("Enable PoE");
  release();
  // Index 1 is the second write, and it has to enable both ports, not just the one selected last.
  await waitFor(() => expect(service.bodies(ON_OFF)[1]).toMatchObject({ ports: [1, 2].map((id) => ({ id, enable: true })) }));
});

it("renames a port, and names it after its device, keeping the names that a colleague gives meanwhile", async () => {
  const { user, choose } = await openPorts("switch-1");
  const ports = switchPortsOf(service.world, "switch-1");
  await choose(5, "Rename Port");
  fireEvent.change(screen.getByLabelText("Port Name"), { target: { value: "Gate" } });
  // Index 5 is port 6. The name changes after the dialog was opened, and since the write carries
  // the whole list, sending the list as first read would wipe out "Spare".
  ports[5].name = "Spare";
  await user.click(screen.getByText("Apply"));
  await screen.findByText("Port was successfully renamed to Gate");
  await row(5).findByText("Gate");
  await waitFor(() => expect(screen.queryByText("Apply")).toBeNull());

  ports[6].name = "Guest";
  await choose(5, "Sync Device to Port Name");
  // Found twice: once as the attached device and once as the port's name.
  await waitFor(() => expect(row(5).getAllByText("Gate intercom")).toHaveLength(2));
  const names = ["Port 1", "Port 2", "Port 3", "Port 4", "Gate intercom", "Spare", "Guest", "Port 8", "SFP 1", "SFP 2"];
  // The second write must carry both of the colleague's names, "Spare" and "Guest", next to the
  // new name of port 5.
  expect(service.bodies(PORT_LIST)[1]).toMatchObject({ lanPorts: names.map((name) => ({ name })) });
});

it("keeps a new name in the write that follows at once, and shows no refused one", async () => {
  const { choose } = await openPorts("switch-1");
  const release = service.hold(PORT_LIST);
  await choose(5, "Sync Device to Port Name");
  // Starts while the first write is unanswered, so the service cannot yet supply the new name of
  // port 5.
  await choose(1, "Sync Device to Port Name");
  release();
  await waitFor(() => expect(service.bodies(PORT_LIST)).toHaveLength(2));
  // Key 4 is port 5, counted from zero.
  expect(service.bodies(PORT_LIST)[1]).toMatchObject({ lanPorts: { 4: { name: "Gate intercom" } } });

  service.refuse(PORT_LIST);
  await choose(4, "Sync Device to Port Name");
  await screen.findByText("Unable to sync port labels. Please try again.");
  expect(row(4).getByText("Port 4")).toBeInTheDocument();
});

// Each case refuses one read and names a text that can be shown only once that read succeeds.
it.each([
  { deviceId: "switch-1", read: "GET /v2/networking/portconfig", text: "The ports could not be read.", lacking: "Downlink Port Controls" },
  { deviceId: "switch-1", read: "GET /v1/switch/poesettings", text: "The PoE settings could not be read.", lacking: "PoE:" },
  { deviceId: "core-switch-1", read: "GET /v1/switch/acl", text: "The Castline ports could not be read.", lacking: "Castline:" },
])("says $text and asks again", async ({ deviceId, read, text, lacking }) => {
  const mend = service.refuse(read);
  localStorage.setItem("RDG-cardView-PortControlsTable", "true");
  const { user } = openApp(`/customers/harbour/pier-7/device/${deviceId}/details`);
  await screen.findByText(text);
  // Waits until nothing is loading, or the missing text might merely be late.
  await waitFor(() => expect(screen.queryAllByRole("progressbar")).toEqual([]));
  expect(screen.queryAllByText(lacking)).toEqual([]);

  mend();
  // The page is not reopened: the reload button alone has to bring the missing part back.
  await user.click(screen.getByText("Reload"));
  await screen.findAllByText(lacking);
});

it("identifies the device on a port, until a rescan forgets it", async () => {
  changeDevice("switch-1", { portIdEnabled: false });
  const { user, choose } = await openPorts("switch-1");
  await user.click(row(4).getByTestId("identify-port-button"));
  await user.click(screen.getByLabelText("Selected Device"));
  await user.click(screen.getByText("Till (02:7C:10:44:0A:02)"));
  await user.click(screen.getByTestId("identify-port-apply"));
  await row(4).findByText("Till");

  await choose(4, "Identify Port");
  await user.click(screen.getByLabelText("This is an unmanaged device"));
  fireEvent.change(screen.getByLabelText("Device Name"), { target: { value: "-desk" } });
  // "-desk" is turned down while typing, whereas "Desk switch" with its space is accepted.
  await screen.findByText("Some characters are not allowed");
  fireEvent.change(screen.getByLabelText("Device Name"), { target: { value: "Desk switch" } });
  await waitFor(() => expect(screen.getByTestId("identify-port-apply")).toBeEnabled());
  await user.click(screen.getByTestId("identify-port-apply"));
  await row(4).findByText("Desk switch");

  await choose(4, "Rescan Connections");
  // The button is offered again because the port no longer has a device.
  await row(4).findByTestId("identify-port-button");
});

it.each([
  { action: "Rename Port", field: "Port Name", route: "PUT /v1/networking/portconfig" },
  { action: "Identify Port", field: "Device Name", route: "POST /v1/networking/assignport" },
])("$action keeps the typed name through a refusal", async ({ action, field, route }) => {
  changeDevice("switch-1", { portIdEnabled: false });
  const { user, choose } = await openPorts("switch-1");
  await choose(4, action);
  // Identifying needs this box ticked before the name field appears. The rename dialog has no such
  // box, so the loop does nothing there.
  for (const box of screen.queryAllByLabelText("This is an unmanaged device")) await user.click(box);
  fireEvent.change(await screen.findByLabelText(field), { target: { value: "Desk switch" } });
  async function apply() {
    await waitFor(() => expect(screen.getByText("Apply")).toBeEnabled());
    await user.click(screen.getByText("Apply"));
  }

  const recover = service.refuse(route);
  await apply();
  await screen.findByText(/^Unable to (rename|assign)/);
  recover();
  // Nothing is typed again, so success here proves that the dialog kept the name.
  await apply();
  await row(4).findByText("Desk switch");
});

it("shows modules, AV profiles and Castline, and nothing of PoE, on a switch without it", async () => {
  // The "Last Saved" time below is shown in the browser's zone, so the zone has to be fixed.
  setBrowserZone("Asia/Tokyo");
  await openPorts("core-switch-1");
  expect(headerTexts()).toEqual(["No.", "Name", "Status"]);
  expect(screen.getByText("10G Full")).toBeInTheDocument();
  expect(row(9).getByText("Dante")).toBeInTheDocument();
  // This switch has no PoE, so "Enabled" can only speak of Castline.
  expect(row(13).getByText("Enabled")).toBeInTheDocument();
  expect(row(1).queryByText("PoE:")).toBeNull();
  await screen.findByText("Last Saved 03/07/2025 11:05 AM");
  // The first version of the port configuration must not be requested at all when the second is in
  // use.
  expect(service.requests("GET /v1/networking/portconfig")).toEqual([]);
});
