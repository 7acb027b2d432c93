import { fireEvent, screen, waitFor } from "@testing-library/react";
import { expect, vi } from "vitest";

/** Shares of the element's width and height. */
type Place = [x: number, y: number];

function pointerAt(element: Element, [x, y]: Place) {
  vi.spyOn(element, "getBoundingClientRect").mockReturnValue(new DOMRect(20, 40, 1000, 750));
  return { clientX: 20 + x * 1000, clientY: 40 + y * 750, pointerId: 1, button: 0 };
}

/** The canvas over a live or still picture, once the page listens on it. */
export const findDrawingCanvas = () =>
  waitFor(() => {
    const canvas = screen.queryByTestId("canvas") ?? (document.getElementById("snapshot-canvas") as HTMLElement);
    expect(canvas?.style.cursor).toBe("crosshair");
    return canvas;
  });

export function clickAt(element: Element, ...places: Place[]) {
  for (const place of places) fireEvent.click(element, pointerAt(element, place));
}

export function dragOver(element: Element, from: Place, to = from) {
  fireEvent.pointerDown(element, pointerAt(element, from));
  fireEvent.pointerMove(element, pointerAt(element, to));
  fireEvent.pointerUp(element, pointerAt(element, to));
}
