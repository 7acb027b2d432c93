import {
  type AudioUnit,
  type DecodedAudioFrame,
  type DecodedVideoFrame,
  type MediaUnit,
  type Picture,
  releasePicture,
  type VideoCodec,
  type VideoEngine,
  type VideoUnit,
} from "./media";
import { SoundDecoder } from "./SoundDecoder";
import { VideoBacklog } from "./VideoBacklog";
import { openVideoEngine } from "./videoEngine";

export type Decoded = { kind: "video"; frame: DecodedVideoFrame } | { kind: "audio"; frame: DecodedAudioFrame };

type Options = {
  /** When a unit has waited longer, the picture skips to a key unit, as soon as there is one. */
  maxWaitMs: number;
  /** `hasWork` may have become true. */
  onWork(): void;
  /** Said once for a codec. `isMissing`: its decoder could not be fetched. */
  onUnsupported(codec: VideoCodec, isMissing: boolean): void;
  openEngine?: typeof openVideoEngine;
};

/** Its `engine` is absent while it opens. */
type Session = { codec: VideoCodec; engine?: VideoEngine };

const MAX_WAITING_SOUNDS = 100;
/** Before the first picture. It is the stream then that the decoders cannot do, and no lost packet. */
const MAX_FAILED_STARTS = 3;
// More than any decoder holds back for reordering.
const REMEMBERED_UNITS = 32;

/** Takes a camera's units as they come, and gives frames one at a time when asked. It runs in a worker. */
export class MediaDecoder {
  private readonly backlog: VideoBacklog;
  private readonly sound = new SoundDecoder((frame) => this.offer({ kind: "audio", frame }));
  private readonly unsupported = new Set<VideoCodec>();
  private hasShownPicture = false;
  private failedStarts = 0;
  private sounds: AudioUnit[] = [];
  private decoded: Decoded[] = [];
  /** For the times and watermarks, which the engines do not carry. */
  private recentUnits: VideoUnit[] = [];
  private session?: Session;

  constructor(private readonly options: Options) {
    this.backlog = new VideoBacklog(options.maxWaitMs);
  }

  get hasWork() {
    return this.decoded.length > 0 || this.sounds.length > 0 || this.canDecodeVideo();
  }

  push(unit: MediaUnit) {
    if (unit.kind === "audio") this.sounds = [...this.sounds.slice(1 - MAX_WAITING_SOUNDS), unit];
    else if (!this.unsupported.has(unit.codec)) this.backlog.add(unit);
    this.options.onWork();
  }

  /** A packet was lost or unreadable: no picture until the next key unit. */
  noteGap() {
    this.backlog.noteGap();
  }

  /** Works on at most one unit. The browser's decoders answer later, through `onWork`. */
  decodeFrame(): Decoded | undefined {
    if (this.decoded.length === 0) {
      const sound = this.sounds.shift();
      if (sound) this.sound.decode(sound);
      else if (this.canDecodeVideo()) this.decodeVideo();
    }
    return this.decoded.shift();
  }

  clear() {
    this.backlog.clear();
    this.sounds = [];
  }

  close() {
    this.clear();
    this.endSession();
    this.sound.close();
    for (const { kind, frame } of this.decoded.splice(0)) if (kind === "video") releasePicture(frame);
  }

  private canDecodeVideo() {
    const isWaiting = this.session && (!this.session.engine || this.session.engine.isBusy());
    return Boolean(this.backlog.next) && !isWaiting;
  }

  private decodeVideo() {
    if (this.session?.engine && this.session.codec === this.backlog.next?.codec) {
      const unit = this.backlog.take() as VideoUnit;
      this.recentUnits = [...this.recentUnits.slice(1 - REMEMBERED_UNITS), unit];
      this.session.engine.decode(unit);
      return;
    }
    this.endSession();
    this.backlog.skipToKey();
    if (this.backlog.next) void this.openSession(this.backlog.next.codec);
  }

  private async openSession(codec: VideoCodec) {
    const { onWork, openEngine = openVideoEngine } = this.options;
    const session: Session = { codec };
    const isCurrent = () => this.session === session;
    this.session = session;
    try {
      session.engine = await openEngine(codec, {
        onPicture: (picture) => (isCurrent() ? this.offerPicture(picture) : releasePicture(picture)),
        onFree: onWork,
        onFault: () => {
          if (isCurrent()) this.onFault(codec);
          onWork();
        },
      });
      if (isCurrent()) onWork();
      else session.engine.close();
    } catch {
      // The browser brings all its decoders along. Only the library for H.265 has to be fetched.
      if (isCurrent()) this.giveUp(codec, codec === "h265");
    }
  }

  private onFault(codec: VideoCodec) {
    this.endSession();
    if (!this.hasShownPicture && ++this.failedStarts === MAX_FAILED_STARTS) this.giveUp(codec);
  }

  private giveUp(codec: VideoCodec, isMissing = false) {
    this.endSession();
    this.backlog.clear();
    this.unsupported.add(codec);
    this.options.onUnsupported(codec, isMissing);
  }

  private endSession() {
    this.session?.engine?.close();
    this.session = undefined;
  }

  private offerPicture(picture: Picture) {
    this.hasShownPicture = true;
    const unit = this.recentUnits.findLast(({ timestamp }) => timestamp === picture.timestamp);
    this.offer({
      kind: "video",
      frame: { ...picture, absoluteTime: unit?.absoluteTime ?? 0, watermark: unit?.watermark ?? new Uint8Array() },
    });
  }

  private offer(decoded: Decoded) {
    this.decoded.push(decoded);
    this.options.onWork();
  }
}
