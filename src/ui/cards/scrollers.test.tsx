/*
 * Tests `CardBox` and `SideScrollBox` together with the `useSideScroll` hook beneath them.
 * `drawScroller` puts fixed widths on the rendered elements, and a scroll event then makes the
 * hook measure again, so the arrows and positions can be worked out by hand.
 */
import { fireEvent, render, screen } from "@testing-library/react";
import type { ReactElement } from "react";
import { describe, expect, it } from "vitest";
import { controlTime, passTime } from "~test/render";
import { CardBox } from "./CardBox";
import { SideScrollBox } from "./SideScrollBox";

/**
 * The name is also the key, by which `SideScrollBox` tells whether its items have changed.
 */
const items = (...names: string[]) => names.map((name) => <p key={name}>{name}</p>);

/** Gives the box a width of 400 px; the test's document has no layout of its own. */
function drawScroller(scroller: ReactElement, contentWidth: number) {
  const { rerender } = render(scroller);
  // Relies on an item named "first" that is a direct child of the row, and on the row being a
  // direct child of the measured box.
  const row = screen.getByText("first").parentElement as HTMLElement;
  Object.defineProperty(row.parentElement, "offsetWidth", { value: 400 });
  Object.defineProperty(row, "scrollWidth", { value: contentWidth });
  // Jumps at once in place of a smooth scroll, and fires no scroll event.
  Object.defineProperty(row, "scrollTo", { value: ({ left }: { left: number }) => Object.assign(row, { scrollLeft: left }) });
  return { row, rerender, scrollByHand: (scrollLeft: number) => fireEvent.scroll(row, { target: { scrollLeft } }) };
}

/**
 * A query by role leaves out arrows with `visibility: hidden`, so just the shown ones are listed,
 * left before right.
 */
const shownArrows = () => screen.queryAllByRole("button").map((button) => button.getAttribute("aria-label")?.replace("Scroll ", ""));

// With 1000 px of content in a box of 400 the row can move 600. At 599.5 the right edge is at
// 999.5, which rounds up to 1000, so the right arrow goes. At 1 `CardBox` still counts as at its
// start, as its slack is 1, while `SideScrollBox` has none.
describe("side scrollers", () => {
  it.each([
    { Scroller: SideScrollBox, contentWidth: 400, position: 0, arrows: [] },
    { Scroller: SideScrollBox, contentWidth: 1000, position: 0, arrows: ["right"] },
    { Scroller: SideScrollBox, contentWidth: 1000, position: 1, arrows: ["left", "right"] },
    { Scroller: SideScrollBox, contentWidth: 1000, position: 599.5, arrows: ["left"] },
    { Scroller: CardBox, contentWidth: 1000, position: 1, arrows: ["right"] },
    { Scroller: CardBox, contentWidth: 1000, position: 2, arrows: ["left", "right"] },
  ])("$Scroller.name at $position of $contentWidth px shows $arrows", ({ Scroller, contentWidth, position, arrows }) => {
    drawScroller(<Scroller>{items("first")}</Scroller>, contentWidth).scrollByHand(position);
    expect(shownArrows()).toEqual(arrows);
  });

  it("steps by half a window, stops at the end, and rewinds on a resize", () => {
    const step = window.innerWidth / 2;
    // The row can move `step + 100`. In a window of 1024 px that is 612: from 10 the clicks lead
    // to 522, then to 612 instead of 1034, and back to 100.
    const { row, scrollByHand } = drawScroller(<CardBox>{items("first")}</CardBox>, 400 + step + 100);
    scrollByHand(10);
    fireEvent.click(screen.getByLabelText("Scroll right"));
    expect(row.scrollLeft).toBe(step + 10);
    fireEvent.click(screen.getByLabelText("Scroll right"));
    expect(row.scrollLeft).toBe(step + 100);
    fireEvent.click(screen.getByLabelText("Scroll left"));
    expect(row.scrollLeft).toBe(100);
    fireEvent(window, new Event("resize"));
    expect(row.scrollLeft).toBe(0);
  });

  it("rewinds for other items, not for the same ones drawn again", async () => {
    // Must come before the render, whose effect starts the timer for the second rewind.
    controlTime();
    const { row, rerender, scrollByHand } = drawScroller(<SideScrollBox>{items("first")}</SideScrollBox>, 1000);
    // Lets that second rewind go by, or it would undo the scroll to 200 below.
    await passTime(1000);
    scrollByHand(200);
    rerender(<SideScrollBox>{items("first")}</SideScrollBox>);
    await passTime(1000);
    expect(row.scrollLeft).toBe(200);
    rerender(<SideScrollBox>{items("first", "second")}</SideScrollBox>);
    // No time has passed since the new item came, so this is the immediate rewind and not the
    // delayed one.
    expect(row.scrollLeft).toBe(0);
  });
});
