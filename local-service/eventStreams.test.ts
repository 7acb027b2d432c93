/*
 * Checks that a watched event stream delivers an immediate and a timed message, and that it ends
 * without a leftover timer whether the page aborts or the service closes it. Fetch is stubbed so
 * that serverEvents reads from an in-memory Hono app through streams.watch.
 */
import { Hono } from "hono";
import { streamSSE } from "hono/streaming";
import { expect, it, vi } from "vitest";
import { serverEvents } from "~/services/eventStream";
import { createClock } from "./clock";
import { watchEventStreams } from "./eventStreams";

it.each(["page", "service"])("ticks for an event stream until the %s ends it", async (who) => {
  // setTimeout stays real; the timer count at the end covers the faked intervals.
  vi.useFakeTimers({ toFake: ["setInterval", "clearInterval", "Date"] });
  const clock = createClock();
  const streams = watchEventStreams(clock, console.error);
  const app = new Hono().get("/api/news", (call) =>
    streamSSE(call, async (stream) => {
      clock.after(5000, () => stream.writeSSE({ data: "later" }));
      await stream.writeSSE({ data: "first" });
      // streamSSE closes the stream once its callback has finished, so this wait holds it open.
      await new Promise<void>((resolve) => stream.onAbort(resolve));
    }),
  );
  vi.stubGlobal("fetch", async (address: string, { signal }: { signal: AbortSignal }) => streams.watch(await app.request(address), signal));

  const page = new AbortController();
  const events = serverEvents("/news", page.signal);
  expect((await events.next()).value).toMatchObject({ data: "first" });
  vi.advanceTimersByTime(5000);
  expect((await events.next()).value).toMatchObject({ data: "later" });

  if (who === "page") page.abort();
  else streams.closeAll();
  expect((await events.next()).done).toBe(true);
  expect(vi.getTimerCount()).toBe(0);
});
