/*
 * Drives the access points section through its user interface against a fake service, whose sites,
 * such as "hotel", "villa" and "pier-7", the tests alter to set a scene. The usual path is to
 * arrange flags or service data, open the section, act as a user and then check the screen or the
 * service. What is arranged has to be in place before the step that reads it, which is mostly the
 * opening. A refusal set on the service lasts until the function it returned is called.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { answerDialog, bandSelect, card, editAccessPoints, openAccessPoints } from "~test/accessPoints";
import { button, press } from "~test/buttons";
import { setFlags } from "~test/flags";
import { controlTime, passTime } from "~test/render";
import { changeDevice, service } from "~test/service";
import { openWifi, wifiAt } from "~test/wifi";

const optionsOf = (select: HTMLElement) => [...select.querySelectorAll("option")].map(({ textContent }) => textContent);
/**
 * Uses `queryAll`, so a section without cards gives an empty list instead of an error. Several
 * tests rely on that to see the section close.
 */
const cardNames = () => screen.queryAllByTestId("access-points-card-header").map(({ textContent }) => textContent);

// The merge flag changes only the front of the list: one joint entry, or Wi-Fi 7 before Wi-Fi 6.
// The three other families follow in the same order in both cases.
it.each([
  { isMerged: true, first: ["Tarnel Wi-Fi 6/7"] },
  { isMerged: false, first: ["Tarnel Wi-Fi 7", "Tarnel Wi-Fi 6"] },
])("offers the site's families, beginning with $first", async ({ isMerged, first }) => {
  setFlags({ wifiManagementTarnelWifi6And7: isMerged });
  await openAccessPoints("hotel");
  expect(optionsOf(screen.getByLabelText("Wireless Family"))).toEqual([...first, "Tarnel Wi-Fi 5", "Brevik LA", "Brevik LK/LX"]);
});

it("sorts by name, searches addresses in any case, and can't edit nothing", async () => {
  // The stored address is in lower case and the search below is typed in upper case, so a match
  // proves that case is ignored.
  changeDevice("hotel-garden", { macAddress: "aa:bb:cc:dd:ee:ff" });
  const { user } = await openAccessPoints("hotel", "QVA");
  expect(card("Office AP").queryByText("LED:")).toBeNull();
  await user.selectOptions(screen.getByLabelText("Wireless Family"), "AXMIXED");
  expect(cardNames()).toEqual(["Ballroom AP", "Bar AP", "Garden AP", "Lobby AP"]);
  await user.type(screen.getByLabelText("Search access points"), "DD:EE");
  expect(cardNames()).toEqual(["Garden AP"]);
  // Typing adds to the text that is there, so the filter becomes "DD:EEx" and matches nothing. The
  // edit button disappears along with the last card.
  await user.type(screen.getByLabelText("Search access points"), "x");
  expect(screen.getByText("Looks like there's nothing here.")).toBeVisible();
  expect(screen.queryByRole("button", { name: "Edit Access Points" })).toBeNull();
});

// Each row has one reason of its own. Where `family` is absent, the section opens with its default
// family, so the "hotel" rows show that a problem elsewhere on the site can block editing too.
it.each([
  { at: "pier-7", family: "QVA", why: "it was never imported", arrange: () => {} },
  { at: "lodge", why: "its controller is in factory state", arrange: () => {} },
  { at: "hotel", why: "another family needs an import", arrange: () => wifiAt("hotel").radios.delete("hotel-spa") },
  { at: "hotel", why: "one has an update", arrange: () => changeDevice("hotel-bar", { hasFirmwareUpdate: true }) },
  { at: "villa", why: "its controller fails", arrange: () => service.refuse("GET /v1/orb/waps") },
])("$at can't be edited when $why", async ({ at, family, arrange }) => {
  // With these two flags off, editing is the only action on offer, so the button has the same name
  // whether it is plain or split.
  setFlags({ wifiManagementTarnelOptimizeProximity: false, wifiManagementTarnelWirelessBridge: false });
  arrange();
  await openAccessPoints(at, family);
  expect(button("Edit Access Points")).toBeDisabled();
});

it("edits from a fresh read only, and Cancel drops the edits", async () => {
  const { user } = await openAccessPoints("hotel", "LA");
  // Set after the section has opened, so the refusal hits the read that Edit starts and not the
  // first one.
  const mend = service.refuse("GET /v1/wifi/radios");
  await press(user, "Edit Access Points");
  await screen.findByText("The settings of the Access Points could not be read. Please try again.");
  expect(screen.queryByTestId("accessPointsCard")).toBeNull();

  mend();
  // Changed on the service after the page was read. A "4" in the editor can therefore only come
  // from a new read.
  Object.assign(wifiAt("hotel").radios.get("hotel-spa")?.current ?? {}, { channel: { band24: "4", band5: "36" } });
  // The second round finds "4" again although the first chose "8", which shows that Cancel kept
  // nothing.
  for (const _ of [1, 2]) {
    await press(user, "Edit Access Points");
    await screen.findByTestId("accessPointsCard");
    expect(bandSelect("Spa AP", "2.4GHz", "Channel")).toHaveValue("4");
    await user.selectOptions(bandSelect("Spa AP", "2.4GHz", "Channel"), "8");
    await press(user, "Cancel");
  }
});

// Follows one band through a chain of corrections, so the order of the steps matters: DFS opens up
// 160 MHz and channel 100, the mode then takes the width away, and switching DFS off takes the
// channel.
it("corrects width and channel when the mode or DFS takes them away", async () => {
  const { user } = await editAccessPoints("hotel");
  const select = (label: string) => bandSelect("Bar AP", "5GHz", label);
  expect(optionsOf(select("Bandwidth"))).not.toContain("160 MHz");
  await user.click(card("Bar AP").getByLabelText("DFS"));
  await user.selectOptions(select("Bandwidth"), "160 MHz");
  await user.selectOptions(select("Channel"), "100");
  await user.selectOptions(select("Wireless Mode"), "802.11n");
  // Only the width falls back, from 160 to 20. Channel 100 stays valid for the new mode as long as
  // DFS is on.
  expect([select("Bandwidth").value, select("Channel").value]).toEqual(["20", "100"]);
  await user.click(card("Bar AP").getByLabelText("DFS"));
  // Without DFS channel 100 is no longer available, and the field falls to "0".
  expect(select("Channel")).toHaveValue("0");
  expect(optionsOf(bandSelect("Ballroom AP", "6GHz", "Channel"))).toEqual(["Auto", "5", "21", "37", "53"]);
});

// Unlike the test above, nothing but the channel is touched between the two clicks on DFS. The
// earlier width and channel then come back, instead of "0".
it("takes back the channel when DFS is tried and given up", async () => {
  const { user } = await editAccessPoints("hotel");
  const select = (label: string) => bandSelect("Bar AP", "5GHz", label);
  const before = [select("Bandwidth").value, select("Channel").value];
  await user.click(card("Bar AP").getByLabelText("DFS"));
  await user.selectOptions(select("Channel"), "100");
  await user.click(card("Bar AP").getByLabelText("DFS"));
  expect([select("Bandwidth").value, select("Channel").value]).toEqual(before);
});

it("runs a channel optimisation from the split button, which locks the section meanwhile", async () => {
  // The clock is taken over before the section opens, so that the job's polling timers run on it
  // and `passTime` can move them.
  controlTime();
  const { user } = await openAccessPoints("hotel");
  await press(user, "More access point actions");
  const actions = screen.getAllByRole("menuitem").map(({ textContent }) => textContent);
  expect(actions).toEqual(["Edit Access Points", "Check AP Proximity", "Channel Optimization", "Configure Bridge Mode"]);
  await user.click(screen.getByRole("menuitem", { name: "Channel Optimization" }));
  // Choosing the menu item does not start the job yet; a button of the same name has to be pressed
  // as well.
  await press(user, "Channel Optimization");
  await screen.findByLabelText("The access points are busy");
  expect(button("Channel Optimization")).toBeDisabled();
  expect(button("Apply Changes")).toBeDisabled();
  // Moves the clock on by 36 seconds, after which the card shows the new channel, 149.
  await passTime(36_000);
  expect(await card("Bar AP").findByText("149")).toBeVisible();
});

it("shows a controller's group: the controller first, no 6 GHz in dual mode or without AFC", async () => {
  // Makes the study the controller, so its card must come first although "Hall AP" and "Pool AP"
  // precede it by name.
  wifiAt("villa").orb.masterId = "villa-study";
  await editAccessPoints("villa");
  expect(screen.queryByLabelText("Wireless Family")).toBeNull();
  expect(within(screen.getAllByTestId("accessPointsCard")[0]).getByText("Wi-Fi Controller")).toBeVisible();
  // The two access points lose 6 GHz in different ways: the study has no such band on its card,
  // while the pool still shows it with the power field disabled and a link to help.
  expect(card("Study AP").queryByText("6GHz")).toBeNull();
  expect(bandSelect("Pool AP", "6GHz", "Transmit Power")).toBeDisabled();
  expect(card("Pool AP").getByRole("link", { name: "Configuring AFC" })).toBeVisible();
  expect(optionsOf(bandSelect("Hall AP", "2.4GHz", "Transmit Power"))).toEqual(["Full - 25 dBm", "-3dB", "-6dB", "Min - 8 dBm"]);
  expect(button("Change Mode")).toBeDisabled();
});

// The refusal precedes the opening, so the first read of the radios fails. The cards are there all
// the same, and Reload fills in the missing settings.
it("says when the controller's radios could not be read", async () => {
  const mend = service.refuse("GET /v1/orb/radios");
  const { user } = await openAccessPoints("villa");
  await screen.findByText("The radio settings could not be read.");
  mend();
  await press(user, "Reload");
  expect(await card("Hall AP").findByText("Auto (802.3at)")).toBeVisible();
});

it("changes the optimisation mode in two steps, and can try again", async () => {
  const mend = service.refuse("PUT /v1/orb/channeloptimization");
  const { user } = await openAccessPoints("villa");
  await press(user, "Change Mode");
  // Apply stays disabled until a different mode is chosen.
  expect(button("Apply")).toBeDisabled();
  await user.click(screen.getByRole("radio", { name: /Performance/ }));
  await answerDialog(user, "Cancel");
  // The dialog is opened again and Apply pressed without a new choice, so "Performance" must have
  // outlasted the Cancel.
  await press(user, "Change Mode");
  await press(user, "Apply");
  await press(user, "Confirm");
  await screen.findByText("Failed to change channel optimization mode");
  // A failed change leaves nothing in local storage.
  expect(localStorage.getItem("SkylaneNetworksOptimization-villa")).toBeNull();

  mend();
  // The dialog is still open after the failure, so Confirm can be pressed again without starting
  // over. Success then closes the section, seen below as an empty list of cards.
  await answerDialog(user, "Confirm");
  expect(wifiAt("villa").orb.optimizationMode).toBe("performance");
  await waitFor(() => expect(cardNames()).toEqual([]));
});

it("has no optimisation mode outside the US", async () => {
  // The country is set on the controller's group before opening; with "CA" the button for the mode
  // is absent, not just disabled.
  wifiAt("villa").orb.countryCode = "CA";
  await openAccessPoints("villa");
  expect(screen.queryByText("Change Mode")).toBeNull();
});

it("comes back from a push with the family that was shown", async () => {
  controlTime();
  // "LA" is not the family the section opens with by default, so finding "Spa AP" at the end
  // proves that the choice survived while the cards were gone.
  const { user } = await openAccessPoints("hotel", "LA");
  await press(user, "Apply Changes");
  await answerDialog(user, "Confirm");
  await waitFor(() => expect(cardNames()).toEqual([]));
  await passTime(41_000);
  await waitFor(() => expect(cardNames()).toEqual(["Spa AP"]));
});

it("says that a site has no access points, instead of waiting for them", async () => {
  // An empty list is a successful answer, so the section must leave its loading state for the
  // empty message.
  service.answer("GET /v1/wifi/accesspoints", { items: [] });
  openWifi("pier-7");
  expect(await screen.findByText("Looks like there's nothing here.")).toBeVisible();
});

it("asks for no power cycle while the group is rebuilding", async () => {
  // The rebuild starts now and has a timeout of 180,000 ms, which is three minutes, so it is still
  // under way when the section opens. The refused request would otherwise count as an error; here
  // the three cards stay and no warning appears.
  const rebuild = { isRebuilding: true, isInTimeout: true, rebuildTimeout: 180_000, rebuildPollingInterval: 15_000 };
  localStorage.setItem("rebuild-location-villa", JSON.stringify({ ...rebuild, startedTimeStamp: Date.now() }));
  service.refuse("GET /v1/orb/waps");
  await openAccessPoints("villa");
  expect(cardNames()).toHaveLength(3);
  expect(screen.queryAllByText(/power cycle|could not be read/)).toEqual([]);
});
