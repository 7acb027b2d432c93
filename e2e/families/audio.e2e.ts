/*
 * Drives the audio screens of one amplifier: the first test uploads a WAV file built in memory and
 * saves a message that uses it, the second presses an option card near its corner.
 */
import { it } from "vitest";
import { openScreen, PIER } from "./openScreen";

/** Three seconds of silence, at 8000 one-byte samples a second. */
function silentWav() {
  // The header takes 44 bytes, and 24,000 samples at 8000 a second make the three seconds.
  // Unsigned 8-bit sound rests at 128, so a fill of zeros would not be silence.
  const wav = Buffer.alloc(44 + 24_000, 128);
  wav.write("RIFF....WAVEfmt ....................data");
  // Keys are byte offsets. Two of the values fill a pair of 16-bit fields in one little-endian
  // write, low half first: 0x1_0001 means PCM and one channel, 0x8_0001 one byte a frame and 8
  // bits a sample.
  const fields = { 4: wav.length - 8, 16: 16, 20: 0x1_0001, 24: 8000, 28: 8000, 32: 0x8_0001, 40: 24_000 };
  for (const [offset, value] of Object.entries(fields)) wav.writeUInt32LE(value, Number(offset));
  return wav;
}

it("uploads a recording and makes a message of it", async () => {
  const { page } = await openScreen(`${PIER}/device/dsp-amplifier-1/configure`);
  await page.getByRole("link", { name: "Audio Files and Messages" }).click();
  await page.getByLabel("Drag & drop to upload").setInputFiles({ name: "closing.wav", mimeType: "audio/wav", buffer: silentWav() });
  await page.getByText("Audio file(s) uploaded successfully").waitFor();
  await page.getByRole("link", { name: "Create new message" }).click();
  await page.getByLabel("Message Name").fill("Closing time");
  await page.getByRole("combobox", { name: "Audio File" }).selectOption("closing.wav");
  await page.getByRole("button", { name: "Save" }).click();
  await page.waitForURL(/audio-files-and-messages/);

  await page.reload();
  await page.getByRole("row", { name: /Closing time.*Dining room, Bar, Terrace.*0:03/ }).waitFor();
});

it("chooses an option card wherever it is pressed", async () => {
  const { page } = await openScreen(`${PIER}/device/dsp-amplifier-1/create-sources`);
  const source = page.getByRole("group", { name: "Source 1", exact: true });
  await source
    .getByLabel("zone-configuration-option")
    .filter({ hasText: "Stereo" })
    .click({ position: { x: 6, y: 6 } });
  await source.getByRole("radio", { name: "Stereo", checked: true }).waitFor();
});
