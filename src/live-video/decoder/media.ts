export type VideoCodec = "h264" | "h265";
export type AudioCodec = "aac" | "alaw" | "ulaw";

/** One Annex B access unit. A key unit carries its parameter sets. Timestamps are whole milliseconds. */
export type VideoUnit = {
  kind: "video";
  codec: VideoCodec;
  bytes: Uint8Array;
  timestamp: number;
  isKey: boolean;
  absoluteTime?: number;
  watermark?: Uint8Array;
};

/** One AAC frame with its ADTS head, or a run of G.711 samples. */
export type AudioUnit = { kind: "audio"; codec: AudioCodec; bytes: Uint8Array; timestamp: number; channels: number; sampleRate: number };

export type MediaUnit = VideoUnit | AudioUnit;

/** Planar YUV 4:2:0 without padding, or the browser's own frame, which holds a decoder's buffer until it is released. */
export type Pixels = Uint8Array<ArrayBuffer> | VideoFrame;

/** What a stream says of its own planes. One that says nothing is taken for BT.601 in limited range. */
export type Colours = { isBt709: boolean; isFullRange: boolean };

export type Picture = { buffer: Pixels; timestamp: number; width: number; height: number; colours?: Colours };

export type DecodedVideoFrame = Picture & { watermark: Uint8Array; absoluteTime: number };

/** Interleaved PCM samples of `sampleFmt` bits, alone in their buffer. */
export type DecodedAudioFrame = {
  buffer: Uint8Array<ArrayBuffer>;
  timestamp: number;
  channels: number;
  sampleRate: number;
  sampleFmt: number;
};

export type VideoEngine = { isBusy(): boolean; decode(unit: VideoUnit): void; close(): void };

export type EngineEvents = {
  onPicture(picture: Picture): void;
  /** It takes units again. */
  onFree(): void;
  /** It is of no further use. */
  onFault(): void;
};

export function releasePicture({ buffer }: Picture) {
  if (!(buffer instanceof Uint8Array)) buffer.close();
}

/** What to name in `postMessage`, so that a frame changes threads without being copied. */
export function transferableOf({ buffer }: Picture | DecodedAudioFrame): Transferable {
  return buffer instanceof Uint8Array ? buffer.buffer : buffer;
}
