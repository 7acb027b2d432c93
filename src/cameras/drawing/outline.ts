import type { CameraViewSize } from "../picture/LiveDrawingViews";

export type Point = { x: number; y: number };
type Segment = [Point, Point];

export const MOST_OUTLINE_POINTS = 6;
const DOT_RADIUS = 5;

/** Positive on one side of the segment's line, negative on the other. */
const sideOf = ([from, to]: Segment, { x, y }: Point) => Math.sign((to.x - from.x) * (y - from.y) - (to.y - from.y) * (x - from.x));

/** Segments that only touch, or that lie on one line, do not cross. */
export function segmentsCross(a: Segment, b: Segment): boolean {
  return sideOf(a, b[0]) * sideOf(a, b[1]) < 0 && sideOf(b, a[0]) * sideOf(b, a[1]) < 0;
}

/** The edge that closes the outline is not among those tested. */
export function crossesOutline(segment: Segment, points: Point[]): boolean {
  return points.slice(1).some((point, index) => segmentsCross([points[index], point], segment));
}

/** Whether the outline would cross itself with (x, y) as its next and last point. */
export function polygonClosingSegmentCrosses(x: number, y: number, points: Point[]): boolean {
  if (points.length < 3) return false;
  return crossesOutline([points[points.length - 1], { x, y }], points) || crossesOutline([{ x, y }, points[0]], points);
}

export function acceptsPoint(points: Point[], { x, y }: Point): boolean {
  return points.length < MOST_OUTLINE_POINTS && !polygonClosingSegmentCrosses(x, y, points);
}

export function drawDot(context: CanvasRenderingContext2D, { x, y }: Point) {
  context.fillStyle = "red";
  context.beginPath();
  context.arc(x, y, DOT_RADIUS, 0, 2 * Math.PI);
  context.fill();
}

/** The points are fractions of the picture's width and height. */
export function drawOutline(context: CanvasRenderingContext2D, { width, height }: CameraViewSize, points: Point[], isClosed = true) {
  const pixels = points.map(({ x, y }) => ({ x: x * width, y: y * height }));
  for (const pixel of pixels) drawDot(context, pixel);

  context.strokeStyle = "yellow";
  context.lineWidth = 2;
  context.beginPath();
  for (const { x, y } of pixels) context.lineTo(x, y);
  if (isClosed) context.closePath();
  context.stroke();
}
