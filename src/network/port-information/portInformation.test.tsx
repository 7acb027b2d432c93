/*
 * Drives the port page through the app against a test service, and checks the requests that are
 * sent as well as the text on screen. The rename helper fills in and submits the form. Tests that
 * depend on the page's settling time take control of the clock and then move it past those two
 * seconds.
 */
import { focusManager } from "@tanstack/react-query";
import { fireEvent, screen, waitFor } from "@testing-library/react";
import { expect, it, onTestFinished } from "vitest";
import { switchPortsOf } from "~service/network/switchPorts";
import { openApp } from "~test/openApp";
import { controlTime, currentPath, passTime } from "~test/render";
import { service } from "~test/service";

const WRITE = "PUT /v1/networking/portconfig";

const openPort = (path: string) => openApp(`/customers/harbour/pier-7/device/${path}`);
/**
 * In a card, the value's element directly follows its label.
 */
const fact = async (label: string) => (await screen.findByText(label)).nextElementSibling?.textContent;
/**
 * The text may sit in an element inside the button, so the enclosing button is the one to check
 * and click.
 */
const saveButton = () => screen.getByText("Save").closest("button") as HTMLElement;

async function rename(value: string) {
  fireEvent.change(await screen.findByLabelText(/Port Name/), { target: { value } });
  await waitFor(() => expect(saveButton()).toBeEnabled());
  fireEvent.click(saveButton());
}

it("renames one port in a fresh list, and then leaves", async () => {
  controlTime();
  openPort("router-1/lan-port-information/2");
  await screen.findByText("LAN 2 Information");
  // Changed after the page was loaded: the request can contain "Office" only if the rename reads
  // the list again.
  switchPortsOf(service.world, "router-1")[0].name = "Office";
  await rename("Shop");
  await waitFor(() => expect(service.bodies(WRITE)).toHaveLength(1));
  expect(service.bodies(WRITE)[0]).toEqual({
    deviceId: "router-1",
    lanPorts: ["Office", "Shop"].map((name) => ({ name, setSpeed: "AUTO", duplex: "FULL" })),
    wanPorts: ["WAN1", "WAN2"].map((address) => expect.objectContaining({ interface: address })),
  });
  // 2.1 seconds, just past the 2 that the page waits before it leaves.
  await passTime(2100);
  await waitFor(() => expect(currentPath()).toMatch(/details$/));
});

it("shows the new name on the port's card when the page is left during the save", async () => {
  // No poll is to bring the name.
  focusManager.setFocused(false);
  onTestFinished(() => focusManager.setFocused(undefined));
  const { user, goTo } = openPort("older-switch-1/details");
  await user.click(await screen.findByLabelText("Port 2 Information"));
  // Holding the answer keeps the save pending while the page is left.
  const release = service.hold(WRITE);
  await rename("Gate");
  await waitFor(() => expect(service.requests(WRITE)).toHaveLength(1));
  await goTo("/customers/harbour/pier-7/device/older-switch-1/details");
  await screen.findByLabelText("Port 2 PoE");
  // The clock is taken over before the release, so that the wait which follows the answer runs on
  // it.
  controlTime();
  release();
  await waitFor(() => expect(switchPortsOf(service.world, "older-switch-1")[1].name).toBe("Gate"));
  await passTime(2100);
  await screen.findByLabelText("Gate PoE");
});

it("reports no success for a port that the device lacks", async () => {
  // Port 9 is index 8, beyond the router's list. The page still opens, with an empty port, and the
  // rename throws before it sends anything.
  openPort("router-1/lan-port-information/9");
  await rename("Ghost");
  await screen.findByText("Unable to update port name. Please try again");
  expect(service.bodies(WRITE)).toEqual([]);
});

// The second path has no port number and so shows port 1.
it.each([
  { path: "older-switch-1/lan-port-information/2", label: "Consumption", value: "12.1W" },
  { path: "older-switch-1/lan-port-information", label: "Consumption", value: "6.4W" },
  { path: "older-switch-1/lan-port-information/1", label: "Max Power Allocation", value: "Auto" },
  { path: "router-1/wan-port-information/2", label: "Default Gateway", value: "198.51.100.1" },
])("$path has the $label $value", async ({ path, label, value }) => {
  openPort(path);
  expect(await fact(label)).toBe(value);
});

it("is read-only for a Wi-Fi 6 access point", async () => {
  openPort("managed-access-point-1/lan-port-information/2");
  expect(await fact("Link Speed")).toBe("1Gbps");
  expect(screen.getByLabelText(/Port Name/)).toBeDisabled();
  expect(saveButton()).toBeDisabled();
  expect(screen.queryByText("Data Errors Sent")).toBeNull();
});
