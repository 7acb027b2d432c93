/*
 * Covers the inventory from its address down to the menu of a single card, against the simulated
 * service. Most tests change the spare switch in the service's world, open the page and look at
 * the result; where an action has an effect, the test reads it back from that same world.
 * Navigation is checked through the current path. The order matters throughout: the world is
 * prepared first, since the page reads it when it is rendered.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { describe, expect, it } from "vitest";
import { DialogProvider } from "~/ui/dialogs/DialogProvider";
import { deviceListItem } from "~service/devices/deviceList.routes";
import { queueFirmwareJob } from "~service/devices/firmwareJobs";
import type { Device } from "~service/world";
import { withFlags } from "~test/flags";
import { columnTexts, gridRow } from "~test/grid";
import { openApp } from "~test/openApp";
import { controlTime, currentPath, passTime, renderInApp } from "~test/render";
import { service } from "~test/service";
import { InventoryPage } from "./InventoryPage";

/**
 * Changes the device in place and returns that very object, so a test that holds it sees what the
 * service does to it later. Without fields it just looks the device up.
 */
const changeSwitch = (fields: Partial<Device> = {}) => Object.assign(service.world.devices.get("spare-switch") as Device, fields);

/**
 * Renders the page without the app's routes, so a click that navigates changes the path and
 * nothing else. The provider is there for the questions that cancelling and rebooting ask.
 */
function openInventory({ phone = false } = {}) {
  const page = (
    <DialogProvider>
      <InventoryPage />
    </DialogProvider>
  );
  return renderInApp(withFlags(page), { path: "/inventory/devices", phone });
}

it("leads from the area's address to the devices without a location, and on to adding one", async () => {
  const { user } = openApp("/inventory");
  await screen.findByText("Spare switch");
  expect(currentPath()).toBe("/inventory/devices");
  expect(columnTexts("deviceName")).toEqual(["Spare power unit", "Spare switch"]);

  await user.click(screen.getByLabelText("Add Device to Inventory"));
  await screen.findByText("Add and claim devices to inventory");
});

it.each([
  { name: "Core", brand: "Skylane", lanAddress: "10.0.0.9" },
  { deviceName: "Core", brandName: "Skylane", ipAddress: "10.0.0.9" },
])("reads a row that comes as %o", async (fields) => {
  // The six names are taken out so that `rest` has neither spelling. The answer then holds just
  // the three fields of the case under test, and a fallback to the other name can't hide behind
  // leftover values.
  const { name, brand, lanAddress, deviceName, brandName, ipAddress, ...rest } = deviceListItem(service.world, changeSwitch());
  service.answer("GET /v1/devices", { totalCount: 1, items: [{ ...rest, ...fields }] });
  openInventory();
  await screen.findByText("Core");
  expect(["deviceName", "brandName", "ipAddress"].flatMap((field) => columnTexts(field))).toEqual(["Core", "Skylane", "10.0.0.9"]);
});

// The ONVIF tab needs both the data flag and an ONVIF entry, even an empty one. Either missing
// leads to the details.
it.each([
  { hasZintraData: true, protocols: { ONVIF: [], SNMP: [] }, tab: "ONVIF" },
  { hasZintraData: true, protocols: {}, tab: "details" },
  { hasZintraData: false, protocols: { ONVIF: [] }, tab: "details" },
])("links the name to $tab with $hasZintraData and $protocols", async ({ tab, ...fields }) => {
  changeSwitch(fields);
  openInventory();
  expect(await screen.findByText("Spare switch")).toHaveAttribute("href", `#/inventory/device/spare-switch/${tab}`);
});

it("tells a failed read from an empty inventory, and polls every two minutes", async () => {
  // Comes before the page is rendered, so that the polling timer is one the test can move.
  controlTime();
  const recover = service.refuse("GET /v1/devices", 400);
  const { user } = openInventory();
  await screen.findByText("The devices could not be loaded.");
  recover();
  await user.click(screen.getByText("Reload"));
  await screen.findByText("Spare switch");

  service.world.devices.clear();
  // 110 seconds are short of the interval of 120, so the old row still stands although the world
  // is empty. The next 10 seconds complete it and bring the read that finds nothing.
  await passTime(110_000);
  expect(screen.getByText("Spare switch")).toBeVisible();
  await passTime(10_000);
  await screen.findByText("There are no devices in the inventory.");
});

describe("a card's menu", () => {
  // The phone layout is what gives the cards. The entries' texts are read once, right after the
  // menu opens, so they don't follow later changes.
  async function openMenu() {
    const { user } = openInventory({ phone: true });
    await screen.findByText("Spare switch");
    await user.click(within(gridRow("spare-switch")).getByLabelText("More"));
    return { user, entries: [...document.querySelectorAll("[aria-label=Actions] button")].map((entry) => entry.textContent) };
  }

  // The cases take one condition away at a time. In the third the connection state rules out
  // connecting and rebooting, while the waiting job keeps its entry as "Cancel Update". In the
  // fourth the device can't be rebooted but is still reached, so "Web Connect" remains.
  it.each([
    { fields: { hasFirmwareUpdate: true }, offered: ["Update Available", "Web Connect", "Reboot Device"] },
    { fields: { hasWebConnectEnabled: false }, offered: ["Reboot Device"] },
    { fields: { firmwareUpdateStatus: "WAITING", connectionState: "STATE4" }, offered: ["Cancel Update"] },
    { fields: { class: "DISCOVERED", rebootAction: "" }, offered: ["Web Connect"] },
  ] satisfies { fields: Partial<Device>; offered: string[] }[])("offers $offered for $fields", async ({ fields, offered }) => {
    changeSwitch(fields);
    expect((await openMenu()).entries).toEqual(offered);
  });

  it("stays shut for a disconnected device", async () => {
    openInventory({ phone: true });
    await screen.findByText("Spare power unit");
    // With no entry to offer, the menu's button is disabled instead of opening an empty menu.
    expect(within(gridRow("spare-pdu")).getByLabelText("More")).toBeDisabled();
  });

  it.each([
    ["Update Available", "update-firmware"],
    ["Web Connect", "webconnect"],
  ])("leads from %s to %s", async (label, page) => {
    changeSwitch({ hasFirmwareUpdate: true });
    await (await openMenu()).user.click(screen.getByText(label));
    expect(currentPath()).toBe(`/inventory/device/spare-switch/${page}`);
  });

  it.each([
    ["Cancel Update", { firmwareUpdateStatus: "NONE", connectionState: "STATE1" }],
    ["Reboot Device", { connectionState: "STATE4" }],
  ])("carries out %s once it is confirmed", async (label, outcome) => {
    const device = changeSwitch({ hasFirmwareUpdate: true });
    // The job has to be queued before the menu opens, because the label depends on it: without a
    // job the entry would read "Update Available".
    if (label === "Cancel Update") queueFirmwareJob(service.world, device);
    const { user } = await openMenu();
    await user.click(screen.getByText(label));
    await user.click(await screen.findByText("Confirm"));
    // `device` is the service's own object, so this waits for the effect of the request and not
    // for something on the page.
    await waitFor(() => expect(device).toMatchObject(outcome));
    expect(currentPath()).toBe("/inventory/devices");
  });
});
