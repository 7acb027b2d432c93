import { vi } from "vitest";
import type { openVideoEngine } from "~/live-video/decoder/videoEngine";
import { RtspDecoder } from "~/live-video/floodlight/decoder/RtspDecoder";
import { Decoder } from "~/live-video/player/Decoder";
import { Downloader } from "~/live-video/player/Downloader";

// What the simulated browser lacks for live video. Real decoding and drawing are seen by e2e/liveVideo.e2e.ts.

/** Makes a black picture of every unit. */
export const openBlankEngine: typeof openVideoEngine = async (_codec, { onPicture }) => ({
  isBusy: () => false,
  decode: ({ timestamp }) => onPicture({ buffer: new Uint8Array(6), width: 2, height: 2, timestamp }),
  close() {},
});

type WorkerMessage = { message?: string; type?: string; data?: unknown };

/** From here on the players' workers run in this process. Answers all that are started. */
export function runVideoWorkers(openEngine = openBlankEngine) {
  class InProcessWorker {
    readonly name: string;
    readonly orders: WorkerMessage[] = [];
    onmessage: ((event: { data: WorkerMessage }) => void) | null = null;
    isEnded = false;
    private readonly program: { receive(order: WorkerMessage): void };

    constructor(_script: URL, { name }: { name: string }) {
      const post = (report: WorkerMessage) => queueMicrotask(() => this.report(report));
      this.name = name;
      if (name === "rtsp-decoder") this.program = new RtspDecoder(post, openEngine);
      else this.program = name === "decoder" ? new Decoder(post, openEngine) : new Downloader(post);
      workers.push(this);
    }

    postMessage(order: WorkerMessage) {
      if (this.isEnded) return;
      this.orders.push(order);
      queueMicrotask(() => this.program.receive(order));
    }

    /** As if the worker had posted it. */
    report(data: WorkerMessage) {
      this.onmessage?.({ data });
    }

    terminate() {
      this.isEnded = true;
    }
  }

  const workers: InProcessWorker[] = [];
  vi.stubGlobal("Worker", InProcessWorker);
  recordAudio();
  return workers;
}

/** Answers the audio contexts that are opened, each with the blocks that were scheduled on it. The test moves their clocks. */
export function recordAudio() {
  type Block = { channels: Float32Array[]; sampleRate: number };

  class RecordingContext {
    currentTime = 0;
    state = "running";
    readonly output = { gain: { value: 1 }, connect() {} };
    readonly blocks: (Block & { startsAt: number })[] = [];

    constructor() {
      contexts.push(this);
    }

    createGain = () => this.output;
    suspend = async () => Object.assign(this, { state: "suspended" });
    resume = async () => Object.assign(this, { state: "running" });
    close = async () => Object.assign(this, { state: "closed" });

    createBuffer(channelCount: number, frames: number, sampleRate: number) {
      const channels = Array.from({ length: channelCount }, () => new Float32Array(frames));
      return { channels, sampleRate, getChannelData: (channel: number) => channels[channel] };
    }

    createBufferSource() {
      const source = {
        buffer: {} as Block,
        connect() {},
        start: (startsAt: number) => void this.blocks.push({ ...source.buffer, startsAt }),
      };
      return source;
    }
  }

  const contexts: RecordingContext[] = [];
  vi.stubGlobal("AudioContext", RecordingContext);
  return contexts;
}
