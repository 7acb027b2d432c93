/*
 * Checks the arithmetic behind the drawing tools without a browser canvas: outlines, areas,
 * crossing lines, mask rectangles and painted grids. The tables write points as short strings,
 * which one helper turns into objects.
 */
import { expect, it } from "vitest";
import { draggedRectangle } from "../masks/videoMasks";
import { paintedGrid } from "../zones/activity/activityGrid";
import { intrusionAreaFault } from "../zones/editors/zoneEdits";
import { drawCrossingLine, lineDirectionMarker } from "../zones/zoneDrawing";
import { acceptsPoint } from "./outline";

/** "0,0 10,0" */
const points = (text: string) => text.split(" ").map((pair) => ({ x: Number(pair.split(",")[0]), y: Number(pair.split(",")[1]) }));

// In the third row the edge from (10,10) to (5,-5) cuts the first edge near x = 6.7, so the point
// is refused. The fourth row takes the same point, since two points have no edge to cross. The
// last row already holds six points, the limit.
it.each([
  ["0,0 10,0 10,10", "0,10", true],
  ["0,0 10,0 10,10", "20,5", false],
  ["0,0 10,0 10,10", "5,-5", false],
  ["0,0 10,0", "5,-5", true],
  ["0,0 5,0 10,0 10,5 10,10", "5,10", true],
  ["0,0 5,0 10,0 10,5 10,10 5,10", "0,10", false],
])("the outline %s takes %s: %s", (outline, next, isTaken) => expect(acceptsPoint(points(outline), points(next)[0])).toBe(isTaken));

// In the second row the closing edge from (20,5) to (0,0) cuts the edge at x = 10, at height 2.5.
it.each([
  ["0,0 10,0 10,10", "Zone must have at least 4 points"],
  ["0,0 10,0 10,10 20,5", "End point can not cross lines to get to start point"],
  ["0,0 10,0 10,10 0,10", undefined],
])("judges the area %s", (outline, fault) => expect(intrusionAreaFault(points(outline))).toBe(fault));

// The marker is 50 long and stands square on the middle of the line: for the end (160, 20) the
// middle is (130, 60), and the marker runs from (110, 45) to (150, 75). The last value tells the
// quadrant; a line straight down counts as "3".
it.each([
  { endX: 160, endY: 20, marker: [110, 45, 150, 75, "1"] },
  { endX: 40, endY: 20, marker: [50, 75, 90, 45, "2"] },
  { endX: 40, endY: 180, marker: [50, 125, 90, 155, "3"] },
  { endX: 160, endY: 180, marker: [110, 155, 150, 125, "4"] },
  { endX: 100, endY: 200, marker: [75, 150, 125, 150, "3"] },
])("marks a line from (100, 100) to ($endX, $endY)", ({ marker, ...end }) => {
  expect(lineDirectionMarker({ startX: 100, startY: 100, ...end }, 50)).toEqual(marker);
});

// Swapping both the ends and the direction leaves the arrow as it was and only exchanges the
// letters. A line without length gets neither arrow nor labels.
it.each([
  { direction: "aToB", ends: "100,100 100,200", arrows: ["125,150>75,150"], labels: ["A,135,160", "B,65,140"] },
  { direction: "bToA", ends: "100,200 100,100", arrows: ["125,150>75,150"], labels: ["A,65,160", "B,135,140"] },
  { direction: "either", ends: "100,100 100,200", arrows: ["125,150>75,150", "75,150>125,150"], labels: ["A,135,160", "B,65,140"] },
  { direction: "aToB", ends: "100,100 100,100", arrows: [], labels: [] },
])("points the line $ends $direction", ({ direction, ends, arrows, labels }) => {
  const drawn = { segments: [] as string[], labels: [] as string[] };
  let from = "";
  const context = {
    beginPath() {},
    stroke() {},
    moveTo(x: number, y: number) {
      from = `${x},${y}`;
    },
    // The start is not moved on here, so a segment is recorded rightly only if it begins with its
    // own moveTo.
    lineTo: (x: number, y: number) => drawn.segments.push(`${from}>${x},${y}`),
    fillText: (...label: unknown[]) => drawn.labels.push(String(label)),
  };
  const [startPoint, endPoint] = points(ends);
  // On a canvas of this size the stored positions and the drawn pixels have the same numbers, so
  // the table can be read directly.
  drawCrossingLine(context as never, { width: 10_000, height: 10_000 }, { startPoint, endPoint, direction });
  // Keeps the level strokes at half height, which are the arrows' shafts, and drops the line
  // itself.
  expect(drawn.segments.filter((segment) => /^\d+,150>\d+,150$/.test(segment))).toEqual(arrows);
  expect(drawn.labels).toEqual(labels);
});

// Results are in a picture of 640 by 480. On 320 pixels, 12.5 doubles to 25 and snaps to 20, and
// 50.5 doubles to 101 and snaps to 100, hence a width of 80. Dragging backwards gives the same
// rectangle, and a drag beyond the edge is cut there.
it.each([
  { width: 320, drag: "12,12 50,40", rectangle: [20, 20, 80, 60] },
  { width: 320, drag: "50,40 12,12", rectangle: [20, 20, 80, 60] },
  { width: 320, drag: "300,230 900,900", rectangle: [600, 460, 40, 20] },
  { width: 320, drag: "20,20 -50,-50", rectangle: [0, 0, 40, 40] },
  { width: 380, drag: "0,0 36,36", rectangle: [0, 0, 59, 59] },
])("snaps the drag $drag on $width pixels", ({ width, drag, rectangle }) => {
  const canvas = { width, height: width * 0.75 };
  // The half puts each position in the middle of its pixel.
  const [start, end] = points(drag).map(({ x, y }) => ({ x: (x + 0.5) / canvas.width, y: (y + 0.5) / canvas.height }));
  expect(Object.values(draggedRectangle(start, end, canvas))).toEqual(rectangle);
});

it("paints the cells that a quick stroke has jumped over, and none beyond the grid", () => {
  const grid = [
    [0, 0, 0, 0],
    [1, 1, 1, 1],
  ];
  // The stroke runs from column 0 to column 6 of 4. The cell it came from keeps its 0, the rest of
  // the row is painted, and the other row stays the same.
  const painted = paintedGrid(grid, { previous: { x: 0.1, y: 0.2 }, current: { x: 1.6, y: 0.2 } }, 5);
  expect(painted).toEqual([[0, 5, 5, 5], grid[1]]);
});
