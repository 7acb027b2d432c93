/*
 * Scrolls, navigates and goes back in history, checking which position the scroller takes up.
 */
import { act, fireEvent, screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { renderInApp } from "~test/render";
import { PageScroller } from "./PageScroller";

it("starts a new page at its top, and returns to where an earlier one was left", async () => {
  const { goTo } = renderInApp(<PageScroller>Devices</PageScroller>, { path: "/devices" });
  // The text's own element is `main`; the scroller is its parent.
  const scroller = screen.getByText("Devices").parentElement as HTMLElement;
  fireEvent.scroll(scroller, { target: { scrollTop: 900 } });

  await goTo("/devices/switch-1");
  expect(scroller.scrollTop).toBe(0);
  fireEvent.scroll(scroller, { target: { scrollTop: 40 } });
  act(() => history.back());
  await waitFor(() => expect(scroller.scrollTop).toBe(900));

  // A new history entry with the same path: the scroller acts on a change of path, so it stays at
  // 900.
  await goTo("/devices");
  expect(scroller.scrollTop).toBe(900);
  await goTo("/devices/switch-1");
  expect(scroller.scrollTop).toBe(0);
});

it("returns to where a link was clicked before the browser told of the scroll", async () => {
  const { goTo } = renderInApp(<PageScroller>Devices</PageScroller>, { path: "/devices" });
  const scroller = screen.getByText("Devices").parentElement as HTMLElement;
  fireEvent.scroll(scroller, { target: { scrollTop: 900 } });
  // No scroll event is fired for this, so the last one told of 900. The click has to record 300,
  // or Back would return to the wrong place.
  scroller.scrollTop = 300;
  fireEvent.click(screen.getByText("Devices"));
  await goTo("/devices/switch-1");
  act(() => history.back());
  await waitFor(() => expect(scroller.scrollTop).toBe(300));
});
