// A picture of flat squares of 8 by 8 pixels. As JPEG each square is one number for each channel, so no library is needed.

export type Colour = readonly [red: number, green: number, blue: number];

export const COLUMNS = 160;
export const ROWS = 120;

const LETTERS = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ-:";
/** Three squares by five; each octal digit is one row. */
const GLYPHS = `75557 26227 71747 71717 55711 74717 74757 71111 75757 75717 25755 65656 34443 65556 74647 74644 34553 55755 72227
  11152 55655 44447 57755 65555 25552 65644 25573 65655 34216 72222 55557 55552 55775 55255 55222 71247 00700 02020`.split(/\s+/);

export function createBlockPicture(colourAt: (column: number, row: number) => Colour) {
  const squares = Array.from({ length: COLUMNS * ROWS }, (_, index) => colourAt(index % COLUMNS, Math.floor(index / COLUMNS)));

  function fill(left: number, top: number, width: number, height: number, colour: Colour) {
    for (let row = Math.max(0, top); row < Math.min(ROWS, top + height); row++) {
      squares.fill(colour, row * COLUMNS + Math.max(0, left), row * COLUMNS + Math.min(COLUMNS, left + width));
    }
  }

  /** White on black, at fractions of the picture; moved back in where it would stick out. */
  function write(text: string, x: number, y: number) {
    const width = text.length * 4 + 1;
    const left = Math.max(0, Math.min(Math.round(x * COLUMNS), COLUMNS - width));
    const top = Math.min(Math.round(y * ROWS), ROWS - 7);
    fill(left, top, width, 7, [0, 0, 0]);
    for (const [place, letter] of [...text.toUpperCase()].entries()) {
      for (const [row, digit] of [...(GLYPHS[LETTERS.indexOf(letter)] ?? "")].entries()) {
        for (const column of [0, 1, 2]) {
          if (Number(digit) & (4 >> column)) fill(left + 1 + place * 4 + column, top + 1 + row, 1, 1, [255, 255, 255]);
        }
      }
    }
  }

  return { fill, write, toJpeg: () => encodeJpeg(squares) };
}

const twoBytes = (value: number) => [value >> 8, value & 0xff];
const segment = (marker: number, bytes: number[]) => [0xff, marker, ...twoBytes(bytes.length + 2), ...bytes];
const huffmanTable = (id: number, codeLength: number, symbols: number[]) =>
  segment(0xc4, [id, ...Array.from({ length: 16 }, (_, index) => (index + 1 === codeLength ? symbols.length : 0)), ...symbols]);

const HEAD = [
  [0xff, 0xd8],
  // With a quantiser of 8, a square's mean value is its own level.
  segment(0xdb, [0, ...Array(64).fill(8)]),
  segment(0xc0, [8, ...twoBytes(ROWS * 8), ...twoBytes(COLUMNS * 8), 3, 1, 0x11, 0, 2, 0x11, 0, 3, 0x11, 0]),
  // The size of a difference is written in four bits; the only other code is the one bit that ends a square.
  huffmanTable(0x00, 4, [0, 1, 2, 3, 4, 5, 6, 7, 8, 9]),
  huffmanTable(0x10, 1, [0]),
  segment(0xda, [3, 1, 0, 2, 0, 3, 0, 0, 63, 0]),
].flat();

function levelsOf([red, green, blue]: Colour) {
  const luma = 0.299 * red + 0.587 * green + 0.114 * blue;
  return [luma - 128, 0.564 * (blue - luma), 0.713 * (red - luma)].map(Math.round);
}

function encodeJpeg(squares: Colour[]) {
  const bytes = [...HEAD];
  let pending = 1;

  // `pending` is a 1 followed by the bits that fill no byte yet.
  function writeBits(value: number, count: number) {
    for (let bit = count - 1; bit >= 0; bit--) {
      pending = (pending << 1) | ((value >> bit) & 1);
      if (pending < 0x100) continue;
      bytes.push(pending & 0xff);
      if (pending === 0x1ff) bytes.push(0);
      pending = 1;
    }
  }

  let previous = [0, 0, 0];
  for (const square of squares) {
    const levels = levelsOf(square);
    for (const [channel, level] of levels.entries()) {
      const difference = level - previous[channel];
      const size = 32 - Math.clz32(Math.abs(difference));
      writeBits(size, 4);
      writeBits(difference < 0 ? difference - 1 : difference, size);
      writeBits(0, 1);
    }
    previous = levels;
  }
  while (pending > 1) writeBits(1, 1);
  return Buffer.from([...bytes, 0xff, 0xd9]);
}
