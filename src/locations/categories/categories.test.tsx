/*
 * Exercises the category pages through the whole workspace against a simulated service. The first
 * group covers which menu entries exist and where an address leads while data is held back or
 * refused; the second covers the lists, their tiles and their bulk actions. Flags are set before
 * the workspace opens, and most checks wait for the screen to settle before they compare.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { describe, expect, it } from "vitest";
import { setFlags } from "~test/flags";
import { columnTexts, gridRow, headerTexts } from "~test/grid";
import { controlTime, currentPath, passTime } from "~test/render";
import { service } from "~test/service";
import { openWorkspace } from "~test/workspace";
import { isCategoryDevice } from "./categoryDevices";

const BOATHOUSE = "/customers/harbour/boathouse/categories";
const PIER = "/customers/harbour/pier-7/categories";
const SOLO = "/customers/solo/solo-home/categories";

const findMenu = async () => within(await screen.findByRole("navigation", { name: /^main / }));
const menuTexts = async () => (await findMenu()).getAllByRole("link").map((link) => link.textContent);
const arrivesAt = (path: string) => waitFor(() => expect(currentPath()).toBe(path));
/**
 * Compares the complete name column in order, so a surplus row fails too. Called without names, it
 * waits for an empty list.
 */
const showsDevices = (...names: string[]) =>
  waitFor(() => expect(columnTexts("name")).toEqual(names.map((name) => expect.stringContaining(name))));

describe("the menu", () => {
  it.each([
    { isOn: false, flagged: ["Networking"] },
    { isOn: true, flagged: ["Lighting", "Networking", "Zigbee"] },
  ])("has the site's categories and those of flags (on: $isOn)", async ({ isOn, flagged }) => {
    setFlags({ lightingBulbs: isOn, zigbeeMesh: isOn });
    openWorkspace(SOLO);
    await arrivesAt(`${SOLO}/overview`);
    // Entertainment is listed without any flag or device, whereas the cards checked below leave it
    // out because the site has no such device.
    expect(await menuTexts()).toEqual(["Overview", "Control & Automation", "Entertainment", ...flagged]);
    const cardLinks = screen.getAllByText("Manage").map((link) => link.getAttribute("href"));
    expect(cardLinks).toEqual([`#${SOLO}/control-automation`, `#${SOLO}/networking`]);
  });

  it("leads from a category that the site lacks, and from none, to the last chosen one", async () => {
    setFlags({ zigbeeMesh: true });
    // This site has no power devices, so the address has no entry to open and the workspace falls
    // back to the overview.
    const { user, goTo } = openWorkspace(`${SOLO}/power`);
    await arrivesAt(`${SOLO}/overview`);
    await user.click((await findMenu()).getByText("Zigbee"));
    expect(await screen.findByRole("heading", { name: "Zigbee" })).toBeVisible();
    // The bare address names no category, so the earlier click on Zigbee decides where it leads.
    await goTo(SOLO);
    await arrivesAt(`${SOLO}/zigbee`);
  });

  it.each(["GET /v1/locations/header", "GET /v1/devices"])("keeps an address until %s has answered", async (route) => {
    const release = service.hold(route);
    openWorkspace(`${BOATHOUSE}/remote-management/pro-tools`);
    // Waiting for the rooms request shows that loading is under way, so the missing menu below is
    // not merely a first empty render.
    await waitFor(() => expect(service.requests("GET /v1/locations/rooms")).toHaveLength(1));
    expect(screen.queryByText("Overview")).toBeNull();
    release();
    // The address must survive the wait: had the menu been built without the held answer, Pro
    // Tools or its category could have been absent and the address lost.
    expect((await findMenu()).getByRole("link", { name: "Pro Tools" })).toHaveAttribute("aria-current", "page");
  });

  it("keeps the agent's pages while the location's header can't be read", async () => {
    const recover = service.refuse("GET /v1/locations/header");
    const { user } = openWorkspace(`${BOATHOUSE}/remote-management/pro-tools`);
    // The refused header gives no hub id, yet the entry stays and is current. Its content is a
    // loading indicator until the reload below brings the id and with it "Ping".
    expect((await findMenu()).getByRole("link", { name: "Pro Tools" })).toHaveAttribute("aria-current", "page");
    await screen.findByText(/^The location's state could not be read/);
    recover();
    await user.click(screen.getByText("Reload"));
    await screen.findByText("Ping");
    expect(screen.queryByText(/could not be read/)).toBeNull();
  });

  // An empty device list would drop Power from the menu and lead away from this address. The
  // failure message has to appear instead, and the same address must work after the reload.
  it("does not take unread devices for none", async () => {
    const recover = service.refuse("GET /v1/devices");
    const { user } = openWorkspace(`${BOATHOUSE}/power`);
    await screen.findByText("The devices could not be loaded.");
    recover();
    await user.click(screen.getByText("Reload"));
    await showsDevices("Winch power");
    // Power is the list whose initial state turns the model column on.
    expect(headerTexts()).toContain("Model");
  });

  it("is a select on a phone, with the pages of the categories too", async () => {
    const { user } = openWorkspace(`${SOLO}/overview`, { phone: true });
    await user.click(await screen.findByRole("combobox", { name: /Go To/ }));
    // The id contains a slash, which getElementById takes literally, while a CSS selector would
    // need it escaped. The part after the last underscore is the menu entry's own id.
    await user.click(document.getElementById("mobile_navigation_item_networking/configuration") as HTMLElement);
    expect(currentPath()).toBe(`${SOLO}/networking/configuration`);
  });
});

describe("a category's list", () => {
  it("is filtered by its tiles, also after coming back; going to another asks nothing", async () => {
    controlTime();
    const { user, goTo } = openWorkspace(`${BOATHOUSE}/power`);
    // No device is critical, so this filter empties the list. The next click replaces it with the
    // updates filter, which finds the one device.
    await user.click(await screen.findByLabelText("Critical: 0"));
    await showsDevices();
    await user.click(screen.getByLabelText("Update: 1"));
    await showsDevices("Winch power");

    await passTime(20_000);
    // Marks how many requests were sent up to here; the last line checks that switching lists
    // added none.
    const sent = service.requests().length;
    await goTo(`${BOATHOUSE}/surveillance`);
    await showsDevices("Slipway camera");
    expect(headerTexts()).not.toContain("Model");
    await user.click(screen.getByLabelText("Updates: 0"));
    // The camera has no update, so the list is empty. Discovered then still shows its device, and
    // Surveillance is empty again on return: each list keeps its own stored filter until Total
    // clears it.
    await showsDevices();
    await goTo(`${BOATHOUSE}/discovered`);
    await showsDevices("Unspecified");
    await goTo(`${BOATHOUSE}/surveillance`);
    await showsDevices();
    await user.click(screen.getByLabelText("Total: 1"));
    await showsDevices("Slipway camera");
    expect(service.requests().slice(sent)).toEqual([]);
  });

  // The kinds are keys of the simulated devices, such as "projector-1". Testing the predicate
  // directly checks the mapping from device type to category without opening a page.
  it.each([
    { kind: "transceiver", category: "entertainment" },
    { kind: "cast-streamer", category: "entertainment" },
    { kind: "projector", category: "entertainment" },
    { kind: "faceplate", category: "power" },
    { kind: "camera-bridge", category: "surveillance" },
  ] as const)("holds the $kind under $category", ({ kind, category }) => {
    expect(service.world.devices.get(`${kind}-1`)).toSatisfy(isCategoryDevice[category]);
  });

  it("counts the wireless clients of the network, as a link", async () => {
    openWorkspace(`${PIER}/networking`);
    // The pattern refuses a count of 0, so the search goes on until clients have been counted.
    const tile = await screen.findByLabelText(/^Wi-Fi Clients: [1-9]/);
    expect(tile).toHaveAttribute("href", "#/customers/harbour/pier-7/settings/wifi-management/client-list");
  });

  it.each([
    { isOn: false, more: [] },
    { isOn: true, more: [expect.stringMatching(/^Update/)] },
  ])("offers entertainment devices no transfer (updates: $isOn)", async ({ isOn, more }) => {
    setFlags({ bulkFWEntertainment: isOn });
    const { user } = openWorkspace("/customers/ashgrove/studio/categories/entertainment");
    await user.click(await waitFor(() => within(gridRow("studio-main")).getByLabelText("Select row")));
    await user.click(await screen.findByRole("combobox", { name: /^Bulk Actions/ }));
    // The comparison covers the complete option list in order, so an extra action such as a
    // transfer fails it. Only each option's first child node is read, which leaves out any further
    // content.
    expect(screen.getAllByRole("option").map((option) => option.firstChild?.textContent)).toEqual([
      "Monitor",
      "Move to Room",
      "Delete Devices",
      ...more,
    ]);
  });
});
