/*
 * Checks the live picture of a floodlight camera from the socket to the drawn pixels, for several
 * codecs, after disturbances and over repeated visits. `openFloodlight` sets the camera's record
 * and installs a probe before the application's scripts run. The probe wraps the page's
 * `WebSocket` and `Worker`, so the tests can read which sockets were opened, what state they are
 * in and how loud the decoded sound was. The last test answers in the camera's place and compares
 * the screen with the source image.
 */
import type { Page } from "playwright-core";
import { expect, test } from "vitest";
import samples from "~/live-video/floodlight/rtp/rtpSamples.json";
import { openSignedIn, screens } from "./browser";
import { expectOneTestPicture, expectTestPicture } from "./testPicture";

declare global {
  /** The page's sockets, and the loudest sample that the decoder has given. */
  var floodlightProbe: { sockets: WebSocket[]; peak: number };
}

function installProbe() {
  globalThis.floodlightProbe = { sockets: [], peak: 0 };
  // The parent class is evaluated before the assignment, so the wrapper extends the browser's own
  // `WebSocket`. Sockets are added and not taken out, which lets the tests count closed ones too.
  globalThis.WebSocket = class extends WebSocket {
    constructor(url: string | URL, protocol?: string | string[]) {
      super(url, protocol);
      floodlightProbe.sockets.push(this);
    }
  };
  globalThis.Worker = class extends Worker {
    constructor(url: string | URL, options?: WorkerOptions) {
      super(url, options);
      this.addEventListener("message", ({ data: { type, data } }) => {
        // Samples are signed 16-bit numbers, so a peak of 3277 is 3277 / 32,768, about 0.1 of full
        // strength.
        if (type === "PlayAudio") floodlightProbe.peak = Math.max(floodlightProbe.peak, ...new Int16Array(data.data.buffer));
      });
    }
  };
}

async function openFloodlight(fields: object, screen = screens.desktop) {
  const { page, world } = await openSignedIn(screen);
  Object.assign(world.devices.get("floodlight-camera-1") ?? {}, fields);
  // The function is sent to the page as source text, so it may use nothing from this module but
  // globals of the page. It runs again in each new document, which empties the probe.
  await page.addInitScript(installProbe);
  return page;
}

const CAMERA = "/#/customers/harbour/pier-7/device/floodlight-camera-1";
const picture = (page: Page) => page.getByRole("img", { name: "Live picture" });
/**
 * A `readyState` of 1 is an open socket and 3 a closed one.
 */
const socketStates = (page: Page) => page.evaluate(() => floodlightProbe.sockets.map(({ readyState }) => readyState));

test.each([
  { codec: "H.264 with AAC", h265Streams: [] },
  { codec: "H.265 with A-law", h265Streams: [0] },
])("$codec is decoded and drawn, also after noise, a closed line and a lost context", async ({ h265Streams }) => {
  const page = await openFloodlight({ h265Streams }, screens.phone);
  await page.goto(`${CAMERA}/image-settings`);
  await expectTestPicture(picture(page));
  // The clip's pip is a tenth of full strength.
  await expect.poll(() => page.evaluate(() => floodlightProbe.peak / 32_768)).toBeCloseTo(0.1, 1);

  await page.evaluate(() => {
    const [socket] = floodlightProbe.sockets;
    for (let count = 0; count < 200; count++) {
      // The event is dispatched on the socket itself, so the page's handlers get 5000 random bytes
      // as if the camera had sent them.
      socket.dispatchEvent(new MessageEvent("message", { data: crypto.getRandomValues(new Uint8Array(5000)).buffer }));
    }
    socket.close(1000);
    const loser = document.querySelector<HTMLCanvasElement>("#videoPreview")?.getContext("webgl")?.getExtension("WEBGL_lose_context");
    loser?.loseContext();
    // The context stays lost for a second before it is given back, and the picture has to return
    // after that.
    setTimeout(() => loser?.restoreContext(), 1000);
  });
  // The first socket is closed and the page has opened exactly one in its place.
  await expect.poll(() => socketStates(page)).toEqual([3, 1]);
  await expectTestPicture(picture(page));
});

// H.264 in BT.709 and full range, H.265 in BT.709 and limited range, and JPEG, which is in BT.601.
test.each(["gstreamer-h264", "vlc-h265", "gstreamer-jpeg"])("the recorded stream %s is drawn in its colours", async (recordedStream) => {
  const page = await openFloodlight({ recordedStream });
  await page.goto(`${CAMERA}/image-settings`);
  await expectOneTestPicture(picture(page));
});

test("ten visits leave no socket and no worker", async () => {
  const page = await openFloodlight({});
  await page.goto(`${CAMERA}/configure`);
  for (let visit = 1; visit <= 10; visit++) {
    await page.getByRole("link", { name: "Image Settings" }).click();
    // The probe lives as long as the document, so visit 3 must show three sockets in all. More
    // would mean that a visit opens several, fewer that the page was loaded anew.
    await expect.poll(() => socketStates(page)).toHaveLength(visit);
    // Earlier visits are left as soon as their socket exists, perhaps before a picture is drawn,
    // so closing is also tried in the middle of a start.
    if (visit === 10) await expectTestPicture(picture(page));
    await page.goBack();
  }
  await expect.poll(() => page.workers()).toEqual([]);
  await expect.poll(() => socketStates(page)).toEqual(Array(10).fill(3));
});

test("a camera that sends JPEG pictures is drawn too", async () => {
  const page = await openFloodlight({});
  // The route answers by itself and does not connect to the service, so the page talks to this
  // handler alone.
  await page.routeWebSocket(/ws_server/, (socket) =>
    socket.onMessage((request) => {
      const body = String(request).startsWith("DESCRIBE") ? `${samples.jpg.sdp}\r\n` : "";
      // The request's sequence number is sent back, since RTSP matches an answer to its request by
      // it.
      const [cSeq] = /CSeq: \d+/.exec(String(request)) ?? [];
      socket.send(Buffer.from(`RTSP/1.0 200 OK\r\n${cSeq}\r\nSession: 1\r\nContent-Length: ${body.length}\r\n\r\n${body}`));
      // Packets follow only the answer to PLAY; the other requests get their answer and nothing
      // more.
      if (!String(request).startsWith("PLAY")) return;
      for (const packet of samples.jpg.packets.map((text) => Buffer.from(text, "base64"))) {
        // RTSP's interleaved framing: a dollar sign, the channel, and the length in two bytes,
        // high one first. A packet of 1400 bytes has the length bytes 5 and 120.
        socket.send(Buffer.from([0x24, 0, packet.length >> 8, packet.length & 0xff, ...packet]));
      }
    }),
  );
  await page.goto(`${CAMERA}/image-settings`);
  await page.locator("#statusCanvas").waitFor({ state: "hidden" });

  /** The mean difference of a colour between the screen and the file that the packets were made of. */
  async function difference() {
    const files = [[...(await picture(page).screenshot())], [...Buffer.from(samples.jpg.source, "base64")]];
    const [shown, source] = await page.evaluate((pair) => {
      const pixelsOf = async (file: number[]) => {
        const pen = new OffscreenCanvas(64, 48).getContext("2d");
        // Both images are scaled to 64 by 48, so they can be compared value by value whatever size
        // the picture has on the screen.
        pen?.drawImage(await createImageBitmap(new Blob([Uint8Array.from(file)])), 0, 0, 64, 48);
        return [...(pen?.getImageData(0, 0, 64, 48).data ?? [])];
      };
      return Promise.all(pair.map(pixelsOf));
    }, files);
    // The mean runs over 64 × 48 × 4 = 12,288 values, alpha included, each from 0 to 255.
    return shown.reduce((sum, value, index) => sum + Math.abs(value - source[index]), 0) / shown.length;
  }
  await expect.poll(difference).toBeLessThan(5);
});
