/*
 * Splits RTP payloads into AAC frames and hands on each as a unit with its own ADTS head. The
 * constructor takes sample rate, channels and field widths from the format parameters; push then
 * walks the list of sizes at a packet's front in step with the frames behind it. A frame that
 * spans packets grows in pieces, which noteGap empties so that nothing is joined across a loss.
 */
import type { AudioUnit } from "../../decoder/media";
import { type Depacketizer, joinBytes, type RtpPacket, readUint16 } from "./rtpPacket";

/** By the index that both the configuration and an ADTS head hold. */
const SAMPLE_RATES = [96_000, 88_200, 64_000, 48_000, 44_100, 32_000, 24_000, 22_050, 16_000, 12_000, 11_025, 8000, 7350];
const SAMPLES_PER_FRAME = 1024;
const ADTS_HEAD_BYTES = 7;

function readBits(bytes: Uint8Array, start: number, count: number) {
  let value = 0;
  for (let bit = start; bit < start + count; bit++) value = value * 2 + ((bytes[bit >> 3] >> (7 - (bit & 7))) & 1);
  return value;
}

/** RFC 3640: a packet holds several AAC frames or a piece of one. Each is given the ADTS head that the decoder expects. */
export class AacDepacketizer implements Depacketizer {
  private readonly rateIndex: number;
  private readonly channels: number;
  private readonly bits: { size: number; index: number; indexDelta: number };
  private pieces: Uint8Array = new Uint8Array();

  constructor(
    fmtp: Record<string, string | undefined>,
    private readonly onUnit: (unit: AudioUnit) => void,
  ) {
    // Hex 1210 gives rate index 4, so 44,100 Hz, and 2 channels. Without a config both become 0,
    // and emit then drops the frames for want of a channel.
    const config = Number.parseInt(fmtp.config?.slice(0, 4) ?? "", 16);
    this.rateIndex = (config >> 7) & 0x0f;
    this.channels = (config >> 3) & 0x0f;
    const widthOf = (name: string, usual: number) => (/^\d\d?$/.test(fmtp[name] ?? "") ? Number(fmtp[name]) : usual);
    // A size width of 0 falls back to 13, since the loop in push might otherwise never advance.
    this.bits = { size: widthOf("sizelength", 13) || 13, index: widthOf("indexlength", 3), indexDelta: widthOf("indexdeltalength", 3) };
  }

  push({ payload, marker }: RtpPacket, timeMs: number) {
    const headBits = readUint16(payload, 0);
    // The list's length is in bits: 32 bits take 4 bytes, so the frames start at byte 6.
    let at = 2 + Math.ceil(headBits / 8);
    for (let bit = 0, count = 0; bit + this.bits.size <= headBits && at < payload.length; count++) {
      const size = readBits(payload, 16 + bit, this.bits.size);
      bit += this.bits.size + (count === 0 ? this.bits.index : this.bits.indexDelta);
      // Every piece of a frame names the size of the whole.
      const frame = joinBytes([this.pieces, payload.subarray(at, at + size)]);
      at += size;
      // A short frame waits for its next piece unless the marker says that none follows.
      this.pieces = frame.length < size && !marker ? frame : new Uint8Array();
      if (size > 0 && frame.length === size) this.emit(frame, timeMs, count);
    }
  }

  noteGap() {
    this.pieces = new Uint8Array();
  }

  private emit(frame: Uint8Array, timeMs: number, framesBefore: number) {
    const { rateIndex, channels } = this;
    const sampleRate = SAMPLE_RATES[rateIndex];
    if (!sampleRate || channels < 1 || channels > 2) return;
    const length = ADTS_HEAD_BYTES + frame.length;
    // MPEG-4, no checksum, the low-complexity profile.
    const head = [0xff, 0xf1, 0x40 | (rateIndex << 2), (channels << 6) | (length >> 11), length >> 3, (length << 5) | 0x1f, 0xfc];
    // At 44,100 Hz the second frame of a packet comes 23 ms after the first.
    const timestamp = timeMs + Math.round((framesBefore * SAMPLES_PER_FRAME * 1000) / sampleRate);
    this.onUnit({ kind: "audio", codec: "aac", bytes: joinBytes([head, frame]), timestamp, channels, sampleRate });
  }
}
