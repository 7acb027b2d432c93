/*
 * Converts between stored zone coordinates, fractions and canvas pixels, and draws areas, crossing
 * lines and the activity grid. Stored points run from 0 to `ZONE_SCALE` on both axes whatever the
 * picture's shape, so drawing needs the current size each time. A crossing line is drawn with a
 * marker across its middle, whose ends are labelled A and B and whose arrows show the watched
 * direction. The functions leave their styles set on the context.
 */
import { drawOutline, type Point } from "../drawing/outline";
import type { CameraViewSize } from "../picture/LiveDrawingViews";
import { type ActivityGrid, type CrossingLine, hasNoLength, ZONE_SCALE, type ZonePoint, zoneColorName } from "./zoneRecords";

type Context = CanvasRenderingContext2D;
type PixelSegment = { startX: number; startY: number; endX: number; endY: number };
type Quadrant = "1" | "2" | "3" | "4";

const MARKER_LENGTH = 50;
const ARROW_HEAD = 10;
const CELL_LINE_WIDTH = 2;

/** From fractions of the picture. */
export const toZonePoint = ({ x, y }: Point): ZonePoint => ({ x: Math.round(x * ZONE_SCALE), y: Math.round(y * ZONE_SCALE) });

/**
 * The inverse of `toZonePoint` only up to its rounding, and in pixels instead of fractions.
 */
export const toPixel = ({ x, y }: ZonePoint, { width, height }: CameraViewSize): Point => ({
  x: (x / ZONE_SCALE) * width,
  y: (y / ZONE_SCALE) * height,
});

export function drawZonePolygon(context: Context, size: CameraViewSize, points: ZonePoint[] = []) {
  const fractions = points.map(({ x, y }) => ({ x: x / ZONE_SCALE, y: y / ZONE_SCALE }));
  drawOutline(context, size, fractions);
}

/** The segment of that length which crosses the line's middle squarely. P1 is its left end. */
export function lineDirectionMarker(
  { startX, startY, endX, endY }: PixelSegment,
  length: number,
): [p1x: number, p1y: number, p2x: number, p2y: number, quadrant: Quadrant] {
  // Canvas y grows downwards, so a smaller `endY` means upwards. Ties are settled too: a vertical
  // line counts as going left, a level one as going down.
  const goesRight = startX < endX;
  const [upwards, downwards]: Quadrant[] = goesRight ? ["1", "4"] : ["2", "3"];
  const quadrant = endY < startY ? upwards : downwards;

  // From 0, 0 to 60, 80 with length 50, the scale is 25 / 100 = 0.25 and the middle 30, 40.
  // Swapping dx and dy turns the reach by a right angle: 20 across and, in quadrant 4, -15 down.
  // The ends are thus 10, 55 and 50, 25, which are 50 apart.
  const [dx, dy] = [Math.abs(endX - startX), Math.abs(endY - startY)];
  const scale = length / 2 / Math.hypot(dx, dy);
  const [middleX, middleY] = [(startX + endX) / 2, (startY + endY) / 2];
  const reachX = dy * scale;
  const reachY = (quadrant === "1" || quadrant === "3" ? dx : -dx) * scale;
  return [middleX - reachX, middleY - reachY, middleX + reachX, middleY + reachY, quadrant];
}

/** Adds the arrow to the context's path. */
export function drawDirectionArrow(context: Context, fromX: number, fromY: number, toX: number, toY: number) {
  // The barbs lie 30 degrees to either side of the shaft and run back from the tip, hence the
  // subtraction. The caller must begin the path and stroke it.
  const angle = Math.atan2(toY - fromY, toX - fromX);
  context.moveTo(fromX, fromY);
  context.lineTo(toX, toY);
  for (const barb of [angle - Math.PI / 6, angle + Math.PI / 6]) {
    context.moveTo(toX, toY);
    context.lineTo(toX - ARROW_HEAD * Math.cos(barb), toY - ARROW_HEAD * Math.sin(barb));
  }
}

/** From the marker's A end to its label; B's label stands the opposite way from its end. */
const A_LABEL_OFFSETS = { 1: [-10, -10], 2: [-10, 10], 3: [10, 10], 4: [-10, -10] };

export function drawCrossingLine(context: Context, size: CameraViewSize, line: CrossingLine) {
  // Also protects `lineDirectionMarker`, which would divide by zero for a line without length.
  if (hasNoLength(line)) return;
  const { x: startX, y: startY } = toPixel(line.startPoint, size);
  const { x: endX, y: endY } = toPixel(line.endPoint, size);
  const [p1x, p1y, p2x, p2y, quadrant] = lineDirectionMarker({ startX, startY, endX, endY }, MARKER_LENGTH);
  // Puts A on the left hand of someone going from start to end, in all four quadrants. A level
  // line drawn to the right has A above it, and the same line drawn to the left has A below.
  const [ax, ay, bx, by] = quadrant === "1" || quadrant === "2" ? [p1x, p1y, p2x, p2y] : [p2x, p2y, p1x, p1y];
  const [offsetX, offsetY] = A_LABEL_OFFSETS[quadrant];

  Object.assign(context, { lineWidth: 2, fillStyle: "red", strokeStyle: "yellow" });
  Object.assign(context, { font: "bold 16px sans-serif", textAlign: "center", textBaseline: "middle" });
  context.beginPath();
  context.moveTo(startX, startY);
  context.lineTo(endX, endY);
  // Any direction other than the two named ones passes both tests and gets an arrowhead at each
  // end.
  if (line.direction !== "bToA") drawDirectionArrow(context, ax, ay, bx, by);
  if (line.direction !== "aToB") drawDirectionArrow(context, bx, by, ax, ay);
  context.stroke();
  // Comes after the stroke, so that the red letters lie on top of the yellow lines.
  context.fillText("A", ax + offsetX, ay + offsetY);
  context.fillText("B", bx - offsetX, by - offsetY);
}

/** Outlines the watched cells, or those of `shownLevels`. The inset keeps neighbours of two levels apart. */
export function drawActivityGrid(context: Context, { width, height }: CameraViewSize, grid: ActivityGrid, shownLevels?: number[]) {
  context.lineWidth = CELL_LINE_WIDTH;
  for (const [row, levels] of grid.entries()) {
    // The width is taken from each row's own number of cells. In a picture 400 wide, a row of 4
    // gives cells of 100, and column 1 is outlined from x 102 to 198.
    const [cellWidth, cellHeight] = [width / levels.length, height / grid.length];
    for (const [column, level] of levels.entries()) {
      const color = zoneColorName(level);
      // Comparing with false matters: without a list the result is undefined and every coloured
      // cell is drawn, while an empty list skips them all.
      if (color === "none" || shownLevels?.includes(level) === false) continue;
      context.strokeStyle = color;
      const inset = CELL_LINE_WIDTH;
      context.strokeRect(column * cellWidth + inset, row * cellHeight + inset, cellWidth - 2 * inset, cellHeight - 2 * inset);
    }
  }
}
