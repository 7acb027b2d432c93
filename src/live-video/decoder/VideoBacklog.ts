import type { VideoUnit } from "./media";

/** The units that wait for the decoder. Each builds on those before it, so after any gap it goes on at a key unit. */
export class VideoBacklog {
  private waiting: { unit: VideoUnit; arrivedAt: number }[] = [];
  private needsKey = true;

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
    if (!this.waiting.length || performance.now() - this.waiting[0].arrivedAt <= this.maxWaitMs) return;
    const lastKey = this.waiting.findLastIndex(({ unit }) => unit.isKey);
    if (lastKey > 0) {
      this.waiting.splice(0, lastKey);
      return;
    }
    // A late key unit at the head stays: while the decoder is still loading, it is the first picture.
    this.waiting.length = lastKey + 1;
    this.needsKey = true;
  }
}
