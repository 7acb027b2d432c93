// Records RTP packets that were made by ffmpeg, so that the floodlight player is not tested only against our own server.
// The result is kept in the repository. Needs ffmpeg.
import { execFile } from "node:child_process";
import { createSocket } from "node:dgram";
import { once } from "node:events";
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { setTimeout } from "node:timers/promises";
import { promisify } from "node:util";

/**
 * Splits at every space, so no option and no path in it may contain one. Resolves to the output of
 * ffmpeg, and rejects when it fails.
 */
const ffmpeg = (options) => promisify(execFile)("ffmpeg", `-v error -y ${options}`.split(" "));
const folder = mkdtempSync(`${tmpdir()}/rtp-`);

const PICTURES = "-f lavfi -i testsrc=s=64x48:r=25";
const TONE = "-f lavfi -i sine=440";
/**
 * Each key is also the extension of the source file and the name of the sample in the JSON. Unit
 * type 6 in H.264 is supplemental information, which is filtered out here.
 */
const SOURCES = {
  h264: `${PICTURES} -frames 6 -pix_fmt yuv420p -c:v libx264 -x264-params keyint=3:bframes=0:slices=2 -bsf:v filter_units=remove_types=6 -f h264`,
  hevc: `${PICTURES} -frames 6 -pix_fmt yuv420p -c:v libx265 -x265-params keyint=3:bframes=0:open-gop=0:info=0:log-level=error -f hevc`,
  jpg: `${PICTURES} -frames 1 -pix_fmt yuvj420p -c:v mjpeg -huffman default -f mjpeg`,
  aac: `${TONE} -t 0.2 -ar 44100 -ac 2 -b:a 48k -c:a aac -f adts`,
  al: `${TONE} -t 0.05 -ar 8000 -c:a pcm_alaw -f alaw`,
};

async function record(name) {
  const file = `${folder}/source.${name}`;
  await ffmpeg(`${SOURCES[name]} ${file}`);
  // The RTP writer wants AAC without ADTS heads.
  if (name === "aac") await ffmpeg(`-i ${file} -c copy ${file}.m4a`);
  // Raw A-law has no header to tell its sample rate, so the rate is given again when the file is
  // read.
  const input = { aac: `-i ${file}.m4a`, al: `-ar 8000 -i ${file}` }[name] ?? `-i ${file}`;

  // Port 0 lets the system choose a free one. It is known only once the socket listens.
  const socket = createSocket("udp4").bind(0, "127.0.0.1");
  await once(socket, "listening");
  const packets = [];
  socket.on("message", (packet) => packets.push(packet.toString("base64")));
  const { stdout } = await ffmpeg(`${input} -c copy -f rtp rtp://127.0.0.1:${socket.address().port}?pkt_size=300`);
  // Packets may still wait in the socket when ffmpeg has ended. Closing at once would lose the
  // last of them.
  await setTimeout(200);
  socket.close();
  // For RTP output ffmpeg prints the session description, which starts at "v=0"; whatever stands
  // before it is cut off.
  return { sdp: stdout.slice(stdout.indexOf("v=0")).trim(), packets, source: readFileSync(file, "base64") };
}

const samples = {};
for (const name of Object.keys(SOURCES)) samples[name] = await record(name);
writeFileSync(new URL("../src/live-video/floodlight/rtp/rtpSamples.json", import.meta.url), `${JSON.stringify(samples, null, 2)}\n`);
rmSync(folder, { recursive: true });
