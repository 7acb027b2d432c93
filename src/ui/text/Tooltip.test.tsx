/*
 * Plays taps and scrolls on a controlled clock and checks when the tooltip opens and closes, for a
 * plain text and for a button.
 */
import { fireEvent, screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { controlTime, passTime, renderInApp } from "~test/render";
import { Tooltip } from "./Tooltip";

function touch(element: Element, { isTap }: { isTap: boolean }) {
  fireEvent.pointerDown(element, { pointerType: "touch" });
  fireEvent.touchStart(element);
  fireEvent.touchEnd(element);
  // A scroll ends with the touch; only a tap is followed by mouse events and a click.
  if (!isTap) return;
  fireEvent.mouseOver(element);
  fireEvent.click(element);
}

it.each([
  { kind: "an explanation", anchor: <span>Anchor</span>, isShownLater: true },
  { kind: "a button's name", anchor: <button type="button">Anchor</button>, isShownLater: false },
])("a tap, and no scroll, opens $kind, and a touch elsewhere closes it", async ({ anchor, isShownLater }) => {
  controlTime();
  renderInApp(
    <>
      <Tooltip describeChild title="Help">
        {anchor}
      </Tooltip>
      <p>Elsewhere</p>
    </>,
  );
  touch(screen.getByText("Anchor"), { isTap: false });
  await passTime(500);
  expect(screen.queryByRole("tooltip")).toBeNull();

  touch(screen.getByText("Anchor"), { isTap: true });
  await passTime(500);
  expect(screen.getByRole("tooltip")).toHaveTextContent("Help");
  // Well past the 1500 ms after which a button's name closes; an explanation has no such timer and
  // stays.
  await passTime(60_000);
  await passTime(500);
  expect(screen.queryAllByRole("tooltip")).toHaveLength(isShownLater ? 1 : 0);
  // The `pointerdown` outside the anchor is what closes the explanation; no click is needed.
  touch(screen.getByText("Elsewhere"), { isTap: false });
  await passTime(500);
  expect(screen.queryByRole("tooltip")).toBeNull();
});
