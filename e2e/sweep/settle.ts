import type { Page, Request } from "playwright-core";

const PATIENCE_MS = 60_000;
const WAITING_SIGNS = ".MuiSkeleton-root, [role=progressbar]:not([aria-valuenow])";

// A text, since the test runner would rewrite an `import` in a function. Importing a module again waits until it has run.
const MODULES_HAVE_RUN = `Promise.allSettled(
  [...document.querySelectorAll("link[rel=modulepreload]")].map(({ href }) => import(href)),
).then(() => {})`;

type TimedWindow = typeof window & { shortTimers: Set<number> };

/** Runs in the page. A debounced read is on its way although nothing has been sent; a timer that a timer set is a loop. */
function watchShortTimers() {
  const SHORT_MS = 300;
  const { setTimeout, clearTimeout } = window;
  const shortTimers = new Set<number>();
  let isInTimer = false;

  function watchedTimeout(run: (...values: unknown[]) => void, delayMs = 0, ...values: unknown[]) {
    const id = Number(
      setTimeout(() => {
        shortTimers.delete(id);
        isInTimer = true;
        try {
          run(...values);
        } finally {
          isInTimer = false;
        }
      }, delayMs),
    );
    if (delayMs <= SHORT_MS && !isInTimer) shortTimers.add(id);
    return id;
  }

  function clearWatched(id: number) {
    shortTimers.delete(id);
    clearTimeout(id);
  }
  Object.assign(window, { shortTimers, setTimeout: watchedTimeout, clearTimeout: clearWatched });
}

/** Runs in the page, and answers once it has drawn and has nothing to do. */
async function whatThePageAwaits(waitingSigns: string) {
  await new Promise(requestAnimationFrame);
  await new Promise((resolve) => requestIdleCallback(resolve, { timeout: 1000 }));
  if (!document.querySelector("main")) return "the application";
  if (document.fonts.status === "loading") return "a font";
  const sign = [...document.querySelectorAll(waitingSigns)].find((element) => element.checkVisibility({ visibilityProperty: true }));
  if (sign) return `the end of ${sign.outerHTML.slice(0, 200)}`;
  return (window as TimedWindow).shortTimers.size > 0 ? "a timer" : undefined;
}

/** Answers the way to wait until the page has loaded, asked and drawn all it wants. That names what never came, if anything. */
export async function watchActivity(page: Page) {
  const open = new Set<Request>();
  let events = 0;
  const end = (request: Request) => {
    if (open.delete(request)) events++;
  };
  page.on("request", (request) => {
    // The end of a font's request is not always reported, so the page itself is asked about fonts.
    if (request.resourceType() === "font") return;
    open.add(request);
    events++;
  });
  page.on("requestfinished", end);
  page.on("requestfailed", end);
  page.on("response", (response) => response.headers()["content-type"]?.startsWith("text/event-stream") && end(response.request()));
  // What the last page had under way is not always reported as failed.
  page.on("request", (request) => {
    if (request.isNavigationRequest()) for (const other of open) if (other !== request) open.delete(other);
  });
  await page.addInitScript(watchShortTimers);

  async function whatIsAwaited() {
    const before = events;
    await page.evaluate(MODULES_HAVE_RUN);
    const awaited = await page.evaluate(whatThePageAwaits, WAITING_SIGNS);
    const [request] = open;
    return request?.url() ?? awaited ?? (events === before ? undefined : "a pause in its requests");
  }

  return async function settle(): Promise<string | undefined> {
    const deadline = Date.now() + PATIENCE_MS;
    for (let quietRounds = 0; quietRounds < 2; ) {
      const awaited = await whatIsAwaited();
      if (awaited && Date.now() > deadline) return awaited;
      quietRounds = awaited ? 0 : quietRounds + 1;
    }
  };
}
