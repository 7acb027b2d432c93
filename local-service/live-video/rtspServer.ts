/*
 * Answers RTSP requests on one connection and sends the media interleaved with the answers. Each
 * message is parsed, checked for a digest login and answered, and only then are the media loops
 * started or stopped. The usual path is DESCRIBE for the offers, SETUP for each wanted track, then
 * PLAY. The map of channels is the session's state: SETUP fills it, TEARDOWN or a lost session
 * empties it, and an empty map means that no session is known.
 */
import { createHash, randomUUID } from "node:crypto";
import { cameraOf } from "../cameras/cameraState";
import type { Peer } from "../relay";
import type { World } from "../world";
import { loopTrack, soundTrack, type Track, videoTrack } from "./clips";
import { createPacketizer } from "./rtpPackets";
import { sendsH265 } from "./streamCodecs";

const STREAM_URL = "rtsp://127.0.0.1:554/spe";
const LOGIN = { user: "admin", password: "qelto" };
const REALM = "Floodlight, live";
const MAX_MESSAGE_BYTES = 10_240;

/**
 * `load` puts off reading the clip until PLAY, so describing the offers touches no media files.
 */
type Offer = { type: string; payloadType: number; clockRate: number; encoding: string; fmtp?: string; load(): Track };
type Request = { method: string; url: string; headers: Record<string, string | undefined> };
type Answer = { status: string; headers?: Record<string, string>; body?: string };

const OK = "200 OK";

/** H.264 with AAC, unless the video settings make the main stream H.265: then it has A-law. */
function offersOf({ device }: Peer, world: World): Offer[] {
  const video = { type: "video", payloadType: 96, clockRate: 90_000 };
  if (sendsH265(cameraOf(world, device.deviceId).channels, 0)) {
    return [
      { ...video, encoding: "H265", fmtp: "profile-id=1", load: () => videoTrack("bars", "h265") },
      { type: "audio", payloadType: 8, clockRate: 8000, encoding: "PCMA", load: () => soundTrack("alaw") },
    ];
  }
  // The lengths must agree with the packetizer: 13 bits of size and 3 of index make up the
  // sixteen-bit head that it writes before each AAC frame.
  const fmtp = "streamtype=5; mode=AAC-hbr; config=1408; SizeLength=13; IndexLength=3; IndexDeltaLength=3";
  return [
    { ...video, encoding: "H264", fmtp: "packetization-mode=1", load: () => videoTrack("bars", "h264") },
    { type: "audio", payloadType: 97, clockRate: 16_000, encoding: "MPEG4-GENERIC", fmtp, load: () => soundTrack("aac") },
  ];
}

/**
 * The control names are the offers' types, which `setUp` expects at the end of the stream's URL.
 * The empty last entry gives the text its closing line break.
 */
function describe(offers: Offer[]) {
  const media = offers.flatMap(({ type, payloadType, encoding, clockRate, fmtp }) => [
    `m=${type} 0 RTP/AVP ${payloadType}`,
    `a=rtpmap:${payloadType} ${encoding}/${clockRate}`,
    ...(fmtp ? [`a=fmtp:${payloadType} ${fmtp}`] : []),
    `a=control:${type}`,
  ]);
  return ["v=0", "o=- 1 1 IN IP4 127.0.0.1", "s=Floodlight", "t=0 0", "a=control:*", "a=range:npt=now-", ...media, ""].join("\r\n");
}

function readRequest(message: Uint8Array): Request {
  const text = Buffer.from(message).toString();
  const [firstLine, ...lines] = text.trimEnd().split("\r\n");
  const [method, url, version] = firstLine.split(" ");
  // Splitting with a capture group cuts at the first ": " only, so a value may hold more of them:
  // "CSeq: 3" becomes "CSeq", "3" and an empty rest that fromEntries ignores. Names keep their
  // case, so "cseq" would not be found.
  const headers = Object.fromEntries(lines.map((line) => line.split(/: (.*)/)));
  // A request has to arrive whole in one message and end with its blank line; nothing is kept over
  // for the next message.
  if (version !== "RTSP/1.0" || !headers.CSeq || !text.endsWith("\r\n\r\n")) throw new Error(`This is no RTSP request: ${firstLine}`);
  return { method, url, headers };
}

const md5 = (...fields: string[]) => createHash("md5").update(fields.join(":")).digest("hex");

/**
 * A floodlight camera's stream server, for one connection. While the camera's `lostRtspSessions` is above zero,
 * a request for a session counts it down and is answered with 454. Its `streamPassword` stands in for the factory's.
 */
export function serveRtsp(peer: Peer, world: World) {
  const offers = offersOf(peer, world);
  const nonce = Buffer.from(randomUUID().slice(0, 8)).toString("base64");
  const sessionId = randomUUID().slice(0, 8);
  const channels = new Map<Offer, number>();
  let running: (() => void)[] = [];

  function stopMedia() {
    for (const stop of running) stop();
  }

  function startMedia() {
    // A second PLAY starts the tracks afresh, so the loops of the first must not go on beside
    // them.
    stopMedia();
    running = [...channels].map(([offer, channel]) => {
      const packetize = createPacketizer(channel, offer.payloadType, offer.clockRate);
      return loopTrack(world.clock, offer.load(), (unit) => {
        const frames = packetize(unit);
        // The cut ignores where RTP frames end, so the receiver has to join messages: 25,000 bytes
        // go out as 10,240, 10,240 and 4,520.
        for (let at = 0; at < frames.length; at += MAX_MESSAGE_BYTES) peer.send(frames.subarray(at, at + MAX_MESSAGE_BYTES));
      });
    });
  }

  function isSignedIn({ method, headers: { Authorization = "" } }: Request) {
    const password = String(peer.device.streamPassword ?? LOGIN.password);
    // The hash covers the stream's base URL, also for SETUP, whose own URL ends in a track name. A
    // player must therefore sign, and name as `uri`, the base URL.
    const response = md5(md5(LOGIN.user, REALM, password), nonce, md5(method, STREAM_URL));
    const directives = Object.entries({ username: LOGIN.user, realm: REALM, nonce, uri: STREAM_URL, response });
    return Authorization.startsWith("Digest ") && directives.every(([name, value]) => Authorization.includes(`${name}="${value}"`));
  }

  function setUp({ url, headers }: Request): Answer {
    const offer = offers.find(({ type }) => url === `${STREAM_URL}/${type}`);
    // Without a match both names are undefined, which leads to the 461 below. From
    // "interleaved=2-3" the channel is 2.
    const [transport, channel] = /^RTP\/AVP\/TCP;unicast;interleaved=(\d+)-\d+$/.exec(headers.Transport ?? "") ?? [];
    if (!offer) return { status: "404 Not Found" };
    if (!transport) return { status: "461 Unsupported Transport" };
    channels.set(offer, Number(channel));
    return { status: OK, headers: { Transport: transport, Session: `${sessionId};timeout=60` } };
  }

  function answer(request: Request): Answer {
    const { method, url, headers } = request;
    // OPTIONS is answered before the login check, so a player can ask for the methods without
    // credentials.
    if (method === "OPTIONS") return { status: OK, headers: { Public: "OPTIONS, DESCRIBE, SETUP, PLAY, GET_PARAMETER, TEARDOWN" } };
    if (!isSignedIn(request))
      return { status: "401 Unauthorized", headers: { "WWW-Authenticate": `Digest realm="${REALM}", nonce="${nonce}"` } };
    if (method === "SETUP") return setUp(request);
    if (method === "DESCRIBE") {
      if (url !== STREAM_URL) return { status: "404 Not Found" };
      return { status: OK, headers: { "Content-Base": `${STREAM_URL}/`, "Content-Type": "application/sdp" }, body: describe(offers) };
    }
    if (!["PLAY", "GET_PARAMETER", "TEARDOWN"].includes(method)) return { status: "501 Not Implemented" };

    const { device } = peer;
    // Just PLAY, GET_PARAMETER and TEARDOWN get this far. With a count of 2, a PLAY gets 454, the
    // PLAY after a new SETUP gets it again, and the third succeeds. The count is kept on the
    // device, so it carries over to other connections.
    if (Number(device.lostRtspSessions) > 0) {
      device.lostRtspSessions = Number(device.lostRtspSessions) - 1;
      channels.clear();
    }
    // This is settled before TEARDOWN clears the channels, so that the request which ends the
    // session still gets its 200.
    const isKnown = headers.Session === sessionId && channels.size > 0;
    if (method === "TEARDOWN" && isKnown) channels.clear();
    return isKnown ? { status: OK, headers: { Session: sessionId } } : { status: "454 Session Not Found" };
  }

  peer.onClose(stopMedia);
  peer.onMessage((message) => {
    if (typeof message === "string") throw new Error("The stream server takes its requests as bytes.");
    const request = readRequest(message);
    const { status, headers, body = "" } = answer(request);
    // An empty body spreads to nothing, which leaves Content-Length out.
    const fields = Object.entries({ CSeq: request.headers.CSeq, ...headers, ...(body && { "Content-Length": body.length }) });
    peer.send(Buffer.from([`RTSP/1.0 ${status}`, ...fields.map(([name, value]) => `${name}: ${value}`), "", body].join("\r\n")));
    // The answer has gone out by now, which matters for PLAY: a loop sends its first unit as soon
    // as it starts. An empty map after TEARDOWN or a lost session ends the media here.
    if (channels.size === 0) stopMedia();
    else if (request.method === "PLAY" && status === OK) startMedia();
  });
}
