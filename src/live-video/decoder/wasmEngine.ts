import type { Image, MainModule } from "@yume-chan/libde265";
import type { EngineEvents, Picture, VideoEngine, VideoUnit } from "./media";

/** BT.709 among the matrices of ITU-T H.265, table E.5. */
const BT_709 = 1;
// Pictures held back once a stream has shown B-frames.
const REORDER_DEPTH = 2;

async function loadLibrary(): Promise<MainModule> {
  // Imported here, the library stays a file of its own, as its licence wants: see public/assets/libde265-LICENSE.txt.
  const { default: initialize } = await import("@yume-chan/libde265/libde265.mjs");
  // It would print every corrupt parameter set to the console.
  return initialize({ print() {}, printErr() {} });
}

/** H.265 in WebAssembly. It decodes within the call, so it is never busy. */
export async function openWasmEngine({ onPicture, onFault }: EngineEvents, load = loadLibrary): Promise<VideoEngine> {
  const library = await load();
  const decoder = new library.Decoder();
  let isUsable = true;
  // The library's own reordering strands a picture at every key unit, so each picture is forced out at once and sorted here.
  const held: Picture[] = [];
  let depth = 0;
  let latestTimestamp = Number.NEGATIVE_INFINITY;

  function release(keep: number) {
    held.sort((a, b) => a.timestamp - b.timestamp);
    for (const picture of held.splice(0, held.length - keep)) onPicture(picture);
  }

  function decodeUnit({ bytes, timestamp }: VideoUnit) {
    decoder.pushData(bytes, BigInt(timestamp));
    decoder.pushEndOfFrame();
    for (let hasMore = true; hasMore; ) {
      const result = decoder.decode();
      hasMore = result.more && library.isOk(result.error);
      for (let image = decoder.getNextPicture(); image; image = decoder.getNextPicture()) {
        if (image.chromaFormat !== library.Chroma[420]) throw new Error("The picture is not in YUV 4:2:0.");
        held.push(copyPicture(image));
        image.delete();
      }
    }
  }

  return {
    isBusy: () => false,
    decode(unit) {
      if (unit.isKey) release(0);
      else if (unit.timestamp < latestTimestamp) depth = REORDER_DEPTH;
      latestTimestamp = unit.timestamp;
      try {
        decodeUnit(unit);
      } catch {
        // After a trap the module's memory cannot be trusted. The whole instance is given up.
        isUsable = false;
        return onFault();
      }
      release(depth);
    },
    close() {
      if (isUsable) decoder.delete();
      isUsable = false;
    },
  };
}

/** Copies out of the library's memory, without the rows' padding and all bits beyond 8. Chroma sizes are rounded down. */
function copyPicture(image: Image): Picture {
  const width = image.getWidth(0);
  const height = image.getHeight(0);
  const buffer = new Uint8Array(width * height + 2 * (width >> 1) * (height >> 1));
  let at = 0;
  for (const channel of [0, 1, 2]) {
    const { bytes, stride } = image.getImagePlane(channel);
    const surplusBits = image.getBitsPerPixel(channel) - 8;
    const [columns, rows] = channel === 0 ? [width, height] : [width >> 1, height >> 1];
    for (let row = 0; row < rows; row++, at += columns) {
      const start = bytes.byteOffset + row * stride;
      const samples =
        surplusBits === 0
          ? new Uint8Array(bytes.buffer, start, columns)
          : new Uint16Array(bytes.buffer, start, columns).map((sample) => sample >> surplusBits);
      buffer.set(samples, at);
    }
  }
  const colours = { isBt709: image.matrixCoefficients === BT_709, isFullRange: image.isFullRange };
  return { buffer, width, height, timestamp: Number(image.pts), colours };
}
