/*
 * Drives the rendered network lists of router hubs, access points, repeaters and Brevik access
 * points, and compares what the page shows with what the simulated service has stored or been
 * asked. `openWireless` opens a device's address, in the newer design unless a test names the
 * generation. `service.hold` keeps requests waiting until the function it returns is called, and
 * `service.refuse` makes them fail until its own returned function mends them. Tests that depend
 * on waiting call `controlTime` before the page opens and then move the clock with `passTime`.
 * Many tests change the stored data after the page has read it, to stand for a colleague's work.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { describe, expect, it, vi } from "vitest";
import {
  fill,
  findSaved,
  findSwitch,
  generations,
  linksOf,
  NAME,
  openWireless,
  save,
  storedAccessPoint,
  storedBrevik,
  storedRouter,
} from "~test/deviceWifi";
import { controlTime, currentPath, passTime } from "~test/render";
import { changeDevice, service } from "~test/service";
import { wifiAt } from "~test/wifi";

const LIST = "Wireless Network Settings";
const GUEST_LIST = "Wireless Guest Network Settings";
const ROUTER = "/v1/router/wirelesssettings";
/**
 * The newer list shows this same text when an access point refuses a switch, so it is not tied to
 * router hubs.
 */
const ROUTER_FAILURE = "Wireless Network Setting could not be updated. Please try again later.";

/**
 * Searches inside the dialog, since a word such as "Delete" can also label a row's button behind
 * it. The selector takes a button or an element within one, so the label may be wrapped.
 */
const confirmButton = async (name: string) => within(await screen.findByRole("dialog")).getByText(name, { selector: "button, button *" });

describe.each(generations)("a router hub's %s list", (generation) => {
  it("links by position, 5 GHz first, and gives the guest network no controls", async () => {
    openWireless("router-1/configure", generation);
    await findSwitch("Main");
    expect(linksOf(LIST)).toEqual(["radio_5/0", "radio_5/1", "radio_24/0", "radio_24/1"]);
    // The guest network is third on its radio, after Main and Sensors, so its link ends in 2
    // although it is the only row here. Positions count the radio's whole list, not the rows on
    // show.
    expect(linksOf(GUEST_LIST)).toEqual(["guest_radio_24/2"]);
    expect(screen.queryByLabelText(/Guests/)).toBeNull();
    // Main is an ordinary network with a switch but without a delete button; Sensors, in the tests
    // below, has both.
    expect(screen.queryByLabelText("Delete Main")).toBeNull();
  });

  it("keeps both of two quick switches, and a colleague's change that moved the networks", async () => {
    const { user } = openWireless("router-1/configure", generation);
    const sensors = await findSwitch("Sensors");
    // Put in front after the page has read the list, this moves Sensors from position 1 to 2. A
    // write that trusted the old position would switch off Main instead.
    storedRouter().radio_24.ssid.unshift({ name: "Colleague", enabled: true });
    // With the first PUT held, the click on Office comes while the change to Sensors is still
    // under way.
    const release = service.hold(`PUT ${ROUTER}`);
    await user.click(sensors);
    await user.click(await findSwitch("Office"));
    expect(await findSwitch("Office")).not.toBeChecked();
    release();
    // Office is the later of the two changes, so once it is stored the one to Sensors can be
    // checked without another wait.
    await waitFor(() => expect(storedRouter().radio_5.ssid[1].enabled).toBe(false));
    expect(storedRouter().radio_24.ssid.map(({ name, enabled }) => `${name} ${enabled}`)).toEqual([
      "Colleague true",
      "Main true",
      "Sensors false",
      "Guests true",
    ]);
  });

  it("brings back a network whose deletion was refused, and deletes it only when asked again", async () => {
    const { user } = openWireless("router-1/configure", generation);
    const names = () => storedRouter().radio_24.ssid.map(({ name }) => name);
    const mend = service.refuse(`PUT ${ROUTER}`);
    await user.click(await screen.findByLabelText("Delete Sensors"));
    await user.click(await confirmButton("Delete"));
    await screen.findByText(ROUTER_FAILURE);
    // The row has to return after the refusal, because the device still has the network.
    await findSwitch("Sensors");
    mend();
    // An unrelated change that succeeds must not take the refused deletion along with it: all
    // three names are still stored afterwards.
    await user.click(await findSwitch("Main"));
    await screen.findByText("Wireless Network Setting updated.");
    expect(names()).toEqual(["Main", "Sensors", "Guests"]);

    // Only this second request, with its own confirmation, removes the network.
    await user.click(screen.getByLabelText("Delete Sensors"));
    await user.click(await confirmButton("Delete"));
    await waitFor(() => expect(names()).toEqual(["Main", "Guests"]));
  });
});

it("keeps the newer question open until a router hub has deleted the network", async () => {
  const { user } = openWireless("router-1/configure");
  const release = service.hold(`PUT ${ROUTER}`);
  await user.click(await screen.findByLabelText("Delete Sensors"));
  await user.click(await confirmButton("Delete"));
  // Checked without waiting, while the PUT is still held: confirming alone does not close the
  // dialog.
  expect(screen.getByRole("dialog")).toHaveTextContent("Delete Sensors?");
  release();
  // The pattern matches the dialog's title as well as the row, so both must have gone.
  await waitFor(() => expect(screen.queryByText(/Sensors/)).toBeNull());
});

it("does not open a network's form by a click on its busy switch", async () => {
  const { user } = openWireless("access-point-1/configure", "older");
  const release = service.hold("PUT /v1/wap/networkconfig");
  await user.click(await findSwitch("Lobby"));
  // While the PUT is held, the control is found under the label "Saving". Had the click opened the
  // form, the list's heading would no longer be visible.
  await user.click(screen.getByLabelText("Saving"));
  expect(screen.getByText(LIST)).toBeVisible();
  release();
  expect(await findSwitch("Lobby")).not.toBeChecked();
});

it("asks a router hub five times, 5 s apart, and then says that it could not be read", async () => {
  controlTime();
  changeDevice("router-1", { widgets: [{ type: "WIRELESS_NETWORK_SETTINGS" }] });
  const mend = service.refuse(`GET ${ROUTER}`);
  const { user } = openWireless("router-1", "older");
  for (let attempts = 1; attempts <= 5; attempts++) {
    await waitFor(() => expect(service.requests(`GET ${ROUTER}`)).toHaveLength(attempts));
    // Attempts one to four are each followed by 5 s. After the fifth the clock does not move on,
    // so the message has to appear without a further pause.
    await passTime(attempts < 5 ? 5000 : 0);
  }
  await screen.findByText("Unable to read from this device. Please try again later.");
  // Twice the usual gap goes by, enough to reveal a sixth request.
  await passTime(10_000);
  expect(service.requests(`GET ${ROUTER}`)).toHaveLength(5);
  // A list that could not be read must not pass for one that is empty.
  expect(screen.queryByText("No wireless networks created")).toBeNull();
  mend();
  await user.click(screen.getByText("Reload"));
  await findSwitch("Main");
});

describe("an access point's newer list", () => {
  it("links by the network's own index, and hides one list for 60 s after a switch", async () => {
    controlTime();
    const { user } = openWireless("access-point-1/configure");
    const lobby = await findSwitch("Lobby");
    // The last part is the device's own `networkIndex`, which is why the 5 GHz links go from 1 to
    // 4. Index 1 also occurs in the guest list, so the number identifies a network only together
    // with the rest of the link.
    expect(linksOf(LIST)).toEqual(["radio_5/1", "radio_5/4", "radio_24/0"]);
    expect(linksOf(GUEST_LIST)).toEqual(["guest_radio_5/2", "guest_radio_24/1"]);

    await user.click(lobby);
    await screen.findByText("Wireless Network Setting updated.");
    // The security mode travels with the switch, and the array match also proves that there was a
    // single PUT.
    expect(service.bodies("PUT /v1/wap/networkconfig")).toMatchObject([{ networkIndex: 0, enabled: false, security: "WPA-PSK MIXED" }]);
    // 50 s and then 10 s make up the 60 s. Just before the end the ordinary list is still hidden,
    // while the guest list stays in view throughout.
    await passTime(50_000);
    expect(screen.queryByText("Lobby")).toBeNull();
    expect(screen.getByText("Visitors")).toBeVisible();
    await passTime(10_000);
    expect(await findSwitch("Lobby")).not.toBeChecked();
  });

  it("switches a guest network unless it is so already, and undoes a refused switch", async () => {
    const { user } = openWireless("access-point-1/configure");
    const visitors = await findSwitch("Visitors");
    // The page still shows Visitors as on, so the click asks for off, which the device already is.
    storedAccessPoint().guestNetwork("2.4GHz").guestEnabled = false;
    await user.click(visitors);
    // Waits until the first switch has read the device, so that its read is not confused with the
    // one for the second switch.
    await waitFor(() => expect(service.requests("GET /v1/wap/guestnetworkconfig")).toHaveLength(1));
    await user.click(await findSwitch("Visitors Fast"));
    await screen.findByText("Guest Network Setting updated.");
    // One body for the 5 GHz network is all there is: the click on Visitors ended after its read,
    // without a PUT.
    expect(service.bodies("PUT /v1/wap/guestnetworkconfig")).toMatchObject([{ interface: "5GHz", opMode: "AP", guestEnabled: true }]);

    service.refuse("PUT /v1/wap/networkconfig");
    await user.click(await findSwitch("Staff"));
    await screen.findByText(ROUTER_FAILURE);
    // The refusal is never mended here, so the switch must go back by itself.
    expect(await findSwitch("Staff")).toBeChecked();
  });

  it("moves a switch at once, and leaves it there when a colleague was first", async () => {
    const { user } = openWireless("access-point-1/configure");
    const lobby = await findSwitch("Lobby");
    storedAccessPoint().network(0).enabled = false;
    // Holding the read shows that the switch moves before the device has answered.
    const release = service.hold("GET /v1/wap/networkconfig");
    await user.click(lobby);
    expect(lobby).not.toBeChecked();
    release();

    // Now the read itself fails. That undoes the switch of Visitors but must leave Lobby, which
    // was settled before, as it is.
    service.refuse("GET /v1/wap/guestnetworkconfig");
    await user.click(await findSwitch("Visitors"));
    await screen.findByText("Failed to fetch guest network configuration.");
    expect(await findSwitch("Visitors")).toBeChecked();
    expect(lobby).not.toBeChecked();
    // Lobby was already off on the device, so nothing had to be written for it.
    expect(service.requests("PUT /v1/wap/networkconfig")).toEqual([]);
  });

  it("shows a failed read as such", async () => {
    service.refuse("GET /v1/wap/networkstatus");
    openWireless("access-point-1/configure");
    // `findAllByText` accepts the message more than once, as the page has an ordinary and a guest
    // list.
    await screen.findAllByText("The wireless networks could not be read.");
    expect(screen.queryByText("No wireless networks created")).toBeNull();
  });
});

it.each([
  ["newer", "Delete"],
  ["older", "Confirm"],
] as const)("drops a deleted network from an access point's %s list although the device still lists it", async (generation, word) => {
  const { user } = openWireless("access-point-1/configure", generation);
  await user.click(await screen.findByLabelText("Delete Staff"));
  // The two generations label the confirming button differently, hence the word in each case.
  await user.click(await confirmButton(word));
  await waitFor(() => expect(screen.queryByText("Staff")).toBeNull());
  expect(service.bodies("DELETE /v1/wap/network")).toEqual([{ deviceId: "access-point-1", networkIndex: 4, ssid: "Staff" }]);
  // At most two reads of the status are allowed: the row goes without the page asking again and
  // again until the device agrees.
  expect(service.requests("GET /v1/wap/networkstatus").length).toBeLessThan(3);
});

it("switches in an access point's older list, and tells of a failure twice", async () => {
  const { user } = openWireless("access-point-1/configure", "older");
  await user.click(await findSwitch("Visitors Fast"));
  await waitFor(async () => expect(await findSwitch("Visitors Fast")).toBeChecked());
  // Switching a guest network on must leave both flags on, not `guestEnabled` alone.
  expect(storedAccessPoint().guestNetwork("5GHz")).toMatchObject({ enabled: true, guestEnabled: true });
  await user.click(await findSwitch("Lobby"));
  await waitFor(async () => expect(await findSwitch("Lobby")).not.toBeChecked());
  // Passphrase and security must survive a change that was only about the switch.
  expect(storedAccessPoint().network(0)).toMatchObject({ enabled: false, password: "sample-passphrase", security: "WPA-PSK MIXED" });
  await user.click(await findSwitch("Visitors"));
  await waitFor(() => expect(storedAccessPoint().guestNetwork("2.4GHz")).toMatchObject({ guestEnabled: false, security: "WPA2-PSK" }));

  // The refusal brings its own wording, and the page must show that beside its general message.
  service.refuse("PUT /v1/wap/networkconfig", 409, "The radio is busy.");
  await user.click(await findSwitch("Staff"));
  await screen.findByText("Unable to toggle network");
  await screen.findByText("The radio is busy.");
  expect(await findSwitch("Staff")).toBeChecked();
});

it("sends a repeater's installer to its own pages", async () => {
  openWireless("mill-repeater/configure");
  expect((await screen.findByText("WEB CONNECT")).getAttribute("href")).toMatch(/mill-repeater\/webconnect$/);
  expect(screen.queryByText(LIST)).toBeNull();
});

it.each(["access-point-1", "brevik-access-point-1"])("points from %s to the site's page when it has Wi-Fi 6", async (deviceId) => {
  const track = vi.fn();
  // The page reports to a global object, so the test puts its own in place before opening the
  // page.
  vi.stubGlobal("productAnalytics", { track });
  changeDevice(deviceId, { hasWiFi6: true });
  const { user } = openWireless(`${deviceId}/configure`);
  await user.click(await screen.findByText("MANAGE WI-FI"));
  expect(currentPath()).toBe("/customers/harbour/pier-7/settings/wifi-management/networks");
  expect(track).toHaveBeenCalledWith("routeToSsidManagement", { entrypoint: "Device Banner" });
});

it.each([
  ["access-point-1", "Lobby"],
  ["brevik-access-point-1", "Workshop"],
])("keeps the networks of %s, which a managed site can't manage, on its own page", async (deviceId, name) => {
  changeDevice(deviceId, { isSsidManagementCapable: false });
  // Completing the import makes pier-7 a managed site, while the device has just been marked as
  // unable to take part.
  wifiAt("pier-7").completeImport();
  openWireless(`${deviceId}/configure`);
  await findSwitch(name);
  expect(screen.queryByText("MANAGE WI-FI")).toBeNull();
});

describe("a Brevik access point's list", () => {
  it("sends only the last change after a refused one, and deletes with a PUT", async () => {
    const { user } = openWireless("brevik-access-point-1/configure");
    const mend = service.refuse("PUT /v1/brevik/networks", 400);
    await user.click(await findSwitch("Workshop"));
    await screen.findByText("A network issue occurred, please try again.");
    mend();
    await user.click(await findSwitch("Customers"));
    await waitFor(async () => expect(await findSwitch("Customers")).not.toBeChecked());
    // Workshop is still on: the write for Customers did not repeat the refused change.
    expect(storedBrevik().private_network.band24[0].status).toBe("on");
    // Two of these four networks offer deletion, and Scanners is one of them.
    expect(screen.getAllByLabelText(/^Delete (Workshop|Scanners|Payroll|Customers)/)).toHaveLength(2);

    await user.click(screen.getByLabelText("Delete Scanners"));
    await user.click(await confirmButton("Confirm"));
    await waitFor(() => expect(storedBrevik().private_network.band24).toHaveLength(1));
    // The deletion is a PUT to an address of its own, not a DELETE as for the other access points.
    expect(service.requests("PUT /v1/brevik/networks/delete")).toHaveLength(1);
  });

  it("shows a new name as soon as the list that failed has been read again", async () => {
    const { user, goTo } = openWireless("brevik-access-point-1/configure");
    await findSwitch("Scanners");
    await goTo("/customers/harbour/pier-7/device/brevik-access-point-1/configure-wireless-network/radio_24/2");
    await fill(NAME, "Tills");
    await save();
    await findSaved();
    // A 400 brings up the reload button. A 503, as in a test below, is asked again without the
    // user's help.
    const mend = service.refuse("GET /v1/brevik/networks", 400);
    await goTo("/customers/harbour/pier-7/device/brevik-access-point-1/configure");
    const reload = await screen.findByRole("button", { name: /^reload$/i });
    mend();
    await user.click(reload);
    // The name saved in the form has to show although the first read after saving failed.
    await findSwitch("Tills");
  });

  it("does not wait for a device that is away", async () => {
    changeDevice("brevik-access-point-1", { connectionState: "STATE4" });
    openWireless("brevik-access-point-1/configure");
    await screen.findByText(/can't be read while the device is disconnected/);
    // Not even one request goes out; the connection state alone decides.
    expect(service.requests("GET /v1/brevik/networks")).toEqual([]);
  });

  it("asks a busy device again", async () => {
    controlTime();
    const mend = service.refuse("GET /v1/brevik/networks", 503);
    openWireless("brevik-access-point-1/configure");
    await waitFor(() => expect(service.requests("GET /v1/brevik/networks")).toHaveLength(1));
    mend();
    // The second read follows 5 s after the refusal, and nobody has to press a button.
    await passTime(5000);
    await findSwitch("Workshop");
  });

  it("says when the device is slow to answer", async () => {
    controlTime();
    const release = service.hold("GET /v1/brevik/networks");
    openWireless("brevik-access-point-1/configure");
    await screen.findByText(LIST);
    // After 10 s without an answer the page says so, and the notice must vanish once the held read
    // is released.
    await passTime(10_000);
    expect(screen.getByText(/has not answered yet/)).toBeVisible();
    release();
    await findSwitch("Workshop");
    expect(screen.queryByText(/has not answered yet/)).toBeNull();
  });

  it.each([
    { added: [2, 1], isFull: false },
    { added: [2, 2], isFull: true },
    { added: [3, 2], isFull: false },
  ])("with $added more networks is full: $isFull", async ({ added, isFull }) => {
    // The first number in `added` belongs to the record's first band and the second to the other.
    // Additions are numbered from 10, so 2 gives 10 and 11.
    for (const [n, entries] of Object.values(storedBrevik().private_network).entries()) {
      entries.push(...Array.from({ length: added[n] }, (_, more) => ({ network_index: 10 + more, ssid: "More" })));
    }
    openWireless("brevik-access-point-1/configure");
    await findSwitch("Workshop");
    // A link without the attribute yields null, which counts as not full.
    expect(screen.getByText("Add New Network").getAttribute("aria-disabled") === "true").toBe(isFull);
  });
});

describe("band steering", () => {
  it("undoes no change of a router hub's networks, which it still reports as they were", async () => {
    // The hub's report lags behind its stored settings, so the page can read old values after a
    // successful write.
    service.pace.reportSeconds = 20;
    const { user } = openWireless("router-1/configure");
    await screen.findByLabelText("Band Steering");
    await user.click(await findSwitch("Sensors"));
    await user.click(screen.getByLabelText("Band Steering"));
    await waitFor(() => expect(screen.getByLabelText("Band Steering")).toBeChecked());
    // Keyboard focus must be on the switch once the change is done.
    await waitFor(() => expect(screen.getByLabelText("Band Steering")).toHaveFocus());
    expect(storedRouter().bandsteering).toBe(true);
    // A steering write built from the late report would have switched Sensors on again.
    expect(storedRouter().radio_24.ssid[1].enabled).toBe(false);
  });

  it("tells of an access point's refusal, and carries fast roaming along", async () => {
    const { user } = openWireless("access-point-1/configure");
    const mend = service.refuse("PUT /v1/wap/systemconfig");
    await user.click(await screen.findByLabelText("Band Steering"));
    await screen.findByText("There was an issue updating band steering. Please try again.");
    expect(await screen.findByLabelText("Band Steering")).not.toBeChecked();
    mend();
    await user.click(screen.getByLabelText("Band Steering"));
    // Both settings are in the same system record, so a change to steering must leave fast roaming
    // on.
    await waitFor(() => expect(storedAccessPoint().system).toMatchObject({ steeringEnabled: true, fastRoamingEnabled: true }));
  });
});
