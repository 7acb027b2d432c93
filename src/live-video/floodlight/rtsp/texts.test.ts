import { createHash } from "node:crypto";
import { expect, it } from "vitest";
import { createAuthenticator } from "./authenticator";
import { md5 } from "./md5";
import { MessageBuilder, parseReply } from "./RTSPMessage";
import { SDPParser } from "./SDPParser";
import { StateMachine } from "./StateMachine";
import { Url } from "./Url";

it.each([
  {
    text: "rtsp://me:a%40:b@cam:8554/spe?x",
    parsed: { user: "me", pass: "a%40", auth: "me:a%40", location: "cam:8554", urlpath: "/spe?x" },
  },
  { text: "rtsp://me@cam", parsed: { user: "me", auth: "", port: "554", urlpath: "" } },
  { text: "other://a@b@c/", parsed: { user: undefined, host: "a", port: "0" } },
])("reads the address $text", ({ text, parsed }) => expect(Url.parse(text)).toMatchObject(parsed));

it.each(["cam/spe", "rtsp:///spe", "://cam"])("refuses the address %s", (text) => expect(() => Url.parse(text)).toThrow("bad url"));

it("writes a body with its length, and reads one only when a length is named", () => {
  expect(MessageBuilder.build("SET_PARAMETER", "*", { CSeq: 1 }, "ä")).toBe(
    "SET_PARAMETER * RTSP/1.0\r\nCSeq: 1\r\nContent-Length: 2\r\n\r\nä",
  );
  expect(parseReply("RTSP/1.0  200  All Well\r\nA: 1\r\na: x:2 \r\n\r\nbody")).toEqual({
    code: 200,
    statusLine: "All Well",
    headers: { a: "x:2" },
    body: "",
  });
  expect(parseReply("RTSP/1.0 200 OK\r\ncontent-LENGTH: 4\r\n\r\nbody\r\n\r\nmore").body).toBe("body");
  expect(() => parseReply("HTTP/1.1 200 OK\r\n\r\n")).toThrow();
});

it("reads what a hostile camera sends in no time, and nothing that is too long", () => {
  const startedAt = performance.now();
  const endpoint = Url.parse("rtsp://me:secret@cam");
  expect(createAuthenticator(`Digest ${"a".repeat(300_000)}`, endpoint, "/")("PLAY")).toContain('realm=""');
  expect(() => MessageBuilder.parse("RTSP/".repeat(60_000))).toThrow("no status line");
  // Reading a text anew from each of its letters would take 50 s.
  expect(performance.now() - startedAt).toBeLessThan(10_000);
  expect(() => parseReply(`RTSP/1.0 401 No\r\na: ${"a".repeat(100_000)}\r\n\r\n`)).toThrow("too long");
});

it.each([
  "v=0\nv=0",
  "v=1",
  "o=- 1 x IN IP4 a",
  "s=",
  "s=a;b",
  "t=0",
  "a=range:npt=soon-",
  "a=rtpmap:96 H264/90000",
  "m=video 0 RTP 96\na=fmtp:96",
])("refuses the description %j", (text) => expect(() => new SDPParser().parse(text)).toThrow());

it("keeps the last block of a media type in the place of the first", () => {
  const lines = ["a=control:*", "a=range:npt=now-", "m=video 0 RTP/AVP 26", "m=audio 0 RTP/AVP 8", "m=broken", "m=video 0 RTP/AVP 96 97"];
  const attributes = ["a=recvonly", "a=rtpmap:96 H264/90000", "a=rtpmap:x", "a=fmtp:97 old=1", "a=fmtp:96 Sets = Zg==; b=2;"];
  const sdp = new SDPParser().parse([...lines, ...attributes].join("\r\n"));
  expect(sdp.getSessionBlock()).toEqual({ control: "*", range: [-1, 0, "npt"] });
  expect(sdp.getMediaBlockList()).toEqual(["video", "audio"]);
  expect(sdp.getMediaBlock("video")).toMatchObject({ fmt: [96, 97], mode: "recvonly", rtpmap: { 96: { clock: "90000" } } });
  expect(sdp.getMediaBlock("video")?.fmtp).toEqual({ sets: "Zg==", b: "2" });
});

it("digests texts of every length round the edges of a block", () => {
  const texts = Array.from({ length: 140 }, (_, length) => "aß€1".repeat(40).slice(0, length >> 1) + "x".repeat(length));
  const all = [...texts, ...texts.map((_, length) => "x".repeat(length))];
  expect(all.map(md5)).toEqual(all.map((text) => createHash("md5").update(text).digest("hex")));
});

it("refuses unknown states and moves, and stays where an entry step has failed", async () => {
  const machine = new StateMachine()
    .addState(1)
    .addState(2, { activate: () => Promise.reject(new Error("no")) })
    .addState(4)
    .addTransition(1, 2);
  expect(() => machine.addTransition(1, 8)).toThrow("No such state: 8");
  await machine.transitionTo(1);
  await expect(machine.transitionTo(4)).rejects.toThrow("No such transition: 1 to 4");
  await expect(machine.transitionTo(2)).rejects.toThrow("no");
  expect(machine.currentState).toBe(1);
});
