import type { MediaUnit, VideoUnit } from "~/live-video/decoder/media";

const MAX_PAYLOAD_BYTES = 1400;
const ADTS_HEAD_BYTES = 7;
const START_CODE = Buffer.from([0, 0, 1]);

export function splitNals(bytes: Uint8Array) {
  const stream = Buffer.from(bytes);
  const nals: Buffer[] = [];
  for (let at = stream.indexOf(START_CODE); at >= 0; ) {
    const next = stream.indexOf(START_CODE, at + START_CODE.length);
    let end = next < 0 ? stream.length : next;
    while (stream[end - 1] === 0) end--;
    nals.push(stream.subarray(at + START_CODE.length, end));
    at = next;
  }
  return nals;
}

/** A unit that is too large for one packet is sent in fragments (RFC 6184, RFC 7798). */
function videoPayloads({ codec, bytes }: VideoUnit) {
  return splitNals(bytes).flatMap((nal) => {
    if (nal.length <= MAX_PAYLOAD_BYTES) return [nal];
    const head = codec === "h264" ? [(nal[0] & 0xe0) | 28] : [(nal[0] & 0x81) | (49 << 1), nal[1]];
    const type = codec === "h264" ? nal[0] & 0x1f : (nal[0] >> 1) & 0x3f;
    const fragments: Buffer[] = [];
    for (let at = head.length; at < nal.length; at += MAX_PAYLOAD_BYTES) {
      const flags = (at === head.length ? 0x80 : 0) | (at + MAX_PAYLOAD_BYTES >= nal.length ? 0x40 : 0);
      fragments.push(Buffer.concat([Buffer.from([...head, flags | type]), nal.subarray(at, at + MAX_PAYLOAD_BYTES)]));
    }
    return fragments;
  });
}

function payloadsOf(unit: MediaUnit): Uint8Array[] {
  if (unit.kind === "video") return videoPayloads(unit);
  if (unit.codec !== "aac") return [unit.bytes];
  // RFC 3640: sixteen bits of heads follow, of which thirteen hold the frame's size.
  const frame = unit.bytes.subarray(ADTS_HEAD_BYTES);
  return [Buffer.concat([Buffer.from([0, 16, frame.length >> 5, frame.length << 3]), frame])];
}

/** Gives the interleaved RTP frames of one track's units. Its counters start just before they wrap, as a camera's may. */
export function createPacketizer(channel: number, payloadType: number, clockRate: number) {
  let sequence = 0xfff0;
  return (unit: MediaUnit) => {
    const payloads = payloadsOf(unit);
    const frames = payloads.flatMap((payload, index) => {
      const head = Buffer.alloc(16);
      head.set([0x24, channel]);
      head.writeUInt16BE(12 + payload.length, 2);
      head.set([0x80, payloadType | (index === payloads.length - 1 ? 0x80 : 0)], 4);
      head.writeUInt16BE(sequence++ & 0xffff, 6);
      head.writeUInt32BE((0xffff_0000 + (unit.timestamp * clockRate) / 1000) >>> 0, 8);
      head.writeUInt32BE(channel + 1, 12);
      return [head, payload];
    });
    return Buffer.concat(frames);
  };
}
