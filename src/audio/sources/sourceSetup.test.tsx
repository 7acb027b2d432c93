/*
 * Checks the choice of inputs as a plain function, then the source setup page against a simulated
 * device. The page tests act on the cards as a user would and compare either the bodies sent or
 * the device's own records. Records changed before the page opens set up a case; one changed
 * afterwards shows whether a write uses current data.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { audioSystemOf } from "~service/audio/audioSystem";
import { openDevicePage } from "~test/devicePage";
import { setFlags } from "~test/flags";
import { service } from "~test/service";
import { buildInputOptions, inputGroups } from "./inputOptions";

const deviceId = "dsp-amplifier-1";
const WRITE = "POST /v1/aurix/source";
const sources = () => audioSystemOf(service.world, deviceId).sources;
/**
 * Takes the number on the label, which is one more than the source's id.
 */
const card = async (number: number) => within(await screen.findByLabelText(`Source ${number}`));
const openPage = () => openDevicePage(`${deviceId}/create-sources`);

// Eight stereo microphone inputs make four pairs; the last has n = 3, so its value is 0 + 2 * 3 =
// 6 and its label 7/8. Mono lines start at 8 and end at 8 + 3 = 11. Castline ignores stereo and
// keeps single choices.
it.each([
  { type: 0, isMono: false, values: [0, 2, 4, 6], last: { config: "Input 7/8", type: "(Balanced)" } },
  { type: 1, isMono: true, values: [8, 9, 10, 11], last: { config: "Line In 4", type: "(RCA)" } },
  { type: 2, isMono: false, values: [12, 13, 14, 15], last: { config: "Castline 4", type: "(RCA)" } },
  { type: 3, isMono: false, values: [0, 1, 2, 3], last: { config: "Sine Noise" } },
])("a source of type $type is offered $values", ({ type, isMono, values, last }) => {
  const options = buildInputOptions(isMono, inputGroups[type]);
  expect(options.map(({ value }) => value)).toEqual(values);
  expect(options.at(-1)).toEqual({ ...last, value: values.at(-1) });
});

it("bars inputs in use, but no generator with the same number", async () => {
  const { user } = openPage();
  const [mic, tone] = [await card(1), await card(4)];
  await tone.findByText("Sine Frequency");
  expect(mic.getByLabelText("Input 1")).toBeDisabled();
  // Pink Noise has the value 0, as does the barred Input 1, yet it must remain available.
  await user.click(tone.getByLabelText("Pink Noise"));
  await user.click(mic.getByLabelText("None"));
  // Each choice went to its own field: the generator's 0 did not touch the masking source's
  // physicalInput.
  await waitFor(() => expect(sources()).toMatchObject([{ physicalInput: 255 }, {}, {}, { generatorType: 0, physicalInput: 255 }]));
  expect(tone.queryByText("Sine Frequency")).toBeNull();
});

it("offers each pair to a source made stereo that has the second input of one", async () => {
  // Value 1 is the second half of pair 1/2, whose own value is 0. The pair must be open to the
  // source although one of its inputs is in use.
  sources()[0].physicalInput = 1;
  const { user } = openPage();
  const mic = await card(1);
  await user.click(mic.getByLabelText("Stereo"));
  await user.click(await mic.findByLabelText("Input 1/2"));
  await waitFor(() => expect(sources()[0]).toMatchObject({ isMono: false, physicalInput: 0 }));
  expect(mic.getByLabelText("Input 1/2")).toBeChecked();
  expect((await card(3)).getByLabelText("Castline 1")).toBeChecked();
});

it("asks before supplying 48V, but not before ending it", async () => {
  const { user } = openPage();
  await user.click((await card(1)).getByLabelText("48V"));
  // The click has opened the dialog but sent nothing.
  expect(service.bodies(WRITE)).toEqual([]);
  expect(screen.getByRole("dialog")).toHaveTextContent("Host microphone");
  await user.click(screen.getByText("Confirm"));
  await screen.findByText("Successfully updated zone");
  expect(screen.queryByRole("dialog")).toBeNull();
  await user.click(screen.getByLabelText("48V"));
  // Two writes in all: the confirmed one, then the switching off, which went out without a dialog.
  await waitFor(() => expect(service.bodies(WRITE)).toMatchObject([{ phantomPower: true }, { phantomPower: false }]));
});

it("inverts one channel and keeps what the other is on the device", async () => {
  const { user } = openPage();
  const line = await card(2);
  // Changed after the card was drawn, so the page still shows the left channel as not inverted.
  sources()[1].phaseInverted = [true, false];
  await user.click(line.getByLabelText("Right"));
  // The body has the address and the one changed field, with the left channel's newer value kept.
  await waitFor(() => expect(service.bodies(WRITE)).toEqual([{ deviceId, id: 1, phaseInverted: [true, true] }]));
  expect(line.getByRole("slider", { name: /Line Preamp Gain/ })).toHaveAttribute("max", "24");
});

it("tries the same slot again after a refused add, and shows its card at once", async () => {
  service.refuse(WRITE);
  const { user } = openPage();
  await user.click(await screen.findByText("Add Another source"));
  await screen.findByText("Unable to updated zone");
  // The refused source leaves no card behind.
  expect(screen.queryByLabelText("Source 5")).toBeNull();

  // With the write held, card 5 can only come from the page's own early display, not from the
  // device's answer.
  const release = service.hold(WRITE);
  await user.click(screen.getByText("Add Another source"));
  await card(5);
  // Blocks a second add while the first is still under way.
  expect(screen.getByText("Add Another source")).toBeDisabled();
  release();
  // The second attempt used id 4 again, so the refusal left neither a gap nor a duplicate.
  await waitFor(() => expect(sources().map(({ id }) => id)).toEqual([0, 1, 2, 3, 4]));
});

it("offers neither generators nor settings without the flag", async () => {
  setFlags({ dspMlpPlus: false });
  // No generator is chosen, so "None" should be the checked card.
  sources()[3].generatorType = 255;
  openPage();
  const tone = await card(4);
  expect(tone.getByLabelText("Pink Noise")).toBeDisabled();
  expect(tone.getByLabelText("Pink Noise")).not.toBeChecked();
  expect(tone.getByLabelText("None")).toBeChecked();
  // The pattern covers both the Sine Noise card and the Sine Frequency slider.
  expect(tone.queryByText(/Sine/)).toBeNull();
  expect(screen.queryByText("Source settings")).toBeNull();
});
