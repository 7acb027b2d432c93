import { readFileSync } from "node:fs";
import type { AudioUnit, MediaUnit, VideoCodec, VideoUnit } from "~/live-video/decoder/media";
import type { Clock } from "../clock";

// The files are made by scripts/makeClips.mjs.

/** Units of equal length, to be sent round and round. */
export type Track<Unit extends MediaUnit = MediaUnit> = { units: Unit[]; unitMs: number };

const readClip = (name: string) => readFileSync(`${import.meta.dirname}/clips/${name}`);

const START_CODE = [0, 0, 1];
/** The first byte of the delimiter that leads each access unit, and of the parameter set that only key units have. */
const NAL_HEADS = { h264: { delimiter: 0x09, parameters: 0x67 }, h265: { delimiter: 0x46, parameters: 0x42 } };

export function splitVideo(clip: Buffer, codec: VideoCodec, rate: number): Track<VideoUnit> {
  const delimiter = Buffer.from([0, ...START_CODE, NAL_HEADS[codec].delimiter]);
  const parameters = Buffer.from([...START_CODE, NAL_HEADS[codec].parameters]);
  const units: VideoUnit[] = [];
  for (let start = 0; start >= 0; ) {
    const next = clip.indexOf(delimiter, start + 1);
    const bytes = clip.subarray(start, next < 0 ? undefined : next);
    units.push({ kind: "video", codec, bytes, timestamp: 0, isKey: bytes.includes(parameters) });
    start = next;
  }
  return { units, unitMs: 1000 / rate };
}

/** 640 by 480 pixels, 25 pictures a second, a key unit each second. */
export function videoTrack(picture: "bars" | "fisheye", codec: VideoCodec) {
  return splitVideo(readClip(`${picture}.${codec}`), codec, 25);
}

/** One channel: AAC at 16 kHz in frames of 1024 samples, or A-law at 8 kHz in runs of 512. */
export function soundTrack(codec: "aac" | "alaw"): Track<AudioUnit> {
  const clip = readClip(`pip.${codec}`);
  const units: AudioUnit[] = [];
  for (let start = 0; start < clip.length; ) {
    // An ADTS head has its frame's length in the 13 bits from bit 30.
    const length = codec === "aac" ? (clip.readUIntBE(start + 3, 3) >> 5) & 0x1fff : 512;
    const bytes = clip.subarray(start, start + length);
    units.push({ kind: "audio", codec, bytes, timestamp: 0, channels: 1, sampleRate: codec === "aac" ? 16_000 : 8000 });
    start += length;
  }
  return { units, unitMs: 64 };
}

// A longer pause of the process, as when the machine sleeps, is not made up for.
const MAX_PAUSE_MS = 5000;

/** Sends the track at real speed, with timestamps that go on rising, until the returned function is called. */
export function loopTrack<Unit extends MediaUnit>(clock: Clock, { units, unitMs }: Track<Unit>, send: (unit: Unit) => void) {
  let cancel = () => {};
  let lastSentAt = Date.now();
  function sendUnit(count: number) {
    const pause = Date.now() - lastSentAt;
    lastSentAt += pause;
    cancel = clock.after(pause > MAX_PAUSE_MS ? pause : unitMs, () => sendUnit(count + 1));
    send({ ...units[count % units.length], timestamp: Math.round(count * unitMs) });
  }
  sendUnit(0);
  return () => cancel();
}
