import { useEffect, useEffectEvent } from "react";
import { yieldToScroll } from "~/ui/touch/yieldToScroll";
import type { Point } from "./outline";

/** A drag by mouse, pen or finger. Positions are fractions of the element's size, below 0 or above 1 beside it. */
export type Stroke = { start: Point; previous: Point; current: Point };

export type StrokeHandlers = {
  /** Hears the press and every move. */
  onStroke?(stroke: Stroke): void;
  onStrokeEnd?(): void;
  /** The stroke goes on beside the element. */
  isCaptured?: boolean;
  /** The page goes on scrolling up and down over the element: a finger's stroke begins sideways. */
  isScrolledOver?: boolean;
};

export function fractionAt(element: Element, { clientX, clientY }: MouseEvent): Point {
  const { left, top, width, height } = element.getBoundingClientRect();
  return { x: (clientX - left) / width, y: (clientY - top) / height };
}

export const clamp = (value: number, min: number, max: number) => Math.min(max, Math.max(min, value));

export function useStrokes(element: HTMLElement | null, handlers: StrokeHandlers) {
  const { onStroke, onStrokeEnd, isCaptured = false, isScrolledOver = false } = handlers;
  const report = useEffectEvent((stroke: Stroke) => onStroke?.(stroke));
  const reportEnd = useEffectEvent(() => onStrokeEnd?.());
  const isListening = Boolean(onStroke);

  useEffect(() => {
    if (!element || !isListening) return;
    let pressed: { pointerId: number; start: Point; previous: Point } | undefined;

    const move = (event: PointerEvent) => {
      if (pressed?.pointerId !== event.pointerId) return;
      const current = fractionAt(element, event);
      report({ start: pressed.start, previous: pressed.previous, current });
      pressed.previous = current;
    };
    const press = (event: PointerEvent) => {
      if (pressed || event.button !== 0 || event.defaultPrevented) return;
      if (isCaptured) element.setPointerCapture(event.pointerId);
      const start = fractionAt(element, event);
      pressed = { pointerId: event.pointerId, start, previous: start };
      move(event);
    };
    const end = (event: PointerEvent) => {
      if (pressed?.pointerId !== event.pointerId) return;
      // A quick mouse is gone before its last move over the element has been told.
      if (event.type === "pointerleave") move(event);
      pressed = undefined;
      reportEnd();
    };

    const listeners = Object.entries({ pointerdown: press, pointermove: move, pointerup: end, pointerleave: end, pointercancel: end });
    for (const [type, listener] of listeners) element.addEventListener(type, listener as EventListener);
    element.style.touchAction = "none";
    const stopYielding = isScrolledOver ? yieldToScroll(element) : undefined;
    return () => {
      stopYielding?.();
      for (const [type, listener] of listeners) element.removeEventListener(type, listener as EventListener);
      element.style.touchAction = "";
    };
  }, [element, isListening, isCaptured, isScrolledOver]);
}
