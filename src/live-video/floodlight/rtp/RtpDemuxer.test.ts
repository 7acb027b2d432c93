/*
 * Runs the demuxer and its depacketizers together, from interleaved bytes to finished units.
 * Recorded packets are framed, cut, dropped or altered and passed through demux, and the units are
 * compared with the source file or with those of an undisturbed run. Small packets built by hand
 * cover what needs exact bytes: counters that wrap, computed JPEG tables and AAC frames that share
 * or span packets.
 */
import { describe, expect, it } from "vitest";
import { splitNals } from "~service/live-video/rtpPackets";
import { SDPParser } from "../rtsp/SDPParser";
import { RtpDemuxer, type StreamUnit } from "./RtpDemuxer";
import samples from "./rtpSamples.json";

// The samples are ffmpeg's packets and the files it made them of: see scripts/makeRtpSamples.mjs.
type Sample = keyof typeof samples;

const sourceOf = (name: Sample) => Buffer.from(samples[name].source, "base64");
const packetsOf = (name: Sample) => samples[name].packets.map((text) => Buffer.from(text, "base64"));
const framed = (packet: Buffer, channel = 0) => Buffer.from([0x24, channel, packet.length >> 8, packet.length & 0xff, ...packet]);
const framesOf = (name: Sample) => packetsOf(name).map((packet) => framed(packet));
const bytesOf = (units: StreamUnit[]) => Buffer.concat(units.map(({ bytes }) => bytes));
/**
 * JPEG units carry no timestamp, hence the check.
 */
const timesOf = (units: StreamUnit[]) => units.map((unit) => "timestamp" in unit && unit.timestamp);

function demux(name: Sample, chunks: Uint8Array[]) {
  const units: StreamUnit[] = [];
  const demuxer = new RtpDemuxer(new SDPParser().parse(samples[name].sdp), (unit) => units.push(unit));
  for (const chunk of chunks) demuxer.push(chunk);
  return units;
}

function cut(frames: Buffer[], size: number) {
  const stream = Buffer.concat(frames);
  return Array.from({ length: Math.ceil(stream.length / size) }, (_, index) => stream.subarray(index * size, (index + 1) * size));
}

/**
 * The eight zeros are the timestamp and the source identifier. The sequence number is written to
 * its low byte alone, so it must stay below 256.
 */
function packet(payloadType: number, sequence: number, payload: number[], marker = true) {
  return framed(Buffer.from([0x80, payloadType | (marker ? 0x80 : 0), 0, sequence, ...Array(8).fill(0), ...payload]));
}

describe("video", () => {
  it.each(["h264", "hevc"] as const)("gives the %s file again, wherever the stream is cut", (name) => {
    // Chunks of one byte split each frame head, so the demuxer has to carry its rest from push to
    // push.
    for (const size of [1, 7, 10_240]) {
      const units = demux(name, cut(framesOf(name), size));
      expect(splitNals(bytesOf(units))).toEqual(splitNals(sourceOf(name)));
      expect(units.map((unit) => "isKey" in unit && unit.isKey)).toEqual([true, false, false, true, false, false]);
    }
  });

  // The six pictures have key units at the first and fourth place. A loss costs the picture it
  // hits and those after it up to the next key unit: without the second picture, the first and the
  // last three remain, which makes 4.
  it.each([
    { name: "h264", lost: "the first slice", index: 0, left: 3 },
    { name: "h264", lost: "the second slice", index: 1, left: 3 },
    { name: "h264", lost: "a picture", index: 2, left: 4 },
    { name: "h264", lost: "a first fragment", index: 6, left: 3 },
    { name: "hevc", lost: "a last fragment", index: 2, left: 3 },
    { name: "hevc", lost: "the picture before a key unit", index: 4, left: 5 },
    { name: "hevc", lost: "only the parameter sets, which the description has too", index: 0, left: 6 },
  ] as const)("leaves $left whole $name pictures when it loses $lost", ({ name, index, left }) => {
    const whole = demux(name, framesOf(name)).map(({ bytes }) => bytes);
    const units = demux(name, framesOf(name).toSpliced(index, 1));
    expect(units).toHaveLength(left);
    // Equal bytes show that no damaged picture slipped through, which the count alone would not.
    for (const { bytes } of units) expect(whole).toContainEqual(bytes);
  });

  it("passes over reports and keep-alive replies, and finds its step after losing the middle of a frame", () => {
    const [first, second, ...rest] = framesOf("h264");
    // The "$" in the reply looks like the start of a frame, and the report comes on the odd
    // channel 1, which belongs to no track.
    const others = [Buffer.from("RTSP/1.0 200 OK\r\nCSeq: 7\r\nX: $\r\n\r\n"), framed(Buffer.from([0x80, 200, ...Array(26).fill(0)]), 1)];
    expect(demux("h264", [first, ...others, second, ...rest])).toEqual(demux("h264", framesOf("h264")));
    // The cut frame still announces its full length, which now reaches into later frames. Units
    // resume at the second key picture, index 3.
    const afterLoss = demux("h264", [first, second.subarray(0, 100), Buffer.concat(rest)]);
    expect(bytesOf(afterLoss)).toEqual(bytesOf(demux("h264", framesOf("h264")).slice(3)));
  });

  it("counts time across the wrap of its counters, and needs no markers", () => {
    // Sequence numbers run 0xffff, 0, 1, and the timestamp wraps after the first frame. A step of
    // 3600 ticks at 90 kHz is 40 ms. Without markers a picture ends when the next time arrives, so
    // the third is never handed on.
    const frames = [0, 1, 2].map((count) => {
      const frame = packet(96, 0, [0x65, 0x88], false);
      frame.writeUInt16BE((0xffff + count) & 0xffff, 6);
      frame.writeUInt32BE((0xffff_ff00 + count * 3600) >>> 0, 8);
      return frame;
    });
    expect(timesOf(demux("h264", frames))).toEqual([0, 40]);
  });
});

describe("JPEG", () => {
  const from = (file: Buffer, marker: number, length?: number) =>
    file.subarray(file.indexOf(Buffer.from([0xff, marker]))).subarray(0, length);

  it("gets its head back, and is dropped when a piece is missing", () => {
    const units = demux("jpg", framesOf("jpg"));
    expect(units).toMatchObject([{ kind: "jpeg", width: 64, height: 48 }]);
    expect(from(bytesOf(units), 0xda)).toEqual(from(sourceOf("jpg"), 0xda));
    // The 69 bytes are marker, length, table number and 64 luma values. The first four are left
    // out because the rebuilt head puts both tables into one segment, whose length may differ from
    // the source's.
    expect(from(bytesOf(units), 0xdb, 69).subarray(4)).toEqual(from(sourceOf("jpg"), 0xdb, 69).subarray(4));
    expect(demux("jpg", framesOf("jpg").toSpliced(2, 1))).toEqual([]);
  });

  it("computes the tables of a quality, and keeps the restart interval", () => {
    // Type 64 announces a restart interval, here 4; the size is 8 by 6 blocks, so 64 by 48 pixels.
    // Quality 25 doubles the standard tables: 16, 11, 12 become 32, 22, 24.
    const file = bytesOf(demux("jpg", [packet(26, 0, [0, 0, 0, 0, 64, 25, 8, 6, 0, 4, 0xff, 0xff, 1, 2])]));
    expect([...from(file, 0xdb, 8)]).toEqual([0xff, 0xdb, 0, 132, 0, 32, 22, 24]);
    expect([...from(file, 0xdd, 6)]).toEqual([0xff, 0xdd, 0, 4, 0, 4]);
    expect([...file.subarray(-4)]).toEqual([1, 2, 0xff, 0xd9]);
  });
});

describe("sound", () => {
  it.each([
    { name: "aac", count: 9, format: { codec: "aac", channels: 2, sampleRate: 44_100 } },
    { name: "al", count: 3, format: { codec: "alaw", channels: 1, sampleRate: 8000 } },
  ] as const)("gives the $name file again", ({ name, count, format }) => {
    const units = demux(name, framesOf(name));
    expect(units).toMatchObject(Array(count).fill(format));
    expect(bytesOf(units)).toEqual(sourceOf(name).subarray(0, bytesOf(units).length));
  });

  it("splits a packet of two AAC frames, and joins a frame of two packets", () => {
    // The list of 32 bits holds two sizes, 1 and 2, each shifted left by 3 to leave room for the
    // index bits.
    const twoFrames = packet(97, 0, [0, 32, 0, 1 << 3, 0, 2 << 3, 1, 2, 3]);
    const pieces = [packet(97, 1, [0, 16, 0, 3 << 3, 4, 5], false), packet(97, 2, [0, 16, 0, 3 << 3, 6])];
    const framesIn = (chunks: Buffer[]) => demux("aac", chunks).map(({ bytes }) => [...bytes.subarray(7)]);
    expect(framesIn([twoFrames, ...pieces])).toEqual([[1], [2, 3], [4, 5, 6]]);
    // With its first piece lost, the frame has 1 of 3 bytes at the marker and is dropped.
    expect(framesIn([twoFrames, pieces[1]])).toEqual([[1], [2, 3]]);
  });
});

it.each(Object.keys(samples) as Sample[])("outlives spoilt %s packets", (name) => {
  // A fixed seed makes each run spoil the same bytes.
  let seed = 1;
  function random() {
    seed = (seed * 48_271) % 0x7fff_ffff;
    return seed;
  }
  // Byte 1 is spared because it holds the payload type, without which the demuxer would skip the
  // packet.
  const spoil = (whole: Buffer) => whole.subarray(0, random() % 400).map((byte, at) => (at !== 1 && random() % 4 === 0 ? random() : byte));
  const spoilt = Array.from({ length: 300 }, () => packetsOf(name).map((whole) => framed(Buffer.from(spoil(whole))))).flat();
  const whole = demux(name, framesOf(name));
  // Bytes alone are compared, since the spoilt timestamps have moved the track's clock.
  expect(demux(name, [...spoilt, ...framesOf(name)]).at(-1)?.bytes).toEqual(whole.at(-1)?.bytes);
});
