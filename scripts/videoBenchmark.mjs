// Plays 1080p at 30 pictures a second through the real player in Chromium, and prints what it reached. Needs ffmpeg.
//   node scripts/videoBenchmark.mjs [seconds for each run; 20]
import { execFileSync } from "node:child_process";
import { once } from "node:events";
import { mkdtempSync, readFileSync, rmSync } from "node:fs";
import { loadavg, tmpdir } from "node:os";
import { serve } from "@hono/node-server";
import { serveStatic } from "@hono/node-server/serve-static";
import { Hono } from "hono";
import { chromium } from "playwright-core";
import { build, runnerImport } from "vite";
import { WebSocketServer } from "ws";
import { encodeVideo } from "./makeClips.mjs";

const RATE = 30;
const seconds = Number(process.argv[2] ?? 20);
const folder = mkdtempSync(`${tmpdir()}/video-benchmark-`);
const config = { configFile: false, logLevel: "error", resolve: { tsconfigPaths: true } };
/**
 * Paths are taken from the working directory, so the script must be started in the root of the
 * repository.
 */
const load = async (file) => (await runnerImport(`${process.cwd()}/${file}`, config)).module;

const { splitVideo } = await load("local-service/live-video/clips.ts");
const { writeMediaPacket } = await load("src/live-video/player/mediaPacket.ts");
// Builds the page into the temporary folder, from which the server below hands it out.
await build({ ...config, root: "scripts/video-benchmark", worker: { format: "es" }, build: { outDir: folder, target: "es2022" } });

const clips = {};
for (const codec of ["h264", "h265"]) {
  const file = `${folder}/clip.${codec}`;
  encodeVideo(`testsrc2=s=1920x1080:r=${RATE}`, { codec, rate: RATE, kilobits: 4000, file });
  // `encodeVideo` makes two seconds, so about 60 pictures, which the camera and the bare decoder
  // repeat for as long as they run.
  clips[codec] = splitVideo(readFileSync(file), codec, RATE).units;
}

/** A camera that sends /<codec>/<pictures a second> whatever becomes of them. */
function playCamera(socket, request) {
  // The address "/h265/60" gives "h265" and "60". The rate stays text until the multiplication
  // below turns it into a number.
  const [, codec, rate] = request.url.split("/");
  socket.on("message", (text) => {
    const { url } = JSON.parse(text);
    // Each request is answered with its own `url` and empty data, but only the start of a stream
    // sets the pictures going.
    socket.send(Buffer.from(JSON.stringify({ url, data: {} })));
    if (!url.endsWith("videoStreamStart")) return;

    const startedAt = Date.now();
    let count = 0;
    const timer = setInterval(() => {
      // Sends whatever is due by the clock, so a late timer does not lower the rate. At 30 a
      // second, 100 ms after the start, pictures 0 to 3 have gone out.
      for (; count <= ((Date.now() - startedAt) * rate) / 1000; count++) {
        const unit = clips[codec][count % clips[codec].length];
        // `timestamp` follows the clip's own 30 a second even when more are sent: picture 3 is
        // stamped 100 ms at any rate. `absoluteTime` is the true moment of sending, from which the
        // page reckons the delay.
        socket.send(writeMediaPacket({ ...unit, timestamp: Math.round((count * 1000) / RATE), absoluteTime: Date.now() }));
      }
    }, 2);
    socket.on("close", () => clearInterval(timer));
  });
}

const server = serve({ fetch: new Hono().use(serveStatic({ root: folder })).fetch, port: 0, hostname: "127.0.0.1" });
new WebSocketServer({ server }).on("connection", playCamera);
// The port is chosen by the system, and can be read only after this.
await once(server, "listening");
const host = `127.0.0.1:${server.address().port}`;

const browser = await chromium.launch({
  executablePath: process.env.CHROMIUM ?? execFileSync("which", ["chromium"], { encoding: "utf8" }).trim(),
  args: ["--use-angle=swiftshader", "--enable-unsafe-swiftshader", "--disable-gpu-rasterization", "--disable-gpu-compositing"],
});
const devTools = await browser.newBrowserCDPSession();
const page = await browser.newPage();

/** Of all the browser's processes. */
async function residentMegabytes() {
  const { processInfo } = await devTools.send("SystemInfo.getProcessInfo");
  const kilobytes = execFileSync("ps", ["-o", "rss=", "-p", processInfo.map(({ id }) => id).join()], { encoding: "utf8" }).match(/\d+/g);
  // `ps` gives kilobytes for each process. Memory that processes share is counted once for each of
  // them, so the sum suits comparison better than it tells the true use.
  return Math.round(kilobytes.reduce((sum, size) => sum + Number(size), 0) / 1024);
}

async function play(codec, rate, runSeconds) {
  // Loading the page again ends the stream before and sets the page's counts back to nothing.
  await page.goto(`http://${host}/`);
  await page.evaluate((url) => benchmark.play(url), `ws://${host}/${codec}/${rate}`);
  const megabytes = [];
  for (let fifth = 0; fifth < 5; fifth++) {
    // A fifth of the run in milliseconds: 20 seconds give five waits of 4,000. Memory that grows
    // from one reading to the next hints at pictures that are not freed.
    await page.waitForTimeout(runSeconds * 200);
    megabytes.push(await residentMegabytes());
  }
  const { decodedRate, drawnRate, firstPictureMs, delaysMs } = await page.evaluate(() => benchmark.figures());
  // Relies on the page having sorted the delays. Of 601, a share of 0.5 picks index 300, 0.99
  // picks 594, and 1 the last and worst.
  const delayAt = (share) => delaysMs[Math.floor((delaysMs.length - 1) * share)];
  console.log(
    `${codec}, ${rate} sent a second: ${decodedRate.toFixed(1)} decoded, ${drawnRate.toFixed(1)} drawn; first picture after ${firstPictureMs} ms;`,
    `delay ${delayAt(0.5)} ms (99 %: ${delayAt(0.99)}, worst: ${delayAt(1)}); memory ${megabytes.join(" ")} MB; load ${loadavg()[0].toFixed(1)}`,
  );
  return decodedRate;
}

/** In a page of its own, so that it can run beside the player and meet the same load. */
async function bareRate(runSeconds) {
  const barePage = await browser.newPage();
  await barePage.goto(`http://${host}/`);
  // The bytes travel to the page as base64 text, which `decodeBare` turns back. They must be a
  // Buffer here, as the `toString` of a plain Uint8Array knows no encodings.
  const units = clips.h265.map(({ bytes, isKey }) => ({ base64: bytes.toString("base64"), isKey }));
  const rate = await barePage.evaluate(([all, runMs]) => benchmark.decodeBare(all, runMs), [units, runSeconds * 1000]);
  await barePage.close();
  return rate;
}

try {
  await play("h264", RATE, seconds);
  await play("h265", RATE, seconds);

  // The player's own limit shows only when it is sent more than the decoder can do. It must then skip, and stay on time.
  const tooMany = Math.max(2 * RATE, Math.round((await bareRate(5)) * 1.5));
  // Measured again at the same time, because the two now share the processor and the earlier
  // figure would flatter the decoder.
  const [overloaded, bare] = await Promise.all([play("h265", tooMany, seconds), bareRate(seconds)]);
  console.log(`h265, the bare decoder meanwhile: ${bare.toFixed(1)} decoded; the player reached ${(overloaded / bare).toFixed(2)} of that`);
} finally {
  // Closing the browser closes its sockets too, which stops the camera's timers. These would
  // otherwise keep the process alive.
  await browser.close();
  server.close();
  rmSync(folder, { recursive: true });
}
