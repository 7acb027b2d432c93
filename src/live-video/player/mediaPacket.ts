import type { AudioCodec, MediaUnit, VideoCodec } from "../decoder/media";

/*
 * The form of a camera's media packet. It is our own, spoken by the local service: for a real camera, replace this file.
 * Numbers are big-endian.
 *
 *    0  4 bytes  "VLMP"                    16  u32  absolute time, low 31 bits
 *    4  u8       codec                     20  u32  absolute time, high part
 *    5  u8       1 for a key unit          24  u32  sample rate in Hz
 *    6  u8       channels                  28       the watermark, then the unit
 *    7  u8       length of the watermark
 *    8  u32      length of the unit
 *   12  u32      timestamp in milliseconds
 */
const MAGIC = 0x564c4d50;
const HEAD_BYTES = 28;
const CODECS: (VideoCodec | AudioCodec)[] = ["h264", "h265", "aac", "alaw", "ulaw"];
const HIGH_TIME_UNIT = 2 ** 31;
const MAX_WATERMARK_BYTES = 129;

export const MAX_PACKET_BYTES = 1536 * 1024;

/** Nothing for a packet that is cut, oversized or not of this form. The unit's bytes are a view into the packet. */
export function readMediaPacket(packet: ArrayBuffer): MediaUnit | undefined {
  if (packet.byteLength <= HEAD_BYTES || packet.byteLength > MAX_PACKET_BYTES) return undefined;
  const head = new DataView(packet);
  const codec = CODECS[head.getUint8(4)];
  const watermarkBytes = head.getUint8(7);
  const unitStart = HEAD_BYTES + watermarkBytes;
  const isWhole = unitStart + head.getUint32(8) === packet.byteLength;
  if (head.getUint32(0) !== MAGIC || !codec || watermarkBytes > MAX_WATERMARK_BYTES || !isWhole) return undefined;

  const bytes = new Uint8Array(packet, unitStart);
  const timestamp = head.getUint32(12);
  if (codec === "h264" || codec === "h265") {
    const absoluteTime = head.getUint32(20) * HIGH_TIME_UNIT + head.getUint32(16);
    const watermark = new Uint8Array(packet.slice(HEAD_BYTES, unitStart));
    return { kind: "video", codec, bytes, timestamp, isKey: head.getUint8(5) === 1, absoluteTime, watermark };
  }

  const channels = head.getUint8(6);
  const sampleRate = head.getUint32(24);
  const isPlayable = channels >= 1 && channels <= 2 && sampleRate >= 8000 && sampleRate <= 96_000;
  return isPlayable ? { kind: "audio", codec, bytes, timestamp, channels, sampleRate } : undefined;
}

/** @forTests The local service's cameras send these. */
export function writeMediaPacket(unit: MediaUnit): Uint8Array<ArrayBuffer> {
  const watermark = (unit.kind === "video" && unit.watermark) || new Uint8Array();
  const packet = new Uint8Array(HEAD_BYTES + watermark.length + unit.bytes.length);
  const head = new DataView(packet.buffer);
  head.setUint32(0, MAGIC);
  head.setUint8(4, CODECS.indexOf(unit.codec));
  head.setUint8(7, watermark.length);
  head.setUint32(8, unit.bytes.length);
  head.setUint32(12, unit.timestamp);
  if (unit.kind === "video") {
    const { isKey, absoluteTime = 0 } = unit;
    head.setUint8(5, Number(isKey));
    head.setUint32(16, absoluteTime % HIGH_TIME_UNIT);
    head.setUint32(20, Math.floor(absoluteTime / HIGH_TIME_UNIT));
  } else {
    head.setUint8(6, unit.channels);
    head.setUint32(24, unit.sampleRate);
  }
  packet.set(watermark, HEAD_BYTES);
  packet.set(unit.bytes, HEAD_BYTES + watermark.length);
  return packet;
}
