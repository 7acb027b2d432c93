import { type ReactNode, type Ref, useEffect, useEffectEvent, useLayoutEffect, useState } from "react";
import type { CameraViewSize } from "../picture/LiveDrawingViews";
import type { Point } from "./outline";
import { clamp, fractionAt, type StrokeHandlers, useStrokes } from "./useStrokes";

export type Draw = (context: CanvasRenderingContext2D, size: CameraViewSize) => void;

export type Drawing = StrokeHandlers & {
  /** Draws everything, on an empty canvas. */
  draw: Draw;
  /** A click or a tap, as fractions of the picture's width and height. */
  onPick?(point: Point): void;
};

type Props = Drawing & { children(canvasRef: Ref<HTMLCanvasElement>): ReactNode };

/** Keeps a picture view's canvas drawn, and listens on it. It stands below whatever sizes the view, since a new size wipes a canvas. */
export function DrawingLayer({ draw, onPick, children, ...strokeHandlers }: Props) {
  const [canvas, canvasRef] = useState<HTMLCanvasElement | null>(null);
  useStrokes(canvas, strokeHandlers);

  useLayoutEffect(() => {
    if (!canvas) return;
    canvas.style.cursor = onPick || strokeHandlers.onStroke ? "crosshair" : "";
    const { width, height } = canvas;
    const context = canvas.getContext("2d");
    if (!context) return;
    context.clearRect(0, 0, width, height);
    draw(context, { width, height });
  });

  const pick = useEffectEvent(({ x, y }: Point) => onPick?.({ x: clamp(x, 0, 1), y: clamp(y, 0, 1) }));
  useEffect(() => {
    if (!canvas) return;
    const listener = (event: MouseEvent) => pick(fractionAt(canvas, event));
    canvas.addEventListener("click", listener);
    return () => canvas.removeEventListener("click", listener);
  }, [canvas]);

  return children(canvasRef);
}
