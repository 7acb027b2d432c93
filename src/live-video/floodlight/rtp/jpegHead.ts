// The tables are those of ITU-T T.81, annex K, which RFC 2435 takes for granted.

/** In zigzag order. */
const LUMA_QUANTIZERS = [
  16, 11, 12, 14, 12, 10, 16, 14, 13, 14, 18, 17, 16, 19, 24, 40, 26, 24, 22, 22, 24, 49, 35, 37, 29, 40, 58, 51, 61, 60, 57, 51, 56, 55,
  64, 72, 92, 78, 64, 68, 87, 69, 55, 56, 80, 109, 81, 87, 95, 98, 103, 104, 103, 62, 77, 113, 121, 112, 100, 120, 92, 101, 103, 99,
];
const CHROMA_QUANTIZERS = [17, 18, 18, 24, 21, 24, 47, 26, 26, 47, 99, 66, 56, 66, ...Array<number>(50).fill(99)];

/** The content of the segment that defines all four Huffman tables. */
const HUFFMAN_TABLES = [
  "0000010501010101010100000000000000000102030405060708090a0b0100030101010101010101010000000000000102030405060708090a0b1000",
  "02010303020403050504040000017d01020300041105122131410613516107227114328191a1082342b1c11552d1f02433627282090a161718191a25",
  "262728292a3435363738393a434445464748494a535455565758595a636465666768696a737475767778797a838485868788898a9293949596979899",
  "9aa2a3a4a5a6a7a8a9aab2b3b4b5b6b7b8b9bac2c3c4c5c6c7c8c9cad2d3d4d5d6d7d8d9dae1e2e3e4e5e6e7e8e9eaf1f2f3f4f5f6f7f8f9fa110002",
  "0102040403040705040400010277000102031104052131061241510761711322328108144291a1b1c109233352f0156272d10a162434e125f1171819",
  "1a262728292a35363738393a434445464748494a535455565758595a636465666768696a737475767778797a82838485868788898a92939495969798",
  "999aa2a3a4a5a6a7a8a9aab2b3b4b5b6b7b8b9bac2c3c4c5c6c7c8c9cad2d3d4d5d6d7d8d9dae2e3e4e5e6e7e8e9eaf2f3f4f5f6f7f8f9fa",
].flatMap((line) => (line.match(/../g) ?? []).map((digits) => Number.parseInt(digits, 16)));

const twoBytes = (value: number) => [value >> 8, value & 0xff];
const segment = (marker: number, content: number[]) => [0xff, marker, ...twoBytes(content.length + 2), ...content];

/** The luma and the chroma table for a quality from 1 to 99. */
export function scaledTables(quality: number) {
  const bounded = Math.min(Math.max(quality, 1), 99);
  const percent = bounded < 50 ? Math.floor(5000 / bounded) : 200 - 2 * bounded;
  const scale = (value: number) => Math.min(Math.max(Math.floor((value * percent + 50) / 100), 1), 255);
  return Uint8Array.from([...LUMA_QUANTIZERS, ...CHROMA_QUANTIZERS], scale);
}

type Layout = {
  width: number;
  height: number;
  /** Else 4:2:2. */
  is420: boolean;
  /** 64 bytes for luma, then 64 for chroma, unless one table serves both. */
  tables: Uint8Array;
  restartInterval: number;
};

/** All of a baseline JPEG file that stands before its scan. */
export function jpegHead({ width, height, is420, tables, restartInterval }: Layout) {
  const luma = tables.subarray(0, 64);
  const chroma = tables.length >= 128 ? tables.subarray(64, 128) : luma;
  return [
    [0xff, 0xd8],
    segment(0xdb, [0, ...luma, 1, ...chroma]),
    restartInterval ? segment(0xdd, twoBytes(restartInterval)) : [],
    segment(0xc4, HUFFMAN_TABLES),
    segment(0xc0, [8, ...twoBytes(height), ...twoBytes(width), 3, 1, is420 ? 0x22 : 0x21, 0, 2, 0x11, 1, 3, 0x11, 1]),
    segment(0xda, [3, 1, 0x00, 2, 0x11, 3, 0x11, 0, 63, 0]),
  ].flat();
}
