import type { MediaUnit } from "../../decoder/media";
import type { MediaBlock, SDPParser } from "../rtsp/SDPParser";
import { AacDepacketizer } from "./AacDepacketizer";
import { JpegDepacketizer, type JpegUnit } from "./JpegDepacketizer";
import { NalDepacketizer } from "./NalDepacketizer";
import { type Depacketizer, joinBytes, RTP_HEAD_BYTES, type RtpPacket, readRtpPacket, readUint16 } from "./rtpPacket";

export type StreamUnit = MediaUnit | JpegUnit;

type Track = { payloadType: number; clockRate: number; depacketizer?: Depacketizer; last?: RtpPacket; ticks: number };

/** The payload types of RFC 3551 that a description need not explain. */
const STATIC_TYPES: MediaBlock["rtpmap"] = {
  0: { name: "PCMU", clock: "8000" },
  8: { name: "PCMA", clock: "8000" },
  26: { name: "JPEG", clock: "90000" },
};

/** A frame is "$", its channel, its length in two bytes and one packet (RFC 2326, 10.12). */
const FRAME_MARK = 0x24;
const FRAME_HEAD_BYTES = 4;

function openTrack({ type, fmt: [payloadType], rtpmap, fmtp = {} }: MediaBlock, onUnit: (unit: StreamUnit) => void): Track {
  const format = rtpmap[payloadType] ?? STATIC_TYPES[payloadType];
  const clockRate = Number(format?.clock) || 90_000;

  function g711(codec: "alaw" | "ulaw"): Depacketizer | undefined {
    const channels = format?.encparams === "2" ? 2 : 1;
    if (clockRate < 8000) return undefined;
    return {
      push: ({ payload }, timestamp) => onUnit({ kind: "audio", codec, bytes: payload, timestamp, channels, sampleRate: clockRate }),
      noteGap() {},
    };
  }

  function openDepacketizer() {
    switch (format?.name.toUpperCase()) {
      case "H264":
        return new NalDepacketizer("h264", fmtp, onUnit);
      case "H265":
        return new NalDepacketizer("h265", fmtp, onUnit);
      case "JPEG":
        return new JpegDepacketizer(onUnit);
      case "MPEG4-GENERIC":
        return new AacDepacketizer(fmtp, onUnit);
      case "PCMA":
        return g711("alaw");
      case "PCMU":
        return g711("ulaw");
    }
  }

  const depacketizer = openDepacketizer();
  if (type === "video" && !depacketizer) throw new Error(`No decoder for ${format?.name ?? "a video format without a name"}.`);
  return { payloadType, clockRate, depacketizer, ticks: 0 };
}

/**
 * Turns the interleaved stream, cut anywhere, into units. It passes over all that is not a packet of a described track:
 * sender reports, replies to keep-alives, and the remains of a frame whose beginning was lost.
 * A description whose video no decoder here knows is refused.
 */
export class RtpDemuxer {
  /** In the order of their SETUPs, which gave each two channels. */
  private readonly tracks: Track[];
  private rest: Uint8Array = new Uint8Array();

  constructor(sdp: SDPParser, onUnit: (unit: StreamUnit) => void) {
    this.tracks = [...sdp.media.values()].map((block) => openTrack(block, onUnit));
  }

  push(chunk: Uint8Array) {
    const bytes = this.rest.length ? joinBytes([this.rest, chunk]) : chunk;
    let at = bytes.indexOf(FRAME_MARK);
    while (at >= 0 && at + FRAME_HEAD_BYTES + 2 <= bytes.length) {
      const track = this.trackAt(bytes, at);
      const end = at + FRAME_HEAD_BYTES + readUint16(bytes, at + 2);
      if (track && end > bytes.length) break;
      // A frame whose end was lost has been filled up with later bytes, and so ends amid another.
      const isWhole = track && (end === bytes.length || bytes[end] === FRAME_MARK || bytes[end] === "R".charCodeAt(0));
      if (isWhole) this.takePacket(track, bytes.subarray(at + FRAME_HEAD_BYTES, end));
      at = bytes.indexOf(FRAME_MARK, isWhole ? end : at + 1);
    }
    this.rest = bytes.subarray(at < 0 ? bytes.length : at);
  }

  private trackAt(bytes: Uint8Array, at: number) {
    const track: Track | undefined = this.tracks[bytes[at + 1] / 2];
    const isRtp = readUint16(bytes, at + 2) >= RTP_HEAD_BYTES && bytes[at + 4] >> 6 === 2;
    return isRtp && track?.payloadType === (bytes[at + 5] & 0x7f) ? track : undefined;
  }

  private takePacket(track: Track, bytes: Uint8Array) {
    const packet = readRtpPacket(bytes);
    if (!packet) return;
    const { last, depacketizer } = track;
    if (last && packet.sequence !== ((last.sequence + 1) & 0xffff)) depacketizer?.noteGap();
    // As a signed difference, which survives the wrap and pictures that are sent out of order.
    if (last) track.ticks += (packet.timestamp - last.timestamp) | 0;
    track.last = packet;
    depacketizer?.push(packet, Math.round((track.ticks * 1000) / track.clockRate));
  }
}
