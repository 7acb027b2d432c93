/*
 * Rebuilds whole JPEG files from RTP packets. The packet with offset 0 opens a picture through
 * beginPicture, which makes the file's head; later packets add their scan bytes, and the marker
 * sends the result to onUnit. Packets must come in order, because a picture is given up as soon as
 * an offset differs from the scan bytes gathered so far.
 */
import { jpegHead, scaledTables } from "./jpegHead";
import { type Depacketizer, joinBytes, MAX_UNIT_BYTES, type RtpPacket, readUint16 } from "./rtpPacket";

export type JpegUnit = { kind: "jpeg"; bytes: Uint8Array<ArrayBuffer>; width: number; height: number };

const HAS_RESTART_MARKERS = 64;
/** From this quality on, the tables are sent instead of computed. */
const FIRST_SENT_QUALITY = 128;
const END_OF_IMAGE = 0xffd9;

/** RFC 2435: the packets hold only a picture's scan, and the few numbers from which its head is made again. */
export class JpegDepacketizer implements Depacketizer {
  private picture?: { width: number; height: number; parts: ArrayLike<number>[]; scanBytes: number };
  /** A camera may send a quality's tables only once. */
  private readonly sentTables = new Map<number, Uint8Array>();

  constructor(private readonly onUnit: (unit: JpegUnit) => void) {}

  push({ payload, marker }: RtpPacket) {
    const offset = (payload[1] << 16) | readUint16(payload, 2);
    // Four bytes about restarts may stand between the main head and the tables.
    const scanStart = payload[4] & HAS_RESTART_MARKERS ? 12 : 8;
    const scan = payload.subarray(offset === 0 ? this.beginPicture(payload, scanStart) : scanStart);
    const { picture } = this;
    // After 1000 scan bytes only offset 1000 fits. Without an open picture nothing fits, so the
    // rest of a dropped one is passed over.
    if (picture?.scanBytes !== offset || offset > MAX_UNIT_BYTES) return this.noteGap();
    picture.parts.push(scan);
    picture.scanBytes += scan.length;
    if (!marker) return;

    if (readUint16(scan, scan.length - 2) !== END_OF_IMAGE) picture.parts.push([0xff, 0xd9]);
    this.picture = undefined;
    this.onUnit({ kind: "jpeg", bytes: joinBytes(picture.parts), width: picture.width, height: picture.height });
  }

  noteGap() {
    this.picture = undefined;
  }

  /** Answers where the scan starts. */
  private beginPicture(payload: Uint8Array, tablesStart: number) {
    const [type, quality, widthInBlocks, heightInBlocks] = payload.subarray(4);
    const [width, height] = [widthInBlocks * 8, heightInBlocks * 8];
    const hasTables = quality >= FIRST_SENT_QUALITY;
    // Two tables of 64 bytes behind an 8-byte head put the scan at 8 + 4 + 128 = 140.
    const scanStart = hasTables ? tablesStart + 4 + readUint16(payload, tablesStart + 2) : tablesStart;
    // A copy, as the tables outlive the packet. It is empty when none were sent, and the
    // remembered ones then stay.
    const sent = payload.slice(tablesStart + 4, scanStart);
    const areEightBit = payload[tablesStart + 1] === 0;
    if (sent.length >= 64 && areEightBit) this.sentTables.set(quality, sent);

    const tables = hasTables ? this.sentTables.get(quality) : scaledTables(quality);
    const sampling = type & ~HAS_RESTART_MARKERS;
    const restartInterval = type & HAS_RESTART_MARKERS ? readUint16(payload, 8) : 0;
    // An unfinished older picture must not receive this one's scan.
    this.picture = undefined;
    if (tables && sampling <= 1 && width && height) {
      const head = jpegHead({ width, height, is420: sampling === 1, tables, restartInterval });
      this.picture = { width, height, parts: [head], scanBytes: 0 };
    }
    return scanStart;
  }
}
