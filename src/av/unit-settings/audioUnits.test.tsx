/*
 * Tests the settings forms of an audio receiver and an audio transmitter against a simulated
 * service. Each test opens a unit's "configure" page, works the fields as a user would, and then
 * checks the writes that went out or the records that the service holds. Two kinds of write matter
 * here: the latency that is sent while typing, and the save, which sends the audio values before
 * the name.
 */
import { fireEvent, screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { castlineWrites } from "~test/castline";
import { enter, field, lastWrite, openUnit, saveButton, storedEndpoint } from "~test/castlineUnits";
import { passTime } from "~test/render";
import { service } from "~test/service";

const RECEIVER = "audio-receiver-1";
const TRANSMITTER = "audio-transmitter-1";
const LATENCY = "Audio Latency (0 - 250)";

it("saves a receiver's level and volume without a fixed latency, and reads them back", async () => {
  const stored = storedEndpoint(RECEIVER, "audio_rx");
  // A range from 0 to 0 leaves nothing to choose. The field is shown disabled, and the write
  // checked below must carry no delay.
  stored.settings.supported_delay = { range: [0, 0] };
  const { user, choose, save } = await openUnit(RECEIVER, "configure");
  expect(field("Audio Latency (0 - 0)")).toBeDisabled();
  await user.click(field("Output Volume"));
  const slider = await screen.findByLabelText("Output Volume", { selector: "[type=range]" });
  expect(slider).toHaveFocus();
  fireEvent.change(slider, { target: { value: 35 } });
  await user.keyboard("{Escape}");
  await choose("Maximum Output Level (VRMs)", "1v");
  // This status has a rate but no depth, and it is put in after the form was opened. The "0-bit"
  // expected at the end therefore shows that the unit is read again after the save.
  stored.status = { rate: 44_100 };
  await save("Settings updated");
  // There is no write to group_rx, because `renameIfChanged` returns early when the name is the
  // stored one.
  expect(castlineWrites()).toEqual(["PUT audio_rx"]);
  expect(lastWrite("audio_rx").settings).toEqual({ level: 1, volume: 35 });
  expect(screen.getByText("0-bit")).toBeVisible();
});

it("sends a transmitter's latency at once while it is valid, and all four values and the new name on saving", async () => {
  const { choose, save } = await openUnit(TRANSMITTER, "configure");
  enter(LATENCY, "");
  await waitFor(() => expect(saveButton()).toBeDisabled());
  enter(LATENCY, "80");
  // Nothing has been saved yet: this write is the try-out of the latency, which carries the delay
  // alone. The empty entry before it is not a number and was not sent.
  await waitFor(() => expect(lastWrite("audio_tx")?.settings).toEqual({ delay: 80 }));
  await choose("Sample Frequency", "96 kHz");
  enter("Input Name", "");
  await screen.findByText("This field is required");
  enter("Input Name", "Tape deck");
  await save("Settings updated");
  // The first write is the try-out of 80, the second the save of the audio values, the third the
  // new name.
  expect(castlineWrites()).toEqual(["PUT audio_tx", "PUT audio_tx", "PUT group_tx"]);
  expect(lastWrite("audio_tx").settings).toEqual({ analog_depth: 24, analog_rate: 96_000, level: 2, delay: 80 });
});

// The name is changed as well, so that both writes are due. Whichever one is refused, the other
// must still go out, and the typed name must stay in the field.
it.each(["audio_rx", "group_rx"])("says that %s was refused, and sends the other write", async (refused) => {
  const { save } = await openUnit(RECEIVER, "configure");
  service.refuse(`PUT /v1/castline/${refused}`);
  enter("Output Name", "Pool");
  await save("Update failed");
  expect(castlineWrites()).toEqual(["PUT audio_rx", "PUT group_rx"]);
  expect(field("Output Name")).toHaveValue("Pool");
});

it("renames a receiver without taking back the volume that has been set meanwhile", async () => {
  const { save } = await openUnit(RECEIVER, "configure");
  // The form was opened before this change and knows the older volume, which the save must not
  // write back.
  storedEndpoint(RECEIVER, "audio_rx").settings.volume = 12;
  enter("Output Name", "Pool");
  await save("Settings updated");
  expect(storedEndpoint(RECEIVER, "audio_rx").settings.volume).toBe(12);
});

it("takes what is typed as soon as it says that the settings are updated", async () => {
  const { user } = await openUnit(RECEIVER, "configure");
  await user.click(saveButton());
  await screen.findByText("Settings updated");
  await waitFor(() => expect(saveButton()).toBeEnabled());
  enter("Output Name", "Pool");
  // Leaves time for reads that follow the save, which could otherwise replace the typed name
  // unnoticed after the test has ended.
  await passTime(4000);
  expect(field("Output Name")).toHaveValue("Pool");
});

it("tries out each latency as it is typed, in order, and still shows the last after a reset", async () => {
  const { user } = await openUnit(RECEIVER, "configure");
  // With the first write held, 12 and 120 have to queue behind it, and the reset comes while they
  // are still waiting.
  const release = service.hold("PUT /v1/castline/audio_rx");
  enter(LATENCY, "1");
  await waitFor(() => expect(castlineWrites()).toHaveLength(1));
  for (const latency of ["12", "120"]) enter(LATENCY, latency);
  await user.click(screen.getByText("reset"));
  release();
  await waitFor(() => expect(field(LATENCY)).toHaveValue(120));
  // Matching an array also compares its length, so a skipped or repeated latency fails here just
  // as a wrong order does.
  expect(service.bodies("PUT /v1/castline/audio_rx")).toMatchObject([1, 12, 120].map((delay) => ({ settings: { delay } })));
});

it("starts from the saved values when it is opened again during a save", async () => {
  const { user, choose } = await openUnit(RECEIVER, "configure");
  await choose("Maximum Output Level (VRMs)", "1v");
  const release = service.hold("PUT /v1/castline/audio_rx");
  await user.click(saveButton());
  // Leaving for another tab and coming back mounts the form anew while its save is still
  // unanswered.
  await user.click(screen.getByText("Notes"));
  await user.click(screen.getByText("Configure"));
  await passTime(1000);
  // The write is still held, so a form shown now would start from the level before the save.
  expect(screen.queryByText("save")).toBeNull();
  release();
  await screen.findByText("Settings updated");
  await passTime(2000);
  await screen.findByText("save");
  expect(field("Maximum Output Level (VRMs)")).toHaveTextContent("1v");
});
