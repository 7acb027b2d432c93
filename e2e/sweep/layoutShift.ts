import type { Page } from "playwright-core";

/** Browsers call a page steady up to here: the part of the window that has moved, times how far it went. */
const MOST_SHIFT = 0.1;

type Shift = PerformanceEntry & { value: number; sources: { node?: Node | null }[] };
type WatchedWindow = typeof window & { shifts?: Shift[] };

/** Runs in the page. */
function watchShifts() {
  const shifts: Shift[] = [];
  (window as WatchedWindow).shifts = shifts;
  new PerformanceObserver((list) => shifts.push(...(list.getEntries() as Shift[]))).observe({ type: "layout-shift", buffered: true });
}

/** Runs in the page, and forgets what it answers. */
function takeShifts() {
  const shifts = (window as WatchedWindow).shifts?.splice(0) ?? [];
  const [largest] = shifts.toSorted((a, b) => b.value - a.value);
  const moved = largest?.sources.map(({ node }) => node?.textContent?.slice(0, 40)).find(Boolean);
  return { total: shifts.reduce((total, { value }) => total + value, 0), moved };
}

/** Answers the way to ask whether what was already drawn has jumped since the last question. */
export async function watchLayoutShift(page: Page) {
  await page.addInitScript(watchShifts);
  return async function jumps(): Promise<string[]> {
    const { total, moved } = await page.evaluate(takeShifts);
    return total > MOST_SHIFT ? [`jumps while it loads: by ${total.toFixed(2)}, above all "${moved}"`] : [];
  };
}
