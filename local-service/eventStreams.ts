/*
 * Wraps event-stream responses so that the clock ticks while they are open. Each wrapped stream
 * has one hangUp, reached from the abort signal, a cancelled body, the source's end or failure, or
 * closeAll.
 */
import type { Clock } from "./clock";

/** Keeps the clock ticking for as long as somebody listens to an answer that is an event stream. */
export function watchEventStreams(clock: Clock, onFault: (fault: string) => void) {
  const hangUps = new Set<() => void>();

  function watch(response: Response, signal: AbortSignal): Response {
    if (!response.body || !response.headers.get("Content-Type")?.startsWith("text/event-stream")) return response;
    const source = response.body.getReader();
    const stopTicking = clock.keepTicking(onFault);

    function hangUp() {
      // Several of these ends can follow one another; the set lets the first through, so the
      // cleanup runs once.
      if (!hangUps.delete(hangUp)) return;
      stopTicking();
      source.cancel().catch(() => {});
    }
    hangUps.add(hangUp);
    // A signal that is already aborted fires no further event.
    if (signal.aborted) hangUp();
    signal.addEventListener("abort", hangUp);

    let isCancelled = false;
    const body = new ReadableStream({
      async pull(listener) {
        const { done, value } = await source.read().catch((failure) => {
          hangUp();
          throw failure;
        });
        // Enqueuing or closing after a cancel would throw.
        if (isCancelled) return;
        if (!done) return listener.enqueue(value);
        hangUp();
        listener.close();
      },
      cancel() {
        isCancelled = true;
        hangUp();
      },
    });
    return new Response(body, { status: response.status, headers: response.headers });
  }

  return {
    watch,
    closeAll() {
      for (const hangUp of hangUps) hangUp();
    },
  };
}
