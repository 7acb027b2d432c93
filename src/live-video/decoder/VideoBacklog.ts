import type { VideoUnit } from "./media";

/** A slow decoder shows late pictures for as long as this when no key unit comes to skip to. */
const MAX_BEHIND_MS = 10_000;

/** The units that wait for the decoder. Each builds on those before it, so after any gap it goes on at a key unit. */
export class VideoBacklog {
  private waiting: { unit: VideoUnit; arrivedAt: number }[] = [];
  private needsKey = true;

  /** A unit that has waited longer than `maxWaitMs` is skipped once a newer key unit is there. */
  constructor(private readonly maxWaitMs: number) {}

  get next(): VideoUnit | undefined {
    return this.waiting[0]?.unit;
  }

  add(unit: VideoUnit) {
    this.needsKey &&= !unit.isKey;
    if (this.needsKey) return;
    this.waiting.push({ unit, arrivedAt: performance.now() });
    this.catchUp();
  }

  take(): VideoUnit | undefined {
    const unit = this.waiting.shift()?.unit;
    this.catchUp();
    return unit;
  }

  /** A unit was lost on its way here. Those before it are still good. */
  noteGap() {
    this.needsKey = true;
  }

  /** The decoder has forgotten what it had seen. */
  skipToKey() {
    const firstKey = this.waiting.findIndex(({ unit }) => unit.isKey);
    if (firstKey < 0) this.clear();
    else this.waiting.splice(0, firstKey);
  }

  clear() {
    this.waiting = [];
    this.needsKey = true;
  }

  private catchUp() {
    const waitedMs = this.waiting.length ? performance.now() - this.waiting[0].arrivedAt : 0;
    if (waitedMs <= this.maxWaitMs) return;
    const lastKey = this.waiting.findLastIndex(({ unit }) => unit.isKey);
    if (lastKey > 0) {
      this.waiting.splice(0, lastKey);
    } else if (waitedMs > MAX_BEHIND_MS) {
      // A late key unit at the head stays: while the decoder is still loading, it is the first picture.
      this.waiting.length = lastKey + 1;
      this.needsKey = true;
    }
  }
}
