/*
 * Measures the real player on a stream, or the bare decoder in a worker. `play` opens a player
 * whose two overrides count the decoded pictures and note the delay of each drawn one, and
 * `figures` turns these into rates. The counts belong to the page and nothing resets them, so each
 * run needs a freshly loaded page. The object is made global at the end so that a script driving
 * the browser can call it.
 */
import type { DecodedVideoFrame } from "~/live-video/decoder/media";
import { CameraStreamPlayer } from "~/live-video/player/CameraStreamPlayer";
import { RelayUrl } from "~/live-video/player/RelayEnvelope";

// The page's half of scripts/videoBenchmark.mjs, whose camera stamps each picture with the time of its sending.

let askedAt = 0;
let firstPictureMs: number | undefined;
let decoded = 0;
const delaysMs: number[] = [];

class MeasuredPlayer extends CameraStreamPlayer {
  protected override onVideoFrame(frame: DecodedVideoFrame) {
    // Counted apart from drawing, so a picture that is decoded but never drawn shows as a gap
    // between the two rates.
    decoded++;
    super.onVideoFrame(frame);
  }

  protected override renderVideoFrame(frame: DecodedVideoFrame) {
    super.renderVideoFrame(frame);
    firstPictureMs ??= Date.now() - askedAt;
    // Sending and drawing are timed by two processes, so this holds only if both read the same
    // clock, as on one machine.
    delaysMs.push(Date.now() - frame.absoluteTime);
  }
}

const benchmark = {
  play(url: string) {
    const player = new MeasuredPlayer({
      requestData: { url, binaryType: "arraybuffer", isNeedHeatBeat: true },
      canvas: document.querySelector("canvas") as HTMLCanvasElement,
      videoType: 1,
      onload: () => player.play(),
      onopen() {
        askedAt = Date.now();
        player.sendRequest({ url: RelayUrl.streamStart, data: { streamIndex: 1 } });
      },
    });
  },

  figures() {
    // Counts from the opening of the connection, so the wait for the first picture lowers the
    // rates a little.
    const seconds = (Date.now() - askedAt) / 1000;
    return {
      decodedRate: decoded / seconds,
      drawnRate: delaysMs.length / seconds,
      firstPictureMs,
      delaysMs: delaysMs.toSorted((a, b) => a - b),
    };
  },

  decodeBare(units: { base64: string; isKey: boolean }[], runMs: number) {
    const worker = new Worker(new URL("./bare.worker.ts", import.meta.url), { type: "module" });
    const bytesOf = (base64: string) => Uint8Array.from(atob(base64), (letter) => letter.charCodeAt(0));
    worker.postMessage({ units: units.map(({ base64, isKey }) => ({ bytes: bytesOf(base64), isKey })), runMs });
    return new Promise((resolve) => worker.addEventListener("message", ({ data }) => resolve(data)));
  },
};

Object.assign(globalThis, { benchmark });
