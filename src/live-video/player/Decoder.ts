import { MediaDecoder } from "../decoder/MediaDecoder";
import { type DecodedAudioFrame, type DecodedVideoFrame, transferableOf, type VideoCodec } from "../decoder/media";
import type { openVideoEngine } from "../decoder/videoEngine";
import { Logger } from "../Logger";
import { readMediaPacket } from "./mediaPacket";

/** 1 is the live preview, 0 the playback of a recording. */
export type VideoType = 0 | 1;

export type DecodeOrder =
  | { message: "init"; data: VideoType }
  | { message: "sendData"; data: ArrayBuffer }
  | { message: "startDecode" | "stopDecode" | "clearPacketList" | "close" };

export type DecodeReport =
  | { message: "loaded" | "initSuccess" | "terminate" }
  | { message: "onVideoFrame"; data: DecodedVideoFrame }
  | { message: "onAudioFrame"; data: DecodedAudioFrame }
  | { message: "unsupported" | "missing"; data: VideoCodec };

// A live picture would rather skip than be late. A recording may wait, but not pile up without end.
const MAX_WAIT_MS = { 1: 200, 0: 10_000 };

/** The decode worker: media packets in, frames out. */
export class Decoder {
  readonly logger = new Logger("Decoder");
  private webPlayer?: MediaDecoder;
  private isDecoding = false;
  private nextTurn?: ReturnType<typeof setTimeout>;

  constructor(
    private readonly post: (report: DecodeReport, transfer?: Transferable[]) => void,
    private readonly openEngine?: typeof openVideoEngine,
  ) {
    post({ message: "loaded" });
  }

  receive(order: DecodeOrder) {
    switch (order.message) {
      case "init":
        return this.init(order.data);
      case "sendData":
        return this.pushPacket(order.data);
      case "startDecode":
        this.isDecoding = true;
        return this.planTurn();
      case "stopDecode":
        this.logger.log("StopDecode");
        this.isDecoding = false;
        return;
      case "clearPacketList":
        return this.webPlayer?.clear();
      case "close":
        return this.close();
      default:
        this.logger.logError(`Unsupport messsage: ${(order as DecodeOrder).message}`);
    }
  }

  private init(videoType: VideoType) {
    this.webPlayer = new MediaDecoder({
      maxWaitMs: MAX_WAIT_MS[videoType],
      onWork: () => this.planTurn(),
      onUnsupported: (codec, isMissing) => this.post({ message: isMissing ? "missing" : "unsupported", data: codec }),
      openEngine: this.openEngine,
    });
    this.logger.log("Init");
    this.post({ message: "initSuccess" });
  }

  private pushPacket(packet: ArrayBuffer) {
    this.logger.log(`Push data length:${packet.byteLength}`);
    const unit = readMediaPacket(packet);
    if (unit) this.webPlayer?.push(unit);
    else this.webPlayer?.noteGap();
    this.logger.log(`PushWebAVPacket return ${unit ? 0 : -1}`);
  }

  /** A timer for each turn lets packets and orders in between. With nothing to decode, the worker sleeps. */
  private planTurn() {
    if (this.isDecoding && this.webPlayer?.hasWork) this.nextTurn ??= setTimeout(() => this.decodeTurn());
  }

  private decodeTurn() {
    this.nextTurn = undefined;
    if (!this.isDecoding) return;
    // Planned first, so that the 4 ms which browsers add to nested timers pass during the decoding.
    this.planTurn();
    const decoded = this.webPlayer?.decodeFrame();
    if (!decoded) return this.logger.log("DecodeFrame failed, return -1");

    this.logger.log(`Stream type:${decoded.kind === "video" ? 1 : 0}`);
    const transfer = [transferableOf(decoded.frame)];
    if (decoded.kind === "video") this.post({ message: "onVideoFrame", data: decoded.frame }, transfer);
    else this.post({ message: "onAudioFrame", data: decoded.frame }, transfer);
  }

  private close() {
    this.isDecoding = false;
    clearTimeout(this.nextTurn);
    this.webPlayer?.close();
    this.webPlayer = undefined;
  }
}
