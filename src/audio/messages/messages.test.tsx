/*
 * Drives a device's message and file pages as a user would, against a test service, and checks
 * what that service ends up holding as well as what the screen shows. Most tests open a page, act
 * on it and wait for a success or failure notice. That wait matters, because only after the notice
 * is it settled what `messages()` holds. Stored records are changed through the live
 * `service.world`, mostly before the page opens, so that the page reads them in the state under
 * test.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { audioSystemOf } from "~service/audio/audioSystem";
import { playbackOf, sampleMessage } from "~service/audio/playback";
import { openDevicePage } from "~test/devicePage";
import { controlTime, passTime } from "~test/render";
import { service } from "~test/service";
import { clearedMessage, settleFiles } from "./message";

const deviceId = "dsp-amplifier-1";

/** Silence at 1 byte a second. */
function wavBytes(seconds: number) {
  // A new buffer is filled with zeros, so only the header fields that matter are set below. Two
  // seconds give 44 + 2 = 46 bytes.
  const view = new DataView(new ArrayBuffer(44 + seconds));
  // Object keys come back as strings, hence `Number(offset)`: the "A" of "WAVE" belongs at 8 + 1 =
  // 9, while joining the strings would give "81".
  for (const [offset, name] of Object.entries({ 0: "RIFF", 8: "WAVE", 12: "fmt ", 36: "data" }))
    for (const [place, letter] of [...name].entries()) view.setUint8(Number(offset) + place, letter.charCodeAt(0));
  // WAV numbers are little-endian, which the last argument asks for. The play time is the data
  // length at 40 divided by the byte rate at 28, so `wavBytes(2)` lasts 2 / 1 = 2 seconds.
  view.setUint32(16, 16, true);
  view.setUint32(28, 1, true);
  view.setUint32(40, seconds, true);
  return view.buffer;
}

/**
 * A function, not a constant, so that each call looks up the list as it stands then. Tests also
 * write through it to prepare the service.
 */
const messages = () => playbackOf(service.world, deviceId).messages;

// An empty list settles to one entry without a gap. Otherwise a missing gap becomes 0 and the last
// entry loses its gap, as no file follows it: null, 3, 2 becomes 0, 3, null.
it.each([
  { gaps: [], settled: [null] },
  { gaps: [null, 3, 2], settled: [0, 3, null] },
])("settles the gaps $gaps", ({ gaps, settled }) => {
  expect(settleFiles(gaps.map((gap, key) => ({ key, fileId: 1, volume: 0, gap }))).map(({ gap }) => gap)).toEqual(settled);
});

it("refuses a large file, shows the play time, and deletes a message by clearing it", async () => {
  const { user } = openDevicePage(`${deviceId}/audio-files-and-messages`);
  await screen.findByText("0:28");
  // 11 * 1024 * 1024 bytes is over the limit whether a megabyte is counted as 1000 or 1024
  // kilobytes.
  await user.upload(
    screen.getByLabelText("Drag & drop to upload"),
    new File([new Uint8Array(11 * 1024 * 1024)], "long.wav", { type: "audio/wav" }),
  );
  await screen.findByText("File size must be less than 10MB");
  // The last button of the row is the one that leads to "Delete Message". `at` may return
  // undefined by its type, hence the cast.
  await user.click(
    within(screen.getByRole("row", { name: /Last orders/ }))
      .getAllByRole("button")
      .at(-1) as HTMLElement,
  );
  await user.click(await screen.findByText("Delete Message"));
  expect(screen.getByRole("dialog")).toHaveTextContent("Last orders");
  await user.click(screen.getByTestId("message-delete-confirm"));
  await screen.findByText("Message deleted successfully");
  // Deleting leaves the record in the list under its id, with the other fields emptied, so a
  // deleted message still occupies its place.
  expect(messages()).toEqual([{ id: 1, ...clearedMessage }]);
  // Polls until neither text is found. A cleared record must vanish from the page and not turn up
  // as an inactive message.
  await expect.poll(() => screen.queryByText("Inactive") ?? screen.queryByText("Last orders")).toBeNull();
});

it("saves a message unchanged, keeping a zone that was renamed", async () => {
  // The rename comes before the page opens, so the editor meets a zone list that differs from the
  // name stored in the message.
  audioSystemOf(service.world, deviceId).zones[1].name = "Lounge";
  const { user } = openDevicePage(`${deviceId}/edit-message/1`);
  await user.click(await screen.findByText("Save"));
  await screen.findByText("Message updated successfully");
  // `with` copies the list and replaces its second entry, which leaves the shared sample
  // untouched. `toEqual` also catches a field that the save lost or added.
  expect(messages()).toEqual([
    { ...sampleMessage, playbackZones: sampleMessage.playbackZones.with(1, { zoneId: 1, name: "Lounge", volume: 0, enabled: true }) },
  ]);
});

it("keeps what the editor does not show: a zone that is no longer listed, and newer fields. The message is on again", async () => {
  // `chime` and `fade` stand for fields the editor has no control for. They sit at both levels,
  // since a save could drop them from the message or from its files.
  const stored = {
    ...sampleMessage,
    isActive: false,
    chime: "bell",
    audioEntities: sampleMessage.audioEntities.map((one) => ({ ...one, fade: 3 })),
  };
  // The service gets its own copy. Otherwise a change it makes to the record would also change
  // `stored`, and the comparison at the end would prove nothing.
  messages()[0] = structuredClone(stored);
  audioSystemOf(service.world, deviceId).zones.pop();
  const { user } = openDevicePage(`${deviceId}/edit-message/1`);
  await user.type(await screen.findByLabelText(/Message Name/), "!");
  await user.click(screen.getByText("Save"));
  await screen.findByText("Message updated successfully");
  expect(messages()).toEqual([{ ...stored, isActive: true, name: "Last orders!" }]);
});

it("brings a deleted message back into use under the next free order", async () => {
  // Assigning onto the record keeps its id, so the list holds just what a deletion leaves behind.
  Object.assign(messages()[0], clearedMessage);
  const { user } = openDevicePage(`${deviceId}/edit-message/1`);
  await user.type(await screen.findByLabelText(/Message Name/), "Hi");
  await user.click(screen.getByText("Save"));
  await screen.findByText("Message updated successfully");
  // No other message is in the list, so the next free order is 1.
  expect(messages()).toMatchObject([{ id: 1, order: 1, isActive: true, name: "Hi" }]);
});

it("gives a new message an id that is free when it is saved", async () => {
  const { user } = openDevicePage(`${deviceId}/create-message`);
  await user.type(await screen.findByLabelText(/Message Name/), "Hi");
  await user.click(screen.getByText("Add Audio File"));
  // Id 5 is taken after the form has opened. The save must therefore look at the ids again and
  // choose 6, not one worked out when the page was drawn.
  messages().push({ id: 5, ...clearedMessage });
  await user.click(screen.getByText("Save"));
  await screen.findByText("Message created successfully");
  // The cleared message pushed above takes no place in the order, so the new one comes second
  // although it is third in the list.
  expect(messages()[2]).toMatchObject({ id: 6, order: 2, name: "Hi", audioEntities: [{ order: 0, audioFileId: null }, { order: 1 }] });
});

it("does not save on Enter in a slider's box, and keeps the form after a refusal", async () => {
  // Saves are refused until `mend` is called, so the first attempt fails and the second goes
  // through with the same form.
  const mend = service.refuse("POST /v1/aurix/messages");
  const { user } = openDevicePage(`${deviceId}/edit-message/1`);
  // The triple click selects the number in the box, so that the typed 4 replaces it instead of
  // being added to it.
  await user.tripleClick(await screen.findByRole("spinbutton", { name: "Playbacks" }));
  await user.keyboard("4{Enter}");
  await user.click(screen.getByText("Save"));
  await screen.findByText("Failed to update message");
  mend();
  await user.click(screen.getByText("Save"));
  await screen.findByText("Message updated successfully");
  // Four playbacks are stored as three repeats. The list must match in length too: one refused and
  // one accepted save make two bodies, and a save set off by Enter would make a third.
  expect(service.bodies("POST /v1/aurix/messages")).toMatchObject([{ repeats: 3 }, { repeats: 3 }]);
});

it("keeps a file that a message plays", async () => {
  const { user } = openDevicePage(`${deviceId}/audio-files-and-messages`);
  await user.click(await screen.findByLabelText("Delete chime.wav"));
  expect(screen.getByRole("dialog")).toHaveTextContent("chime.wav");
  await user.click(screen.getByTestId("audio-file-delete-confirm"));
  // The test arranges no refusal of its own: the service turns the deletion down because a message
  // uses the file.
  await screen.findByText("Failed to delete audio file, please try again.");
  await screen.findByText("chime.wav");
});

it("refuses a file without sound, lists an uploaded one at once, and offers it for a message when the device has numbered it", async () => {
  // Comes before the page opens, so that the timers the page starts already run on the controlled
  // clock.
  controlTime();
  service.pace.reportSeconds = 20;
  const { user, goTo } = openDevicePage(`${deviceId}/audio-files-and-messages`);
  await screen.findByText("chime.wav");
  const upload = (name: string, content: BlobPart) =>
    user.upload(screen.getByLabelText("Drag & drop to upload"), new File([content], name, { type: "audio/wav" }));
  // The name and type are those of a sound file, so it is the content that gets this one refused.
  await upload("text.wav", "no sound");
  await screen.findByText("Failed to upload audio file(s), please try again.");
  await upload("bell.wav", wavBytes(2));
  await screen.findByText("bell.wav");
  // The file is listed before the device has given it an id, and until then it cannot be deleted.
  expect(screen.queryByLabelText("Delete bell.wav")).toBeNull();

  await goTo(`/customers/harbour/pier-7/device/${deviceId}/create-message`);
  expect(await screen.findByRole("option", { name: "bell.wav (still being added)" })).toBeDisabled();
  // 31 seconds go beyond the 20-second delay and leave room for the page to read the list again.
  await passTime(31_000);
  await user.selectOptions(screen.getByLabelText("Audio File"), await screen.findByRole("option", { name: "bell.wav" }));
  await user.type(screen.getByLabelText(/Message Name/), "Closing");
  await user.click(screen.getByText("Save"));
  await screen.findByText("Message created successfully");
  expect(messages().at(-1)?.audioEntities).toMatchObject([{ audioFileId: 3 }]);
});

it("lists a second file of the same name once the device does", async () => {
  controlTime();
  service.pace.reportSeconds = 20;
  const { user } = openDevicePage(`${deviceId}/audio-files-and-messages`);
  await screen.findByText("chime.wav");
  await user.upload(screen.getByLabelText("Drag & drop to upload"), new File([wavBytes(2)], "chime.wav", { type: "audio/wav" }));
  await screen.findByText("Audio file(s) uploaded successfully");
  await passTime(61_000);
  // Two rows share one name, so they are counted; a lookup of a single match would throw on
  // finding both.
  await waitFor(() => expect(screen.getAllByText("chime.wav")).toHaveLength(2));
});

it("keeps a message's time after an edit that the device reports late", async () => {
  // Nothing in this test passes the 20 seconds, so the row must combine the new name with the
  // known play time before the device reports the edit.
  service.pace.reportSeconds = 20;
  const { user, goTo } = openDevicePage(`${deviceId}/audio-files-and-messages`);
  await screen.findByText("0:28");
  await goTo(`/customers/harbour/pier-7/device/${deviceId}/edit-message/1`);
  await user.type(await screen.findByLabelText(/Message Name/), "!");
  await user.click(screen.getByText("Save"));
  await screen.findByText("Message updated successfully");
  expect(await screen.findByRole("row", { name: /Last orders!.*0:28/ })).toBeVisible();
});
