// Records what the floodlight player and RTSP servers that were written elsewhere say to each other, as the relay would pass
// it on. The result is kept in the repository. Needs Debian's ffmpeg, vlc-bin, gstreamer1.0-rtsp with
// gir1.2-gst-rtsp-server-1.0 and python3-gi, and GStreamer's plugins (good, bad and ugly).
//   node scripts/makeStreamRecordings.mjs [names of recordings; all]
import { execFileSync, spawn } from "node:child_process";
import { createSocket } from "node:dgram";
import { once } from "node:events";
import { chmodSync, mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { connect } from "node:net";
import { tmpdir } from "node:os";
import { setTimeout } from "node:timers/promises";
import { fileURLToPath } from "node:url";
import { runnerImport } from "vite";
import { WebSocket, WebSocketServer } from "ws";
import { MOVING_PICTURE } from "./makeClips.mjs";

const CAMERA_PORT = 8554;
/**
 * The longest message that the bridge sends to the player.
 */
const MAX_MESSAGE_BYTES = 10_240;
const target = new URL("../local-service/live-video/recordings/", import.meta.url);
const folder = mkdtempSync(`${tmpdir()}/streams-`);
// `mkdtempSync` makes a folder that its owner alone can enter. VLC runs as another user when this
// script runs as root, and must still reach the picture in it.
chmodSync(folder, 0o755);

const config = { configFile: false, logLevel: "error", resolve: { tsconfigPaths: true } };
/**
 * The player is TypeScript and may import by the aliases of tsconfig, so Vite loads it and not
 * Node itself.
 */
const { PSWaStream } = (
  await runnerImport(fileURLToPath(new URL("../src/live-video/floodlight/rtsp/WSPlayer.ts", import.meta.url)), config)
).module;

/** The test picture as a file. */
function encode(encoder) {
  // Each call overwrites the same file. That works because the recordings run one after another,
  // and each camera has ended before the next picture is made.
  const file = `${folder}/picture.mkv`;
  const options = `-t 20 ${encoder}`.split(" ");
  execFileSync("ffmpeg", ["-v", "error", "-y", "-f", "lavfi", "-i", MOVING_PICTURE, ...options, file], { stdio: "inherit" });
  return file;
}

/** Colours that the stream names itself. */
const BT_709 = "-colorspace bt709 -color_primaries bt709 -color_trc bt709 -vf scale=out_color_matrix=bt709";

/**
 * An RTSP server in Python that serves the pipeline given as its first argument at /spe, behind a
 * digest login. User and password must equal those that `record` gives to the player. Sessions
 * time out after 20 seconds, so the recording of 61 seconds spans three such periods.
 */
const GSTREAMER = `
import sys, gi
gi.require_version("Gst", "1.0")
gi.require_version("GstRtspServer", "1.0")
gi.require_version("GstRtsp", "1.0")
from gi.repository import Gst, GstRtspServer, GstRtsp, GLib
Gst.init(None)
server = GstRtspServer.RTSPServer(service="${CAMERA_PORT}")
server.connect("client-connected", lambda _, client: client.connect("new-session", lambda _, session: session.set_timeout(20)))
factory = GstRtspServer.RTSPMediaFactory()
factory.set_launch(sys.argv[1])
server.get_mount_points().add_factory("/spe", factory)
token = GstRtspServer.RTSPToken()
token.set_string("media.factory.role", "user")
login = GstRtspServer.RTSPAuth()
login.set_supported_methods(GstRtsp.RTSPAuthMethod.DIGEST)
login.add_digest("admin", "qelto", token)
server.set_auth(login)
permissions = GstRtspServer.RTSPPermissions()
permissions.add_role("user")
for name in ["access", "construct"]: permissions.add_permission_for_role("user", "media.factory." + name, True)
factory.set_permissions(permissions)
server.attach(None)
GLib.MainLoop().run()`;

/**
 * The server takes a pipeline in parentheses as one bin, and finds the stream to serve by the name
 * `pay0`, which each pipeline must therefore give to its payloader.
 */
const gstreamer = (pipeline) => spawn("/usr/bin/python3", ["-c", GSTREAMER, `( ${pipeline} )`], { stdio: "inherit" });

function vlc(file) {
  const output = `#rtp{sdp=rtsp://:${CAMERA_PORT}/spe}`;
  // It refuses to run as root.
  const user = process.getuid() === 0 ? { uid: 65_534, gid: 65_534 } : {};
  return spawn("cvlc", ["-q", "--loop", file, "--sout", output, "--sout-keep"], { ...user, env: { ...process.env, HOME: folder } });
}

/**
 * `open` starts a camera and returns its process, and `seconds` is how long the player listens.
 * The key becomes the name of the text file.
 */
const RECORDINGS = {
  "gstreamer-h264": {
    open() {
      const file = encode(`-c:v libx264 -bf 2 -g 25 -color_range pc ${BT_709}:out_range=pc,format=yuv420p`);
      return gstreamer(`filesrc location=${file} ! matroskademux ! h264parse ! rtph264pay name=pay0`);
    },
    seconds: 2,
  },
  "gstreamer-jpeg": {
    open() {
      const file = encode("-r 2 -pix_fmt yuvj420p -c:v mjpeg -huffman default -q:v 8");
      return gstreamer(`filesrc location=${file} ! matroskademux ! rtpjpegpay name=pay0`);
    },
    seconds: 2,
  },
  // With ten seconds between key units.
  "gstreamer-minute": {
    // Four pictures a second and a key unit after at most 40 give the ten seconds.
    open() {
      const picture = "videotestsrc is-live=true pattern=ball ! video/x-raw,format=I420,width=64,height=48,framerate=4/1";
      return gstreamer(`${picture} ! x265enc tune=zerolatency key-int-max=40 qp=45 ! h265parse ! rtph265pay name=pay0`);
    },
    seconds: 61,
  },
  "vlc-h265": {
    open: () => vlc(encode(`-c:v libx265 -x265-params bframes=0:keyint=25:log-level=error ${BT_709}:out_range=tv,format=yuv420p`)),
    seconds: 2,
    isOverUdp: true,
  },
  "vlc-refusal": { open: () => vlc(encode("-pix_fmt yuv420p -c:v libx264")), seconds: 1 },
};

/**
 * Passes everything on between the player and the camera, and calls `note` with it. `isOverUdp` is for a server that sends
 * its media by UDP alone: they are put into the connection here.
 */
async function openBridge(note, isOverUdp) {
  const server = new WebSocketServer({ port: 0, host: "127.0.0.1" });
  await once(server, "listening");
  server.on("connection", (page) => {
    const camera = connect(CAMERA_PORT, "127.0.0.1");
    const media = createSocket("udp4").bind(0, "127.0.0.1");

    function send(bytes) {
      // Cuts what the camera sends without regard to where an RTSP message or a packet ends:
      // 25,000 bytes become messages of 10,240, 10,240 and 4,520. The player has to join them
      // again.
      for (let at = 0; at < bytes.length; at += MAX_MESSAGE_BYTES) {
        const message = bytes.subarray(at, at + MAX_MESSAGE_BYTES);
        note("<", message.toString("base64"));
        page.send(message);
      }
    }

    camera.on("data", send);
    // RTSP's own framing for media inside the connection: a dollar sign, the channel, and the
    // length in two bytes, high byte first. A packet of 300 bytes gets the length bytes 1 and 44.
    media.on("message", (packet) => send(Buffer.from([0x24, 0, packet.length >> 8, packet.length & 0xff, ...packet])));
    page.on("message", (data) => {
      const request = data.toString();
      // Of a request only the method is noted, such as DESCRIBE, while the camera's bytes are kept
      // whole.
      note(">", request.split(" ")[0]);
      const { port } = media.address();
      // Only a request that asks for media inside the connection contains this text; the others
      // pass unchanged. With port 5000, "RTP/AVP/TCP;unicast;interleaved=0-1" becomes
      // "RTP/AVP;unicast;client_port=5000-5001", so the camera sends its media to the socket
      // above.
      camera.write(isOverUdp ? request.replace("/TCP;unicast;interleaved=0-1", `;unicast;client_port=${port}-${port + 1}`) : request);
    });
    page.on("close", () => {
      camera.destroy();
      media.close();
    });
  });
  return server;
}

/**
 * Starts the camera, then the bridge, then the player, and writes down each message with the
 * milliseconds since the bridge was opened.
 */
async function record(name) {
  const { open, seconds, isOverUdp } = RECORDINGS[name];
  const camera = open();
  // Nothing reports when the camera begins to listen, so it gets three seconds. A player that came
  // sooner would find the port closed.
  await setTimeout(3000);
  const startedAt = Date.now();
  const lines = [];
  const bridge = await openBridge((direction, text) => lines.push(`${Date.now() - startedAt} ${direction} ${text}`), isOverUdp);
  // The player connects to the bridge; the rtsp address is the one it names in its requests. The
  // decoder's methods are empty because only the conversation matters.
  const player = PSWaStream.player(`rtsp://127.0.0.1:${CAMERA_PORT}/spe`, {
    socket: `ws://127.0.0.1:${bridge.address().port}`,
    login: { user: "admin", pass: "qelto" },
    webDecoder: { OpenDecoder() {}, Decode() {}, DecodeVideo() {}, DecodeAudio() {} },
  });
  player.start();
  await setTimeout(seconds * 1000);
  // Written before the player is destroyed, so what the two say while parting is not in the file.
  writeFileSync(new URL(`${name}.txt`, target), `${lines.join("\n")}\n`);
  await player.destroy();
  bridge.close();
  camera.kill();
  // All cameras use the same port, so the next may start only when this one has gone.
  await once(camera, "exit");
}

// Gives the player the `ws` client under the browser's global name. It must be set before the
// first player starts.
globalThis.WebSocket = WebSocket;
const names = process.argv.slice(2);
for (const name of names.length ? names : Object.keys(RECORDINGS)) await record(name);
rmSync(folder, { recursive: true });
