/*
 * Reads a stream of server-sent events and yields them one by one to the caller's loop. An abort
 * ends the loop normally, while a refused request, a wrong content type or a broken connection
 * throws. It does not reconnect; that is left to the caller.
 */
import { EventSourceParserStream } from "eventsource-parser/stream";
import { bearerHeader, isServiceAddress, resolveAddress } from "./connection";
import { endSessionIfExpired } from "./session/endSession";

export type ServerEvent = { event?: string; data: string; id?: string };

/** Server-sent events over fetch, since `EventSource` cannot send the token. Ends quietly when the signal aborts. */
export async function* serverEvents(path: string, signal: AbortSignal, onOpen?: () => void): AsyncGenerator<ServerEvent> {
  const address = resolveAddress(path);
  try {
    const response = await fetch(address, {
      headers: { Accept: "text/event-stream", ...(isServiceAddress(address) && bearerHeader()) },
      signal,
    });
    // The body may not be JSON, and that must not hide the 401 itself.
    if (response.status === 401) await endSessionIfExpired(address, { data: await response.json().catch(() => undefined) });
    if (!response.ok || !response.body) throw new Error(`The event stream answered ${response.status}`);
    if (!response.headers.get("Content-Type")?.startsWith("text/event-stream")) throw new Error("The answer is no event stream");
    onOpen?.();

    const events = response.body.pipeThrough(new TextDecoderStream()).pipeThrough(new EventSourceParserStream()).getReader();
    const hangUp = () => void events.cancel().catch(() => {});
    signal.addEventListener("abort", hangUp);
    try {
      for (let next = await events.read(); !next.done && !signal.aborted; next = await events.read()) yield next.value;
    } finally {
      // Also when the caller leaves its loop; and a signal may outlive many reconnections.
      signal.removeEventListener("abort", hangUp);
      // Releases the connection when the caller breaks off early; after a normal end it changes
      // nothing.
      hangUp();
    }
  } catch (failure) {
    // An abort makes the pending fetch or read reject, which is the expected end and not a
    // failure.
    if (!signal.aborted) throw failure;
  }
}
