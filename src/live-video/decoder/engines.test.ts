/*
 * Runs the H.265 engine on units of sample clips and the G.711 expansion on five bytes, and
 * compares the results with known values. `decodeH265` hands the engine a library read from disk
 * in place of its own import, and collects the pictures. They are complete when it returns,
 * because this engine decodes within the call.
 */
import { readFileSync } from "node:fs";
import initialize from "@yume-chan/libde265/libde265.mjs";
import { expect, it, vi } from "vitest";
import { videoTrack } from "~service/live-video/clips";
import type { Picture, VideoUnit } from "./media";
import { SoundDecoder } from "./SoundDecoder";
import { openWasmEngine } from "./wasmEngine";

async function decodeH265(units: VideoUnit[], onFault = () => {}) {
  const pictures: Picture[] = [];
  const engine = await openWasmEngine({ onPicture: (picture) => pictures.push(picture), onFree() {}, onFault }, () =>
    initialize({ wasmBinary: readFileSync("node_modules/@yume-chan/libde265/libde265.wasm"), print() {}, printErr() {} }),
  );
  // The index replaces the clip's own time, so each picture can be traced to its unit.
  for (const [index, unit] of units.entries()) engine.decode({ ...unit, timestamp: index });
  engine.close();
  return pictures;
}

it("gives every H.265 picture at once, in planes without padding", async () => {
  const { units } = videoTrack("bars", "h265");
  const pictures = await decodeH265(units);
  // One picture for each unit, in order, so the engine held none back when it was closed.
  expect(pictures.map(({ timestamp }) => timestamp)).toEqual([...units.keys()]);

  // The middle of the red bar, RGB 192 48 48.
  const planes = pictures[49].buffer as Uint8Array;
  // Y takes 640 * 480 = 307200 bytes, then U and V take 76800 each. Row 160, column 80 of Y is row
  // 80, column 40 of U, at 307200 + 25600 + 40 = 332840.
  const chromaAt = 640 * 480 + 80 * 320 + 40;
  const sampled = [planes[160 * 640 + 80], planes[chromaAt], planes[chromaAt + 320 * 240]];
  expect(planes).toHaveLength(640 * 480 * 1.5);
  for (const [index, expected] of [94, 107, 191].entries()) expect(Math.abs(sampled[index] - expected)).toBeLessThan(3);
});

it("is exact again at the key unit after corrupt ones", async () => {
  const { units } = videoTrack("fisheye", "h265");
  // `Uint8Array.from` copies the bytes, so the units of the intact run keep theirs.
  const spoilt = units.map((unit, index) => (index < 5 ? { ...unit, bytes: Uint8Array.from(unit.bytes).fill(0xa5, 20, 60) } : unit));
  const [sound, recovered] = [await decodeH265(units), await decodeH265(spoilt)];
  // Looked up by timestamp, since corrupt units may give no picture and so shift the indexes.
  const bytesAt25 = (pictures: Picture[]) => pictures.find(({ timestamp }) => timestamp === 25)?.buffer as Uint8Array;
  expect(Buffer.compare(bytesAt25(recovered), bytesAt25(sound))).toBe(0);
});

// One black picture of 64 by 64 pixels, made by ffmpeg.
const IN_422 =
  "AAAAAUABDAH//wQIAAADAJ0oAAADAAAeugJAAAAAAUIBAQQIAAADAJ0oAAADAAAesCCBBZbqSTK8BaAgAAADACAAAAMDIQAAAAFEAcFysCJAAAABKAGveOuuPv//Ftiaf+3A";

it("takes H.265 in 4:2:2 for a fault", async () => {
  const onFault = vi.fn();
  const pictures = await decodeH265([{ ...videoTrack("bars", "h265").units[0], bytes: Buffer.from(IN_422, "base64") }], onFault);
  expect([pictures.length, onFault.mock.calls.length]).toEqual([0, 1]);
});

// The samples are what ffmpeg makes of these bytes.
it.each([
  { codec: "alaw", samples: [-5504, -8, 8, 32256, 848] },
  { codec: "ulaw", samples: [-32124, -716, 716, 5372, 0] },
] as const)("expands $codec", ({ codec, samples }) => {
  const heard: number[] = [];
  const decoder = new SoundDecoder(({ buffer }) => heard.push(...new Int16Array(buffer.buffer)));
  // For A-law, 0x55 and 0xd5 become 0 and 0x80 after the XOR. Both have a magnitude of 8, and the
  // top bit makes them -8 and 8.
  decoder.decode({ kind: "audio", codec, bytes: Uint8Array.of(0, 0x55, 0xd5, 0xaa, 0xff), timestamp: 0, channels: 1, sampleRate: 8000 });
  expect(heard).toEqual(samples);
});
