/*
 * Converts between the camera's four mask slots, a plain list of rectangles, and pixels on a
 * canvas of some size. Reading drops empty slots and writing fills them up again. A drag is
 * snapped on the canvas first and then scaled to the reference picture; painting scales the other
 * way.
 */
import type { Point } from "../drawing/outline";
import { clamp } from "../drawing/useStrokes";
import type { CameraViewSize } from "../picture/LiveDrawingViews";

export type MaskRectangle = { X: number; Y: number; width: number; height: number };

export const MASK_SLOTS = ["videoMask1", "videoMask2", "videoMask3", "videoMask4"] as const;

/** The rectangles lie on the `REFERENCE` picture. All four slots carry the same switch. */
export type VideoMaskSettings = Partial<Record<(typeof MASK_SLOTS)[number], { rectangle: MaskRectangle; switch: boolean }>>;

export const REFERENCE = { width: 640, height: 480 };
const GRID = { columns: 64, rows: 48 };
const EMPTY: MaskRectangle = { X: 0, Y: 0, width: 0, height: 0 };

export const hasArea = ({ width, height }: MaskRectangle) => width > 0 && height > 0;

/**
 * Missing slots and missing numbers count as zero and are filtered out. Slots holding a mask,
 * nothing and a mask give a list of two, so writing it back moves the last mask into the second
 * slot.
 */
export const rectanglesOf = (settings: VideoMaskSettings) =>
  MASK_SLOTS.map((slot) => ({ ...EMPTY, ...settings[slot]?.rectangle })).filter(hasArea);

/**
 * Names all four slots each time, so a shorter list empties the rest. Rectangles after the fourth
 * are left out.
 */
export function toVideoMasks(rectangles: MaskRectangle[], isOn: boolean): VideoMaskSettings {
  return Object.fromEntries(MASK_SLOTS.map((slot, index) => [slot, { rectangle: rectangles[index] ?? EMPTY, switch: isOn }]));
}

/**
 * Each number is rounded by itself, so the far edge can shift by a pixel: halving X 25 and width
 * 25 gives 13 and 13, which ends at 26 and not at 25.
 */
export function scaleRectangle({ X, Y, width, height }: MaskRectangle, from: CameraViewSize, to: CameraViewSize): MaskRectangle {
  const across = (pixels: number) => Math.round((pixels * to.width) / from.width);
  const down = (pixels: number) => Math.round((pixels * to.height) / from.height);
  return { X: across(X), Y: down(Y), width: across(width), height: down(height) };
}

/** One axis of a drag, from fractions to pixels on the grid. */
function snappedSpan(start: number, end: number, pixels: number, cells: number) {
  // A canvas narrower than its number of cells would give a step of 0, and snap would divide by
  // it.
  const step = Math.max(1, Math.floor(pixels / cells));
  const snap = (value: number) => Math.round(value / step) * step;
  const [startPixel, endPixel] = [start, end].map((fraction) => Math.floor(fraction * pixels));
  // The length is snapped, not the end. On 640 pixels with a step of 10, a drag from 166 to 324
  // starts at 170, its length of 158 becomes 160, and it ends at 330.
  const edges = [snap(startPixel), snap(startPixel) + snap(endPixel - startPixel)].map((edge) => clamp(edge, 0, pixels));
  return { from: Math.min(...edges), length: Math.abs(edges[1] - edges[0]) };
}

/** The rectangle on the reference picture that a drag over a canvas of this size gives. It ends at the picture's edges. */
export function draggedRectangle(start: Point, end: Point, canvas: CameraViewSize): MaskRectangle {
  const across = snappedSpan(start.x, end.x, canvas.width, GRID.columns);
  const down = snappedSpan(start.y, end.y, canvas.height, GRID.rows);
  const { X, Y, width, height } = scaleRectangle(
    { X: across.from, Y: down.from, width: across.length, height: down.length },
    canvas,
    REFERENCE,
  );
  // Corner and size may both have been rounded up.
  return { X, Y, width: Math.min(width, REFERENCE.width - X), height: Math.min(height, REFERENCE.height - Y) };
}

export function drawMasks(context: CanvasRenderingContext2D, canvas: CameraViewSize, rectangles: MaskRectangle[]) {
  context.fillStyle = "rgba(35,35,255, 0.8)";
  for (const rectangle of rectangles) {
    const { X, Y, width, height } = scaleRectangle(rectangle, REFERENCE, canvas);
    context.fillRect(X, Y, width, height);
  }
}
