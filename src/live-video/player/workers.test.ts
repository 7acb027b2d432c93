/*
 * Drives `Decoder` and `Downloader` directly, with no worker threads: orders go in through
 * `receive`, and posted reports or the texts sent on a socket are checked. Timers are fake, so
 * decode turns and heartbeats run only when a test advances the clock. In the decoder tests a
 * timestamp also serves as the picture's name, which lets a list of numbers show what was drawn
 * and what was lost.
 */
import { beforeEach, describe, expect, it, vi } from "vitest";
import { cameraRelayAddress } from "~/services/connection";
import { openBlankEngine } from "~test/liveVideo";
import { service } from "~test/service";
import type { EngineEvents, VideoUnit } from "../decoder/media";
import { type DecodeReport, Decoder } from "./Decoder";
import { Downloader } from "./Downloader";
import { MAX_PACKET_BYTES, writeMediaPacket } from "./mediaPacket";

beforeEach(() => void vi.useFakeTimers());

describe("the decode worker", () => {
  /** Every tenth is a key unit. */
  const packet = (timestamp: number, fields?: Partial<VideoUnit>) =>
    writeMediaPacket({ kind: "video", codec: "h264", bytes: Uint8Array.of(1, 2), timestamp, isKey: timestamp % 10 === 0, ...fields })
      .buffer;

  // Leaves two reports behind before any packet, "loaded" and "initSuccess", which is why tests
  // slice from 2. Type 1 is the live preview, with its 200 ms limit on waiting.
  function start(openEngine = openBlankEngine) {
    const reports: DecodeReport[] = [];
    const decoder = new Decoder((report) => reports.push(report), openEngine);
    decoder.receive({ message: "init", data: 1 });
    decoder.receive({ message: "startDecode" });
    const frames = () => reports.flatMap((report) => (report.message === "onVideoFrame" ? [report.data] : []));
    return {
      decoder,
      reports,
      frames,
      shown: () => frames().map(({ timestamp }) => timestamp),
      // Hands the packets over in one go, then gives the decode turns 40 ms. Without arguments it
      // only lets time pass.
      async send(...packets: (number | ArrayBuffer)[]) {
        for (const one of packets) decoder.receive({ message: "sendData", data: typeof one === "number" ? packet(one) : one });
        await vi.advanceTimersByTimeAsync(40);
      },
    };
  }

  it("begins at a key unit, keeps time and watermark with the frame, and then sleeps", async () => {
    const { send, frames } = start();
    // 9 is no key unit and nothing came before it, so it is dropped. The time 2 ** 31 + 5 travels
    // as a high part of 1 and a low part of 5, which checks that both halves are joined again.
    await send(9, packet(10, { absoluteTime: 2 ** 31 + 5, watermark: Uint8Array.of(65) }), 11);
    expect(frames()).toMatchObject([
      { timestamp: 10, absoluteTime: 2 ** 31 + 5, watermark: Uint8Array.of(65) },
      { timestamp: 11, absoluteTime: 0 },
    ]);
    // No timer is left once the queue is empty, as a turn is planned only while there is work.
    expect(vi.getTimerCount()).toBe(0);
  });

  it.each([
    { what: "cut", spoilt: packet(2).slice(0, -1) },
    { what: "empty", spoilt: new ArrayBuffer(0) },
    { what: "foreign", spoilt: new Uint8Array(100).fill(7).buffer },
    { what: "oversized", spoilt: packet(2, { bytes: new Uint8Array(MAX_PACKET_BYTES) }) },
  ])("loses pictures until the next key unit for a packet that is $what", async ({ spoilt }) => {
    const { send, shown } = start();
    // The spoilt packet stands where 2 would be. 3 builds on the lost picture, so it is dropped
    // too, and 10 starts afresh.
    await send(0, 1, spoilt, 3, 10, 11);
    expect(shown()).toEqual([0, 1, 10, 11]);
  });

  it("opens a new engine at the key unit after a fault, and for another codec", async () => {
    const openEngine = vi.fn<typeof openBlankEngine>(async (codec, events) => {
      const engine = await openBlankEngine(codec, events);
      return { ...engine, decode: (unit) => (unit.timestamp === 1 ? events.onFault() : engine.decode(unit)) };
    });
    const { send, shown } = start(openEngine);
    // The fault at 1 costs 1 and 2. Key unit 10 opens the second engine, and the change of codec
    // at 20 the third.
    await send(0, 1, 2, 10, packet(20, { codec: "h265" }));
    expect(shown()).toEqual([0, 10, 20]);
    expect(openEngine.mock.calls.map(([codec]) => codec)).toEqual(["h264", "h264", "h265"]);
  });

  // With 1 to 15 waiting, key unit 10 is there to jump to, so 1 to 9 are skipped. With 1 to 9
  // waiting there is none, and they are shown late rather than lost. After ten more seconds even
  // those are given up, along with 16, and the picture returns at key unit 20.
  it.each([
    { behind: "a key unit that waits", sent: 15, expected: [0, 10, 11, 12, 13, 14, 15, 16, 20] },
    { behind: "no key unit", sent: 9, expected: [0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 16, 20] },
    { behind: "no key unit for ten seconds", sent: 9, stallMs: 10_000, expected: [0, 20] },
    { behind: "a short stall only", sent: 2, expected: [0, 1, 2, 16, 20] },
  ])("catches up after $behind", async ({ sent, stallMs = 100, expected }) => {
    let isBusy = false;
    let events: EngineEvents | undefined;
    const { send, shown } = start(async (codec, given) => {
      events = given;
      return { ...(await openBlankEngine(codec, given)), isBusy: () => isBusy };
    });
    // Sent before the engine turns busy, so that it is open and has shown a picture when the stall
    // begins.
    await send(0);
    isBusy = true;
    for (let timestamp = 1; timestamp <= sent; timestamp++) await send(timestamp);
    await vi.advanceTimersByTimeAsync(stallMs);
    await send(16);
    isBusy = false;
    events?.onFree();
    await send();
    await send(20);
    expect(shown()).toEqual(expected);
  });

  it("loses no picture however long the engine takes to load", async () => {
    const { send, shown } = start(
      (codec, events) => new Promise((loaded) => setTimeout(() => loaded(openBlankEngine(codec, events)), 900)),
    );
    const counts = Array.from({ length: 25 }, (_, count) => count);
    // 25 packets at 40 ms make a full second, so most of them wait for the engine. Only 0 is a key
    // unit: skipping anything would lose the rest for good.
    for (const count of counts) await send(packet(count, { isKey: count === 0 }));
    expect(shown()).toEqual(counts);
  });

  it("says once that the browser cannot decode", async () => {
    const { send, reports } = start(() => Promise.reject(new Error("No decoder")));
    await send(0, 1);
    await send(10);
    // The second key unit, 10, brings no second report.
    expect(reports.slice(2)).toEqual([{ message: "unsupported", data: "h264" }]);
  });

  it("says that the browser cannot decode after three faults without a picture, and never after one", async () => {
    let faults = 0;
    const openFaulty: typeof openBlankEngine = async (_codec, { onFault }) => ({
      isBusy: () => false,
      decode() {
        faults++;
        onFault();
      },
      close() {},
    });
    const { send, reports } = start(openFaulty);
    // Key units 0 and 10 each cause a fault, while 1 and 11 never reach an engine. Two faults are
    // not enough for a report.
    await send(0, 1, 10, 11);
    expect(reports).toHaveLength(2);
    // 20 brings the third fault and the report. 30 is no longer tried, so the count stays at 3.
    await send(20, 30);
    expect([faults, reports.slice(2)]).toEqual([3, [{ message: "unsupported", data: "h264" }]]);

    let openNext = openBlankEngine;
    // Looks up `openNext` at each opening, so the swap below affects the next engine and not the
    // one already running.
    const shown = start((...given) => openNext(...given));
    await shown.send(0);
    openNext = openFaulty;
    // The new codec forces a new engine, which now faults at 10, 20 and 30. Since picture 0 was
    // decoded earlier, this is not taken for a missing decoder.
    await shown.send(packet(10, { codec: "h265" }), packet(20, { codec: "h265" }), packet(30, { codec: "h265" }), 40);
    expect(shown.reports.filter(({ message }) => message === "unsupported")).toEqual([]);
  });

  it("holds packets while stopped, drops them when told, and is silent after its close", async () => {
    const { decoder, send, shown } = start();
    decoder.receive({ message: "stopDecode" });
    // Packets are still queued while stopped; only the turns cease. The clearing then removes 0
    // and 1, but not the later 10 and 11.
    await send(0, 1);
    decoder.receive({ message: "clearPacketList" });
    await send(10, 11);
    expect(shown()).toEqual([]);

    decoder.receive({ message: "startDecode" });
    await send();
    decoder.receive({ message: "sendData", data: packet(12) });
    // Comes before the timer of 12 can fire, so 12 is never decoded, and 20 finds no decoder.
    decoder.receive({ message: "close" });
    await send(20);
    expect(shown()).toEqual([10, 11]);
  });
});

describe("the download worker", () => {
  it("keeps the socket alive until told otherwise, and sends texts as they are", async () => {
    service.signIn();
    const url = cameraRelayAddress([service.world.devices.get("camera-1")?.macAddress ?? "", "127.0.0.1", 7681, "plain"]);
    const downloader = new Downloader(() => {});
    // There is no socket yet, so this is logged and dropped, not kept for later.
    downloader.receive({ message: "sendRequest", data: "too early" });
    downloader.receive({ message: "create", data: { url, binaryType: "arraybuffer", isNeedHeatBeat: true } });
    // Lets the socket open; a request sent before that would be dropped.
    await vi.advanceTimersByTimeAsync(0);
    downloader.receive({ message: "sendRequest", data: '{ "url": "/login/doLogin" }' });
    await vi.advanceTimersByTimeAsync(10_000);
    downloader.receive({ message: "setHeartBeatStatus", data: false });
    await vi.advanceTimersByTimeAsync(20_000);
    // The spaces in the first text show that it was not parsed and written anew. Ten seconds give
    // one heartbeat, and the twenty after the stop give none.
    expect(service.sockets()[0].sent).toEqual(['{ "url": "/login/doLogin" }', '{"url":"/login/keepAlive","data":{}}']);
  });

  it("writes its log only with the debug switch on", () => {
    vi.setSystemTime(new Date(2026, 0, 5, 7, 3, 9, 40));
    const log = vi.spyOn(console, "log").mockImplementation(() => {});
    const downloader = new Downloader(() => {});
    for (const debug of [false, true]) {
      downloader.logger.debug = debug;
      // The cast gets an unknown order past the types and into the default branch. It is sent
      // twice, but only the round with `debug` on may print.
      downloader.receive({ message: "rewind" } as never);
    }
    expect(log.mock.calls).toEqual([["[2026-1-5 7:3:9:40][Downloader][Error] Unsupport messsage: rewind"]]);
  });
});
