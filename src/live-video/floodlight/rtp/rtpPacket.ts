export type RtpPacket = {
  sequence: number;
  /** In ticks of the track's clock; it wraps at 32 bits. */
  timestamp: number;
  /** For video: the last packet of a picture. */
  marker: boolean;
  payload: Uint8Array;
};

/** Puts the packets of one track together again. */
export type Depacketizer = {
  push(packet: RtpPacket, timeMs: number): void;
  /** A packet before the next one was lost. */
  noteGap(): void;
};

export const RTP_HEAD_BYTES = 12;
/** No picture is larger; it bounds what a faulty stream can pile up. */
export const MAX_UNIT_BYTES = 4 * 1024 * 1024;

export const readUint16 = (bytes: Uint8Array, at: number) => (bytes[at] << 8) | bytes[at + 1];

export function joinBytes(parts: ArrayLike<number>[]) {
  const joined = new Uint8Array(parts.reduce((sum, part) => sum + part.length, 0));
  let at = 0;
  for (const part of parts) {
    joined.set(part, at);
    at += part.length;
  }
  return joined;
}

/** RFC 3550, 5.1. Nothing for a packet without payload. */
export function readRtpPacket(bytes: Uint8Array): RtpPacket | undefined {
  const hasPadding = bytes[0] & 0x20;
  const hasExtension = bytes[0] & 0x10;
  let start = RTP_HEAD_BYTES + 4 * (bytes[0] & 0x0f);
  if (hasExtension) start += 4 + 4 * readUint16(bytes, start + 2);
  const end = bytes.length - (hasPadding ? bytes[bytes.length - 1] : 0);
  if (start >= end) return undefined;
  return {
    sequence: readUint16(bytes, 2),
    timestamp: readUint16(bytes, 4) * 0x10000 + readUint16(bytes, 6),
    marker: bytes[1] >= 0x80,
    payload: bytes.subarray(start, end),
  };
}
