/*
 * Checks that changes survive while the device's own report of them is still outstanding. The
 * first group makes two writes in a row on the stored records; the others work through the pages,
 * from list to form and back. `service.pace.reportSeconds` holds the report back, and
 * `storedRouter` and its siblings show what the service holds by then.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import {
  fill,
  findSaved,
  findSwitch,
  type Generation,
  NAME,
  openWireless,
  save,
  storedAccessPoint,
  storedBrevik,
  storedRouter,
} from "~test/deviceWifi";
import { changed, lateCase, losesNothing } from "~test/lateReports";
import { controlTime, passTime } from "~test/render";
import { service } from "~test/service";
import { relabelSecurity, type WapNetworkConfig } from "./access-point/WapNetworkConfig";
import { storedGuestConfig, storedNetworkConfig } from "./access-point/wap.slice";
import { storedWirelessSettings } from "./router-hub/routerWireless.slice";

/** Some models answer a mode in another spelling than they are told. */
const settingsOf = ({ mac, ...config }: WapNetworkConfig) => ({ ...config, security: relabelSecurity(config.security, false) });

// `time` picks the first or second body of a case. The two make different changes and `held` lists
// the outcome of both, so a second body built from an outdated record would show.
it.each([
  lateCase({
    deviceId: "router-1",
    stored: storedWirelessSettings,
    write: "putRouterWirelesssettingsV1",
    settingsOf: ({ dateTime, ...settings }) => settings,
    body: ({ radio_24, radio_5, bandsteering }, time) => {
      const networks = radio_24?.ssid ?? [];
      // The first write appends "Lab"; the second drops the network at index 1 and renames the
      // first to "Home". "Lab" must therefore be in the list that the second write starts from.
      const ssid =
        time === 1 ? [...networks, { name: "Lab", vlanId: 1, enabled: true }] : changed(networks.toSpliced(1, 1), 0, { name: "Home" });
      return { bandsteering, radio_5, radio_24: { ...radio_24, ssid } };
    },
    held: { radio_24: { ssid: ["Home", "Guests", "Lab"].map((name) => expect.objectContaining({ name })) } },
  }),
  lateCase({
    deviceId: "access-point-1",
    stored: (deviceId) => storedNetworkConfig(deviceId, 1),
    write: "updateWapNetworkConfig",
    settingsOf,
    // The second body only switches the network off, so the name and mode of the first have to
    // reach it through `fresh`.
    body: (fresh, time) => ({
      ...fresh,
      networkIndex: 1,
      ...(time === 1 ? { ssid: "Home", security: "WPA-PSK MIXED" } : { enabled: false }),
    }),
    held: { ssid: "Home", security: "WPAPSKMIXED", enabled: false },
  }),
  lateCase({
    deviceId: "access-point-1",
    stored: (deviceId) => storedGuestConfig(deviceId, "5GHz"),
    write: "updateWapGuestNetworkConfig",
    // The switch of a guest network is `guestEnabled`, so `enabled` is left out of its settings.
    settingsOf: ({ enabled, ...config }: WapNetworkConfig) => settingsOf(config),
    body: (fresh, time) => ({ ...fresh, interface: "5GHz", opMode: "AP", ...(time === 1 ? { ssid: "Guests" } : { guestEnabled: true }) }),
    held: { ssid: "Guests", guestEnabled: true },
  }),
])("$write, twice in a row, loses nothing", losesNothing);

/**
 * These are functions so that each call reads the store again, which the waiting assertions depend
 * on.
 */
const router = () => storedRouter().radio_24.ssid[1];
const accessPoint = () => storedAccessPoint().network(0);
const guest = () => storedAccessPoint().guestNetwork("2.4GHz");
/**
 * Scanners stands at index 1 of this list, although its address ends in 2.
 */
const brevik = () => storedBrevik().private_network.band24[1];

// Each row packs device, generation and network name into one string, which the test splits again.
// The expected settings differ in naming: a guest network has `guestEnabled`, the Brevik device
// "off" and "on".
it.each([
  ["router-1/newer/Sensors", "radio_24/1", router, { name: "Renamed", enabled: false, broadcast: false }],
  ["router-1/older/Sensors", "radio_24/1", router, { name: "Renamed", enabled: false, broadcast: false }],
  ["access-point-1/newer/Lobby", "radio_24/0", accessPoint, { ssid: "Renamed", enabled: false, broadcastEnabled: false }],
  ["access-point-1/older/Lobby", "radio_24/0", accessPoint, { ssid: "Renamed", enabled: false, broadcastEnabled: false }],
  ["access-point-1/newer/Visitors", "guest_radio_24/0", guest, { ssid: "Renamed", guestEnabled: false, broadcastEnabled: false }],
  ["access-point-1/older/Visitors", "guest_radio_24/0", guest, { ssid: "Renamed", guestEnabled: false, broadcastEnabled: false }],
  ["brevik-access-point-1/older/Scanners", "radio_24/2", brevik, { ssid: "Renamed", status: "off", hide: "on" }],
] as const)("%s: the list's switch, a new name and a hidden one all stay", async (network, place, held, settings) => {
  const [device, generation, name] = network.split("/");
  const form = `/customers/harbour/pier-7/device/${device}/configure-wireless-network/${place}`;
  // Kept for its identity: `toBe` compares references, so the wait below ends once the service
  // holds another object for this network.
  const before = held();
  service.pace.reportSeconds = 20;
  const { user, goTo } = openWireless(`${device}/configure`, generation as Generation);
  await user.click(await findSwitch(name));
  await waitFor(() => expect(held()).not.toBe(before));

  await goTo(form);
  await fill(NAME, "Renamed");
  await save();
  await findSaved();
  // Leaving and reopening starts the form anew, and the name it then shows must already be the
  // saved one.
  await goTo("/");
  await goTo(form);
  expect(await screen.findByLabelText(NAME)).toHaveValue("Renamed");
  await user.click(screen.getByLabelText(/^Broadcast/));
  await save();
  // The last save changed only the broadcast, so the new name and the switched-off state must have
  // been carried along from the earlier steps.
  await waitFor(() => expect(held()).toMatchObject(settings));
});

it.each([
  ["brevik-access-point-1", "older"],
  ["access-point-1", "newer"],
  ["access-point-1", "older"],
] as const)("a network added to %s (%s) shows at once, and opens as soon as the device has numbered it", async (device, generation) => {
  controlTime();
  service.pace.reportSeconds = 20;
  const { goTo } = openWireless(`${device}/configure-wireless-network`, generation);
  await fill(NAME, "Home");
  await fill(/^Passphrase/, "the-new-key");
  await save();
  await findSaved();
  await goTo("/");
  await goTo(`/customers/harbour/pier-7/device/${device}/configure`);
  expect((await screen.findAllByText("Home")).length).toBeGreaterThan(0);
  // Until the device has numbered the network, it is listed without a link, a switch or a delete
  // button.
  for (const name of screen.getAllByText("Home")) expect(name.closest("a")).toBeNull();
  expect(screen.queryByLabelText(/(Toggle|Delete) Home/)).toBeNull();

  // One minute takes the clock past the 20 seconds of the report, after which the link and the
  // delete buttons have to be there.
  await passTime(60_000);
  expect((await screen.findAllByText("Home"))[0].closest("a")).not.toBeNull();
  expect(screen.getAllByLabelText("Delete Home").length).toBe(screen.getAllByText("Home").length);
  expect(screen.queryByText(/still adding/)).toBeNull();
});

it("a Brevik network that was just added outlasts the next changes of the list", async () => {
  service.pace.reportSeconds = 20;
  const { user, goTo } = openWireless("brevik-access-point-1/configure-wireless-network");
  await fill(NAME, "Home");
  await fill("Passphrase", "the-new-key");
  await save();
  await findSaved();
  await goTo("/customers/harbour/pier-7/device/brevik-access-point-1/configure");
  await user.click(await screen.findByLabelText("Delete Scanners"));
  await user.click(await screen.findByText("Confirm"));
  // Deleting Scanners must not write back a list from before the addition: "Home" has to remain
  // beside "Workshop".
  await waitFor(() => expect(storedBrevik().private_network.band24.map(({ ssid }) => ssid)).toEqual(["Workshop", "Home"]));
  await findSwitch("Home");
  expect(screen.queryByText("Scanners")).toBeNull();
});
