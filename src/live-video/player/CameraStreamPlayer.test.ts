/*
 * Checks the player from outside: each test builds one through `start`, feeds it messages as its
 * workers would, and looks at what reaches callbacks, decoder, renderer and sound. Together the
 * tests fix when the player opens, how it sorts payloads, how much it queues, what it reports and
 * what it must release at its end. Pictures are drawn when animation frames advance and sounds are
 * played when timers do, so a test that expects either has to move the fake time first.
 */
import { expect, it, onTestFinished, vi } from "vitest";
import { recordAudio } from "~test/liveVideo";
import { YuvRenderer } from "../picture/YuvRenderer";
import { CameraStreamPlayer, type PlayerOptions } from "./CameraStreamPlayer";

/** A player whose workers say only what the test makes them say. */
function start(options: Partial<PlayerOptions> = {}) {
  // Set before the player exists, so that its timers and frames are fake from the start and can be
  // counted at the end.
  vi.useFakeTimers();
  const workers: SilentWorker[] = [];
  class SilentWorker {
    onmessage?: (event: object) => void;
    postMessage = vi.fn();
    terminate = vi.fn();
    constructor() {
      workers.push(this);
    }
    say(message: string, data?: unknown) {
      this.onmessage?.({ data: { message, data } });
    }
  }
  vi.stubGlobal("Worker", SilentWorker);
  const url = "wss://relay.example:8443/?X-KT-Skybolt=025A00000001,127.0.0.1,7681,plain&velmora-session=secret";
  const player = new CameraStreamPlayer({
    requestData: { url, binaryType: "arraybuffer", isNeedHeatBeat: true },
    canvas: document.createElement("canvas"),
    videoType: 1,
    ...options,
  });
  onTestFinished(() => player.terminate());
  player.play();
  // Relies on the player making its downloader before its decoder, and both by the time `play`
  // returns.
  const [downloader, decoder] = workers;
  const receive = (text: string) => downloader.say("sendData", new TextEncoder().encode(text).buffer);
  return {
    player,
    downloader,
    decoder,
    receive,
    // Without data the field is left out of the JSON text altogether.
    reply: (url: string, data?: unknown) => receive(JSON.stringify({ url, data })),
    picture: (fields: object) =>
      decoder.say("onVideoFrame", { buffer: new Uint8Array(), width: 2, height: 2, watermark: new Uint8Array(), ...fields }),
  };
}

function refresh(times = 1) {
  for (let turn = 0; turn < times; turn++) vi.advanceTimersToNextFrame();
}

// `opens` holds the calls counted so far after each step. A second login does not open again, and
// neither a refused login nor a reply for another url counts as one.
it.each([
  { order: ["login", "decoder", "login"], opens: [0, 1, 1] },
  { order: ["decoder", "refusal", "other", "login"], opens: [0, 0, 0, 1] },
] as const)("opens once, when login and decoder are ready: $order", ({ order, opens }) => {
  const onopen = vi.fn();
  const { decoder, reply } = start({ onopen });
  const steps = {
    login: () => reply("/login/doLogin", {}),
    refusal: () => reply("/login/doLogin", { errorCode: 401 }),
    other: () => reply("/preview/videoStreamStart", {}),
    decoder: () => decoder.say("initSuccess"),
  };
  const counts = order.map((step) => {
    steps[step]();
    refresh(3);
    return onopen.mock.calls.length;
  });
  expect(counts).toEqual(opens);
});

it("hands the decoder everything that is no envelope, and the listeners all", () => {
  const { player, decoder, receive } = start();
  const listener = vi.fn();
  player.addMessageListener(listener);
  // Forgets what the player sent the decoder while starting.
  decoder.postMessage.mockClear();
  for (const text of ["VLMP", "{broken", '{"url":7}', '{"url":"/a/b"}']) receive(text);
  player.removeMessageListener(listener);
  receive('{"url":"/a/b"}');

  // JSON with a `url` that is no string is still no envelope. The last payload comes after the
  // listener has left, hence four calls for five payloads.
  expect(decoder.postMessage.mock.calls.map(([{ data }]) => new TextDecoder().decode(data))).toEqual(["VLMP", "{broken", '{"url":7}']);
  expect(listener).toHaveBeenCalledTimes(4);
});

it("tells subscribers in order, until they leave", () => {
  const { player, reply } = start();
  const heard: string[] = [];
  const [first, second] = ["first", "second"].map((name) => (data: number) => heard.push(`${name} ${data}`));
  // `first` subscribes twice: it is called twice, and leaving once removes both.
  for (const handler of [first, second, first]) player.subscribe("/a/b", handler);
  reply("/a/b", 1);
  reply("/a/c", 2);
  player.unsubscribe("/a/b", first);
  reply("/a/b", 3);
  expect(heard).toEqual(["first 1", "second 1", "first 1", "second 3"]);
});

// The login's reply is kept from the callback, while null data is passed on. Where the data has a
// timestamp, its distance from 5000 decides: 300000999 ahead is heard, 300001000 ahead is not, nor
// is 1000 behind.
it.each([
  { url: "/login/doLogin", data: {}, calls: 0 },
  { url: "/a/b", data: null, calls: 1 },
  { url: "/a/b", data: { releativePts: 300_005_999 }, calls: 1 },
  { url: "/a/b", data: { releativePts: 300_006_000 }, calls: 0 },
  { url: "/a/b", data: { releativePts: 4000 }, calls: 0 },
])("at timestamp 5000 the callback hears $url with $data $calls times", ({ url, data, calls }) => {
  const callback = vi.fn();
  const { reply, picture } = start({ callback });
  picture({ timestamp: 5000 });
  reply(url, data);
  expect(callback).toHaveBeenCalledTimes(calls);
});

it("draws one picture a turn, drops the newest of a full queue, and releases them all", () => {
  const render = vi.spyOn(YuvRenderer.prototype, "renderFrame");
  const { player, picture } = start();
  const close = vi.fn();
  // Eleven pictures for ten places: the widths run from 5 to 15, and the last picture is released
  // undrawn, though the player already reports its size and time.
  for (let count = 1; count <= 11; count++) picture({ buffer: { close }, width: 4 + count, height: 3, timestamp: count, absoluteTime: 70 });
  expect(player).toMatchObject({ width: 15, height: 3, timestamp: 11, absoluteTime: 70 });

  refresh();
  // Plane sizes for 5 by 3: luma 15, chroma 2 * 1 = 2.
  expect(render.mock.calls).toEqual([[{ close }, 5, 3, 15, 2, undefined]]);
  refresh(20);
  expect(render.mock.calls.map(([, width]) => width)).toEqual([5, 6, 7, 8, 9, 10, 11, 12, 13, 14]);
  expect(close).toHaveBeenCalledTimes(11);
});

// With type 0 the callback needs a width above 1920 and gets two arguments; type 1 gets one
// argument, here at 3840.
it.each([
  { videoType: 1, width: 3840, calls: [[true]] },
  { videoType: 0, width: 1920, calls: [] },
  { videoType: 0, width: 1921, calls: [[true, true]] },
] as const)("after a picture of type $videoType and width $width, keyFrame gets $calls", ({ videoType, width, calls }) => {
  const keyFrame = vi.fn();
  start({ videoType, keyFrame }).picture({ width });
  refresh(2);
  expect(keyFrame.mock.calls).toEqual(calls);
});

it("reports watermark and time in playback", () => {
  const callback = vi.fn();
  const { picture } = start({ videoType: 0, callback });
  // Zero bytes at the end are cut off, and a watermark of nothing but zeros is not reported, while
  // the time is reported for both pictures.
  picture({ absoluteTime: 1, watermark: new TextEncoder().encode("Café\0\0") });
  picture({ absoluteTime: 2, watermark: new Uint8Array(4) });
  expect(callback.mock.calls.map(([text]) => JSON.parse(text))).toEqual([
    { url: "/SDPlaybackRec/showWatermark", data: "Café" },
    { url: "/SDPlaybackRec/setLocation", data: 1 },
    { url: "/SDPlaybackRec/setLocation", data: 2 },
  ]);
});

it("plays 100 of 101 waiting sounds at its next turn, in the format of the first", () => {
  const contexts = recordAudio();
  const { decoder } = start();
  const sound = { buffer: new Uint8Array(1), channels: 1, sampleRate: 8000, sampleFmt: 8 };
  decoder.say("onAudioFrame", sound);
  for (let count = 0; count < 100; count++) decoder.say("onAudioFrame", { ...sound, sampleRate: 16_000, sampleFmt: 16 });
  vi.advanceTimersByTime(250);
  // One byte makes one sample only at 8 bits, so 100 samples mean that 100 sounds were played, the
  // later ones in the first one's format too.
  expect(contexts[0].blocks.flatMap(({ channels }) => [...channels[0]])).toHaveLength(100);
  expect(new Set(contexts[0].blocks.map(({ sampleRate }) => sampleRate))).toEqual(new Set([8000]));
});

it("keeps nothing that comes while the page is hidden", () => {
  const contexts = recordAudio();
  const render = vi.spyOn(YuvRenderer.prototype, "renderFrame");
  const hidden = vi.spyOn(document, "hidden", "get").mockReturnValue(true);
  const { decoder, picture } = start();
  const close = vi.fn();
  // The width doubles as the sound's length, so 2 marks what came while hidden and 4 what came
  // after.
  const receiveBoth = (width: number) => {
    picture({ buffer: { close }, width });
    decoder.say("onAudioFrame", { buffer: new Uint8Array(width), channels: 1, sampleRate: 8000, sampleFmt: 8 });
  };
  receiveBoth(2);
  expect(close).toHaveBeenCalledOnce();
  hidden.mockReturnValue(false);
  receiveBoth(4);
  vi.advanceTimersByTime(250);
  expect(render.mock.calls.map(([, width]) => width)).toEqual([4]);
  expect(contexts[0].blocks.map(({ channels }) => channels[0].length)).toEqual([4]);
});

it.each([
  { browser: "Gecko/20100101 Firefox/140.0", protocol: "https:", tabs: ["https://relay.example:8443/"] },
  { browser: "Gecko/20100101 Firefox/140.0", protocol: "http:", tabs: [] },
  { browser: "Chrome/140.0 Safari/537.36", protocol: "https:", tabs: [] },
])("after two socket failures $browser over $protocol opens $tabs", ({ browser, protocol, tabs }) => {
  vi.spyOn(navigator, "userAgent", "get").mockReturnValue(browser);
  vi.spyOn(location, "protocol", "get").mockReturnValue(protocol);
  // Only the address is compared: the socket's host and port under https, without its query.
  const open = vi.spyOn(window, "open").mockReturnValue(null);
  const { downloader } = start();
  downloader.say("wssConnect");
  downloader.say("wssConnect");
  expect(open.mock.calls.map(([address]) => address)).toEqual(tabs);
});

it("leaves nothing behind, and calls nobody after its end", () => {
  const onload = vi.fn();
  const { player, downloader, decoder, picture } = start({ onload });
  const close = vi.fn();
  picture({ buffer: { close } });
  decoder.say("onAudioFrame", { buffer: new Uint8Array(2), channels: 1, sampleRate: 8000, sampleFmt: 16 });
  // Ended with a picture and a sound still waiting; the later message and `play` must have no
  // effect.
  player.terminate();
  decoder.say("initSuccess");
  player.play();

  for (const ending of [downloader.terminate, decoder.terminate, close]) expect(ending).toHaveBeenCalledOnce();
  expect(onload).not.toHaveBeenCalled();
  expect(vi.getTimerCount()).toBe(0);
});
