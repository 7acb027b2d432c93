/*
 * Drives the whole form through its rendered pages against a simulated service, and judges it by
 * what the user sees and what arrives at the service. Helpers open a form by its address, fill in
 * and choose fields, and save. Tests mostly prepare the site before they open the form, since its
 * values are read then; a change made afterwards stands for one made elsewhere in the meantime.
 * The groups cover unchanged saves, new networks, the starting values, consistency between fields,
 * and sharing.
 */
import { act, screen, waitFor, within } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { describe, expect, it } from "vitest";
import { api } from "~/services/api";
import { store } from "~/services/store";
import type { NetworkSettings } from "~service/wifi/networkSettings";
import { latestSettings } from "~service/wifi/wifiSites";
import { button, press } from "~test/buttons";
import { setFlags } from "~test/flags";
import { currentPath } from "~test/render";
import { changeDevice, service } from "~test/service";
import { openWifi, wifiAt, wifiPath } from "~test/wifi";
import { siteWifiTags } from "../../site/siteWifi.slice";
import { familyLabels, type WirelessFamily } from "../../site/WirelessFamily";

/**
 * The pattern is anchored at both ends, so a label has to match as a whole; an asterisk after it
 * is allowed. The label goes into the pattern unescaped.
 */
const field = (label: string) => screen.getByLabelText(new RegExp(`^${label}\\s*\\*?$`), { selector: "input" });
const toggle = (name: string | RegExp) => screen.getByRole("switch", { name });
const card = (name: string) => screen.getByRole("group", { name });
/**
 * Gives the site's own record and not a copy, so a test can change the network in place. An
 * unknown id gives undefined.
 */
const stored = (id: string) => wifiAt("hotel").networks.filter(({ cloudSsidTemplateId }) => cloudSsidTemplateId === id)[0];
/**
 * Marks the site's cached answers as outdated, which makes the queries in use fetch again. It
 * stands in for a refresh that the user didn't ask for.
 */
const readAgain = () => act(() => void store.dispatch(api.util.invalidateTags([...siteWifiTags] as never[])));
/**
 * The round trip through JSON makes a deep copy that later changes at the site can't reach. It
 * also drops keys whose value is undefined, so a key set to undefined and a missing one compare as
 * equal.
 */
const snapshot = (at: string) => JSON.parse(JSON.stringify([wifiAt(at).networks, wifiAt(at).orb.networks, wifiAt(at).sharedNetworkId]));

async function openForm(at: string, page: string) {
  const { user } = openWifi(at, `configuration/${page}`);
  // The button appears once the form has been built from the answers; it may still be disabled at
  // this point.
  await screen.findByRole("button", { name: "Save Changes" });
  return user;
}

async function fill(user: UserEvent, texts: Record<string, string>) {
  for (const [label, text] of Object.entries(texts)) {
    // Clearing also focuses the field, and the paste goes to whatever has the focus, so the two
    // steps can't be swapped.
    await user.clear(field(label));
    await user.paste(text);
  }
}

async function choose(user: UserEvent, label: string, name: string) {
  await user.click(screen.getByRole("combobox", { name: new RegExp(label) }));
  await user.click(screen.getByRole("option", { name }));
  // Waits until the list has closed, so that the next step doesn't run into it.
  await waitFor(() => expect(screen.queryByRole("listbox")).toBeNull());
}

async function save(user: UserEvent, at: string) {
  await press(user, "Save Changes");
  // A successful save leads back to the list of networks. If the save fails the address stays the
  // same, and the test stops here.
  await waitFor(() => expect(currentPath()).toBe(wifiPath(at, "networks")));
}

/**
 * Adds a network to the hotel that is a copy of a stored one, apart from the given settings. The
 * copy is shallow: nested values such as `deviceIds` are shared with the model unless `settings`
 * replaces them.
 */
function addLike(modelId: string, cloudSsidTemplateId: string, settings: Partial<NetworkSettings>, isGuest = false) {
  const { deviceFamily, current } = stored(modelId);
  wifiAt("hotel").networks.push({ cloudSsidTemplateId, deviceFamily, isGuest, current: current && { ...current, ...settings } });
}

/** Its bands take seven networks each, the access point itself one more. */
function fillLobby(bands: NetworkSettings["bands"]) {
  // Seven networks fill the given bands and leave the access point's total one short of its limit,
  // so a test can fill a band without making the access point ineligible altogether.
  for (let number = 1; number <= 7; number++) addLike("hotel-ax", `full-${number}`, { deviceIds: ["hotel-lobby"], bands });
  const site = wifiAt("hotel");
  // Has to come after the copies, because hotel-ax is their model and is itself removed here;
  // without it `addLike` would have nothing to read. The ids of the copies don't match the pattern
  // and stay.
  site.networks = site.networks.filter(({ cloudSsidTemplateId }) => !/-(ax|guests|sensors)$/.test(cloudSsidTemplateId));
}

describe("saving unchanged changes nothing", () => {
  // The flag decides the route of the Tarnel networks: hotel-ax goes through axmixed with it and
  // through ax without it. Both rows must leave the site as it was, as must the guest networks, of
  // which some have a route of their own.
  it.each([
    { at: "hotel", page: "edit/hotel-ax", route: "wifi/networks/axmixed", isMixed: true },
    { at: "hotel", page: "edit/hotel-ax", route: "wifi/networks/ax" },
    { at: "hotel", page: "edit/hotel-sensors", route: "wifi/networks/ax" },
    { at: "hotel", page: "edit-guest/hotel-guests", route: "wifi/networks/ax/guest" },
    { at: "hotel", page: "edit/hotel-ax7", route: "wifi/networks/axmixed", isMixed: true },
    { at: "hotel", page: "edit/hotel-ax7", route: "wifi/networks/ax7" },
    { at: "hotel", page: "edit/hotel-qva", route: "wifi/networks/qva" },
    { at: "hotel", page: "edit-guest/hotel-conference", route: "wifi/networks/qva/guest" },
    { at: "hotel", page: "edit/hotel-la", route: "wifi/networks/la" },
    { at: "hotel", page: "edit/hotel-lklx", route: "wifi/networks/lklx" },
    { at: "villa", page: "edit/skylane-network-1", route: "orb/networks" },
    { at: "villa", page: "edit-guest/skylane-network-2", route: "orb/networks" },
  ])("$page through $route", async ({ at, page, route, isMixed = false }) => {
    setFlags({ wifiManagementTarnelWifi6And7: isMixed });
    const before = snapshot(at);
    await save(await openForm(at, page), at);
    // The comparison alone would also succeed if nothing had been sent, so the one request is
    // checked as well.
    expect(service.requests(`PUT /v1/${route}`)).toHaveLength(1);
    expect(snapshot(at)).toEqual(before);
  });

  it.each(["hotel-ax", "hotel-qva", "hotel-la", "hotel-lklx"])("%s in a security mode that the access points' tables lack", async (id) => {
    // No table offers this mode. The form has to send it back as it was read, and not fall back to
    // one that it knows.
    latestSettings(stored(id)).encryption = "wpa4-Next";
    const before = snapshot("hotel");
    await save(await openForm("hotel", `edit/${id}`), "hotel");
    expect(snapshot("hotel")).toEqual(before);
  });

  it("a controller's network of which nothing but the needful is known", async () => {
    const [{ id, name, isPrimary, mac, wlanBind24G }] = wifiAt("villa").orb.networks;
    // Leaves out the VLAN and the binding of the other two bands, which the form has to cope with
    // on opening.
    const sparse = { id, name, isPrimary, isGuest: false, mac, wlanBind24G, encryption: "wpa4-next", "x-passphrase": "sample-villa-key" };
    wifiAt("villa").orb.networks = [sparse];
    await save(await openForm("villa", "edit/skylane-network-1"), "villa");
    // Not quite unchanged: the form has an answer for the VLAN and for each band, so the save adds
    // "1" and two explicit falses. What was stored, the unknown encryption included, has to stay.
    // Index 1 of the snapshot holds the controller's networks.
    expect(snapshot("villa")[1]).toEqual([{ ...sparse, vlan: "1", wlanBind5G: false, wlanBind6G: false }]);
  });

  it("a network that is off and hidden, of which the service says neither", async () => {
    // Both the list and the details have to be silenced, or the form could still learn the state
    // from the other answer.
    for (const route of ["GET /v1/wifi/networks", "GET /v1/wifi/networks/details"]) {
      service.intercept(route, async (_, pass) => {
        // `JSON.parse` deletes a key for which its reviver returns undefined, and it visits every
        // level, so the two switches vanish wherever they stand in the answer.
        const withoutSwitches = (name: string, value: unknown) => (/^(enabled|broadcastEnabled)$/.test(name) ? undefined : value);
        return Response.json(JSON.parse(await (await pass()).text(), withoutSwitches));
      });
    }
    // The site knows that the network is hidden, but the answers no longer say so and the form
    // opens with the switch on. If the save sent what the form shows, the network would become
    // visible; the switch has to be left unsaid instead.
    latestSettings(stored("hotel-sensors")).broadcast = false;
    const before = snapshot("hotel");
    await save(await openForm("hotel", "edit/hotel-sensors"), "hotel");
    expect(snapshot("hotel")).toEqual(before);
  });

  it("a VLAN that is staged to be removed", async () => {
    const network = stored("hotel-qva");
    // The staged settings differ from the latest ones in the missing VLAN alone. The form has to
    // read them as they are and not fill the gap from the current settings, or the save would undo
    // the removal.
    network.pending = { ...latestSettings(network), vlanId: undefined };
    const before = snapshot("hotel");
    await save(await openForm("hotel", "edit/hotel-qva"), "hotel");
    expect(snapshot("hotel")).toEqual(before);
  });

  it("a VLAN id beyond those that can be typed", async () => {
    // The field takes ids up to 4092 when they are typed. A stored one beyond that must neither
    // block the save nor get lost as long as nobody changes it.
    latestSettings(stored("hotel-qva")).vlanId = 4094;
    const before = snapshot("hotel");
    await save(await openForm("hotel", "edit/hotel-qva"), "hotel");
    expect(snapshot("hotel")).toEqual(before);
  });

  it("a controller's access point that nobody has claimed", async () => {
    // No access point of the site has this address, so the form has no card for it. The save must
    // still send it back, or the network would be taken off that access point.
    wifiAt("villa").orb.networks[0].mac?.push("02:00:00:00:00:99");
    const before = snapshot("villa");
    await save(await openForm("villa", "edit/skylane-network-1"), "villa");
    expect(snapshot("villa")).toEqual(before);
  });

  it.each(["la", "lklx"])("a RADIUS network of the family %s", async (family) => {
    // The port is a number at the site and a text in the form, so it has to be turned back on the
    // way out for the snapshots to match.
    const radius = { radiusServer: "10.0.0.9", radiusPort: 1645, radiusSecret: "shared" };
    Object.assign(latestSettings(stored(`hotel-${family}`)), { encryption: "wpa2", password: undefined, radius });
    const before = snapshot("hotel");
    await save(await openForm("hotel", `edit/hotel-${family}`), "hotel");
    expect(snapshot("hotel")).toEqual(before);
  });
});

describe("a new network comes back as it was saved", () => {
  // `says` also tells how the save takes effect: a controller's network is applied, while the
  // others are staged as a pending addition. Guest networks of AX and QVA go to a route that ends
  // in guest, those of AX7 and LA to the family's common one.
  it.each([
    { family: "AXMIXED", page: "add", route: "wifi/networks/axmixed", says: "Network settings have pending addition" },
    { family: "AX7", page: "add-guest", route: "wifi/networks/ax7", says: "Guest Network settings have pending addition" },
    { family: "AX", page: "add-guest", route: "wifi/networks/ax/guest", says: "Guest Network settings have pending addition" },
    { family: "QVA", page: "add-guest", route: "wifi/networks/qva/guest", says: "Guest Network settings have pending addition" },
    { family: "LA", page: "add-guest", route: "wifi/networks/la", says: "Guest Network settings have pending addition" },
    { family: "LKLX", page: "add", route: "wifi/networks/lklx", says: "Network settings have pending addition" },
    { family: "ORB", page: "add", route: "orb/networks", says: "Network settings applied" },
  ])("$family, $page", async ({ family, page, route, says }) => {
    const at = family === "ORB" ? "villa" : "hotel";
    setFlags({ wifiManagementTarnelWifi6And7: family === "AXMIXED" });
    const user = await openForm(at, page);
    // The villa's form has the one family of its controller, so there is nothing to choose.
    if (at === "hotel") await choose(user, "Select Family", familyLabels[family as WirelessFamily]);
    await user.click(toggle("VLAN"));
    await fill(user, { "SSID Name": "Terrace", Passphrase: "on the terrace", "VLAN ID": "77" });
    await save(user, at);
    expect(screen.getByText(says)).toBeVisible();
    expect(service.requests(`POST /v1/${route}`)).toHaveLength(1);

    // Looks for the button inside the new network's row, since other networks have an Edit button
    // too.
    const row = (await screen.findByText("Terrace")).closest<HTMLElement>("[role=row]") ?? document.body;
    await user.click(within(row).getByRole("button", { name: "Edit" }));
    await screen.findByRole("heading", { name: page === "add" ? "Edit Network" : "Edit Guest Network" });
    expect(field("Passphrase")).toHaveValue("on the terrace");
    expect(field("VLAN ID")).toHaveValue("77");
    // The family is settled once the network exists, so the form for editing doesn't ask for it.
    expect(screen.queryByLabelText(/Select Family/)).toBeNull();
    await waitFor(() => expect(button("Save Changes")).toBeEnabled());
  });
});

describe("what the form starts from", () => {
  it("is read when it opens, not taken from the list", async () => {
    const { user } = openWifi("hotel");
    const row = (await screen.findByText("Seaview Spa")).closest<HTMLElement>("[role=row]") ?? document.body;
    // Renamed after the list was read but before the form opens. The new name can therefore come
    // only from a fresh read.
    latestSettings(stored("hotel-la")).name = "Renamed meanwhile";
    await user.click(within(row).getByRole("button", { name: "Edit" }));
    expect(await screen.findByLabelText(/SSID Name/)).toHaveValue("Renamed meanwhile");
    expect(button("5 GHz")).toBeDisabled();
  });

  it("is waited for, when a controller's network is opened by its address", async () => {
    // Holds back the radios while the networks are answered, so that the form has just part of
    // what it needs.
    const release = service.hold("GET /v1/orb/radios");
    openWifi("villa", "configuration/edit/skylane-network-1");
    // Waits until the networks have been asked for. Without this the missing button below would
    // prove nothing, as the page might not have started to load.
    await waitFor(() => expect(service.requests("GET /v1/orb/networks")).not.toEqual([]));
    expect(screen.queryByRole("button", { name: "Save Changes" })).toBeNull();
    release();
    expect(await screen.findByLabelText(/Passphrase/)).toHaveValue("sample-villa-key");
  });

  it("can't be saved while the details are unread, and is read again on request", async () => {
    // The returned function ends the refusal, so the same request succeeds after the reload.
    const mend = service.refuse("GET /v1/wifi/networks/details");
    const user = await openForm("hotel", "edit/hotel-ax");
    expect(screen.getByText(/settings of this network could not be read/)).toBeVisible();
    // The form is shown although the details are missing, but its fields then don't have the
    // stored values, such as the VLAN id 20. A save in that state would overwrite them.
    expect(button("Save Changes")).toBeDisabled();
    mend();
    await press(user, "Reload");
    await waitFor(() => expect(field("VLAN ID")).toHaveValue("20"));
    await waitFor(() => expect(button("Save Changes")).toBeEnabled());
  });

  // An id is not enough to find a network. It has to belong to the site in the address, and a
  // guest network isn't found under the page for ordinary ones: skylane-network-2 is a guest
  // network.
  it.each([
    { at: "hotel", page: "edit/gone", says: "This network could not be found." },
    { at: "villa", page: "edit/hotel-ax", says: "This network could not be found." },
    { at: "villa", page: "edit/skylane-network-2", says: "This network could not be found." },
    { at: "villa", page: "add", isOffline: true, says: "The Skylane Networks controller could not be read." },
  ])("$at, $page: $says", async ({ at, page, isOffline, says }) => {
    if (isOffline) changeDevice("villa-hall", { connectionState: "STATE4" });
    openWifi(at, `configuration/${page}`);
    expect(await screen.findByText(says)).toBeVisible();
    expect(screen.queryByRole("button", { name: "Save Changes" })).toBeNull();
  });

  it("shows a network as broadcast that says nothing of being hidden", async () => {
    // The band entry has no `hide`, so `storedSwitches` leaves the broadcast switch undefined and
    // the default of true applies. Reading the absence as false would show the network as hidden.
    const settings = { private_network: { band5: [{ ssid: "Seaview Spa", password: "sample-spa-key" }] } };
    service.answer("GET /v1/wifi/networks/details", { deviceFamily: "LA", currentSettingsLa: settings });
    await openForm("hotel", "edit/hotel-la");
    expect(toggle("Broadcast SSID")).toBeChecked();
  });

  it("has the network's own security profile, and sends the others as they are at the save", async () => {
    // Gives the site a second network of the family, with a security profile of its own. The
    // profile list now holds both, and the form has to pick the one named by the network.
    addLike("hotel-lklx", "tasting", { name: "Tasting", password: "the second key", securityProfile: { name: "tasting", id: "2" } });
    const user = await openForm("hotel", "edit/tasting");
    expect(field("Passphrase")).toHaveValue("the second key");
    // Comes after the form has opened. The save sends the whole list of profiles, so one built
    // from the values read at the opening would reset the colleague's password.
    latestSettings(stored("hotel-lklx")).password = "changed by a colleague";
    await fill(user, { Passphrase: "the third key" });
    await save(user, "hotel");
    // `toMatchObject` compares the length of arrays, so this also proves that there are two
    // profiles and no more.
    expect(service.bodies("PUT /v1/wifi/networks/lklx")).toMatchObject([
      { security_profiles: [{ password: "changed by a colleague" }, { profile_name: "tasting", password: "the third key" }] },
    ]);
  });
});

it("gives a Brevik network a profile of its own beside those of the site", async () => {
  // The id 4 leaves a gap after the first profile's 1.
  addLike("hotel-lklx", "tasting", { name: "Tasting", securityProfile: { name: "tasting", id: "4" } });
  const user = await openForm("hotel", "add");
  await choose(user, "Select Family", familyLabels.LKLX);
  await fill(user, { "SSID Name": "Terrace", Passphrase: "on the terrace" });
  await save(user, "hotel");
  // The new id is one above the highest in use. Counting the profiles would give 3 here, and
  // filling the gap would give 2. The profile's name comes from the network's name, its mode and
  // its band; band5 stands there because the form opens with both bands chosen and such a network
  // is created on 5 GHz.
  expect(service.bodies("POST /v1/wifi/networks/lklx")).toMatchObject([
    { security_profiles: [{ profile_id: "1" }, { profile_id: "4" }, { profile_name: "terrace_psk2_band5", profile_id: "5" }] },
  ]);
});

it("rests while something runs at the site, says what, and keeps what was typed", async () => {
  const user = await openForm("hotel", "edit/hotel-ax");
  await fill(user, { "SSID Name": "Terrace" });
  wifiAt("hotel").runWork("push", 10_000, () => {});
  // The work was started behind the form's back, so the site has to be read again before the form
  // can know of it.
  readAgain();
  await screen.findByText("Settings are being applied to the access points.");
  expect(field("SSID Name")).toBeDisabled();
  // The new read delivers the stored name as well. It must not replace what was typed, or the user
  // would lose it each time something runs at the site.
  expect(field("SSID Name")).toHaveValue("Terrace");
  expect(button("Save Changes")).toBeDisabled();
});

it("keeps what was typed when the save fails", async () => {
  // Refuses the writing request alone, so the form loads as usual and fails just at the save.
  service.refuse("PUT /v1/wifi/networks/axmixed");
  const user = await openForm("hotel", "edit-guest/hotel-guests");
  await fill(user, { "SSID Name": "Day guests" });
  await press(user, "Save Changes");
  await screen.findByText("Failed to save Guest Network settings. Please try again.");
  expect(field("SSID Name")).toHaveValue("Day guests");
});

it("does not save a network that no access point would carry", async () => {
  // Both access points are refused, each for its own reason, so no carrier is left. The warning
  // and the disabled button follow from that even though the network itself is stored and
  // unchanged.
  await openForm("annex", "edit/annex-ax");
  expect(card("Hall AP")).toHaveTextContent("Firmware update required");
  expect(card("Attic AP")).toHaveTextContent("Import required");
  expect(screen.getByText(/can't be saved until an eligible access point/)).toBeVisible();
  expect(button("Save Changes")).toBeDisabled();
});

it("keeps the last access point checked, and tells of one that the save would drop", async () => {
  // In repeater mode the Bar AP is no longer eligible, though it carries the network. That leaves
  // the Lobby AP as the lone carrier: its checkbox is locked, and a warning names the Bar AP.
  changeDevice("hotel-bar", { repeaterMode: true });
  const user = await openForm("hotel", "edit/hotel-sensors");
  expect(screen.getByRole("checkbox", { name: "Lobby AP" })).toBeDisabled();
  expect(screen.getByText("Saving removes this network from Bar AP.")).toBeVisible();
  // The order matters. Checking the Garden AP makes a second carrier, which unlocks the Lobby AP;
  // only then can that one be unchecked.
  await user.click(screen.getByRole("checkbox", { name: "Garden AP" }));
  await user.click(screen.getByRole("checkbox", { name: "Lobby AP" }));
  await save(user, "hotel");
  expect(stored("hotel-sensors").pending?.deviceIds).toEqual(["hotel-garden"]);
});

it("tells of a carrier of another family, which the form has no card for", async () => {
  setFlags({ wifiManagementTarnelWifi6And7: false });
  // Without the mixed family the form offers AX7 models alone, and the Bar AP isn't one. It gets
  // no card, so the warning is the one place where the user learns that the save drops it.
  latestSettings(stored("hotel-ax7")).deviceIds.push("hotel-bar");
  await openForm("hotel", "edit/hotel-ax7");
  expect(screen.getByText("Saving removes this network from Bar AP.")).toBeVisible();
});

it("tells what a Brevik network can't be given: both bands, no VLAN, sharing", async () => {
  const user = await openForm("hotel", "add");
  // Sharing is turned on while the chosen family still allows it. The later change of family has
  // to turn it off again, not merely disable the switch.
  await user.click(toggle(/Enable preview of SSID name/));
  await press(user, "Confirm");
  await choose(user, "Select Family", familyLabels.LKLX);
  expect(screen.getByText(/it is created on 5 GHz/)).toBeVisible();
  expect(screen.getByText(/is saved with VLAN 10/)).toBeVisible();
  expect(toggle(/Enable preview of SSID name/)).not.toBeChecked();
  expect(toggle(/Enable preview of SSID name/)).toBeDisabled();
  // Taking 5 GHz away leaves a single band, and the next step turns the VLAN on. Each removes the
  // cause of one warning, so both have to be gone.
  await press(user, "5 GHz");
  await user.click(toggle("VLAN"));
  expect(screen.queryByText(/created on 5 GHz|saved with VLAN/)).toBeNull();
});

it("tells when a new band takes the security mode away", async () => {
  // On these two bands WPA2-PSK is still on offer and nothing is said. Pressing 6 GHz below takes
  // the mode off the list, and the warning names both the old mode and its replacement.
  Object.assign(latestSettings(stored("hotel-ax7")), { encryption: "WPA2-PSK", bands: ["band24", "band5"] });
  const user = await openForm("hotel", "edit/hotel-ax7");
  await press(user, "6 GHz");
  expect(await screen.findByText("The security mode WPA2-PSK can't be kept. Saving changes it to WPA3-SAE.")).toBeVisible();
});

it("lets a full access point close no band, and hold no switch, for the others", async () => {
  fillLobby(["band24", "band5"]);
  // The Lobby AP is now full on both bands and runs in an older wireless mode. Either would
  // restrict the form if the access point counted as a carrier; as it is refused, neither may.
  Object.assign(wifiAt("hotel").radios.get("hotel-lobby")?.current ?? {}, { band5: { wirelessMode: "11ac" } });
  const user = await openForm("hotel", "add");
  await press(user, "View advanced settings");
  expect(card("Lobby AP")).toHaveTextContent("Max SSID limit reached");
  expect(toggle("Wi-Fi 6/7")).toBeEnabled();
  await fill(user, { "SSID Name": "Terrace", Passphrase: "on the terrace" });
  await save(user, "hotel");
  // The Lobby AP is absent from the devices, while the bands it has no room on and the Wi-Fi 6
  // switch are sent as for the others.
  expect(service.bodies("POST /v1/wifi/networks/axmixed")).toMatchObject([
    { interfaces: ["2.4GHz", "5GHz", "6GHz"], devices: ["hotel-bar", "hotel-ballroom", "hotel-garden"], wifi6: true },
  ]);
});

it("names the access point that closes a band", async () => {
  // With 5 GHz full and one place left in total, the Lobby AP stays eligible, because the lowest
  // chosen band is 2.4 GHz. It therefore remains checked and closes 5 GHz for the network.
  fillLobby(["band5"]);
  const user = await openForm("hotel", "add");
  expect(await screen.findByText("No room for another network on 5 GHz: Lobby AP.")).toBeVisible();
  expect(button("5 GHz")).toBeDisabled();
  // Once unchecked it is no longer a carrier, so its limit stops counting and the band opens at
  // once.
  await user.click(screen.getByRole("checkbox", { name: "Lobby AP" }));
  expect(button("5 GHz")).toBeEnabled();
});

describe("the values stay consistent", () => {
  it("MLO goes with the last Wi-Fi 7 access point, and frees band steering", async () => {
    const user = await openForm("hotel", "add");
    await press(user, "View advanced settings");
    await user.click(toggle("MLO"));
    // The Ballroom and Garden APs are the ones with Wi-Fi 7 here. Band steering is free again only
    // because MLO went off together with the second of them; had it stayed on unseen, the switch
    // would still be blocked.
    await user.click(screen.getByRole("checkbox", { name: "Ballroom AP" }));
    await user.click(screen.getByRole("checkbox", { name: "Garden AP" }));
    expect(toggle("Band Steering")).toBeEnabled();
  });

  it("MLO excludes band steering, and needs two bands", async () => {
    const user = await openForm("hotel", "add");
    await press(user, "View advanced settings");
    // Band steering goes on first, so that turning MLO on has something to clear. Disabling the
    // switch without clearing it would send both.
    await user.click(toggle("Band Steering"));
    await user.click(toggle("MLO"));
    expect(toggle("Band Steering")).not.toBeChecked();
    expect(toggle("Band Steering")).toBeDisabled();
    // The form starts with all three bands. Without 6 GHz and 2.4 GHz only 5 GHz is left, which is
    // one too few for MLO.
    await press(user, "6 GHz");
    await press(user, "2.4 GHz");
    expect(toggle("MLO")).not.toBeChecked();
    expect(toggle("MLO")).toBeDisabled();
  });

  it("6 GHz alone narrows a controller's modes and access points, and holds Wi-Fi 6/7 on", async () => {
    const user = await openForm("villa", "add");
    await press(user, "View advanced settings");
    // Turned off first, to show that the form turns it on again when 6 GHz is the last band left,
    // and then locks it.
    await user.click(toggle("Wi-Fi 6/7"));
    await press(user, "2.4 GHz");
    await press(user, "5 GHz");
    expect(screen.getByRole("combobox", { name: /Security Mode/ })).toHaveTextContent("WPA3-SAE");
    expect(toggle("Wi-Fi 6/7")).toBeChecked();
    expect(toggle("Wi-Fi 6/7")).toBeDisabled();
    // The texts of the card's parts are joined without spaces: two labels and the reason. The
    // access point is a Wi-Fi 7 model, but its radios run in dual-band mode and so can't serve 6
    // GHz.
    expect(card("Study AP")).toHaveTextContent("Dual-bandWi-Fi 7Wi-Fi 7 not supported");
  });

  // Only a mode known to be older holds the switch off. A missing mode and one that the form has
  // never heard of leave it alone, so that new hardware doesn't lose the features.
  it.each([
    { wirelessMode: "11ac", isHeldOff: true },
    { wirelessMode: undefined, isHeldOff: false },
    { wirelessMode: "11bn", isHeldOff: false },
  ])("an access point in the wireless mode $wirelessMode holds Wi-Fi 6 off: $isHeldOff", async ({ wirelessMode, isHeldOff }) => {
    Object.assign(wifiAt("hotel").radios.get("hotel-bar")?.current ?? {}, { band5: { wirelessMode } });
    const user = await openForm("hotel", "edit/hotel-ax");
    await press(user, "View advanced settings");
    // The switch is both off and locked, or neither; a locked switch that still stood on would
    // send a feature that the radio can't run.
    expect(toggle("Wi-Fi 6/7")).toHaveProperty("checked", !isHeldOff);
    expect(toggle("Wi-Fi 6/7")).toHaveProperty("disabled", isHeldOff);
  });

  it("fields that have gone block no save, and a VLAN that was off comes back empty", async () => {
    const user = await openForm("hotel", "edit/hotel-qva");
    // Leaves two fields invalid: an unfinished address, and an id one above the highest that can
    // be typed, 4092.
    await fill(user, { "Radius Server IP Address": "10.0", "VLAN ID": "4093" });
    await screen.findByText("Enter a value between 2 and 4092");
    // Off and on again: the rejected id must not come back with the field.
    await user.click(toggle("VLAN"));
    await user.click(toggle("VLAN"));
    expect(field("VLAN ID")).toHaveValue("");
    await user.click(toggle("VLAN"));
    // With the VLAN off, its field no longer counts, so it is the unfinished RADIUS address that
    // still blocks the save.
    expect(button("Save Changes")).toBeDisabled();
    // An open network has no RADIUS server. The field disappears together with its error, and the
    // save goes through.
    await choose(user, "Security Mode", "Open");
    await save(user, "hotel");
    expect(stored("hotel-qva").pending).toMatchObject({ encryption: "OPEN" });
    // The values of both vanished fields have to be absent from what is staged, not sent as empty
    // texts.
    expect(stored("hotel-qva").pending).not.toHaveProperty("radius");
    expect(stored("hotel-qva").pending).not.toHaveProperty("vlanId");
  });

  it("a Wi-Fi 7 model of the R80 generation takes ASCII passphrases only", async () => {
    const user = await openForm("hotel", "edit/hotel-ax");
    await fill(user, { Passphrase: "schöne Aussicht" });
    // The umlaut is accepted by the access points checked so far. The same text becomes invalid
    // when the Ballroom AP joins, without the field being touched, so a change of the selection
    // has to run the passphrase's check again.
    await waitFor(() => expect(button("Save Changes")).toBeEnabled());
    await user.click(screen.getByRole("checkbox", { name: "Ballroom AP" }));
    await screen.findByText("Use ASCII characters only");
    expect(button("Save Changes")).toBeDisabled();
  });
});

describe("sharing with Keystead", () => {
  const sharing = () => toggle(/Enable preview of SSID name/);

  it("asks before it takes another network's place", async () => {
    const user = await openForm("hotel", "add");
    await fill(user, { "SSID Name": "Terrace", Passphrase: "on the terrace" });
    // The switch goes on before the question is answered, and another network holds the place, so
    // the dialog opens.
    await user.click(sharing());
    expect(await screen.findByRole("dialog")).toHaveTextContent(
      "have Seaview Staff enabled for sharing in Keystead. Enabling Terrace will",
    );
    // Closing the dialog counts as a no and takes the switch back. The second attempt has to ask
    // again, which shows that the first left nothing behind.
    await user.click(screen.getByTestId("dialog-close-button"));
    expect(sharing()).not.toBeChecked();
    await user.click(sharing());
    await press(user, "Confirm");
    await save(user, "hotel");
    // Read after the save, because the new network has its id only then. The name proves that the
    // shared place has passed to it.
    expect(latestSettings(stored(wifiAt("hotel").sharedNetworkId ?? "")).name).toBe("Terrace");
  });

  it("pauses while the network is off, and asks nothing about the shared network itself", async () => {
    const user = await openForm("hotel", "edit/hotel-ax");
    await user.click(toggle("Enable Wireless Network"));
    // The switch shows off while the network is off, but the choice is remembered: turning the
    // network on again brings it back without a click.
    expect(sharing()).not.toBeChecked();
    expect(sharing()).toBeDisabled();
    await user.click(toggle("Enable Wireless Network"));
    expect(sharing()).toBeChecked();
    // Off and on again by hand. This network already holds the shared place, so it displaces
    // nothing and no dialog may open.
    await user.click(sharing());
    await user.click(sharing());
    expect(screen.queryByRole("dialog")).toBeNull();
  });
});
