/*
 * Drives both scroll loaders with faked sizes and positions. The first test checks how near the
 * end counts and which elements are heeded; the second checks the look-ahead and that a failed
 * load leaves the way free for another.
 */
import { act, fireEvent, screen } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { renderInApp } from "~test/render";
import { InfiniteScroll } from "./InfiniteScroll";
import { ScrollLoader } from "./ScrollLoader";

/** Scrolls an element to `shortBy` pixels before its end. */
function scroll(testId: string, shortBy: number) {
  const area = screen.getByTestId(testId);
  // Leaves a scroll range of 500: 0.6 short gives 499.4 + 1, which reaches it, while 2 short gives
  // 499, which does not.
  vi.spyOn(area, "scrollHeight", "get").mockReturnValue(area.clientHeight + 500);
  fireEvent.scroll(area, { target: { scrollTop: 500 - shortBy } });
}

it.each([
  { area: "parent", shortBy: 0.6, loads: 1 },
  { area: "parent", shortBy: 2, loads: 0 },
  { area: "page", shortBy: 0, loads: 0 },
])("InfiniteScroll loads $loads times when the $area stops $shortBy px short", ({ area, shortBy, loads }) => {
  // Never settles, so the second scroll meets a running load and the progress bar stays to be
  // counted.
  const load = vi.fn(() => new Promise(() => {}));
  renderInApp(
    <div data-testid="page">
      <div data-testid="parent">
        <InfiniteScroll onScrollEnd={load} />
      </div>
    </div>,
  );
  scroll(area, shortBy);
  scroll(area, shortBy);
  expect(load).toHaveBeenCalledTimes(loads);
  expect(screen.queryAllByTestId("progress")).toHaveLength(loads);
});

it("ScrollLoader loads near the window's bottom, and again after a failure", async () => {
  const load = vi.fn(() => Promise.reject(new Error("offline")));
  renderInApp(<ScrollLoader onScrollTo={load} whileLoading="Loading" />);
  function scrollMarkerTo(pixelsBelowWindow: number) {
    vi.spyOn(Element.prototype, "getBoundingClientRect").mockReturnValue(new DOMRect(0, innerHeight + pixelsBelowWindow));
    fireEvent.scroll(document);
  }

  scrollMarkerTo(21);
  expect(load).not.toHaveBeenCalled();
  for (const attempt of [1, 2]) {
    scrollMarkerTo(20);
    expect(screen.getByText("Loading")).toBeVisible();
    // Lets the rejection settle, which ends the loading state and brings the marker back for the
    // next attempt.
    await act(async () => {});
    expect(screen.queryByText("Loading")).toBeNull();
    expect(load).toHaveBeenCalledTimes(attempt);
  }
});
