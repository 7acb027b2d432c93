/*
 * Manages uploaded audio files and the messages that play them. A message refers to files by id,
 * and this link shapes the routes: a file in use cannot be deleted, and durations are joined to
 * messages at reading time. The duration itself is measured once, from the WAV header, when the
 * file is uploaded.
 */
import type { AurixMessage } from "~/audio/messages/messages.slice";
import { ok, Refusal, type Routes } from "../answers";
import type { World } from "../world";
import { checkFields } from "./audioSystem";
import { playbackToRead, playbackToWrite, sampleMessage } from "./playback";

const MAX_FILE_BYTES = 10 * 1024 * 1024;

/** A WAV file is a row of named chunks: "fmt " holds the bytes per second, "data" the sound. */
function wavDurationMs(bytes: ArrayBuffer) {
  const view = new DataView(bytes);
  const nameAt = (offset: number) => String.fromCharCode(...new Uint8Array(bytes.slice(offset, offset + 4)));
  const isWav = nameAt(0) === "RIFF" && nameAt(8) === "WAVE";
  let bytesPerSecond = 0;
  // Chunks start at 12, after "RIFF", a size and "WAVE". The bound keeps the eight bytes of each
  // chunk header inside the buffer.
  for (let offset = 12; isWav && offset + 8 <= bytes.byteLength; ) {
    const size = view.getUint32(offset + 4, true);
    if (nameAt(offset) === "fmt " && offset + 20 <= bytes.byteLength) bytesPerSecond = view.getUint32(offset + 16, true);
    // A "data" chunk counts only once the rate is known, which also rules out dividing by zero.
    // With 176,400 bytes per second, 441,000 bytes last 2500 ms.
    if (nameAt(offset) === "data" && bytesPerSecond) return Math.round((1000 * size) / bytesPerSecond);
    // Chunks are padded to an even length: a size of 5 moves the offset by 8 + 5 + 1 = 14.
    offset += 8 + size + (size % 2);
  }
  throw new Refusal(400, "This is not a WAV file.");
}

export default function messageRoutes(routes: Routes, world: World) {
  routes.get("/v1/aurix/audiofiles", (call) => ok(call, { audioFiles: playbackToRead(call, world).audioFiles }));

  routes.post("/v1/aurix/audiofiles", async (call) => {
    const form = await call.req.formData();
    const { audioFiles } = playbackToWrite(call, world, form.get("deviceId"));
    const file = form.get("audioFile");
    if (!file || typeof file === "string") throw new Refusal(400, "An audio file is required.");
    if (file.size > MAX_FILE_BYTES) throw new Refusal(400, "The file is larger than 10 MB.");
    const duration = wavDurationMs(await file.arrayBuffer());
    // The 0 makes the first id 1 when the list is empty; files 1 and 3 lead to 4.
    audioFiles.push({ id: Math.max(0, ...audioFiles.map(({ id = 0 }) => id)) + 1, name: file.name, duration });
    return ok(call);
  });

  routes.delete("/v1/aurix/audiofiles", async (call) => {
    const { deviceId, id } = await call.req.json();
    const { audioFiles, messages } = playbackToWrite(call, world, deviceId);
    const position = audioFiles.findIndex((file) => file.id === id);
    if (position < 0) throw new Refusal(404, "The audio file could not be found.");
    const isUsed = messages.some(({ audioEntities }) => audioEntities.some(({ audioFileId }) => audioFileId === id));
    if (isUsed) throw new Refusal(400, "A message plays this file.");
    audioFiles.splice(position, 1);
    return ok(call);
  });

  routes.get("/v1/aurix/messages", (call) => {
    const { audioFiles, messages } = playbackToRead(call, world);
    const withDurations = (message: AurixMessage) => ({
      ...message,
      audioEntities: message.audioEntities.map((entity) => ({
        ...entity,
        duration: audioFiles.find(({ id }) => id === entity.audioFileId)?.duration,
      })),
    });
    return ok(call, { messages: messages.map(withDurations) });
  });

  routes.post("/v1/aurix/messages", async (call) => {
    const { deviceId, ...message } = await call.req.json();
    const { messages } = playbackToWrite(call, world, deviceId);
    const position = messages.findIndex(({ id }) => id === message.id);
    // The message is wrapped so that it is checked as a nested record, which must be whole. A new
    // one is measured against the sample.
    checkFields({ message }, { message: messages[position] ?? sampleMessage });
    // An unknown id gives position -1, so the message is appended; a known one is replaced
    // entirely.
    messages[position < 0 ? messages.length : position] = message;
    return ok(call);
  });
}
