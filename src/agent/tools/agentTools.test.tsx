import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import { describe, expect, it } from "vitest";
import { store } from "~/services/store";
import { portScanOf } from "~service/agent/portScanSettings.routes";
import { PIER_DEVICES } from "~test/devicePage";
import { setFlags } from "~test/flags";
import { openApp } from "~test/openApp";
import { controlTime, currentPath, passTime } from "~test/render";
import { service } from "~test/service";

const TOOLS = "categories/remote-management/pro-tools";
const PIER_TOOLS = `/customers/harbour/pier-7/${TOOLS}`;

const fill = (field: HTMLElement, value: string) => fireEvent.change(field, { target: { value } });

async function press(text: string) {
  await waitFor(() => expect(screen.getByText(text)).toBeEnabled());
  fireEvent.click(screen.getByText(text));
}

async function probe(method: string, host: string) {
  fireEvent.click(await screen.findByLabelText(method));
  fill(screen.getByLabelText(/IP Address or URL/), host);
  await press("Submit");
}

it("tells of a failed ping, then shows a trace as plain text and a ping as its four lines", async () => {
  controlTime();
  const allow = service.refuse("POST /v1/devices/pinghost");
  openApp(PIER_TOOLS);
  await probe("Ping", "example.org");
  await screen.findByText("Unable to ping, please try again.");
  const output = screen.getByLabelText("Output");
  expect(output).toHaveTextContent("Request cannot be completed. Please try again later.");

  await probe("Traceroute", "example.org");
  await passTime(2000);
  await waitFor(() => expect(output).toHaveTextContent(/^traceroute to example.org, 30 hops max 1 192.168.1.1 <1 ms/));

  allow();
  await probe("Ping", "192.168.9.9");
  await passTime(2000);
  await screen.findByText("PING 192.168.9.9");
  expect([...output.children].map(({ textContent }) => textContent).slice(1)).toEqual([
    "--- 192.168.9.9 ping statistics ---",
    "4 packets transmitted,\u00a00 packets received,\u00a0100% packet loss",
    "round-trip time average = 0 ms",
  ]);
});

it("asks anew for each log", async () => {
  openApp(PIER_TOOLS);
  for (const count of [1, 2]) {
    const button = await screen.findByText("Generate System Logs", { selector: "button" });
    await waitFor(() => expect(button).toBeEnabled());
    fireEvent.click(button);
    await press("Create");
    await waitFor(() => expect(service.world.outbox).toHaveLength(count));
  }
});

it("says that a host refused the terminal, tries again, and keeps the password out of the store", async () => {
  openApp(`${PIER_DEVICES}/hub-1/pro-tools?type=ssh&ipAddress=192.168.1.250&port=22&username=root&password=planted`);
  const password = await screen.findByLabelText(/^Password/, { selector: "input" });
  expect(password).toHaveValue("");
  fill(password, "hunter2");
  await press("Start session");
  await screen.findByText("The connection could not be opened.");
  const earlierSockets = service.sockets().length;
  await press("Start session");
  await waitFor(() => expect(service.sockets().length).toBeGreaterThan(earlierSockets));
  expect(service.sockets().at(-1)?.url).toContain(",root,hunter2&");
  expect(JSON.stringify(store.getState())).not.toContain("hunter2");
});

describe("the scanned ports", () => {
  const portFields = () => screen.findAllByLabelText(/^Port\W*$/, { selector: "input" });

  it("start from the location's list as it is now, and are stored at its agent", async () => {
    openApp(PIER_TOOLS);
    await screen.findByText("Secure web");
    const colleagues = { desc: "Web", port: 80, protocol: "HTTP", default: true } as const;
    portScanOf(service.world, "hub-1").ports = [colleagues];
    await press("EDIT PORTS");
    await press("ADD PORT");
    const [, port] = await portFields();
    fill(port, "80");
    await screen.findAllByText("Port must be unique");
    fill(port, "8080");
    await press("SAVE PORTS");
    await screen.findByText("8080");
    expect(portScanOf(service.world, "hub-1").ports).toEqual([
      { desc: "Web", port: 80, protocol: "HTTP" },
      { desc: "Default", port: 8080, protocol: "HTTP" },
    ]);
  });

  it("never fall back to the old list while the agent still reports it", async () => {
    controlTime();
    service.pace.reportSeconds = 20;
    setFlags({ newPortScanSettings: false });
    openApp(PIER_TOOLS);
    for (const [row, port] of ["2222", "2323"].entries()) {
      await press("EDIT PORTS");
      fill((await portFields())[row], port);
      await press("SAVE PORTS");
      await screen.findByText(port);
    }
    expect(portScanOf(service.world, "hub-1").ports.map(({ port }) => port)).toEqual([2222, 2323, 80, 443]);
    expect(screen.getByText("RESET TO DEFAULT")).toBeVisible();
    await passTime(61_000);
    expect(screen.getByText("2222")).toBeVisible();
  });
});

it("survives a refused takeover, then takes a location over, though the first try goes astray", async () => {
  controlTime();
  openApp(`/customers/seven/seven-3/${TOOLS}`);
  await press("Begin System Takeover");
  for (const no of await screen.findAllByLabelText("No")) fireEvent.click(no);
  await press("Next");
  const allow = service.refuse("PUT /v1/devices/takeover");
  await press("Start Takeover");
  await screen.findByText("Unable to start device takeover. Please try again.");
  await waitFor(() => expect(screen.queryByText("Partner of Record Change")).toBeNull());
  expect(service.requests("GET /v1/locations/takeoverstatus")).toEqual([]);

  allow();
  await press("Start Takeover");
  await screen.findByText("System Takeover in Progress");
  await passTime(19_000);
  const [enough, tooFew] = (await screen.findByLabelText("Location to take over")).querySelectorAll("input");
  expect(tooFew).toBeDisabled();
  fireEvent.click(enough);
  const connect = service.disconnect("PUT /v1/locations/takeoverfinish");
  await press("Continue Takeover");
  await screen.findByText(/^Unable to submit takeover/);
  connect();
  await press("Continue Takeover");
  await screen.findByText("Successful System Takeover");
  const choice = { locationId: "seven-3", fromLocationIds: ["seven-4"] };
  expect(service.bodies("PUT /v1/locations/takeoverfinish")).toEqual([choice, choice]);
  expect(service.world.devices.get("seven-4-1")?.locationId).toBe("seven-4");
});

async function scanForTakeover() {
  controlTime();
  openApp(`/customers/wren/wren-takeover/${TOOLS}`);
  await press("Begin System Takeover");
  for (const no of await screen.findAllByLabelText("No")) fireEvent.click(no);
  await press("Next");
  await press("Start Takeover");
  await screen.findByText("System Takeover in Progress");
  await passTime(19_000);
  await screen.findByLabelText("Mill House");
}

it("adds the discovered devices here after a takeover that was cancelled", async () => {
  await scanForTakeover();
  await press("Cancel");
  await press("Add Devices");
  fireEvent.click(await screen.findByLabelText("Select All Devices"));
  await press("Add Devices to Location");
  await screen.findByText("Successfully added 3 devices to location");
  expect(service.world.devices.get("former-mill-pdu")?.locationId).toBe("wren-takeover");
});

it("takes another dealer's site over once, though the choice is late and the answer lost, and leads to it", async () => {
  const answerAgain = service.loseAnswer("PUT /v1/locations/takeoverfinish");
  await scanForTakeover();
  service.world.clock.advance(660_000);
  fireEvent.click(await screen.findByLabelText("Mill House"));
  await press("Continue Takeover");
  await screen.findByText(/^Unable to submit takeover/);
  answerAgain();
  await press("Continue Takeover");
  fireEvent.click(await screen.findByText("Go to new Location"));
  await screen.findByText("Location Information");
  expect(currentPath()).toBe("/customers/wren/former-mill-house/dashboard");
});

it("says why no command line opens while the agent is unknown, and recovers", async () => {
  const allow = service.refuse("GET /v1/locations/prosettings");
  openApp(`${PIER_DEVICES}/router-1/webconnect`);
  await screen.findByText("The location's Pro device could not be read.");
  const connect = within(screen.getByLabelText("SSH on port 22")).getByText("Connect");
  expect(connect).toBeDisabled();
  allow();
  await press("Reload");
  await waitFor(() => expect(connect).toBeEnabled());
});

it("generates an application's link, and leads SSH to the agent's terminal", async () => {
  openApp(`${PIER_DEVICES}/router-1/webconnect`);
  await press("Open Connection");
  await screen.findByText("tunnel.velmora.invalid:3389");
  const connect = within(screen.getByLabelText("SSH on port 22")).getByText("Connect");
  await waitFor(() => expect(connect).toBeEnabled());
  fireEvent.click(connect);
  expect(await screen.findByLabelText(/^Username/)).toHaveValue("root");
  expect(screen.getByLabelText(/^Port\W*$/)).toHaveValue(22);
});
