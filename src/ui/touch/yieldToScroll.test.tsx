/*
 * Plays touch gestures on a BaseSlider and checks both what it shows and what it sends. Each case
 * replays the browser's events by hand and in order: pointerdown, touchstart, perhaps a move, the
 * ending event, and a click for a tap. Scrolls, cancelled drags and touches without a click have
 * to leave the value at 30.
 */
import { fireEvent, screen } from "@testing-library/react";
import { useState } from "react";
import { expect, it, vi } from "vitest";
import { renderInApp } from "~test/render";
import { BaseSlider } from "./BaseSlider";

const finger = { pointerId: 7, pointerType: "touch", isPrimary: true, button: 0, buttons: 1 };

/**
 * The value is controlled, so the input shows what onChange last reported, while `send` hears
 * committed values only.
 */
function Volume({ send }: { send: (value: number) => void }) {
  const [value, setValue] = useState(30);
  return (
    <BaseSlider aria-label="Volume" value={value} onChange={(_, next) => setValue(next)} onChangeCommitted={(_, next) => send(next)} />
  );
}

type Way = [dx: number, dy: number];

it.each<{
  gesture: string;
  way: Way;
  end: "pointerup" | "pointercancel";
  isTap?: boolean;
  isSecond?: boolean;
  shown: string;
  sent: number[];
}>([
  { gesture: "scrolled over", way: [10, -40], end: "pointercancel", shown: "30", sent: [] },
  { gesture: "dragged", way: [20, 5], end: "pointerup", shown: "70", sent: [70] },
  { gesture: "dragged until the phone takes the finger", way: [20, 5], end: "pointercancel", shown: "30", sent: [] },
  { gesture: "tapped", way: [0, 0], end: "pointerup", isTap: true, shown: "50", sent: [50] },
  { gesture: "touched to stop the page", way: [0, 0], end: "pointerup", shown: "30", sent: [] },
  { gesture: "touched while another finger scrolls", way: [0, 0], end: "pointerup", isSecond: true, shown: "30", sent: [] },
])("a slider that is $gesture shows $shown and sends $sent", ({ way: [dx, dy], end, isTap, isSecond, shown, sent }) => {
  const send = vi.fn();
  renderInApp(<Volume send={send} />);
  const input = screen.getByRole("slider", { name: "Volume" });
  const slider = input.closest(".MuiSlider-root") as HTMLElement;
  // On a slider 100 wide, a pixel equals one step of the range from 0 to 100: a press at 50 moved
  // by 20 gives 70.
  vi.spyOn(slider, "getBoundingClientRect").mockReturnValue(new DOMRect(0, 0, 100, 4));

  // Without a pointerdown, startTouch stops the touch before MUI's slider hears of it.
  if (!isSecond) fireEvent.pointerDown(slider, { ...finger, clientX: 50, clientY: 2 });
  fireEvent.touchStart(slider, { changedTouches: [{ identifier: 7, clientX: 50, clientY: 2 }] });
  const place = { ...finger, clientX: 50 + dx, clientY: 2 + dy };
  // Both moves exceed 8 pixels, so the larger direction decides: (20, 5) goes to the slider, (10,
  // -40) to the page.
  if (dx) fireEvent.pointerMove(slider, place);
  fireEvent(slider, new PointerEvent(end, { ...place, buttons: 0, bubbles: true }));
  if (isTap) fireEvent.click(slider, place);
  expect(input).toHaveValue(shown);
  expect(send.mock.calls.flat()).toEqual(sent);
});
