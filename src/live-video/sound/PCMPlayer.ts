const ENCODINGS = {
  "8bitInt": { maxValue: 128, typedArray: Int8Array },
  "16bitInt": { maxValue: 32768, typedArray: Int16Array },
  "32bitInt": { maxValue: 2147483648, typedArray: Int32Array },
  "32bitFloat": { maxValue: 1, typedArray: Float32Array },
};

export type PCMOptions = {
  /** Any text that names no encoding counts as "16bitInt". */
  encoding?: string;
  channels?: number;
  sampleRate?: number;
  /** Milliseconds between two flushes of what was fed. */
  flushingTime?: number;
  /** A block that would have to wait more milliseconds than this for its turn is dropped. */
  maxDelay?: number;
};

const FADE_FRAMES = 50;
// The clock of a suspended context stands still: without a limit, all that was missed would be played afterwards.
const MAX_SUSPENDED_DELAY_MS = 250;

/** Plays blocks of raw samples back to back. The audio output is opened by the first block that would be heard. */
export class PCMPlayer {
  private option!: Required<PCMOptions>;
  private samples = new Float32Array();
  private interval?: ReturnType<typeof setInterval>;
  private audioCtx?: AudioContext;
  private gainNode?: GainNode;
  /** On the audio clock, in seconds. */
  private startTime = 0;
  private gain = 1;
  private state: "playing" | "paused" | "destroyed" = "playing";

  constructor(options?: PCMOptions) {
    this.init(options);
  }

  init({ encoding = "16bitInt", channels = 1, sampleRate = 16000, flushingTime = 1000, maxDelay = Infinity }: PCMOptions = {}) {
    this.option = { encoding, channels, sampleRate, flushingTime, maxDelay };
    this.samples = new Float32Array();
    clearInterval(this.interval);
    this.interval = setInterval(() => this.flush(), flushingTime);
  }

  getMaxValue() {
    return this.format().maxValue;
  }

  getTypedArray() {
    return this.format().typedArray;
  }

  isTypedArray(data: unknown): data is ArrayBufferView<ArrayBuffer> {
    return ArrayBuffer.isView(data) && data.byteLength > 0 && data.buffer instanceof ArrayBuffer;
  }

  /** Reads the whole buffer under the block, whatever its offset: hand over exact copies. A sample that is cut is left out. */
  getFormatedValue({ buffer }: ArrayBufferView<ArrayBuffer>) {
    const Samples = this.getTypedArray();
    const maxValue = this.getMaxValue();
    const samples = new Samples(buffer, 0, Math.floor(buffer.byteLength / Samples.BYTES_PER_ELEMENT));
    return Float32Array.from(samples, (sample) => sample / maxValue);
  }

  feed(data: unknown) {
    if (!this.isTypedArray(data) || this.state === "destroyed") return;
    const added = this.getFormatedValue(data);
    const samples = new Float32Array(this.samples.length + added.length);
    samples.set(this.samples);
    samples.set(added, this.samples.length);
    this.samples = samples;
  }

  flush() {
    this.schedule(this.samples);
    this.samples = new Float32Array();
  }

  play(data: unknown) {
    if (this.isTypedArray(data)) this.schedule(this.getFormatedValue(data));
  }

  volume(gain: number) {
    this.gain = gain;
    if (this.gainNode) this.gainNode.gain.value = gain;
  }

  getTimestamp() {
    return this.audioCtx?.currentTime ?? 0;
  }

  pause() {
    if (this.state === "playing") this.state = "paused";
    if (this.audioCtx?.state === "running") void this.audioCtx.suspend();
  }

  resume() {
    if (this.state === "paused") this.state = "playing";
    // Refused when the context is closed before the browser allows it to start.
    if (this.audioCtx?.state === "suspended") this.audioCtx.resume().catch(() => {});
  }

  destroy() {
    this.state = "destroyed";
    clearInterval(this.interval);
    document.removeEventListener("click", this.resumeAtClick, true);
    this.samples = new Float32Array();
    void this.audioCtx?.close();
    this.audioCtx = undefined;
    this.gainNode = undefined;
  }

  private format() {
    const { encoding } = this.option;
    return ENCODINGS[Object.hasOwn(ENCODINGS, encoding) ? (encoding as keyof typeof ENCODINGS) : "16bitInt"];
  }

  createContext() {
    this.audioCtx = new AudioContext();
    this.gainNode = this.audioCtx.createGain();
    this.gainNode.gain.value = this.gain;
    this.gainNode.connect(this.audioCtx.destination);
    this.startTime = this.audioCtx.currentTime;
    document.addEventListener("click", this.resumeAtClick, true);
  }

  /** A context that was opened without a click starts suspended. */
  private readonly resumeAtClick = () => {
    if (this.state === "playing") this.resume();
  };

  private schedule(samples: Float32Array) {
    const { channels, sampleRate, maxDelay } = this.option;
    const frames = Math.floor(samples.length / channels);
    if (frames === 0) return;
    if (!this.audioCtx && this.state === "playing" && this.gain !== 0) this.createContext();
    const { audioCtx, gainNode } = this;
    if (!audioCtx || !gainNode) return;

    this.startTime = Math.max(this.startTime, audioCtx.currentTime);
    const delay = (this.startTime - audioCtx.currentTime) * 1000;
    if (delay > (audioCtx.state === "running" ? maxDelay : MAX_SUSPENDED_DELAY_MS)) return;

    const buffer = audioCtx.createBuffer(channels, frames, sampleRate);
    for (let channel = 0; channel < channels; channel++) {
      const output = buffer.getChannelData(channel);
      for (let frame = 0; frame < frames; frame++) output[frame] = samples[frame * channels + channel] * fade(frame, frames);
    }
    const source = audioCtx.createBufferSource();
    source.buffer = buffer;
    source.connect(gainNode);
    source.start(this.startTime);
    this.startTime += frames / sampleRate;
  }
}

/** Ramps at both ends of a block keep its edges from clicking. */
function fade(frame: number, frames: number) {
  const fadeOutStart = Math.max(0, frames - FADE_FRAMES - 1);
  const fadeIn = Math.min(1, frame / FADE_FRAMES);
  const fadeOut = Math.min(1, (FADE_FRAMES - (frame - fadeOutStart)) / FADE_FRAMES);
  return fadeIn * fadeOut;
}
