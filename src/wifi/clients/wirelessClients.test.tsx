/*
 * Tests the wireless client lists of a location and of a single device through the pages that show
 * them, with a test service behind. The location tests also prepare the browser's stored record
 * and control the clock, to tell a stored list from a requested one and to run the 30-second
 * refresh. Two smaller tests stand between the groups, for the signal icon's limits and for the
 * lookup of devices by id.
 */
import { render, screen, waitFor, within } from "@testing-library/react";
import { describe, expect, it } from "vitest";
import { localJson } from "~/services/storage/useStorage";
import { press } from "~test/buttons";
import { openDevicePage } from "~test/devicePage";
import { columnTexts } from "~test/grid";
import { controlTime, passTime } from "~test/render";
import { changeDevice, service } from "~test/service";
import { watchHook } from "~test/watchHook";
import { openWifi, wifiAt, wifiPath } from "~test/wifi";
import { useLocationDevicesById } from "../site/useLocationDevicesWithRooms";
import { WirelessClientSignal } from "./WirelessClientSignal";

const KEY = "locationNetworkClientLists";
const LISTS = "POST /v1/locations/networkclientlists";

/**
 * Makes a record as the hook stores it, with an age to set against the 30,000 ms limit. It has no
 * `wired` list, by which a later check can tell it from the service's answer.
 */
const stored = (locationId: string, ageMs: number) =>
  JSON.stringify({ locationId, lastCalled: Date.now() - ageMs, data: { wireless: [{ Mac: "02:00", Name: "Stored phone" }] } });

describe("of a location", () => {
  it("links the location's own devices, leaves out those that are away, and draws names as text", async () => {
    openWifi("hotel", "client-list");
    const phone = await screen.findByRole("link", { name: "Reception phone" });
    expect(phone).toHaveAttribute("href", "#/customers/seaview/hotel/device/hotel-phone/details");
    // The fourth client shows its MAC address, the fallback for one without a name. The fifth
    // looks like a formula and markup, and has to appear character for character.
    expect(columnTexts("name").slice(0, 5)).toEqual([
      "Reception phone",
      "Kitchen tablet",
      "Sam's laptop",
      "02:C1:00:00:00:03",
      "=1+1 <b>phone</b>",
    ]);
    expect(columnTexts("network")[2]).toBe("Seaview Events (5GHz)");
    // A listed client that matches no device of the location has no page to link to.
    expect(screen.queryByRole("link", { name: "Kitchen tablet" })).toBeNull();
  });

  // The first text differs from its cell in letter case. The second takes words from two cells,
  // network and name.
  it.each([
    ["02:c1:00:00:00:03", ["02:C1:00:00:00:03"]],
    ["5ghz kitchen", ["Kitchen tablet"]],
  ])("finds '%s' as the cells show it", async (text, names) => {
    const { user } = openWifi("hotel", "client-list");
    await screen.findByText("Kitchen tablet");
    await user.type(screen.getByRole("searchbox"), text);
    await waitFor(() => expect(columnTexts("name")).toEqual(names));
  });

  it("shows a fresh stored list without a request", async () => {
    localStorage.setItem(KEY, stored("hotel", 1000));
    openWifi("hotel", "client-list");
    await screen.findByText("Stored phone");
    expect(service.requests(LISTS)).toEqual([]);
  });

  // The first record fails by age, 31,000 ms against 30,000. The others are turned down by the
  // check of location and lists, which also removes them from storage.
  it.each([
    ["stale", () => stored("hotel", 31_000)],
    ["of another location", () => stored("villa", 0)],
    ["unreadable", () => "{broken"],
    ["without lists", () => JSON.stringify({ locationId: "hotel", lastCalled: Date.now() })],
  ])("replaces a stored list that is %s", async (_, text) => {
    localStorage.setItem(KEY, text());
    openWifi("hotel", "client-list");
    await screen.findByText("Kitchen tablet");
    // None of the prepared records has `wired`, so this one was written from the service's answer.
    expect(localJson.read(KEY)).toMatchObject({ locationId: "hotel", data: { wired: [] } });
  });

  it("keeps its rows through an answer without lists and a failure, and follows the next good one", async () => {
    controlTime();
    openWifi("hotel", "client-list");
    await screen.findByText("Kitchen tablet");
    service.answer(LISTS, { message: "Nothing to report" });
    // Time for two refreshes, both with an answer that has none of the three lists and so changes
    // nothing.
    await passTime(60_000);
    service.refuse(LISTS);
    await passTime(30_000);
    await screen.findByText("Failed to fetch Network Client List");
    // The last good lists are still held, so the error is told in a snackbar and does not replace
    // the grid.
    expect(screen.getByText("Kitchen tablet")).toBeVisible();

    service.answer(LISTS, { wireless: [{ Mac: "02:00", Name: "Newcomer" }] });
    await passTime(30_000);
    await waitFor(() => expect(columnTexts("name")).toEqual(["Newcomer"]));
  });

  // With no earlier lists to fall back on, the same error takes the grid's place.
  it("does not draw a failed first read as an empty list", async () => {
    const mend = service.refuse(LISTS);
    const { user } = openWifi("hotel", "client-list");
    await screen.findByText("The wireless clients could not be read.");
    mend();
    // The button refreshes at once, without waiting for the timer.
    await press(user, "Reload");
    expect(await screen.findByText("Kitchen tablet")).toBeVisible();
  });
});

// Takes the values on both sides of the limits at -71 and -61. 0 stands for no reading, with
// neither bars nor text.
it.each([
  [0, "0", ""],
  [-72, "1", "-72 dBm"],
  [-71, "2", "-71 dBm"],
  [-62, "2", "-62 dBm"],
  [-61, "3", "-61 dBm"],
])("a signal of %i has %s bars", (signal, bars, text) => {
  const { container } = render(<WirelessClientSignal signal={signal} />);
  expect([screen.getByTestId("WifiIconColor").dataset.bars, container.textContent]).toEqual([bars, text]);
});

it("finds a location's devices by id, each with its room", async () => {
  const { until } = watchHook(wifiPath("hotel", ""), () => useLocationDevicesById("hotel", true));
  // The fallbacks differ: hotel-hub is named "Unassigned" as a room but grouped under "Unknown".
  await until({
    data: {
      "hotel-spa": { roomName: "Spa", roomGroup: ["Spa", "hotel-spa"] },
      "hotel-hub": { roomName: "Unassigned", roomGroup: ["Unknown", "hotel-hub"] },
    },
  });
});

describe("of a device", () => {
  const DEVICE_LISTS = "POST /v1/devices/networkclientlists";

  it("sorts the greatest first, whatever the letter case", async () => {
    const wireless = [
      { Name: "beta", Rssi: -70 },
      { Name: "Gamma", Rssi: -80 },
      { Name: "Alpha", Rssi: -50 },
    ];
    service.answer(DEVICE_LISTS, { wireless });
    const { user } = openDevicePage("router-1/details");
    const table = (await screen.findByText("beta")).closest("table") as HTMLElement;
    // Clicks a column header and returns the names in row order, read from the table's strong
    // elements.
    async function namesAfter(header: string) {
      await user.click(within(table).getByText(header));
      return [...table.querySelectorAll("strong")].map(({ textContent }) => textContent);
    }
    // Status sorts by signal: -50, -70, -80. The next click turns that round.
    expect(await namesAfter("Status")).toEqual(["Alpha", "beta", "Gamma"]);
    expect(await namesAfter("Status")).toEqual(["Gamma", "beta", "Alpha"]);
    // The second click left the very order that is expected of the names below. Sorting once more
    // moves away from it, so the last check cannot pass on a click that does nothing.
    await namesAfter("Status");
    // By character code "beta" would come before "Gamma" here, as small letters rank above
    // capitals.
    expect(await namesAfter("Device Name")).toEqual(["Gamma", "beta", "Alpha"]);
  });

  it("tells a failed read from an empty list", async () => {
    service.refuse(DEVICE_LISTS);
    const { user } = openDevicePage("access-point-1/details");
    // The button is looked for inside the alert, so that another "Reload" on the page is not
    // pressed.
    const failure = (await screen.findByText("The wireless clients could not be read.")).closest("[role=alert]") as HTMLElement;
    service.answer(DEVICE_LISTS, { wireless: [] });
    await user.click(within(failure).getByRole("button", { name: "Reload" }));
    expect(await screen.findByText("There are no clients currently connected.")).toBeVisible();
  });

  // Either change moves the device's clients to the site-level page, at which the widget draws
  // nothing.
  it.each([
    ["the site is enrolled", () => wifiAt("pier-7").completeImport()],
    ["it has Wi-Fi 6", () => changeDevice("access-point-1", { hasWiFi6: true })],
  ])("goes once %s", async (_, manageAtSiteLevel) => {
    controlTime();
    openDevicePage("access-point-1/details");
    // The list has to be seen first, or its absence at the end would prove nothing.
    await screen.findByText("Wireless Client List");
    manageAtSiteLevel();
    await passTime(120_000);
    await waitFor(() => expect(screen.queryByText("Wireless Client List")).toBeNull());
  });
});
