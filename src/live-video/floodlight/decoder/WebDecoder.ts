/*
 * Starts a worker and turns method calls into messages to it. A method that takes a callback
 * stores it under the message type and then posts; answers come back through `route`, which looks
 * the callback up by type. `DecodeVideo` and `DecodeAudio` take none, since their results arrive
 * as `PlayVideo` and `PlayAudio` answers.
 */
import { onMissingFile } from "../../onMissingFile";
import type { Answer, Answers, Orders } from "./decoderMessages";

type Callback<Type extends keyof Answers> = (data: Answers[Type]) => void;

/**
 * Other types, such as the lower-case "init" that the worker posts on loading, are dropped without
 * a log line.
 */
const ROUTED: string[] = ["Init", "OpenDecoder", "CloseDecoder", "Decode", "PlayVideo", "PlayAudio", "MsgCallback"];

/** The page's side of one decode worker. Each kind of answer goes to the callback that was given last. */
export class WebDecoder {
  private readonly worker = new Worker(new URL("./rtspDecoder.worker.ts", import.meta.url), { type: "module", name: "rtsp-decoder" });
  private readonly callbacks = new Map<string, (data: never) => void>();

  constructor(onMissing = () => {}) {
    this.worker.onmessage = ({ data }) => this.route(data);
    onMissingFile(this.worker, onMissing);
  }

  Init(callback?: Callback<"Init">) {
    this.ask("Init", {}, callback);
  }

  OpenDecoder(sdpBuf: Uint8Array, length: number, callback?: Callback<"OpenDecoder">) {
    this.ask("OpenDecoder", { sdpBuf, length }, callback);
  }

  CloseDecoder(callback?: Callback<"CloseDecoder">) {
    this.ask("CloseDecoder", {}, callback);
  }

  Decode(videoBuf: Uint8Array, length: number, callback?: Callback<"Decode">) {
    this.ask("Decode", { videoBuf, length }, callback);
  }

  PlayVideo(callback?: Callback<"PlayVideo">) {
    this.ask("PlayVideo", {}, callback);
  }

  PlayAudio(callback?: Callback<"PlayAudio">) {
    this.ask("PlayAudio", {}, callback);
  }

  MsgCallback(callback?: Callback<"MsgCallback">) {
    this.ask("MsgCallback", {}, callback);
  }

  DecodeVideo() {
    this.worker.postMessage({ type: "DecodeVideo", data: {} });
  }

  DecodeAudio() {
    this.worker.postMessage({ type: "DecodeAudio", data: {} });
  }

  /** No callback is called after this. */
  destroy() {
    this.worker.onmessage = null;
    this.worker.onerror = null;
    this.worker.terminate();
  }

  /**
   * Stores the callback before posting, so the answer finds it. Leaving it out replaces the
   * earlier one with a function that does nothing, and a newer `Decode` callback also gets the
   * answers still due to older calls.
   */
  private ask<Type extends keyof Answers>(type: Type, data: Orders[Type], callback: Callback<Type> = () => {}) {
    this.callbacks.set(type, callback);
    this.worker.postMessage({ type, data });
  }

  private route({ type, data }: Answer) {
    if (!ROUTED.includes(type)) return;
    try {
      const callback = this.callbacks.get(type);
      if (!callback) throw new Error(`Nobody has asked for "${type}".`);
      callback(data as never);
    } catch (error) {
      // Errors thrown inside the callback land here too, so one failing callback does not stop
      // later answers.
      console.error("callback7 null:", error);
    }
  }
}
