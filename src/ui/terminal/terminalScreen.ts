export type TerminalScreen = {
  write(output: string | Uint8Array): void;
  /** The data of each pressed key. */
  onKey(listener: (data: string) => void): void;
  /** Typed and pasted text, and binary input. */
  onInput(listener: (input: string | Uint8Array<ArrayBuffer>) => void): void;
};

/** The far side needs the Tab key. */
export const WAY_OUT = "Shift+Tab leaves the terminal.";

type Size = { width: number; height: number };

const PADDING = 24;
const SCROLL_BAR_WIDTH = 14;
const MOST_COLUMNS = 80;
const LEAST_ROWS = 24;

/** Nothing while the box or the cells have no size. */
export function terminalSize(box: Size, cell: Size) {
  if (!box.width || !cell.width || !cell.height) return undefined;
  return {
    columns: Math.min(MOST_COLUMNS, Math.floor((box.width - PADDING - SCROLL_BAR_WIDTH) / cell.width)),
    rows: Math.max(LEAST_ROWS, Math.floor((box.height - PADDING) / cell.height)),
  };
}
