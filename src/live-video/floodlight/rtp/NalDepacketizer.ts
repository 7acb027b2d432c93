import type { VideoCodec, VideoUnit } from "../../decoder/media";
import { type Depacketizer, joinBytes, MAX_UNIT_BYTES, type RtpPacket, readUint16 } from "./rtpPacket";

/** What differs between RFC 6184 (H.264) and RFC 7798 (H.265). */
const SYNTAX = {
  h264: {
    headBytes: 1,
    typeOf: (nal: Uint8Array) => nal[0] & 0x1f,
    aggregate: 24,
    fragment: 28,
    headOfFragment: (payload: Uint8Array) => [(payload[0] & 0xe0) | (payload[1] & 0x1f)],
    delimiter: 9,
    parameterSets: [7, 8],
    parameterNames: ["sprop-parameter-sets"],
    isSlice: (type: number) => type >= 1 && type <= 5,
    isKey: (type: number) => type === 5,
  },
  h265: {
    headBytes: 2,
    typeOf: (nal: Uint8Array) => (nal[0] >> 1) & 0x3f,
    aggregate: 48,
    fragment: 49,
    headOfFragment: (payload: Uint8Array) => [(payload[0] & 0x81) | ((payload[2] & 0x3f) << 1), payload[1]],
    delimiter: 35,
    parameterSets: [32, 33, 34],
    parameterNames: ["sprop-vps", "sprop-sps", "sprop-pps"],
    isSlice: (type: number) => type < 32,
    isKey: (type: number) => type >= 16 && type <= 21,
  },
};

const START_CODE = [0, 0, 0, 1];

function fromBase64(text: string) {
  try {
    return [Uint8Array.from(atob(text), (character) => character.charCodeAt(0))];
  } catch {
    return [];
  }
}

/** Makes Annex B access units of single, aggregated and fragmented packets. After a gap it goes on at a whole key unit. */
export class NalDepacketizer implements Depacketizer {
  private readonly syntax: (typeof SYNTAX)[VideoCodec];
  /** The latest of each type: a camera may send them only in its description, or apart from their picture. */
  private readonly parameterSets = new Map<number, Uint8Array>();
  private nals: Uint8Array[] = [];
  private fragments?: ArrayLike<number>[];
  private unitBytes = 0;
  private timeMs = 0;
  private needsKey = true;

  constructor(
    private readonly codec: VideoCodec,
    fmtp: Record<string, string | undefined>,
    private readonly onUnit: (unit: VideoUnit) => void,
  ) {
    this.syntax = SYNTAX[codec];
    const described = this.syntax.parameterNames.flatMap((name) => fmtp[name]?.split(",") ?? []);
    for (const nal of described.flatMap(fromBase64)) this.rememberParameters(nal);
  }

  push({ payload, marker }: RtpPacket, timeMs: number) {
    // Not every camera marks the end of a picture.
    if (timeMs !== this.timeMs) this.finishUnit();
    this.timeMs = timeMs;
    this.unitBytes += payload.length;
    if (this.unitBytes > MAX_UNIT_BYTES) return this.noteGap();

    const type = this.syntax.typeOf(payload);
    if (type === this.syntax.fragment) this.takeFragment(payload);
    else if (type === this.syntax.aggregate) this.takeAggregate(payload);
    else this.takeNal(payload);
    if (marker) this.finishUnit();
  }

  noteGap() {
    this.nals = [];
    this.fragments = undefined;
    this.unitBytes = 0;
    this.needsKey = true;
  }

  private takeAggregate(payload: Uint8Array) {
    for (let at = this.syntax.headBytes; at + 2 < payload.length; ) {
      const end = at + 2 + readUint16(payload, at);
      if (end > payload.length) return this.noteGap();
      this.takeNal(payload.subarray(at + 2, end));
      at = end;
    }
  }

  private takeFragment(payload: Uint8Array) {
    const { headBytes, headOfFragment } = this.syntax;
    const isFirst = payload[headBytes] & 0x80;
    const isLast = payload[headBytes] & 0x40;
    if (isFirst) this.fragments = [headOfFragment(payload)];
    if (!this.fragments) return this.noteGap();
    this.fragments.push(payload.subarray(headBytes + 1));
    if (!isLast) return;
    this.takeNal(joinBytes(this.fragments));
    this.fragments = undefined;
  }

  private takeNal(nal: Uint8Array) {
    // A delimiter would have to stand before the parameter sets that are put in front, and no decoder needs it.
    if (nal.length === 0 || this.syntax.typeOf(nal) === this.syntax.delimiter) return;
    this.rememberParameters(nal);
    this.nals.push(nal);
  }

  private rememberParameters(nal: Uint8Array) {
    const type = this.syntax.typeOf(nal);
    if (this.syntax.parameterSets.includes(type)) this.parameterSets.set(type, nal);
  }

  private finishUnit() {
    if (this.fragments) return this.noteGap();
    const { typeOf, isSlice, isKey: isKeyType, headBytes, parameterSets } = this.syntax;
    const nals = this.nals.splice(0);
    this.unitBytes = 0;
    const slice = nals.find((nal) => isSlice(typeOf(nal)));
    if (!slice) return;

    // In both codecs the first bit after the head says that the slice begins its picture.
    const isKey = isKeyType(typeOf(slice)) && slice[headBytes] >= 0x80;
    this.needsKey &&= !isKey;
    if (this.needsKey) return;

    const isComplete = !isKey || parameterSets.every((type) => nals.some((nal) => typeOf(nal) === type));
    const remembered = isComplete ? [] : parameterSets.flatMap((type) => this.parameterSets.get(type) ?? []);
    const bytes = joinBytes([...remembered, ...nals].flatMap((nal) => [START_CODE, nal]));
    this.onUnit({ kind: "video", codec: this.codec, bytes, timestamp: this.timeMs, isKey });
  }
}
