import { render, screen } from "@testing-library/react";
import { beforeEach, describe, expect, it, vi } from "vitest";
import { recordAudio } from "~test/liveVideo";
import { service } from "~test/service";
import { MediaFormat } from "../decoder/decoderMessages";
import { WebDecoder } from "../decoder/WebDecoder";
import { FloodlightLiveView } from "../FloodlightLiveView";
import { WebGLPlayer } from "../renderers/WebGLPlayer";
import { WebGPUPlayer } from "../renderers/WebGPUPlayer";
import { Viewer } from "./Viewer";

/** The test answers in the decoder's place. */
const worker = { orders: [] as string[], answer(_type: string, _data?: object) {} };

class SilentWorker {
  onmessage?: (event: object) => void;
  constructor() {
    worker.orders = [];
    worker.answer = (type, data = {}) => this.onmessage?.({ data: { type, data } });
  }
  postMessage = ({ type }: { type: string }) => worker.orders.push(type);
  terminate() {}
}

const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);
const countOf = (order: string) => worker.orders.filter((type) => type === order).length;
const picture = (data: object = new Uint8Array(22)) =>
  worker.answer("PlayVideo", { data, format: MediaFormat.yuv420, width: 5, height: 3 });

function createViewer() {
  render(
    <>
      <FloodlightLiveView width="640" height="480" />
      <p id="bitrate" />
      <p id="statusText" />
    </>,
  );
  const onReadyState = vi.fn();
  const viewer: Viewer = new Viewer({ liveCanvasID: "videoPreview", onReadyState, onGetImageState: () => viewer.ShowLive() });
  return { viewer, onReadyState, drawn: vi.spyOn(WebGLPlayer.prototype, "renderFrame") };
}

/** The relay refuses it, which leaves the view connecting. */
async function connect(width = 704) {
  const made = createViewer();
  worker.answer("Init");
  const relay = { webIP: "/relay", webPort: 443, webPath: "/ws_server?x-kt-skybolt=", session: null };
  made.viewer.Start({
    ...relay,
    codec: "H264",
    src: { width, height: 480 },
    user: "",
    password: "",
    rtspPort: 554,
    rtspPath: "",
    index: 0,
  });
  await pass(250);
  return made;
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal("Worker", SilentWorker);
  vi.spyOn(console, "log").mockImplementation(() => {});
});

describe("the decoder", () => {
  it.each([
    { delay: 700, attempts: 2 },
    { delay: 9000, attempts: 6 },
  ])("that answers after $delay ms has been asked $attempts times, and is ready once", async ({ delay, attempts }) => {
    const { onReadyState } = createViewer();
    await pass(delay);
    worker.answer("Init");
    worker.answer("Init");
    await pass(1000);
    expect(countOf("Init")).toBe(attempts);
    expect(onReadyState).toHaveBeenCalledOnce();
    expect(countOf("DecodeVideo")).toBe(0);
  });

  it("starts nothing after the end, and leaves no timer", async () => {
    const { viewer, onReadyState } = createViewer();
    viewer.destroy();
    worker.answer("Init");
    expect(onReadyState).not.toHaveBeenCalled();
    expect(vi.getTimerCount()).toBe(0);
  });

  it("answers the latest callback, and goes on after an answer that nobody expects", () => {
    const logged = vi.spyOn(console, "error").mockImplementation(() => {});
    const [decoder, first, second] = [new WebDecoder(), vi.fn(), vi.fn()];
    worker.answer("init");
    worker.answer("PlayVideo");
    decoder.PlayVideo(first);
    decoder.PlayVideo(second);
    worker.answer("PlayVideo");
    expect(logged.mock.calls).toEqual([["callback7 null:", expect.any(Error)]]);
    expect([first.mock.calls.length, second.mock.calls.length]).toEqual([0, 1]);
  });

  it("reports the bit rate", async () => {
    await connect();
    for (const Msg of ["Data-Len=1000", "Data-Len=1000", "Video Data-Len=1000"]) worker.answer("MsgCallback", { Msg });
    expect(screen.getByText("23Kbps")).toBeVisible();
    worker.answer("MsgCallback", { Msg: "Video Data-Len=128" });
    expect(screen.getByText("1Kbps")).toBeVisible();
    expect(console.log).toHaveBeenLastCalledWith(expect.stringMatching(/^\[\d\d:\d\d:\d\d\.\d{3} \(0\)\] Video Data-Len=128$/));
  });
});

describe("pictures", () => {
  it.each([
    { width: 2000, interval: 34 },
    { width: 2001, interval: 100 },
    { width: 4000, interval: 100 },
    { width: 4001, interval: 200 },
  ])("of a declared width of $width are $interval ms apart", async ({ width, interval }) => {
    const { drawn } = await connect(width);
    for (const wait of [0, interval - 1, 1]) {
      await pass(wait);
      picture(Uint8Array.of(wait));
    }
    expect(drawn.mock.calls).toEqual([0, 1].map((wait) => [Uint8Array.of(wait), 5, 3, 15, 2, undefined]));
  });

  it("that are empty use up their slot, and a dropped frame of the browser is closed", async () => {
    const warned = vi.spyOn(console, "warn").mockImplementation(() => {});
    const { drawn } = await connect();
    const frame = { close: vi.fn() };
    picture(new Uint8Array());
    picture(frame);
    expect([warned, drawn, frame.close].map(({ mock }) => mock.calls.length)).toEqual([1, 0, 1]);
    expect(screen.getByText("CONNECTING")).toBeVisible();
  });

  it("end with Stop, and a later start connects anew once the decoder has closed", async () => {
    const { viewer, drawn } = await connect();
    picture();
    expect(screen.getByRole("img")).toBeVisible();
    viewer.Stop();
    await pass(1100);
    picture();
    expect(screen.getByText("DISCONNECTING...")).toBeVisible();
    expect([drawn.mock.calls.length, countOf("CloseDecoder")]).toEqual([1, 2]);

    viewer.SetStatus(viewer.state.Play);
    await pass(1100);
    expect(service.sockets()).toHaveLength(1);
    worker.answer("CloseDecoder", { val: 0 });
    await pass(10);
    expect(service.sockets()).toHaveLength(2);
  });
});

it("drops sound until it is unmuted", async () => {
  const contexts = recordAudio();
  const { viewer } = await connect();
  worker.answer("PlayAudio", { data: new Uint8Array(640) });
  viewer.Mute(false);
  worker.answer("PlayAudio", { data: new Uint8Array(320) });
  expect(contexts[0].blocks.map(({ channels }) => channels[0].length)).toEqual([160]);
});

it("looks up a name, but no address", async () => {
  const { viewer } = createViewer();
  sessionStorage.setItem("DNS_RESOLVER_URL", `${location.origin}/resolve`);
  service.answer("GET /resolve", { Answer: [{ data: "10.0.0.1" }] });
  expect([await viewer.ParseWebIP("999.1.1.1"), await viewer.ParseWebIP("relay")]).toEqual(["999.1.1.1", "10.0.0.1"]);
  expect(service.requests().map(({ query }) => query)).toEqual([{ name: "relay", type: "A" }]);
  service.answer("GET /resolve", {});
  expect(await viewer.ParseWebIP("relay")).toBe("relay");
});

it.each([
  { gpu: undefined, message: "WebGPU is not supported in this browser." },
  { gpu: { requestAdapter: async () => null }, message: "Failed to get GPU adapter." },
])("says $message", async ({ gpu, message }) => {
  vi.stubGlobal("navigator", { gpu });
  await expect(WebGPUPlayer.init(document.createElement("canvas"), { width: 2, height: 2 })).rejects.toThrow(message);
});
