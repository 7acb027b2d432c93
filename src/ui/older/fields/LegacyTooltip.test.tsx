/*
 * Checks placement as plain arithmetic first, then drives the rendered tooltip with mouse and
 * touch events. Those tests run on a controlled clock, because closing depends on timers and the
 * bubble stays mounted while it fades. So they tell "closing" (the visible class is gone) from
 * "gone" (no element with the tooltip role).
 */
import { fireEvent, screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { setFlags, withFlags } from "~test/flags";
import { controlTime, passTime, renderInApp } from "~test/render";
import { LegacyTooltip } from "./LegacyTooltip";
import { placeBubble } from "./placeBubble";

const tooltip = (
  <LegacyTooltip content="Help">
    <span>Anchor</span>
  </LegacyTooltip>
);

// The anchor is 20 by 20 in a 300 by 300 window, and "top" is preferred. In the second row, above
// would mean 30 - 40 = -10, so the left side wins with top 30 + 10 - 20 = 20 and left 100 - 60 =
// 40.
it.each([
  { where: "above", top: 100, left: 100, height: 40, placed: { top: 60, left: 80 } },
  { where: "left, near the top edge", top: 30, left: 100, height: 40, placed: { top: 20, left: 40 } },
  { where: "right, in the corner", top: 30, left: 10, height: 40, placed: { top: 20, left: 30 } },
  { where: "below, at the top edge", top: 0, left: 100, height: 40, placed: { top: 20, left: 80 } },
  { where: "above, when it fits nowhere", top: 100, left: 100, height: 400, placed: { top: -300, left: 80 } },
])("places the bubble $where", ({ top, left, height, placed }) => {
  expect(placeBubble("top", { top, left, width: 20, height: 20 }, { width: 60, height }, { width: 300, height: 300 })).toEqual(placed);
});

it("stays while the pointer is on the bubble, and goes after it", async () => {
  controlTime();
  const { user } = renderInApp(tooltip);
  await user.hover(screen.getByText("Anchor"));
  await user.hover(screen.getByText("Help"));
  await passTime(2000);
  expect(screen.getByRole("tooltip")).toHaveClass("tooltip--primary", "tooltip--visible");
  // The 150 ms leave delay ended long ago, so what remains to wait for is the fade.
  await user.unhover(screen.getByText("Help"));
  await passTime(300);
  expect(screen.queryByRole("tooltip")).toBeNull();
});

/** As a browser reports it. */
function tap(element: Element) {
  fireEvent.pointerOver(element, { pointerType: "touch" });
  // This is the event that opens or closes. The pointer events around it are ignored for their
  // touch type, and the anchor has no handler for the mouse event or the click.
  fireEvent.touchStart(element);
  fireEvent.pointerOut(element, { pointerType: "touch" });
  fireEvent.touchEnd(element);
  fireEvent.mouseOver(element);
  fireEvent.click(element);
}

it("a tap on a phone opens it for a second, and a second tap closes it", async () => {
  controlTime();
  renderInApp(tooltip, { phone: true });
  tap(screen.getByText("Anchor"));
  await passTime(900);
  expect(screen.getByRole("tooltip")).toHaveClass("tooltip--visible");
  // 900 + 200 ms passes the limit of 1000 and starts the fade; the next step lets the fade end and
  // the bubble unmount.
  await passTime(200);
  await passTime(400);
  expect(screen.queryByRole("tooltip")).toBeNull();

  tap(screen.getByText("Anchor"));
  expect(screen.getByRole("tooltip")).toHaveClass("tooltip--visible");
  tap(screen.getByText("Anchor"));
  // Checks the class, since the element itself is still there while it fades.
  expect(screen.getByRole("tooltip")).not.toHaveClass("tooltip--visible");
});

it("gives way to the newer tooltip under its flag", async () => {
  setFlags({ newTooltips: true });
  const { user } = renderInApp(withFlags(tooltip));
  await user.hover(await screen.findByText("Anchor"));
  // Both tooltips have the same role, so the missing class tells them apart.
  expect(await screen.findByRole("tooltip")).not.toHaveClass("tooltip");
});
