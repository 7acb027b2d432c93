import type { Colours, EngineEvents, Picture, VideoCodec, VideoEngine } from "./media";
import { openWasmEngine } from "./wasmEngine";

// Without a `description` the browser expects Annex B and takes profile and size from the stream.
const CODEC_NAMES = { h264: "avc1.640033", h265: "hev1.1.6.L153.B0" };
// For a stream that doesn't name its colours. The browser would guess BT.709.
const BT_601: VideoColorSpaceInit = { matrix: "smpte170m", fullRange: false, primaries: "bt709", transfer: "iec61966-2-1" };
// What the browser has been handed cannot be skipped any more.
const MAX_UNITS_IN_BROWSER = 2;

/** The browser's own decoder, else the library for H.265. Rejects when neither serves, as for H.264 on plain http. */
export async function openVideoEngine(codec: VideoCodec, events: EngineEvents): Promise<VideoEngine> {
  const config = { codec: CODEC_NAMES[codec], optimizeForLatency: true, colorSpace: BT_601 };
  if ("VideoDecoder" in globalThis && (await VideoDecoder.isConfigSupported(config)).supported) return openBrowserEngine(config, events);
  if (codec === "h265") return openWasmEngine(events);
  throw new Error(`This browser cannot decode ${codec}.`);
}

function openBrowserEngine(config: VideoDecoderConfig, { onPicture, onFree, onFault }: EngineEvents): VideoEngine {
  let copying = Promise.resolve();
  const decoder = new VideoDecoder({
    output(frame) {
      copying = copying.then(() => pictureOf(frame)).then(onPicture, onFault);
    },
    error: onFault,
  });
  decoder.ondequeue = onFree;
  decoder.configure(config);
  return {
    isBusy: () => decoder.decodeQueueSize >= MAX_UNITS_IN_BROWSER,
    decode({ bytes, timestamp, isKey }) {
      try {
        decoder.decode(new EncodedVideoChunk({ type: isKey ? "key" : "delta", timestamp: timestamp * 1000, data: bytes }));
      } catch {
        // A first unit that is marked as a key unit and is none.
        onFault();
      }
    },
    close() {
      if (decoder.state !== "closed") decoder.close();
    },
  };
}

/**
 * Software decoders give I420 in main memory, which is drawn much faster as planes than as a frame.
 * What a graphics card has decoded stays there, and so does Firefox's RGB.
 */
async function pictureOf(frame: VideoFrame): Promise<Picture> {
  const { width, height } = frame.visibleRect as DOMRectReadOnly;
  const timestamp = frame.timestamp / 1000;
  // The browser rounds the chroma planes of an odd size up; the renderer expects them rounded down.
  if (frame.format !== "I420" || width % 2 || height % 2) return { buffer: frame, width, height, timestamp };
  try {
    const buffer = new Uint8Array(frame.allocationSize());
    await frame.copyTo(buffer);
    const colours: Colours = { isBt709: frame.colorSpace.matrix === "bt709", isFullRange: Boolean(frame.colorSpace.fullRange) };
    return { buffer, width, height, timestamp, colours };
  } finally {
    frame.close();
  }
}
