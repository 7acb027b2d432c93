/*
 * Turns orders from the page into decoded pictures and sound, one session at a time. Opening
 * parses the DESCRIBE reply into a session; fed chunks pass through its RTP demuxer, which sorts
 * units into a video decoder, a list of waiting sounds and a slot for the latest JPEG. The page
 * then orders video and audio decoding separately, and the results are posted with their data
 * handed over rather than copied. Feeding without an open session is answered with -1, and decode
 * orders are then ignored.
 */
import { MediaDecoder } from "../../decoder/MediaDecoder";
import { type AudioUnit, transferableOf } from "../../decoder/media";
import { SoundDecoder } from "../../decoder/SoundDecoder";
import type { openVideoEngine } from "../../decoder/videoEngine";
import type { JpegUnit } from "../rtp/JpegDepacketizer";
import { RtpDemuxer, type StreamUnit } from "../rtp/RtpDemuxer";
import { parseReply } from "../rtsp/RTSPMessage";
import { SDPParser } from "../rtsp/SDPParser";
import { type Answer, MediaFormat, MessageType, type Order } from "./decoderMessages";
import { Resampler } from "./Resampler";

type Post = (answer: Answer, transfer?: Transferable[]) => void;

// A live picture would rather skip than be late.
const MAX_WAIT_MS = 200;
const MEASURING_MS = 1000;

/** The decode worker: a description and the interleaved stream in, pictures and sound out. */
export class RtspDecoder {
  /**
   * Undefined until a description has been parsed, and again after closing; the -1 answers depend
   * on it.
   */
  private session?: DecodingSession;

  constructor(
    private readonly post: Post,
    private readonly openEngine?: typeof openVideoEngine,
  ) {
    post({ type: "init", data: {} });
  }

  receive({ type, data }: Order) {
    switch (type) {
      case "Init":
        return this.post({ type, data: {} });
      case "OpenDecoder":
        // `length` counts the valid bytes, so a larger buffer may be handed in with a tail that is
        // not read.
        this.open(data.sdpBuf.subarray(0, data.length));
        return this.post({ type, data: { val: this.session ? 0 : -1 } });
      case "Decode":
        this.session?.feed(data.videoBuf.subarray(0, data.length));
        return this.post({ type, data: { val: this.session ? 0 : -1 } });
      case "DecodeVideo":
        return this.session?.decodeVideo();
      case "DecodeAudio":
        return this.session?.decodeAudio();
      case "CloseDecoder":
        this.close();
        return this.post({ type, data: { val: 0 } });
    }
  }

  private open(reply: Uint8Array) {
    // The old session goes first, so a reply that cannot be parsed leaves none open, and the
    // caller gets the fault message followed by -1.
    this.close();
    try {
      const sdp = new SDPParser().parse(parseReply(new TextDecoder().decode(reply)).body);
      this.session = new DecodingSession(sdp, this.post, this.openEngine);
    } catch (error) {
      this.post({ type: "MsgCallback", data: { Type: MessageType.fault, Msg: String(error) } });
    }
  }

  private close() {
    this.session?.close();
    this.session = undefined;
  }
}

class DecodingSession {
  private readonly demuxer: RtpDemuxer;
  private readonly video: MediaDecoder;
  private readonly sound: SoundDecoder;
  private readonly sounds: AudioUnit[] = [];
  /** Each stands by itself, so only the latest is kept. */
  private jpeg?: JpegUnit;
  /**
   * The one pending decode turn; `??=` keeps repeated orders from starting a second chain of
   * timers.
   */
  private nextTurn?: ReturnType<typeof setTimeout>;
  private measured = { since: performance.now(), bytes: 0 };

  constructor(
    sdp: SDPParser,
    private readonly post: Post,
    openEngine?: typeof openVideoEngine,
  ) {
    this.demuxer = new RtpDemuxer(sdp, (unit) => this.take(unit));
    this.video = new MediaDecoder({
      maxWaitMs: MAX_WAIT_MS,
      onWork() {},
      onUnsupported: (codec) =>
        post({ type: "MsgCallback", data: { Type: MessageType.fault, Msg: `This browser cannot decode ${codec}.` } }),
      openEngine,
    });
    // It remembers the end of the last block, so each session needs one of its own to avoid
    // starting with another stream's sound.
    const resampler = new Resampler();
    this.sound = new SoundDecoder((frame) => {
      const data = resampler.convert(frame);
      post({ type: "PlayAudio", data: { data, size: data.length, format: MediaFormat.pcm16 } }, [data.buffer]);
    });
  }

  feed(chunk: Uint8Array) {
    this.demuxer.push(chunk);
    this.measured.bytes += chunk.length;
    const now = performance.now();
    if (now - this.measured.since < MEASURING_MS) return;
    // Divides by the time that really passed: 150,000 bytes in 1200 ms are reported as 125,000.
    const bytesPerSecond = Math.round((this.measured.bytes * 1000) / (now - this.measured.since));
    this.measured = { since: now, bytes: 0 };
    this.post({
      type: "MsgCallback",
      data: { Type: MessageType.measurement, Msg: `Video stream, one second: Data-Len=${bytesPerSecond}` },
    });
  }

  decodeVideo() {
    if (this.jpeg) {
      const { bytes, width, height } = this.jpeg;
      // Cleared because the transfer below detaches the bytes; a second order must not send them
      // again.
      this.jpeg = undefined;
      this.post({ type: "PlayVideo", data: { data: bytes, format: MediaFormat.jpeg, width, height } }, [bytes.buffer]);
    }
    // In a turn of its own, so that waiting chunks come in first: only then can a slow decoder see that it is behind.
    if (this.video.hasWork) this.nextTurn ??= setTimeout(() => this.decodeTurn());
  }

  decodeAudio() {
    // `splice(0)` empties the list while handing over its units, so none is decoded twice.
    for (const unit of this.sounds.splice(0)) this.sound.decode(unit);
  }

  close() {
    clearTimeout(this.nextTurn);
    this.video.close();
    this.sound.close();
  }

  private take(unit: StreamUnit) {
    if (unit.kind === "video") this.video.push(unit);
    else if (unit.kind === "audio") this.sounds.push(unit);
    else this.jpeg = unit;
  }

  private decodeTurn() {
    // Cleared before the call at the end, or `??=` would see the old timer and the chain would
    // stop after one frame.
    this.nextTurn = undefined;
    const decoded = this.video.decodeFrame();
    if (decoded?.kind === "video") {
      const { buffer, width, height, colours } = decoded.frame;
      this.post({ type: "PlayVideo", data: { data: buffer, format: MediaFormat.yuv420, width, height, colours } }, [
        transferableOf(decoded.frame),
      ]);
    }
    this.decodeVideo();
  }
}
