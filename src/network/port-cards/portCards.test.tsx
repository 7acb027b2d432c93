/*
 * Tests the port cards mostly through the whole app, against a service that runs in the test. They
 * click as a user would, then check the screen, the request bodies or the state the service has
 * stored. A held request stays unanswered until it is released, and a refused one fails. Where
 * polls or delayed writes matter, the test takes over the clock and moves it with passTime.
 */
import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { poeSettingsOf } from "~service/network/switchPoe.routes";
import { setFlags } from "~test/flags";
import { openApp } from "~test/openApp";
import { controlTime, passTime, renderInApp } from "~test/render";
import { service } from "~test/service";
import { lanSpeed, linkSpeedText, olderSwitchSpeed, poeSwitchSpeed, wanSpeed } from "../ports/speedTexts";
import { PortCard } from "./PortCard";

const WHOLE_LIST = "PUT /v1/switch/poesettings";
const PIER = "/customers/harbour/pier-7/device";
const FOYER = "/customers/playhouse/auditorium/device/foyer-switch";

/**
 * The selector keeps to the full face, which is a group named by portLabel.
 */
const card = async (name: string) => within(await screen.findByLabelText(name, { selector: "[role=group]" }));
/**
 * Reads what the service has stored, so a change shown only on the page does not count.
 */
const allocations = () => poeSettingsOf(service.world, "older-switch-1").map((port) => port.maxPowerAllocation);

/**
 * The clock is taken over before the app opens, so that the app's timers run on it.
 */
async function openOlderSwitch() {
  controlTime();
  const { user } = openApp(`${PIER}/older-switch-1/details`);
  async function turnOff(name: string) {
    const port = await card(name);
    await user.click(port.getByLabelText(`${name} PoE`));
    await user.click(port.getByText("Confirm"));
    // Time enough for a waiting change to be sent.
    await passTime(3000);
  }
  // Waits for the first card, so a test begins with the ports on screen.
  await card("Port 1");
  return { user, turnOff };
}

const gigabit = [{ requestValue: "1G", displayName: "1 Gbps" }];
// The same setting reads differently by device: with the gigabit option, "1G" stays "1G" for
// poeSwitchSpeed and becomes "1 Gbps" for lanSpeed. From "100Mbps Half Duplex" only the rate is
// shown.
it.each([
  { text: olderSwitchSpeed, port: { setSpeed: "AUTO", actualSpeed: "1G" }, shown: "Auto 1G" },
  { text: olderSwitchSpeed, port: { setSpeed: "AUTO" }, shown: "Auto" },
  { text: poeSwitchSpeed, port: { setSpeed: "AUTO", actualSpeed: "100Mbps Half Duplex" }, shown: "AUTO 100Mbps" },
  { text: poeSwitchSpeed, port: { setSpeed: "1G", setSpeedOptions: gigabit }, shown: "1G" },
  { text: lanSpeed, port: { setSpeed: "1G", setSpeedOptions: gigabit }, shown: "1 Gbps" },
  { text: lanSpeed, port: {}, shown: "" },
  { text: wanSpeed, port: { setSpeed: "auto" }, shown: "Auto (1Gbps)" },
  { text: linkSpeedText, port: { setSpeed: "0" }, shown: "Disabled" },
])("$text.name of $port is '$shown'", ({ text, port, shown }) => expect(text(port)).toBe(shown));

it("keeps an older switch's first change in the second list, even across a poll", async () => {
  const { turnOff } = await openOlderSwitch();
  const release = service.hold(WHOLE_LIST);
  await turnOff("Port 1");
  // The first write is still held, so what the service has stored during this minute has Port 1
  // switched on.
  await passTime(60_000);
  await turnOff("Port 2");
  release();
  await waitFor(() => expect(allocations().slice(0, 3)).toEqual(["DISABLED", "DISABLED", "AUTO"]));
  // The second write carries the entries of all eight ports, and even the untouched eighth keeps
  // its poePriority.
  expect(service.bodies(WHOLE_LIST)[1]).toMatchObject({ settings: { length: 8, 7: { poePriority: "LOW" } } });
});

it("sends a change that waits when the page is closed, without a read that could not be answered", async () => {
  // The clicks are made here and not through turnOff, which would let the three seconds pass and
  // send the change before the page closes.
  const { user } = await openOlderSwitch();
  await user.click((await card("Port 1")).getByLabelText("Port 1 PoE"));
  await user.click((await card("Port 1")).getByText("Confirm"));
  // With this read held, a change that first waited for a fresh list would never go out.
  const release = service.hold("GET /v1/switch/poesettings");
  fireEvent(window, new Event("pagehide"));
  await passTime(100);
  await waitFor(() => expect(allocations().slice(0, 2)).toEqual(["DISABLED", "AUTO"]));
  release();
  await passTime(3000);
  // Neither the released read nor three more seconds may send the change a second time.
  expect(service.bodies(WHOLE_LIST)).toHaveLength(1);
});

it("leaves a port off that a colleague has turned off meanwhile, and turns one on without asking", async () => {
  const { user, turnOff } = await openOlderSwitch();
  // Index 4 is Port 5. It is changed in the service after the page has loaded, so the page does
  // not know of it yet.
  poeSettingsOf(service.world, "older-switch-1")[4].maxPowerAllocation = "DISABLED";
  await turnOff("Port 1");
  await screen.findByText("Ports updated successfully");
  // Port 5 stays off although the write for Port 1 sends the whole list.
  expect(allocations().slice(0, 5)).toEqual(["DISABLED", "AUTO", "AUTO", "AUTO", "DISABLED"]);

  // Waits until the page has caught up with Port 5, since only an unchecked switch can be turned
  // on. No Confirm follows the click.
  await waitFor(() => expect(screen.getByLabelText("Port 5 PoE")).not.toBeChecked());
  await user.click(screen.getByLabelText("Port 5 PoE"));
  await passTime(3000);
  await waitFor(() => expect(allocations()[4]).toBe("AUTO"));
});

it("resets a port that is up, and tells of a failure", async () => {
  const { user } = await openOlderSwitch();
  service.refuse("POST /v1/networking/cycleportpower");
  // The button is there but disabled, because Port 8 is down.
  expect(screen.getByLabelText("Reset PoE of Port 8")).toBeDisabled();
  await user.click(screen.getByLabelText("Reset PoE of Port 2"));
  await user.click(screen.getByText("Confirm"));
  await screen.findByText(/attempting to reset POE for “Port 2”/);
  expect(service.bodies("POST /v1/networking/cycleportpower")).toEqual([{ deviceId: "older-switch-1", ports: [2] }]);
});

it("does not draw PoE as off when it could not be read", async () => {
  // Refused before the app opens, so that there is no earlier answer to fall back on.
  service.refuse("GET /v1/switch/poesettings");
  await openOlderSwitch();
  await screen.findByText("The PoE settings could not be read.");
  // Without PoE figures the switch is left out altogether; an unchecked one would claim that PoE
  // is off.
  expect(screen.queryByLabelText("Port 1 PoE")).toBeNull();
});

it("counts uplinks from 1 and links them after the downlinks", async () => {
  openApp(`${FOYER}/details`);
  const uplink = await card("SFP 2");
  // The card shows its number among the uplinks, while the link uses the place in the whole list:
  // 16 downlinks and then the second uplink make 18.
  expect(uplink.getByText("2")).toBeInTheDocument();
  expect(uplink.getByLabelText("SFP 2 Information")).toHaveAttribute("href", `#${FOYER}/lan-port-information/18`);
  // One divider means two banks, since a new one starts after each eight cards.
  expect(screen.getByLabelText("Downlink Port Controls").querySelectorAll("hr")).toHaveLength(1);
});

it("opens one card at a time on a phone", async () => {
  const { user } = openApp(`${FOYER}/details`, { phone: true });
  await user.click(await screen.findByText("1 Port 1"));
  // Opening the second card closes the first, as there is only one active position.
  await user.click(screen.getByText("2 Port 2"));
  expect(screen.queryByLabelText("Port 1 Information")).toBeNull();
  // A click inside the open card must not close it, so its link is still there afterwards.
  await user.click((await card("Port 2")).getByText("FULL Duplex"));
  expect(screen.getByLabelText("Port 2 Information")).toBeInTheDocument();
  // A resize sets the position back to 0.
  fireEvent(window, new Event("resize"));
  expect(screen.queryByLabelText("Port 2 Information")).toBeNull();
});

it.each([true, false])("shows a router's ports after a failed read (newer: %s)", async (newDeviceDetails) => {
  setFlags({ newDeviceDetails });
  controlTime();
  // The returned function ends the refusal.
  const mend = service.refuse("GET /v1/networking/portconfig");
  openApp(`${PIER}/router-1/details`);
  await screen.findByText("Failed to load LAN port data");
  mend();
  // One poll interval of the older look; the newer one has to read again within it too.
  await passTime(15_000);
  expect((await card("WAN 1")).getByText("AUTO 1G FULL")).toBeInTheDocument();
  expect((await card("LAN 2")).getByText("Not Connected")).toBeInTheDocument();
});

it("resets the port through which an access point passes power on", async () => {
  const { user } = openApp(`${PIER}/managed-access-point-1/details`);
  await user.click(await screen.findByLabelText("Reset PoE of LAN2"));
  // LAN1 takes power in, so its card has no reset.
  expect(screen.queryByLabelText("Reset PoE of LAN1")).toBeNull();
  await user.click(screen.getByText("Confirm"));
  await screen.findByText("Port reset successfully");
  const link = { duplexMode: "Full", speed: "Auto" };
  // Both ports are written with their present settings, and only LAN2 carries the mark.
  expect(service.bodies("PUT /v1/wap/portconfig")).toEqual([
    { deviceId: "managed-access-point-1", LAN1: link, LAN2: { ...link, reset: true } },
  ]);
  await (await card("LAN2")).findByText("Not Connected");
});

it("switches an agent-driven port through the agent", async () => {
  // Refused so that the message about the failed attempt appears, which names the port.
  service.refuse("POST /v1/hub/performaction");
  const agent = { parentHubDeviceId: "hub-1", protocol: "snmp", actionDiscreteOn: "on:3", actionDiscreteOff: "off:3" };
  // The card is drawn by itself, without a device page. The name "Gate" does not become its label:
  // portLabel ignores the name of an agent's port and gives "Port 3".
  const { user } = renderInApp(
    <PortCard {...agent} is3PP isPOEOn isPOEToggle connected deviceId="stranger" name="Gate" number={3} rx="4 MB" />,
  );
  await screen.findByText("IN | 4 MB");
  await user.click(screen.getByLabelText("Port 3 PoE"));
  await user.click(screen.getByText("Confirm"));
  await screen.findByText(/attempting to turn POE off for “Port 3”/);
  // The action is the card's own actionDiscreteOff string, addressed to the hub with the card's
  // deviceId as the target.
  expect(service.bodies("POST /v1/hub/performaction")).toEqual([
    { hubDeviceId: "hub-1", targetDeviceId: "stranger", protocol: "snmp", action: "off:3" },
  ]);
});
