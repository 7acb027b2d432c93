/*
 * Fills or paints an activity grid by building a new one, so the grid passed in stays unchanged.
 */
import type { Stroke } from "../../drawing/useStrokes";
import type { ActivityGrid } from "../zoneRecords";

export const filledGrid = (grid: ActivityGrid, level: number): ActivityGrid => grid.map((row) => row.map(() => level));

/** Gives the level to every cell that the pointer has passed since its last position. */
export function paintedGrid(grid: ActivityGrid, { previous, current }: Omit<Stroke, "start">, level: number): ActivityGrid {
  const [rows, columns] = [grid.length, grid[0]?.length ?? 0];
  const [across, down] = [(current.x - previous.x) * columns, (current.y - previous.y) * rows];
  // Each step moves at most one cell, so a quick stroke leaves no gaps: from x 0.25 to 0.75 over 8
  // columns takes 4 steps, through columns 3 to 6.
  const steps = Math.ceil(Math.max(Math.abs(across), Math.abs(down), 1));

  const painted = grid.map((row) => [...row]);
  for (let step = 1; step <= steps; step++) {
    const row = Math.floor(previous.y * rows + (down * step) / steps);
    const column = Math.floor(previous.x * columns + (across * step) / steps);
    if (painted[row]?.[column] !== undefined) painted[row][column] = level;
  }
  return painted;
}
