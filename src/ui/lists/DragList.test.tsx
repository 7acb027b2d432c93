/*
 * Drives a `DragList` by keyboard and mouse to check the resulting order, Escape inside a dialog,
 * and where scrolling stops. The test DOM has no layout, so each test makes up the rectangles that
 * the drag library measures, telling rows apart by their text. The keyboard tests follow a drag by
 * its spoken announcements.
 */
import Dialog from "@mui/material/Dialog";
import { fireEvent, screen, waitFor } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { controlTime, passTime, renderInApp } from "~test/render";
import { DragHandle } from "./DragHandle";
import { DragList } from "./DragList";

/**
 * Rows are 40 px high and stacked, so "b" reaches from 40 to 80.
 */
function placeRows() {
  vi.spyOn(Element.prototype, "getBoundingClientRect").mockImplementation(function (this: Element) {
    return new DOMRect(0, 40 * ["a", "b", "c"].indexOf(this.textContent), 200, 40);
  });
}

// Dropping "a" on "c" moves the others up when inserting, but leaves "b" in place when swapping.
it.each([
  { mode: "insert", order: ["b", "c", "a"] },
  { mode: "swap", order: ["c", "b", "a"] },
] as const)("moves the first item to the end by keyboard: $mode", async ({ mode, order }) => {
  placeRows();
  const onReorder = vi.fn();
  const { user } = renderInApp(
    <DragList items={["a", "b", "c"]} getId={(item) => item} mode={mode} onReorder={onReorder}>
      {(item) => <DragHandle>{item}</DragHandle>}
    </DragList>,
  );

  await user.tab();
  await user.keyboard(" ");
  // The library listens for the arrow keys only once the drag is under way, so each key waits for
  // the announcement of the one before.
  await screen.findByText("Over position 1 of 3.");
  for (const position of [2, 3]) {
    await user.keyboard("{ArrowDown}");
    await screen.findByText(`Over position ${position} of 3.`);
  }
  await user.keyboard(" ");
  await waitFor(() => expect(onReorder).toHaveBeenCalledExactlyOnceWith(order, { oldIndex: 0, newIndex: 2 }));
});

it("Escape ends a drag, and only the next one closes the dialog around it", async () => {
  placeRows();
  const [onReorder, onClose] = [vi.fn(), vi.fn()];
  const { user } = renderInApp(
    <Dialog open onClose={onClose}>
      <DragList items={["a", "b"]} getId={(item) => item} onReorder={onReorder}>
        {(item) => <DragHandle>{item}</DragHandle>}
      </DragList>
    </Dialog>,
  );
  screen.getByText("a").focus();
  await user.keyboard(" ");
  await screen.findByText(/^Over/);
  await user.keyboard("{Escape}");
  await screen.findByText("Put back at position 1 of 2.");
  // The dialog must not have heard the first Escape. The second finds no drag and gets through to
  // it.
  expect(onClose).not.toHaveBeenCalled();
  await user.keyboard("{Escape}");
  expect(onClose).toHaveBeenCalledOnce();
  expect(onReorder).not.toHaveBeenCalled();
});

it("scrolls the page while the list goes on below, and no further", async () => {
  controlTime();
  renderInApp(
    <div data-testid="page" style={{ overflowY: "auto" }}>
      <DragList items={["a", "b", "c"]} getId={(item) => item} onReorder={() => {}}>
        {(item) => <DragHandle>{item}</DragHandle>}
      </DragList>
    </div>,
  );

  // 100 px of a long page are seen; the list's three rows end 20 px below them.
  const page = screen.getByTestId("page");
  // Far more content than the list needs, so that the page's own end can't be what stops the
  // scrolling.
  vi.spyOn(page, "scrollHeight", "get").mockReturnValue(5000);
  vi.spyOn(page, "clientHeight", "get").mockReturnValue(100);
  // `contains` holds for the page itself too, so it and its ancestors form the fixed view. The
  // list and its rows move up as the page scrolls.
  vi.spyOn(Element.prototype, "getBoundingClientRect").mockImplementation(function (this: Element) {
    if (this.contains(page)) return new DOMRect(0, 0, 200, 100);
    const row = ["a", "b", "c"].indexOf(this.textContent);
    return row < 0 ? new DOMRect(0, -page.scrollTop, 200, 120) : new DOMRect(0, 40 * row - page.scrollTop, 200, 40);
  });
  // Stands in for real scrolling: the second argument is the vertical distance, and the event lets
  // the list be measured again.
  page.scrollBy = (...offsets: unknown[]) => {
    page.scrollTop += Number(offsets[1]);
    fireEvent.scroll(page);
  };

  // Taken at its middle, "a" is carried down 78 px. Its centre then lies at 98, in the lower half
  // of the view and close to the edge that sets off scrolling.
  fireEvent.mouseDown(screen.getByText("a"), { clientY: 20 });
  for (const clientY of [40, 70, 98]) {
    fireEvent.mouseMove(document, { clientY });
    await passTime(50);
  }
  await passTime(1000);
  // A drag that never ends would swallow the next test's first click, and one that has ended does so for another 50 ms.
  fireEvent.mouseUp(document);
  await passTime(50);
  // The list ends at 120 and the view at 100. With 1 px of tolerance, scrolling is switched off
  // once 120 - `scrollTop` is no more than 101, which is from 19 on. The upper limit leaves room
  // for the last step.
  expect(page.scrollTop).toBeGreaterThanOrEqual(19);
  expect(page.scrollTop).toBeLessThan(30);
});
