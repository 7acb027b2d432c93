/*
 * Opens device pages against a test service and works the protocol tabs as a user would: buttons,
 * apps, outlets, ports, snapshots, properties, SNMP settings and charts. The checks look both at
 * what the page shows and at the exact requests the service received. The service can refuse, hold
 * or replace an answer, and `changeDevice` plays the part of a colleague or agent. Tests that
 * depend on polling or expiry take control of the clock first.
 */
import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { carryOut } from "~service/agent/protocolData";
import type { Device } from "~service/world";
import { openDevicePage, PIER_DEVICES } from "~test/devicePage";
import { setFlags } from "~test/flags";
import { controlTime, passTime } from "~test/render";
import { changeDevice, service } from "~test/service";
import { openWorkspace } from "~test/workspace";
import { protocolDescriptors } from "./protocolData";

const PERFORM = "POST /v1/hub/performaction";
const PERSIST = "PUT /v1/hub/persistdata";

/**
 * Limits the queries that follow to one labelled group or form, since texts such as "Launch"
 * appear on several cards.
 */
const card = async (name: string) => within(await screen.findByLabelText(name, { selector: "[role=group], form" }));
/**
 * Matching an array also compares its length, so an extra or repeated action fails here too. The
 * other fields of each request are not looked at.
 */
const expectActions = (...actions: unknown[]) =>
  waitFor(() => expect(service.bodies(PERFORM)).toMatchObject(actions.map((action) => ({ action }))));

// Four records become three descriptors: the text ends the first run of buttons, so the last
// button begins a new group.
it("groups each run of buttons, in any letter case", () => {
  const data = ["BUTTON", "Button", "TEXT", "button"].map((component) => ({ component }));
  expect(protocolDescriptors(data, "IP")).toMatchObject([
    { type: "ButtonGroup", protocol: "IP", content: [{ type: "Button" }, { type: "Button" }] },
    { type: "TEXT" },
    { type: "ButtonGroup", content: [{ type: "Button", protocol: "IP" }] },
  ]);
});

// Guards against 0 being taken for a missing action. The full comparison also shows that one click
// sends one request, addressed to the hub with the device as its target.
it.each([true, false])("sends a button's action 0 and tells of a refusal (newer look: %s)", async (newDeviceDetails) => {
  setFlags({ newDeviceDetails });
  service.refuse(PERFORM);
  const { user } = await openDevicePage("foreign-streamer-1/IP");
  await user.click(await screen.findByText("Standby"));
  await screen.findByText(/attempting to Standby\./);
  expect(service.bodies(PERFORM)).toEqual([{ action: 0, protocol: "IP", hubDeviceId: "hub-1", targetDeviceId: "foreign-streamer-1" }]);
});

it.each([true, false])("marks only the launched app as active (newer look: %s)", async (newDeviceDetails) => {
  setFlags({ newDeviceDetails });
  const { user } = await openDevicePage("foreign-streamer-1/IP");
  await user.click((await card("Radio")).getByText("Launch"));
  await (await card("Radio")).findByText("Active");
  // The other app must still offer its launch button.
  expect((await card("Films")).getByText("Launch")).toBeVisible();
});

it("switches an output by the input's position", async () => {
  const { user } = await openDevicePage("foreign-matrix-1/IP");
  await user.click(await screen.findByLabelText("Input of output 2"));
  await user.click(screen.getByRole("option", { name: "Console" }));
  await screen.findByText("Terrace changed to Console.");
  // The choice was made by the names Terrace and Console, but the action carries only numbers.
  await expectActions("route:2,2");
});

// The two looks word the confirming button differently but must send the same action.
it.each([
  { newDeviceDetails: true, confirm: "Turn Off" },
  { newDeviceDetails: false, confirm: "Confirm" },
])("asks before an outlet goes off: $confirm", async ({ newDeviceDetails, confirm }) => {
  setFlags({ newDeviceDetails });
  const { user } = await openDevicePage("foreign-strip-1/SNMP");
  await user.click((await card("1 Modem")).getByLabelText("Modem"));
  await user.click(await screen.findByText(confirm));
  await expectActions("off:1");
  // The switch follows once the outlet is really off.
  await waitFor(() => expect(screen.getByLabelText("Modem")).not.toBeChecked());
});

// Unlike switching an outlet off, this sends its action without a question in between. The failure
// message must name the port, because a switch has several.
it("turns PoE on at once, and names the port when that fails", async () => {
  service.refuse(PERFORM);
  const { user } = await openDevicePage("foreign-switch-1/SNMP");
  const port = await card("Port 2");
  await user.click(port.getByText("Not Connected"));
  expect(port.getByText("Reset")).toBeDisabled();
  await user.click(port.getByLabelText("PoE"));
  await screen.findByText(/attempting to turn PoE on for "Port 2"\./);
  await expectActions("on:2");
});

it("shows PoE as on as soon as the agent has switched it", async () => {
  const { user } = await openDevicePage("foreign-switch-1/SNMP");
  const port = await card("Port 2");
  await user.click(port.getByText("Not Connected"));
  // Holding the next read of the details separates two moments: the agent has the command, but the
  // page can't know the new state yet. Meanwhile the switch is disabled, and it shows as on once
  // the read is released.
  const release = service.hold("GET /v1/devices/details");
  await user.click(port.getByLabelText("PoE"));
  await expectActions("on:2");
  expect(port.getByLabelText("PoE")).toBeDisabled();
  release();
  await waitFor(() => expect(port.getByLabelText("PoE")).toBeChecked());
});

it("follows a colleague who switches an outlet straight back", async () => {
  controlTime();
  const { user } = await openDevicePage("foreign-strip-1/SNMP");
  await user.click((await card("2 Heater")).getByLabelText("Heater"));
  await screen.findByText("Outlet 2 turned on successfully.");
  // Waits until the page's own command has settled, so that the change below is a separate one.
  await waitFor(() => expect(screen.getByLabelText("Heater")).toBeEnabled());
  const order = { action: "off:2", protocol: "SNMP", hubDeviceId: "hub-1", targetDeviceId: "foreign-strip-1" };
  // Carries the order out directly in the service's world, so the page can learn of it only by
  // reading the device again.
  carryOut(service.world.devices.get(order.targetDeviceId) as Device, order);
  await passTime(15_000);
  await waitFor(() => expect(screen.getByLabelText("Heater")).not.toBeChecked());
});

// No request may go out before the click. The read is addressed to the hub, so `deviceId` is
// "hub-1" and not the camera.
it("asks the agent for a snapshot only on demand", async () => {
  const READ = "GET /v1/devices/snapshot";
  service.refuse(READ, 400);
  const { user } = await openWorkspace(`${PIER_DEVICES}/foreign-camera-1/ONVIF`);
  const button = await screen.findByText("View Snapshot");
  expect(service.requests(READ)).toEqual([]);
  await user.click(button);
  await screen.findByText("Snapshot failed to load");
  expect(service.requests(READ)[0].query).toMatchObject({ deviceId: "hub-1", protocol: "ONVIF", internalPath: "/still.jpg" });
});

// The first save is refused, and "k" must still be in its field for the second. In between a
// colleague changes Username to "root"; sending the "admin" that the form was loaded with would
// undo that.
it("keeps typed properties through a failed save, and sends the others as the agent has them by then", async () => {
  const persistData = [
    { protocol: "HTTP", property: "Username", value: "admin" },
    { protocol: "HTTP", property: "api.key", value: "" },
  ];
  changeDevice("discovered-1", { persistData });
  const mend = service.refuse(PERSIST, 400);
  const { user } = await openDevicePage("discovered-1/HTTP");
  await user.type(await screen.findByLabelText("api.key"), "k");
  await user.click(screen.getByText("Set"));
  await screen.findByText("The api.key could not be updated. Please try again.");
  mend();
  const byColleague = { ...persistData[0], value: "root" };
  changeDevice("discovered-1", { persistData: [byColleague, persistData[1]] });
  await user.click(screen.getByText("Set"));
  await screen.findByText("api.key updated.");
  // Index 1 is the second attempt; the refused one was recorded as well.
  expect(service.bodies(PERSIST)[1]).toMatchObject({ persistData: [byColleague, { property: "api.key", value: "k" }] });
});

// The first save turns User "a" into "ab", but the device's record goes on saying "a". The later
// save of Port has to send "ab" along, or it would bring the old value back.
it("does not bring back the old value of a property that the agent has yet to report", async () => {
  const entries = (User: string, Port: string, Path: string) =>
    Object.entries({ User, Port, Path }).map(([property, value]) => ({ protocol: "HTTP", property, value }));
  changeDevice("discovered-1", { persistData: entries("a", "80", "/") });
  // The service answers with success but stores nothing, like an agent that has yet to report the
  // change.
  service.answer(PERSIST, {});
  controlTime();
  const { user, goTo } = await openDevicePage("discovered-1/HTTP");
  await user.type(await screen.findByLabelText("User"), "b{Enter}");
  await screen.findByText("User updated.");

  await goTo(`${PIER_DEVICES}/discovered-1/notes`);
  await goTo(`${PIER_DEVICES}/discovered-1/HTTP`);
  expect(await screen.findByLabelText("User")).toHaveValue("ab");
  // Typing adds to the stored "80", which gives "8080".
  await user.type(screen.getByLabelText("Port"), "80{Enter}");
  await screen.findByText("Port updated.");
  expect(service.bodies(PERSIST)[1]).toMatchObject({ persistData: entries("ab", "8080", "/") });
});

// Two kinds of value must outlast a change of tab: a draft that was never saved, and a saved value
// that the record doesn't show yet. The second is kept only for a time; after another 61 seconds
// without a report, the stored "pier" is back.
it("keeps unsaved SNMP values through a change of tab, and saved ones until the agent reports them", async () => {
  controlTime();
  changeDevice("discovered-1", { persistData: [{ protocol: "SNMP", property: "Community", value: "pier" }] });
  service.answer(PERSIST, {});
  const { user, goTo } = await openDevicePage("discovered-1/SNMP");
  // Leaves the tab and returns, so the field is filled anew and can't simply have kept its text.
  async function reopened() {
    await goTo(`${PIER_DEVICES}/discovered-1/notes`);
    await goTo(`${PIER_DEVICES}/discovered-1/SNMP`);
    return screen.findByLabelText("Community Read");
  }

  await user.type(await screen.findByLabelText("Community Read"), "7");
  await passTime(300);
  expect(await reopened()).toHaveValue("pier7");
  await user.click(screen.getByText("Save"));
  await screen.findByText("SNMP data updated");
  expect(await reopened()).toHaveValue("pier7");
  // This agent never stores them.
  await passTime(61_000);
  expect(await reopened()).toHaveValue("pier");
});

// The stored name "COMMUNITY" goes out as "Community" with its value unchanged. The request also
// holds the value "private" and version "1", though the device has neither stored.
it("saves the stored SNMP community unchanged, with the inferred version", async () => {
  changeDevice("discovered-1", { persistData: [{ protocol: "SNMP", property: "COMMUNITY", value: "pier" }] });
  const { user } = await openDevicePage("discovered-1/SNMP");
  await user.click(await screen.findByText("Save"));
  await screen.findByText("SNMP data updated");
  expect(service.bodies(PERSIST)).toMatchObject([
    { persistData: [{ property: "Community", value: "pier" }, { value: "private" }, { property: "Version", value: "1" }] },
  ]);
});

// The user edits one community while a colleague changes the other. The request must combine the
// two, "pier7" and "harbour", instead of sending back the "quay" that the form was opened with.
// For the version, only its presence is checked.
it("saves an SNMP community beside the one that a colleague has changed", async () => {
  const persistData = (read: string, readWrite: string) => [
    { protocol: "SNMP", property: "Community", value: read },
    { protocol: "SNMP", property: "Communityreadwrite", value: readWrite },
  ];
  changeDevice("discovered-1", { persistData: persistData("pier", "quay") });
  const { user } = await openDevicePage("discovered-1/SNMP");
  await user.type(await screen.findByLabelText("Community Read"), "7");
  changeDevice("discovered-1", { persistData: persistData("pier", "harbour") });
  await user.click(screen.getByText("Save"));
  await screen.findByText("SNMP data updated");
  expect(service.bodies(PERSIST)).toMatchObject([{ persistData: [...persistData("pier7", "harbour"), { property: "Version" }] }]);
});

// Choosing None must both clear the field and disable it, so the stored password doesn't stay
// behind in a field that can no longer be edited.
it("empties the SNMP password when authentication is given up", async () => {
  const stored = { Username: "ops", Authenticationtype: "SHA", Password: "secret" };
  changeDevice("discovered-1", { persistData: Object.entries(stored).map(([property, value]) => ({ protocol: "SNMP", property, value })) });
  const { user } = await openDevicePage("discovered-1/SNMP");
  await user.click(await screen.findByText("SHA"));
  await user.click(screen.getByRole("option", { name: "None" }));
  await waitFor(() => expect(screen.getByLabelText("Password")).toHaveValue(""));
  expect(screen.getByLabelText("Password")).toBeDisabled();
});

it("holds a related device's button during its power cycle", async () => {
  const { user } = await openDevicePage("pdu-1/details");
  // The label occurs more than once on the page, so the first button is kept and the same element
  // is checked after the command.
  const [button] = await screen.findAllByText("POWER CYCLE OUTLET");
  await user.click(button);
  await user.click(screen.getByText("Confirm"));
  await screen.findByText("Power cycle command sent to Voltaro VP-800");
  expect(button).toBeDisabled();
});

// The grant names a foreign host. Without a frame, there is no window that the token could be
// posted to.
it("sends no chart token to a host that is not the configured one", async () => {
  service.answer("POST /v1/devices/foreign-switch-1/charts/embedded", { instanceUrl: "https://elsewhere.invalid", token: "t" });
  await openDevicePage("foreign-switch-1/history");
  await screen.findByText(/host is not set up/);
  expect(document.querySelector("iframe")).toBeNull();
});

it("fills the window with the chart, and asks once for a token that is wanted twice", async () => {
  const GRANT = "POST /v1/devices/foreign-switch-1/charts/embedded";
  const frameWindow = { postMessage: vi.fn() };
  // The test window loads no page into a frame.
  vi.spyOn(HTMLIFrameElement.prototype, "src", "set").mockImplementation(function (this: HTMLIFrameElement) {
    this.srcdoc = "<p></p>";
  });
  // A fixed window object lets the test see the posted messages and name that same object as the
  // source of its own events.
  vi.spyOn(HTMLIFrameElement.prototype, "contentWindow", "get").mockReturnValue(frameWindow as never);
  // The first grant is refused, so the chart appears only after the error and a press on Reload.
  const mend = service.refuse(GRANT, 400);
  const { user } = await openDevicePage("foreign-switch-1/history");
  await screen.findByText(/^error /);
  mend();
  await user.click(screen.getByText("Reload"));
  const chart = (await screen.findByTitle("Device chart")).parentElement as HTMLElement;

  // Places the chart's top edge 200 pixels above the window's bottom. The expected height of 176
  // leaves 24 pixels free below it.
  vi.spyOn(chart, "getBoundingClientRect").mockReturnValue(new DOMRect(0, window.innerHeight - 200));
  fireEvent.resize(window);
  expect(chart).toHaveStyle({ height: "176px" });

  // Earlier grants, the refused one included, are counted first, so the last check sees only what
  // the expiry messages caused.
  const earlier = service.requests(GRANT).length;
  const { origin } = new URL(service.requests(GRANT)[0].url);
  const expired = { source: frameWindow as never, origin, data: { type: "token-expired" } };
  // Both messages are fired without waiting in between, so the second arrives while the first is
  // still being dealt with. Each gets its own answer, but the two share a single new request.
  for (const event of [expired, expired]) fireEvent(window, new MessageEvent("message", event));
  await waitFor(() => expect(frameWindow.postMessage).toHaveBeenCalledTimes(2));
  expect(frameWindow.postMessage).toHaveBeenLastCalledWith(expect.objectContaining({ type: "token" }), origin);
  expect(service.requests(GRANT)).toHaveLength(earlier + 1);
});

it.each(["Encryptionkey", "EncryptionKey", "password"])("never shows a stored %s", async (property) => {
  // With the flag off, SNMP properties appear in the general properties form, which is the one
  // tested here. The three names check that the letter case doesn't matter when a field is masked.
  setFlags({ snmpQuery: false });
  changeDevice("discovered-1", { persistData: [{ protocol: "SNMP", property, value: "secret" }] });
  await openDevicePage("discovered-1/SNMP");
  expect(await screen.findByLabelText(property, { selector: "input" })).toHaveAttribute("type", "password");
});
