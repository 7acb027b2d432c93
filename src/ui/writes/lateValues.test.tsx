/*
 * Checks what two hooks do when their screen goes away in mid-wait: a waiting value is reported at
 * once, a waiting pause ends with false. Both run under StrictMode, whose trial unmount must not
 * end them for good.
 */
import { act, renderHook } from "@testing-library/react";
import { StrictMode } from "react";
import { expect, it, vi } from "vitest";
import { controlTime, passTime } from "~test/render";
import { useWaitingReport } from "../fields/useWaitingReport";
import { useWaitSeconds } from "./useWaitSeconds";

it("reports a waiting value once: when its field is left, or goes away", async () => {
  controlTime();
  const report = vi.fn();
  const { result, unmount } = renderHook(() => useWaitingReport<string>(report, 800), { wrapper: StrictMode });
  act(() => result.current.later("Kit"));
  act(() => result.current.later("Kitchen"));
  result.current.flush();
  expect(report.mock.calls).toEqual([["Kitchen"]]);

  // Goes past the 800 ms, so a timer that the flush had left running would report "Kitchen" twice.
  await passTime(1000);
  result.current.flush();
  act(() => result.current.later("Hall"));
  unmount();
  expect(report.mock.calls).toEqual([["Kitchen"], ["Hall"]]);
});

it("waits its time, but no longer than its screen is shown", async () => {
  controlTime();
  const { result, unmount } = renderHook(useWaitSeconds, { wrapper: StrictMode });
  const [short, long] = [result.current(10), result.current(80)];
  // Ten seconds complete the wait of 10 but not the one of 80.
  await passTime(10_000);
  unmount();
  expect(await Promise.all([short, long, result.current(80)])).toEqual([true, false, false]);
});
