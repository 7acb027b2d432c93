import { screen, waitFor } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { renderInApp } from "~test/render";
import { DragHandle } from "./DragHandle";
import { DragList } from "./DragList";

it.each([
  { mode: "insert", order: ["b", "c", "a"] },
  { mode: "swap", order: ["c", "b", "a"] },
] as const)("moves the first item to the end by keyboard: $mode", async ({ mode, order }) => {
  vi.spyOn(Element.prototype, "getBoundingClientRect").mockImplementation(function (this: Element) {
    return new DOMRect(0, 40 * ["a", "b", "c"].indexOf(this.textContent), 200, 40);
  });
  const onReorder = vi.fn();
  const { user } = renderInApp(
    <DragList items={["a", "b", "c"]} getId={(item) => item} mode={mode} onReorder={onReorder}>
      {(item) => <DragHandle>{item}</DragHandle>}
    </DragList>,
  );

  await user.tab();
  await user.keyboard(" ");
  await screen.findByText("Over position 1 of 3.");
  for (const position of [2, 3]) {
    await user.keyboard("{ArrowDown}");
    await screen.findByText(`Over position ${position} of 3.`);
  }
  await user.keyboard(" ");
  await waitFor(() => expect(onReorder).toHaveBeenCalledExactlyOnceWith(order, { oldIndex: 0, newIndex: 2 }));
});
