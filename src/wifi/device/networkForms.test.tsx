/*
 * Drives the wireless network forms through rendered screens and checks what the test service was
 * sent and has stored. A typical test prepares a stored record, opens the form by its path, types,
 * saves, waits for the confirmation and compares the record. The first block runs once per form
 * generation, while later ones cover behaviour of a single generation or device kind. Preparation
 * comes before opening, because the form starts from what it reads then; the tests of simultaneous
 * changes break this order on purpose.
 */
import { screen, waitFor } from "@testing-library/react";
import { describe, expect, it, vi } from "vitest";
import { passphraseMode, wirelessMetaData } from "~service/wifi/device/wirelessRules";
import { deviceScreens } from "~test/devicePage";
import {
  fill,
  findSaved,
  findSwitch,
  generations,
  NAME,
  openWireless,
  save,
  storedAccessPoint,
  storedBrevik,
  storedRouter,
} from "~test/deviceWifi";
import { setFlags } from "~test/flags";
import { controlTime, currentPath, passTime } from "~test/render";
import { openScreens } from "~test/screens";
import { changeDevice, service } from "~test/service";

const FORM = "configure-wireless-network";
const PASSPHRASE = /^Passphrase/;
/**
 * Its 14 characters fit the 8 to 63 that WPA allows for a passphrase, so the forms accept it in
 * the modes that take one.
 */
const KEY = "the-stored-key";
const ROUTER_WRITE = "PUT /v1/router/wirelesssettings";
const NOT_SAVED = "Wireless network settings were not saved. Please try again.";

/**
 * Changes nothing but the name and returns after the save is confirmed, so any other difference in
 * the stored record comes from the form itself.
 */
async function rename(path: string, generation?: (typeof generations)[number]) {
  openWireless(path, generation);
  await fill(NAME, "Renamed");
  await save();
  await findSaved();
}

describe.each(generations)("the %s form", (generation) => {
  it.each(["WPA2PSK", "WPAPSKMIXED", "WPA-PSK MIXED", "WPA3-SAE", "WPA3-SAE MIXED", "WPA4-Next"])(
    "keeps an access point's passphrase in %s",
    async (security) => {
      Object.assign(storedAccessPoint().network(1), { security, password: KEY, vlanID: 7 });
      await rename(`access-point-1/${FORM}/radio_5/1`, generation);
      const network = storedAccessPoint().network(1);
      expect(network).toMatchObject({ ssid: "Renamed", password: KEY, interface: "5GHz", vlanID: 7 });
      // Separators are removed on both sides, so "WPA-PSK MIXED" and "WPAPSKMIXED" count as equal:
      // the save may respell the mode but not change it.
      expect(network.security?.replace(/\W/g, "")).toBe(security.replace(/\W/g, ""));
      // Expects an ISO time in UTC, with a four-digit year in front and "Z" at the end. A missing
      // entry is null and fails the match.
      expect(sessionStorage.getItem("access-point-1-lastWirelessActivity")).toMatch(/^\d{4}-.*Z$/);
      await waitFor(() => expect(currentPath()).toMatch(/access-point-1\/configure$/));
    },
  );

  it("keeps an access point's RADIUS server", async () => {
    await rename(`access-point-1/${FORM}/radio_5/4`, generation);
    // These values come from the prepared device rather than from this test, so they show that
    // settings left untouched are sent back.
    expect(storedAccessPoint().network(4)).toMatchObject({
      radiusServer: "10.0.0.12",
      radiusPort: 1812,
      radiusSecret: "sample-radius-secret",
    });
  });

  it("keeps a guest network's key and range", async () => {
    await rename(`access-point-1/${FORM}/guest_radio_5/2`, generation);
    const kept = { ssid: "Renamed", password: "sample-passphrase", guestEnabled: false, endingIp: "192.168.200.200" };
    expect(storedAccessPoint().guestNetwork("5GHz")).toMatchObject(kept);
    // A guest network is addressed by its interface, so the index in the page's path must not
    // reach the request.
    expect(service.bodies("PUT /v1/wap/guestnetworkconfig")[0]).not.toHaveProperty("networkIndex");
  });

  it("takes a guest network that reads WPA2 for one with a passphrase", async () => {
    storedAccessPoint().guestNetwork("5GHz").security = "WPA2";
    await rename(`access-point-1/${FORM}/guest_radio_5/2`, generation);
    // The bare "WPA2" is expected to come back as "WPA2-PSK", with the passphrase still there.
    expect(storedAccessPoint().guestNetwork("5GHz")).toMatchObject({ security: "WPA2-PSK", password: "sample-passphrase" });
  });

  it("keeps the accounting settings of a Wi-Fi 6 model", async () => {
    changeDevice("access-point-1", { hasWiFi6: true });
    // Accounting is switched on here because a network without such settings is saved with
    // `accountingEnabled: false`, as a later test expects. A form that filled in that value would
    // be noticed.
    const radius = { radiusServer: "10.0.0.9", radiusPort: 1645, radiusSecret: "hush", accountingEnabled: true };
    storedAccessPoint().network(4).radius = radius;
    await rename(`access-point-1/${FORM}/radio_5/4`, generation);
    expect(storedAccessPoint().network(4).radius).toEqual(radius);
  });

  it("keeps a router hub's client isolation where it can't be set", async () => {
    storedRouter().radio_24.ssid[1].clientIsolation = true;
    // `isPrivateDynamic: false` takes the setting out of the user's hands, yet the stored true has
    // to survive the save.
    const metaData = { ...wirelessMetaData([passphraseMode("wpa-psk-mixed", "Mixed")]), clientIsolation: { isPrivateDynamic: false } };
    service.answer("GET /v1/router/wirelesssettings", { ...storedRouter(), metaData });
    await rename(`router-1/${FORM}/radio_24/1`, generation);
    expect(storedRouter().radio_24.ssid[1]).toMatchObject({ name: "Renamed", clientIsolation: true });
  });

  // `record` is a function because the table is built before the tests run, and the record has to
  // be fetched inside the running test.
  it.each<{ page: string; record: () => object; unsaid: string[] }>([
    {
      page: "access-point-1, radio_5/1",
      record: () => storedAccessPoint().network(1),
      unsaid: ["enabled", "broadcastEnabled", "clientIsolation", "fastRoamingEnabled", "separationEnabled", "vlanTagged"],
    },
    {
      page: "access-point-1, guest_radio_5/2",
      record: () => storedAccessPoint().guestNetwork("5GHz"),
      unsaid: ["enabled", "guestEnabled", "broadcastEnabled", "clientIsolation"],
    },
    { page: "router-1, radio_24/1", record: () => storedRouter().radio_24.ssid[1], unsaid: ["enabled", "broadcast", "clientIsolation"] },
    { page: "mill-brevik, radio_24/0", record: () => storedBrevik("mill-brevik").private_network.band24[0], unsaid: ["status", "hide"] },
  ])("adds nothing of which the device says nothing: $page", async ({ page, record, unsaid }) => {
    // The clone is taken after the fields are blanked, and it is separate from the stored object,
    // so a save can't alter what it is compared with.
    const before = structuredClone(Object.assign(record(), Object.fromEntries(unsaid.map((name) => [name, undefined]))));
    // Turns "router-1, radio_24/1" into "router-1/configure-wireless-network/radio_24/1".
    await rename(page.replace(", ", `/${FORM}/`), generation);
    // `toEqual` treats an undefined property like a missing one, so an absent field passes while
    // an invented false fails. The name is stored under `name` or `ssid`, depending on the device.
    expect(record()).toEqual({ ...before, ...("name" in before ? { name: "Renamed" } : { ssid: "Renamed" }) });
  });

  it("tells on an access point's list that the save is still being applied", async () => {
    // Time is taken under control before the form opens, so that timers started by the save obey
    // `passTime`.
    controlTime();
    await rename(`access-point-1/${FORM}/radio_5/1`, generation);
    await passTime(1000);
    await screen.findByText(/is applying the saved settings/);
    // After one second the notice is there; after another sixty it must be gone and the renamed
    // network's switch back.
    await passTime(60_000);
    await findSwitch("Renamed");
    expect(screen.queryByText(/is applying the saved settings/)).toBeNull();
  });

  it.each(["wpa2-psk", "wpa-psk-mixed", "wpa3-sae", "wpa3-sae-mixed", "wpa4-next"])(
    "keeps a router hub's passphrase in %s",
    async (mode) => {
      // A router hub stores the mode as the key of the security object. The group key of 900
      // differs from the 1800 that another test expects for a newly chosen mode, so a reset to
      // that value would show.
      const security = { [mode]: { groupKey: 900, passphrase: KEY } };
      const before = Object.assign(storedRouter().radio_24.ssid[1], { security });
      await rename(`router-1/${FORM}/radio_24/1`, generation);
      expect(storedRouter().radio_24.ssid[1]).toEqual({ ...before, name: "Renamed" });
    },
  );

  it.each(["router-1", "mill-hub"])("keeps the accounting server of %s", async (deviceId) => {
    const before = storedRouter(deviceId).radio_5.ssid[1];
    await rename(`${deviceId}/${FORM}/radio_5/1`, generation);
    // Comparing the whole record covers the accounting server and also everything beside it.
    expect(storedRouter(deviceId).radio_5.ssid[1]).toEqual({ ...before, name: "Renamed" });
  });

  it("sends a new network again at once after a failure", async () => {
    controlTime();
    openWireless(`access-point-1/${FORM}`, generation);
    await fill(NAME, "Terrace");
    await fill(PASSPHRASE, KEY);
    // `refuse` makes the service fail this request until the function it returns is called.
    const mend = service.refuse("POST /v1/wap/network", 503);
    await save();
    await screen.findByText(NOT_SAVED);
    mend();
    await save();
    await findSaved();
    // Without a choice of radio, one save creates a network on both, hence two entries named
    // "Terrace". The refused attempt must have left none. No time is passed between the two saves,
    // so the second may not depend on a delay.
    expect(storedAccessPoint().networks.map(({ ssid }) => ssid)).toEqual(["Lobby", "Lobby Fast", "Staff", "Terrace", "Terrace"]);
  });

  it("edits the addressed one of two namesakes, and spares a colleague's new network", async () => {
    const { radio_24, radio_5 } = storedRouter();
    Object.assign(radio_24.ssid[1], { name: "Main", vlanId: 1 });
    openWireless(`router-1/${FORM}/radio_24/0`, generation);
    await fill(NAME, "Renamed");
    // The colleague's network appears after the form was opened, so the form's own copy of the
    // settings doesn't contain it.
    radio_5.ssid.push({ name: "Colleague" });
    await save();
    await findSaved();
    expect(storedRouter().radio_24.ssid.map(({ name }) => name)).toEqual(["Renamed", "Main", "Guests"]);
    // Two networks were there and the colleague's makes three. Writing back the form's earlier
    // copy would leave two.
    expect(storedRouter().radio_5.ssid).toHaveLength(3);
  });

  it("adds a network to both radios of a router hub once the warning is accepted", async () => {
    const track = vi.fn();
    vi.stubGlobal("productAnalytics", { track });
    // Band steering is what brings up the warning that has to be accepted before the save goes on.
    storedRouter().bandsteering = true;
    const { user } = openWireless(`router-1/${FORM}`, generation);
    await fill(NAME, "Lab");
    await save();
    await screen.findByText("Continue");
    // More than one "Cancel" may be on the screen, and the last in document order is the
    // warning's. Clicking it has to close the warning without a write.
    await user.click(screen.getAllByText("Cancel").at(-1) as HTMLElement);
    await waitFor(() => expect(screen.queryByText("Continue")).toBeNull());
    expect(service.requests(ROUTER_WRITE)).toEqual([]);

    await save();
    await user.click(await screen.findByText("Continue"));
    await findSaved();
    const added = { name: "Lab", enabled: true, broadcast: true, clientIsolation: false, vlanId: 1, canDelete: true };
    expect([storedRouter().radio_24.ssid.at(-1), storedRouter().radio_5.ssid.at(-1)]).toEqual([added, added]);
    // The event is expected once, although two records are created and the first attempt was
    // cancelled.
    expect(track).toHaveBeenCalledExactlyOnceWith("addNetwork_deviceSSID", expect.objectContaining({ type: "Router Hub", name: "Lab" }));
  });

  it("takes a router hub's new name only for a radio that lacks it", async () => {
    const { user } = openWireless(`router-1/${FORM}`, generation);
    await fill(NAME, "Sensors");
    // Waits for the whole name to be in the field, so that Enter submits this name and not an
    // earlier value.
    await waitFor(() => expect(screen.getByLabelText(NAME)).toHaveValue("Sensors"));
    await user.type(screen.getByLabelText(NAME), "{Enter}");
    await screen.findByText(/name must be unique/);
    // The name is taken on the 2.4GHz radio, which clashes while both radios are selected.
    // Choosing 5GHz alone settles it.
    await user.click(screen.getByLabelText("5GHz"));
    await save();
    await findSaved();
    expect(storedRouter().radio_5.ssid.at(-1)?.name).toBe("Sensors");
  });

  it("leaves an access point to the site that manages it", async () => {
    // The path lies outside what `openWireless` is used for here, so the flag that selects the
    // generation is set by hand.
    setFlags({ newDeviceDetails: generation === "newer" });
    openScreens(deviceScreens, { path: `/customers/seaview/hotel/device/hotel-office/${FORM}` });
    await screen.findByText(/are managed at a site level/);
    // The field's absence is checked after the message has appeared; before that it would prove
    // nothing, as the page might still be loading.
    expect(screen.queryByLabelText(NAME)).toBeNull();
  });

  it("takes an access point's name only for a radio that lacks it", async () => {
    const { user } = openWireless(`access-point-1/${FORM}`, generation);
    await fill(NAME, "Staff");
    await fill(PASSPHRASE, KEY);
    await waitFor(() => expect(screen.getByLabelText(PASSPHRASE)).toBeValid());
    await user.type(screen.getByLabelText(NAME), "{Enter}");
    await screen.findByText(/name must be unique/);
    await user.click(screen.getByLabelText("2.4GHz"));
    await save();
    await findSaved();
    // The newer form sends the name as `SSID`, the older one as `ssid`.
    const name = generation === "newer" ? { SSID: "Staff" } : { ssid: "Staff" };
    // Matching against an array also fixes its length, so exactly one request may have been made,
    // for the chosen radio.
    expect(service.bodies("POST /v1/wap/network")).toMatchObject([{ ...name, interface: "2.4GHz", security: "WPA2-PSK", password: KEY }]);
  });

  it("says when band steering could not be read, and keeps what was typed through another try", async () => {
    storedAccessPoint().system.steeringEnabled = true;
    const mend = service.refuse("GET /v1/wap/systemconfig", 400);
    const { user } = openWireless(`access-point-1/${FORM}/radio_5/1`, generation);
    await screen.findByText(/^Band Steering could not be read/);
    // The name is typed while band steering is still unknown, to see whether it outlasts the
    // reload.
    await fill(NAME, "Renamed");
    mend();
    await user.click(screen.getByText("Reload"));
    await waitFor(() => expect(screen.queryByText(/^Band Steering could not be read/)).toBeNull());
    expect(screen.getByLabelText(NAME)).toHaveValue("Renamed");
    await save();
    // The warning shows that the second read got through: steering is on, and the form now knows
    // it.
    await screen.findByText("Continue");
  });

  it("nests the RADIUS settings of a Wi-Fi 6 model, and does not warn of band steering", async () => {
    changeDevice("access-point-1", { hasWiFi6: true });
    storedAccessPoint().system.steeringEnabled = true;
    // `rename` doesn't click "Continue", so a warning would hold up the save and fail the test.
    await rename(`access-point-1/${FORM}/radio_5/4`, generation);
    // The flat settings of network 4 are expected inside `radius`, with accounting off because
    // nothing was stored about it.
    expect(storedAccessPoint().network(4).radius).toMatchObject({ accountingEnabled: false, radiusServer: "10.0.0.12", radiusPort: 1812 });
  });
});

describe("the newer form", () => {
  it("refuses bad names, and lets a failed save be sent again", async () => {
    const mend = service.refuse(ROUTER_WRITE);
    openWireless(`router-1/${FORM}/radio_24/0`);
    // The accented letter is enough to make the name invalid, and the two blanks typed next don't
    // count as a name.
    await fill(NAME, "Café");
    await screen.findByText("Network name contains invalid characters");
    await fill(NAME, "  ");
    await waitFor(() => expect(screen.getByText("Save")).toBeDisabled());
    await fill(NAME, "Sensors");
    await save();
    await screen.findByText("Failed to save wireless network settings");
    mend();
    await save();
    await findSaved();
    expect(storedRouter().radio_24.ssid[0].name).toBe("Sensors");
  });

  it("takes a RADIUS server's name, but no port beyond 65535", async () => {
    openWireless(`router-1/${FORM}/radio_5/1`);
    await fill(/^RADIUS Server/, "radius.example");
    // Ports are 16-bit numbers, so 65535 is the highest and 65536 the first value to refuse.
    await fill(/^RADIUS Port/, "65536");
    await screen.findByText("Enter a value between 1 and 65535");
    await waitFor(() => expect(screen.getByText("Save")).toBeDisabled());
    await fill(/^RADIUS Port/, "1812");
    await save();
    await findSaved();
    // Searching the serialised record finds the server's name at whatever depth the security
    // settings hold it.
    expect(JSON.stringify(storedRouter().radio_5.ssid[1])).toContain("radius.example");
  });

  it("sends an access point's other settings back as they came", async () => {
    const before = Object.assign(storedAccessPoint().network(1), { wmmEnabled: false });
    await rename(`access-point-1/${FORM}/radio_5/1`);
    // The request is checked as well as the record: the setting has to be sent, not merely left
    // alone by the service.
    expect(service.bodies("PUT /v1/wap/networkconfig")).toMatchObject([{ wmmEnabled: false }]);
    expect(storedAccessPoint().network(1)).toEqual({ ...before, ssid: "Renamed" });
  });

  it("drops the former mode's secrets", async () => {
    const { user } = openWireless(`router-1/${FORM}/radio_5/1`);
    await user.click(await screen.findByRole("combobox", { name: /Security Mode/ }));
    await user.click(await screen.findByText("WPA2-PSK (Recommended)"));
    await fill(PASSPHRASE, KEY);
    await save();
    await findSaved();
    // `toEqual` allows no further key, so the former mode has to be gone together with its
    // secrets. The group key of 1800 is filled in without being typed.
    expect(storedRouter().radio_5.ssid[1].security).toEqual({ "wpa2-psk": { groupKey: 1800, passphrase: KEY } });
  });

  it("says why a guest network with a broken range is not saved", async () => {
    // With three parts instead of four this is no IPv4 address. The user changes only the name, so
    // the message has to name the field at fault.
    storedAccessPoint().guestNetwork("5GHz").gatewayIp = "10.0.1";
    openWireless(`access-point-1/${FORM}/guest_radio_5/2`);
    await fill(NAME, "Renamed");
    await save();
    await screen.findByText("Gateway IP: Invalid IP address format");
  });
});

// Index 9 lies beyond the stored networks and "x" is no number; both have to end in the same
// message. `as const` keeps the generation a literal type that `openWireless` accepts.
it.each([
  ["router-1", "radio_5/9", "newer"],
  ["router-1", "radio_5/9", "older"],
  ["access-point-1", "radio_5/x", "newer"],
  ["brevik-access-point-1", "radio_24/9", "newer"],
] as const)("finds no network of %s at %s, %s", async (device, place, generation) => {
  openWireless(`${device}/${FORM}/${place}`, generation);
  await screen.findByText("Network configuration not found");
});

describe("the older form", () => {
  it("takes a key of 64 hexadecimal digits, but no passphrase of that length", async () => {
    openWireless(`router-1/${FORM}/radio_24/0`, "older");
    // WPA takes a passphrase of up to 63 characters or a raw key of 64 hexadecimal digits. "x" is
    // not hexadecimal, so 64 of them are neither.
    await fill(PASSPHRASE, "x".repeat(64));
    await screen.findByText(/63 characters/);
    // Four digits repeated 16 times make 64, in upper and lower case.
    await fill(PASSPHRASE, "aF09".repeat(16));
    await save();
    await findSaved();
    expect(storedRouter().radio_24.ssid[0].security).toMatchObject({ "wpa2-psk": { passphrase: "aF09".repeat(16) } });
  });

  it("empties the passphrase for another mode, and keeps what was typed of a RADIUS server", async () => {
    const { user } = openWireless(`mill-hub/${FORM}/radio_24/0`, "older");
    await user.click(await screen.findByLabelText("WPA3-SAE"));
    expect(screen.getByLabelText("Passphrase")).toHaveValue("");
    expect(screen.getByText("Save")).toBeDisabled();
    await user.click(screen.getByLabelText("WPA2-PSK"));
    // Going back to the stored mode brings the stored passphrase back, so the emptying applies to
    // the other mode alone.
    expect(screen.getByLabelText("Passphrase")).toHaveValue("sample-passphrase");

    await user.click(screen.getByLabelText("WPA2 Enterprise"));
    await fill("Radius Server", "10.1.1.1");
    await fill("Radius Secret", "hush");
    await fill("Radius Port", "65536");
    await screen.findByText("Please enter a value between 1 and 65535");
    await fill("Radius Port", "1645");
    // Both enterprise modes use a RADIUS server, so what was typed under the first has to be saved
    // under the second.
    await user.click(screen.getByLabelText("WPA/WPA2 Enterprise"));
    await save();
    await findSaved();
    // These are the values expected for an accounting server that is off and for which nothing was
    // typed.
    const accountingServer = { enabled: false, ip: "255.255.255.255", port: 1, secret: "", interval: 600 };
    const radius = { serverIp: "10.1.1.1", port: 1645, secret: "hush", accountingServer };
    expect(storedRouter("mill-hub").radio_24.ssid[0].security).toEqual({ "wpa-mixed": { groupKey: 3600, radius } });
  });

  // `hasAlert` tells whether the refusal also opens an alert, which has to be dismissed before
  // saving again.
  it.each([
    { page: `access-point-1/${FORM}/radio_5/1`, write: "PUT /v1/wap/networkconfig", hasAlert: false },
    { page: `router-1/${FORM}/radio_24/0`, write: ROUTER_WRITE, hasAlert: true },
    { page: `brevik-access-point-1/${FORM}/radio_24/0`, write: "PUT /v1/brevik/networks", hasAlert: true },
  ])("keeps what was typed at $page when the save is refused", async ({ page, write, hasAlert }) => {
    const mend = service.refuse(write, 400);
    const { user } = openWireless(page, "older");
    await fill(NAME, "Renamed");
    await save();
    await screen.findByText(NOT_SAVED);
    if (hasAlert) await user.click(screen.getByText("Ok"));
    mend();
    await save();
    await findSaved();
    // Refused requests are recorded too, so index 1 is the second attempt, made without typing the
    // name again.
    expect(JSON.stringify(service.bodies(write)[1])).toContain("Renamed");
  });

  it("starts from a switch that was still under way when it opened", async () => {
    const { user } = openWireless("access-point-1/configure", "older");
    // The switch's write is held back so that the form opens while it is unfinished, and it is
    // released once the form's address is reached.
    const release = service.hold("PUT /v1/wap/networkconfig");
    await user.click(await findSwitch("Lobby"));
    await user.click(screen.getByText("Lobby"));
    await waitFor(() => expect(currentPath()).toMatch(/radio_24\/0$/));
    release();
    await fill(NAME, "Renamed");
    await save();
    await findSaved();
    // `enabled: false` is the result of the switch. A form that started from the earlier state
    // would have turned the network on again with its save.
    expect(storedAccessPoint().network(0)).toMatchObject({ ssid: "Renamed", enabled: false });
  });

  it("shows a router hub's guest network read-only", async () => {
    openWireless(`router-1/${FORM}/guest_radio_24/2`, "older");
    expect(await screen.findByLabelText("Gateway IP")).toHaveValue("192.168.50.1");
    // Counts the inputs that can still be edited. This comes after the gateway address was found,
    // since a form not yet drawn would also give zero.
    expect(document.querySelectorAll("form input:not(:disabled)")).toHaveLength(0);
    expect(screen.queryByText("Save")).toBeNull();
  });

  it("never saves a WEP network", async () => {
    storedAccessPoint().network(1).security = "WEP";
    const { user } = openWireless(`access-point-1/${FORM}/radio_5/1`, "older");
    // Even another choice of mode must not open the way to saving, as the stored network uses WEP.
    await user.click(await screen.findByLabelText("Open"));
    expect(screen.getByText(/The WEP security mode is not supported/)).toBeVisible();
    expect(screen.getByText("Save")).toBeDisabled();
  });
});

it("the older guest form refuses a range that ends before it starts", async () => {
  openWireless(`access-point-1/${FORM}/guest_radio_5/2`, "older");
  // This address is well formed and is refused purely for its order relative to the stored
  // starting address.
  await fill("Ending IP", "192.168.200.2");
  await screen.findByText("Must not come before the starting IP");
  await waitFor(() => expect(screen.getByText("Save")).toBeDisabled());
});

describe("the Brevik form", () => {
  // A network names its security profile instead of holding the passphrase, so the profile has to
  // be looked up by that name.
  const profileOf = (name?: string) => storedBrevik().security_profiles.find(({ profile_name }) => profile_name === name);
  // Five encryptions on two kinds of network make ten cases.
  const cases = ["psk", "psk+ccmp", "psk2+ccmp", "psk-mixed+ccmp", "psk2"].flatMap((encryption) => [
    { encryption, section: "private_network" as const, page: "radio_24/0" },
    { encryption, section: "guest_network" as const, page: "guest_radio_24/50" },
  ]);

  it.each(cases)("keeps the passphrase of a profile in $encryption at $page", async ({ encryption, section, page }) => {
    // The empty object satisfies the type when no profile is found; the expectation at the end
    // would then fail.
    Object.assign(profileOf(storedBrevik()[section].band24[0].security_profile) ?? {}, { encryption, password: KEY });
    await rename(`brevik-access-point-1/${FORM}/${page}`);
    // The profile is looked up afresh because its name follows the network's: with "psk2" it
    // becomes "renamed_psk2_band24".
    expect(profileOf(storedBrevik()[section].band24[0].security_profile)).toMatchObject({
      profile_name: `renamed_${encryption}_band24`,
      password: KEY,
    });
  });

  it("writes the passphrase of an LA model's guest network", async () => {
    storedBrevik("mill-brevik").guest_network.band24[0].encryption = "psk+ccmp";
    openWireless(`mill-brevik/${FORM}/guest_radio_24/50`);
    await fill(NAME, "WORKSHOP FAST");
    await screen.findByText("Wireless network name must be unique");
    await fill(NAME, "Renamed");
    await fill("Passphrase", KEY);
    await fill("Ending IP", "192.168.200.150");
    await save();
    await findSaved();
    // On this model the passphrase is kept in the network's own record, while the address range
    // belongs to the guest section as a whole.
    expect(storedBrevik("mill-brevik").guest_network).toMatchObject({
      band24: [{ ssid: "Renamed", password: KEY }],
      dhcp_end: "192.168.200.150",
    });
  });

  it("adds a network with a profile for each band, and leaves after the alert", async () => {
    // Profile ids are strings, and the next has to be counted as a number: after "9" come "10" and
    // "11". Compared as text, "9" would rank above "10".
    Object.assign(storedBrevik().security_profiles.at(-1) ?? {}, { profile_id: "9" });
    const { user } = openWireless(`brevik-access-point-1/${FORM}`);
    await fill(NAME, "Home");
    await fill("Passphrase", KEY);
    expect(screen.getByLabelText("WPA-PSK")).toBeDisabled();
    expect(screen.queryByLabelText("WPA2 Enterprise")).toBeNull();
    await user.click(screen.getByLabelText("Both (2.4GHz & 5GHz)"));
    await save();
    await findSaved();
    expect(storedBrevik().security_profiles.slice(-2)).toEqual([
      { profile_name: "home_psk2+ccmp_band24", encryption: "psk2+ccmp", profile_id: "10", password: KEY },
      { profile_name: "home_psk2+ccmp_band5", encryption: "psk2+ccmp", profile_id: "11", password: KEY },
    ]);
    await user.click(screen.getByText("Ok"));
    // One row is expected for each band.
    expect(await screen.findAllByText("Home")).toHaveLength(2);
  });

  it("can be left during its save, and the list then shows what was saved", async () => {
    // The write is held until the form has been left, so its result arrives when the list is
    // already on the screen.
    const release = service.hold("PUT /v1/brevik/networks");
    const { user } = openWireless(`brevik-access-point-1/${FORM}/radio_24/0`);
    await fill(NAME, "Renamed");
    await save();
    await user.click(screen.getByLabelText("navigate back"));
    await screen.findByText("Add New Network");
    release();
    await findSwitch("Renamed");
  });

  it("shows an enterprise network's servers, and saves it only in another mode", async () => {
    const { user } = openWireless(`brevik-access-point-1/${FORM}/radio_5/1`);
    // A number input reports its value as a number, hence 1813 without quotes.
    expect(await screen.findByLabelText("Accounting Port")).toHaveValue(1813);
    expect(screen.getByLabelText("Radius Server")).toBeDisabled();
    expect(screen.getByText("Save")).toBeDisabled();
    await user.click(screen.getByLabelText("Open"));
    // Leaving the enterprise mode is enough to allow the save, as an open network needs no further
    // entry.
    expect(screen.getByText("Save")).toBeEnabled();
  });

  it("takes a record without radio data for a failed read", async () => {
    // The reply itself succeeds but contains no band, and the form must not take that for a device
    // without networks: it gives an alert and returns to the device's page.
    service.answer("GET /v1/brevik/networks", { private_network: {} });
    const { user } = openWireless(`brevik-access-point-1/${FORM}`);
    await screen.findByText("Cannot Connect");
    await user.click(screen.getByText("Ok"));
    await waitFor(() => expect(currentPath()).toMatch(/configure$/));
  });
});
