import { beforeEach, describe, expect, it, vi } from "vitest";
import type { Line } from "~service/relay";
import { InProcessSocket } from "~test/socket";
import { PSWaStream } from "./WSPlayer";

const BASE = "rtsp://127.0.0.1:554/spe";
const MEDIA = "m=video 0 RTP/AVP 96\r\na=fmtp:96 a=1\r\na=control:one\r\nm=audio 0 RTP/AVP 8\r\na=control:two\r\n";
const START = ["OPTIONS", "DESCRIBE", "SETUP", "SETUP", "PLAY"];

const ok = (...headers: string[]) => ["200 OK", ...headers].join("\r\n");
const described = (sdp: string, ...headers: string[]) => `${ok(...headers, "Content-Length: 1")}\r\n\r\n${sdp}`;
const pass = (ms = 0) => vi.advanceTimersByTimeAsync(ms);

/** By method: the reply from its status on, or nothing for silence. */
type Script = Record<string, (request: string) => string | undefined>;

const USUAL: Script = {
  OPTIONS: () => ok("Public: DESCRIBE, GET_PARAMETER"),
  DESCRIBE: () => described(MEDIA, `Content-Base: ${BASE}/`),
  SETUP: () => ok("Session: s1;timeout=60"),
};

async function play(script: Script = {}) {
  const requests: string[] = [];
  const lines: Line[] = [];
  const sockets: InProcessSocket[] = [];
  const send = (text: string) => lines.at(-1)?.send(new TextEncoder().encode(text));
  const reply = (request: string, answer: string) =>
    send(`RTSP/1.0 ${answer.replace(/\r\n|$/, `\r\n${/CSeq: \d+/.exec(request)}$&`)}\r\n\r\n`);

  function open(line: Line) {
    lines.push(line);
    function receive(message: string | Uint8Array) {
      const request = new TextDecoder().decode(message as Uint8Array);
      requests.push(request);
      const answer = ({ ...USUAL, ...script }[request.split(" ")[0]] ?? (() => ok()))(request);
      if (answer) reply(request, answer);
    }
    return { receive, end() {} };
  }

  class ScriptedSocket extends InProcessSocket {
    constructor(url: string, protocol: string) {
      super(url, () => ({ protocol, open }));
      sockets.push(this);
    }
  }
  vi.stubGlobal("WebSocket", ScriptedSocket);

  const webDecoder = { OpenDecoder: vi.fn(), Decode: vi.fn(), DecodeVideo: vi.fn(), DecodeAudio: vi.fn() };
  const onRefused = vi.fn();
  const player = PSWaStream.player(BASE, { socket: "wss://relay", login: { user: "admin", pass: "pä:ss@1" }, webDecoder, onRefused });
  player.start();
  await pass();
  const methods = () => requests.map((request) => request.split(" ")[0]);
  return { player, requests, methods, lines, sockets, send, reply, webDecoder, onRefused };
}

const challenging = (challenge: string): Script => ({
  DESCRIBE: (request) => (request.includes("Authorization") ? USUAL.DESCRIBE(request) : `401 No\r\nWWW-Authenticate: ${challenge}`),
});

beforeEach(() => void vi.useFakeTimers({ now: Date.UTC(2026, 2, 2, 9, 5, 3) }));

describe("the start", () => {
  it("answers a digest challenge, and signs every later request for the base address", async () => {
    const { requests, webDecoder } = await play(challenging('digest realm="Gate, north", qop=auth, nonce="bm9uY2U=="'));
    // The two responses were worked out with md5sum.
    const digest = (response: string) =>
      `Authorization: Digest username="admin", realm="Gate, north", nonce="bm9uY2U==", uri="${BASE}", response="${response}"`;
    const own = (cSeq: number) => [`CSeq: ${cSeq}`, "User-Agent: ZIRida 0.3"];
    expect(requests.slice(0, 4).map((request) => request.split("\r\n").slice(0, -2))).toEqual([
      ["OPTIONS * RTSP/1.0", ...own(1)],
      [`DESCRIBE ${BASE} RTSP/1.0`, "Accept: application/sdp", ...own(2)],
      [`DESCRIBE ${BASE} RTSP/1.0`, "Accept: application/sdp", ...own(3), digest("dc171622bd39cb988b15cc4a520c6902")],
      [
        `SETUP ${BASE}/one RTSP/1.0`,
        "Transport: RTP/AVP/TCP;unicast;interleaved=0-1",
        "Date: Mon, 02 Mar 2026 09:05:03 GMT",
        ...own(4),
        digest("37b5825106df3c3d4c6ca3dcfce79a4f"),
      ],
    ]);
    expect(webDecoder.OpenDecoder.mock.calls.map(([bytes]) => new TextDecoder().decode(bytes))).toEqual([
      expect.stringMatching(/^RTSP.*a=fmtp/s),
    ]);
  });

  it("takes a realm with quotes as it is meant, and sends it as it came", async () => {
    const { requests } = await play(challenging(String.raw`Digest realm="The \"north\" gate, A", nonce="1"`));
    // HA1 is the digest of: admin:The "north" gate, A:pä:ss@1
    expect(requests[2]).toContain(String.raw`realm="The \"north\" gate, A", nonce="1"`);
    expect(requests[2]).toContain('response="6be0d4574c6898c623125534bf86035e"');
  });

  it("answers any other challenge with the basic form", async () => {
    expect((await play(challenging('Other realm="x"'))).requests.at(-1)).toContain("Authorization: Basic YWRtaW46cMOkOnNzQDE=\r\n");
  });

  it.each<{ when: string; script: Script; sent: string[] }>([
    { when: "the first request is refused", script: { OPTIONS: () => "403 No" }, sent: [] },
    { when: "the camera is busy", script: { DESCRIBE: () => "503 Service Unavailable" }, sent: ["DESCRIBE"] },
    { when: "the login is refused", script: { DESCRIBE: () => "401 No\r\nWWW-Authenticate: Basic" }, sent: ["DESCRIBE", "DESCRIBE"] },
    { when: "a 401 has no challenge", script: { DESCRIBE: () => "401 No" }, sent: ["DESCRIBE"] },
    { when: "the description is malformed", script: { DESCRIBE: () => described("v=1") }, sent: ["DESCRIBE"] },
    { when: "the description has no tracks", script: { DESCRIBE: () => described("v=0") }, sent: ["DESCRIBE"] },
    { when: "PLAY fails", script: { PLAY: () => "500 No" }, sent: [...START.slice(1), "TEARDOWN"] },
    {
      when: "the second SETUP names no session",
      script: { SETUP: (request) => (request.includes("/one") ? ok("Session: s1") : ok()) },
      sent: ["DESCRIBE", "SETUP", "SETUP", "TEARDOWN"],
    },
  ])("ends for good, and says so, when $when", async ({ script, sent }) => {
    const { methods, onRefused } = await play(script);
    expect(onRefused).toHaveBeenCalledOnce();
    expect(methods()).toEqual(["OPTIONS", ...sent]);
    expect(vi.getTimerCount()).toBe(0);
  });

  it.each([
    { answers: ["a;timeout=60", "a"], played: ["a"] },
    { answers: ["a", "b"], played: ["a", "b"] },
  ])("sets up one track after the other in one session, and plays what the camera made of it: $answers", async ({ answers, played }) => {
    const { player, requests, reply } = await play({ SETUP: () => undefined });
    expect(requests).toHaveLength(3);
    reply(requests[2], ok(`Session: ${answers[0]}`));
    await pass();
    expect(requests[3]).toMatch(/interleaved=2-3.*\r\nSession: a\r\n/s);
    reply(requests[3], ok(`Session: ${answers[1]}`));
    await pass();
    player.start();
    await pass();
    expect(requests.slice(4).map((request) => /^PLAY .*Session: (\w)/s.exec(request)?.[1])).toEqual([...played, ...played]);
  });

  it("makes nothing of a SETUP reply that comes after the session was given up", async () => {
    const { player, requests, reply } = await play({ SETUP: () => undefined });
    player.client?.reset();
    reply(requests[2], ok("Session: late"));
    await pass(60_000);
    expect(requests).toHaveLength(3);
  });

  it.each([
    { what: "names its headers in another case", cut: (reply: string) => [reply.replace("CSeq", "Cseq")] },
    { what: "does not know the request's number", cut: (reply: string) => [reply.replace(/CSeq: \d+\r\n/, "")] },
    { what: "comes in three parts", cut: (reply: string) => [reply.slice(0, 30), reply.slice(30, -10), reply.slice(-10)] },
    { what: "is cut within its first word", cut: (reply: string) => [`$media${reply.slice(0, 3)}`, reply.slice(3)], media: ["$media"] },
    { what: "is a byte shorter than it says", cut: (reply: string) => [reply.slice(0, -1)] },
    { what: "has media before and behind it", cut: (reply: string) => [`$before${reply}$behind`], media: ["$before", "$behind"] },
    { what: "comes after media", cut: (reply: string) => ["$media", reply], media: ["$media"] },
  ])("takes a reply that $what", async ({ cut, media = [] }) => {
    const { requests, send, methods, webDecoder } = await play({ DESCRIBE: () => undefined });
    const head = [`RTSP/1.0 200 OK`, /CSeq: \d+/.exec(requests[1]), `Content-Length: ${MEDIA.length}`].join("\r\n");
    for (const part of cut(`${head}\r\n\r\n${MEDIA}`)) send(part);
    await pass(3000);
    expect(methods()).toEqual(START);
    expect(webDecoder.Decode.mock.calls.map(([bytes]) => new TextDecoder().decode(bytes))).toEqual(media);
  });

  it.each([
    { session: "a=control:*\r\na=range:npt=now-", setup: `${BASE}/one`, played: BASE, seekable: false },
    { session: "a=control:/all\r\na=range:npt=0-30", setup: `${BASE}/one`, played: `${BASE}/all`, seekable: true },
    { session: "a=control:rtsp://other/", setup: "rtsp://other/one", played: "rtsp://other/", seekable: false },
  ])("follows $session", async ({ session, setup, played, seekable }) => {
    const { player, requests } = await play({ DESCRIBE: () => described(`${session}\r\n${MEDIA}`) });
    expect([requests[2].split(" ")[1], requests[4].split(" ")[1], player.client?.seekable]).toEqual([setup, played, seekable]);
  });
});

describe("while it plays", () => {
  it.each([
    { session: "s1;timeout=120", period: 60_000 },
    { session: "s1", period: 30_000 },
    { session: "s1;timeout=0", period: 30_000 },
  ])("each track of $session is kept alive every $period ms, and the decoder is spared the replies", async ({ session, period }) => {
    const { methods, webDecoder } = await play({ SETUP: () => ok(`Session: ${session}`) });
    await pass(period - 1);
    expect(methods()).toEqual(START);
    await pass(1);
    expect(methods()).toEqual([...START, "GET_PARAMETER", "GET_PARAMETER"]);
    expect(webDecoder.Decode).not.toHaveBeenCalled();
  });

  it.each([
    { method: "OPTIONS", status: "501 Not Implemented", after: [] },
    { method: "OPTIONS", status: "500 Error", after: START },
    { method: "GET_PARAMETER", status: "451 Parameter Not Understood", after: [] },
    { method: "GET_PARAMETER", status: "454 No Such Session", after: START },
    { method: "GET_PARAMETER", status: '401 No\r\nWWW-Authenticate: Digest nonce="2"', after: ["GET_PARAMETER", "GET_PARAMETER"] },
  ])("the keep-alive $method that meets $status is followed by $after", async ({ method, status, after }) => {
    const script: Script = {
      OPTIONS: (request) => (request.includes("CSeq: 1\r") ? ok(`Public: ${method}`) : undefined),
      GET_PARAMETER: () => undefined,
    };
    const { methods, sockets, requests, reply } = await play(script);
    await pass(30_000);
    for (const request of requests.slice(-2)) reply(request, status);
    await pass();
    expect(methods()).toEqual([...START, method, method, ...after]);
    expect(sockets).toHaveLength(1);
  });

  it("media of up to 10240 bytes reach the decoder", async () => {
    const { send, webDecoder } = await play();
    for (const size of [10_240, 10_241, 1]) send("x".repeat(size));
    await pass();
    expect(webDecoder.Decode.mock.calls.map(([, length]) => length)).toEqual([10_240, 1]);
  });

  it.each([1000, 1006, 1011, 1013, 1001, 1008].map((code, index) => ({ code, again: index < 4 })))(
    "the close code $code brings a new start: $again",
    async ({ code, again }) => {
      const { lines, methods } = await play();
      lines[0].close(code, "");
      await pass(2999);
      expect(methods()).toEqual(START);
      await pass(1);
      expect(methods()).toEqual(again ? [...START, ...START] : START);
    },
  );

  it.each([
    { reply: "454 Session Not Found\r\nCSeq: 5", opened: 2 },
    { reply: "200 OK\r\nCSeq: 99", opened: 1 },
  ])("the reply $reply closes the socket", async ({ reply, opened }) => {
    const { send, sockets } = await play({ PLAY: () => undefined });
    send(`RTSP/1.0 ${reply}\r\n\r\n`);
    await pass(3000);
    expect(sockets[0].readyState).toBe(WebSocket.CLOSED);
    expect(sockets).toHaveLength(opened);
  });
});

describe("the end", () => {
  it("waits 100 ms for a silent camera, and tears a session down once", async () => {
    const { player, methods, sockets } = await play({ TEARDOWN: () => undefined });
    void player.destroy();
    void player.stop();
    await pass(99);
    expect(sockets[0].readyState).toBe(WebSocket.OPEN);
    await pass(1);
    expect(sockets[0].readyState).toBe(WebSocket.CLOSED);
    expect(methods()).toEqual([...START, "TEARDOWN"]);
    expect(vi.getTimerCount()).toBe(0);
  });

  it("cancels a reconnection that is waiting", async () => {
    const { player, sockets } = await play();
    sockets[0].drop();
    await pass(1000);
    await player.destroy();
    expect(vi.getTimerCount()).toBe(0);
  });
});
