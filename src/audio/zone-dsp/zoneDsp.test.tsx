/*
 * Tests the zone DSP page against a simulated audio service: what it shows, what it sends and what
 * the service holds afterwards. State set before the page opens is what the page reads; state
 * changed later makes writes fail or succeed. Labels count bands from 1 and the service counts
 * from 0, so `setGain(3, -5)` is expected as `biquadId` 2.
 */
import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { expect, it } from "vitest";
import { audioSystemOf } from "~service/audio/audioSystem";
import { openDevicePage, PIER_DEVICES } from "~test/devicePage";
import { setFlags } from "~test/flags";
import { service } from "~test/service";

const deviceId = "dsp-amplifier-1";
const ZONE_WRITE = "POST /v1/aurix/zone";
const BAND_WRITE = "PUT /v1/aurix/zonebiquad";
const system = () => audioSystemOf(service.world, deviceId);

const band = (number: number) => within(screen.getByLabelText(`EQ ${number}`, { selector: "[role=group]" }));
const slider = (number: number, label: string) => band(number).getByLabelText(label, { selector: "[type=range]" });
const setGain = (number: number, value: number) => fireEvent.change(slider(number, "Gain"), { target: { value } });
const crossoverFrequency = () => screen.getByLabelText(/Crossover Frequency/);
const presetSelect = () => screen.getByLabelText("Room Preset", { selector: "[role=combobox]" });
const saveButton = () => screen.getByText("Save DSP Settings");

async function openPage(zoneId = 0) {
  const page = openDevicePage(`${deviceId}/create-zones/${zoneId}/zone-settings`);
  // The button is drawn only after the reads, and is disabled while a chosen preset is missing, so
  // this wait covers both.
  await waitFor(() => expect(saveButton()).toBeEnabled());
  return page;
}

async function save(user: UserEvent, outcome = "Successfully updated zone") {
  // A click on a disabled button does nothing, and the test would then wait for a message that
  // can't come.
  await waitFor(() => expect(saveButton()).toBeEnabled());
  await user.click(saveButton());
  await screen.findByText(outcome, { exact: false });
}

async function choosePreset(user: UserEvent, name: string) {
  await user.click(presetSelect());
  await user.click(within(screen.getByRole("listbox")).getByText(name));
}

it("writes only the changed bands, to their own numbers though another could not be read, and reads them back", async () => {
  // The key is zone and band: "0-4" is the band labelled "EQ 5" in zone 0.
  system().deadBands.add("0-4");
  // The form shows 0 for the `q` that is lacking here, but the write must not invent it: the
  // second body expected below has no `q`.
  Object.assign(system().bands[0][7], { q: undefined });
  const { user } = await openPage();
  expect(screen.getByText("Not all EQ bands could be read.")).toBeVisible();
  expect(screen.queryByText("EQ 5")).toBeNull();
  setGain(3, -5);
  setGain(8, 9);
  // The band answers again before the save, so the new read that follows the save brings "EQ 5".
  system().deadBands.clear();
  await save(user);

  const rest = { deviceId, zoneId: 0, enabled: true, filter: 0 };
  // With band 4 missing, band 7 is seventh in the list, at position 6. A write that went by
  // position would hit the wrong band.
  expect(service.bodies(BAND_WRITE)).toEqual([
    { ...rest, biquadId: 2, frequency: 125, gain: -5, q: 1.4 },
    { ...rest, biquadId: 7, frequency: 4000, gain: 9 },
  ]);
  await screen.findByText("EQ 5");
  expect(slider(8, "Gain")).toHaveValue("9");
});

it("reads a missing band again without losing what was edited, and does not write it", async () => {
  system().deadBands.add("0-4");
  const { user } = await openPage();
  setGain(3, -5);
  system().deadBands.clear();
  await user.click(screen.getByText("Reload"));
  await screen.findByText("EQ 5");
  await save(user);
  // The late band is compared with the answer that it came from, so it counts as unchanged.
  expect(service.bodies(BAND_WRITE)).toMatchObject([{ biquadId: 2, gain: -5 }]);
});

it("reports a refused band as a failure, keeps the form, and then undoes what did get through", async () => {
  const { user } = await openPage();
  // Set only after the page has read the band, so that just its write fails.
  system().deadBands.add("0-7");
  setGain(3, -5);
  setGain(8, 9);
  await save(user, "Unable to update zone");
  expect(screen.queryByText("Successfully updated zone")).toBeNull();

  system().deadBands.clear();
  // In the failed save, band 2 was written as -5 while band 7 was refused. Here it goes back to
  // the gain first read, which would pass for unchanged if the failed save had not marked the band
  // as doubtful.
  setGain(3, 2);
  await save(user);
  expect(system().bands[0].map(({ gain }) => gain)).toEqual([0, 4, 2, 0, -3, 0, 0, 9, 0, -2]);
});

it("writes no band after a refused zone", async () => {
  service.refuse(ZONE_WRITE);
  const { user } = await openPage();
  setGain(1, 6);
  await save(user, "Unable to update zone");
  // The zone is written first, and the bands follow only once that has succeeded.
  expect(service.bodies(BAND_WRITE)).toEqual([]);
  expect(slider(1, "Gain")).toHaveValue("6");
});

it("takes an edit back that got through beside a refused band", async () => {
  const { user } = await openPage();
  system().deadBands.add("0-0");
  const frequency = (crossoverFrequency() as HTMLInputElement).value;
  fireEvent.change(crossoverFrequency(), { target: { value: "120" } });
  setGain(1, 6);
  const accept = service.refuse(ZONE_WRITE, 422);
  await save(user, "Unable to update zone");
  accept();
  // The zone write now gets through and band 0 is refused, so the save fails as a whole although
  // the device already holds 120.
  await save(user, "Unable to update zone");
  await waitFor(() => expect(saveButton()).toBeEnabled());
  expect(system().zones[0].crossover).toMatchObject({ frequency: 120 });

  system().deadBands.clear();
  // The zone write carries the crossover whether it was edited or not, so the old frequency
  // replaces the 120.
  fireEvent.change(crossoverFrequency(), { target: { value: frequency } });
  await save(user);
  expect(system().zones[0].crossover).toMatchObject({ frequency: Number(frequency) });
});

it("can be edited again after a save", async () => {
  const { user } = await openPage();
  setGain(1, 3);
  await save(user);
  // A successful save reads anew and mounts a new form; an edit made before that would go down
  // with the old one.
  await waitFor(() => expect(saveButton()).toBeEnabled());
  setGain(1, 9);
  expect(slider(1, "Gain")).toHaveValue("9");
});

it("saves what a slider shows, though its arrow key has only just been let go", async () => {
  const { user } = await openPage();
  setGain(1, 3);
  // One press and three repeats raise the gain from 3 to 7, a step of 1 each. No key-up is fired
  // before the save.
  for (const repeat of [false, true, true, true]) fireEvent.keyDown(slider(1, "Gain"), { key: "ArrowRight", repeat });
  expect(slider(1, "Gain")).toHaveValue("7");
  await save(user);
  expect(service.bodies(BAND_WRITE)).toMatchObject([{ biquadId: 0, gain: 7 }]);
});

it("applies a preset once it is there, and drops its name when a band is edited", async () => {
  const { user } = await openPage();
  await choosePreset(user, "Speech");
  await waitFor(() => expect(slider(1, "Gain")).toHaveValue("-6"));

  const mend = service.refuse("GET /v1/aurix/preset");
  await choosePreset(user, "Background music");
  await screen.findByText("Failed to change preset. Please try again later.");
  expect(saveButton()).toBeDisabled();
  mend();
  await user.click(screen.getByText("Reload"));
  await waitFor(() => expect(crossoverFrequency()).toHaveValue("80"));

  // Leaving a field without changing it is no edit, so the preset keeps its name.
  fireEvent.blur(band(1).getByLabelText("Frequency"));
  expect(presetSelect()).toHaveTextContent("Background music");
  setGain(1, 7);
  await save(user);
  // -1 stands for no preset: with gain 7 in the first band, the bands are no longer those of
  // "Background music". The crossover that the preset brought is kept.
  expect(system().zones[0]).toMatchObject({ preset: -1, crossover: { enabled: true, frequency: 80, crossoverSlope: 1 } });
  expect(system().bands[0].map(({ gain }) => gain)).toEqual([7, 5, 2, 0, -2, -2, 0, 1, 3, 2]);
});

it("opens on the bands of the zone's preset, but on the zone's own crossover", async () => {
  system().zones[0].preset = 3;
  await openPage();
  await waitFor(() => expect(slider(1, "Gain")).toHaveValue("3"));
  // Opening a zone takes only the bands from its preset. Choosing a preset by hand, as in the test
  // before, sets the crossover as well.
  expect(crossoverFrequency()).toHaveValue("150");
});

it("saves a zone whose stored crossover lies outside the range", async () => {
  // 20 is below the limit of 40, but it is the form's default value, which the rule lets pass.
  Object.assign(system().zones[0].crossover ?? {}, { frequency: 20 });
  const { user } = await openPage();
  setGain(1, 3);
  await save(user);
  expect(service.bodies(ZONE_WRITE)).toMatchObject([{ crossover: { frequency: 20 } }]);
});

it("locks the bands while the EQ is off and the Q of a shelf, and names no preset of another type", async () => {
  system().zones[2].preset = 1;
  // Makes the first band a Low Shelf, so its Q has to stay locked once the EQ is on, while that of
  // the second band opens.
  system().bands[2][0].filter = 1;
  const { user } = await openPage(2);
  expect(presetSelect()).toHaveTextContent("None");
  expect(band(2).getByRole("switch")).toBeDisabled();
  // The filter type can be chosen even while the EQ is off.
  expect(band(2).getByRole("combobox")).toBeEnabled();
  await user.click(screen.getByLabelText("Zone EQ"));
  expect(slider(1, "Q-ratio")).toBeDisabled();
  expect(slider(2, "Q-ratio")).toBeEnabled();
});

it("without the flag checks and saves the crossover, also of a zone that has no compressor, and asks for no bands", async () => {
  setFlags({ dspMlpPlus: false });
  system().zones[0].compressor = undefined;
  const { user } = await openPage();
  for (const [value, message] of [
    ["", "Crossover Frequency is required"],
    ["39", "Value must be 40 or more"],
    ["5001", "Value must be 5000 or less"],
    ["8o", "Please enter a valid number"],
  ]) {
    fireEvent.change(crossoverFrequency(), { target: { value } });
    await screen.findByText(message);
    expect(saveButton()).toBeDisabled();
  }
  // 40 is the lowest frequency that passes.
  fireEvent.change(crossoverFrequency(), { target: { value: "40" } });
  await save(user);
  // The body has no `eqEnabled` or `preset`, which are sent only with the basic EQ, and no
  // `compressor`: the zone lacks one, and the zeros that the form shows for it are not sent.
  expect(service.bodies(ZONE_WRITE)).toEqual([
    {
      deviceId,
      id: 0,
      crossover: { enabled: false, frequency: 40, crossoverFilterType: 0, crossoverSlope: 0 },
    },
  ]);
  expect(service.requests().filter(({ path }) => /biquad|preset/.test(path))).toEqual([]);
});

it("leaves a preset that it doesn't offer, and a crossover that the zone lacks, alone", async () => {
  Object.assign(system().zones[2], { preset: 1, crossover: undefined });
  const { user } = await openPage(2);
  await user.click(screen.getByLabelText("Zone EQ"));
  await save(user);
  // The form shows "None" for preset 1, yet with only the switch changed the preset goes back as
  // it was read.
  expect(system().zones[2]).toMatchObject({ eqEnabled: true, preset: 1, crossover: undefined });

  await waitFor(() => expect(saveButton()).toBeEnabled());
  setGain(1, 6);
  await save(user);
  // A changed band makes the form's own value count, which is -1 here.
  expect(system().zones[2].preset).toBe(-1);
});

it("cancels the band reads when it is left, and starts them anew on return", async () => {
  const READ = "GET /v1/aurix/zonebiquad";
  const release = service.hold(READ);
  const { goTo } = openDevicePage(`${deviceId}/create-zones/0/zone-settings`);
  // Three is one batch: the next has to wait until these are answered, and they are held.
  await waitFor(() => expect(service.requests(READ)).toHaveLength(3));
  await goTo(`${PIER_DEVICES}/${deviceId}/aurix-credentials`);
  await screen.findByLabelText("Username");
  release();
  await goTo(`${PIER_DEVICES}/${deviceId}/create-zones/0/zone-settings`);
  await screen.findByText("EQ 10");
  // Three requests of the cancelled read, which stops before its second batch, and ten of the new
  // one.
  expect(service.requests(READ)).toHaveLength(13);
});

it("has no form for a zone that the device does not list", async () => {
  // `openPage` can't be used here, as it waits for a save button that this zone never gets.
  openDevicePage(`${deviceId}/create-zones/7/zone-settings`);
  await screen.findByText("The device has no such zone.");
  expect(screen.queryByText("Save DSP Settings")).toBeNull();
});
