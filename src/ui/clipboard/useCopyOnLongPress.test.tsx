/*
 * Drives the hook through a small button under a controlled clock, from the first touch until the
 * notice has gone. Each case says how many clipboard writes to expect and what the button reads
 * shortly after the finger lifts.
 */
import { fireEvent, screen } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { controlTime, passTime, renderInApp } from "~test/render";
import { useCopyOnLongPress } from "./useCopyOnLongPress";

function Address() {
  const copy = useCopyOnLongPress({ value: "10.0.0.7" });
  return (
    <button type="button" onTouchStart={copy.handleTouchStart} onTouchEnd={copy.handleTouchEnd}>
      {copy.showCopied ? "Copied!" : "Copy"}
    </button>
  );
}

// The held times lie around the hook's limit of 800 ms, which counts as a long press itself
// because the comparison is "at least".
it.each([
  { name: "a long press", phone: true, heldMs: 800, isRefused: false, writes: 1, text: "Copied!" },
  { name: "a short press", phone: true, heldMs: 500, isRefused: false, writes: 0, text: "Copy" },
  { name: "a finger that scrolls", phone: true, heldMs: 800, isScroll: true, isRefused: false, writes: 0, text: "Copy" },
  { name: "a long press on a wide screen", phone: false, heldMs: 800, isRefused: false, writes: 0, text: "Copy" },
  { name: "a refused copy", phone: true, heldMs: 800, isRefused: true, writes: 1, text: "Copy" },
])("after $name it reads $text", async ({ phone, heldMs, isScroll, isRefused, writes, text }) => {
  controlTime();
  renderInApp(<Address />, { phone });
  const write = vi.spyOn(navigator.clipboard, "writeText").mockImplementation(() => (isRefused ? Promise.reject() : Promise.resolve()));
  const button = screen.getByRole("button");

  fireEvent.touchStart(button);
  // The scroll sets the start of the press to NaN, and no comparison with NaN is true, however
  // long the finger stays.
  if (isScroll) fireEvent.scroll(document);
  await passTime(heldMs);
  // Safari refuses what a timer copies.
  expect(write).not.toHaveBeenCalled();
  fireEvent.touchEnd(button);
  await passTime(400);
  // With no writes expected, the array is empty, so this one assertion also proves that nothing
  // was copied.
  expect(write.mock.calls).toEqual(Array(writes).fill(["10.0.0.7"]));
  expect(button.textContent).toBe(text);

  // Together with the 400 ms above this makes 1000 ms, the lifetime of the notice.
  await passTime(600);
  expect(button.textContent).toBe("Copy");
});
