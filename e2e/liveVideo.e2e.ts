/*
 * Plays a camera's live streams in a real browser and judges them by the pictures on the canvases
 * and by the sound that was started. A probe, put into the page before its own scripts run, wraps
 * the audio and worker classes, keeps its findings in one global and can spoil packets on demand.
 * The tests read and set that global from outside through page.evaluate. Cases that need a
 * different decoder rewrite the worker's script on its way to the browser, which has to be
 * arranged before the ePTZ page is opened.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import { openSignedIn, screens } from "./browser";
import { expectOneTestPicture, expectTestPicture } from "./testPicture";

const CAMERA = "/#/customers/harbour/pier-7/device/fisheye-camera-1";

declare global {
  /** What the page's sound has done, and whether its media packets are spoilt on their way to the decoder. */
  var probe: { contexts: AudioContext[]; heardRates: Set<number>; isSpoiling: boolean; spoilt: number };
}

/**
 * Runs inside the page, sent there as source text, so it can use nothing from this module. A newly
 * loaded document starts with a fresh probe; moves within the document keep it.
 */
function installProbe() {
  globalThis.probe = { contexts: [], heardRates: new Set(), isSpoiling: false, spoilt: 0 };

  globalThis.AudioContext = class extends AudioContext {
    constructor() {
      super();
      probe.contexts.push(this);
    }
  };

  const { start } = AudioBufferSourceNode.prototype;
  AudioBufferSourceNode.prototype.start = function (when) {
    // Without a buffer this is -Infinity and fails the range below. A tone peaking at 0.1 counts,
    // silence at 0 does not, and neither does a sound started while its context is suspended.
    const peak = Math.max(...(this.buffer?.getChannelData(0) ?? []));
    if (this.buffer && this.context.state === "running" && peak > 0.07 && peak < 0.13) probe.heardRates.add(this.buffer.sampleRate);
    start.call(this, when);
  };

  globalThis.Worker = class extends Worker {
    override postMessage(order: { message: string; data: ArrayBuffer }) {
      if (order.message !== "sendData" || !probe.isSpoiling) return super.postMessage(order);
      // Runs from 0 to 39 and round again, so each 40 packets hold one cut packet (38) and one
      // huge one (39).
      const turn = probe.spoilt++ % 40;
      // A view, not a copy: the loop changes the packet itself, every third byte from 40 on.
      // Values wrap at 256, so byte 40 in turn 10 becomes 400 - 256 = 144.
      const bytes = new Uint8Array(order.data);
      // Mostly noise behind a sound head, which reaches the decoders; now and then a cut packet or a huge one.
      for (let at = 40; at < bytes.length; at += 3) bytes[at] = at * turn;
      // slice copies, so the buffer sent on really is one byte shorter; a subarray would still
      // carry the whole packet.
      const spoilt = turn === 38 ? bytes.slice(0, -1) : turn === 39 ? new Uint8Array(2_000_000) : bytes;
      super.postMessage({ ...order, data: spoilt.buffer });
    }
  };
}

/**
 * The streams listed here are set to H.265 before the page loads the device. The init script must
 * also come before goto, as it takes effect only on documents loaded afterwards.
 */
async function openCamera(h265Streams: number[], screen = screens.desktop) {
  const { page, world } = await openSignedIn(screen);
  Object.assign(world.devices.get("fisheye-camera-1") ?? {}, { h265Streams });
  await page.addInitScript(installProbe);
  await page.goto(`${CAMERA}/configure`);
  return page;
}

const openEptz = (page: Page) => page.getByRole("link", { name: "ePTZ" }).click();

/** Makes the decode worker's browser into another. */
function beforeDecoder(page: Page, script: string) {
  return page.route(/decoder\.worker/, async (route) => {
    const response = await route.fetch();
    // Status and headers come from the real response. The script stands in front, so it has run
    // before the worker's own code looks at its globals.
    await route.fulfill({ response, body: `${script};${await response.text()}` });
  });
}

const expectMovingPicture = (page: Page, stream: number) => expectTestPicture(page.getByTestId(`stream-canvas-${stream}`));

test.each([
  { codec: "H.264", h265Streams: [], sampleRate: 16_000 },
  { codec: "H.265", h265Streams: [1, 7], sampleRate: 8000 },
])("$codec moves in the right colours, with sound, and again after corrupt packets", async ({ h265Streams, sampleRate }) => {
  const page = await openCamera(h265Streams, screens.phone);
  await openEptz(page);
  await page.getByRole("combobox", { name: "Stream" }).click();
  await page.getByRole("option", { name: "PTZ 1" }).click();
  await expectMovingPicture(page, 7);
  // Exactly one rate may have been heard; a buffer labelled with another would add a second entry.
  await expect.poll(() => page.evaluate(() => [...probe.heardRates])).toEqual([sampleRate]);

  await page.evaluate("probe.isSpoiling = true");
  // Beyond 160 packets the cycle of 40 has run four times, so four cut and four huge packets have
  // gone through.
  await expect.poll(() => page.evaluate(() => probe.spoilt)).toBeGreaterThan(160);
  await page.evaluate("probe.isSpoiling = false");
  await expectMovingPicture(page, 7);
});

test("four streams run side by side, and ten visits leave no socket, worker or sound", async () => {
  const page = await openCamera([11]);
  const sockets: { isClosed(): boolean }[] = [];
  page.on("websocket", (socket) => sockets.push(socket));
  // The visits stay within one document, so this list still holds the contexts of earlier visits,
  // and a count of 1 means those have been closed.
  const openSounds = () => page.evaluate(() => probe.contexts.filter(({ state }) => state !== "closed").length);

  for (let visit = 1; visit <= 10; visit++) {
    await openEptz(page);
    await expect.poll(openSounds).toBe(1);
    if (visit === 10) for (const stream of [7, 9, 11]) await expectMovingPicture(page, stream);
    await page.goBack();
  }

  await expect.poll(openSounds).toBe(0);
  await expect.poll(() => page.workers()).toEqual([]);
  // Without this, the check below would also pass if no socket had ever been seen.
  expect(sockets.length).toBeGreaterThan(0);
  await expect.poll(() => sockets.filter((socket) => !socket.isClosed()).length).toBe(0);
}, 240_000);

test("a browser without a decoder of its own says so for H.264, and plays H.265", async () => {
  const page = await openCamera([11]);
  // Only the worker loses its decoder. Stream 7 is missing from the H.265 list and so needs it,
  // while stream 11 is in the list.
  await beforeDecoder(page, "delete globalThis.VideoDecoder");
  await openEptz(page);
  await page.getByTestId("stream-7").getByText("This browser cannot play this camera's video").waitFor();
  await expectMovingPicture(page, 11);
});

test("frames from a graphics card's decoder are drawn as they are, in the same colours", async () => {
  const page = await openCamera([]);
  // The value on the prototype hides the built-in getter, so each frame in the worker reports this
  // format.
  await beforeDecoder(page, 'Object.defineProperty(VideoFrame.prototype, "format", { value: "NV12" })');
  await openEptz(page);
  // Any one picture shows it. A crowded machine draws these so slowly that the look at it misses most changes.
  await expectOneTestPicture(page.getByTestId("stream-canvas-7"));
});
