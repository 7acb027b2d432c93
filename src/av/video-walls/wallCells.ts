import type { CastlineVideoWall } from "../controller/castlineRecords";

/** Above 0 a receiver's `group_rx`; 0 or null a display that is off; "" a new position that has no receiver yet. */
export type WallCell = number | null | "" | undefined;

/** Row by row. */
export type WallCells = WallCell[][];

export const DEFAULT_SIDE = 2;
const LONGEST_SIDE = 8;
const QUARTER_SIDE = 4;

export type CellsAction =
  | { type: "init"; cells: WallCell[]; rows?: number; columns?: number }
  | { type: "row" | "column"; count: number }
  | { type: "update"; row: number; column: number; value: WallCell };

const times = <Item>(length: number, make: (index: number) => Item) => Array.from({ length }, (_, index) => make(index));

const newPositions = (count: number) => times<WallCell>(count, () => "");

/** A positive `count` adds rows or columns at the end, a negative one drops them. */
export function videoWallCellsReducer(cells: WallCells, action: CellsAction): WallCells {
  switch (action.type) {
    case "init": {
      const columns = action.columns || DEFAULT_SIDE;
      return times(action.rows || DEFAULT_SIDE, (row) => times(columns, (column) => action.cells[row * columns + column]));
    }
    case "row": {
      const width = cells.at(0)?.length ?? 0;
      if (action.count < 0) return cells.slice(0, action.count);
      return width > 0 ? [...cells, ...times(action.count, () => newPositions(width))] : cells;
    }
    case "column":
      return cells.map((row) => (action.count < 0 ? row.slice(0, action.count) : [...row, ...newPositions(action.count)]));
    case "update":
      return cells.with(action.row, cells[action.row].with(action.column, action.value));
  }
}

export function initialCells(wall?: CastlineVideoWall): WallCells {
  if (!wall) return times(DEFAULT_SIDE, () => newPositions(DEFAULT_SIDE));
  const { height: rows, width: columns } = wall.settings;
  return videoWallCellsReducer([], { type: "init", cells: wall.associations.group_rx ?? [], rows, columns });
}

export const isWallSide = (value: unknown): value is number =>
  Number.isInteger(value) && Number(value) >= 1 && Number(value) <= LONGEST_SIDE;

/** "a1" is the top left display; both count from 0. */
export const positionLabel = (row: number, column: number) => `${(10 + row).toString(36)}${column + 1}`;

export const receiversIn = (cells: WallCell[]) => cells.filter((cell): cell is number => Boolean(cell));

const QUARTERS = [
  { name: "Top Left", isBottom: false, isRight: false },
  { name: "Top Right", isBottom: false, isRight: true },
  { name: "Bottom Left", isBottom: true, isRight: false },
  { name: "Bottom Right", isBottom: true, isRight: true },
];

export type Quarter = (typeof QUARTERS)[number];

export const [FIRST_QUARTER] = QUARTERS;

/** A wall of up to 4 x 4 is all in its first quarter. */
export const quartersOf = (cells: WallCells) =>
  QUARTERS.filter(({ isBottom, isRight }) => (!isBottom || cells.length > QUARTER_SIDE) && (!isRight || cells[0].length > QUARTER_SIDE));

/** The numbers of the rows or columns in one half of a side. */
export const halfOf = (side: number, isSecondHalf: boolean) =>
  times(side, (index) => index).filter((index) => index >= QUARTER_SIDE === isSecondHalf);

type SectionAction = { type: "select"; quarter: Quarter } | { type: "resize"; cells: WallCells };

/** The quarter that is shown. One that the wall has lost gives way to the first. */
export function wallSectionReducer(active: Quarter, action: SectionAction): Quarter {
  if (action.type === "select") return action.quarter;
  return quartersOf(action.cells).includes(active) ? active : FIRST_QUARTER;
}
