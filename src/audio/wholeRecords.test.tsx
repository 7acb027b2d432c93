/*
 * Checks edits to records that are written back whole: mixes, the remote and the wall plates. Most
 * tests hold a request, edit, look at the screen while no answer can have come, then release it
 * and compare the stored record. That shows both that the screen does not wait and that fields the
 * user did not touch survive the write.
 */
import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { audioSystemOf } from "~service/audio/audioSystem";
import { playbackOf } from "~service/audio/playback";
import { wallPlateOf } from "~service/audio/wallPlates";
import { openDevicePage } from "~test/devicePage";
import { controlTime, passTime } from "~test/render";
import { service } from "~test/service";

const deviceId = "dsp-amplifier-1";

it("shows a mix's change at once, and keeps a colleague's", async () => {
  const { user } = openDevicePage(`${deviceId}/configure-mixes`);
  const toggle = await screen.findByLabelText("Dinner service active");
  const [mix] = audioSystemOf(service.world, deviceId).mixes;
  // Changed at the service after the page has read the mixes, as a colleague would do. Sending
  // back the page's older copy would undo it.
  mix.isMono = true;
  const release = service.hold("POST /v1/aurix/mixes");
  await user.click(toggle);
  // The write is still held, so only the page itself can have changed the toggle.
  expect(toggle).not.toBeChecked();
  release();
  await screen.findByText("Mixes updated successfully.");
  expect(mix).toMatchObject({ isActive: false, isMono: true });
});

it("lets the gain in hand be stepped on, and sends the entry of an inactive source back as it is", async () => {
  const { mixes, sources } = audioSystemOf(service.world, deviceId);
  // The mix has two entries. findByRole accepts exactly one slider, so it also proves that the
  // inactive source has none.
  sources[0].isActive = false;
  const { user } = openDevicePage(`${deviceId}/configure-mixes`);
  await user.click(await screen.findByText("Dinner service"));
  const gain = await within(screen.getByRole("group", { name: "Dinner service" })).findByRole("slider");
  const release = service.hold("POST /v1/aurix/mixes");
  fireEvent.change(gain, { target: { value: -7 } });
  // A slider disabled during the write could not be moved on to -8.
  expect(gain).toBeEnabled();
  fireEvent.change(gain, { target: { value: -8 } });
  release();
  // -6 belongs to the inactive source and must not get lost; of the two moves the later one stays.
  await expect.poll(() => mixes[0].sources.map((entry) => entry.gain)).toEqual([-6, -8]);
});

it("offers the details of the remote's action, and keeps those of the others", async () => {
  const { user } = openDevicePage(`${deviceId}/remote-settings`);
  async function choose(label: string, option: string) {
    // The select can be disabled for a while, and a choice made then would have no effect.
    const select = await screen.findByLabelText(label);
    await waitFor(() => expect(select).toBeEnabled());
    await user.selectOptions(select, option);
    await screen.findByDisplayValue(option);
  }
  await choose("Action", "Run Scene");
  await choose("Action Details", "Terrace party");
  await choose("Action", "Wake Up");
  expect(screen.queryByText(/Action Details|Playback Volume/)).toBeNull();
  // Waking up needs no scene or message, yet the scene chosen before and the stored message stay
  // in the record.
  expect(playbackOf(service.world, deviceId).remote).toMatchObject({ action: 3, sceneToRun: 1, messageToPlay: 1 });
});

it("shows the remote's changes at once, also while another is on its way, and follows its trigger", async () => {
  // Comes before the page opens, so that the page's timers already run on the controlled clock.
  controlTime();
  const { user } = openDevicePage(`${deviceId}/remote-settings`);
  const release = service.hold("POST /v1/aurix/remote");
  await user.click(await screen.findByLabelText("Invert"));
  await user.selectOptions(screen.getByLabelText("Action"), "Wake Up");
  // The second change starts while the first is unanswered; built on the stored record alone it
  // would switch the inversion off again.
  expect(screen.getByLabelText("Invert")).toBeChecked();
  release();
  await waitFor(() => expect(playbackOf(service.world, deviceId).remote).toMatchObject({ inverted: true, action: 3 }));

  // Set at the service without any write from the page, so only a later read by the page itself
  // can bring it to the screen.
  playbackOf(service.world, deviceId).remote.active = true;
  await passTime(16_000);
  await screen.findByText("Active");
});

it("mutes one zone of the remote while its volumes are locked", async () => {
  const { user } = openDevicePage(`${deviceId}/remote-settings`);
  const mute = await screen.findByLabelText("Mute Dining room");
  // Locked volumes disable the slider but not the mute button, which still changes its own zone
  // alone.
  expect(screen.getAllByRole("slider")[0]).toBeDisabled();
  await user.click(mute);
  await screen.findByText("Remote updated successfully");
  expect(playbackOf(service.world, deviceId).remote.playbackOptions.map(({ isMuted }) => isMuted)).toEqual([true, false, false]);
});

it("shows both of two quick changes on one plate at once, and keeps them", async () => {
  const { user } = openDevicePage("xlr-plate-1/configure");
  const gain = await screen.findByDisplayValue("24db");
  const brightness = await screen.findByDisplayValue("Medium");
  // Both changes fall into the time of one held write, and the final record must contain them
  // together with the phantom power setting, which was not touched.
  const release = service.hold("POST /v1/aurix/xlr");
  await user.selectOptions(gain, "51db");
  await user.selectOptions(brightness, "Low");
  expect(gain).toHaveDisplayValue("51db");
  expect(brightness).toHaveDisplayValue("Low");
  release();
  await expect
    .poll(() => wallPlateOf(service.world, "xlr-plate-1").xlr)
    .toEqual({ gain: -12, preampGain: 51, ledBrightness: 1, isPhantomPowerEnabled: true });
});

it("asks the plate to forget each phone once, also after a double click", async () => {
  const FORGET = "POST /v1/aurix/bluetoothforgetdevice";
  const { user } = openDevicePage("bluetooth-plate-1/configure");
  await screen.findByText("Manager's phone");
  const release = service.hold(FORGET);
  await user.dblClick(screen.getByText("Forget All Paired Devices"));
  release();
  await waitFor(() => expect(screen.queryByText(/Manager's phone|Band's tablet/)).toBeNull());
  // Two paired phones make two requests; a double click that started a second round would send
  // more.
  expect(service.requests(FORGET)).toHaveLength(2);
  expect(screen.getByText("Forget All Paired Devices")).toBeDisabled();
});

it("shows no setting of a plate that has not been read yet", async () => {
  // Held before the page opens, so that even the first read has no answer.
  const release = service.hold("GET /v1/aurix/bluetooth");
  openDevicePage("bluetooth-plate-1/configure");
  const selects = [await screen.findByLabelText("Hold Time"), await screen.findByLabelText("Brightness")];
  // An empty select is expected here, since a default would look like the plate's real setting.
  for (const select of selects) expect(select).toHaveDisplayValue("");
  expect(screen.queryByText("Looks like there's nothing here.")).toBeNull();
  release();
  await waitFor(() => expect(selects[0]).toHaveDisplayValue("3 seconds"));
  expect(selects[1]).toHaveDisplayValue("Medium");
});
