import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { PIER_DEVICES } from "~test/devicePage";
import { openApp } from "~test/openApp";
import { controlTime, passTime } from "~test/render";
import { service } from "~test/service";
import { isHost } from "./hostRules";

const TOOLS = "categories/remote-management/pro-tools";
const PIER_TOOLS = `/customers/harbour/pier-7/${TOOLS}`;

const fill = (field: HTMLElement, value: string) => fireEvent.change(field, { target: { value } });

async function press(text: string) {
  await waitFor(() => expect(screen.getByText(text)).toBeEnabled());
  fireEvent.click(screen.getByText(text));
}

it.each([
  ["10.0.0.1", true],
  ["my-printer.local", true],
  ["fe80::1", true],
  ["router", false],
  ["printer.local/", false],
  ["-f 10.0.0.1", false],
  ["x;y 10.0.0.1", false],
])("%s is a host: %s", (text, expected) => expect(isHost(text, 2)).toBe(expected));

it("traces a route, and asks anew for each log", async () => {
  openApp(PIER_TOOLS);
  fireEvent.click(await screen.findByLabelText("Traceroute"));
  fill(screen.getByLabelText(/IP Address or URL/), "example.org");
  await press("Submit");
  await screen.findByText("traceroute to example.org, 30 hops max");
  for (const count of [1, 2]) {
    const button = screen.getByText("Generate System Logs", { selector: "button" });
    await waitFor(() => expect(button).toBeEnabled());
    fireEvent.click(button);
    await press("Create");
    await waitFor(() => expect(service.world.outbox).toHaveLength(count));
  }
});

it("saves a free port, and shows the saved list", async () => {
  openApp(PIER_TOOLS);
  await press("EDIT PORTS");
  await press("ADD PORT");
  const port = screen.getAllByLabelText(/^Port\W*$/)[4];
  fill(port, "80");
  await screen.findAllByText("Port must be unique");
  fill(port, "8080");
  await press("SAVE PORTS");
  await screen.findByText("Port settings updated successfully");
  await screen.findByText("8080");
  expect(screen.getByText("RESET TO DEFAULT")).toBeVisible();
});

it("survives a refused takeover, then takes a location over", async () => {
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
  await press("Continue Takeover");
  await screen.findByText("Successful System Takeover");
  expect(service.bodies("PUT /v1/locations/takeoverfinish")).toEqual([{ locationId: "seven-3", fromLocationIds: ["seven-4"] }]);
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
