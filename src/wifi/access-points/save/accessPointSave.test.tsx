/*
 * Drives the access point editor as a user would, against a simulated service, and checks what was
 * sent, what the service then holds and which messages appear. Radio templates are staged and then
 * pushed, while a controller's group goes out in one request without a push. Several tests change
 * the service's data behind the page's back or make it refuse or hold requests, to show that edits
 * and other people's changes both survive.
 */
import { act, screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { api } from "~/services/api";
import { store } from "~/services/store";
import type { SiteRadio } from "~service/wifi/wifiSites";
import { answerDialog, bandSelect, card, editAccessPoints, saveAccessPoints } from "~test/accessPoints";
import { button, press } from "~test/buttons";
import { setFlags } from "~test/flags";
import { controlTime, passTime } from "~test/render";
import { changeDevice, service } from "~test/service";
import { wifiAt } from "~test/wifi";
import { siteWifiTags } from "../../site/siteWifi.slice";
import type { TarnelRadioSettings } from "../radios/RadioTemplate";

/**
 * Hands out the service's own object, so setting its `pending` acts as a colleague's write, and a
 * later save shows up in the same object. The cast gives Brevik radios the Tarnel type as well,
 * though their settings stand in another order.
 */
const radioOf = (deviceId: string) =>
  wifiAt("hotel").radios.get(deviceId) as SiteRadio & Record<"current" | "pending", TarnelRadioSettings>;
/**
 * The card goes by its stored name even while another is being typed, so "Bar AP" is valid until
 * the save.
 */
const nameField = (name: string) => card(name).getByLabelText(/Device Name/);
/**
 * Makes the page read the site again without a write of its own. The answers come later, so wait
 * for their effect.
 */
const readAgain = () => act(() => void store.dispatch(api.util.invalidateTags([...siteWifiTags] as never[])));

it("saves names and radios, pushes them and reads them back", async () => {
  controlTime();
  const { user } = await editAccessPoints("hotel");
  await user.type(nameField("Bar AP"), "2");
  // The switch swaps the channel list of the band, so it is set before the channel is chosen.
  await user.click(card("Bar AP").getByLabelText("DFS"));
  await user.selectOptions(bandSelect("Bar AP", "5GHz", "Channel"), "100");
  // The second select is there only once "Custom" is chosen.
  await user.selectOptions(bandSelect("Bar AP", "2.4GHz", "Transmit Power"), "Custom");
  await user.selectOptions(bandSelect("Bar AP", "2.4GHz", "Custom Transmit Power"), "10 dBm");
  await saveAccessPoints(user);
  await screen.findByText("Access Points Updated");

  // One card was edited, yet four templates and four names are written.
  expect([service.requests("PUT /v1/wifi/radios/ax7").length, service.requests("PUT /v1/devices").length]).toEqual([4, 4]);
  // The form holds text, but the service must get numbers. The automatic channel, which nobody
  // touched, stays 0.
  expect(radioOf("hotel-bar").pending).toMatchObject({ band24: { channel: 0, transmitPower: 10 }, band5: { channel: 100, dfs: true } });
  await waitFor(() => expect(screen.queryByTestId("AccessPointsFormToolbar")).toBeNull());
  // The cards show the new values only after the push has finished and the site has been read
  // again, so the clock is moved on.
  await passTime(41_000);
  expect(await screen.findByText("Custom - 10 dBm")).toBeVisible();
  expect(card("Bar AP2").getByText("100")).toBeVisible();
});

it.each([
  { family: "AX", deviceId: "hotel-bar", path: "ax" },
  { family: "AX7", deviceId: "hotel-ballroom", path: "ax7" },
  { family: "QVA", deviceId: "hotel-office", path: "qva" },
  { family: "LA", deviceId: "hotel-spa", path: "la" },
  { family: "LKLX", deviceId: "hotel-cellar", path: "lklx" },
])("$family: saving unchanged keeps what is staged, even a channel that the tables lack", async ({ family, deviceId, path }) => {
  setFlags({ wifiManagementTarnelWifi6And7: false });
  const radio = radioOf(deviceId);
  // Families starting with L keep one object for each setting, so the channel is replaced for both
  // bands at once. The others keep one for each band, where only the channel may differ.
  const change = family.startsWith("L")
    ? { channel: { band24: "auto", band5: "165" } }
    : { band24: { ...radio.current.band24, channel: 11 }, band5: { ...radio.current.band5, channel: 165 } };
  const staged = { ...radio.current, ...change };
  radio.pending = staged;

  const { user } = await editAccessPoints("hotel", family);
  await saveAccessPoints(user);
  await screen.findByText("Access Points Updated");
  expect(service.requests(`PUT /v1/wifi/radios/${path}`)).not.toEqual([]);
  // A new object proves that the save did write; equal contents alone could also mean that nothing
  // was sent.
  expect(radio.pending).not.toBe(staged);
  // Channel 165 comes back because the update starts from the staged block and adds only what the
  // user changed.
  expect(radio.pending).toEqual({ ...staged, country_code: "US" });
});

it("writes a Brevik model's channels by band, the automatic one as a word", async () => {
  const { user } = await editAccessPoints("hotel", "LA");
  await user.selectOptions(bandSelect("Spa AP", "2.4GHz", "Channel"), "3");
  await user.selectOptions(bandSelect("Spa AP", "5GHz", "Channel"), "Auto");
  await saveAccessPoints(user);
  // The select's "0" is written as "auto", and "3" stays text, where a Tarnel band would get a
  // number.
  await waitFor(() => expect(radioOf("hotel-spa").pending).toMatchObject({ channel: { band24: "3", band5: "auto" } }));
});

it("keeps edits with their access point through a colleague's changes and push", async () => {
  controlTime();
  const { user } = await editAccessPoints("hotel");
  await user.selectOptions(bandSelect("Bar AP", "2.4GHz", "Channel"), "9");
  // From here on the access points read and the cards being edited no longer line up by index, so
  // the edit must be matched by deviceId.
  service.world.devices.delete("hotel-lobby");
  const ballroom = radioOf("hotel-ballroom");
  ballroom.pending = { ...ballroom.current, enableLED: false };
  // The push runs for ten seconds, during which the editor is locked. The 21 seconds below outlast
  // it.
  wifiAt("hotel").runWork("push", 10_000, () => wifiAt("hotel").completePush());
  readAgain();
  await waitFor(() => expect(button("Save")).toBeDisabled());
  expect(nameField("Bar AP")).toBeDisabled();

  await passTime(21_000);
  await waitFor(() => expect(nameField("Bar AP")).toBeEnabled());
  await saveAccessPoints(user);
  await screen.findByText("Access Points Updated");
  expect(radioOf("hotel-bar").pending.band24?.channel).toBe(9);
  // The colleague's enableLED was never touched in this editor, so the save has to carry it along.
  expect(ballroom.pending).toMatchObject({ enableLED: false, band24: { channel: 0 } });
});

it("sends nothing without a name, also of a card that is not drawn, or without the confirmation", async () => {
  const { user } = await editAccessPoints("hotel");
  await press(user, "Save");
  // Closing the dialog must count as a refusal; the check for PUT requests at the end covers this
  // attempt too.
  await answerDialog(user, "Close");
  await user.clear(nameField("Bar AP"));
  // Blanks alone are no name, because the check trims first.
  await user.type(nameField("Bar AP"), "  ");
  await waitFor(() => expect(nameField("Bar AP")).toBeInvalid());
  // The search takes the faulty card off the screen, so the message has to name the access point.
  await user.type(screen.getByLabelText("Search access points"), "lobby{Enter}");
  await press(user, "Save");
  await screen.findByText("Please correct the settings of Bar AP.");
  expect(service.requests().filter(({ method }) => method === "PUT")).toEqual([]);
});

it("keeps the editor after a failed write, and tells of a failed rename and push", async () => {
  // The function returned here ends the refusal when called.
  const mend = service.refuse("PUT /v1/wifi/radios/qva");
  const { user } = await editAccessPoints("hotel", "QVA");
  await user.click(screen.getByLabelText("Fast Roaming"));
  await saveAccessPoints(user);
  await screen.findByText("Unable to update Access Points. Please try again.");
  expect(screen.getByLabelText("Fast Roaming")).toBeChecked();
  // A push must not follow a template that was not written.
  expect(service.requests("POST /v1/wifi/push")).toEqual([]);

  mend();
  // The templates now get through while the rename and the push fail. The save still counts as
  // done, with one message for each failure.
  service.refuse("PUT /v1/devices");
  service.refuse("POST /v1/wifi/push");
  await saveAccessPoints(user);
  await screen.findByText("Access Points Updated");
  expect(screen.getByText("Unable to apply changes. Please try again.")).toBeVisible();
  expect(screen.getByText("Unable to rename Office AP. Please try again.")).toBeVisible();
  // The templates were staged but not pushed, so they remain as pending changes.
  expect(await screen.findByText("3 pending changes")).toBeVisible();
});

it("switches off no radio whose state the controller doesn't report", async () => {
  const settings = wifiAt("villa").orb.settingsOf(service.world.devices.get("villa-hall") as never);
  // Stands for a controller that reports neither the state nor the channel of its first radio.
  Object.assign(settings.radio?.[0] ?? {}, { vapEnabled: undefined, channelSelected: undefined });
  const { user } = await editAccessPoints("villa");
  await user.type(nameField("Hall AP"), "1");
  await saveAccessPoints(user);
  await screen.findByRole("link", { name: "Hall AP1" });
  const [{ aps }] = service.bodies("PUT /v1/orb/accesspoints") as [{ aps: { radios: object[] }[] }];
  // An unreported value must be absent, not false or 0: false would switch the networks of the
  // radio off, and 0 would set the channel to automatic. The power goes as "*" because it is still
  // the default.
  expect(aps[0].radios[0]).toEqual({ radioType: "11ng", channelization: "20", txPower: "*" });
});

it("saves beside an access point without a name and with settings that its lists lack, and leaves those as they are", async () => {
  // The name was already empty when editing began, so it does not count as lost and must not block
  // the save.
  changeDevice("hotel-lobby", { name: "" });
  const lobby = radioOf("hotel-lobby");
  const { enableLED, ...current } = lobby.current;
  // A word as channel, a power of 99 and no DFS state are put where the editor's own lists have no
  // match.
  const band5 = { ...current.band5, dfs: undefined, channel: "smart", transmitPower: 99 };
  lobby.current = { ...current, band24: { channel: 6, wirelessMode: "11bn" }, band5 };
  const { user } = await editAccessPoints("hotel");
  await user.selectOptions(bandSelect("Bar AP", "2.4GHz", "Channel"), "9");
  await saveAccessPoints(user);
  await screen.findByText("Access Points Updated");
  expect(radioOf("hotel-bar").pending.band24?.channel).toBe(9);
  // "smart" comes back unchanged because toNumber leaves words alone, and the missing enableLED is
  // not made up. toEqual treats undefined fields as absent.
  expect(lobby.pending).toEqual({ ...lobby.current, country_code: "US" });
});

it("writes a controller's group in one request, without those that are away", async () => {
  // This one is away, so the request below has entries for ids 1 and 2 only.
  changeDevice("villa-pool", { connectionState: "STATE4" });
  const { user } = await editAccessPoints("villa");
  await user.type(nameField("Hall AP"), "1");
  await user.selectOptions(bandSelect("Hall AP", "5GHz", "Channel"), "44");
  await user.selectOptions(card("Study AP").getByLabelText("Band Operation Mode"), "Tri-band");
  await screen.findByText("Change Band Operation Mode to Tri-band?");
  // Cancelling must leave the old mode in place, which is why id 2 is still written as "Dual".
  await answerDialog(user, "Cancel");
  await saveAccessPoints(user);
  await screen.findByRole("link", { name: "Hall AP1" });

  const radio = (radioType: string, channelization: string, channel = 0) => ({
    radioType,
    channelization,
    channel,
    txPower: "*",
    vapEnabled: true,
  });
  // Id 2 was left as it was and goes along with the group. Only its form has values for band6, so
  // only it gets a "6g" radio.
  expect(service.bodies("PUT /v1/orb/accesspoints")).toMatchObject([
    {
      deviceId: "villa-hall",
      aps: [
        { id: 1, name: "Hall AP1", enableLED: true, poeMode: "Auto", radios: [radio("11ng", "20"), radio("11na", "80", 44)] },
        { id: 2, bandSetting: "Dual", radios: [radio("11ng", "20"), radio("11na", "80"), radio("6g", "80")] },
      ],
    },
  ]);
  // Names travel in the same request and nothing is staged, so neither a device write nor a push
  // may follow.
  expect([...service.requests("PUT /v1/devices"), ...service.requests("POST /v1/wifi/push")]).toEqual([]);
});

it("keeps what a colleague staged unseen, also when the tab is left during the save, and writes nothing unread", async () => {
  const { user } = await editAccessPoints("hotel");
  await user.selectOptions(bandSelect("Bar AP", "2.4GHz", "Channel"), "9");
  const lobby = radioOf("hotel-lobby");
  // The page is not told of this or of the new name below, so its cached data is out of date when
  // Save is pressed.
  lobby.pending = { ...lobby.current, enableLED: false };
  changeDevice("hotel-lobby", { name: "Foyer AP" });
  // The save reads the radios afresh before it writes. If that fails, nothing may be written, or
  // the colleague's staged change would be lost.
  const mend = service.refuse("GET /v1/wifi/radios");
  await saveAccessPoints(user);
  await screen.findByText("Unable to update Access Points. Please try again.");
  expect(service.requests("PUT /v1/wifi/radios/ax7")).toEqual([]);

  mend();
  // The reading stays open until release is called, so that the tab is changed in the middle of
  // the save.
  const release = service.hold("GET /v1/wifi/radios");
  await saveAccessPoints(user);
  await user.click(screen.getByText("Client List"));
  await screen.findByText("Wireless Client List");
  release();
  await screen.findByText("Access Points Updated");
  expect(radioOf("hotel-bar").pending.band24?.channel).toBe(9);
  // What the user left alone follows the fresh reading and not the values from when the editor was
  // opened.
  expect([lobby.pending.enableLED, service.world.devices.get("hotel-lobby")?.name]).toEqual([false, "Foyer AP"]);
});
